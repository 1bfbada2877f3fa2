using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Determines where trees grow. The land painter, the terrain mesh and the trees all use it, so that they agree.</summary>
sealed class Woods
{
    const float Square = 200f;

    /// <summary>Distance at which the wood begins at the latest, in radii of the clearing. It varies, so that clearings are not exact circles.</summary>
    const float Edge = 1.7f;

    /// <summary>Radius up to which a clearing belongs to a single building.</summary>
    const float LargestYard = 60f;

    readonly LandColours colours;
    readonly ILookup<(int, int), Clearing> clearings;

    public Woods(Landscape land)
    {
        colours = land.Colours;
        clearings = land.Clearings.SelectMany(Squares).ToLookup(c => c.Square, c => c.Clearing);
    }

    /// <summary>Density of the wood at a position: 0 is open ground, 1 is trees side by side.</summary>
    public float At(float x, float z, float height, float slope)
    {
        if (colours.Woods <= 0f || height < 5f)
            return 0f;
        float wood = colours.Woods * Noise.Step(5, 16, height) * Noise.Step(0.95f, 0.55f, slope + (Noise.Hills(x / 60, z / 60, 5) - 0.5f) * 0.35f)
            * Noise.Step(620, 430, height) * Noise.Step(0.34f, 0.52f, Noise.Layers(x / 310, z / 310, 4, 77) + 0.12f);
        return wood > 0f ? wood * Free(x, z) : 0f;
    }

    /// <summary>Dry rivers in a desert: 1 in the middle of a river bed, 0 beyond its banks.</summary>
    public float DryRiver(float x, float z) => colours.Woods > 0f ? 0f
        : Smooth.Clamp01(1f - MathF.Abs(Noise.Layers(x / 900f, z / 900f, 4, 131) - 0.5f) / 0.045f);

    /// <summary>0 inside a clearing, 1 outside.</summary>
    public float Free(float x, float z)
    {
        float free = 1f;
        foreach (Clearing c in clearings[SquareOf(x, z)])
        {
            float away = MathF.Sqrt((x - c.X) * (x - c.X) + (z - c.Z) * (z - c.Z)) / c.Radius;
            if (away < Edge)
                free = MathF.Min(free, Noise.Step(0f, 0.12f, away - 1f - (Edge - 1.12f) * Noise.Step(0.25f, 0.75f, Noise.Layers(x / 140f, z / 140f, 3, 23))));
        }
        return free;
    }

    /// <summary>Share of bare ground around a building, 1 in the middle of its clearing. Large clearings and deserts have none.</summary>
    public float Trodden(float x, float z)
    {
        if (colours.Woods <= 0f)
            return 0f;
        float trodden = 0f;
        foreach (Clearing c in clearings[SquareOf(x, z)])
        {
            float away = MathF.Sqrt((x - c.X) * (x - c.X) + (z - c.Z) * (z - c.Z)) / c.Radius;
            if (away < 1f && c.Radius <= LargestYard)
                trodden = MathF.Max(trodden, Noise.Step(0.95f, 0.45f, away + 0.5f * (Noise.Layers(x / 30f, z / 30f, 3, 24) - 0.5f)));
        }
        return trodden;
    }

    static (int, int) SquareOf(float x, float z) => ((int)MathF.Floor(x / Square), (int)MathF.Floor(z / Square));

    static IEnumerable<((int, int) Square, Clearing Clearing)> Squares(Clearing c)
    {
        float reach = c.Radius * Edge;
        var (left, low) = SquareOf(c.X - reach, c.Z - reach);
        var (right, high) = SquareOf(c.X + reach, c.Z + reach);
        for (int j = low; j <= high; j++)
        {
            for (int i = left; i <= right; i++)
                yield return ((i, j), c);
        }
    }
}
