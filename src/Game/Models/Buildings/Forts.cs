using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Game.Models.Yard;

namespace Saltwing.Game.Models;

/// <summary>Fortified buildings, launch pads and rockets.</summary>
static class Forts
{
    static readonly Finish grass = Finish.Plain(0.30f, 0.32f, 0.17f, 0.95f) with { Strip = Masonry.Earth };

    public static Model Bunker() => Kit.Building("Bunker", 4f, m =>
    {
        m.Ground(15, 15, 12);
        m.In(grass).Dome(0, -0.4f, -1, 12, 6.4f, 26);
        m.In(Concrete).Box(0, 2.6f, 8.4f, 7, 2.8f, 3.6f, 0.92f, 0.86f);
        m.In(Dark).Box(0, 3.1f, 11.5f, 5, 0.55f, 0.4f);
        m.In(Concrete).Pillar(0, 5.2f, -1, 2, 3.2f, 2.8f, 14);
        m.In(Dark).Pillar(0, 6.1f, -1, 0.5f, 3.1f, 3.1f, 14);
        m.In(Iron).Pillar(0, 7.2f, -1, 0.4f, 2.6f, 1.4f, 14);
        m.Sandbags(0, 11, 6, 1.4f, 0.5f);
        m.Mast(-6, 4, 8);
        if (!m.Near())
            return;
        // side walls that hold the earth back, and a door behind one of them
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            m.In(Concrete).Box(side * 9.1f, 1.5f, 7f, 2.2f, 1.7f, 0.5f, 0.8f);
        m.In(Iron).Box(-5.2f, 1.35f, 12.02f, 0.75f, 1.3f, 0.1f);
        m.In(Finish.Steel).Box(-4.8f, 1.4f, 12.16f, 0.08f, 0.3f, 0.06f);
        foreach (float x in (ReadOnlySpan<float>)[2.6f, 4.8f])
        {
            m.In(Iron).Pillar(x, 5.2f, 7f, 0.9f, 0.28f, 0.28f, 10);
            m.Pillar(x, 6.1f, 7f, 0.3f, 0.5f, 0.16f, 10);
        }
        m.Rungs(new(5.6f, 0, 12.1f), new(5.2f, 5.6f, 11.7f), new(0.3f, 0, 0));
        m.Aerial(-3.4f, 5.4f, 8f, 5);
        m.Crates(9.5f, 11, 5, 3);
        m.Cases(-1.5f, 13.4f);
    });

    /// <summary>Old fortress in the shape of a star, with a keep. It serves as a stronghold.</summary>
    public static Model Fort() => Kit.Building("Fort", 7f, m =>
    {
        m.Ground(52, 52, 13);
        Vector3 Star(float v, float radius, float y)
        {
            float r = radius * (1f + 0.14f * MathF.Abs(MathF.Sin(v * MathF.Tau * 2.5f))) * 0.9f;
            return new Vector3(MathF.Cos(v * MathF.Tau) * r, y, MathF.Sin(v * MathF.Tau) * r);
        }

        void Ring(Finish finish, float inner, float outer, float low, float high, int rows = 1) => m.In(finish).Patch(rows, 64,
            (u, v) => Star(v, outer + (inner - outer) * u, low + (high - low) * u), (_, _) => new Vector3(0f, low < high ? 0f : -90f, 0f));

        Ring(Stone, 41, 44, 0, 11, 4);
        Ring(grass, 28, 40.2f, 10.9f, 10.4f, 3);
        if (m.Near())
        {
            // ledge and parapet
            Ring(Concrete, 41.5f, 41.9f, 9.6f, 9.9f);
            Ring(Concrete, 41.5f, 41.5f, 9.9f, 10.6f);
            Ring(Stone, 41.1f, 41.2f, 10.6f, 12.1f);
            Ring(Concrete, 40f, 41.2f, 12.1f, 12.09f);
            m.In(Stone).Patch(1, 64, (u, v) => Star(v, 40f, 10.4f + 1.7f * u), (_, v) => Star(v, 60f, 11f));
        }
        m.In(Gravel).Patch(3, 30, (u, v) => new Vector3(MathF.Cos(v * MathF.Tau), 0f, MathF.Sin(v * MathF.Tau)) * (13f + 17f * u) + Vector3.UnitY * 9.4f,
            (_, _) => new Vector3(0, -90, 0));
        m.In(Stone).Pillar(0, 9, 0, 14, 14, 12.4f, 10);
        m.In(Red).Pillar(0, 19.4f, 0, 1.4f, 12.9f, 12.8f, 10);
        for (int i = 0; i < 10; i++)
        {
            (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 10f);
            m.In(Stone).Box(cos * 11.6f, 24, sin * 11.6f, 1.5f, 1.2f, 1.5f);
            m.In(Dark).Box(cos * 12.9f, 15, sin * 12.9f, 0.9f, 1.4f, 0.9f);
        }
        m.House(Plaster, 0, 23, 0, 5, 5, 5, 1, 1.2f, 0.5f);
        m.Flag(0, 0, 40, Red);
        m.Cottage(Plaster, Tiles, 20, 8, 4, 13, 6, 0.4f);
        m.Cottage(Plaster, Tiles, -20, -8, 4, 13, 7, 0.4f);
        m.In(Dark).Box(0, 4, 41.5f, 4, 4, 1.6f);
        if (!m.Near())
            return;
        // frame of the gate, with a half-open portcullis
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            m.In(Concrete).Box(side * 4.7f, 4.4f, 41.9f, 0.9f, 4.4f, 1.9f);
        m.Box(0, 9.2f, 41.9f, 5.9f, 0.8f, 1.9f);
        m.In(Iron);
        for (int i = -3; i <= 3; i++)
            m.Box(i * 1.1f, 6.2f, 43.2f, 0.09f, 2.3f, 0.09f);
        m.Box(0, 5.4f, 43.2f, 3.8f, 0.09f, 0.12f);
        m.Box(0, 7f, 43.2f, 3.8f, 0.09f, 0.12f);
        m.Crates(-16, 19, 6, 3);
        m.Barrels(14, 19, 4);
        m.Rungs(new(0, 10, 13.9f), new(0, 22.6f, 12.6f), new(0.35f, 0, 0));
    }, [.. Enumerable.Range(0, 5).Select(i => MathF.SinCos((i + 0.5f) * MathF.Tau / 5f)).Select((p, i) =>
            Turrets.Get("gun").At(new(p.Cos * 36, 11, p.Sin * 36), 90f - MathF.Atan2(p.Sin, p.Cos) / Space.ToRadians, $"Turret{i + 1}"))]);

    /// <summary>Gate with two towers.</summary>
    public static Model Gate() => Kit.Building("Gate", 5f, m =>
    {
        m.Ground(20, 12, 14);
        for (int side = -1; side <= 1; side += 2)
        {
            m.In(Stone).Pillar(side * 11, 0, 0, 15, 5, 4.4f, 18);
            m.In(Plaster).Pillar(side * 11, 14, 0, 2.6f, 5.4f, 5.4f, 18);
            m.In(Tiles).Pillar(side * 11, 16.6f, 0, 5, 5.8f, 0.1f, 18);
            m.In(Dark).Box(side * 11, 9, 4.5f, 0.7f, 1.6f, 0.4f);
            if (!m.Near())
                continue;
            m.In(Concrete).Pillar(side * 11, 0, 0, 0.9f, 5.4f, 5.2f, 18);
            m.Pillar(side * 11, 13.7f, 0, 0.4f, 5f, 5.6f, 18);
            m.Box(side * 11, 7.3f, 4.7f, 1.1f, 0.16f, 0.4f);
            m.Box(side * 11, 10.8f, 4.6f, 1.1f, 0.2f, 0.4f);
            for (int i = 0; i < 8; i++)
            {
                (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8f);
                m.In(Wood).Post(new(side * 11 + cos * 5.2f, 15.2f, sin * 5.2f), new(side * 11 + cos * 5.7f, 16.7f, sin * 5.7f), 0.13f, 0.13f, 4);
            }
            m.In(Iron).Pillar(side * 11, 21.4f, 0, 2.2f, 0.08f, 0.03f, 5);
            m.In(Shipyard.Light).Box(side * 6.4f, 6.4f, 3.3f, 0.3f, 0.45f, 0.3f);
        }
        m.In(Stone).Box(0, 10, 0, 8, 3, 3);
        for (int i = -2; i <= 2 && m.Near(); i++)
            m.In(Stone).Box(i * 2.7f, 13.5f, 2.5f, 0.8f, 0.6f, 0.5f);
        m.In(Wood).Box(-3.1f, 3.6f, 1.2f, 3, 3.6f, 0.4f);
        m.Box(3.1f, 3.6f, 1.2f, 3, 3.6f, 0.4f);
        m.In(Iron);
        foreach (float y in (ReadOnlySpan<float>)[1.4f, 3.6f, 5.8f])
            m.Box(0, y, 1.7f, 6, 0.25f, 0.15f);
        m.In(Red).Box(0, 10.2f, 3.2f, 2.4f, 2f, 0.2f);
    });

    public static Model LaunchPad() => Kit.Building("LaunchPad", 5f, m =>
    {
        m.Ground(19, 19, 15);
        m.In(Concrete).Pillar(0, 0, 0, 1.2f, 11, 10, 26);
        m.In(Dark).Pillar(0, 1.2f, 0, 0.1f, 6f, 6f, 22);
        for (int i = 0; i < 8; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 8f);
            m.In(Shipyard.Yellow).Box(cos * 8.4f, 1.3f, sin * 8.4f, 0.7f, 0.08f, 0.7f);
        }
        m.Lattice(Red, 8.6f, 0, 0.8f, 20, 1.9f, 1.5f, 6);
        m.In(Iron);
        foreach (float y in (ReadOnlySpan<float>)[7f, 12f, 17f])
            m.Box(5, y, 0, 2.6f, 0.25f, 0.7f);
        m.Cottage(Concrete, Roofing, -14, 4, 2.6f, 3, 4, 0.3f);
        m.Barrels(-13, -8, 6);
        m.Rungs(new(8.6f, 0.8f, 1.9f), new(8.6f, 20, 1.6f), new(0.3f, 0, 0));
        if (m.Near())
            m.In(Dark).Hose(new(7, 12, 0.3f), new(1.2f, 11, 0.3f), new(0, -1.2f, 0), 0.14f);
    }, Rocket(0.62f).At(new(0, 1.4f, 0)));

    /// <summary>Stand of a rocket.</summary>
    public static Model RocketStand() => Kit.Building("RocketStand", 4f, m =>
    {
        m.Ground(24, 22, 12);
        m.In(Concrete).Pillar(0, 0, 0, 2.2f, 9f, 8f, 18);
        m.Lattice(Red, 8.6f, 0, 0.8f, 27, 2.2f, 1.7f, 7);
        m.In(Iron);
        foreach (float y in (ReadOnlySpan<float>)[9f, 16f, 23f])
            m.Box(5, y, 0, 2.8f, 0.3f, 0.8f);
        m.In(Finish.Lamp(1f, 0.72f, 0.36f, 3f));
        for (int i = 0; i < 4; i++)
            m.Box(i % 2 == 0 ? -12 : 12, 3.4f, i < 2 ? -11 : 11, 0.7f, 0.5f, 0.7f);
        m.Cottage(Concrete, Roofing, -16, 5, 2.6f, 3, 4, 0.6f);
        m.Barrels(-13, -8, 8);
        m.Rungs(new(8.6f, 0.8f, 2.2f), new(8.6f, 27, 1.8f), new(0.3f, 0, 0));
    });

    /// <summary>Rocket of the given size, standing on its fins.</summary>
    public static Model Rocket(float size) => Kit.Building("Rocket", 2f, m =>
    {
        m.In(White).Patch(14, 18, (u, v) =>
        {
            float y = u * 24f, r = 1.9f * MathF.Pow(MathF.Max(1f - MathF.Pow(MathF.Max(u - 0.62f, 0f) / 0.38f, 2f), 0f), 0.7f);
            return new Vector3(MathF.Cos(v * MathF.Tau) * r, y + 2f, MathF.Sin(v * MathF.Tau) * r) * size;
        }, (u, _) => new Vector3(0, (u * 24f + 1.9f) * size, 0),
            (u, v) => u is > 0.3f and < 0.42f ? Red.Colour : u > 0.8f ? Shipyard.Yellow.Colour : White.Colour);
        for (int i = 0; i < 4; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 4f);
            Vector3 way = new(cos, 0, sin);
            m.In(Red).Foil([new((way * 1.7f + Vector3.UnitY * 9f) * size, (way * 1.7f + Vector3.UnitY * 2f) * size, 0.14f * size),
                new((way * 4f + Vector3.UnitY * 4f) * size, (way * 4.4f) * size, 0.08f * size)], new Vector3(-sin, 0, cos), 3);
        }
        m.In(Finish.Throat).Pillar(0, 1f * size, 0, 1.2f * size, 1.5f * size, 1.2f * size, 14);
    }, Model.Point(Missiles.Tail, new(0, 1f * size, 0), new(-90, 0, 0)));
}
