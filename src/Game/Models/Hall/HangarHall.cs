/*
 * Builds a closed hall around a raised turntable from two meshes, the room and the floor. Both are
 * static and lazy, so the first hall pays for them and later ones share them. Place hands them to
 * a Hall component, adds a mirror, and hangs four beams below the hall as child objects. Each beam
 * enters the world's view while it is enabled, and Add turns its two end points into a chain of
 * specks. Heights count from the top of the turntable at zero.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Hangar of the menus: a dark hall with two rows of lamps, and a turntable with a ring of light around it.</summary>
public static class HangarHall
{
    public const float TableRadius = 7.6f;

    /// <summary>
    /// Side and End are half the width and length, so the hall measures 30 by 48 metres. Below is
    /// the level of the hall's floor, 0.2 under the turntable. Cell limits the edge length of wall
    /// faces.
    /// </summary>
    const float Side = 15f, End = 24f, Roof = 10.5f, Below = -0.2f, Cell = 1.6f;

    static readonly Finish Wall = Finish.Plain(0.42f, 0.47f, 0.52f), Rib = Finish.Plain(0.30f, 0.34f, 0.38f), Door = Finish.Plain(0.36f, 0.41f, 0.46f),
    Crate = Finish.Plain(0.40f, 0.46f, 0.50f),
        Lamp = Finish.Lamp(0.62f, 0.72f, 0.80f, 1.9f), Strip = Finish.Lamp(0.32f, 0.72f, 0.95f, 1.7f), TableEdge = Finish.Lamp(0.306f, 0.757f, 1f, 2.4f);

    /// <summary>Light of the hall, in which there is no haze.</summary>
    static readonly Mood Mood = new("hangar") { SunHeading = -38f, SunHeight = 52f, Exposure = 1f, Saturation = 1f, Contrast = 0f, HazeDensity = 0f };

    /// <summary>Places the hall below an object, with beams of light.</summary>
    /// <param name="passed">see <see cref="Hall.IsPassed"/></param>
    public static SceneObject Place(SceneObject? parent = null, bool passed = false)
    {
        var made = new SceneObject("Hall", parent);
        made.Add(new Hall(room.Value, floor.Value, Mood) { IsPassed = passed });
        // nothing is below the floor that could show through it
        made.Add(new Mirror { m_ClipPlaneOffset = 0f });
        (Vector3 From, Vector3 To, float Strength)[] beams =
        [
            (new(-3.4f, 8.8f, 5f), new(-1.2f, 0, 2f), 0.30f), (new(3.4f, 8.8f, 3f), new(1.5f, 0, 0f), 0.22f),
            (new(3.4f, 8.8f, -7f), new(1f, 0, -3f), 0.26f), (new(-3.4f, 8.8f, -7f), new(-1f, 0, -4f), 0.18f),
        ];
        // Beams are children of the hall, so their points are in its coordinates and follow it.
        // They start at height 8.8, just under the lamps' lower faces at 8.9.
        foreach (var (from, to, strength) in beams)
            new SceneObject("Beam", made).Add(new LampBeam { From = from, To = to, Strength = strength * 0.42f });
        return made;
    }

    /// <summary>Height of a plane's origin when its wheels stand on the floor.</summary>
    public static float WheelHeight(string plane) => Fleet.Plans.TryGetValue(plane, out PlanePlan? plan) ? 0.42f - plan.MainWheel.Y : 1.8f;

    static readonly Lazy<Mesh> room = new(() =>
    {
        var m = new MeshBuilder();
        Walls(m);
        m.In(Rib);
        // Multiples of 5.5 are exact in a float, so the loop does reach 22 and makes nine ribs.
        for (float z = -22f; z <= 22f; z += 5.5f)
        {
            // The post reaches from Below to 7.5, where the side wall starts to slope. The lambda
            // shares the loop's single z, so it must run before z moves on.
            m.OnBothSides(() => m.Box(Side - 0.35f, (Roof - 3f + Below) / 2f, z, 0.35f, (Roof - 3f - Below) / 2f, 0.3f));
            m.Box(0, Roof - 0.35f, z, Side - 4.6f, 0.35f, 0.25f);
        }
        m.In(Door);
        // Eight door panels, each 2.38 wide in a step of 2.5, which leaves gaps of 0.12 between
        // them.
        for (float x = -10f; x < 10f; x += 2.5f)
            m.Box(x + 1.25f, 3.7f, -End + 0.12f, 1.19f, 3.7f, 0.13f);
        m.In(Rib).Box(0, 7.65f, -End + 0.25f, 10.4f, 0.15f, 0.25f);
        m.In(Strip).Box(0, 7.48f, -End + 0.53f, 10f, 0.06f, 0.03f);
        // The finish is still Strip. The eight strips sit in the bays between the nine ribs: the
        // first bay, from -22 to -16.5, has its middle near -19.2.
        for (float z = -19.2f; z < 22f; z += 5.5f)
            m.OnBothSides(() => m.Box(14.8f, 2.93f, z, 0.05f, 0.05f, 1.7f));
        m.In(Lamp);
        for (float z = -21f; z <= 21f; z += 7f)
            m.OnBothSides(() => m.Box(3.4f, 8.95f, z, 0.28f, 0.05f, 2.6f));
        m.In(Crate);
        // The height counts from zero, but a crate stands on Below: for 1.3 the centre is 0.55 and
        // the half height 0.75, which gives -0.2 to 1.3.
        foreach (var (x, z, width, height) in new[]
        {
            (12f, -12f, 1.6f, 1.3f), (12.2f, -9.6f, 1.2f, 0.9f), (11f, -15f, 2.2f, 1.9f), (-12f, -13f, 2f, 1.6f), (-11.6f, -9.5f, 1.3f, 1f),
            (-12.6f, -6f, 1.6f, 2.3f),
        })
            m.Box(x, (height + Below) / 2f, z, width / 2f, (height - Below) / 2f, width / 2f);
        // The three bands share their border heights, so together they close the step from the
        // disc down to Below without a gap.
        Band(m, Door, 0f, -0.03f);
        Band(m, TableEdge, -0.03f, -0.09f);
        Band(m, Rib, -0.09f, Below);
        return m.Build();
    });

    static readonly Lazy<Mesh> floor = new(() =>
    {
        var m = new MeshBuilder();
        m.Disc(Vector3.Zero, Vector3.UnitY, TableRadius, 96);
        m.Face(new(-Side, Below, End), new(Side, Below, End), new(Side, Below, -End), new(-Side, Below, -End), new(0, -1, 0));
        return m.Build();
    });

    static void Walls(MeshBuilder m)
    {
        // A point inside the hall that the walls, slopes and ceiling are turned to. It has to stay
        // inside, or faces would turn their backs to the room.
        Vector3 high = new(0, 4f, 0);
        m.In(Wall);
        foreach (float z in (ReadOnlySpan<float>)[-End, End])
            Inner(m, new(-Side, Below, z), new(Side, Below, z), new(Side, Roof, z), new(-Side, Roof, z), high);
        m.OnBothSides(() =>
        {
            Inner(m, new(Side, Below, -End), new(Side, Below, End), new(Side, Roof - 3f, End), new(Side, Roof - 3f, -End), high);
            Inner(m, new(Side, Roof - 3f, -End), new(Side, Roof - 3f, End), new(Side - 5f, Roof, End), new(Side - 5f, Roof, -End), high);
        });
        // The ceiling spans only the 20 metres between the upper ends of the slopes. Its finish
        // stays set in the builder, so the caller has to choose one before it adds more.
        Inner(m.In(Finish.Plain(0.25f, 0.28f, 0.31f)), new(-Side + 5f, Roof, End), new(-Side + 5f, Roof, -End), new(Side - 5f, Roof, -End),
            new(Side - 5f, Roof, End), high);
    }

    /// <summary>Adds a wall that faces a point. It consists of small faces, because the lamps are computed for each vertex.</summary>
    static void Inner(MeshBuilder m, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 towards) => m.Patch(
        (int)MathF.Ceiling(Vector3.Distance(a, b) / Cell), (int)MathF.Ceiling(Vector3.Distance(a, d) / Cell),
        (u, v) => Vector3.Lerp(Vector3.Lerp(a, b, u), Vector3.Lerp(d, c, u), v), (_, _) => a + c - towards);

    /// <summary>Adds a ring around the turntable.</summary>
    static void Band(MeshBuilder m, Finish finish, float top, float bottom)
    {
        // The axis point passed to Patch lies behind the faces, so the ring is seen from outside.
        // It has 96 steps, like the disc it borders.
        m.In(finish);
        m.Patch(1, 96, (u, v) => new Vector3(TableRadius * MathF.Cos(v * MathF.Tau), top + (bottom - top) * u, TableRadius * MathF.Sin(v * MathF.Tau)),
            (_, _) => Vector3.Zero);
    }
}

/// <summary>Beam of light that widens and fades in dusty air.</summary>
public sealed class LampBeam : Component, ISpeckSource
{
    /// <summary>Number of pieces, which is high enough to hide their borders.</summary>
    const int Pieces = 40;

    const float Narrow = 0.22f, Wide = 3.2f;

    public Vector3 From { get; set; }

    public Vector3 To { get; set; }

    public float Strength { get; set; } = 0.1f;

    public void Add(List<Speck> specks, Camera camera)
    {
        // Only the X scale widens the beam, so the object should be scaled evenly.
        float size = Object.Scale.X;
        Vector3 start = Object.ToWorld(From), way = (Object.ToWorld(To) - start) / Pieces;
        for (int i = 0; i < Pieces; i++)
        {
            // The fade is taken at the middle of a piece, so it falls from 0.9875 to 0.0125 and
            // stays above zero. EndSize uses the t of the next piece, so the widths join without
            // steps.
            float t = i / (float)Pieces, fade = 1f - t - 0.5f / Pieces;
            specks.Add(new Speck
            {
                Shape = SpeckShape.Ribbon,
                Position = start + way * i,
                Way = way,
                Size = (Narrow + (Wide - Narrow) * t) * size,
                EndSize = (Narrow + (Wide - Narrow) * (t + 1f / Pieces)) * size,
                Colour = new Vector3(0.75f, 0.88f, 1f) * (Strength * fade * fade),
            });
        }
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);
}
