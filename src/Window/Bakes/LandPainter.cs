using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Engine.Noise;

namespace Saltwing.Window;

/// <summary>Paints the land from above: sand, grass, woods and rock, with sunlight, shadows and sky light included. The alpha holds the depth of the
/// sea, with finer steps in shallow water.</summary>
sealed class LandPainter(Ground ground, Mood mood)
{
    const int Size = 2048;

    /// <summary>Greatest depth in metres that the alpha can hold. Deeper water all looks the same.</summary>
    const float DeepestShelf = 46f;

    /// <summary>Size in grid steps of the area whose average height determines the shade of a valley.</summary>
    const int Block = 8;

    /// <summary>Share of the sky's light without colour.</summary>
    const float White = 0.35f;

    /// <summary>Colour of bare, trodden ground around buildings. Their levelled sites blend into it.</summary>
    static readonly Vector3 earth = new(0.15f, 0.125f, 0.055f);

    /// <summary>Version of the formulas, part of the cache key. Increase it when they change.</summary>
    public const string Version = "land 8";

    readonly LandColours colours = ground.Land.Colours;
    readonly float texel = ground.Size / Size, pointsPerTexel = (ground.Points - 1f) / Size;

    /// <summary>Heights including bushes, trees and broken rock. They only affect the lighting, not collisions.</summary>
    readonly float[] rough = new float[Size * Size];
    readonly float[] wood = new float[Size * Size];
    readonly float[,] mean = Means(ground);
    readonly Vector3 sun = mood.SunDirection;

    /// <summary>Light from the bright part of the sky, which reaches every place. With a low sun it is half of the sky's light, because valleys would
    /// otherwise be black.</summary>
    readonly float glow = 0.05f + 0.14f * Noise.Step(0.22f, 0.05f, mood.SunDirection.Y);

    public Picture Paint(Action<float> progress)
    {
        int done = 0;
        void Row() => progress(Interlocked.Increment(ref done) / (2f * Size));
        Parallel.For(0, Size, j =>
        {
            for (int i = 0; i < Size; i++)
                Grow(i, j);
            Row();
        });
        var pixels = new byte[Size * Size * 4];
        Parallel.For(0, Size, j =>
        {
            for (int i = 0; i < Size; i++)
                Colour(i, j, pixels.AsSpan((j * Size + i) * 4, 4));
            Row();
        });
        return new Picture(Size, Size, pixels);
    }

    void Grow(int i, int j)
    {
        float height = ground.At(i * pointsPerTexel, j * pointsPerTexel, out float riseX, out float riseY);
        float slope = MathF.Sqrt(riseX * riseX + riseY * riseY) / ground.Cell;
        float x = ground.Corner.X + i * texel, z = ground.Corner.Y + j * texel;
        float trees = ground.Woods.At(x, z, height, slope);
        if (height > 1f)
            height += (Ridges(x / 130, z / 130, 4, 51) - 0.4f) * 14f * Step(0.3f, 1.1f, slope) * Step(2, 40, height);
        if (colours.Woods <= 0f)
            height += Dune(x, z) * Step(0.45f, 0.2f, slope) - 5f * Step(0.35f, 0.75f, ground.Woods.DryRiver(x, z));
        height += trees * (Random(i, j, 3) * 0.55f + Hills(i * 0.55f, j * 0.55f, 9) * 0.45f) * 9f;
        wood[j * Size + i] = trees;
        rough[j * Size + i] = height;
    }

    /// <summary>Share of sand on the ground of a desert; the rest is stony.</summary>
    static float Drifts(float x, float z) => Step(0.44f, 0.58f, Layers(x / 1300f, z / 1300f, 4, 141));

    /// <summary>Height of sand dunes, with a long slope towards the wind and a short one behind.</summary>
    static float Dune(float x, float z)
    {
        const float Apart = 120f, High = 8f, Crest = 0.72f;
        float way = (x * 0.42f + z * 0.91f) / Apart + 2.6f * Layers(x / 600f, z / 600f, 3, 142), share = way - MathF.Floor(way);
        return High * Drifts(x, z) * (share < Crest ? share / Crest : (1f - share) / (1f - Crest));
    }

    void Colour(int i, int j, Span<byte> pixel)
    {
        float x = i * pointsPerTexel, y = j * pointsPerTexel;
        float height = ground.At(x, y, out float riseX, out float riseY);
        if (height < -DeepestShelf)
            return;
        float slope = MathF.Sqrt(riseX * riseX + riseY * riseY) / ground.Cell;
        Vector3 paint = Paint(i, j, height, slope);
        float trees = wood[j * Size + i];
        float open = Math.Clamp(0.72f + (rough[j * Size + i] - MeanAt(x, y)) / 190f, 0.3f, 1f) * (1f - 0.25f * trees * Random(i, j, 3));
        Vector3 normal = Normal(i, j);
        Vector3 sky = Vector3.Lerp(mood.Horizon, mood.Zenith, 0.5f + 0.3f * normal.Y) * (0.95f * open * (0.5f + 0.5f * normal.Y));
        // clouds and sunlit slopes add white light to the shadows
        sky = Vector3.Lerp(sky, new Vector3(Vector3.Dot(sky, new Vector3(0.3f, 0.59f, 0.11f))), White);
        Vector3 light = mood.Sun * (MathF.Max(Vector3.Dot(normal, sun), 0f) * Sunny(x, y, height) * 1.02f) + sky + mood.SunHaze * (glow * open);
        Vector3 seen = paint * light;
        (pixel[0], pixel[1], pixel[2]) = (Store(seen.X), Store(seen.Y), Store(seen.Z));
        pixel[3] = (byte)(255f * (1f - MathF.Sqrt(Smooth.Clamp01(-height / DeepestShelf))) + 0.5f);
    }

    Vector3 Paint(int i, int j, float height, float slope)
    {
        float x = ground.Corner.X + i * texel, z = ground.Corner.Y + j * texel;
        float fine = Layers(x / 90, z / 90, 4, 61), broad = Layers(x / 700, z / 700, 3, 62);
        Vector3 rock = Vector3.Lerp(colours.DarkRock, colours.LightRock, Smooth.Clamp01(fine * 1.5f - 0.25f));
        // horizontal layers of stone in the cliffs
        rock = Vector3.Lerp(rock, Vector3.Lerp(colours.DarkRock, colours.LightRock, 0.7f), Step(0.3f, 0.7f, Hills(height / 17 + fine * 3, x / 2500, 8)) * 0.5f);
        Vector3 grass = Vector3.Lerp(colours.DarkGrass, colours.LightGrass, Smooth.Clamp01(broad * 1.6f - 0.35f + fine * 0.4f));
        Vector3 leaves = Vector3.Lerp(colours.DarkWood, colours.LightWood, Random(i, j, 8) * 0.6f + broad * 0.4f);
        Vector3 sand = Vector3.Lerp(colours.DarkSand, colours.LightSand, fine);

        if (colours.Woods <= 0f)
        {
            Vector3 stony = Vector3.Lerp(grass, rock, 0.25f + 0.6f * Step(0.42f, 0.66f, fine));
            grass = Vector3.Lerp(stony, Vector3.Lerp(grass, sand, 0.65f), Drifts(x, z));
            grass = Vector3.Lerp(grass, colours.LightSand, 0.85f * Step(0.45f, 0.75f, ground.Woods.DryRiver(x, z)));
        }
        Vector3 paint = Vector3.Lerp(grass, rock, Step(0.55f, 0.95f, slope + (fine - 0.5f) * 0.4f));
        paint = Vector3.Lerp(paint, rock * 1.05f, Step(480, 760, height + fine * 160) * 0.75f);
        paint = Vector3.Lerp(paint, earth * (0.8f + 0.4f * fine), ground.Woods.Trodden(x, z));
        paint = Vector3.Lerp(paint, leaves, wood[j * Size + i] * 0.93f);
        paint = Vector3.Lerp(sand, paint, Step(5f, 9.5f, height + fine * 5));
        return height < 1.2f ? paint * colours.WetShore : paint;
    }

    Vector3 Normal(int i, int j)
    {
        int left = Math.Max(i - 1, 0), right = Math.Min(i + 1, Size - 1), low = Math.Max(j - 1, 0), high = Math.Min(j + 1, Size - 1);
        return Vector3.Normalize(new Vector3(
            (rough[j * Size + left] - rough[j * Size + right]) / (2f * texel), 1f,
            (rough[low * Size + i] - rough[high * Size + i]) / (2f * texel)));
    }

    /// <summary>Share of sunlight that reaches a point. It follows the ray towards the sun and checks for mountains.</summary>
    float Sunny(float x, float y, float height)
    {
        float flat = MathF.Max(MathF.Sqrt(sun.X * sun.X + sun.Z * sun.Z), 0.01f);
        float stepX = sun.X / flat, stepY = sun.Z / flat, climb = sun.Y / flat * ground.Cell, lit = 1f, way = 1.2f;
        for (int step = 0; step < 60 && lit > 0f; step++)
        {
            float u = x + stepX * way, v = y + stepY * way;
            if (u < 1 || v < 1 || u > ground.Points - 2 || v > ground.Points - 2)
                break;
            float above = ground.At(u, v) - (height + 1f + way * climb);
            lit = MathF.Min(lit, Smooth.Clamp01(0.5f - above / (4f + way * ground.Cell * 0.03f)));
            way += MathF.Max(1f, way * 0.06f);
        }
        return lit;
    }

    float MeanAt(float x, float y)
    {
        int last = mean.GetLength(0) - 1;
        x = Math.Clamp(x / Block - 0.5f, 0f, last - 0.01f);
        y = Math.Clamp(y / Block - 0.5f, 0f, last - 0.01f);
        int i = (int)x, j = (int)y;
        float low = Smooth.Lerp(mean[j, i], mean[j, i + 1], x - i), high = Smooth.Lerp(mean[j + 1, i], mean[j + 1, i + 1], x - i);
        return Smooth.Lerp(low, high, y - j);
    }

    static float[,] Means(Ground ground)
    {
        int count = (ground.Points - 1) / Block;
        var means = new float[count, count];
        Parallel.For(0, count, j =>
        {
            for (int i = 0; i < count; i++)
            {
                float sum = 0f;
                for (int b = 0; b < Block; b++)
                {
                    for (int a = 0; a < Block; a++)
                        sum += MathF.Max(ground[i * Block + a, j * Block + b], 0f);
                }
                means[j, i] = sum / (Block * Block);
            }
        });
        return means;
    }

    /// <summary>Stores light from 0 to 2 in a byte, with finer steps for dark values.</summary>
    static byte Store(float light) => (byte)(MathF.Sqrt(Smooth.Clamp01(light / 2f)) * 255f);
}
