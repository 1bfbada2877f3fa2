/*
 * Holds the light, haze, sea and cloud settings that BattleMaps pairs with lands; AboveRain
 * instead goes to the Overcast of the cloudy island map, whose own mood is Rain. A property that
 * an entry leaves out keeps the default of Mood. Static fields are set in the order they are
 * written, so Rain must stay above AboveRain and Night above DesertNight, which read them. Some
 * values also decide cases elsewhere: an Exposure above 1.5 gives PlacePicture stars, and a
 * CloudCover above 0.6 dims the puffs of CloudBuilder, down to a quarter of the sunlight at Rain's
 * 0.86.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Maps;

/// <summary>Light and weather of the maps.</summary>
public static class Moods
{
    /// <summary>
    /// Sets nothing but the name, so its look comes entirely from the defaults of Mood. Changing a
    /// default there changes this mood, and also those that leave the same property out, such as
    /// Noon, which has no DeepSea, ShallowSea, Wind or CloudShade of its own.
    /// </summary>
    public static readonly Mood Day = new("day");

    /// <summary>Low sun, with violet haze that turns orange towards the sun.</summary>
    public static readonly Mood Dusk = new("dusk")
    {
        SunHeading = 23f, SunHeight = 6.6f, Sun = new(3.6f, 1.50f, 0.52f),
        Zenith = new(0.030f, 0.075f, 0.26f), Horizon = new(0.27f, 0.27f, 0.44f), Haze = new(0.24f, 0.23f, 0.36f), SunHaze = new(2.1f, 0.82f, 0.26f),
        HazeDensity = 0.000080f,
        DeepSea = new(0.003f, 0.028f, 0.058f), ShallowSea = new(0.04f, 0.16f, 0.20f), Wind = 0.9f,
        CloudCover = 0.48f, CloudBase = 1300f, CloudTop = 3600f, CloudShade = new(0.17f, 0.19f, 0.36f), Cirrus = 0.9f,
        Exposure = 1.12f, Saturation = 1.08f,
    };

    /// <summary>Night with a full moon as the sun. Everything is blue, and lamps and fires glow.</summary>
    public static readonly Mood Night = new("night")
    {
        SunHeading = -24f, SunHeight = 32f, Sun = new(0.42f, 0.52f, 0.70f),
        Zenith = new(0.008f, 0.016f, 0.045f), Horizon = new(0.040f, 0.070f, 0.130f), Haze = new(0.036f, 0.062f, 0.115f), SunHaze = new(0.16f, 0.20f, 0.28f),
        HazeDensity = 0.000070f,
        DeepSea = new(0.0015f, 0.007f, 0.018f), ShallowSea = new(0.010f, 0.045f, 0.060f), Wind = 0.8f,
        CloudCover = 0.42f, CloudBase = 1500f, CloudTop = 3600f, CloudShade = new(0.030f, 0.045f, 0.085f), Cirrus = 0.3f, CloudSeed = 21f,
        Exposure = 1.75f, Saturation = 0.95f, DarkSaturation = 0.35f,
    };

    /// <summary>Rain below an overcast sky, with rough water.</summary>
    public static readonly Mood Rain = new("rain")
    {
        SunHeading = 20f, SunHeight = 38f, Sun = new(0.85f, 0.92f, 1.0f),
        Zenith = new(0.16f, 0.21f, 0.28f), Horizon = new(0.34f, 0.41f, 0.48f), Haze = new(0.33f, 0.40f, 0.46f), SunHaze = new(0.46f, 0.52f, 0.57f),
        HazeDensity = 0.000150f,
        DeepSea = new(0.008f, 0.034f, 0.050f), ShallowSea = new(0.05f, 0.17f, 0.18f), Wind = 1.5f,
        CloudCover = 0.86f, CloudBase = 1100f, CloudTop = 3400f, CloudShade = new(0.22f, 0.27f, 0.33f), Cirrus = 0f, CloudSeed = 5f,
        Exposure = 1.05f, Saturation = 0.92f,
    };

    /// <summary>The same time of day above the clouds, out of which single towers rise.</summary>
    public static readonly Mood AboveRain = new("above the rain")
    {
        SunHeading = Rain.SunHeading, SunHeight = Rain.SunHeight, Sun = new(3.6f, 3.25f, 2.75f),
        Zenith = new(0.030f, 0.12f, 0.48f), Horizon = new(0.36f, 0.62f, 0.98f), Haze = new(0.56f, 0.72f, 0.94f), SunHaze = new(1.15f, 1.08f, 0.96f),
        HazeDensity = 0.000042f,
        CloudCover = 0.44f, CloudBase = 420f, CloudTop = 2300f, CloudShade = new(0.50f, 0.64f, 0.88f), Cirrus = 0.35f, CloudSeed = 14f, Exposure = 0.9f,
        Saturation = 1.12f,
    };

    /// <summary>Clear midday with short shadows and a deep blue sky.</summary>
    public static readonly Mood Noon = new("noon")
    {
        SunHeading = -38f, SunHeight = 47f, Sun = new(3.5f, 3.25f, 2.9f),
        Zenith = new(0.045f, 0.17f, 0.56f), Horizon = new(0.36f, 0.62f, 0.94f), Haze = new(0.42f, 0.63f, 0.86f), SunHaze = new(0.86f, 0.92f, 0.95f),
        HazeDensity = 0.000058f,
        CloudCover = 0.40f, CloudBase = 1700f, CloudTop = 4000f, Cirrus = 0.55f, CloudSeed = 33f, Exposure = 0.9f, Saturation = 1.15f,
    };

    /// <summary>Dust over the desert, which hides the distance.</summary>
    public static readonly Mood Dust = new("dust")
    {
        SunHeading = 34f, SunHeight = 29f, Sun = new(3.5f, 2.85f, 2.05f),
        Zenith = new(0.12f, 0.24f, 0.48f), Horizon = new(0.72f, 0.64f, 0.52f), Haze = new(0.62f, 0.54f, 0.43f), SunHaze = new(1.25f, 1.0f, 0.70f),
        HazeDensity = 0.000110f,
        CloudCover = 0.30f, CloudBase = 2300f, CloudTop = 4200f, CloudShade = new(0.62f, 0.60f, 0.62f), Cirrus = 0.7f, CloudSeed = 12f, Exposure = 0.88f,
        Saturation = 1.08f,
    };

    /// <summary>
    /// Copy of Night in which only the listed values are replaced, so a later change to Night's
    /// Sun, SunHeight, Zenith or Exposure shows up here too. The inherited Exposure of 1.75 is
    /// above PlacePicture's limit of 1.5, so pictures of this land get stars as well. The haze is
    /// about twice as dense as Night's: at 10000 m PlacePicture blends in 1 - exp(-10000 * 0.00015
    /// * 0.6), about 0.59 of haze, against 0.34 for Night.
    /// </summary>
    public static readonly Mood DesertNight = Night with
    {
        Name = "desert night", SunHeading = 18f, Horizon = new(0.060f, 0.070f, 0.115f), Haze = new(0.055f, 0.064f, 0.105f), HazeDensity = 0.000150f,
        CloudCover = 0.22f, CloudSeed = 40f,
    };

    /// <summary>Early sun over the water, with mist in the bays.</summary>
    public static readonly Mood Morning = new("morning")
    {
        SunHeading = 52f, SunHeight = 14f, Sun = new(3.4f, 2.35f, 1.55f),
        Zenith = new(0.07f, 0.19f, 0.50f), Horizon = new(0.46f, 0.56f, 0.76f), Haze = new(0.46f, 0.54f, 0.70f), SunHaze = new(1.45f, 1.05f, 0.72f),
        HazeDensity = 0.000090f,
        DeepSea = new(0.006f, 0.055f, 0.098f), ShallowSea = new(0.08f, 0.34f, 0.36f), Wind = 0.8f,
        CloudCover = 0.44f, CloudBase = 1500f, CloudTop = 3500f, CloudShade = new(0.42f, 0.50f, 0.72f), Cirrus = 0.8f, CloudSeed = 27f, Exposure = 1.0f,
        Saturation = 1.12f,
    };
}
