/*
 * Builds the submarine from two long lofts, hull and deck, and adds tower, fins, lids and tubes.
 * Heights count down from the origin, so most parts have a negative y. Plates and Drifts compute
 * colours over the lofts, and Lid places its parts relative to Deck, whereas the deck loft has its
 * own numbers. The periscope is a separate model with the same chain of names as a gun: Mounted,
 * Sight, Barrel, Muzzle.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Submarine with a length of 650 metres, with sand on its deck because it lay in the desert. Its origin is sixteen metres above the deck,
/// as the rules need it.</summary>
static class Submarine
{
    const float Deck = SubmarineBody.Deck;

    static readonly Finish steel = Finish.Plain(0.115f, 0.135f, 0.145f, 0.45f), deck = Finish.Plain(0.16f, 0.17f, 0.17f, 0.85f),
    sand = Finish.Plain(0.52f, 0.40f, 0.24f, 0.95f),
        rust = Finish.Plain(0.27f, 0.13f, 0.07f, 0.8f), pale = Finish.Plain(0.62f, 0.60f, 0.52f, 0.7f);

    public static Model Build() => Kit.Make("Submarine", 9f, m =>
    {
        // Rings run from bow to stern, 258 to -392. Amidships the steel ends at -43 + 26 = -17,
        // one metre below the deck's top at -24 + 8 = -16, so the deck covers it.
        m.In(steel).Loft(
        [
            new(258, 0, -40, 0.5f, 0.5f, 0.5f), new(246, 0, -40, 12, 14, 14), new(206, 0, -42, 26, 24, 26), new(130, 0, -43, 34, 26, 31, 2.3f),
            new(0, 0, -43, 36, 26, 33, 2.3f),
            new(-150, 0, -43, 35, 26, 32, 2.3f), new(-260, 0, -41, 25, 24, 24, 2.1f), new(-340, 0, -37, 12, 18, 13), new(-392, 0, -33, 1, 2, 2),
        ], 50, 26, paint: Plates);
        // flat deck from end to end, with some sand on it
        m.In(deck).Loft(
        [
            new(240, 0, -24, 3, 8, 5, 7f), new(214, 0, -24, 15, 8, 8, 8f), new(150, 0, -24, 27, 8, 8, 9f), new(60, 0, -24, 33, 8, 8, 9f),
            new(-90, 0, -24, 33, 8, 8, 9f), new(-212, 0, -24, 25, 8, 8, 9f),
            new(-300, 0, -24, 16, 8, 8, 8f), new(-382, 0, -24, 4, 8, 5, 7f),
        ], 60, 28, paint: Drifts);
        Tower(m);
        m.OnBothSides(() =>
        {
            m.In(steel).Foil([new(new(30, -40, 190), new(30, -40, 158), 1.8f), new(new(58, -40, 180), new(58, -40, 164), 0.7f)], Vector3.UnitY, 6);
            m.Foil([new(new(9, -36, -322), new(9, -36, -370), 2f), new(new(46, -36, -340), new(46, -36, -368), 0.8f)], Vector3.UnitY, 6);
            // The holes run from -90 to 60, the stretch where the deck keeps its half width of 33.
            // Further out the sides draw in, and holes at 33.2 would hang in the air.
            for (int i = 0; i < 26; i++) // drain holes
                m.In(Finish.Throat).Box(33.2f, -23.5f, -90 + i * 6f, 0.2f, 1.2f, 1.9f);
            m.In(pale).Box(30.6f, -15.9f, -20, 0.3f, 0.12f, 120);
            for (int i = 0; i < 3; i++)
                Lid(m, 8, -10 - i * 20f, 5.5f);
        });
        m.In(steel).Foil([new(new(0, -30, -330), new(0, -30, -372), 2f), new(new(0, 8, -350), new(0, 8, -372), 0.8f)], Vector3.UnitX, 6);
        // These lids lie on the centre line, so they stay outside OnBothSides and are built once.
        foreach (float z in (ReadOnlySpan<float>)[150f, -120f, -280f])
            Lid(m, 0, z, 7.5f);
        for (int i = 0; i < 2; i++)
        {
            // The dark tube is thinner than the rusty one and reaches 1.5 metres further forward,
            // so it shows as an opening within a rim. The two stand at x = -9 and 9.
            m.In(Finish.Throat).Post(new(i * 18 - 9, -44, 238), new(i * 18 - 9, -44, 251.5f), 4.2f, 4.2f, 14);
            m.In(rust).Post(new(i * 18 - 9, -44, 236), new(i * 18 - 9, -44, 250), 4.8f, 4.8f, 14);
        }
    }, Model.Point("Stern", new(0, -45, -388)), new Model(Turrets.Mounted) { Position = new(0, 22, 50), Parts = [Periscope()] });

    /// <summary>Periscope, which turns to its target.</summary>
    static Model Periscope() => new(Turrets.Sight) { Position = new(0, 4, 0), Parts = [Kit.Make(Turrets.Barrel, 4f, m =>
    {
        // The tube reaches 8 metres below the pivot, to 22 + 4 - 8 = 18 in the ship, so its foot
        // is hidden below the tower's roof.
        m.In(pale).Pillar(0, -8, 0, 8, 0.9f, 0.7f, 10);
        m.Box(0, 0.6f, 0.8f, 1.2f, 1.1f, 2f);
        m.In(Finish.Lamp(1f, 0.2f, 0.12f, 3f)).Disc(new(0, 0.6f, 2.85f), Vector3.UnitZ, 0.7f, 12);
    }, Model.Point(Turrets.Muzzle, new(0, 0.6f, 4)))] };

    static void Tower(MeshBuilder m)
    {
        m.In(steel).Loft([new(76, 0, -18, 0.6f, 30, 1, 3f), new(66, 0, -18, 5.6f, 35, 1, 5f), new(44, 0, -18, 7.6f, 38, 1, 6f), new(20, 0, -18, 6f, 37, 1, 5f),
            new(8, 0, -18, 0.8f, 33, 1, 3f)], 22, 22, paint: Plates);
        m.In(deck).Box(0, 20.3f, 42, 5.6f, 0.5f, 20);
        m.OnBothSides(() => m.Foil([new(new(6, 4, 54), new(6, 4, 32), 1.5f), new(new(26, 4, 48), new(26, 4, 35), 0.6f)], Vector3.UnitY, 6));
        m.Panes(new(-5, 16, 67.4f), new(5, 16, 67.4f), 1.6f, 0.5f);
        // The masts start at 19, below the roof plate, and end at 33, 28 and 30.
        foreach (var (z, high) in ((float, float)[])[(36f, 14f), (30f, 9f), (24f, 11f)])
            m.In(pale).Pillar(0, 19, z, high, 0.7f, 0.4f, 8);
        m.In(Shipyard.Yellow);
        for (int side = -1; side <= 1; side += 2)
        {
            // number of the boat, painted by hand
            m.Box(side * 7.9f, 4, 50, 0.15f, 6, 1.2f);
            m.Box(side * 7.9f, 4, 42, 0.15f, 6, 1.2f);
            m.Box(side * 7.9f, 4, 34, 0.15f, 6, 1.2f);
        }
    }

    static void Lid(MeshBuilder m, float x, float z, float radius)
    {
        // The rim starts a metre below the deck, which hides its lower edge, and ends at Deck +
        // 0.5. The cover rises from inside it to Deck + 1, where the yellow bar begins.
        m.In(rust).Pillar(x, Deck - 1f, z, 1.5f, radius, radius, 20);
        m.In(steel).Pillar(x, Deck + 0.3f, z, 0.7f, radius * 0.86f, radius * 0.7f, 20);
        m.In(Shipyard.Yellow).Box(x, Deck + 1.1f, z, radius * 0.5f, 0.1f, 0.4f);
    }

    static Vector3 Plates(float u, float v)
    {
        // Cutting u and v to whole numbers gives each of 48 by 12 cells one brightness, which
        // looks like separate plates. The count holds for each loft, so plates on the tower are
        // smaller than on the hull. Rust starts where old passes 0.55 and is complete at about
        // 0.93.
        float old = Noise.Layers(u * 50f, v * 9f, 3, 21), seam = Noise.Random((int)(u * 48f), (int)(v * 12f), 5);
        return Vector3.Lerp(steel.Colour * (0.84f + 0.3f * seam), rust.Colour, Smooth.Clamp01((old - 0.55f) * 2.6f));
    }

    /// <summary>
    /// Sand starts at a noise of 0.47 and covers the deck fully from about 0.64; a smaller factor
    /// than 6 would soften the edges.
    /// </summary>
    static Vector3 Drifts(float u, float v) =>
        Vector3.Lerp(deck.Colour, sand.Colour, Smooth.Clamp01((Noise.Layers(u * 26f, v * 11f, 4, 33) - 0.47f) * 6f));
}
