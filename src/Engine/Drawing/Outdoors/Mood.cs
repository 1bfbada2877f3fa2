using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Light and weather of a scene. Sky, sea, land and all materials read the same record, so they always match. Colours are light values and
/// may exceed 1.</summary>
public sealed record Mood(string Name)
{
    /// <summary>Direction of the sun in degrees, from straight ahead (z) to the right; its height is the angle above the horizon.</summary>
    public float SunHeading { get; init; } = 31f;

    public float SunHeight { get; init; } = 24f;

    public Vector3 Sun { get; init; } = new(3.3f, 2.95f, 2.45f);

    public Vector3 Zenith { get; init; } = new(0.055f, 0.20f, 0.62f);

    public Vector3 Horizon { get; init; } = new(0.34f, 0.62f, 0.98f);

    public Vector3 Haze { get; init; } = new(0.40f, 0.64f, 0.90f);

    /// <summary>Colour of the haze in front of the sun.</summary>
    public Vector3 SunHaze { get; init; } = new(1.05f, 1.0f, 0.92f);

    /// <summary>Haze density of practically clear air; never 0, because code divides by it.</summary>
    public const float Clearest = 1e-9f;

    /// <summary>Share of the light that one metre of haze absorbs.</summary>
    public float HazeDensity { get; init; } = 0.000062f;

    public Vector3 DeepSea { get; init; } = new(0.004f, 0.070f, 0.135f);

    public Vector3 ShallowSea { get; init; } = new(0.10f, 0.46f, 0.44f);

    /// <summary>Steepness of the waves; 1 is a fresh breeze.</summary>
    public float Wind { get; init; } = 1f;

    /// <summary>Share of the sky covered by clouds: 0 is clear, 1 is overcast.</summary>
    public float CloudCover { get; init; } = 0.47f;

    public float CloudBase { get; init; } = 1250f;

    public float CloudTop { get; init; } = 3900f;

    public Vector3 CloudShade { get; init; } = new(0.52f, 0.68f, 0.92f);

    /// <summary>Amount of thin, high ice clouds.</summary>
    public float Cirrus { get; init; } = 0.40f;

    public float CloudSeed { get; init; } = 8f;

    public float Exposure { get; init; } = 0.95f;

    public float Saturation { get; init; } = 1.17f;

    /// <summary>Share of the saturation that remains in dark areas. At night it is low, because eyes see no colours in the dark.</summary>
    public float DarkSaturation { get; init; } = 1f;

    /// <summary>Contrast of the finished picture: darkens shadows and brightens lights.</summary>
    public float Contrast { get; init; } = 0.38f;

    /// <summary>Blends light and haze of two moods. Sun and clouds keep the positions of the first.</summary>
    public static Mood Between(Mood one, Mood other, float share) => one with
    {
        Sun = Vector3.Lerp(one.Sun, other.Sun, share),
        Zenith = Vector3.Lerp(one.Zenith, other.Zenith, share),
        Horizon = Vector3.Lerp(one.Horizon, other.Horizon, share),
        Haze = Vector3.Lerp(one.Haze, other.Haze, share),
        SunHaze = Vector3.Lerp(one.SunHaze, other.SunHaze, share),
        CloudShade = Vector3.Lerp(one.CloudShade, other.CloudShade, share),
        HazeDensity = Smooth.Lerp(one.HazeDensity, other.HazeDensity, share),
        Exposure = Smooth.Lerp(one.Exposure, other.Exposure, share),
        Saturation = Smooth.Lerp(one.Saturation, other.Saturation, share),
        DarkSaturation = Smooth.Lerp(one.DarkSaturation, other.DarkSaturation, share),
    };

    /// <summary>Unit vector towards the sun.</summary>
    public Vector3 SunDirection
    {
        get
        {
            float heading = SunHeading * Space.ToRadians, height = SunHeight * Space.ToRadians;
            return new Vector3(MathF.Sin(heading) * MathF.Cos(height), MathF.Sin(height), MathF.Cos(heading) * MathF.Cos(height));
        }
    }
}
