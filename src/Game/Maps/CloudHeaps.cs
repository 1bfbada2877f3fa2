using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Maps;

/// <summary>Clouds to fly through: heaps of soft balls, flat below. What the sun gives to each ball is worked out once.</summary>
public static class CloudHeaps
{
    const int Heaps = 30;

    /// <summary>How much a ball swallows of the light that passes its middle.</summary>
    const float Swallows = 0.85f;

    public static SceneObject Build(Cloud cloud, Mood mood)
    {
        var root = new SceneObject("Heaps") { Position = new Vector3(cloud.X, cloud.Y, cloud.Z) };
        int seed = (int)(cloud.X + cloud.Z * 3f);
        var balls = new List<(Vector3 Place, float Size)>();
        float turned = Noise.Random(seed, 9) * MathF.Tau;
        (float sin, float cos) = MathF.SinCos(turned);
        // towers on a common floor: tall in the middle, low at the ends
        for (int i = 0; i < Heaps; i++)
        {
            float along = Noise.Random(i, 1, seed) * 2f - 1f, across = (Noise.Random(i, 2, seed) * 2f - 1f) * 0.55f;
            float tall = MathF.Max(0.12f, (1f - along * along) * (0.35f + 0.75f * Noise.Hills(along * 2.5f + 7f, across * 2.5f, seed)));
            float up = i % 3 == 0 ? 0f : tall * Noise.Random(i, 3, seed), size = 0.40f - 0.16f * up + 0.10f * Noise.Random(i, 4, seed);
            balls.Add((new Vector3(along * cos - across * sin, up * 0.75f - 0.2f + size * 0.4f, along * sin + across * cos) * cloud.Radius, size * cloud.Radius));
        }
        Vector3 sun = mood.SunDirection;
        // under a closed sky there is little sun to share
        float sunny = 1f - 0.75f * Noise.Step(0.6f, 0.85f, mood.CloudCover);
        foreach (var (place, size) in balls)
        {
            float swallowed = 0f;
            foreach (var (other, reach) in balls)
            {
                float way = Vector3.Dot(other - place, sun);
                if (way > 0f)
                    swallowed += MathF.Max(0f, 1f - (other - place - sun * way).Length() / reach) * MathF.Min(1f, way / reach);
            }
            int n = balls.IndexOf((place, size));
            // grey below, white above
            float shade = 0.66f + 0.36f * Smooth.Clamp01(place.Y / cloud.Radius * 1.6f + 0.25f);
            var heap = new SceneObject("Heap", root) { LocalPosition = place };
            heap.Add(new ThinsOut { Number = n, Full = size * 1.25f });
            heap.Add(new Billboard
            {
                Shape = SpeckShape.Cloud, Size = size * 1.25f, Ball = n, Turn = (Noise.Random(n, 5, seed) - 0.5f) * 50f,
                Heat = sunny * (0.22f + 0.78f * MathF.Exp(-swallowed * Swallows)), Colour = new Colour(shade, shade, shade * 1.03f, 0.94f),
            });
        }
        root.World.View.Clouds.Add(new Vector4(cloud.X, cloud.Y + cloud.Radius * 0.12f, cloud.Z, cloud.Radius));
        return root;
    }

    /// <summary>A loose field of them around the middle of a map, in bands.</summary>
    public static IEnumerable<Cloud> Field(int seed, float low = 900f, float high = 2100f)
    {
        for (int i = 0; i < 26; i++)
        {
            float x = (Noise.Random(i, 1, seed) * 2f - 1f) * 7500f, z = (Noise.Random(i, 2, seed) * 2f - 1f) * 7500f;
            if (Noise.Hills(x / 3000f + 9f, z / 3000f, seed) > 0.42f)
                yield return new Cloud(x, low + (high - low) * Noise.Random(i, 3, seed), z, 190f + 260f * Noise.Random(i, 4, seed));
        }
    }
}

/// <summary>Far away a third of the heaps, drawn larger, makes the same cloud.</summary>
public sealed class ThinsOut : Component
{
    const float Far = 2600f, Larger = 1.45f;

    public int Number { get; set; }

    public float Full { get; set; }

    protected override void OnUpdate()
    {
        if (World.View.Current is not { } camera || Object.Get<Billboard>() is not { } ball)
            return;
        float far = Noise.Step(Far * 0.8f, Far, Vector3.Distance(camera.Object.Position, Object.Parent!.Position));
        bool stays = Number % 3 == 1;
        ball.Size = Full * (stays ? 1f + (Larger - 1f) * far : 1f);
        ball.Colour = ball.Colour with { A = stays ? 0.94f : 0.94f * (1f - far) };
    }
}
