/*
 * Holds the fighter's shape as one fixed plan in metres, with Z growing toward the nose and X
 * toward the right. SkinPlan and PlaneWheel work from such a plan, so moving a ring or the extent
 * also moves paint and wheel bays.
 */
namespace Saltwing.Game.Models;

/// <summary>Fighter of the enemy with one engine, a delta wing, and small wings in front.</summary>
static class Raven
{
    /// <summary>
    /// A ring gives Z, X, Y, half width, height above and depth below. The main wheel at X 1.4 is
    /// outside the body, 0.90 at most, and the pod, 0.86 + 0.42 = 1.28, so PlaneWheel.Belly takes
    /// the wing's height for it.
    /// </summary>
    public static readonly PlanePlan Plan = new("raven")
    {
        Body =
        [
            new(7.6f, 0, 0, 0.02f, 0.02f, 0.02f),
            new(6.4f, 0, 0, 0.32f, 0.30f, 0.30f),
            new(4f, 0, 0, 0.62f, 0.60f, 0.60f),
            new(1f, 0, 0, 0.85f, 0.75f, 0.75f, 2.6f),
            new(-3f, 0, 0, 0.90f, 0.75f, 0.75f, 2.6f),
            new(-6.2f, 0, 0, 0.68f, 0.66f, 0.66f),
        ],
        Canopy =
        [
            new(5f, 0, 0.40f, 0.02f, 0.02f, 0.02f),
            new(3.8f, 0, 0.50f, 0.38f, 0.50f, 0.10f),
            new(2.6f, 0, 0.55f, 0.38f, 0.50f, 0.10f),
            new(0.6f, 0, 0.62f, 0.05f, 0.06f, 0.05f),
        ],
        Frames = [3.6f],
        Pods =
        [
            new([new(2.4f, 0.92f, -0.25f, 0.32f, 0.42f, 0.42f, 5f), new(0.6f, 0.86f, -0.2f, 0.42f, 0.48f, 0.48f, 4f),
                new(-3f, 0.5f, -0.1f, 0.5f, 0.5f, 0.5f, 2.5f)],
                Open: true, Rake: 0.25f),
        ],
        Nozzles = [new(0f, 0f, -6.0f, 0.66f)],
        Wing = new(-0.1f, -0.03f, (0.6f, 2.6f, -6.0f, 0.15f), (3.9f, -3.0f, -6.1f, 0.08f), (5.0f, -4.9f, -6.2f, 0.02f)) { Aileron = (1.4f, 4.2f) },
        Canard = new(0.32f, 0.08f, (0.5f, 4.2f, 2.7f, 0.05f), (2.3f, 2.7f, 2.1f, 0.02f)),
        Fin = new(0f, 0.5f, 0f, (0f, -2.6f, -6.6f, 0.10f), (2.3f, -5.3f, -7.1f, 0.05f), (2.95f, -6.1f, -7.3f, 0.02f)),
        Extent = new(6f, 9f),
        Stores = [(2.6f, 0.6f)],
        Muzzle = new(0.5f, 0.1f, 5f),
        NoseWheel = new(0f, -1.5f, 3.8f),
        MainWheel = new(1.4f, -1.4f, -2.2f),
    };
}
