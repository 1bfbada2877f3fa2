/*
 * Holds the measurements of one plane as plain data, from which the painter and the cockpit
 * builder derive joints, lettering and the pilot's place.
 */
namespace Saltwing.Game.Models;

/// <summary>All-round fighter with two engines, two leaning fins and long wing roots.</summary>
static class Kestrel
{
    /// <summary>
    /// Body, canopy and pod rings run from nose to tail, and code elsewhere relies on that order.
    /// The body is 9.6 + 8.9 = 18.5 m long, so the painter's ring joints lie 0.066 * 18.5 = 1.22 m
    /// apart. The pod's first ring puts the mouth at z = 3.1 and the warning stripe between 2.48
    /// and 2.6. The fourth canopy ring has the greatest top, 0.78, so the eyes lie at 0.56 + 0.78 *
    /// 0.6 = 1.028 and z = 4.4. Lettering is measured from the third ring, at 5.5, so a ring added
    /// before it moves the texts.
    /// </summary>
    public static readonly PlanePlan Plan = new("kestrel")
    {
        Body =
        [
            new(9.6f, 0, -0.12f, 0.015f, 0.015f, 0.015f, 2f),
            new(9.0f, 0, -0.10f, 0.17f, 0.14f, 0.14f, 1.9f),
            new(7.8f, 0, -0.05f, 0.42f, 0.34f, 0.32f, 1.8f),
            new(6.2f, 0, 0, 0.68f, 0.52f, 0.50f, 1.8f),
            new(4.4f, 0, 0, 0.88f, 0.66f, 0.62f, 2f),
            new(2.4f, 0, 0, 1.05f, 0.78f, 0.70f, 2.3f),
            new(0f, 0, 0, 1.35f, 0.78f, 0.72f, 2.5f),
            new(-2.6f, 0, 0, 1.50f, 0.68f, 0.68f, 2.5f),
            new(-5.2f, 0, 0, 1.30f, 0.50f, 0.55f, 2.3f),
            new(-7.2f, 0, 0.02f, 0.75f, 0.30f, 0.34f, 2f),
            new(-8.9f, 0, 0.05f, 0.22f, 0.08f, 0.10f, 2f),
        ],
        Canopy =
        [
            new(7.1f, 0, 0.34f, 0.02f, 0.02f, 0.02f),
            new(6.5f, 0, 0.42f, 0.30f, 0.25f, 0.10f),
            new(5.5f, 0, 0.50f, 0.47f, 0.62f, 0.10f),
            new(4.3f, 0, 0.56f, 0.52f, 0.78f, 0.10f, 2.1f),
            new(3.0f, 0, 0.62f, 0.46f, 0.66f, 0.10f, 2.1f),
            new(1.8f, 0, 0.66f, 0.32f, 0.40f, 0.10f),
            new(0.5f, 0, 0.68f, 0.08f, 0.10f, 0.05f),
        ],
        Frames = [5.36f, 2.75f],
        Pods =
        [
            new(
            [
                new(3.1f, 1.42f, -0.28f, 0.42f, 0.50f, 0.52f, 6f),
                new(2.0f, 1.42f, -0.28f, 0.50f, 0.55f, 0.58f, 5f),
                new(0f, 1.30f, -0.24f, 0.62f, 0.62f, 0.64f, 3.6f),
                new(-3f, 1.12f, -0.16f, 0.74f, 0.72f, 0.72f, 2.6f),
                new(-5.6f, 1.02f, -0.10f, 0.74f, 0.74f, 0.74f, 2.1f),
                new(-7.3f, 1.00f, -0.08f, 0.67f, 0.67f, 0.67f, 2f),
            ], Open: true, Rake: 0.35f),
        ],
        Nozzles = [new(1.0f, -0.08f, -7.2f, 0.665f)],
        Wing = new(0.12f, -0.035f,
            (0.6f, 5.9f, -5.2f, 0.10f), (1.2f, 3.7f, -5.3f, 0.13f), (2.0f, 1.5f, -5.3f, 0.16f), (6.3f, -3.0f, -4.7f, 0.055f), (6.42f, -3.3f, -4.72f, 0f))
        {
            Aileron = (2.15f, 5.9f),
        },
        Tail = new(-0.05f, -0.039f, (1.45f, -6.0f, -8.5f, 0.07f), (4.3f, -8.35f, -9.6f, 0.03f), (4.38f, -8.6f, -9.6f, 0f)),
        Fin = new(1.42f, 0.38f, 24f, (-0.2f, -3.4f, -7.3f, 0.075f), (2.75f, -6.5f, -8.25f, 0.035f), (2.9f, -6.9f, -8.25f, 0f)),
        Stores = [(3.0f, 0.4f), (4.4f, -0.9f)],
        TipMissiles = true,
        Muzzle = new(0.55f, 0.28f, 6.6f),
    };
}
