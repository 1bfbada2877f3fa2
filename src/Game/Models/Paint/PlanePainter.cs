using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Engine.Noise;

namespace Saltwing.Game.Models;

/// <summary>Paints a plane's skin: the left half from above, the right half a fin from its side. Lines follow the same
/// plan as the mesh, so hinges and panels lie where they belong.</summary>
sealed class PlanePainter(PlanePlan plan, PaintScheme scheme)
{
    const int Width = 2048, Height = 1024;

    static readonly Vector3 Ink = new(0.16f, 0.18f, 0.20f), Chalk = new(0.90f, 0.92f, 0.93f), Warning = new(0.75f, 0.22f, 0.17f), NightLight = new(0.80f, 0.92f, 0.55f);

    readonly float pixel = 4f * plan.Extent.X / Width;
    readonly float nose = plan.Body[0].Z, tail = plan.Body[^1].Z;

    public Picture Paint()
    {
        var pixels = new byte[Width * Height * 4];
        Parallel.For(0, Height, j =>
        {
            float z = ((j + 0.5f) / Height * 2f - 1f) * plan.Extent.Y;
            for (int i = 0; i < Width; i++)
            {
                float across = (i + 0.5f) / Width * 4f * plan.Extent.X;
                bool onFin = i >= Width / 2;
                Spot spot = onFin ? Fin(across - 2f * plan.Extent.X - 0.3f, z) : Above(across - plan.Extent.X, z);
                float x = onFin ? across : across - plan.Extent.X;
                float streaks = Layers(x * 9f, z * 0.9f, 4, 4), panel = Hills(MathF.Floor(x * 1.35f) * 3.7f, MathF.Floor(z * 0.8f) * 5.1f, 6);
                Vector3 c = spot.Colour * (0.93f + 0.10f * streaks + 0.05f * panel) * (1f - 0.52f * spot.Line);
                int k = (j * Width + i) * 4;
                (pixels[k], pixels[k + 1], pixels[k + 2]) = (Byte(c.X), Byte(c.Y), Byte(c.Z));
                // the cover tells how matt the paint is
                pixels[k + 3] = Byte(0.72f + 0.25f * streaks);
            }
        });
        return new Picture(Width, Height, pixels);
    }

    /// <summary>A colour and how strongly a joint darkens it.</summary>
    struct Spot
    {
        public Vector3 Colour;
        public float Line;
    }

    Spot Above(float x, float z)
    {
        float side = MathF.Abs(x);
        var spot = new Spot { Colour = Camouflage(x, z) };
        WingPlan wing = plan.Wing;
        float front = wing.Front(side), back = wing.Back(side), chord = front - back, share = (front - z) / chord;
        bool onWing = side > wing.Rows[0].X + 0.9f && share is > -0.02f and < 1.02f;
        if (onWing)
            Wing(ref spot, side, share, chord);
        else if (plan.Tail is { } small && side > small.Rows[0].X && z < small.Front(side))
            Joint(ref spot, small.Front(side) - z - 0.35f, 0.015f, 0.8f);
        else
            Body(ref spot, side, z);
        Markings(ref spot, side, z, share, onWing);
        return spot;
    }

    void Wing(ref Spot spot, float side, float share, float chord)
    {
        float tip = plan.Wing.Tip, from = plan.Wing.Aileron.From, to = plan.Wing.Aileron.To;
        Joint(ref spot, (share - 0.13f) * chord * 0.8f, 0.018f);
        if (share is > 0.13f and < WingPlan.Hinge)
        {
            Joint(ref spot, (share - 0.44f) * chord, 0.012f, 0.6f);
            for (int rib = 1; rib < 5; rib++)
                Joint(ref spot, side - (from + (tip - from) * rib / 5f), 0.012f, 0.75f);
        }
        else if (share > WingPlan.Hinge)
        {
            Joint(ref spot, side - (from + to) / 2f, 0.02f);
        }
        if (share < 0.035f)
            spot.Colour = scheme.Dark * 1.05f;
        float band = tip - 0.87f;
        if (side > band && side < band + scheme.Band)
            spot.Colour = scheme.Accent * 0.94f;
        else if (side > band + scheme.Band + 0.05f && side < band + scheme.Band + 0.13f)
            spot.Colour = Chalk;
    }

    void Body(ref Spot spot, float side, float z)
    {
        float length = nose - tail;
        for (int ring = 1; ring < 9; ring++)
        {
            float at = nose - length * (ring * 0.112f - 0.045f);
            Joint(ref spot, z - at + side * (at > 0f ? 0.12f : -0.12f), 0.014f, 0.8f);
        }
        if (z < nose * 0.25f)
            Joint(ref spot, side - 0.52f, 0.013f, 0.75f);
        if (z < nose * 0.16f && z > tail * 0.8f)
            Joint(ref spot, side - 1.05f, 0.013f, 0.7f);
        if (z > nose * 0.25f && z < nose * 0.73f)
            Joint(ref spot, side - 0.62f, 0.012f, 0.6f);
        if (z > nose * 0.87f)
            spot.Colour = scheme.Radome;
        else if (z > nose * 0.67f && side < 0.22f)
            spot.Colour = Ink * 0.95f; // no glare for the pilot
    }

    void Markings(ref Spot spot, float side, float z, float share, bool onWing)
    {
        // louvres over the engines, a strip of dark along the spine
        if (side is > 0.62f and < 1.22f && z is > -2.2f and < -1.2f)
            spot.Colour = Vector3.Lerp(spot.Colour, Ink * 0.5f, z * 7.5f - MathF.Floor(z * 7.5f) < 0.55f ? 0.9f : 0.15f);
        if (side < 0.07f && z < 1.2f && z > tail * 0.75f)
            spot.Colour = Vector3.Lerp(spot.Colour, scheme.Dark, 0.8f);
        float tip = plan.Wing.Tip;
        if (onWing && side > tip * 0.73f && side < tip * 0.82f && share is > 0.30f and < 0.335f)
            spot.Colour = NightLight;
        if (onWing && side > tip * 0.36f && side < tip * 0.45f && share is > 0.695f and < 0.72f)
            spot.Colour = Warning;
        Emblem(ref spot, side, z);
        // soot of the engines
        float soot = Step(tail * 0.5f, tail * 0.85f, z) * Step(1.9f, 1.2f, side) * 0.5f;
        spot.Colour = Vector3.Lerp(spot.Colour, new Vector3(0.25f, 0.235f, 0.22f), soot * (0.5f + 0.5f * Hills(side * 7f, z * 0.8f, 3)));
    }

    /// <summary>A ring with a bird's wing in it, on both wings.</summary>
    void Emblem(ref Spot spot, float side, float z)
    {
        float x = side - plan.Wing.Tip * 0.55f, y = z - plan.Wing.Front(side) + (plan.Wing.Front(side) - plan.Wing.Back(side)) * 0.47f;
        float radius = MathF.Sqrt(x * x + y * y), inside = Smooth.Clamp01((0.58f - radius) / pixel);
        if (inside <= 0f)
            return;
        float wing = MathF.Abs(x) + y;
        bool bright = radius > 0.47f || (radius < 0.42f && wing is > -0.08f and < 0.20f);
        spot.Colour = Vector3.Lerp(spot.Colour, bright ? scheme.Accent : new Vector3(0.10f, 0.13f, 0.17f), inside * 0.95f);
    }

    Spot Fin(float height, float z)
    {
        var spot = new Spot { Colour = Camouflage(height + 4.1f, z) };
        if (plan.Fin is not { } fin)
            return spot;
        (float front, float back) = fin.At(height);
        float hinge = back + (1f - FinPlan.Hinge) * (front - back), top = fin.Top;
        Joint(ref spot, z - hinge, 0.02f);
        Joint(ref spot, height - top * 0.19f, 0.014f, 0.7f);
        if (z > hinge)
            Joint(ref spot, height - top * 0.59f, 0.012f, 0.6f);
        if (height > top * 0.83f)
            spot.Colour = scheme.Dark;
        else if (height > top * 0.83f - scheme.Band * 1.25f)
            spot.Colour = scheme.Accent * 0.95f;
        else if (height > top * 0.79f - scheme.Band * 1.25f && height < top * 0.81f - scheme.Band * 1.25f)
            spot.Colour = Chalk;
        return spot;
    }

    /// <summary>Angular patches where slanted stripes of two directions meet.</summary>
    Vector3 Camouflage(float x, float z)
    {
        float a = 0.75f * x + 0.66f * z + scheme.Pattern, b = -0.62f * x + 0.78f * z - scheme.Pattern;
        bool light = Wave(a + 1.2f, 7.4f) < 0.36f * scheme.Patches && Wave(b + 0.5f, 5.2f) < 0.62f, dark = Wave(b - 1.1f, 8.6f) < 0.30f * scheme.Patches;
        return dark ? light ? scheme.Dark : scheme.Middle : light ? scheme.Middle : scheme.Light;
    }

    static float Wave(float x, float period) => MathF.Abs(x / period - MathF.Floor(x / period + 0.5f)) * 2f;

    void Joint(ref Spot spot, float distance, float width, float strength = 1f) =>
        spot.Line = MathF.Max(spot.Line, strength * Smooth.Clamp01((width + pixel - MathF.Abs(distance)) / pixel * 0.7f));

    static byte Byte(float c) => (byte)(255f * Smooth.Clamp01(c));
}
