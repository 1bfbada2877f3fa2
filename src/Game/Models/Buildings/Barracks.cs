/*
 * Assembles stationary models from boxes, pillars, posts and curved patches, measured from the
 * middle of each plot. Each public method hands Kit.Building a callback that adds its shapes to
 * the MeshBuilder m. The order of calls matters, because In chooses a finish and later shapes
 * without an In of their own go on with it. Boxes take their centre and half their size, but
 * pillars take their foot and full height. Large shapes come first and small parts follow a check
 * of m.Near(), so a model must look complete without those parts.
 */
using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Game.Models.Yard;

namespace Saltwing.Game.Models;

/// <summary>Houses, camps and stores.</summary>
static class Barracks
{
    static readonly Finish sheet = Finish.Plain(0.48f, 0.52f, 0.48f, 0.5f) with { Strip = Masonry.Ribs };

    public static Model Hangar() => Kit.Building("Hangar", 4f, m =>
    {
        m.Ground(21, 25);
        // The end walls of the arch stand at z -20 and 20, so the sign and the doors have to lie
        // just beyond 20 to be seen.
        Arch(m, sheet, 15, 11, -20, 20);
        m.In(Red).Box(0, 9.3f, 20.2f, 6, 0.5f, 0.2f);
        // Five door panels stand 4.2 apart and are 4.1 wide, alternately in two planes like
        // sliding doors. The outer corners, at x 10.45 and height 7.7, just fit under the arch,
        // which is about 7.9 high there. Comparing the remainder with 0 also works for negative x,
        // where an odd number gives -1.
        for (int x = -2; x <= 2; x++)
            m.In(x % 2 == 0 ? Olive : Iron).Box(x * 4.2f, 3.9f, x % 2 == 0 ? 20.25f : 20.05f, 2.05f, 3.8f, 0.12f);
        m.Cottage(Plaster, Tiles, -18.5f, 6, 3, 3.4f, 6);
        m.Barrels(18, 12);
        m.Crates(18.5f, 2, 4);
        m.Flag(17, 22, 12, Red);
        if (!m.Near())
            return;
        // rails for the doors, their windows, lamps above them, and ventilation
        m.In(Iron).Box(0, 7.85f, 20.4f, 11.5f, 0.16f, 0.22f);
        m.In(Concrete).Box(0, 0.12f, 21.4f, 11.5f, 0.1f, 1.5f);
        for (int x = -2; x <= 2; x++)
            m.Windows(new(x * 4.2f - 1.6f, 6.2f, 20.3f), new(x * 4.2f + 1.6f, 6.2f, 20.3f), Vector3.UnitZ, 0.7f, 0.3f, x, shutters: false);
        foreach (float x in (ReadOnlySpan<float>)[-8f, 0f, 8f])
        {
            m.In(Iron).Post(new(x, 8.3f, 20.2f), new(x, 8.7f, 21.4f), 0.07f, 0.07f, 5);
            m.In(Shipyard.Light).Box(x, 8.6f, 21.5f, 0.34f, 0.12f, 0.34f);
        }
        for (int i = -1; i <= 1; i++)
        {
            // The shaft starts at 10.8, slightly below the ridge at 11, so that no gap shows. It
            // ends at 11.5, and the cap hangs 0.4 above it.
            m.In(Iron).Pillar(0, 10.8f, i * 12f, 1.1f, 0.7f, 0.7f, 12);
            m.Pillar(0, 11.9f, i * 12f, 0.5f, 1.1f, 0.2f, 12);
        }
        m.Number("03", 1f, 14.2f, 4.6f, -12f, 1.9f);
    });

    public static Model Depot() => Kit.Building("Depot", 4f, m =>
    {
        m.Ground(20, 16, 2);
        m.Cottage(Plaster, Tiles, -9, 0, 6, 5, 10);
        m.Cottage(sheet, Roofing, 5, -4, 4.5f, 4, 7, 0.1f);
        m.Crates(5, 8, 7, 6);
        m.Crates(13, 4, 9, 5);
        m.Barrels(14, -6, 6);
        // a parked lorry
        m.In(Khaki).Box(12.5f, 2.6f, -11.5f, 1.4f, 1.4f, 3.2f);
        m.In(Olive).Box(12.5f, 2f, -7.2f, 1.3f, 1.3f, 1.2f, 0.9f, 0.7f);
        // This finish holds for all posts of the loop. Each post runs across the full width of the
        // lorry and so makes a pair of wheels, with radius and height both 0.8 so that they touch
        // the ground.
        m.In(Dark);
        foreach (float z in (ReadOnlySpan<float>)[-13.5f, -11.5f, -7.4f])
            m.Post(new(11.1f, 0.8f, z), new(13.9f, 0.8f, z), 0.8f, 0.8f, 10);
        if (!m.Near())
            return;
        m.In(Shipyard.Glass).Box(12.5f, 2.6f, -6.2f, 1.1f, 0.36f, 0.14f);
        // The cover is slightly wider and longer than the body and encloses its top at height 4,
        // which keeps their surfaces from coinciding.
        m.In(Cloth).Box(12.5f, 4.02f, -11.5f, 1.44f, 0.1f, 3.24f);
        m.Headlamp(11.7f, 1.5f, -5.9f);
        m.Headlamp(13.3f, 1.5f, -5.9f);
        // ramp for loading
        m.In(Concrete).Box(0.1f, 0.55f, 6.2f, 2.6f, 0.5f, 2.4f);
        m.In(Wood).Box(0.1f, 1.16f, 6.4f, 1.1f, 0.08f, 1.1f);
        LampPost(m, -1.4f, 12);
        LampPost(m, 17, 1);
        m.Aerial(-9, 8.7f, -5, 5);
    });

    public static Model FuelTanks() => Kit.Building("FuelTanks", 5f, m =>
    {
        m.Ground(22, 15, 3);
        foreach (var (x, z, r) in new[] { (-11f, 0f, 6.5f), (4f, 3f, 5.5f), (13.5f, -5f, 4f) })
        {
            // Upper edge of the wall, on which dome, rim, railing and stairs depend: a radius of
            // 6.5 gives 8.225.
            float top = 0.1f + r * 1.25f;
            m.In(White).Pillar(x, 0.1f, z, r * 1.25f, r, r, 24);
            m.Dome(x, top, z, r, r * 0.22f, 24);
            // The band is 1.2 percent wider than the tank, as it would otherwise lie in the same
            // surface as the wall.
            m.In(Red).Pillar(x, r * 0.85f, z, 0.7f, r * 1.012f, r * 1.012f, 24);
            // Only this tank's details are skipped; a return here would also lose the other tanks,
            // the common pipe and the house.
            if (!m.Near())
                continue;
            m.In(Concrete).Pillar(x, 0, z, 0.4f, r + 0.5f, r + 0.4f, 24);
            m.In(White).Pillar(x, top - 0.14f, z, 0.2f, r + 0.14f, r + 0.14f, 24);
            m.RoundRailing(Iron, x, top, z, r - 0.1f, 14);
            m.In(Iron).Pillar(x, top + r * 0.2f, z, 0.5f, 0.6f, 0.6f, 10);
            m.Pillar(x + r * 0.5f, top + r * 0.12f, z, 1.1f, 0.16f, 0.16f, 8);
            Stairs(m, x, z, r + 0.1f, top);
            // flange at the end of the pipe
            m.In(Red).Post(new(x, 1.1f, z - r + 0.1f), new(x, 1.1f, z - r - 0.9f), 0.4f, 0.4f, 10);
            m.In(Iron).Post(new(x, 1.1f, z - r - 0.5f), new(x, 1.1f, z - r - 0.66f), 0.62f, 0.62f, 10);
            // Height 1.1 and z -9.6 must match the common pipe below, where the pipes of all three
            // tanks end.
            m.Post(new(x, 1.1f, z - r - 0.9f), new(x, 1.1f, -9.6f), 0.26f, 0.26f, 8);
        }
        m.In(Iron).Post(new(-12, 1.1f, -9.6f), new(14.5f, 1.1f, -9.6f), 0.34f, 0.34f, 8);
        foreach (float x in (ReadOnlySpan<float>)[-9f, -2f, 9f])
            m.In(Concrete).Box(x, 0.4f, -9.6f, 0.3f, 0.45f, 0.5f);
        m.Cottage(Plaster, Tiles, -2, -12, 2.4f, 3, 2f);
        m.Barrels(16, 6, 6);
    });

    /// <summary>Stairs around a tank.</summary>
    static void Stairs(MeshBuilder m, float x, float z, float radius, float height)
    {
        // Rounding down makes each step at least 0.42 high, and dividing the height by the count
        // lets the last one reach the top exactly. A height of 8.225 gives 19 steps of about 0.43.
        // Below 0.42 there are no steps, and the loop with its division is not entered.
        int steps = (int)(height / 0.42f);
        var rail = new List<Vector3>();
        for (int i = 1; i <= steps; i++)
        {
            (float sin, float cos) = MathF.SinCos(0.8f + i * 0.62f / radius);
            // Dividing 0.62 by the radius in the angle keeps the steps 0.62 apart along the inner
            // edge of any tank. Treads are 0.6 deep, which leaves a narrow gap, and reach 1 m
            // outwards.
            Vector3 outwards = new(cos, 0f, sin), along = new(-sin, 0f, cos), inner = new(x + cos * radius, height * i / steps, z + sin * radius);
            Vector3 half = along * 0.3f;
            // The last point lies below the tread and marks its back, so that the face looks up.
            m.In(Iron).Face(inner - half, inner + half, inner + half + outwards, inner - half + outwards, inner - Vector3.UnitY);
            if (i % 4 == 1)
                rail.Add(inner + outwards);
        }
        m.Railing(Shipyard.Yellow, [.. rail]);
    }

    /// <summary>
    /// Checks m.Near() itself, so it can be called from any place in a model. The arm and the light
    /// point towards positive z.
    /// </summary>
    static void LampPost(MeshBuilder m, float x, float z)
    {
        if (!m.Near())
            return;
        m.In(Iron).Pillar(x, 0, z, 6.4f, 0.12f, 0.08f, 6);
        m.Post(new(x, 6.3f, z), new(x, 6.6f, z + 1.3f), 0.06f, 0.06f, 5);
        m.In(Shipyard.Light).Box(x, 6.5f, z + 1.4f, 0.2f, 0.08f, 0.4f);
    }

    /// <summary>Camp of shepherds: three round tents, a fire, and sheep.</summary>
    public static Model Shepherds() => Kit.Building("Shepherds", 3f, m =>
    {
        m.Ground(17, 15, 4);
        foreach (var (x, z, r, cloth) in new[] { (-8f, -4f, 4.6f, Cloth), (3f, -7f, 3.8f, Khaki), (-3f, 7f, 4.2f, Cloth) })
        {
            m.In(cloth).Pillar(x, 0, z, 2.6f, r, r, 18);
            m.Dome(x, 2.6f, z, r * 1.06f, r * 0.55f, 18);
            m.In(Red).Pillar(x, 2.2f, z, 0.5f, r * 1.02f, r * 1.02f, 18);
            m.In(Dark).Box(x, 1f, z + r, 0.8f, 1f, 0.12f);
            if (!m.Near())
                continue;
            m.In(Wood).Box(x, 2.1f, z + r, 1f, 0.1f, 0.2f);
            m.Pillar(x, 2.6f + r * 0.5f, z, 1.1f, 0.26f, 0.22f, 8);
            // ropes around the felt
            for (int i = 0; i < 12; i++)
            {
                (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 12f);
                // The half step puts ropes at 15, 45, 75 degrees and so on. Without it one would
                // hang at 90 degrees, right in front of the door at z + r.
                m.In(Bags).Post(new(x + cos * r * 1.04f, 2.6f, z + sin * r * 1.04f), new(x + cos * r * 1.32f, 0.1f, z + sin * r * 1.32f), 0.045f, 0.045f, 4);
            }
        }
        m.In(Finish.Lamp(1f, 0.45f, 0.12f, 2f)).Dome(5, 0.1f, 2, 0.7f, 0.8f, 8);
        m.In(Wood);
        for (int i = 0; i < 7; i++)
            m.Box(6 + i * 1.4f, 0.7f, 9f - i * 0.4f, 0.08f, 0.7f, 0.08f);
        for (int i = 0; i < 9; i++)
        {
            // The same numbers give the same place at each build. The second argument separates
            // the two series; with one series for both, the sheep would stand in a line.
            float x = 8 + 5 * Noise.Random(i, 1), z = 2 + 6 * Noise.Random(i, 2);
            m.In(Cloth).Box(x, 0.75f, z, 0.38f, 0.34f, 0.65f);
            m.In(Dark).Box(x, 0.95f, z + 0.8f, 0.2f, 0.2f, 0.2f);
        }
    });

    /// <summary>House of the weir that once reversed a river.</summary>
    public static Model WeirHouse() => Kit.Building("WeirHouse", 4f, m =>
    {
        m.Ground(18, 13, 5);
        m.Cottage(Plaster, Tiles, 0, 0, 6, 7, 8, 0.4f);
        m.In(Concrete).Box(-12, 2, 0, 3, 2, 9);
        m.Railing(Iron, new(-9.2f, 4, -8.8f), new(-9.2f, 4, -4.4f), new(-9.2f, 4, 0), new(-9.2f, 4, 4.4f), new(-9.2f, 4, 8.8f));
        for (int i = 0; i < 4; i++)
        {
            m.In(Iron).Box(-12, 5.4f, -6.6f + i * 4.4f, 1.2f, 1.6f, 0.3f);
            m.In(Red).Post(new(-12.6f, 7.6f, -6.6f + i * 4.4f), new(-11.4f, 7.6f, -6.6f + i * 4.4f), 1.2f, 1.2f, 14); // wheels for the gates
        }
        m.Crates(11, 3, 12, 3);
    });

    /// <summary>The weir: a wall across the gorge with five closed gates.</summary>
    public static Model Weir() => Kit.Building("Weir", 9f, m =>
    {
        const float Half = 216f, Crest = 62f, Foot = -46f, Thick = 9f, Gate = 26f;
        // The wall reaches from Foot to Crest, thus 46 m below the model's origin. It narrows to
        // 62 percent at the top, where the slab on the crest projects slightly.
        m.In(Concrete).Box(0, (Crest + Foot) / 2f, 0, Half, (Crest - Foot) / 2f, Thick * 1.5f, 1f, 0.62f);
        m.Box(0, Crest + 1.2f, 0, Half, 1.2f, Thick, 1f, 1f);
        for (int i = 0; i <= 5; i++)
        {
            // Six piers stand 36.4 apart, from -91 to 91, with the five gates between them. The
            // last pier therefore leaves the loop before a gate is added.
            float x = (i - 2.5f) * Gate * 1.4f;
            m.In(Concrete).Box(x, Crest * 0.55f, 0, 4.6f, Crest * 0.55f, Thick * 2f, 1f, 0.8f);
            m.In(Plaster).Box(x, Crest + 5.5f, 0, 5.4f, 3.5f, 7);
            m.In(Tiles).Box(x, Crest + 10.4f, 0, 6.4f, 1.6f, 8, 0.2f, 0.3f);
            if (i == 5)
                break;
            for (int side = -1; side <= 1; side += 2)
            {
                // Gate * 0.7 is half the distance between piers, so the gate is centred. Half its
                // width is 13.52, which leaves 0.08 to the pier on either side. A change of one of
                // these factors needs the others checked.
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

    /// <summary>Border post with the yellow box for letters.</summary>
    public static Model BorderPost() => Kit.Building("BorderPost", 3f, m =>
    {
        m.Ground(14, 12, 6);
        m.Cottage(Plaster, Tiles, -5, -2, 4, 4, 5, 0.4f);
        m.In(Shipyard.Yellow).Box(4, 2.4f, 5, 1.5f, 2f, 1.1f);
        // The post lies along the upper edge of the box with a radius of half the box's depth, so
        // its upper half forms a rounded lid.
        m.Post(new(2.5f, 4.4f, 5), new(5.5f, 4.4f, 5), 1.1f, 1.1f, 14);
        m.In(Dark).Box(4, 3.7f, 6.14f, 0.9f, 0.12f, 0.06f);
        for (int i = 0; i < 8; i++)
            m.In(i % 2 == 0 ? Red : White).Box(7.6f, 1.7f, 8 - i * 1.9f, 0.16f, 0.16f, 0.95f); // the barrier
        m.In(Iron).Pillar(7.6f, 0, 9, 2.2f, 0.4f);
        m.Flag(-10, 6, 11, Finish.Plain(0.10f, 0.30f, 0.36f));
    });

    /// <summary>Shed full of letters, some of which lie in front of the door.</summary>
    public static Model LetterShed() => Kit.Building("LetterShed", 3f, m =>
    {
        m.Ground(11, 12, 8);
        m.Cottage(Wood, Tiles, 0, 0, 6, 5, 8, 0f);
        // Three separate random series spread the letters over 8 m in width, 0.9 m in height and
        // 2.4 m in front of the door, as a loose heap.
        for (int i = 0; i < 26; i++)
            m.In(White).Box(-4 + 8 * Noise.Random(i, 1), 0.3f + 0.9f * Noise.Random(i, 2), 8.6f + 2.4f * Noise.Random(i, 3), 0.55f, 0.08f, 0.4f);
    });

    /// <summary>Round roof that reaches the ground on both sides, with closed ends.</summary>
    static void Arch(MeshBuilder m, Finish finish, float half, float height, float from, float to)
    {
        Vector3 On(float v, float z)
        {
            (float sin, float cos) = MathF.SinCos(v * MathF.PI);
            // Half an ellipse: v 0 is the ground at x = half, 0.5 the ridge, and 1 the ground at x
            // = -half.
            return new Vector3(cos * half, sin * height, z);
        }

        // The second function gives a point on the middle line inside, from which the roof faces
        // away.
        m.In(finish).Patch(18, 12, (u, v) => On(u, from + (to - from) * v), (_, v) => new Vector3(0, 0, from + (to - from) * v));
        if (m.Near())
        {
            for (int rib = 0; rib <= 4; rib++)
            {
                float z = from + (to - from) * rib / 4f;
                // The factors lift a rib about 0.18 m off the hangar's roof on the sides and at
                // the top alike.
                m.In(Iron).Patch(18, 2, (u, v) => On(u, z + (v - 0.5f) * 0.7f) * new Vector3(1.012f, 1.016f, 1f), (_, _) => new Vector3(0, 0, z));
            }
        }
        foreach (float end in (ReadOnlySpan<float>)[from, to])
            m.In(Plaster).Patch(9, 12, (u, v) => On(u / 2f, end) * new Vector3(1f - 2f * v, 1f, 1f), (_, _) => new Vector3(0f, 1f, (from + to) / 2f));
    }
}
