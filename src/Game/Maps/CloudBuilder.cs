using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Maps;

/// <summary>Clouds of large soft puffs, flat below and heaped above.</summary>
static class CloudBuilder
{
    const int Puffs = 30;

    public static void Build(Cloud cloud, Colour colour)
    {
        var root = new SceneObject("Cloud") { Layer = FightConst.LAYER_17, Position = new Vector3(cloud.X, cloud.Y, cloud.Z) };
        root.Add(new Collider { Shape = ColliderShape.Sphere, Size = new Vector3(cloud.Radius * 1.4f) });
        var volume = root.Add(new CloudCrashTrigger { type = cloud.Type, color = colour });
        int seed = (int)(cloud.X + cloud.Z * 3f);
        for (int i = 0; i < Puffs; i++)
        {
            float turn = Noise.Random(i, 1, seed) * MathF.Tau, away = MathF.Sqrt(Noise.Random(i, 2, seed)), high = Noise.Random(i, 3, seed) * (1f - away * 0.7f);
            var place = new Vector3(MathF.Cos(turn) * away, high * 0.55f, MathF.Sin(turn) * away * 0.7f) * cloud.Radius;
            var puff = new SceneObject("Puff", root) { LocalPosition = place };
            puff.Add(new Billboard { Shape = SpeckShape.Mist, Size = cloud.Radius * (0.46f + 0.40f * Noise.Random(i, 4, seed)) * (1f - away * 0.35f), Ball = i, Turn = i * 47f });
            puff.Add<CloudUnit>();
        }
        volume.ApplyColor();
    }
}
