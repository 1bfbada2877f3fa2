/*
 * Builds the boat as one large model, Whole, and its loose pieces as small models that Part picks
 * by name. Build passes one MeshBuilder through Windows, Wing, Tail and Roof, and the finish last
 * chosen carries over between calls. Part uses the text before the first underscore, so a name
 * must contain one; an unknown prefix gives null. Kit.Once gets a text key for each kind of model,
 * and these must differ. The two Wing methods are unrelated: one draws the boat's wings, the other
 * makes half of a hatch.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Giant flying boat that serves as a hotel. The parts that can be shot off belong to the points that the rules name.</summary>
public static class FlyingBoat
{
    static readonly Finish shell = Finish.Plain(0.58f, 0.60f, 0.55f, 0.45f), keel = Finish.Plain(0.13f, 0.22f, 0.25f, 0.4f),
    red = Finish.Plain(0.55f, 0.12f, 0.08f, 0.5f),
        metal = Finish.Plain(0.32f, 0.34f, 0.35f, 0.35f), wood = Finish.Plain(0.34f, 0.20f, 0.12f, 0.8f), linen = Finish.Plain(0.85f, 0.83f, 0.78f, 0.9f);

    /// <summary>
    /// Wing, struts and the posts of the floats follow this height, but the engines and their
    /// supports have fixed heights and must be moved by hand.
    /// </summary>
    const float WingHeight = 18f;

    /// <summary>
    /// Rings run from bow to stern. Between Z -8 and -14 the bottom rises from -2 - 12 = -14 to -1
    /// - 9.5 = -10.5, which makes the step in the keel.
    /// </summary>
    static readonly Ring[] hull =
    [
        new(79, 0, 1, 0.4f, 0.5f, 0.5f), new(73, 0, 0.5f, 5, 6, 6, 2.2f), new(56, 0, -1, 9.4f, 11, 10, 2.6f), new(20, 0, -2, 11, 13, 12, 2.8f),
        new(-8, 0, -2, 11, 13, 12, 2.8f),
        new(-14, 0, -1, 10.6f, 12.4f, 9.5f, 2.8f), new(-46, 0, 1.5f, 8.4f, 9.6f, 7, 2.6f), new(-72, 0, 5, 4.6f, 6, 4.4f, 2.3f),
        new(-87, 0, 9, 1.6f, 2.4f, 2, 2f),
    ];

    public static Model Whole => Kit.Once("flying boat", Build);

    static Model Build() => Kit.Make("FlyingBoat", 5f, m =>
    {
        m.In(shell).Loft(hull, 44, 30, paint: Painted);
        Windows(m);
        Wing(m);
        Tail(m);
        Roof(m);
    }, Model.Point("Stern", new(0, 9, -88)));

    /// <summary>Model for one of the boat's points: an engine with its propeller, a missile rack, or a hatch.</summary>
    public static Model? Part(string name) => name[..name.IndexOf('_')] switch
    {
        "WingPropeller" => Kit.Once("boat engine", () => Blades(10f, 4)),
        "MainPropeller" => Kit.Once("boat main engine", () => Blades(13f, 5)),
        "LeftMissile" or "RightMissile" => Kit.Once("boat rack", Rack),
        "LaunchPort" => Kit.Once("boat hatch", Port),
        _ => null,
    };

    /// <summary>Colours of the hull: dark below the water line, a red band above it, then cream with old patches.</summary>
    static Vector3 Painted(float u, float v)
    {
        // The sine turns the way around the section into a height from -1 at the keel to 1 at the
        // roof. It is a share and not metres, so the red band climbs with the hull toward the
        // stern.
        float height = MathF.Sin(v * MathF.Tau), old = Noise.Layers(u * 30f, v * 8f, 3, 5);
        Vector3 colour = height < -0.42f ? keel.Colour : height < -0.3f ? red.Colour : shell.Colour;
        return colour * (0.84f + 0.3f * old);
    }

    static void Windows(MeshBuilder m)
    {
        if (m.Detail < 1f)
            return;
        m.OnBothSides(() =>
        {
            for (int row = 0; row < 2; row++)
            {
                for (int i = 0; i < 26; i++)
                {
                    // Side gives the hull's surface, and 0.12 more keeps the pane in front of it.
                    // At Z 20 and Y 5.4 that is about 10.04 + 0.12.
                    float z = 54f - i * 3.6f, y = 5.4f - row * 4.6f, x = Side(z, y) + 0.12f;
                    // Side returns 0 where the hull is too low for this row, so such a window is
                    // dropped and doesn't hang near the centre line.
                    if (x < 3f)
                        continue;
                    // About 45 percent of the windows are lit. The seed is only the place in the
                    // row, so they stay the same at each build. The upper edge leans in by 0.25
                    // with the hull.
                    m.In(Noise.Random(i, row, 8) < 0.45f ? Shipyard.Light : Shipyard.Glass)
                        .Face(new(x, y - 0.95f, z - 0.9f), new(x, y - 0.95f, z + 0.9f), new(x - 0.25f, y + 0.95f, z + 0.9f),
                            new(x - 0.25f, y + 0.95f, z - 0.9f), new(0, y, z));
                }
            }
        });
    }

    /// <summary>Half the width of the hull at a position.</summary>
    static float Side(float z, float y)
    {
        Ring ring = Ring.At(hull, z);
        // The distance is measured against Top on both sides of the ring's middle, so the result
        // is meant for the upper hull.
        float share = MathF.Abs(y - ring.Y) / ring.Top;
        // Solves a rounded rectangle for its width: half way up, 0.94 of the width is left. From
        // share 1 on, the root would have a negative base and give NaN.
        return share >= 1f ? 0f : ring.Width * MathF.Pow(1f - MathF.Pow(share, 2.7f), 1f / 2.7f);
    }

    static void Wing(MeshBuilder m)
    {
        m.OnBothSides(() =>
        {
            // The first section is at X 0, so the mirrored halves join into one wing, 7 metres
            // above the hull's roof at -2 + 13 = 11.
            m.In(shell).Foil(
                [new(new(0, WingHeight, 22), new(0, WingHeight, -9), 2.6f), new(new(40, WingHeight, 21), new(40, WingHeight, -9), 2.4f),
                    new(new(84, WingHeight + 1, 16), new(84, WingHeight + 1, -8), 1.5f),
                    new(new(105, WingHeight + 1.6f, 7), new(105, WingHeight + 1.6f, -6), 0.3f)],
                Vector3.UnitY, 12, (u, v) => shell.Colour * (0.88f + 0.2f * Noise.Layers(u * 20f, v * 6f, 2, 9)));
            m.In(red).Box(72, WingHeight + 2.3f, 4, 5.5f, 0.2f, 5.5f);
            m.In(linen).Box(72, WingHeight + 2.45f, 4, 2f, 0.2f, 2f);
            m.In(metal);
            foreach (float z in (ReadOnlySpan<float>)[14f, -3f])
                m.Post(new(9.4f, 3, z), new(34, WingHeight - 1.4f, z), 0.9f, 0.7f, 8);
            // float below each wing tip
            m.In(keel).Loft([new(14, 92, 4, 0.2f, 0.2f, 0.2f), new(9, 92, 4, 2.2f, 2.2f, 2.6f), new(-4, 92, 4, 2.2f, 2.2f, 2.2f),
                new(-13, 92, 5.4f, 0.3f, 0.3f, 0.3f)], 12, 12);
            m.In(metal).Post(new(92, 5, 5), new(90, WingHeight, 6), 0.5f, 0.5f, 6);
            m.Post(new(92, 5, -3), new(90, WingHeight, 0), 0.5f, 0.5f, 6);
            foreach (float x in (ReadOnlySpan<float>)[45f, 76f])
                Nacelle(m, x, 19.4f, 4.2f, 14f, -16f);
            // The inner engine's underside is at 30 - 5.2 = 24.8, far above the wing, so the two
            // posts below carry it. They end at 27, inside the cowl.
            Nacelle(m, 17f, 30f, 5.2f, 16f, -14f);
            m.In(metal);
            m.Post(new(17, 20, 6), new(17, 27, 3), 1.3f, 1.3f, 8);
            m.Post(new(5, 19.5f, -3), new(15, 27, -3), 1f, 1f, 8);
            foreach (float x in (ReadOnlySpan<float>)[30f, 60f])
                m.Box(x, 14.6f, 4, 0.9f, 4.4f, 4.6f, 1.3f, 1.2f);
        });
    }

    static void Nacelle(MeshBuilder m, float x, float y, float radius, float front, float back)
    {
        // The rings must run backward, so front - back has to be more than 16. Front 14 and back
        // -16 give Z 14, 11, 4, -10 and -16.
        m.In(metal).Loft([Ring.Round(front, x, y, radius * 0.45f), Ring.Round(front - 3f, x, y, radius * 0.9f), Ring.Round(front - 10f, x, y, radius),
            Ring.Round(back + 6f, x, y, radius * 0.8f), Ring.Round(back, x, y, radius * 0.34f)], 14, 16);
        // Lies 0.05 before the first ring, or the cowl's front could cover the dark mouth.
        m.In(Finish.Throat).Disc(new(x, y, front + 0.05f), Vector3.UnitZ, radius * 0.44f, 14);
        m.In(red).Loft([Ring.Round(front - 4.4f, x, y, radius * 0.99f), Ring.Round(front - 6f, x, y, radius * 1.03f)], 1, 16);
    }

    static void Tail(MeshBuilder m)
    {
        m.In(shell).Foil([new(new(0, 11, -60), new(0, 11, -86), 1.4f), new(new(0, 20, -70), new(0, 20, -86), 0.9f)], Vector3.UnitX, 6);
        m.OnBothSides(() =>
        {
            m.Foil([new(new(0, 18, -68), new(0, 18, -84), 1f), new(new(30, 18.5f, -72), new(30, 18.5f, -84), 0.5f)], Vector3.UnitY, 7);
            // The end fins run from 10 to 34 in height and cross the tailplane, which passes X 28
            // and ends at 30.
            m.In(red).Foil([new(new(28, 10, -71), new(28, 10, -86), 0.7f), new(new(28, 22, -70), new(28, 22, -87), 0.9f),
                new(new(28, 34, -77), new(28, 34, -87), 0.4f)], Vector3.UnitX, 7);
            // The action starts without choosing a finish, so red would otherwise carry over into
            // the tailplane if it runs again for the other side.
            m.In(shell);
        });
    }

    /// <summary>Parts on the roof: the bridge, a winter garden, and things that the guests have left there.</summary>
    static void Roof(MeshBuilder m)
    {
        m.House(shell, 0, 8.5f, 50, 6f, 5.5f, 9, 1, 1.5f, 0.35f);
        // Starts at 14, the roof of the house below: 8.5 + 5.5.
        m.House(shell, 0, 14, 49, 3.6f, 3, 4.4f, 1, 1f, 0.5f);
        m.House(wood, 0, 10.5f, 8, 7.4f, 6, 13, 1, 1.6f, 0.7f);
        m.In(linen);
        // The cloths' upper edges are at 13.2 + 0.8 = 14, the height of the line and of the
        // pillars' tops.
        for (int i = 0; i < 7; i++)
            m.Box(3.5f * MathF.Sin(i * 2f), 13.2f, -14.5f - i * 1.6f, 0.9f, 0.8f, 0.06f); // washing
        m.In(metal).Post(new(0, 14, -12), new(0, 14, -27), 0.08f, 0.08f, 4);
        m.Pillar(0, 10, -12, 4, 0.2f);
        m.Pillar(0, 10, -27, 4, 0.2f);
        m.Mast(46, 17, 9);
    }

    static Model Blades(float radius, int blades)
    {
        Model spinner = Kit.Make("Blades", 3f, m =>
        {
            m.In(red).Loft([Ring.Round(1f, 0, 0, 1.5f), Ring.Round(-1f, 0, 0, 1.3f), Ring.Round(-3f, 0, 0, 0.1f)], 6, 12);
            for (int i = 0; i < blades; i++)
            {
                (float sin, float cos) = MathF.SinCos(i * MathF.Tau / blades);
                // One vector points along the blade and the other across it, so a section is a
                // distance outward plus and minus half a chord. With four blades, the second
                // points straight up.
                var way = new Vector3(cos, sin, 0f);
                var across = new Vector3(-sin, cos, 0f);
                // The root begins 1 metre from the axis, inside the spinner, which hides its open
                // end.
                m.In(Finish.Plain(0.10f, 0.11f, 0.12f, 0.4f)).Foil([new(way + across * 0.7f, way - across * 0.7f, 0.2f),
                    new(way * radius * 0.6f + across * 1f, way * radius * 0.6f - across * 1f, 0.14f),
                    new(way * radius * 0.93f + across * 0.7f, way * radius * 0.93f - across * 0.7f, 0.08f)], Vector3.UnitZ, 3);
                // The tip starts with the very section that ends the dark blade, so no gap opens
                // between the colours.
                m.In(Shipyard.Yellow).Foil([new(way * radius * 0.93f + across * 0.7f, way * radius * 0.93f - across * 0.7f, 0.08f),
                    new(way * radius + across * 0.5f, way * radius - across * 0.5f, 0.05f)], Vector3.UnitZ, 3);
            }
        });
        // The blades are a named part of an otherwise empty engine, so they can be found and
        // turned without moving it.
        return new Model("Engine") { Parts = [spinner.At(Vector3.Zero, 0f, Battle.PlaneParts.Propeller)] };
    }

    /// <summary>Rack with missiles around it, ten metres below its point.</summary>
    static Model Rack() => Kit.Make("Rack", 3f, m =>
    {
        // Reaches from 0.2 above the point down to -5.4, past the top of the hoops at -10 + 5 =
        // -5, so rack and hull stay joined.
        m.In(metal).Box(0, -2.6f, 0, 0.8f, 2.8f, 3f);
        foreach (float z in (ReadOnlySpan<float>)[-3.4f, 3f])
            m.In(metal).Loft([new(z + 0.7f, 0, -10, 4.9f, 4.9f, 4.9f), new(z, 0, -10, 5f, 5f, 5f), new(z - 0.7f, 0, -10, 4.9f, 4.9f, 4.9f)], 2, 24);
        // Six missiles stand 60 degrees apart, beginning at 30. Their centres are 5.4 from the
        // axis, just outside the hoops of radius 5.
        for (int i = 0; i < 6; i++)
        {
            (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 6f);
            m.In(linen).Loft([Ring.Round(6.5f, cos * 5.4f, -10 + sin * 5.4f, 0.05f), Ring.Round(4.8f, cos * 5.4f, -10 + sin * 5.4f, 0.75f),
                Ring.Round(-5.5f, cos * 5.4f, -10 + sin * 5.4f, 0.75f), Ring.Round(-6f, cos * 5.4f, -10 + sin * 5.4f, 0.4f)], 8, 8);
            m.In(red).Loft([Ring.Round(4.4f, cos * 5.4f, -10 + sin * 5.4f, 0.8f), Ring.Round(3.6f, cos * 5.4f, -10 + sin * 5.4f, 0.8f)], 1, 8);
        }
    });

    /// <summary>
    /// The halves are models of their own below the frame, so each can turn while the frame stays
    /// still.
    /// </summary>
    static Model Port() => Kit.Make("Port", 3f, m =>
    {
        m.In(metal).Box(0, -1.4f, 0, 6.4f, 0.8f, 7f, 0.92f, 0.92f);
        m.In(Finish.Throat).Box(0, -0.5f, 0, 4.8f, 0.1f, 5.6f);
    }, Wing(-1), Wing(1));

    /// <summary>One half of a hatch. It turns around its outer edge.</summary>
    static Model Wing(int side) => Kit.Make(side < 0 ? HatchLook.Left : HatchLook.Right, 2f, m =>
    {
        // The box runs from the pivot at 0 inward to 4.8. With the pivots at 4.9 to each side, the
        // closed halves leave a gap of 0.2 in the middle.
        m.In(red).Box(-side * 2.4f, 0.2f, 0, 2.4f, 0.25f, 5.7f);
        m.In(Shipyard.Yellow).Box(-side * 2.4f, 0.5f, 0, 0.3f, 0.06f, 5f);
    }).At(new(side * 4.9f, -0.3f, 0));
}
