using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Maps;

/// <summary>Builds clouds that planes can fly through. Each consists of many overlapping puffs with a flat base, and is lit as a whole.</summary>
static class CloudBuilder
{
    const int Heaps = 30;

    /// <summary>Absorption coefficient for sunlight that passes through the middle of a puff.</summary>
    const float Swallows = 0.85f;

    /// <summary>Factor for the drawn size of a puff, because its edges are ragged.</summary>
    const float Torn = 1.25f;

    public static void Build(Cloud cloud, Mood mood)
    {
        var root = new SceneObject("Cloud") { Layer = FightConst.LAYER_17, Position = new Vector3(cloud.X, cloud.Y, cloud.Z) };
        root.Add(new Collider { Shape = ColliderShape.Sphere, Size = new Vector3(cloud.Radius * 1.4f) });
        CloudCrashTrigger volume = root.Add(new CloudCrashTrigger { type = cloud.Type, color = Colour.White });
        if (!root.World.View.Watched)
            return;
        new SceneObject("Inside", root) { LocalPosition = new Vector3(0f, cloud.Radius * 0.12f, 0f) }.Add(new CloudAir { Radius = cloud.Radius });
        (Vector3 Place, float Size)[] heaps = Pile(cloud);
        for (int i = 0; i < heaps.Length; i++)
        {
            var heap = new SceneObject("Heap", root) { LocalPosition = heaps[i].Place };
            heap.Add(new Billboard
            {
                Shape = SpeckShape.Cloud, Size = heaps[i].Size * Torn, Ball = i, Heat = SunAt(heaps, i, mood) * Height(heaps[i].Place.Y / cloud.Radius),
            });
            heap.Add<CloudUnit>();
        }
        volume.ApplyColor();
    }

    /// <summary>Positions and sizes of the puffs: high in the middle, low at the ends.</summary>
    static (Vector3 Place, float Size)[] Pile(Cloud cloud)
    {
        var heaps = new (Vector3, float)[Heaps];
        int seed = (int)(cloud.X + cloud.Z * 3f);
        Quaternion turned = Space.Euler(0f, Noise.Random(seed, 9) * 360f, 0f);
        for (int i = 0; i < Heaps; i++)
        {
            float along = Noise.Random(i, 1, seed) * 2f - 1f, across = (Noise.Random(i, 2, seed) * 2f - 1f) * 0.55f;
            float tall = MathF.Max(0.12f, (1f - along * along) * (0.35f + 0.75f * Noise.Hills(along * 2.5f + 7f, across * 2.5f, seed)));
            float up = i % 3 == 0 ? 0f : tall * Noise.Random(i, 3, seed), size = 0.40f - 0.16f * up + 0.10f * Noise.Random(i, 4, seed);
            heaps[i] = (Space.Rotate(turned, new Vector3(along, up * 0.75f - 0.2f + size * 0.4f, across)) * cloud.Radius, size * cloud.Radius);
        }
        return heaps;
    }

    /// <summary>Share of the sunlight that reaches a puff through the others.</summary>
    static float SunAt((Vector3 Place, float Size)[] heaps, int number, Mood mood)
    {
        float swallowed = 0f;
        Vector3 sun = mood.SunDirection;
        foreach (var (place, size) in heaps)
        {
            Vector3 apart = place - heaps[number].Place;
            float way = Vector3.Dot(apart, sun);
            if (way > 0f)
                swallowed += MathF.Max(0f, 1f - (apart - sun * way).Length() / size) * MathF.Min(1f, way / size);
        }
        // below an overcast sky there is little sunlight
        float sunny = 1f - 0.75f * Noise.Step(0.6f, 0.85f, mood.CloudCover);
        return sunny * (0.22f + 0.78f * MathF.Exp(-swallowed * Swallows));
    }

    /// <summary>Brightness by height: grey at the bottom, white at the top.</summary>
    static float Height(float share) => 0.5f + 0.5f * Smooth.Clamp01(share * 1.6f + 0.25f);
}
