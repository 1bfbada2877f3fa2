/*
 * Builds the ground vehicles, guns, drone, mine, weak point and wreck. Each property gives
 * Kit.Once a text key of its own and a function that calls Kit.Machine with the shapes and any
 * parts or named points. The guns are separate parts called "Turret", set at the height of the
 * platform or hull below them. The front of a vehicle is towards positive z. Code inside
 * OnBothSides is written for positive x and serves both sides; what stands on one side only is
 * added outside it.
 */
using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Game.Models.Yard;

namespace Saltwing.Game.Models;

/// <summary>Vehicles and guns on the ground, drones, and sea mines. They are larger than in reality, like distant planes.</summary>
public static class Vehicles
{
    static readonly Finish track = Finish.Plain(0.09f, 0.09f, 0.09f, 0.9f), grey = Finish.Plain(0.36f, 0.39f, 0.42f, 0.5f),
        glow = Finish.Lamp(1f, 0.36f, 0.10f, 2.6f);

    /// <summary>Tank with two long barrels.</summary>
    public static Model Tank => Kit.Once("tank", () => Kit.Machine("Tank", 2.5f, m =>
    {
        m.In(Dark).Box(0, 1.5f, 0, 1.85f, 0.75f, 5f);
        // The box ends at a height of 3.08, and its taper brings the upper front edge to -0.35 +
        // 4.9 * 0.93, about 4.2. The sloping plate ends at the same edge and the turret sits at
        // 3.1, so the three change together.
        m.In(Khaki).Box(0, 2.62f, -0.35f, 2.75f, 0.46f, 4.9f, 0.9f, 0.93f);
        // sloping front with spare links
        m.Face(new(-2.6f, 1.5f, 5.5f), new(2.6f, 1.5f, 5.5f), new(2.5f, 3.08f, 4.2f), new(-2.5f, 3.08f, 4.2f), new(0, 1.5f, 3));
        // This plate shares the edge at a height of 1.5 with the one above and runs back under the
        // hull. The last point lies inside the tank and tells Face which side is the outside.
        m.Face(new(-2.6f, 1.5f, 5.5f), new(2.6f, 1.5f, 5.5f), new(1.85f, 0.8f, 4.9f), new(-1.85f, 0.8f, 4.9f), new(0, 1.5f, 3));
        m.OnBothSides(() =>
        {
            m.Face(new(2.6f, 1.5f, 5.5f), new(2.5f, 3.08f, 4.2f), new(2.7f, 2.3f, 4.2f), new(1.85f, 0.8f, 4.9f), new(0, 1.5f, 3));
            m.Track(2.72f, 0.72f, 4.5f, -4.6f, Khaki);
            m.In(Khaki).Box(2.75f, 2.34f, -0.1f, 0.8f, 0.05f, 5.3f);
            m.Box(3.5f, 2.02f, -0.1f, 0.05f, 0.34f, 4.4f);
            m.Headlamp(1.9f, 2.72f, 4.75f);
            m.Exhaust(new(1.5f, 2.5f, -5.1f), new(1.5f, 2.8f, -5.7f), 0.2f);
        });
        m.Locker(Olive, 2.85f, 2.72f, 2f, 0.6f, 0.3f, 1.1f);
        m.Locker(Olive, -2.85f, 2.72f, -1.4f, 0.6f, 0.3f, 1.3f);
        m.Locker(Olive, 2.85f, 2.7f, -2.6f, 0.6f, 0.28f, 0.8f);
        m.Roll(new(-3.2f, 2.62f, 0.6f), new(-3.2f, 2.62f, 3.4f), 0.24f);
        m.Hatch(Khaki, -1.1f, 3.05f, 3.1f, 0.5f);
        m.In(Red).Box(0, 1.66f, 5.4f, 1.1f, 0.13f, 0.06f);
        // What follows is small detail. A shape that must be seen from afar has to be added above
        // this line; the turret is not affected, since it is passed outside this function.
        if (!m.Near())
            return;
        m.In(track);
        for (int i = 0; i < 5; i++)
            m.Box(0.2f + i * 0.42f, 2.5f, 4.78f, 0.18f, 0.34f, 0.12f);
        // grilles over the engine, and a tow rope
        for (int i = 0; i < 9; i++)
            m.In(Dark).Box(0, 3.1f, -2.7f - i * 0.22f, 1.7f, 0.03f, 0.06f);
        m.In(Finish.Steel).Hose(new(3.56f, 1.95f, 3.6f), new(3.56f, 1.95f, -3.6f), new(0, -0.25f, 0), 0.05f, 14);
        m.Number("17", 1f, 3.57f, 1.86f, 0f, 0.36f);
        m.Number("17", -1f, 3.57f, 1.86f, 0f, 0.36f);
    }, Turrets.Twin.At(new(0, 3.1f, 0), 0, "Turret")));

    /// <summary>Anti-aircraft gun with four barrels and a shield, in a ring of sandbags.</summary>
    public static Model AntiAirGun => Kit.Once("aa gun", () => Kit.Machine("AntiAirGun", 2.5f, m =>
    {
        m.Ground(9.5f, 9.5f, 21);
        m.Sandbags(0, 0, 6.4f, 2f);
        // The platform ends at 0.6, where the turret stands. The sandbags come in to about 5.5,
        // which leaves a way round its radius of 4.2.
        m.In(Concrete).Pillar(0, 0, 0, 0.6f, 4.2f, 4f, 18);
        m.Crates(0, -9, 2, 3);
        m.Locker(Olive, -4.4f, 0.5f, -2.6f, 0.7f, 0.4f, 1f);
        m.Locker(Olive, 4.6f, 0.5f, 0.6f, 0.6f, 0.4f, 1.1f);
        m.Cases(3.4f, -3.4f);
    }, Turrets.Flak.At(new(0, 0.6f, 0), 0, "Turret")));

    /// <summary>Missile launcher with rails.</summary>
    public static Model LauncherSite => Kit.Once("launcher site", () => Kit.Machine("LauncherSite", 3f, m =>
    {
        m.Ground(11, 11, 22);
        m.Sandbags(0, 0, 8f, 2f, 0.2f);
        m.In(Concrete).Pillar(0, 0, 0, 0.6f, 4.6f, 4.4f, 18);
        // hut of the crew
        m.Locker(Olive, -4.6f, 1.3f, -8.6f, 1.6f, 1.2f, 2.4f);
        m.In(Shipyard.Glass).Box(-4.6f, 1.8f, -6.18f, 0.9f, 0.3f, 0.04f);
        m.Ladder(new(-2.92f, 0.1f, -8.6f), 2.6f, new(0, 0, 0.3f));
        m.Mast(-9, 2, 7, 4);
        if (m.Near())
            m.In(Dark).Hose(new(-4f, 0.7f, -6.2f), new(-1f, 0.75f, -1.6f), new(0.6f, -0.1f, 0.2f), 0.09f, 12);
    }, Turrets.Rails.At(new(0, 0.6f, 0), 0, "Turret")));

    /// <summary>Missile launcher on eight wheels.</summary>
    public static Model MissileSite => Kit.Once("missile site", () => Kit.Machine("MissileSite", 2.5f, m =>
    {
        m.In(Dark).Box(0, 1.75f, -0.6f, 1.1f, 0.3f, 6.4f);
        // The bed ends at 2.45 + 0.35 = 2.8, the height at which the rails are mounted.
        m.In(Khaki).Box(0, 2.45f, -1.7f, 2.2f, 0.35f, 5.4f);
        // cab with two windows and doors
        m.In(Olive).Box(0, 2.3f, 5, 2.15f, 0.7f, 1.5f);
        m.Box(0, 3.75f, 4.85f, 2.1f, 0.78f, 1.35f, 0.92f, 0.78f);
        m.OnBothSides(() =>
        {
            // The windows follow the taper of the cab. Its front lies at about 6.14 at a height of
            // 3.3 and at about 5.95 at 4.3, so 6.17 and 5.98 stay 0.03 before it.
            m.In(Shipyard.Glass).Face(new(0.12f, 3.3f, 6.17f), new(1.9f, 3.3f, 6.17f), new(1.8f, 4.3f, 5.98f), new(0.12f, 4.3f, 5.98f), new(0, 3, 4));
            m.Face(new(2.12f, 3.4f, 5.7f), new(2.12f, 3.4f, 4.5f), new(2f, 4.3f, 4.5f), new(2f, 4.3f, 5.5f), new(0, 3, 4));
            // Four axles on both sides make eight wheels. Their middle is 1.05 high, the same as
            // their radius, so they touch the ground at 0.
            foreach (float z in (ReadOnlySpan<float>)[4.8f, 2.2f, -2.6f, -5.2f])
                m.Wheel(1.95f, 1.05f, z, 1.05f, 0.42f, Olive);
            m.In(Olive).Box(1.95f, 2.2f, 3.5f, 0.46f, 0.06f, 2.7f);
            m.Box(1.95f, 2.2f, -3.9f, 0.46f, 0.06f, 2.6f);
            m.Headlamp(1.6f, 2.2f, 6.6f);
            // supports for firing
            m.In(Iron).Post(new(2.3f, 2, -6.6f), new(4, 0.1f, -7.4f), 0.3f, 0.3f, 10);
            m.Pillar(4, 0, -7.4f, 0.16f, 0.62f, 0.55f, 14);
            m.Locker(Khaki, 2f, 1.75f, -0.2f, 0.36f, 0.4f, 1.1f);
        });
        m.In(Iron).Box(0, 1.7f, 6.6f, 2.2f, 0.22f, 0.14f);
        m.Hatch(Olive, 0.9f, 4.5f, 4.8f, 0.42f);
        m.Aerial(-1.8f, 4.4f, 4.1f, 3.4f);
        m.Exhaust(new(1.8f, 2.6f, 3.2f), new(1.8f, 4.4f, 3.15f), 0.12f);
        m.Ladder(new(-2.26f, 0.9f, 3.35f), 1.9f, new(0, 0, 0.28f));
        m.Number("23", 1f, 2.17f, 2.4f, 4.9f, 0.46f);
        m.Number("23", -1f, 2.17f, 2.4f, 4.9f, 0.46f);
    }, Turrets.Rails.At(new(0, 2.8f, -2.6f), 0, "Turret")));

    public static Model Drone => Kit.Once("drone", () => Kit.Machine("Drone", 1.5f, m =>
    {
        m.In(grey).Loft([Ring.Round(2.4f, 0, 0, 0.05f), Ring.Round(1.8f, 0, 0.1f, 0.42f), Ring.Round(0.5f, 0, 0, 0.4f), Ring.Round(-2f, 0, 0, 0.25f)], 12, 12);
        m.OnBothSides(() =>
        {
            m.Foil([new(new(0.2f, 0.1f, 0.5f), new(0.2f, 0.1f, -0.5f), 0.06f), new(new(4.6f, 0.3f, -0.1f), new(4.6f, 0.3f, -0.5f), 0.02f)], Vector3.UnitY, 5);
            // The red tip is a slightly larger sleeve: at 3.6 the wing is about 0.029 thick with
            // its front at 0.04, while the sleeve has 0.045 and 0.1.
            m.In(Red).Foil([new(new(3.6f, 0.27f, 0.1f), new(3.6f, 0.27f, -0.52f), 0.045f), new(new(4.65f, 0.32f, -0.08f), new(4.65f, 0.32f, -0.52f), 0.03f)],
                Vector3.UnitY, 3);
            m.In(grey).Foil([new(new(0.1f, 0f, -1.5f), new(0.1f, 0f, -2.1f), 0.03f), new(new(1.2f, 0.9f, -1.9f), new(1.2f, 0.9f, -2.3f), 0.015f)],
                Space.Normal(new Vector3(-0.6f, 0.8f, 0)), 4);
        });
        m.In(Finish.Lamp(1f, 0.3f, 0.2f, 2f)).Dome(0, 0.45f, 1.5f, 0.16f, 0.14f, 8);
    }, Model.Point("Muzzle", new(0, -0.3f, 1.8f)), Model.Point(Missiles.Tail, new(0, 0, -2.1f))));

    /// <summary>Floating mine with horns and a lamp.</summary>
    public static Model SeaMine => Kit.Once("sea mine", () => Kit.Machine("SeaMine", 2f, m =>
    {
        // The three middle rings lie on a ball of radius 4, since 3.2 squared plus 2.4 squared is
        // 16, and its centre is 0.6 high.
        m.In(Finish.Plain(0.15f, 0.16f, 0.17f, 0.4f)).Loft([Ring.Round(4f, 0, 0.6f, 0.05f), Ring.Round(3.2f, 0, 0.6f, 2.4f), Ring.Round(0f, 0, 0.6f, 4f),
            Ring.Round(-3.2f, 0, 0.6f, 2.4f), Ring.Round(-4f, 0, 0.6f, 0.05f)], 14, 18);
        for (int i = 0; i < 12; i++)
        {
            // The horns are spread without rows: the height falls from 0.95 to about -0.24 while
            // each step turns by 2.4 radians. The height must stay between -1 and 1, or the root
            // has no real value. flat makes the direction one unit long.
            float y = 0.95f - i / 12f * 1.3f, turn = i * 2.4f, flat = MathF.Sqrt(1f - y * y);
            var way = new Vector3(flat * MathF.Cos(turn), y, flat * MathF.Sin(turn));
            m.In(Red).Post(way * 3.8f + Vector3.UnitY * 0.6f, way * 5.1f + Vector3.UnitY * 0.6f, 0.3f, 0.22f, 6);
        }
        m.In(Finish.Lamp(1f, 0.2f, 0.12f, 3f)).Dome(0, 4.4f, 0, 0.5f, 0.6f, 8);
    }));

    /// <summary>Glowing core in an open cage, which marks the place to aim at.</summary>
    public static Model WeakPoint => Kit.Once("weak point", () => Kit.Machine("WeakPoint", 3f, m =>
    {
        m.In(glow).Loft([Ring.Round(3.4f, 0, 0, 0.1f), Ring.Round(2.4f, 0, 0, 2.6f), Ring.Round(-2.4f, 0, 0, 2.6f), Ring.Round(-3.4f, 0, 0, 0.1f)], 8, 14);
        for (int i = 0; i < 8; i++)
        {
            (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8f);
            m.In(grey).Post(new(cos * 3.5f, sin * 3.5f, -4f), new(cos * 3.5f, sin * 3.5f, 4f), 0.42f, 0.42f, 6);
        }
        foreach (float z in (ReadOnlySpan<float>)[-3.9f, 3.9f])
        {
            m.In(Shipyard.Yellow).Loft([new(z + 0.5f, 0, 0, 4.1f, 4.1f, 4.1f), new(z - 0.5f, 0, 0, 4.1f, 4.1f, 4.1f)], 1, 18);
            // The sign turns each disc outwards: for z = -3.9 the dark one lies at -4.4 and faces
            // back. The glowing one lies 0.05 further out, or the two would share one plane.
            m.In(track).Disc(new(0, 0, z + MathF.Sign(z) * 0.5f), Vector3.UnitZ * MathF.Sign(z), 4.1f, 18);
            m.In(glow).Disc(new(0, 0, z + MathF.Sign(z) * 0.55f), Vector3.UnitZ * MathF.Sign(z), 2.4f, 18);
        }
    }));

    /// <summary>Wreck of a plane.</summary>
    public static Model Wreck => Kit.Once("wreck", () => Kit.Machine("Wreck", 2f, m =>
    {
        Finish burnt = Finish.Plain(0.12f, 0.11f, 0.105f, 0.8f);
        m.In(burnt).Loft([new(5f, 0, 0, 0.2f, 0.2f, 0.2f), new(3.4f, 0, 0, 0.7f, 0.6f, 0.5f), new(-1f, 0.1f, 0, 1f, 0.7f, 0.6f, 2.4f),
            new(-4.4f, 0, 0.1f, 0.7f, 0.4f, 0.5f)], 10, 12);
        m.Foil([new(new(0.6f, 0, 2f), new(0.6f, 0, -4f), 0.14f), new(new(4.2f, 0.2f, -1.6f), new(3.6f, 0.2f, -3.6f), 0.06f)], Vector3.UnitY, 4);
        // This wing is shorter and hangs lower, ending at -2.6 where the other reaches 4.2, so the
        // two are written out without OnBothSides.
        m.Foil([new(new(-0.6f, 0, 2f), new(-0.6f, 0, -4f), 0.14f), new(new(-2.1f, -0.1f, 0.2f), new(-2.6f, -0.1f, -3.4f), 0.08f)], Vector3.UnitY, 4);
        m.In(Finish.Lamp(1f, 0.32f, 0.08f, 1.6f)).Disc(new(0, 0.1f, -4.42f), -Vector3.UnitZ, 0.5f);
    }));
}
