using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Game.Models.Yard;

namespace Saltwing.Game.Models;

/// <summary>Houses and stores.</summary>
static class Barracks
{
    static readonly Finish sheet = Finish.Plain(0.42f, 0.46f, 0.43f, 0.45f);

    public static Model Hangar() => Kit.Make("Hangar", 4f, m =>
    {
        m.Ground(21, 25);
        Arch(m, sheet, 15, 11, -20, 20);
        m.In(Red).Box(0, 9.3f, 20.2f, 6, 0.5f, 0.2f);
        for (int x = -2; x <= 2; x++)
            m.In(x % 2 == 0 ? Dark : Iron).Box(x * 4.2f, 3.9f, 20.15f, 2.05f, 3.8f, 0.12f);
        m.Cottage(Plaster, Tiles, -18.5f, 6, 3, 3.4f, 6);
        m.Barrels(18, 12);
        m.Crates(18.5f, 2, 4);
        m.Flag(17, 22, 12, Red);
    });

    public static Model Depot() => Kit.Make("Depot", 4f, m =>
    {
        m.Ground(20, 16, 2);
        m.Cottage(Plaster, Tiles, -9, 0, 6, 5, 10);
        m.Cottage(sheet, Iron, 5, -4, 4.5f, 4, 7, 0.1f);
        m.Crates(5, 8, 7, 6);
        m.Crates(13, 4, 9, 5);
        m.Barrels(14, -6, 6);
        // a lorry that waits
        m.In(Khaki).Box(12.5f, 2.6f, -11.5f, 1.4f, 1.4f, 3.2f);
        m.In(Olive).Box(12.5f, 2f, -7.2f, 1.3f, 1.3f, 1.2f, 0.9f, 0.7f);
        m.In(Dark);
        foreach (float z in (ReadOnlySpan<float>)[-13.5f, -11.5f, -7.4f])
            m.Post(new(11.1f, 0.8f, z), new(13.9f, 0.8f, z), 0.8f, 0.8f, 10);
    });

    public static Model FuelTanks() => Kit.Make("FuelTanks", 5f, m =>
    {
        m.Ground(22, 15, 3);
        foreach (var (x, z, r) in new[] { (-11f, 0f, 6.5f), (4f, 3f, 5.5f), (13.5f, -5f, 4f) })
        {
            m.In(White).Pillar(x, 0.1f, z, r * 1.25f, r, r, 24);
            m.Dome(x, 0.1f + r * 1.25f, z, r, r * 0.22f, 24);
            m.In(Red).Pillar(x, r * 0.85f, z, 0.7f, r * 1.012f, r * 1.012f, 24);
            m.In(Iron).Post(new(x + r + 0.2f, 0, z + 1), new(x + r * 0.9f, r * 1.3f, z + 1), 0.12f, 0.12f, 5);
            m.Post(new(x + r + 0.2f, 0, z + 1.7f), new(x + r * 0.9f, r * 1.3f, z + 1.7f), 0.12f, 0.12f, 5);
        }
        m.In(Iron).Post(new(-5, 1.4f, -3), new(12, 1.4f, -5), 0.3f, 0.3f, 6);
        m.Post(new(-5, 0, -3), new(-5, 1.4f, -3), 0.3f, 0.3f, 6);
        m.Cottage(Plaster, Tiles, 4, -9, 2.4f, 3, 2.4f);
        m.Barrels(16, 6, 6);
    });

    /// <summary>Three round tents, a fire, and sheep that do not mind planes.</summary>
    public static Model Shepherds() => Kit.Make("Shepherds", 3f, m =>
    {
        m.Ground(17, 15, 4);
        foreach (var (x, z, r, cloth) in new[] { (-8f, -4f, 4.6f, White), (3f, -7f, 3.8f, Khaki), (-3f, 7f, 4.2f, Plaster) })
        {
            m.In(cloth).Pillar(x, 0, z, 2.6f, r, r, 18);
            m.Dome(x, 2.6f, z, r * 1.06f, r * 0.55f, 18);
            m.In(Red).Pillar(x, 2.2f, z, 0.5f, r * 1.02f, r * 1.02f, 18);
            m.In(Dark).Box(x, 1f, z + r, 0.8f, 1f, 0.12f);
        }
        m.In(Finish.Lamp(1f, 0.45f, 0.12f, 2f)).Dome(5, 0.1f, 2, 0.7f, 0.8f, 8);
        m.In(Wood);
        for (int i = 0; i < 7; i++)
            m.Box(6 + i * 1.4f, 0.7f, 9f - i * 0.4f, 0.08f, 0.7f, 0.08f);
        for (int i = 0; i < 9; i++)
        {
            float x = 8 + 5 * Noise.Random(i, 1), z = 2 + 6 * Noise.Random(i, 2);
            m.In(White).Box(x, 0.75f, z, 0.38f, 0.34f, 0.65f);
            m.In(Dark).Box(x, 0.95f, z + 0.8f, 0.2f, 0.2f, 0.2f);
        }
    });

    /// <summary>Where somebody turned a river round, for one summer.</summary>
    public static Model WeirHouse() => Kit.Make("WeirHouse", 4f, m =>
    {
        m.Ground(18, 13, 5);
        m.Cottage(Plaster, Tiles, 0, 0, 6, 7, 8, 0.4f);
        m.In(Concrete).Box(-12, 2, 0, 3, 2, 9);
        for (int i = 0; i < 4; i++)
        {
            m.In(Iron).Box(-12, 5.4f, -6.6f + i * 4.4f, 1.2f, 1.6f, 0.3f);
            m.In(Red).Post(new(-12.6f, 7.6f, -6.6f + i * 4.4f), new(-11.4f, 7.6f, -6.6f + i * 4.4f), 1.2f, 1.2f, 14); // the wheels that nobody turned back
        }
        m.Crates(11, 3, 12, 3);
    });

    /// <summary>The weir itself: a wall across the gorge with five gates, which have been closed for forty-one years.</summary>
    public static Model Weir() => Kit.Make("Weir", 9f, m =>
    {
        const float half = 216f, Crest = 62f, Foot = -46f, Thick = 9f, Gate = 26f;
        m.In(Concrete).Box(0, (Crest + Foot) / 2f, 0, half, (Crest - Foot) / 2f, Thick * 1.5f, 1f, 0.62f);
        m.Box(0, Crest + 1.2f, 0, half, 1.2f, Thick, 1f, 1f);
        for (int i = 0; i <= 5; i++)
        {
            float x = (i - 2.5f) * Gate * 1.4f;
            m.In(Concrete).Box(x, Crest * 0.55f, 0, 4.6f, Crest * 0.55f, Thick * 2f, 1f, 0.8f);
            m.In(Plaster).Box(x, Crest + 5.5f, 0, 5.4f, 3.5f, 7);
            m.In(Tiles).Box(x, Crest + 10.4f, 0, 6.4f, 1.6f, 8, 0.2f, 0.3f);
            if (i == 5)
                break;
            for (int side = -1; side <= 1; side += 2)
            {
                m.In(Red).Box(x + Gate * 0.7f, 34, side * Thick * 1.35f, Gate * 0.52f, 20, 0.9f);
                m.In(Iron);
                for (int k = 0; k < 2; k++)
                    m.Box(x + Gate * 0.7f, 24 + k * 19f, side * Thick * 1.47f, Gate * 0.52f, 0.7f, 0.9f);
            }
        }
        for (int i = -5; i <= 5; i++)
        {
            m.In(Iron).Box(i * 38, Crest + 5.5f, 7, 0.3f, 3.5f, 0.3f);
            m.In(White).Box(i * 38, Crest + 9, 7, 0.8f, 0.5f, 0.8f);
        }
    });

    /// <summary>The yellow box in which 481 letters waited.</summary>
    public static Model BorderPost() => Kit.Make("BorderPost", 3f, m =>
    {
        m.Ground(14, 12, 6);
        m.Cottage(Plaster, Tiles, -5, -2, 4, 4, 5, 0.4f);
        m.In(Shipyard.Yellow).Box(4, 2.4f, 5, 1.5f, 2f, 1.1f);
        m.Post(new(2.5f, 4.4f, 5), new(5.5f, 4.4f, 5), 1.1f, 1.1f, 14);
        m.In(Dark).Box(4, 3.7f, 6.14f, 0.9f, 0.12f, 0.06f);
        for (int i = 0; i < 8; i++)
            m.In(i % 2 == 0 ? Red : White).Box(7.6f, 1.7f, 8 - i * 1.9f, 0.16f, 0.16f, 0.95f); // the barrier
        m.In(Iron).Pillar(7.6f, 0, 9, 2.2f, 0.4f);
        m.Flag(-10, 6, 11, Finish.Plain(0.10f, 0.30f, 0.36f));
    });

    /// <summary>Full of letters; some lie before the door.</summary>
    public static Model LetterShed() => Kit.Make("LetterShed", 3f, m =>
    {
        m.Ground(11, 12, 8);
        m.Cottage(Wood, Tiles, 0, 0, 6, 5, 8, 0f);
        for (int i = 0; i < 26; i++)
            m.In(White).Box(-4 + 8 * Noise.Random(i, 1), 0.3f + 0.9f * Noise.Random(i, 2), 8.6f + 2.4f * Noise.Random(i, 3), 0.55f, 0.08f, 0.4f);
    });

    /// <summary>A round roof from the ground to the ground, with closed ends.</summary>
    static void Arch(MeshBuilder m, Finish finish, float half, float height, float from, float to)
    {
        Vector3 On(float v, float z)
        {
            (float sin, float cos) = MathF.SinCos(v * MathF.PI);
            return new Vector3(cos * half, sin * height, z);
        }

        m.In(finish).Patch(16, 18, (u, v) => On(v, from + (to - from) * u), (u, _) => new Vector3(0, 0, from + (to - from) * u),
            (u, _) => finish.Colour * ((int)(u * 16f + 0.5f) % 2 == 0 ? 1f : 0.82f));
        foreach (float end in (ReadOnlySpan<float>)[from, to])
            m.In(Plaster).Patch(2, 18, (u, v) => On(v, end) * new Vector3(u, u, 1f), (_, _) => new Vector3(0f, 1f, (from + to) / 2f));
    }
}
