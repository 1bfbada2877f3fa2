/*
 * Describes the plane as data alone: sections of body, canopy and engine housing from front to
 * back, then the flying surfaces from root to tip. Positions share one origin, so parts that
 * touch, such as a housing and its nozzle, must be moved together.
 */
namespace Saltwing.Game.Models;

/// <summary>Plane with forward-swept wings, small wings in front, and a large gun.</summary>
static class Shrike
{
    /// <summary>
    /// The nozzle repeats X 1.26 and Y 0.26 of the housing's last ring and starts 0.1 before it, so
    /// it sits inside the rear opening. Extent must reach past the painted shape: the wing tip at
    /// 6.42 maps to (6.42 + 7) / 28 = 0.479 in SkinPlan.Above, just below 0.5, where the texture's
    /// right half begins.
    /// </summary>
    public static readonly PlanePlan Plan = new("shrike")
    {
        Body =
        [
            new(8.4f, 0, 0, 0.03f, 0.03f, 0.03f),
            new(7.8f, 0, 0, 0.30f, 0.28f, 0.30f, 2.2f),
            new(6.4f, 0, 0.04f, 0.60f, 0.50f, 0.56f, 2.4f),
            new(4.2f, 0, 0.05f, 0.84f, 0.66f, 0.70f, 2.6f),
            new(1.4f, 0, 0.05f, 1.05f, 0.74f, 0.74f, 3f),
            new(-2.4f, 0, 0.05f, 1.12f, 0.70f, 0.70f, 3f),
            new(-5.6f, 0, 0.05f, 0.90f, 0.50f, 0.52f, 2.6f),
            new(-8.4f, 0, 0.15f, 0.25f, 0.16f, 0.16f),
        ],
        Canopy =
        [
            new(6.9f, 0, 0.40f, 0.02f, 0.02f, 0.02f),
            new(6.3f, 0, 0.46f, 0.32f, 0.30f, 0.10f),
            new(5.3f, 0, 0.54f, 0.48f, 0.70f, 0.10f),
            new(4.1f, 0, 0.60f, 0.46f, 0.66f, 0.10f),
            new(2.6f, 0, 0.68f, 0.12f, 0.14f, 0.05f),
        ],
        Frames = [5.6f, 4.4f],
        Pods =
        [
            new(
            [
                new(1.8f, 1.50f, 0.34f, 0.44f, 0.44f, 0.44f, 2.4f), new(0.8f, 1.50f, 0.34f, 0.60f, 0.60f, 0.60f), new(-2f, 1.44f, 0.32f, 0.68f, 0.68f, 0.68f),
                new(-4.8f, 1.30f, 0.28f, 0.62f, 0.62f, 0.62f), new(-6.2f, 1.26f, 0.26f, 0.54f, 0.54f, 0.54f),
            ], Open: true, Rake: 0.1f),
        ],
        Nozzles = [new(1.26f, 0.26f, -6.1f, 0.535f)],
        Wing = new(-0.05f, 0.03f, (0.7f, 0.2f, -5.2f, 0.12f), (1.9f, -0.6f, -4.6f, 0.17f), (6.3f, 1.9f, -0.1f, 0.05f),
            (6.42f, 1.75f, -0.1f, 0f)) { Aileron = (2.4f, 5.7f) },
        Canard = new(0.20f, 0.05f, (0.75f, 4.9f, 3.1f, 0.07f), (3.1f, 3.6f, 2.6f, 0.025f), (3.17f, 3.4f, 2.6f, 0f)),
        Fin = new(1.0f, 0.45f, 32f, (-0.2f, -4.4f, -7.6f, 0.08f), (2.4f, -6.5f, -8.3f, 0.035f), (2.5f, -6.9f, -8.3f, 0f)),
        Extent = new(7f, 9f),
        Stores = [(2.9f, 0.8f), (4.3f, 1.6f)],
        Muzzle = new(0f, -0.52f, 8.9f),
        GunRadius = 0.17f,
        NoseWheel = new(0.0f, -1.7f, 4.4f),
        MainWheel = new(1.6f, -1.55f, -1.8f),
    };
}
