/*
 * Makes the models of a radar, control tower, lighthouse, survey pole, weather station and lock
 * tower. Each public method hands Kit.Building a function that adds shapes to a MeshBuilder, and
 * some also pass a part or a named point. m.In chooses the finish for the calls after it, and the
 * helpers of Yard choose their own, so a shape that follows a helper needs m.In again. Pieces are
 * stacked by plain numbers: a pillar goes up from its y by its height, and a box reaches its sizes
 * to both sides of its middle.
 */
using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Game.Models.Yard;

namespace Saltwing.Game.Models;

/// <summary>Towers, radars, lighthouses and poles.</summary>
static class Towers
{
    public static Model Radar() => Kit.Building("Radar", 4f, m =>
    {
        m.Ground(13, 12, 7);
        m.Cottage(Plaster, Roofing, -6.5f, 2, 3, 3.4f, 5, 0.4f);
        m.Lattice(Iron, 2, 0, 0, 9, 3, 1.8f);
        m.In(Concrete).Box(2, 9.2f, 0, 2.6f, 0.4f, 2.6f);
        m.In(Iron).Pillar(2, 9.4f, 0, 2.4f, 0.9f, 0.7f);
        m.Barrels(7, 6);
        m.Sandbags(2, 0, 6.5f, 1.5f);
        m.Rungs(new(2, 0.1f, 3f), new(2, 9.2f, 2.2f), new(0.3f, 0, 0));
        m.Railing(Iron, new(4.5f, 9.6f, 2.5f), new(-0.5f, 9.6f, 2.5f), new(-0.5f, 9.6f, -2.5f), new(4.5f, 9.6f, -2.5f), new(4.5f, 9.6f, 2.5f));
        if (m.Near())
            m.In(Dark).Hose(new(1, 9, -1.4f), new(-3.4f, 3f, 0.6f), new(0, -1.2f, 0), 0.08f);
    }, Dish(6.4f).At(new(2, 13.4f, 0)));

    /// <summary>Shallow radar dish that faces forward. It is a part of its own, because it turns.</summary>
    static Model Dish(float size) => Kit.Building("Dish", 2f, m =>
    {
        // u runs from the middle to the rim and v once round. The depth grows with u squared: at a
        // size of 6.4 the rim lies 1.92 in front of the middle. back shifts the surface to the
        // rear.
        Vector3 On(float u, float v, float back) =>
            new(MathF.Cos(v * MathF.Tau) * u * size, MathF.Sin(v * MathF.Tau) * u * size * 0.52f, u * u * size * 0.3f - back);
        m.In(White).Patch(6, 22, (u, v) => On(u, v, 0f), (_, _) => new Vector3(0, 0, -50f), (u, v) => White.Colour * ((int)(v * 22f) % 4 == 0 ? 0.7f : 1f));
        // A second surface 0.12 behind the first looks the other way, because the point given to
        // Patch lies on the side that a surface turns its back to.
        m.In(Iron).Patch(6, 22, (u, v) => On(u, v, 0.12f), (_, _) => new Vector3(0, 0, 50f));
        m.Post(new(0, -size * 0.4f, size * 0.12f), new(0, 0, size * 0.62f), 0.14f, 0.14f, 6);
        m.In(Red).Box(0, 0, size * 0.64f, 0.5f, 0.5f, 0.3f);
        // With the dish mounted at a height of 13.4, this shaft reaches from 10.4 to 13. It starts
        // inside the fixed pillar, which ends at 11.8, so no gap shows between them.
        m.In(Iron).Pillar(0, -3f, 0, 2.6f, 0.6f);
    });

    public static Model Control() => Kit.Building("Tower", 4f, m =>
    {
        m.Ground(10, 10, 8);
        m.In(White).Pillar(0, 0, 0, 19, 3.2f, 2.5f, 16);
        // The radius of the shaft is about 2.905 at a height of 8 and 2.795 at 11. The 2.95 and
        // 2.8 of the band stay just outside it, or the white would hide the red.
        m.In(Red).Pillar(0, 8, 0, 3, 2.95f, 2.8f, 16);
        m.In(White).Pillar(0, 19, 0, 1.6f, 3.8f, 5.4f, 16);
        m.In(Shipyard.Glass).Pillar(0, 20.6f, 0, 2.8f, 5f, 5.7f, 16);
        m.In(White).Pillar(0, 23.4f, 0, 0.9f, 6f, 4.8f, 16);
        m.Mast(0, 24, 8);
        for (int i = 0; i < 16 && m.Near(); i++)
        {
            // bars between the windows, and windows of the staircase below
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 16f);
            m.In(White).Post(new(cos * 5.05f, 20.5f, sin * 5.05f), new(cos * 5.75f, 23.5f, sin * 5.75f), 0.1f, 0.1f, 4);
            if (i % 4 == 3)
                m.In(Shipyard.Glass).Box(0.3f, 2.6f + i * 1.05f, 3.2f - i * 0.037f, 0.42f, 0.7f, 0.12f);
        }
        m.RoundRailing(Iron, 0, 20.5f, 0, 5.9f, 18);
        m.RoundRailing(Iron, 0, 24.2f, 0, 4.7f, 12);
        if (m.Near())
        {
            m.In(Concrete).Pillar(0, 0, 0, 0.5f, 3.8f, 3.6f, 16);
            m.In(Iron).Pillar(0, 20.35f, 0, 0.14f, 6.1f, 6.1f, 18);
            m.In(White).Dome(2.6f, 24.2f, 1.6f, 0.9f, 1.1f, 12);
        }
        m.Aerial(-2.6f, 24.2f, 1.8f, 5);
        m.Aerial(-1.4f, 24.2f, -3f, 4);
        m.Cottage(Plaster, Tiles, 5.5f, 0, 2.6f, 3, 5, 0.4f);
    });

    public static Model Lighthouse() => Kit.Building("Lighthouse", 5f, m =>
    {
        m.In(Stone).Pillar(0, -8, 0, 9.5f, 8f, 6.5f, 18);
        // Each band starts with the radius at which the one below ended: band 0 goes from 4.2 to
        // 3.78, band 1 from 3.78 to 3.36. The windows and their ledges move inwards by the same
        // 0.42 a storey.
        for (int band = 0; band < 5; band++)
            m.In(band % 2 == 0 ? White : Red).Pillar(0, 1.5f + band * 5f, 0, 5f, 4.2f - band * 0.42f, 3.78f - band * 0.42f, 20);
        for (int i = 0; i < 4; i++)
            m.In(Shipyard.Light).Box(0, 5f + i * 5f, 4.1f - i * 0.42f, 0.4f, 0.7f, 0.2f);
        for (int i = 0; i < 4 && m.Near(); i++)
        {
            m.In(Concrete).Box(0, 4.2f + i * 5f, 4.2f - i * 0.42f, 0.6f, 0.1f, 0.36f);
            m.Box(0, 5.8f + i * 5f, 4.1f - i * 0.42f, 0.6f, 0.1f, 0.36f);
        }
        m.In(Dark).Pillar(0, 26.5f, 0, 0.7f, 3.4f, 3.4f, 18);
        // The lamp fills 27.2 to 29.8, and the point named Lamp at 28.5 is its middle, so the two
        // must move together.
        m.In(Finish.Lamp(1f, 0.85f, 0.55f, 2.2f)).Pillar(0, 27.2f, 0, 2.6f, 1.5f, 1.5f, 12);
        m.In(Red).Dome(0, 29.8f, 0, 2.2f, 1.9f, 16);
        m.RoundRailing(Iron, 0, 27.1f, 0, 3.3f, 14);
        m.RoundRailing(Iron, 0, 1.5f, 0, 6.3f, 16);
        m.Door(0, 4.15f, 0.7f, 2.2f, 1.5f);
        for (int i = 0; i < 8 && m.Near(); i++)
        {
            // bars of the lantern, and supports of the gallery
            (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8f);
            m.In(Dark).Post(new(cos * 1.9f, 27.1f, sin * 1.9f), new(cos * 1.9f, 29.9f, sin * 1.9f), 0.08f, 0.08f, 4);
            m.In(White).Post(new(cos * 2.1f, 24.8f, sin * 2.1f), new(cos * 3.2f, 26.5f, sin * 3.2f), 0.14f, 0.14f, 4);
        }
        if (m.Near())
            m.In(Iron).Pillar(0, 31.6f, 0, 1.8f, 0.07f, 0.03f, 5);
        m.In(Stone).Box(6.4f, -4, -1, 2.9f, 4.1f, 4.3f);
        m.Cottage(White, Tiles, 6.4f, -1, 2.6f, 3, 4, 0.5f);
    }, Model.Point("Lamp", new(0, 28.5f, 0)));

    /// <summary>Striped pole that once measured the height of the water.</summary>
    public static Model SurveyPole() => Kit.Building("SurveyPole", 3f, m =>
    {
        m.Ground(9, 9, 9);
        for (int i = 0; i < 10; i++)
            m.In(i % 2 == 0 ? Red : White).Pillar(0, i * 2.4f, 0, 2.4f, 0.75f, 0.75f, 10);
        m.In(Finish.Lamp(1f, 0.3f, 0.2f, 2.4f)).Dome(0, 24, 0, 0.9f, 0.9f, 10);
        // Without this the wires would take the finish of the lamp.
        m.In(Iron);
        for (int i = 0; i < 3; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 3f);
            m.Post(new(cos * 7, 0, sin * 7), new(0, 16, 0), 0.08f, 0.08f, 4);
        }
        m.Crates(5, 4, 3, 3);
    });

    public static Model WeatherStation() => Kit.Building("WeatherStation", 3f, m =>
    {
        m.Ground(13, 11, 10);
        m.Cottage(White, Tiles, -5, 0, 3.4f, 3.6f, 5, 0.4f);
        m.In(White).Dome(4, 3.2f, -3, 3.2f, 3f, 18);
        m.Pillar(4, 0, -3, 3.2f, 3.2f, 3.2f, 18);
        m.Lattice(Iron, 4, 6, 0, 14, 1.3f, 0.5f);
        m.In(Red);
        for (int i = 0; i < 4; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 4f);
            m.Dome(4 + cos * 1.8f, 14.4f, 6 + sin * 1.8f, 0.6f, 0.6f, 8);
        }
        for (int i = 0; i < 3; i++)
            m.In(White).Box(9, 1.6f, -6 + i * 3f, 0.7f, 0.9f, 0.7f);
    });

    /// <summary>Tower of a lock's gate, with a wheel house, a counterweight, and a dam on both sides. Lamps make it visible at night.</summary>
    public static Model LockTower() => Kit.Building("LockTower", 9f, m =>
    {
        const float Wall = 62f, Crest = 15f;
        m.Ground(Wall + 8, 34, 11);
        m.In(Concrete).Box(0, 32, 0, 15, 32, 15, 0.78f, 0.78f);
        m.Box(0, 5, 0, 21, 5, 21);
        m.House(Plaster, 0, 64, 0, 17, 11, 17, 1, 2.8f, 0.8f);
        m.In(Tiles).Box(0, 79, 0, 18.5f, 4, 18.5f, 0.1f, 0.1f);
        m.Rungs(new(8, 10, 14.9f), new(8, 63, 11.9f), new(0.5f, 0, 0));
        m.In(Iron).Post(new(15, 55, 0), new(25, 55, 0), 8f, 8f, 22);
        m.In(Red).Box(23, 26, 0, 4, 12, 6.5f);
        // The rod spans 37 to 55, from just inside the top of the counterweight at 38 to the axis
        // of the wheel.
        m.In(Iron).Box(23, 46, 0, 0.4f, 9, 0.4f);
        m.In(Shipyard.Yellow).Box(0, 34, 13.6f, 4, 7.5f, 0.4f);
        for (int side = -1; side <= 1; side += 2)
        {
            // With Wall at 62 the dam has its middle at 39.5 and a half length of 26.5, so it
            // covers 13 to 66. The extra 4 at both ends sinks it into the tower and into the end
            // pier.
            m.In(Concrete).Box(side * (Wall + 17) / 2f, Crest / 2f, 0, (Wall - 17) / 2f + 4, Crest / 2f, 7, 1f, 0.6f);
            m.In(Red).Box(side * 36, Crest * 0.45f, 6.6f, 11, Crest * 0.42f, 0.8f);
            m.In(Concrete).Box(side * Wall, Crest * 0.65f, 0, 5, Crest * 0.65f, 9, 0.9f, 0.9f);
            for (int i = 0; i < 5; i++)
            {
                // The posts stand at 24, 33, 42, 51 and 60. The last goes through the end pier,
                // whose top is at 19.5, so a lamp at 21 still clears it.
                m.In(Iron).Post(new(side * (24 + i * 9), Crest, 4), new(side * (24 + i * 9), Crest + 6, 4), 0.25f, 0.25f, 4);
                m.In(Finish.Lamp(1f, 0.72f, 0.36f, 3f)).Dome(side * (24 + i * 9), Crest + 6, 4, 0.9f, 0.9f, 8);
            }
        }
        m.In(Finish.Lamp(1f, 0.25f, 0.15f, 4f)).Dome(0, 83, 0, 1.8f, 1.8f, 10);
        m.Flag(0, 0, 100, Red);
    }, Model.Point("Beacon", new(0, 85, 0)));
}
