using System.Numerics;

namespace Saltwing.Engine;

/// <summary>The random numbers of a world. With the same seed, a battle runs the same way again.</summary>
public sealed class Chance(int seed)
{
    readonly Random random = new(seed);

    public int Seed { get; } = seed;

    /// <summary>Random number between low and high, both included.</summary>
    public float Range(float low, float high) => low + (high - low) * (random.Next(0, 0x1000001) / (float)0x1000000);

    /// <summary>Random whole number from low up to high, without high itself.</summary>
    public int Range(int low, int high) => high <= low ? low : random.Next(low, high);

    /// <summary>Random number from 0 to 1, both included.</summary>
    public float Value => Range(0f, 1f);

    public Vector3 InSphere()
    {
        while (true)
        {
            var v = new Vector3(Range(-1f, 1f), Range(-1f, 1f), Range(-1f, 1f));
            if (v.LengthSquared() <= 1f)
                return v;
        }
    }
}
