using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Maps;

/// <summary>Light and weather of the battles.</summary>
public static class Moods
{
    public static readonly Mood Day = new("day");

    /// <summary>Low sun: the haze is violet away from it and orange towards it.</summary>
    public static readonly Mood Dusk = new("dusk")
    {
        SunHeading = 23f,
        SunHeight = 6.6f,
        Sun = new Vector3(3.6f, 1.50f, 0.52f),
        Zenith = new Vector3(0.030f, 0.075f, 0.26f),
        Horizon = new Vector3(0.27f, 0.27f, 0.44f),
        Haze = new Vector3(0.24f, 0.23f, 0.36f),
        SunHaze = new Vector3(2.1f, 0.82f, 0.26f),
        HazeDensity = 0.000080f,
        DeepSea = new Vector3(0.003f, 0.028f, 0.058f),
        ShallowSea = new Vector3(0.04f, 0.16f, 0.20f),
        Wind = 0.9f,
        CloudCover = 0.48f,
        CloudBase = 1300f,
        CloudTop = 3600f,
        CloudShade = new Vector3(0.17f, 0.19f, 0.36f),
        Cirrus = 0.9f,
        Exposure = 1.12f,
        Saturation = 1.08f,
    };
}
