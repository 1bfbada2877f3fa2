/*
 * Turns a plane's plan and colour scheme into one RGBA picture, whose left half shows the plane
 * from above and whose right half holds fin, body and engine housing. Paint maps each pixel to a
 * place in metres and asks Above, Fin, Body or Housing for a Spot, then mixes colour, joint and
 * noise into bytes. Each of these starts from Camouflage and lays details over it, so for colours
 * the later step covers the earlier one. Joint and Hatch raise Line by maximum instead, so
 * crossing joints do not add up. Rows are painted in parallel, so the methods only read the fields
 * and write to their own Spot.
 */
using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Engine.Noise;

namespace Saltwing.Game.Models;

/// <summary>Paints the texture of a plane, with the layout of <see cref="SkinPlan"/>. Lines come from the same plan as the mesh, so hinges and panels are in
/// the right places.</summary>
/// <param name="fineness">factor for the resolution: 2 shows joints as thin as a finger, 1 is enough for small pictures</param>
sealed class PlanePainter(PlanePlan plan, PaintScheme scheme, int fineness = 1)
{
    /// <summary>
    /// Distance between two rivets along a joint, in metres.
    /// </summary>
    const float Rivet = 0.075f;

    static readonly Vector3 Ink = new(0.13f, 0.145f, 0.16f), Chalk = new(0.90f, 0.92f, 0.93f), Warning = new(0.75f, 0.16f, 0.12f),
        NightLight = new(0.80f, 0.92f, 0.55f), Yellow = new(0.93f, 0.72f, 0.18f);

    readonly int width = 2048 * fineness, height = 1024 * fineness;
    /// <summary>
    /// Metres covered by one pixel. The width holds 4 times Extent.X and the height 2 times
    /// Extent.Y, so an extent of 9.2 by 10.2 gives about 18 by 20 mm at fineness 1, and half of
    /// that at 2.
    /// </summary>
    readonly float pixel = 4f * plan.Extent.X / (2048 * fineness), pixelAlong = 2f * plan.Extent.Y / (1024 * fineness);
    /// <summary>
    /// The plan must list its body rings from nose to tail, because the first and the last one give
    /// the length here.
    /// </summary>
    readonly float nose = plan.Body[0].Z, tail = plan.Body[^1].Z;
    readonly SkinPlan places = new(plan);

    public Picture Paint()
    {
        var pixels = new byte[width * height * 4];
        // Needs no lock, as each row writes only its own range of bytes.
        Parallel.For(0, height, j =>
        {
            // Takes the middle of the pixel. Row 0 lies at the tail end, close to -Extent.Y, and z
            // grows with the row.
            float z = ((j + 0.5f) / height * 2f - 1f) * plan.Extent.Y;
            for (int i = 0; i < width; i++)
            {
                float across = (i + 0.5f) / width * 4f * plan.Extent.X;
                Spot spot;
                float x;
                if (i < width / 2)
                {
                    // The left half spans 0 to 2 Extent.X, which is shifted so that the middle of
                    // the plane lies at 0.
                    x = across - plan.Extent.X;
                    spot = Above(x, z);
                }
                else
                {
                    (x, int part) = places.Read(across - 2f * plan.Extent.X);
                    spot = part == 0 ? Fin(x, z) : part == 1 ? Body(x, z) : Housing(x, z);
                }
                // The streaks change ten times faster across than along z, so they stretch
                // lengthwise. Floor keeps the second noise constant within cells of about 0.74 by
                // 1.25 m, which gives each cell its own shade.
                float streaks = Layers(x * 9f, z * 0.9f, 4, 4), panel = Hills(MathF.Floor(x * 1.35f) * 3.7f, MathF.Floor(z * 0.8f) * 5.1f, 6);
                // A full joint leaves 38% of the colour, and the light edge is added afterwards so
                // that the joint does not darken it.
                Vector3 c = spot.Colour * (0.95f + 0.07f * streaks + 0.035f * panel) * (1f - 0.62f * spot.Line) + new Vector3(0.05f * spot.Edge);
                int k = (j * width + i) * 4;
                (pixels[k], pixels[k + 1], pixels[k + 2]) = (Byte(c.X), Byte(c.Y), Byte(c.Z));
                // the alpha channel tells how matt the paint is
                pixels[k + 3] = Byte(0.72f + 0.25f * streaks);
            }
        });
        return new Picture(width, height, pixels);
    }

    /// <summary>Colour of a pixel, darkness of the joint there, and light on the far edge of the joint.</summary>
    struct Spot
    {
        public Vector3 Colour;
        /// <summary>
        /// Both start at 0 and are only raised, up to 1.
        /// </summary>
        public float Line, Edge;
    }

    Spot Above(float x, float z)
    {
        float side = MathF.Abs(x);
        var spot = new Spot { Colour = Camouflage(x, z) };
        WingPlan wing = plan.Wing;
        // The share runs from 0 at the front edge to 1 at the back edge.
        float front = wing.Front(side), back = wing.Back(side), chord = front - back, share = (front - z) / chord;
        // The margin of 2% carries the wing's paint a little past both edges: 8 cm for a chord of
        // 4 m. The tailplane is tried only where the wing does not claim the place.
        if (side > wing.Rows[0].X && share is > -0.02f and < 1.02f)
            Wing(ref spot, x, z, side, share, chord);
        else if (plan.Tail is { } small && side > small.Rows[0].X && z < small.Front(side))
            Tailplane(ref spot, small, x, z, side);
        return spot;
    }

    void Wing(ref Spot spot, float x, float z, float side, float share, float chord)
    {
        float tip = plan.Wing.Tip, from = plan.Wing.Aileron.From, to = plan.Wing.Aileron.To;
        // The distance is taken along z, and the factor 0.8 makes this joint 1.25 times as wide in
        // that direction.
        Joint(ref spot, (share - 0.13f) * chord * 0.8f, side);
        if (share is > 0.13f and < WingPlan.Hinge)
        {
            Joint(ref spot, (share - 0.44f) * chord, side, 0.7f);
            // Six joints split the stretch from the aileron's inner end to the tip into seven
            // equal bays.
            for (int rib = 1; rib < 7; rib++)
                Joint(ref spot, side - (from + (tip - from) * rib / 7f), z, 0.8f);
            // hatches between the ribs, each with four screws
            Hatch(ref spot, side - (from + (tip - from) * 0.5f / 7f), (share - 0.3f) * chord, 0.16f, 0.11f);
            // 2.5 sevenths is the middle of the third bay, as 0.5 above is that of the first,
            // which keeps the hatches off the rib joints.
            Hatch(ref spot, side - (from + (tip - from) * 2.5f / 7f), (share - 0.58f) * chord, 0.13f, 0.2f);
        }
        else if (share > WingPlan.Hinge)
        {
            Joint(ref spot, side - (from + to) / 2f, z);
        }
        if (share < 0.03f)
            spot.Colour = scheme.Dark * 1.05f;
        float band = tip - 0.95f;
        // Adding part of z slants the stripes. The band starts 0.95 m inside the tip.
        if (side > band && side < band + scheme.Band * 1.4f)
            spot.Colour = Airmail(side - band + z * 0.55f);
        if (side > tip * 0.73f && side < tip * 0.82f && share is > 0.30f and < 0.335f)
            spot.Colour = NightLight;
        // line around the area that must not be stepped on
        float line = (share - 0.70f) * chord;
        if (side > from && side < tip - 1.1f && MathF.Abs(line) < 0.013f)
            spot.Colour = Vector3.Lerp(spot.Colour, Warning, 0.85f);
        // Letters advance towards positive x on both wings: outwards on the right, inwards on the
        // left. Without the second case the text on the left wing would be mirrored.
        float along = x > 0f ? side - from - 0.3f : tip * 0.62f - side;
        Write(ref spot, "NO STEP", along, (share - 0.665f) * -chord, 0.09f, Ink);
        Emblem(ref spot, side, z);
    }

    /// <summary>The tailplane. The player sees it all the time, so it has a dark border and a bright tip to stand out against a grey sea.</summary>
    void Tailplane(ref Spot spot, WingPlan small, float x, float z, float side)
    {
        float front = small.Front(side) - z, back = z - small.Back(side), band = small.Tip - 0.8f;
        Joint(ref spot, front - 0.35f, x, 0.8f);
        // The band is tested first, so the dark border of 9 cm stops where the stripes begin.
        if (side > band && side < band + scheme.Band * 1.4f)
            spot.Colour = Airmail(side - band + z * 0.55f);
        else if (MathF.Min(front, back) < 0.09f)
            spot.Colour = scheme.Dark;
    }

    /// <param name="around">distance from the middle of the back in metres, positive to the right</param>
    Spot Body(float around, float z)
    {
        // The distance without sign paints both flanks alike; only the camouflage, the rivets and
        // the lettering need the signed value.
        float side = MathF.Abs(around), length = nose - tail;
        var spot = new Spot { Colour = Camouflage(around, z) };
        // The rings lie between 5.1% and 90.9% of the length behind the nose, and the odd ones are
        // fainter.
        for (int ring = 1; ring < 15; ring++)
            Joint(ref spot, z - (nose - length * (ring * 0.066f - 0.015f)), around, ring % 2 == 0 ? 1f : 0.65f);
        if (z < nose * 0.86f)
        {
            // A strength of 0 makes Joint return at once, so this line exists only behind a fifth
            // of the nose's z.
            Joint(ref spot, side - 0.34f, z, z < nose * 0.2f ? 0.8f : 0f);
            Joint(ref spot, side - 0.86f, z, 0.9f);
            Joint(ref spot, side - 1.36f, z, 0.7f);
        }
        for (int i = 0; i < 7; i++)
        {
            // The sizes cycle with periods 3 and 2, so the six combinations are used up before the
            // seventh hatch repeats the first.
            float at = nose - length * (i * 0.132f + 0.15f);
            Hatch(ref spot, side - 1.1f, z - at, 0.12f + 0.05f * (i % 3), 0.2f + 0.07f * (i % 2));
        }
        // louvres over the engines
        if (side is > 0.42f and < 0.78f && z is > -2.6f and < -1.7f)
            spot.Colour = Vector3.Lerp(spot.Colour, Ink * 0.5f, z * 9f - MathF.Floor(z * 9f) < 0.5f ? 0.9f : 0.1f);
        if (z > nose * 0.87f)
            spot.Colour = scheme.Radome;
        else if (z > plan.Canopy[0].Z - 0.1f && side < 0.3f)
            spot.Colour = Ink; // dark, against glare
        // The cockpit comes after the lettering and covers it where they meet. Soot is mixed in
        // last, over both, but leaves Line alone, so joints still show through it.
        Lettering(ref spot, around, z);
        Cockpit(ref spot, side, z);
        // soot of the engines
        float soot = Step(tail * 0.45f, tail * 0.85f, z) * 0.45f;
        // With the tail at z = -8.8, soot starts at -3.96 and reaches its full weight of 0.45 at
        // -7.48, before the noise breaks it up.
        spot.Colour = Vector3.Lerp(spot.Colour, new Vector3(0.25f, 0.235f, 0.22f), soot * (0.5f + 0.5f * Hills(side * 7f, z * 0.8f, 3)));
        return spot;
    }

    void Lettering(ref Spot spot, float around, float z)
    {
        Ring[] glass = plan.Canopy;
        // Needs at least three canopy rings; the third is the reference for the texts and the
        // arrow.
        float side = MathF.Abs(around), seat = glass[2].Z;
        // text runs to the tail on the left side and to the nose on the right side, so that both can be read from outside
        float Along(float from, float text) => around < 0f ? from - z : z - from + text;
        // The second argument of Along is the length of the text, with 0.9 as the letter step of
        // Stencil: 8 * 0.9 * 0.17 = 1.224 m. The right side starts that much further back, so both
        // sides cover the same stretch of z.
        Write(ref spot, "SALTWING", Along(seat + 1.4f, 8 * 0.9f * 0.17f), 0.94f - side, 0.17f, Ink);
        Write(ref spot, "7", Along(seat - 0.9f, 0.34f), 1.36f - side, 0.36f, Ink);
        Write(ref spot, "RESCUE", Along(seat - 0.05f, 6 * 0.9f * 0.075f), 1.02f - side, 0.075f, Warning);
        // yellow arrow to the handle of the canopy
        float ahead = MathF.Abs(z - seat - 0.12f), down = side - 0.93f;
        // The triangle has its point at 0.93 m from the middle of the back and widens to about 16
        // cm at its base.
        if (down is > 0f and < 0.13f && ahead < down * 0.62f)
            spot.Colour = Yellow;
        // small labels beside a hatch
        for (int i = 0; i < 5; i++)
        {
            float at = z - (nose - (nose - tail) * (i * 0.132f + 0.19f)), row = (side - 1.0f) / 0.034f;
            // Three rows of 3.4 cm are inked over half their height, and noise along z cuts them
            // into dashes that pass for print. At side 1.05 the row is 1.47, so its fraction 0.47
            // is inked.
            if (row is > 0f and < 3f && at is > 0f and < 0.34f && row - MathF.Floor(row) < 0.5f && Hills(z * 55f, MathF.Floor(row) * 7f, 9) > 0.4f)
                spot.Colour = Vector3.Lerp(spot.Colour, Ink, 0.75f);
        }
    }

    /// <summary>The part below the canopy: a sill, and the dark cockpit.</summary>
    void Cockpit(ref Spot spot, float side, float z)
    {
        Ring[] glass = plan.Canopy;
        if (z > glass[0].Z || z < glass[^1].Z)
            return;
        float half = Ring.At(glass, z).Width;
        // With a half width of 0.5 m the dark inside reaches to 0.40 and the lighter sill to 0.52,
        // slightly beyond the glass.
        if (side < half * 1.04f)
            spot.Colour = side > half * 0.8f ? Ink * 1.5f : Ink * 0.42f;
    }

    Spot Housing(float around, float z)
    {
        var spot = new Spot { Colour = Camouflage(around + 2f, z) };
        // The first ring of the first pod is the mouth; a plane without pods measures from the
        // nose.
        float mouth = plan.Pods.Length > 0 ? plan.Pods[0].Rings[0].Z : nose;
        for (int ring = 1; ring < 9; ring++)
            Joint(ref spot, z - (mouth - ring * 1.08f), around, ring % 2 == 0 ? 0.9f : 0.6f);
        foreach (float line in (ReadOnlySpan<float>)[-1.5f, 0.25f, 0.8f, 1.45f])
            Joint(ref spot, around - line, z, 0.8f);
        Hatch(ref spot, around - 1.12f, z - mouth + 2.5f, 0.17f, 0.3f);
        Hatch(ref spot, around - 1.12f, z - mouth + 4.6f, 0.14f, 0.22f);
        // warning stripe in front of the air intake
        if (z > mouth - 0.62f && z < mouth - 0.5f)
            spot.Colour = Vector3.Lerp(spot.Colour, Warning, 0.85f);
        return spot;
    }

    /// <summary>Emblem on both wings: a ring with a bird's wing.</summary>
    void Emblem(ref Spot spot, float side, float z)
    {
        float x = side - plan.Wing.Tip * 0.55f, y = z - plan.Wing.Front(side) + (plan.Wing.Front(side) - plan.Wing.Back(side)) * 0.47f;
        // Fades from 0 at the rim to 1 one pixel further in, which smooths the outline.
        float radius = MathF.Sqrt(x * x + y * y), inside = Smooth.Clamp01((0.58f - radius) / pixel);
        if (inside <= 0f)
            return;
        float wing = MathF.Abs(x) + y;
        // Places with equal |x| + y form a chevron pointing forward, so the range gives a pair of
        // swept wings inside the bright outer ring.
        bool bright = radius > 0.5f || (radius < 0.42f && wing is > -0.08f and < 0.20f);
        spot.Colour = Vector3.Lerp(spot.Colour, bright ? scheme.Accent : new Vector3(0.10f, 0.13f, 0.17f), inside * 0.9f);
    }

    Spot Fin(float height, float z)
    {
        var spot = new Spot { Colour = Camouflage(height + 4.1f, z) };
        // A plan without a fin still gets plain camouflage here.
        if (plan.Fin is not { } fin)
            return spot;
        (float front, float back) = fin.At(height);
        // The hinge constant counts from the front edge, so its remainder is measured from the
        // back.
        float hinge = back + (1f - FinPlan.Hinge) * (front - back), top = fin.Top;
        Joint(ref spot, z - hinge, height);
        Joint(ref spot, height - top * 0.19f, z, 0.8f);
        Joint(ref spot, z - (hinge + front) / 2f, height, z > hinge ? 0.6f : 0f);
        if (z > hinge)
            Joint(ref spot, height - top * 0.52f, z, 0.7f);
        float band = top * 0.80f;
        if (height > band + scheme.Band * 1.2f)
            spot.Colour = scheme.Dark;
        else if (height > band)
            spot.Colour = Airmail(height - band + z * 0.9f);
        Write(ref spot, "7", front - 0.62f - z, height - top * 0.42f, 0.62f, Ink);
        return spot;
    }

    /// <summary>Stripes of an airmail envelope, because this air force is a post office.</summary>
    Vector3 Airmail(float along)
    {
        // Floor keeps the place within 0 to 1 for negative distances too, so the stripes repeat
        // every 0.42 m on both sides of the start.
        float place = along / 0.42f - MathF.Floor(along / 0.42f);
        return place < 0.28f ? Warning : place is > 0.5f and < 0.78f ? scheme.Accent * 0.94f : Chalk;
    }

    /// <summary>Angular patches between diagonal stripes of two directions, in similar colours.</summary>
    Vector3 Camouflage(float x, float z)
    {
        // Two slanted coordinates. The pattern number shifts them in opposite directions, so
        // schemes differ in how the stripes cross.
        float a = 0.75f * x + 0.66f * z + scheme.Pattern, b = -0.62f * x + 0.78f * z - scheme.Pattern;
        // Wave spreads evenly over 0 to 1, so a limit of 0.36 covers 36% of each period. Places in
        // both sets become deep, in one set middle, and in none light.
        bool light = Wave(a + 1.2f, 7.4f) < 0.36f * scheme.Patches && Wave(b + 0.5f, 5.2f) < 0.62f, dark = Wave(b - 1.1f, 8.6f) < 0.30f * scheme.Patches;
        Vector3 middle = Vector3.Lerp(scheme.Light, scheme.Middle, 0.6f), deep = Vector3.Lerp(scheme.Light, scheme.Dark, 0.62f);
        return (dark ? light ? deep : middle : light ? middle : scheme.Light) * 0.9f;
    }

    /// <summary>
    /// Triangle wave, 0 at multiples of the period and 1 halfway: with period 8, x = 2 gives 0.5
    /// and x = 4 gives 1.
    /// </summary>
    static float Wave(float x, float period) => MathF.Abs(x / period - MathF.Floor(x / period + 0.5f)) * 2f;

    void Write(ref Spot spot, string text, float x, float y, float size, Vector3 colour)
    {
        // The box spares most pixels the search through the strokes. Its margin of 0.1 must stay
        // above the stroke's half thickness of 0.085, or the letters are cut off.
        if (x > 0f && y > -0.1f * size && y < 1.1f * size && x < text.Length * size)
            spot.Colour = Vector3.Lerp(spot.Colour, colour, 0.88f * Stencil.At(text, x / size, y / size, 0.085f, pixelAlong / size));
    }

    /// <summary>Thin line with a light edge and rivets beside it.</summary>
    void Joint(ref Spot spot, float distance, float along, float strength = 1f)
    {
        float away = MathF.Abs(distance);
        // The limit must stay beyond the rivets, which reach to about 49 mm from the joint.
        if (away > 0.06f || strength <= 0f)
            return;
        // Full darkness up to 6 mm from the middle, then a fade over one pixel.
        float line = Smooth.Clamp01((0.006f + pixelAlong - away) / pixelAlong);
        spot.Line = MathF.Max(spot.Line, strength * line);
        if (distance > 0f && fineness > 1)
            spot.Edge = MathF.Max(spot.Edge, strength * Smooth.Clamp01(1f - MathF.Abs(away - 0.018f) / pixelAlong));
        // The turn is the offset from the nearest rivet in spacings. Since the distance has lost
        // its sign, rivets of 11 mm radius appear 38 mm from the joint on both sides.
        float turn = along / Rivet - MathF.Floor(along / Rivet) - 0.5f, x = away - 0.038f;
        if (fineness > 1 && x * x + turn * turn * Rivet * Rivet < 0.00012f)
            spot.Line = MathF.Max(spot.Line, 0.3f * strength);
    }

    void Hatch(ref Spot spot, float x, float z, float halfWidth, float halfLength)
    {
        // Negative inside the hatch, 0 on its outline and positive outside.
        float away = MathF.Max(MathF.Abs(x) - halfWidth, MathF.Abs(z) - halfLength);
        if (away > 0.02f)
            return;
        spot.Line = MathF.Max(spot.Line, 0.85f * Smooth.Clamp01((0.005f + pixelAlong - MathF.Abs(away)) / pixelAlong));
        if (away < 0f)
            spot.Colour *= 0.97f;
        // Absolute values fold the four corners into one, so one test draws all four screws, 35 mm
        // in from the edges.
        float cx = MathF.Abs(x) - halfWidth + 0.035f, cz = MathF.Abs(z) - halfLength + 0.035f;
        if (fineness > 1 && cx * cx + cz * cz < 0.0002f)
            spot.Line = MathF.Max(spot.Line, 0.55f);
    }

    /// <summary>
    /// Clamps first, because a cast of a value beyond 255 would not give full brightness.
    /// </summary>
    static byte Byte(float c) => (byte)(255f * Smooth.Clamp01(c));
}
