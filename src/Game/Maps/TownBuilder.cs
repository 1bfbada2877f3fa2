using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Maps;

/// <summary>All houses of a town in one mesh: white walls, red roofs, and a tower among them.</summary>
static class TownBuilder
{
    const float Lowest = 3f, Highest = 60f, Steepest = 0.3f;
    const float Apart = 23f, Foot = 5f;
    const int Tries = 30;

    static readonly Finish[] walls = [Finish.Plain(0.90f, 0.88f, 0.82f, 0.8f), Finish.Plain(0.86f, 0.80f, 0.68f, 0.8f), Finish.Plain(0.78f, 0.83f, 0.84f, 0.8f)];
    static readonly Finish[] roofs = [Finish.Plain(0.68f, 0.30f, 0.20f, 0.8f), Finish.Plain(0.58f, 0.25f, 0.18f, 0.8f), Finish.Plain(0.42f, 0.36f, 0.34f, 0.7f)];

    /// <summary>From here on the houses are dots in the haze.</summary>
    const float SeenFrom = 5500f;

    public static Model Build(Town town, TerrainSurface land) => Kit.Once($"town {town}", () =>
    {
        Model all = Houses(town, land);
        return new Model(all.Name)
        {
            Position = new Vector3(town.X, 0f, town.Z), Mesh = all.Mesh, Material = all.Material, FarMesh = Mesh.Empty, FarDistance = SeenFrom,
        };
    });

    /// <summary>Where the houses stand: denser in the middle, and nowhere that is wet or steep. The first place gets the tower.</summary>
    public static List<Vector3> Places(Town town, TerrainSurface land)
    {
        var places = new List<Vector3>();
        for (int i = 0; i < town.Houses * Tries && places.Count < town.Houses; i++)
        {
            float turn = Noise.Random(i, 1) * MathF.Tau, away = Noise.Random(i, 2) * town.Radius;
            float x = town.X + MathF.Cos(turn) * away, z = town.Z + MathF.Sin(turn) * away, height = land.HeightAt(x, z);
            var place = new Vector3(x, height, z);
            if (height is >= Lowest and <= Highest && land.NormalAt(x, z).Y >= 1f - Steepest * Steepest / 2f
                && !places.Exists(p => Vector3.DistanceSquared(p, place) < Apart * Apart))
                places.Add(place);
        }
        return places;
    }

    static Model Houses(Town town, TerrainSurface land) => Kit.Make("Town", 5f, m =>
    {
        List<Vector3> places = Places(town, land);
        for (int i = 0; i < places.Count; i++)
            House(m, places[i] - new Vector3(town.X, 0f, town.Z), i, tower: i == 0);
    });

    static void House(MeshBuilder m, Vector3 at, int seed, bool tower)
    {
        float length = 7f + 4f * Noise.Random(seed, 3), width = 5f + 2f * Noise.Random(seed, 4), height = tower ? 15f : 3.5f + 3.5f * Noise.Random(seed, 5);
        if (tower)
            length = width = 4f;
        bool along = Noise.Random(seed, 6) < 0.5f;
        (float x, float z) = along ? (length, width) : (width, length);
        m.In(walls[(int)(Noise.Random(seed, 7) * 2.99f)]).Box(at.X, at.Y + (height - Foot) / 2f, at.Z, x, (height + Foot) / 2f, z);
        float roof = tower ? 5f : 1.9f;
        m.In(roofs[(int)(Noise.Random(seed, 8) * 2.99f)]).Box(at.X, at.Y + height + roof, at.Z, x + 0.7f, roof, z + 0.7f, along && !tower ? 0.75f : 0.04f, along || tower ? 0.04f : 0.75f);
    }
}
