using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Adapts specks to their surroundings: the camera inside smoke, the light of explosions, and the ground and hulls that would cut them.</summary>
/// <param name="mirrored">true for the picture in a mirror</param>
readonly struct SpeckRoom(TerrainSurface? ground, float sea, List<Flash> flashes, bool mirrored)
{
    /// <summary>Distances from the camera at which smoke and clouds begin to be visible and at which they are fully visible, relative to their size.
    /// Close to the camera they would cover the picture in grey and take the most time. Inside a cloud, haze takes their place.</summary>
    const float SmokeGone = 0.8f, SmokeWhole = 2.6f, CloudGone = 0.15f, CloudWhole = 1.15f;

    /// <summary>Height over the ground in which smoke fades, relative to its size.</summary>
    const float GroundFade = 0.45f;

    /// <summary>Distances by which smoke and lights are drawn nearer to the camera, relative to their size, and the greatest share of the way to the
    /// camera. This keeps hulls and walls from cutting through them.</summary>
    const float SmokeNearer = 0.35f, MostSmoke = 0.4f, GlowNearer = 1.2f, MostGlow = 0.9f;

    /// <summary>Slightly less than the full way, so that a glow does not touch the waves.</summary>
    const float Clear = 0.98f;

    /// <summary>Height of flat specks above the ground, relative to their distance.</summary>
    const float Lift = 0.004f;

    /// <summary>Distance from the camera in metres below which a speck is invisible.</summary>
    public static float Nearest(in Speck speck) => speck.Shape switch
    {
        SpeckShape.Smoke => speck.Size * SmokeGone,
        SpeckShape.Cloud => speck.Size * CloudGone,
        _ => 0f,
    };

    /// <summary>Depth by which a speck is sorted.</summary>
    public static float Layer(in Speck speck, float depth) => speck.Shape == SpeckShape.Glow ? depth - speck.Size * GlowNearer : depth;

    /// <returns>false when the speck is invisible</returns>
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

    /// <summary>Sets the height above sea or land for each corner. Flat specks are placed on the ground.</summary>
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

    /// <summary>Moves a glow towards the camera until its lower edge is above sea or land, which would otherwise cut it off in a straight line. It is
    /// scaled, so it looks the same.</summary>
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

    /// <summary>Moves a speck towards the camera and scales it, so that it looks the same but is in front of the objects that it surrounds. In a mirror it
    /// would get behind the surface and disappear.</summary>
    void Approach(ref Speck speck, Vector3 eye, float nearer, float most)
    {
        if (mirrored)
            return;
        Vector3 look = speck.Position - eye;
        float share = MathF.Min(nearer * speck.Size / look.Length(), most);
        speck.Position -= look * share;
        speck.Size *= 1f - share;
    }

    float HeightAt(Vector3 place) => ground is null ? sea : MathF.Max(sea, ground.HeightAt(place.X, place.Z));
}
