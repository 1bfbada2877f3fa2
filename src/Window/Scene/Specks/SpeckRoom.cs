using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Fits specks into what is around them: the eye that flies into smoke, blasts that shine on it, ground and hulls that
/// would cut it.</summary>
readonly struct SpeckRoom(TerrainSurface? ground, float sea, List<Flash> flashes)
{
    /// <summary>Smoke and clouds fade where the eye flies into them, between these shares of their size: grey from edge to edge would
    /// tell nothing, and is what costs most. Inside a cloud the haze takes over.</summary>
    const float SmokeGone = 0.8f, SmokeWhole = 2.6f, CloudGone = 0.15f, CloudWhole = 1.15f;

    /// <summary>Share of its size over which smoke fades into the ground.</summary>
    const float GroundFade = 0.45f;

    /// <summary>By this share of their size, smoke and lights are drawn nearer to the eye than they are, but never by more than that
    /// share of the way: smoke stands before hulls and walls, and a glow happens in the eye.</summary>
    const float SmokeNearer = 0.35f, MostSmoke = 0.4f, GlowNearer = 1.2f, MostGlow = 0.9f;

    /// <summary>Leaves a little air between a glow and the waves.</summary>
    const float Clear = 0.98f;

    /// <summary>Flat things lie so far above the ground, in shares of their distance.</summary>
    const float Lift = 0.004f;

    /// <summary>Nearer ones are not seen at all, in metres from the eye.</summary>
    public static float Nearest(in Speck speck) => speck.Shape switch
    {
        SpeckShape.Smoke => speck.Size * SmokeGone,
        SpeckShape.Cloud => speck.Size * CloudGone,
        _ => 0f,
    };

    /// <summary>How deep in the picture it is sorted.</summary>
    public static float Layer(in Speck speck, float depth) => speck.Shape == SpeckShape.Glow ? depth - speck.Size * GlowNearer : depth;

    /// <returns>false when nothing is left to see</returns>
    public bool Fit(ref Speck speck, float depth, Vector3 eye)
    {
        switch (speck.Shape)
        {
            case SpeckShape.Cloud:
                speck.Cover *= Smooth.InverseLerp(CloudGone, CloudWhole, depth / speck.Size);
                return speck.Cover > 0f;
            case SpeckShape.Smoke:
                speck.Cover *= Smooth.InverseLerp(SmokeGone, SmokeWhole, depth / speck.Size);
                Light(ref speck);
                Approach(ref speck, eye, SmokeNearer, MostSmoke);
                return speck.Cover > 0f;
            case SpeckShape.Flat:
                Light(ref speck);
                return true;
            case SpeckShape.Glow:
                Approach(ref speck, eye, GlowNearer, MostGlow);
                return true;
            default:
                return true;
        }
    }

    /// <summary>Tells each corner how high it is above sea or land; flat ones are laid down there.</summary>
    public void Settle(in Speck speck, Span<Vertex> corners, Vector3 eye)
    {
        if (speck.Shape == SpeckShape.Glow)
        {
            Raise(corners, HeightAt(speck.Position), eye);
            return;
        }
        bool flat = speck.Shape == SpeckShape.Flat;
        if (!flat && speck.Shape != SpeckShape.Smoke)
            return;
        float reach = speck.Size * 1.5f * MathF.Max(1f, speck.Long);
        if (!flat && speck.Position.Y - reach > HeightAt(speck.Position) + reach)
            return;
        foreach (ref Vertex corner in corners)
        {
            float height = HeightAt(corner.Position);
            if (flat)
                corner.Position.Y = height + Lift * Vector3.Distance(corner.Position, eye);
            else
                corner.Surface = corner.Surface with { Painted = (corner.Position.Y - height) / (speck.Size * GroundFade) };
        }
    }

    /// <summary>Sea or land would cut a glow off in a straight line: it comes nearer to the eye until its foot stands on them, and looks
    /// the same.</summary>
    static void Raise(Span<Vertex> corners, float ground, Vector3 eye)
    {
        float lowest = eye.Y;
        foreach (ref readonly Vertex corner in corners)
            lowest = MathF.Min(lowest, corner.Position.Y);
        if (lowest >= ground || eye.Y <= ground)
            return;
        float share = MathF.Max((eye.Y - ground) / (eye.Y - lowest) * Clear, 1f - MostGlow);
        foreach (ref Vertex corner in corners)
            corner.Position = Vector3.Lerp(eye, corner.Position, share);
    }

    void Light(ref Speck speck)
    {
        foreach (Flash flash in flashes)
            speck.Glow += flash.At(speck.Position);
    }

    /// <summary>Looks the same from here, but stands before what it surrounds.</summary>
    static void Approach(ref Speck speck, Vector3 eye, float nearer, float most)
    {
        Vector3 look = speck.Position - eye;
        float share = MathF.Min(nearer * speck.Size / look.Length(), most);
        speck.Position -= look * share;
        speck.Size *= 1f - share;
    }

    float HeightAt(Vector3 place) => ground is null ? sea : MathF.Max(sea, ground.HeightAt(place.X, place.Z));
}
