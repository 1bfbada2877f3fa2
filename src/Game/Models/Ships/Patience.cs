/*
 * Builds the ferry from the water line up: hull, two long deckhouses, the runway above them, and
 * then the parts that stand beside it. Each height follows from the one below, with no check: the
 * houses end at 13 and 17.4, and the runway slab begins at 17.6. Runway and Line share Top and
 * Half, so the surface, its markings, lights and posts move together, but the deckhouses, funnels
 * and bridge have numbers of their own and must be moved by hand.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Ship "Patience": an old car ferry with a runway on top.</summary>
static class Patience
{
    static readonly Finish cream = Finish.Plain(0.82f, 0.78f, 0.66f, 0.5f), green = Finish.Plain(0.07f, 0.27f, 0.25f, 0.5f),
    red = Finish.Plain(0.62f, 0.13f, 0.08f, 0.5f),
        tar = Finish.Plain(0.13f, 0.135f, 0.14f, 0.95f), mark = Finish.Plain(0.80f, 0.78f, 0.72f, 0.8f), warm = Finish.Lamp(1f, 0.66f, 0.30f, 0.8f),
        awning = Finish.Plain(0.75f, 0.22f, 0.14f, 0.8f);

    static readonly HullPlan hull = new(88f, -88f, 27f, 8f, 6f)
    {
        Side = green, Below = red, Planks = Finish.Plain(0.24f, 0.25f, 0.25f, 0.9f), Rust = 0.25f, Sheer = 3f, SternWidth = 0.86f, Shoulder = 0.62f, Rake = 6f,
    };

    /// <summary>Height and half the width of the runway in metres.</summary>
    const float Top = 19f, Half = 16.5f;

    public static Model Build() => Kit.Make("Patience", 3f, m =>
    {
        hull.Build(m);
        // car deck with open sides, passenger decks above it, and the runway on posts
        m.House(cream, 0, 8, -6, 12.6f, 5, 74, 1, 1.5f, 0.5f);
        m.House(cream, 0, 13, -4, 11.4f, 4.4f, 70, 1, 1f, 0.6f);
        m.In(awning);
        // Each awning reaches from 11.4, the wall of the upper house, to 13.8, and is 6 metres
        // long in steps of 8, which leaves gaps of 2.
        for (int i = 0; i < 9; i++)
        {
            for (int side = -1; side <= 1; side += 2)
                m.Box(side * 12.6f, 16.2f, -62 + i * 8f, 1.2f, 0.12f, 3f);
        }
        Runway(m);
        for (int side = -1; side <= 1; side += 2)
        {
            // At the foot the inner side lies at 19.4 - 2.6 = 16.8, just outside the runway's edge
            // at 16.5, so a wider funnel would cut into the landing surface.
            m.Funnel(side * 19.4f, 13, -16, 21, 2.6f, 4.2f, red, cream);
            m.In(green).Box(side * 18f, 15f, -16, 3.6f, 3.6f, 7f);
            for (int i = 0; i < 5; i++)
                m.Boat(side * 14.4f, 12.6f, 22 + i * 9.4f);
        }
        // the bridge stands beside the runway, and is higher
        m.In(cream).Box(20f, 17.5f, 26, 3.4f, 5.5f, 8f);
        // This house stands on the block below, which ends at 17.5 + 5.5 = 23. The next begins at
        // 26.6 and the mast at 29, so a change of height must be carried upwards.
        m.House(cream, 20, 23, 27, 4.4f, 3.6f, 7, 1, 1.3f, 0.4f);
        m.House(cream, 20, 26.6f, 26, 2.6f, 2.4f, 3.4f, 1, 0.8f, 0.4f);
        m.Mast(24, 29, 13, 20);
        Cars(m);
    }, Model.Point("Funnel", new(-19.4f, 34, -19)), Model.Point("Stern", new(0, 0.4f, -88)));

    static void Runway(MeshBuilder m)
    {
        m.In(cream).Box(0, Top - 0.7f, 0, Half, 0.7f, 92);
        // The top of the tar lies at Top + 0.1 and the markings at Top + 0.14; in the same plane
        // they would flicker.
        m.In(tar).Box(0, Top + 0.04f, 0, Half - 0.6f, 0.06f, 91.4f);
        m.In(mark);
        for (int z = -70; z <= 70; z += 14)
            Line(m, 0, z, 0.4f, 4f);
        for (int x = -5; x <= 5; x += 2)
        {
            if (x != 0)
                Line(m, x * 1.5f, -82, 0.5f, 5f);
        }
        foreach (float x in (ReadOnlySpan<float>)[-Half + 1.4f, Half - 1.4f])
            Line(m, x, 0, 0.25f, 88f);
        m.In(Shipyard.Yellow);
        foreach (float z in (ReadOnlySpan<float>)[-58f, -50f, -42f])
            Line(m, 0, z, Half - 2f, 0.12f); // wires that catch a plane
        // Twelve pairs of lamps run from -88 to 88. The pairs at 72 and 88 pass the test for z >
        // 70 and are green, which marks the bow end.
        for (int z = -88; z <= 88; z += 16)
        {
            foreach (float x in (ReadOnlySpan<float>)[-Half + 0.3f, Half - 0.3f])
                m.In(z > 70 ? Finish.Lamp(0.4f, 1f, 0.5f, 3f) : warm).Box(x, Top + 0.3f, z, 0.22f, 0.22f, 0.22f);
        }
        m.In(Finish.Rail);
        // The limits -80 and 68 are the ends of the lower deckhouse, -6 ± 74. Posts at -84, 70 and
        // 84 fall outside and take their foot from the hull; at 84 the deck has risen from 8 to
        // about 10.6.
        for (int z = -84; z <= 84; z += 14)
        {
            // beyond the car deck, the posts stand on the hull, which is narrow there
            (float foot, float deck) = z is > -80 and < 68 ? (12.8f, 8.6f) : (hull.Half(z) - 0.7f, hull.Height(z));
            for (int side = -1; side <= 1; side += 2)
                m.Post(new(side * foot, deck, z), new(side * 15.4f, Top - 1f, z), 0.28f, 0.28f, 5);
        }
    }

    static void Line(MeshBuilder m, float x, float z, float halfX, float halfZ) =>
        m.Face(new(x - halfX, Top + 0.14f, z - halfZ), new(x + halfX, Top + 0.14f, z - halfZ), new(x + halfX, Top + 0.14f, z + halfZ),
            new(x - halfX, Top + 0.14f, z + halfZ), new(x, 0, z));

    /// <summary>Cars on the open deck: a row at each end.</summary>
    static void Cars(MeshBuilder m)
    {
        Finish[] paints = [Finish.Plain(0.6f, 0.12f, 0.1f, 0.3f), Finish.Plain(0.75f, 0.7f, 0.5f, 0.3f), Finish.Plain(0.1f, 0.25f, 0.4f, 0.3f),
            Finish.Plain(0.2f, 0.4f, 0.25f, 0.3f)];
        // The remainder by 4 picks both column and paint, i < 4 picks the stern, and the remainder
        // by 3 staggers the row. For i = 5 that gives x = -2.2, z = 73.8 and the second paint.
        for (int i = 0; i < 8; i++)
        {
            float x = (i % 4 - 1.5f) * 4.4f, z = (i < 4 ? -84f : 73f) + i % 3 * 0.4f;
            m.In(paints[i % 4]).Box(x, 9.2f, z, 0.95f, 0.5f, 2.1f);
            m.In(Shipyard.Glass).Box(x, 9.95f, z - 0.2f, 0.85f, 0.35f, 1.1f, 0.8f, 0.7f);
        }
    }
}
