using System.Collections.Concurrent;

namespace Saltwing.Battle;

/// <summary>Generates the terrain of a plan. The result is the same on every machine, with and without a window.</summary>
public static class LandShaper
{
    const int Cells = 1024, Points = Cells + 1;
    const float CellSize = 2f * LandPlan.Half / Cells;

    static readonly ConcurrentDictionary<string, Lazy<TerrainSurface>> made = new();

    /// <summary>The terrain of a plan. It is generated once and then shared.</summary>
    public static TerrainSurface Shape(LandPlan plan) => made.GetOrAdd(plan.Name, _ => new Lazy<TerrainSurface>(() => Make(plan))).Value;

    static TerrainSurface Make(LandPlan plan)
    {
        var heights = new float[Points * Points];
        Parallel.For(0, Points, j =>
        {
            for (int i = 0; i < Points; i++)
                heights[j * Points + i] = RawHeight(plan, i * CellSize - LandPlan.Half, j * CellSize - LandPlan.Half);
        });
        Rain.Carve(heights, Points, plan.Drops);
        Frost.Crumble(heights, Points);
        foreach (Field field in plan.Fields)
            Level(heights, field, plan.Seed);
        if (plan.Sea)
            EndInSea(heights, plan.Seed);
        // the window does not draw ground that lies deeper than a shore, so a desert would have holes
        for (int i = 0; i < heights.Length; i++)
            heights[i] = MathF.Max(heights[i], plan.Lowest);
        return new TerrainSurface(heights, new Vector2(-LandPlan.Half), 2f * LandPlan.Half);
    }

    /// <summary>Lets the land end in a coast before the map does. From high up, the edge of the map would be a straight line in the sea.</summary>
    static void EndInSea(float[] heights, int seed)
    {
        // distance from the edge to the coast: high ground reaches farther out, low ground has deeper bays
        const float Capes = 560f, Bays = 1150f, High = 500f, Farther = 0.3f;
        // width and height of the slope that rises from the coast; higher land is cut down to it
        const float Slope = 700f, Summit = 1100f;
        Parallel.For(0, Points, j =>
        {
            for (int i = 0; i < Points; i++)
            {
                float x = i * CellSize - LandPlan.Half, z = j * CellSize - LandPlan.Half;
                float inland = LandPlan.Half - MathF.Max(MathF.Abs(x), MathF.Abs(z));
                if (inland >= LandPlan.Rim)
                    continue;
                ref float height = ref heights[j * Points + i];
                // the noise rarely reaches the limits, because the coast would be a straight line there
                float wide = Noise.Layers(x / 1500f, z / 1500f, 6, seed + 70), ragged = Noise.Layers(x / 400f, z / 400f, 4, seed + 71);
                float bay = Smooth.Clamp01(1.5f * wide + 0.4f * ragged - 0.47f) * (1f - Farther * Smooth.Clamp01(height / High));
                float inside = (inland - Smooth.Lerp(Capes, Bays, bay)) / Slope;
                float ridges = inside > 0f ? Noise.Ridges(x / 1500f + 3f, z / 1500f, 7, seed + 10) : 0f;
                float cut = MathF.Min(height, HillHeight(Summit, inside, ridges));
                height = Smooth.Lerp(cut, height, Noise.Step(LandPlan.Rim - 250f, LandPlan.Rim, inland));
            }
        });
    }

    /// <summary>Flattens the ground inside the radius of a field. The slope around it is made uneven and rocky in proportion to its height, because a
    /// smooth one would look artificial.</summary>
    static void Level(float[] heights, Field field, int seed)
    {
        const float Wide = 0.7f, Uneven = 1.7f, Rocky = 1.1f;
        float reach = field.Radius * (1f + Wide);
        int left = Index(field.X - reach), right = Index(field.X + reach), low = Index(field.Z - reach), high = Index(field.Z + reach);
        for (int j = low; j <= high; j++)
        {
            for (int i = left; i <= right; i++)
            {
                float x = i * CellSize - LandPlan.Half, z = j * CellSize - LandPlan.Half;
                float away = Vector2.Distance(new(x, z), new(field.X, field.Z));
                float down = Smooth.Clamp01((away - field.Radius) / (reach - field.Radius)), between = down * (1f - down);
                float share = Noise.Step(1f, 0f, down + between * Uneven * (Noise.Layers(x / 330f, z / 330f, 4, seed + 50) * 2f - 1f));
                ref float height = ref heights[j * Points + i];
                float rise = field.Height - height;
                height += rise * share + MathF.Abs(rise) * between * Rocky * (Noise.Ridges(x / 260f, z / 260f, 5, seed + 60) - 0.4f);
            }
        }
    }

    static int Index(float place) => Math.Clamp((int)((place + LandPlan.Half) / CellSize), 0, Points - 1);

    /// <summary>Height before erosion and levelling. It is quick to compute and accurate enough for a chart.</summary>
    public static float RawHeight(LandPlan plan, float x, float z)
    {
        float placeX = x, placeZ = z;
        x += plan.Pattern.X;
        z += plan.Pattern.Y;
        // distort the coordinates a little, so that the hills are no perfect ovals
        float bentX = placeX + (Noise.Layers(x / 900f, z / 900f, 4, plan.Seed) - 0.5f) * 900f;
        float bentZ = placeZ + (Noise.Layers(x / 900f + 40f, z / 900f, 4, plan.Seed + 1) - 0.5f) * 900f;
        float coast = (Noise.Layers(x / 420f, z / 420f, 5, plan.Seed + 20) - 0.5f) * 0.3f;
        float highest = plan.Ground, ridges = -1f;
        if (plan.Roughness > 0f)
            highest += plan.Roughness * (Noise.Layers(x / 1100f, z / 1100f, 6, plan.Seed + 30) - 0.35f);
        if (plan.Canyons > 0f)
            highest -= plan.Canyons * Noise.Step(0.30f, 0.62f, Noise.Ridges(x / 3400f, z / 3400f, 5, plan.Seed + 40));
        foreach (Hill hill in plan.Hills)
        {
            (float sin, float cos) = MathF.SinCos(hill.Turn);
            float dx = bentX - hill.X, dz = bentZ - hill.Z;
            float along = (dx * cos + dz * sin) / hill.Length, across = (dz * cos - dx * sin) / hill.Width;
            float inside = 1f - MathF.Sqrt(along * along + across * across) + coast;
            // ridges are needed only on land, and they are slow to compute
            if (inside > 0f && ridges < 0f)
                ridges = Noise.Ridges(x / 1500f + 3f, z / 1500f, 7, plan.Seed + 10);
            highest = MathF.Max(highest, HillHeight(hill.Height, inside, ridges));
        }
        return MathF.Max(highest, plan.Lowest);
    }

    /// <param name="inside">1 in the middle of the hill, 0 at its shore, negative outside</param>
    static float HillHeight(float height, float inside, float ridges)
    {
        if (inside > 0f)
        {
            float slopes = height * Noise.Step(0f, 0.9f, inside) * (0.16f + 1.15f * ridges * ridges + 0.25f * ridges);
            return slopes + MathF.Min(inside * 55f, 14f) + inside * 10f;
        }
        // a shelf of shallow water first, then the drop
        return inside > -0.5f ? -0.3f - 14f * MathF.Pow(-inside, 0.55f) : inside * 150f + 65.1f;
    }
}
