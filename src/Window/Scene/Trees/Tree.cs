using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>A tree, a bush or a group of trees.</summary>
/// <param name="Size">half the height in metres</param>
/// <param name="Card">index of its picture; the fraction varies the brightness</param>
/// <param name="Dense">true in a dense wood, where trunks are not visible</param>
readonly record struct Tree(Vector3 Foot, float Size, float Card, bool Mirrored, bool Dense, bool Alone)
{
    /// <summary>Indexes of the first picture of each kind, as painted by <see cref="TreePainter"/>.</summary>
    const int Broad = 0, Fir = 4, Palm = 6, Bush = 8, Stones = 11, Group = 12, FirGroup = 15;

    /// <summary>Least height in metres for trees, because of the salt water below.</summary>
    const float Lowest = 2.6f;

    /// <summary>Height difference in metres from which a place is on a ridge, and the distance at which it is measured.</summary>
    const float Ridge = 2.5f, Shoulder = 25f;

    /// <param name="apart">distance between trees in metres</param>
    public static Tree? Grow(Ground ground, int column, int row, float apart, bool groups)
    {
        float Roll(int seed) => Noise.Random(column, row, seed);
        float x = (column + 0.1f + 0.8f * Roll(1)) * apart, z = (row + 0.1f + 0.8f * Roll(2)) * apart;
        TerrainSurface surface = ground.Land.Surface;
        if (!surface.Covers(x, z) || ground.Woods.Free(x, z) < 0.5f)
            return null;
        float height = surface.HeightAt(x, z);
        if (height < Lowest)
            return null;
        // no groups on ridges, where their straight edges would show against the sky
        groups &= height - Around(surface, x, z) < Ridge;
        Vector3 normal = surface.NormalAt(x, z);
        float slope = MathF.Sqrt(1f - normal.Y * normal.Y) / normal.Y, wood = ground.Woods.At(x, z, height, slope);
        // density varies within a wood
        float chance = 0.45f * Roll(3) + 0.55f * Noise.Step(0.25f, 0.75f, Noise.Hills(x / 38f, z / 38f, 91));
        bool desert = ground.Land.Colours.Woods <= 0f;
        if ((desert ? PickDry(ground.Woods.DryRiver(x, z), slope, chance, Roll(4), Roll(8), groups)
            : Pick(ground.Land.Colours, wood, height, slope, chance, Roll(4), groups)) is not { } kind)
            return null;
        float size = kind.Size * (0.7f + 0.6f * Roll(5));
        return new Tree(new Vector3(x, height - size * 0.06f, z), size, kind.Card + 0.98f * Roll(6), Roll(7) < 0.5f, wood > 0.85f && !groups, wood < 0.3f
            && !groups);
    }

    static float Around(TerrainSurface surface, float x, float z) =>
        (surface.HeightAt(x - Shoulder, z) + surface.HeightAt(x + Shoulder, z) + surface.HeightAt(x, z - Shoulder) + surface.HeightAt(x, z + Shoulder)) / 4f;

    /// <summary>Corners of the picture. Their four numbers hold the position across and upwards, half the size, and the picture with its brightness.</summary>
    public Spot[] Corners()
    {
        float side = Mirrored ? -1f : 1f, low = Dense ? 0.42f : 0f, top = Card switch { >= Group => 1.35f, >= Bush => 1f, _ => 1.95f };
        return [At(-side, low), At(side, low), At(side, top), At(-side, top)];
    }

    Spot At(float across, float up) => new(Foot, new Vector4(across, up, Size, Card));

    /// <summary>Chooses a picture and half its height in metres for a place.</summary>
    static (int Card, float Size)? Pick(LandColours colours, float wood, float height, float slope, float chance, float kind, bool groups)
    {
        int Any(int first, int count) => first + (int)(kind * count);
        bool high = height > 230f + 120f * kind;
        if (wood > 0.12f + 0.75f * chance)
            return groups ? (high ? FirGroup : Any(Group, 3), 8.5f) : high ? (Any(Fir, 2), 5.6f) : (Any(Broad, 4), 5.4f);
        if (slope > 0.75f || groups)
            return null;
        // palms and bushes near the beach
        if (height < 9f)
            return chance < 0.16f ? (Any(Palm, 2), 5.6f) : chance < 0.22f ? (Any(Bush, 3), 1.3f) : null;
        // single trees on open ground
        float single = Noise.Random((int)(kind * 9999f), 5);
        if (single < 0.012f * colours.Woods)
            return (Any(Broad, 4), 4.2f);
        return single < 0.10f && height < 700f ? (Any(Bush, 3), 1.1f + kind) : null;
    }

    /// <summary>Chooses bushes and stones for a desert. Bushes grow along dry rivers, and stones lie on uneven ground.</summary>
    /// <param name="river">1 in the middle of a river bed, where nothing grows</param>
    static (int Card, float Size)? PickDry(float river, float slope, float chance, float kind, float luck, bool groups)
    {
        if (river is > 0.02f and < 0.7f && luck < 0.75f * (1f - chance))
            return (Bush + (int)(kind * 3f), groups ? 3.2f : 1.4f + 1.4f * kind);
        if (luck < (chance > 0.62f ? 0.16f : 0.02f) + 0.1f * slope)
            return (Stones, groups ? 2.6f : 0.9f + 3.2f * kind * kind * kind);
        return !groups && luck > 0.97f ? (Bush + (int)(kind * 3f), 1.1f + kind) : null;
    }
}
