/*
 * Lays out the plane in a single fixed plan, with the intake as a housing on the centre line that
 * overlaps the body from below. Code that looks for the plane's underside therefore has to compare
 * body and housing, as PlaneWheel.Belly does.
 */
namespace Saltwing.Game.Models;

/// <summary>Small, fast plane with one engine, an intake below the nose, short wings and a tall fin.</summary>
static class Swift
{
    /// <summary>
    /// At the nose wheel's Z of 3.2 the intake reaches down to about -1.1 (-0.72 - 0.36 at one
    /// ring, -0.70 - 0.40 at the next), while the body ends above -0.5, so the bay opens in the
    /// intake. The wing and fin close with a section of thickness 0, and the ailerons must stay
    /// within the wing's span, here 1.5 to 4.4 of 5.0.
    /// </summary>
    public static readonly PlanePlan Plan = new("swift")
    {
        Body =
        [
            new(8.0f, 0, 0.05f, 0.015f, 0.015f, 0.015f),
            new(7.3f, 0, 0.05f, 0.20f, 0.17f, 0.17f),
            new(6.0f, 0, 0.06f, 0.44f, 0.38f, 0.36f),
            new(4.4f, 0, 0.06f, 0.60f, 0.52f, 0.44f),
            new(2.4f, 0, 0.05f, 0.74f, 0.62f, 0.52f, 2.2f),
            new(0f, 0, 0.05f, 0.86f, 0.66f, 0.60f, 2.3f),
            new(-2.8f, 0, 0.05f, 0.88f, 0.66f, 0.66f, 2.2f),
            new(-5.6f, 0, 0.05f, 0.74f, 0.68f, 0.68f),
        ],
        Canopy =
        [
            new(5.8f, 0, 0.34f, 0.02f, 0.02f, 0.02f),
            new(5.2f, 0, 0.42f, 0.28f, 0.26f, 0.10f),
            new(4.2f, 0, 0.48f, 0.42f, 0.66f, 0.10f),
            new(3.2f, 0, 0.54f, 0.42f, 0.68f, 0.10f),
            new(2.1f, 0, 0.60f, 0.30f, 0.40f, 0.10f),
            new(1.0f, 0, 0.64f, 0.07f, 0.10f, 0.05f),
        ],
        Frames = [3.0f],
        Pods =
        [
            new([new(3.6f, 0, -0.72f, 0.56f, 0.26f, 0.36f, 3.4f), new(2.4f, 0, -0.70f, 0.62f, 0.34f, 0.40f, 3.2f),
                new(0f, 0, -0.50f, 0.66f, 0.50f, 0.40f, 2.8f), new(-3f, 0, -0.20f, 0.60f, 0.50f, 0.50f)],
                Open: true, Rake: -0.35f),
        ],
        Nozzles = [new(0f, 0.05f, -5.5f, 0.68f)],
        Wing = new(0.10f, -0.01f, (0.5f, 4.4f, -3.3f, 0.08f), (1.0f, 2.6f, -3.4f, 0.13f), (4.9f, -1.7f, -3.1f, 0.045f),
            (5.0f, -1.9f, -3.1f, 0f)) { Aileron = (1.5f, 4.4f) },
        Tail = new(0.0f, -0.14f, (0.75f, -4.3f, -6.3f, 0.07f), (2.9f, -5.8f, -6.8f, 0.025f), (2.97f, -6.0f, -6.8f, 0f)),
        Fin = new(0f, 0.55f, 0f, (0f, -1.9f, -5.6f, 0.09f), (0.5f, -3.0f, -5.8f, 0.08f), (2.9f, -5.1f, -6.5f, 0.035f), (3.0f, -5.4f, -6.5f, 0f)),
        Extent = new(6f, 8.5f),
        Stores = [(2.7f, 1.2f)],
        TipMissiles = true,
        Muzzle = new(0.55f, 0.40f, 4.4f),
        NoseWheel = new(0f, -1.7f, 3.2f),
        MainWheel = new(1.1f, -1.6f, -1.2f),
    };
}
