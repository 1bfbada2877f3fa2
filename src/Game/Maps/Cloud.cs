using Saltwing.Engine;

namespace Saltwing.Game.Maps;

/// <summary>Cloud with its middle and half its length. Wet clouds leave drops on the lens.</summary>
public readonly record struct Cloud(float X, float Y, float Z, float Radius, CloudCrashTrigger.CloudType Type = CloudCrashTrigger.CloudType.WaterCloud)
{
    const int Tries = 22;
    const float Reach = 7200f, Low = 1000f, High = 2100f;

    /// <summary>Spreads dry clouds over a whole map, in loose bands that depend on the seed.</summary>
    public static IEnumerable<Cloud> Scatter(int seed)
    {
        for (int i = 0; i < Tries; i++)
        {
            float x = (Noise.Random(i, 1, seed) * 2f - 1f) * Reach, z = (Noise.Random(i, 2, seed) * 2f - 1f) * Reach;
            if (Noise.Hills(x / 3000f + 9f, z / 3000f, seed) > 0.45f)
                yield return new Cloud(x, Smooth.Lerp(Low, High, Noise.Random(i, 3, seed)), z, 180f + 220f * Noise.Random(i, 4, seed),
                    CloudCrashTrigger.CloudType.OnlyCloud);
        }
    }
}
