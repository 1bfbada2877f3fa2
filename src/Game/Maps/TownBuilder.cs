using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Maps;

/// <summary>Builds all houses of a town as one mesh: white walls, red roofs, and one tower.</summary>
static class TownBuilder
{
    const float Lowest = 3f, Highest = 60f, Steepest = 0.3f;
    const float Apart = 23f, Foot = 5f, Plinth = 0.5f;
    const int Tries = 30;

    static readonly Finish[] walls = [Wall(0.92f, 0.90f, 0.84f), Wall(0.88f, 0.81f, 0.67f), Wall(0.79f, 0.83f, 0.83f), Wall(0.86f, 0.70f, 0.56f)];
    static readonly Finish[] roofs = [Roof(0.66f, 0.39f, 0.28f), Roof(0.58f, 0.32f, 0.24f), Roof(0.45f, 0.40f, 0.38f)];
    static readonly Finish foot = Finish.Plain(0.60f, 0.56f, 0.49f, 0.9f) with { Strip = Masonry.Stone }, chimney = Finish.Plain(0.50f, 0.32f, 0.26f, 0.9f);

    /// <summary>Distances in metres up to which houses and their unlit windows are drawn.</summary>
    const float SeenFrom = 5500f, PanesSeenFrom = 1500f;

    /// <summary>Materials of windows with and without a lamp. The brightness of the lamps follows the time of day.</summary>
    static readonly Finish lit = Finish.Lamp(0.30f, 0.20f, 0.10f, 5f), dark = Finish.Plain(0.20f, 0.22f, 0.24f, 0.25f);

    const string Windows = "Windows";

    /// <summary>Brightness of the lamps from which on there are street lamps, too, and their size, height and distance from the house.</summary>
    const float Evening = 0.5f, LampSize = 4.5f, LampHeight = 4.5f, Pavement = 12f;

    static readonly Colour lampLight = new(1.9f, 1.2f, 0.5f);

    static Finish Wall(float r, float g, float b) => Finish.Plain(r, g, b, 0.8f) with { Strip = Masonry.Plaster };

    static Finish Roof(float r, float g, float b) => Finish.Plain(r, g, b, 0.8f) with { Strip = Masonry.Tiles };

    /// <param name="lamps">brightness of the lamps: 0 for none, 1 at night</param>
    public static void Place(Town town, TerrainSurface land, float lamps)
    {
        SceneObject made = Build(town, land).Place();
        made.Layer = FightConst.LAYER_16;
        MeshRenderer panes = made.Find(Windows)!.Get<MeshRenderer>()!;
        panes.Object.Layer = made.Layer;
        panes.Material.Glow = lamps;
        if (lamps < Evening)
            return;
        panes.FarDistance = SeenFrom;
        // a street lamp at every second house; from far away only these lights are visible
        List<Vector3> places = Places(town, land);
        for (int i = 0; i < places.Count; i += 2)
        {
            (float sin, float cos) = MathF.SinCos(i);
            new SceneObject("Lamp", made) { Position = places[i] + new Vector3(cos * Pavement, LampHeight, sin * Pavement) }
                .Add(new Billboard { Shape = SpeckShape.Glow, Size = LampSize, Colour = lampLight });
        }
    }

    public static Model Build(Town town, TerrainSurface land) => Kit.Once($"town {town}", () =>
    {
        List<House> houses = [.. Places(town, land).Select((place, i) => new House(place - new Vector3(town.X, 0f, town.Z), i))];
        Model all = Kit.Building("Town", 5f, m =>
        {
            // bevelled edges would be too many triangles
            m.Bevel = 0f;
            houses.ForEach(house => house.Build(m));
        });
        var panes = new MeshBuilder();
        houses.ForEach(house => house.AddWindows(panes));
        return new Model(all.Name)
        {
            Position = new Vector3(town.X, 0f, town.Z), Mesh = all.Mesh, Material = all.Material, FarMesh = Mesh.Empty, FarDistance = SeenFrom,
            Parts = [new Model(Windows) { Mesh = panes.Build(), Material = new Material(Windows), FarMesh = Mesh.Empty, FarDistance = PanesSeenFrom }],
        };
    });

    /// <summary>Positions of the houses, which are denser in the middle and avoid wet or steep ground. The first one is for the tower.</summary>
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

    /// <summary>One house. The first one of a town is its tower.</summary>
    readonly struct House
    {
        /// <summary>Metres: between windows, between floors, half the width and height of a window, and its distance from the wall, which
        /// prevents flickering.</summary>
        const float Between = 3.1f, Floor = 3f, PaneWidth = 0.55f, PaneHeight = 0.75f, Out = 0.14f;

        readonly Vector3 at;
        readonly int seed;
        readonly bool tower, along;
        readonly float x, z, height;

        public House(Vector3 at, int seed)
        {
            (this.at, this.seed, tower) = (at, seed, seed == 0);
            float length = tower ? 4f : 7f + 4f * Noise.Random(seed, 3), width = tower ? 4f : 5f + 2f * Noise.Random(seed, 4);
            height = tower ? 15f : 3.5f + 3.5f * Noise.Random(seed, 5);
            along = Noise.Random(seed, 6) < 0.5f;
            (x, z) = along ? (length, width) : (width, length);
        }

        public void Build(MeshBuilder m)
        {
            m.In(foot).Box(at.X, at.Y + (Plinth - Foot) / 2f, at.Z, x + 0.1f, (Plinth + Foot) / 2f, z + 0.1f);
            m.In(walls[(int)(Noise.Random(seed, 7) * (walls.Length - 0.01f))]).Box(at.X, at.Y + (height + Plinth) / 2f, at.Z, x, (height - Plinth) / 2f, z);
            float roof = tower ? 5f : 1.9f;
            m.In(roofs[(int)(Noise.Random(seed, 8) * 2.99f)]).Box(at.X, at.Y + height + roof, at.Z, x + 0.7f, roof, z + 0.7f,
                along && !tower ? 0.75f : 0.04f, along || tower ? 0.04f : 0.75f);
            if (!tower)
                m.In(chimney).Box(at.X + x * 0.35f, at.Y + height + roof * 1.6f, at.Z + z * 0.3f, 0.5f, 1.5f, 0.5f);
        }

        public void AddWindows(MeshBuilder m)
        {
            for (int side = 0; side < 4; side++)
            {
                Vector3 outwards = side switch { 0 => Vector3.UnitX, 1 => -Vector3.UnitX, 2 => Vector3.UnitZ, _ => -Vector3.UnitZ },
                    level = new(outwards.Z, 0f, -outwards.X);
                (float half, float away) = side < 2 ? (z, x) : (x, z);
                int count = Math.Max(1, (int)((2f * half - 1f) / Between));
                for (float up = 1.9f; up + PaneHeight < height; up += Floor)
                {
                    for (int i = 0; i < count; i++)
                    {
                        Vector3 middle = at + outwards * (away + Out) + level * ((i - (count - 1) / 2f) * Between) + Vector3.UnitY * up;
                        Vector3 right = level * PaneWidth, top = Vector3.UnitY * PaneHeight;
                        m.In(Noise.Random(seed * 64 + side * 16 + i, (int)up) < 0.55f ? lit : dark)
                            .Face(middle - right - top, middle + right - top, middle + right + top, middle - right + top, at + Vector3.UnitY * up);
                    }
                }
            }
        }
    }
}
