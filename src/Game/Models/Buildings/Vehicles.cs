using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Game.Models.Yard;

namespace Saltwing.Game.Models;

/// <summary>Armed things on the ground, drones, and mines in the sea. Larger than life, as distant planes are.</summary>
public static class Vehicles
{
    static readonly Finish track = Finish.Plain(0.09f, 0.09f, 0.09f, 0.9f), grey = Finish.Plain(0.36f, 0.39f, 0.42f, 0.5f),
        glow = Finish.Lamp(1f, 0.36f, 0.10f, 2.6f);

    /// <summary>Two long barrels on tracks.</summary>
    public static Model Tank => Kit.Once("tank", () => Kit.Make("Tank", 2.5f, m =>
    {
        m.In(Khaki).Box(0, 2.3f, 0, 2.9f, 0.8f, 5.6f, 0.95f, 0.86f);
        m.In(Olive).Box(0, 3.2f, -2.6f, 2.5f, 0.25f, 2.2f);
        for (int side = -1; side <= 1; side += 2)
        {
            m.In(track).Loft([new(5.6f, side * 2.7f, 1.5f, 0.8f, 0.5f, 0.4f, 4f), new(4.4f, side * 2.7f, 1.2f, 0.85f, 1.2f, 1.2f, 4f),
                new(-4.4f, side * 2.7f, 1.2f, 0.85f, 1.2f, 1.2f, 4f), new(-5.6f, side * 2.7f, 1.5f, 0.8f, 0.5f, 0.4f, 4f)], 6, 12);
            for (int i = 0; i < 5; i++)
                m.In(Iron).Post(new(side * 3.45f, 1.1f, -3.8f + i * 1.9f), new(side * 3.65f, 1.1f, -3.8f + i * 1.9f), 0.85f, 0.75f, 10);
        }
        m.In(Red).Box(0, 2.4f, 5.1f, 1.4f, 0.3f, 0.15f);
    }, Turrets.Twin.At(new(0, 3.1f, 0), 0, "Turret")));

    /// <summary>Four barrels behind a shield, in a ring of sandbags.</summary>
    public static Model AntiAirGun => Kit.Once("aa gun", () => Kit.Make("AntiAirGun", 2.5f, m =>
    {
        m.Ground(9.5f, 9.5f, 21);
        m.Sandbags(0, 0, 6.4f, 2f);
        m.In(Concrete).Pillar(0, 0, 0, 0.6f, 4.2f, 4f, 18);
        m.Crates(0, -9, 2, 3);
    }, Turrets.Flak.At(new(0, 0.6f, 0), 0, "Turret")));

    /// <summary>Missiles on rails.</summary>
    public static Model LauncherSite => Kit.Once("launcher site", () => Kit.Make("LauncherSite", 3f, m =>
    {
        m.Ground(11, 11, 22);
        m.Sandbags(0, 0, 8f, 2f, 0.2f);
        m.In(Concrete).Pillar(0, 0, 0, 0.6f, 4.6f, 4.4f, 18);
        m.In(Olive).Box(-4.6f, 1.3f, -8.6f, 1.6f, 1.2f, 2.4f);
        m.Mast(-9, 2, 7, 4);
    }, Turrets.Rails.At(new(0, 0.6f, 0), 0, "Turret")));

    /// <summary>The same on eight wheels.</summary>
    public static Model MissileSite => Kit.Once("missile site", () => Kit.Make("MissileSite", 2.5f, m =>
    {
        m.In(Khaki).Box(0, 2.2f, -0.6f, 2.2f, 0.6f, 6.6f);
        m.In(Olive).Box(0, 3.6f, 5, 2.1f, 1.5f, 1.5f, 0.94f, 0.7f);
        m.In(Shipyard.Glass).Box(0, 4f, 6f, 1.7f, 0.55f, 0.35f, 0.95f, 0.5f);
        foreach (float z in (ReadOnlySpan<float>)[4.8f, 2.2f, -2.6f, -5.2f])
        {
            m.In(track).Post(new(-2.3f, 1.05f, z), new(2.3f, 1.05f, z), 1.05f, 1.05f, 14);
            m.In(Iron).Post(new(-2.4f, 1.05f, z), new(2.4f, 1.05f, z), 0.5f, 0.5f, 8);
        }
        for (int side = -1; side <= 1; side += 2)
            m.In(Iron).Post(new(side * 2.3f, 2, -6.6f), new(side * 4, 0.1f, -7.4f), 0.3f, 0.3f, 6);
    }, Turrets.Rails.At(new(0, 2.8f, -2.6f), 0, "Turret")));

    public static Model Drone => Kit.Once("drone", () => Kit.Make("Drone", 1.5f, m =>
    {
        m.In(grey).Loft([Ring.Round(2.4f, 0, 0, 0.05f), Ring.Round(1.8f, 0, 0.1f, 0.42f), Ring.Round(0.5f, 0, 0, 0.4f), Ring.Round(-2f, 0, 0, 0.25f)], 12, 12);
        m.OnBothSides(() =>
        {
            m.Foil([new(new(0.2f, 0.1f, 0.5f), new(0.2f, 0.1f, -0.5f), 0.06f), new(new(4.6f, 0.3f, -0.1f), new(4.6f, 0.3f, -0.5f), 0.02f)], Vector3.UnitY, 5);
            m.In(Red).Foil([new(new(3.6f, 0.27f, 0.1f), new(3.6f, 0.27f, -0.52f), 0.045f), new(new(4.65f, 0.32f, -0.08f), new(4.65f, 0.32f, -0.52f), 0.03f)],
                Vector3.UnitY, 3);
            m.In(grey).Foil([new(new(0.1f, 0f, -1.5f), new(0.1f, 0f, -2.1f), 0.03f), new(new(1.2f, 0.9f, -1.9f), new(1.2f, 0.9f, -2.3f), 0.015f)],
                Space.Normal(new Vector3(-0.6f, 0.8f, 0)), 4);
        });
        m.In(Finish.Lamp(1f, 0.3f, 0.2f, 2f)).Dome(0, 0.45f, 1.5f, 0.16f, 0.14f, 8);
    }, Model.Point("Muzzle", new(0, -0.3f, 1.8f)), Model.Point(Missiles.Tail, new(0, 0, -2.1f))));

    /// <summary>Floats with its horns in the air, and a lamp for those who laid it.</summary>
    public static Model SeaMine => Kit.Once("sea mine", () => Kit.Make("SeaMine", 2f, m =>
    {
        m.In(Finish.Plain(0.15f, 0.16f, 0.17f, 0.4f)).Loft([Ring.Round(4f, 0, 0.6f, 0.05f), Ring.Round(3.2f, 0, 0.6f, 2.4f), Ring.Round(0f, 0, 0.6f, 4f),
            Ring.Round(-3.2f, 0, 0.6f, 2.4f), Ring.Round(-4f, 0, 0.6f, 0.05f)], 14, 18);
        for (int i = 0; i < 12; i++)
        {
            float y = 0.95f - i / 12f * 1.3f, turn = i * 2.4f, flat = MathF.Sqrt(1f - y * y);
            var way = new Vector3(flat * MathF.Cos(turn), y, flat * MathF.Sin(turn));
            m.In(Red).Post(way * 3.8f + Vector3.UnitY * 0.6f, way * 5.1f + Vector3.UnitY * 0.6f, 0.3f, 0.22f, 6);
        }
        m.In(Finish.Lamp(1f, 0.2f, 0.12f, 3f)).Dome(0, 4.4f, 0, 0.5f, 0.6f, 8);
    }));

    /// <summary>A glowing core in an open cage: the place to aim at.</summary>
    public static Model WeakPoint => Kit.Once("weak point", () => Kit.Make("WeakPoint", 3f, m =>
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
            m.In(track).Disc(new(0, 0, z + MathF.Sign(z) * 0.5f), Vector3.UnitZ * MathF.Sign(z), 4.1f, 18);
            m.In(glow).Disc(new(0, 0, z + MathF.Sign(z) * 0.55f), Vector3.UnitZ * MathF.Sign(z), 2.4f, 18);
        }
    }));

    /// <summary>What is left of a plane.</summary>
    public static Model Wreck => Kit.Once("wreck", () => Kit.Make("Wreck", 2f, m =>
    {
        Finish burnt = Finish.Plain(0.12f, 0.11f, 0.105f, 0.8f);
        m.In(burnt).Loft([new(5f, 0, 0, 0.2f, 0.2f, 0.2f), new(3.4f, 0, 0, 0.7f, 0.6f, 0.5f), new(-1f, 0.1f, 0, 1f, 0.7f, 0.6f, 2.4f),
            new(-4.4f, 0, 0.1f, 0.7f, 0.4f, 0.5f)], 10, 12);
        m.Foil([new(new(0.6f, 0, 2f), new(0.6f, 0, -4f), 0.14f), new(new(4.2f, 0.2f, -1.6f), new(3.6f, 0.2f, -3.6f), 0.06f)], Vector3.UnitY, 4);
        m.Foil([new(new(-0.6f, 0, 2f), new(-0.6f, 0, -4f), 0.14f), new(new(-2.1f, -0.1f, 0.2f), new(-2.6f, -0.1f, -3.4f), 0.08f)], Vector3.UnitY, 4);
        m.In(Finish.Lamp(1f, 0.32f, 0.08f, 1.6f)).Disc(new(0, 0.1f, -4.42f), -Vector3.UnitZ, 0.5f);
    }));
}
