/*
 * Builds the well with its frame, a trough on both sides of it, and two rows of oxen from
 * Drinkers, which Oxen.Herd turns into a part of its own.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>A well in the desert, with troughs for the oxen that pull the ships.</summary>
static class WateringPlace
{
    const int InARow = 12;

    static readonly Finish water = Finish.Plain(0.10f, 0.19f, 0.22f, 0.1f);

    public static Model Build() => Kit.Building("WateringPlace", 4f, m =>
    {
        m.Ground(24, 17, 3);
        m.In(Yard.Stone).Pillar(0, 0, 0, 1.3f, 2.6f, 2.5f, 16);
        m.In(water).Pillar(0, 1.2f, 0, 0.15f, 2.1f, 2.1f, 16);
        // the frame over the well, and its bucket
        m.In(Yard.Wood).Post(new(-3.2f, 0, 0), new(0, 6.5f, 0), 0.2f, 0.16f, 6);
        m.Post(new(3.2f, 0, 0), new(0, 6.5f, 0), 0.2f, 0.16f, 6);
        m.Post(new(0, 6.3f, 0), new(0, 2.6f, 0), 0.06f, 0.06f, 4);
        m.Pillar(0, 2f, 0, 0.8f, 0.35f, 0.45f, 8);
        for (int side = -1; side <= 1; side += 2)
        {
            m.In(Yard.Wood).Box(0, 0.6f, side * 7f, 20f, 0.6f, 0.9f);
            // The trough ends at 1.2; the water reaches 1.24, or it would not be seen.
            m.In(water).Box(0, 1.2f, side * 7f, 19.7f, 0.04f, 0.65f);
        }
    }, Oxen.Herd(Drinkers()));

    static IEnumerable<(Vector3 Feet, int Ahead)> Drinkers()
    {
        for (int side = -1; side <= 1; side += 2)
        {
            // The 12 places run from -17.6 to 17.6, along a trough from -20 to 20. -side turns the
            // heads to the trough.
            for (int i = 0; i < InARow; i++)
                yield return (new((i - (InARow - 1) / 2f) * 3.2f, 0f, side * (10.2f + 0.7f * Noise.Random(i, side))), -side);
        }
    }
}
