using System.Numerics;

namespace Saltwing.Engine;

/// <summary>The one source of random numbers of a world: with the same seed, a battle runs the same again.</summary>
public sealed class Chance(int seed)
{
    readonly Random random = new(seed);

    public int Seed { get; } = seed;

    /// <summary>Any number between the two, both ends included.</summary>
    public float Range(float low, float high) => low + (high - low) * (random.Next(0, 0x1000001) / (float)0x1000000);

    /// <summary>A whole number from low up to, but without, high.</summary>
    public int Range(int low, int high) => high <= low ? low : random.Next(low, high);

    /// <summary>0 to 1, both included.</summary>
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
