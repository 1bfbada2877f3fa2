/*
 * Supplies the models of fired and dropped objects, each handed to Kit.Once under its own key. Get
 * centres the model drawn for a picture and adds a point for the trail, or falls back to Rocket
 * when the picture is unknown. The others are put together in code from lofts, posts and boxes. In
 * chooses a finish that stays in force for the shapes after it, so the order of calls matters.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Missiles, bombs and other objects that planes fire or drop. They point forward, and their middle is the origin.</summary>
public static class Missiles
{
    /// <summary>Name of the point where the trail begins.</summary>
    public const string Tail = "Tail";

    /// <summary>Name of the parachute of a crate.</summary>
    public const string Canopy = "Canopy";

    /// <summary>Missile with the given picture.</summary>
    public static Model Get(string picture) => Kit.Once("missile " + picture, () =>
    {
        // The rocket is then also kept under the key of the unknown picture.
        if (World.Current.PictureModels.Find("item", picture) is not { } build)
            return Rocket;
        Model drawn = build().Model;
        // The far mesh is moved by the centre of the near one too, so that both stay in line when
        // one replaces the other. Both meshes must be present.
        Vector3 middle = drawn.Mesh!.Centre;
        // Parts of the drawn model are not taken over. The tail sits at the rear end after
        // centring: with Low.Z = -2 and a centre at 0.5 it is at -2.5.
        return new Model("Missile")
        {
            Mesh = drawn.Mesh.Moved(-middle),
            FarMesh = drawn.FarMesh!.Moved(-middle),
            FarDistance = drawn.FarDistance,
            Material = drawn.Material,
            Parts = [Model.Point(Tail, new Vector3(0f, 0f, drawn.Mesh.Low.Z - middle.Z))],
        };
    });

    public static Model Rocket => Kit.Once("rocket", () => Kit.Machine("Rocket", 0.4f, m =>
    {
        PlaneShapes.Missile(m, 0f, 0f, 0.75f, 1.5f, 0.06f, new(0.2f, 0.22f, 0.2f), new(0.42f, 0.46f, 0.40f));
        // Lies 0.005 behind the tail point, so that it does not share a plane with the end of the
        // body.
        m.In(Finish.Throat).Disc(new(0, 0, -0.755f), -Vector3.UnitZ, 0.036f, 8);
    }, Model.Point(Tail, new Vector3(0f, 0f, -0.75f))));

    public static Model Torpedo => Kit.Once("torpedo", () => Kit.Machine("Torpedo", 1f, m =>
    {
        const float Wide = 0.27f;
        m.In(Finish.Plain(0.50f, 0.17f, 0.12f, 0.4f)).Loft([Ring.Round(3f, 0, 0, 0.05f), Ring.Round(2.92f, 0, 0, 0.16f), Ring.Round(2.7f, 0, 0, 0.24f),
            Ring.Round(2.2f, 0, 0, Wide)], 10, 16);
        m.In(Finish.Plain(0.30f, 0.36f, 0.41f, 0.4f)).Loft([Ring.Round(2.2f, 0, 0, Wide), Ring.Round(-1.7f, 0, 0, Wide)], 1, 16);
        m.Loft([Ring.Round(-1.7f, 0, 0, Wide), Ring.Round(-2.4f, 0, 0, 0.2f), Ring.Round(-3f, 0, 0, 0.08f)], 8, 16);
        m.In(Finish.Steel);
        // Collars 3 % wider than the body. Those at 2.2 and -1.7 cover the seams between the
        // lofts.
        foreach (float z in (ReadOnlySpan<float>)[2.2f, 0.7f, -1.7f])
            m.Post(new(0, 0, z - 0.03f), new(0, 0, z + 0.03f), Wide * 1.03f, Wide * 1.03f, 16);
        Fins(m, 0.1f, 0.34f, -2.1f, -2.75f, 4);
        // two propellers that turn in opposite directions
        m.In(Finish.Plain(0.60f, 0.44f, 0.2f, 0.35f));
        // The front propeller has five blades, from -2.87 to -2.97, the rear one four, from -3.03
        // to -3.13.
        foreach (float z in (ReadOnlySpan<float>)[-2.92f, -3.08f])
            Fins(m, 0.05f, 0.24f, z + 0.05f, z - 0.05f, z < -3f ? 4 : 5);
        m.Post(new(0, 0, -3.15f), new(0, 0, -2.9f), 0.05f, 0.08f, 10);
    }, Model.Point(Tail, new Vector3(0f, 0f, -3f))));

    /// <summary>
    /// Unlike the rocket and the torpedo, the shell is given no Tail point here.
    /// </summary>
    public static Model ArtilleryShell => Kit.Once("shell", () => Kit.Machine("Shell", 0.4f, m =>
    {
        m.In(Finish.Plain(0.36f, 0.39f, 0.28f, 0.4f)).Loft([Ring.Round(0.5f, 0, 0, 0.045f), Ring.Round(0.3f, 0, 0, 0.1f), Ring.Round(0f, 0, 0, 0.14f)], 8, 16);
        m.Loft([Ring.Round(0f, 0, 0, 0.14f), Ring.Round(-0.5f, 0, 0, 0.14f)], 1, 16);
        m.In(Finish.Steel).Post(new(0, 0, 0.5f), new(0, 0, 0.6f), 0.045f, 0.015f, 12);
        m.In(Shipyard.Yellow).Post(new(0, 0, -0.06f), new(0, 0, -0.02f), 0.142f, 0.142f, 16);
        // copper ring that fits into the barrel
        m.In(new(new(0.62f, 0.36f, 0.2f), new Surface(0.8f, 0.35f))).Post(new(0, 0, -0.42f), new(0, 0, -0.34f), 0.15f, 0.15f, 16);
        m.In(Finish.Soot).Disc(new(0, 0, -0.5f), -Vector3.UnitZ, 0.14f, 16);
    }));

    /// <summary>Fins around the axis, between two radii.</summary>
    static void Fins(MeshBuilder m, float inner, float outer, float front, float back, int count)
    {
        for (int i = 0; i < count; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / count);
            Vector3 way = new(cos, sin, 0f);
            // The outer edge begins 40 % further back, which sweeps the fin: a root from -2.1 to
            // -2.75 gives a tip from -2.36 to -2.75.
            m.Foil([new(way * inner + Vector3.UnitZ * front, way * inner + Vector3.UnitZ * back, 0.014f),
                new(way * outer + Vector3.UnitZ * (front + (back - front) * 0.4f), way * outer + Vector3.UnitZ * back, 0.006f)], new Vector3(-sin, cos, 0f), 3);
        }
    }

    /// <summary>Crate with a parachute.</summary>
    public static Model Supplies => Kit.Once("supplies", () => Kit.Machine("Supplies", 2f, m =>
    {
        m.In(Finish.Plain(0.50f, 0.40f, 0.27f)).Box(0, 0, 0, 1.1f, 0.9f, 1.1f);
        m.In(Finish.Plain(0.22f, 0.62f, 0.55f)).Box(0, 0, 0, 1.13f, 0.16f, 1.13f);
        // From afar the box and its stripe are enough. This leaves only the crate's builder; the
        // canopy has its own and is still made.
        if (!m.Near())
            return;
        // battens, skids for forklifts, and straps to the parachute
        m.In(Finish.Plain(0.40f, 0.31f, 0.2f));
        for (int i = 0; i < 4; i++)
        {
            float x = i % 2 == 0 ? 1.02f : -1.02f, z = i < 2 ? 1.02f : -1.02f;
            m.Box(x, 0, z, 0.12f, 0.93f, 0.12f);
            m.Box(x, 0.86f, 0, 0.12f, 0.09f, 1.14f);
            m.Box(0, 0.86f, z, 1.14f, 0.09f, 0.12f);
        }
        foreach (float x in (ReadOnlySpan<float>)[-0.7f, 0f, 0.7f])
            m.Box(x, -0.98f, 0, 0.14f, 0.09f, 1.1f);
        m.In(Finish.Rubber);
        foreach (float at in (ReadOnlySpan<float>)[-0.5f, 0.5f])
        {
            // 1.15 exceeds the 1.14 that the battens reach, so the straps lie outside them.
            m.Box(at, 0, 0, 0.06f, 0.97f, 1.15f);
            m.Box(0, 0.95f, at, 1.1f, 0.03f, 0.06f);
        }
        m.Number("26", 1f, 1.14f, -0.55f, 0f, 0.3f);
        m.Number("26", -1f, 1.14f, -0.55f, 0f, 0.3f);
    }, Kit.Make(Canopy, 2f, m =>
    {
        m.In(Finish.Plain(0.92f, 0.5f, 0.18f, 0.9f)).Dome(0, 7.5f, 0, 3.6f, 2.2f);
        m.In(Finish.Rail);
        // Cords from the top corners of the crate. Their upper ends are 2.5 * √2 = 3.54 from the
        // axis, just inside the dome's 3.6.
        foreach (var (x, z) in new[] { (1f, 1f), (-1f, 1f), (1f, -1f), (-1f, -1f) })
            m.Post(new(x, 0.9f, z), new(x * 2.5f, 7.5f, z * 2.5f), 0.03f, 0.03f, 4);
    })));

    public static Model FlashBomb => Kit.Once("flash bomb", () => Kit.Machine("FlashBomb", 0.6f, m =>
    {
        m.In(Finish.Plain(0.66f, 0.68f, 0.70f, 0.4f)).Loft([Ring.Round(0.66f, 0, 0, 0.06f), Ring.Round(0.55f, 0, 0, 0.17f),
            Ring.Round(0.3f, 0, 0, 0.25f)], 8, 16);
        m.Loft([Ring.Round(0.3f, 0, 0, 0.25f), Ring.Round(-0.4f, 0, 0, 0.23f), Ring.Round(-0.8f, 0, 0, 0.07f)], 10, 16);
        m.In(Finish.Steel).Post(new(0, 0, 0.64f), new(0, 0, 0.72f), 0.06f, 0.03f, 12);
        m.In(Finish.Lamp(0.5f, 0.9f, 1f)).Post(new(0, 0, -0.05f), new(0, 0, 0.08f), 0.26f, 0.26f, 16);
        m.In(Finish.Gun);
        // The rings touch the lamp where it begins and ends, at -0.05 and 0.08, and so frame it.
        foreach (float z in (ReadOnlySpan<float>)[-0.07f, 0.1f])
            m.Post(new(0, 0, z - 0.02f), new(0, 0, z + 0.02f), 0.27f, 0.27f, 16);
        m.In(Finish.Plain(0.30f, 0.33f, 0.36f, 0.4f));
        Fins(m, 0.07f, 0.28f, -0.4f, -0.8f, 4);
    }));
}
