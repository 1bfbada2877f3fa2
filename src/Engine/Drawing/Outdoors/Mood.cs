using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Light and weather of a place. Sky, sea, land and every material read the same record, so they always fit.
/// Colours are light, not paint: they may go beyond 1.</summary>
public sealed record Mood(string Name)
{
    /// <summary>Degrees from straight ahead (z) to the right, and above the horizon.</summary>
    public float SunHeading { get; init; } = 31f;

    public float SunHeight { get; init; } = 24f;

    public Vector3 Sun { get; init; } = new(3.3f, 2.95f, 2.45f);

    public Vector3 Zenith { get; init; } = new(0.055f, 0.20f, 0.62f);

    public Vector3 Horizon { get; init; } = new(0.34f, 0.62f, 0.98f);

    public Vector3 Haze { get; init; } = new(0.40f, 0.64f, 0.90f);

    /// <summary>The haze in front of the sun.</summary>
    public Vector3 SunHaze { get; init; } = new(1.05f, 1.0f, 0.92f);

    /// <summary>As good as no haze at all.</summary>
    public const float Clearest = 1e-9f;

    /// <summary>Share of what is behind it that one metre of haze swallows.</summary>
    public float HazeDensity { get; init; } = 0.000062f;

    public Vector3 DeepSea { get; init; } = new(0.004f, 0.070f, 0.135f);

    public Vector3 ShallowSea { get; init; } = new(0.10f, 0.46f, 0.44f);

    /// <summary>Steepness of the waves; 1 is a fresh breeze.</summary>
    public float Wind { get; init; } = 1f;

    /// <summary>0: clear, 1: overcast.</summary>
    public float CloudCover { get; init; } = 0.47f;

    public float CloudBase { get; init; } = 1250f;

    public float CloudTop { get; init; } = 3900f;

    public Vector3 CloudShade { get; init; } = new(0.52f, 0.68f, 0.92f);

    /// <summary>High streaks of ice above the clouds.</summary>
    public float Cirrus { get; init; } = 0.40f;

    public float CloudSeed { get; init; } = 8f;

    public float Exposure { get; init; } = 0.95f;

    public float Saturation { get; init; } = 1.17f;

    /// <summary>How much of it is left where it is dark: eyes that are used to the night see no colours there.</summary>
    public float DarkSaturation { get; init; } = 1f;

    /// <summary>Deepens darks and lifts lights of the finished picture.</summary>
    public float Contrast { get; init; } = 0.38f;

    /// <summary>Light and haze on the way from one mood to another; sun and clouds stay where the first has them.</summary>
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
