using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Armed things on the ground, drones, and mines in the sea.</summary>
public static class Vehicles
{
    static readonly Finish Olive = Finish.Plain(0.31f, 0.33f, 0.23f, 0.7f), Track = Finish.Plain(0.10f, 0.10f, 0.10f, 0.9f), Grey = Finish.Plain(0.36f, 0.39f, 0.42f, 0.5f);

    public static Model Tank => Kit.Once("tank", () => Kit.Make("Tank", 2.5f, m =>
    {
        m.In(Olive).Box(0, 1.3f, 0, 1.7f, 0.6f, 3.6f, 0.95f, 0.85f);
        m.In(Track);
        for (int side = -1; side <= 1; side += 2)
            m.Box(side * 1.6f, 0.65f, 0, 0.42f, 0.65f, 3.5f, 1f, 1.08f);
    }, Turrets.Gun.At(new(0, 1.8f, 0), 0, "Turret")));

    /// <summary>Four barrels on a wheeled mount.</summary>
    public static Model AntiAirGun => Kit.Once("aa gun", () => Kit.Make("AntiAirGun", 3f, m =>
    {
        m.In(Finish.Plain(0.56f, 0.55f, 0.52f, 0.85f)).Pillar(0, -3, 0, 3.6f, 5f, 4.6f, 14);
        m.In(Olive).Pillar(0, 0.6f, 0, 1.2f, 1.6f, 1.2f, 12);
    }, Turrets.Light.At(new(0, 1.8f, 0), 0, "Turret")));

    public static Model MissileSite => Kit.Once("missile site", () => Kit.Make("MissileSite", 3f, m =>
    {
        m.In(Olive).Box(0, 1.6f, 0, 1.5f, 0.5f, 4.6f);
        m.Box(0, 2.6f, 3.6f, 1.4f, 1f, 1f, 0.9f, 0.7f);
        m.In(Track);
        foreach (float z in (ReadOnlySpan<float>)[3.4f, 0.2f, -1.6f, -3.4f])
            m.Post(new(-1.55f, 0.7f, z), new(1.55f, 0.7f, z), 0.7f, 0.7f, 12);
    }, Turrets.Launcher.At(new(0, 2.1f, -1.6f), 0, "Turret")));

    public static Model Drone => Kit.Once("drone", () => Kit.Make("Drone", 1.5f, m =>
    {
        m.In(Grey).Loft([Ring.Round(2.4f, 0, 0, 0.05f), Ring.Round(1.8f, 0, 0.1f, 0.42f), Ring.Round(0.5f, 0, 0, 0.4f), Ring.Round(-2f, 0, 0, 0.25f)], 12, 12);
        m.OnBothSides(() =>
        {
            m.Foil([new(new(0.2f, 0.1f, 0.5f), new(0.2f, 0.1f, -0.5f), 0.06f), new(new(4.6f, 0.3f, -0.1f), new(4.6f, 0.3f, -0.5f), 0.02f)], Vector3.UnitY, 5);
            m.Foil([new(new(0.1f, 0f, -1.5f), new(0.1f, 0f, -2.1f), 0.03f), new(new(1.2f, 0.9f, -1.9f), new(1.2f, 0.9f, -2.3f), 0.015f)], Space.Normal(new Vector3(-0.6f, 0.8f, 0)), 4);
        });
        m.In(Finish.Lamp(1f, 0.3f, 0.2f, 2f)).Dome(0, 0.45f, 1.5f, 0.12f, 0.1f, 8);
    }, Model.Point("Muzzle", new(0, -0.3f, 1.8f)), Model.Point(Missiles.Tail, new(0, 0, -2.1f))));

    /// <summary>Sinks to its horns.</summary>
    public static Model SeaMine => Kit.Once("sea mine", () => Kit.Make("SeaMine", 1f, m =>
    {
        m.In(Finish.Plain(0.16f, 0.17f, 0.18f, 0.4f)).Loft([Ring.Round(1.6f, 0, 0, 0.02f), Ring.Round(1.3f, 0, 0, 0.95f), Ring.Round(0f, 0, 0, 1.6f), Ring.Round(-1.3f, 0, 0, 0.95f), Ring.Round(-1.6f, 0, 0, 0.02f)], 12, 14);
        m.In(Finish.Plain(0.7f, 0.2f, 0.14f));
        for (int i = 0; i < 10; i++)
        {
            float y = 0.9f - i / 10f * 1.3f, turn = i * 2.4f, flat = MathF.Sqrt(1f - y * y);
            var way = new Vector3(flat * MathF.Cos(turn), y, flat * MathF.Sin(turn));
            m.Post(way * 1.5f, way * 2.05f, 0.11f, 0.08f, 6);
        }
    }));

    /// <summary>A glowing core in an open cage: the place to aim at.</summary>
    public static Model WeakPoint => Kit.Once("weak point", () => Kit.Make("WeakPoint", 3f, m =>
    {
        m.In(Finish.Lamp(1f, 0.36f, 0.10f, 2.6f)).Loft([Ring.Round(3.4f, 0, 0, 0.1f), Ring.Round(2.4f, 0, 0, 2.6f), Ring.Round(-2.4f, 0, 0, 2.6f), Ring.Round(-3.4f, 0, 0, 0.1f)], 8, 14);
        for (int i = 0; i < 8; i++)
        {
            (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8f);
            m.In(Grey).Post(new(cos * 3.5f, sin * 3.5f, -4f), new(cos * 3.5f, sin * 3.5f, 4f), 0.42f, 0.42f, 6);
        }
        foreach (float z in (ReadOnlySpan<float>)[-3.9f, 3.9f])
        {
            m.In(Finish.Plain(0.70f, 0.50f, 0.10f, 0.6f)).Loft([new(z + 0.5f, 0, 0, 4.1f, 4.1f, 4.1f), new(z - 0.5f, 0, 0, 4.1f, 4.1f, 4.1f)], 1, 18);
            m.In(Track).Disc(new(0, 0, z + MathF.Sign(z) * 0.5f), new(0, 0, z), 4.1f, 18);
            m.In(Finish.Lamp(1f, 0.36f, 0.10f, 2.6f)).Disc(new(0, 0, z + MathF.Sign(z) * 0.55f), new(0, 0, z), 2.4f, 18);
        }
    }));

    /// <summary>What is left of a plane.</summary>
    public static Model Wreck => Kit.Once("wreck", () => Kit.Make("Wreck", 2f, m =>
    {
        Finish burnt = Finish.Plain(0.12f, 0.11f, 0.105f, 0.8f);
        m.In(burnt).Loft([new(5f, 0, 0, 0.2f, 0.2f, 0.2f), new(3.4f, 0, 0, 0.7f, 0.6f, 0.5f), new(-1f, 0.1f, 0, 1f, 0.7f, 0.6f, 2.4f), new(-4.4f, 0, 0.1f, 0.7f, 0.4f, 0.5f)], 10, 12);
        m.Foil([new(new(0.6f, 0, 2f), new(0.6f, 0, -4f), 0.14f), new(new(4.2f, 0.2f, -1.6f), new(3.6f, 0.2f, -3.6f), 0.06f)], Vector3.UnitY, 4);
        m.Foil([new(new(-0.6f, 0, 2f), new(-0.6f, 0, -4f), 0.14f), new(new(-2.1f, -0.1f, 0.2f), new(-2.6f, -0.1f, -3.4f), 0.08f)], Vector3.UnitY, 4);
        m.In(Finish.Lamp(1f, 0.32f, 0.08f, 1.6f)).Disc(new(0, 0.1f, -4.42f), -Vector3.UnitZ, 0.5f);
    }));
}
