/*
 * Gives the leaders' plane its measurements as one fixed plan, in which the wing takes up most of
 * the length and neither a tail nor a canard is set. The engine housings lie partly inside the
 * broad body.
 */
namespace Saltwing.Game.Models;

/// <summary>Plane of the enemy's leaders: a flying wing with fins at its ends.</summary>
static class Vulture
{
    /// <summary>
    /// The fins stand at X 3.4, about half way to the wing tip at 6.7, and lean by 14 degrees.
    /// SkinPlan.Fin drops the sign of X, so a left and a right fin share the same paint. The nozzle
    /// follows the housing's last ring in X and Y and is slightly narrower, 0.555 against 0.56, so
    /// it fits inside.
    /// </summary>
    public static readonly PlanePlan Plan = new("vulture")
    {
        Body =
        [
            new(9.4f, 0, 0, 0.02f, 0.02f, 0.02f, 1.7f),
            new(8.2f, 0, 0, 0.34f, 0.24f, 0.22f, 1.7f),
            new(6.0f, 0, 0, 0.74f, 0.48f, 0.42f, 1.7f),
            new(3.2f, 0, 0, 1.10f, 0.70f, 0.58f, 1.8f),
            new(-0.5f, 0, 0, 1.50f, 0.74f, 0.64f, 2f),
            new(-4.0f, 0, 0, 1.45f, 0.60f, 0.58f, 2.2f),
            new(-6.8f, 0, 0, 1.05f, 0.34f, 0.38f, 2.2f),
        ],
        Canopy =
        [
            new(6.4f, 0, 0.34f, 0.02f, 0.02f, 0.02f),
            new(5.4f, 0, 0.46f, 0.40f, 0.40f, 0.10f),
            new(4.0f, 0, 0.54f, 0.44f, 0.48f, 0.10f),
            new(1.8f, 0, 0.66f, 0.06f, 0.07f, 0.05f),
        ],
        Frames = [4.9f],
        Pods =
        [
            new([new(2.6f, 1.20f, -0.32f, 0.44f, 0.34f, 0.38f, 4f), new(0.5f, 1.16f, -0.28f, 0.54f, 0.46f, 0.48f, 3.4f),
                new(-3.6f, 0.90f, -0.10f, 0.62f, 0.58f, 0.58f), new(-6.4f, 0.72f, -0.02f, 0.56f, 0.56f, 0.56f)],
                Open: true, Rake: 0.5f),
        ],
        Nozzles = [new(0.72f, -0.02f, -6.3f, 0.555f)],
        Wing = new(-0.02f, 0.0f, (0.8f, 5.4f, -6.2f, 0.10f), (2.2f, 1.9f, -6.6f, 0.15f), (3.6f, -1.6f, -7.2f, 0.10f), (6.6f, -5.6f, -8.0f, 0.035f),
            (6.7f, -5.9f, -8.0f, 0f)) { Aileron = (2.6f, 6.0f) },
        Fin = new(3.4f, 0.05f, 14f, (0f, -3.2f, -7.1f, 0.08f), (2.2f, -6.0f, -8.1f, 0.03f), (2.3f, -6.4f, -8.1f, 0f)),
        Extent = new(7f, 9.8f),
        Stores = [(2.7f, 0.2f)],
        Muzzle = new(0.6f, 0.1f, 6f),
        NoseWheel = new(0f, -1.6f, 4.5f),
        MainWheel = new(1.7f, -1.5f, -2.4f),
    };
}
