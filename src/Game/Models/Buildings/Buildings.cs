using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>What stands on land. The origin lies on the ground; a deep foot hides slopes.</summary>
public static class Buildings
{
    static readonly Finish Concrete = Finish.Plain(0.56f, 0.55f, 0.52f, 0.85f), Wall = Finish.Plain(0.66f, 0.64f, 0.58f, 0.8f), Sheet = Finish.Plain(0.40f, 0.46f, 0.44f, 0.5f),
        Olive = Finish.Plain(0.30f, 0.32f, 0.22f, 0.75f), Dark = Finish.Plain(0.09f, 0.10f, 0.11f, 0.5f), Red = Finish.Plain(0.62f, 0.14f, 0.10f), White = Finish.Plain(0.86f, 0.87f, 0.86f);

    public static IReadOnlyList<string> Names { get; } = ["hangar", "depot", "bunker", "radar", "tower", "tanks", "lighthouse", "fort", "launcher", "pad"];

    public static Model Get(string name) => Kit.Once("building " + name, () => name switch
    {
        "hangar" => Hangar(),
        "depot" => Depot(),
        "radar" => Radar(),
        "tower" => Tower(),
        "tanks" => FuelTanks(),
        "lighthouse" => Lighthouse(),
        "fort" => Fort(),
        "launcher" => Kit.Make("Launcher", 5f, m => Slab(m, 7, 7), Turrets.Launcher.At(new(0, 0.4f, 0), 0, "Turret")),
        "pad" => LaunchPad(),
        _ => Bunker(),
    });

    static void Slab(MeshBuilder m, float halfX, float halfZ) => m.In(Concrete).Box(0, -3.8f, 0, halfX, 4.1f, halfZ);

    static Model Hangar() => Kit.Make("Hangar", 9f, m =>
    {
        Slab(m, 18, 22);
        m.In(Sheet).Loft([new(20f, 0, 0.3f, 15f, 11f, 0.3f, 2.4f), new(-20f, 0, 0.3f, 15f, 11f, 0.3f, 2.4f)], 8, 22, 0f, 0f,
            (u, _) => Sheet.Colour * (MathF.Floor(u * 8f) % 2 == 0 ? 1f : 0.9f));
        m.In(Wall).Face(new(-13.5f, 0.3f, 19.9f), new(13.5f, 0.3f, 19.9f), new(10, 8.5f, 19.9f), new(-10, 8.5f, 19.9f), Vector3.Zero);
        m.Face(new(-13.5f, 0.3f, -19.9f), new(13.5f, 0.3f, -19.9f), new(10, 8.5f, -19.9f), new(-10, 8.5f, -19.9f), Vector3.Zero);
        m.In(Dark).Box(0, 3.6f, 20f, 9.5f, 3.3f, 0.15f);
        m.In(Red).Box(0, 7.4f, 20.05f, 9.8f, 0.3f, 0.15f);
    });

    static Model Depot() => Kit.Make("Depot", 7f, m =>
    {
        Slab(m, 17, 13);
        m.In(Wall).Box(-6, 4, 0, 8, 3.8f, 9);
        m.In(Sheet).Box(-6, 8.4f, 0, 8.6f, 0.7f, 9.6f, 0.9f, 0.2f);
        m.In(Dark).Box(-6, 2.4f, 9.05f, 3, 2.2f, 0.1f);
        m.In(Olive);
        foreach (var (x, z, h) in new[] { (7f, -6f, 1.6f), (10.5f, -6f, 1.6f), (7f, -1.5f, 3.2f), (11f, 0f, 1.6f), (8f, 6f, 1.6f) })
            m.Box(x, 0.3f + h, z, 1.5f, h, 1.9f);
    });

    static Model Bunker() => Kit.Make("Bunker", 6f, m =>
    {
        Slab(m, 13, 13);
        m.In(Concrete).Box(0, 2.6f, 0, 11, 2.8f, 10, 0.72f, 0.72f);
        m.Box(0, 6.2f, 0, 5, 1.2f, 5, 0.8f, 0.8f);
        m.In(Dark).Box(0, 3.2f, 8.9f, 5, 0.5f, 0.6f);
        m.In(Olive).Box(0, 7.6f, 0, 1.2f, 0.4f, 1.2f);
    });

    static Model Radar() => Kit.Make("Radar", 6f, m =>
    {
        Slab(m, 9, 9);
        m.In(Wall).Box(0, 2.6f, 0, 5, 2.4f, 5, 0.9f, 0.9f);
        m.In(Finish.Rail).Pillar(0, 5, 0, 5, 1.1f, 0.7f);
    }, Kit.Make("Dish", 3f, m =>
    {
        // a shallow bowl that looks forward
        m.In(White).Patch(6, 18, (u, v) => new Vector3(MathF.Cos(v * MathF.Tau) * u * 6f, MathF.Sin(v * MathF.Tau) * u * 3.2f, u * u * 1.8f), (_, _) => new Vector3(0, 0, 6f));
        m.Patch(6, 18, (u, v) => new Vector3(MathF.Cos(v * MathF.Tau) * u * 6f, MathF.Sin(v * MathF.Tau) * u * 3.2f, u * u * 1.8f - 0.1f), (_, _) => new Vector3(0, 0, 60f));
        m.In(Finish.Rail).Post(new(0, -2.4f, 0.6f), new(0, 0, 3.6f), 0.12f, 0.12f, 6);
        m.In(Red).Box(0, 0, 3.7f, 0.4f, 0.4f, 0.3f);
    }).At(new(0, 11.5f, 0)));

    static Model Tower() => Kit.Make("Tower", 7f, m =>
    {
        Slab(m, 8, 8);
        m.In(White).Pillar(0, 0.3f, 0, 19, 3f, 2.4f, 12);
        m.Pillar(0, 19, 0, 1.4f, 4.6f, 5.2f, 12);
        m.In(Dark).Pillar(0, 20.4f, 0, 2.6f, 4.8f, 5.4f, 12);
        m.In(White).Pillar(0, 23, 0, 0.8f, 5.6f, 4.8f, 12);
        m.In(Red).Pillar(0, 23.8f, 0, 6, 0.16f, 0.05f, 6);
    });

    static Model FuelTanks() => Kit.Make("FuelTanks", 7f, m =>
    {
        Slab(m, 19, 12);
        foreach (var (x, z, r) in new[] { (-11f, 0f, 6.5f), (4f, 3f, 5.5f), (13.5f, -5f, 4f) })
        {
            m.In(White).Pillar(x, 0.3f, z, r * 1.25f, r, r, 22);
            m.Dome(x, 0.3f + r * 1.25f, z, r, r * 0.22f, 22);
            m.In(Red).Pillar(x, r * 0.85f, z, 0.5f, r * 1.012f, r * 1.012f, 22);
        }
        m.In(Finish.Rail).Post(new(-5, 1.4f, -3), new(12, 1.4f, -5), 0.25f, 0.25f, 6);
    });

    static Model Lighthouse() => Kit.Make("Lighthouse", 8f, m =>
    {
        m.In(Concrete).Pillar(0, -8, 0, 9.5f, 8f, 6.5f, 14);
        for (int band = 0; band < 5; band++)
            m.In(band % 2 == 0 ? White : Red).Pillar(0, 1.5f + band * 5f, 0, 5f, 4.2f - band * 0.42f, 3.78f - band * 0.42f, 16);
        m.In(Dark).Pillar(0, 26.5f, 0, 0.7f, 3.2f, 3.2f, 16);
        m.In(Finish.Lamp(1f, 0.85f, 0.55f, 2.2f)).Pillar(0, 27.2f, 0, 2.6f, 1.5f, 1.5f, 10);
        m.In(Red).Dome(0, 29.8f, 0, 2f, 1.8f);
    }, Model.Point("Lamp", new(0, 28.5f, 0)));

    static Model Fort() => Kit.Make("Fort", 14f, m =>
    {
        Slab(m, 46, 46);
        m.In(Concrete).Box(0, 7, 0, 40, 7, 40, 0.86f, 0.86f);
        m.Box(0, 19, 0, 22, 6, 22, 0.84f, 0.84f);
        m.Box(0, 28, -4, 9, 4, 9, 0.85f, 0.85f);
        m.In(Dark).Box(0, 6, 38, 9, 5, 1.4f);
        m.In(Red).Box(0, 25.3f, 0, 16, 0.4f, 16);
        m.In(Wall);
        foreach (var (x, z) in new[] { (34f, 34f), (-34f, 34f), (34f, -34f), (-34f, -34f) })
            m.Pillar(x, 0, z, 22, 6, 5, 12);
    }, [.. new[] { (34f, 34f), (-34f, 34f), (34f, -34f), (-34f, -34f) }.Select((p, i) => Turrets.Gun.At(new(p.Item1, 22, p.Item2), p.Item2 > 0 ? 0 : 180, $"Turret{i + 1}"))]);

    static Model LaunchPad() => Kit.Make("LaunchPad", 9f, m =>
    {
        Slab(m, 15, 15);
        m.In(Dark).Pillar(0, 0.3f, 0, 0.4f, 6f, 6f, 18);
        m.In(Red).Box(7, 9, 0, 1.2f, 9, 1.2f, 0.8f, 0.8f);
        foreach (float y in (ReadOnlySpan<float>)[6f, 11f, 16f])
            m.Box(4.5f, y, 0, 2f, 0.25f, 0.5f);
    }, Model.Point("Rocket", new(0, 1f, 0)));
}
