/*
 * Holds the measurements of one plane as plain data, which the painter and the cockpit builder
 * read by position as well as by value.
 */
namespace Saltwing.Game.Models;

/// <summary>Heavy, slow plane with large wings, engines far apart, and a V-tail.</summary>
static class Albatross
{
    /// <summary>
    /// Rings must stay in order from nose to tail: the painter takes the length, 18 m, from the
    /// first and last body ring, and the mouth of the housing, z = 2.6, from the pod's first ring.
    /// The canopy ring with the greatest top, 0.58 at z = 5.6, seats the pilot, and as the third
    /// ring it also places the lettering. Extent must reach past the wing at 8.85 and the fin at z
    /// = -9.8, since the texture covers nothing beyond it.
    /// </summary>
    public static readonly PlanePlan Plan = new("albatross")
    {
        Body =
        [
            new(9.2f, 0, 0, 0.05f, 0.04f, 0.04f, 1.7f),
            new(8.4f, 0, 0, 0.42f, 0.26f, 0.26f, 1.7f),
            new(6.8f, 0, 0.02f, 0.86f, 0.50f, 0.46f, 1.7f),
            new(4.6f, 0, 0.04f, 1.25f, 0.70f, 0.62f, 1.8f),
            new(1.6f, 0, 0.05f, 1.85f, 0.88f, 0.74f, 1.9f),
            new(-2.2f, 0, 0.05f, 2.20f, 0.86f, 0.74f, 2f),
            new(-5.8f, 0, 0.05f, 1.90f, 0.56f, 0.56f, 2f),
            new(-8.8f, 0, 0.05f, 0.90f, 0.16f, 0.18f, 2f),
        ],
        Canopy =
        [
            new(7.4f, 0, 0.38f, 0.02f, 0.02f, 0.02f),
            new(6.7f, 0, 0.46f, 0.42f, 0.26f, 0.10f),
            new(5.6f, 0, 0.56f, 0.62f, 0.58f, 0.10f),
            new(4.2f, 0, 0.66f, 0.58f, 0.56f, 0.10f),
            new(2.0f, 0, 0.80f, 0.12f, 0.12f, 0.05f),
        ],
        Frames = [6.1f, 5.0f],
        Pods =
        [
            new(
            [
                new(2.6f, 2.75f, -0.30f, 0.62f, 0.42f, 0.50f, 4f), new(1.2f, 2.75f, -0.28f, 0.74f, 0.56f, 0.62f, 3.4f),
                new(-2f, 2.70f, -0.20f, 0.84f, 0.74f, 0.74f, 2.6f),
                new(-5.4f, 2.60f, -0.12f, 0.78f, 0.76f, 0.76f), new(-6.8f, 2.58f, -0.10f, 0.70f, 0.70f, 0.70f),
            ], Open: true, Rake: 0.3f),
        ],
        Nozzles = [new(2.58f, -0.10f, -6.7f, 0.70f)],
        Wing = new(0.05f, 0.035f, (1.0f, 5.0f, -6.6f, 0.16f), (2.4f, 2.8f, -6.4f, 0.26f), (5.0f, -0.4f, -5.6f, 0.16f), (8.7f, -3.9f, -6.0f, 0.05f),
            (8.85f, -4.2f, -6.0f, 0f)) { Aileron = (4.2f, 8.1f) },
        Fin = new(1.75f, 0.35f, 42f, (-0.2f, -5.2f, -8.6f, 0.10f), (3.2f, -8.0f, -9.8f, 0.04f), (3.35f, -8.4f, -9.8f, 0f)),
        Extent = new(9.2f, 10.2f),
        Stores = [(4.2f, 0.9f), (5.5f, -0.4f), (6.7f, -1.4f)],
        Muzzle = new(0.9f, 0.1f, 7f),
        NoseWheel = new(0f, -1.75f, 5.2f),
        MainWheel = new(2.3f, -1.65f, -2f),
    };
}
