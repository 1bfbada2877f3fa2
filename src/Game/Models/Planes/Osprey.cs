/*
 * Holds the measurements of one plane as a single static plan without logic of its own;
 * PlaneBuilder turns such plans into meshes. Rings run from front to back with falling Z, and the
 * builder relies on it: the nose point comes from the first body ring, and the air brake starts
 * behind the last canopy ring. Rows of the wing, tail and fin must run outwards in rising order,
 * because their lookups step through them one after the other.
 */
namespace Saltwing.Game.Models;

/// <summary>Long-range fighter with a long radar nose, two large intakes, broad swept wings and upright fins.</summary>
static class Osprey
{
    /// <summary>
    /// Pod, nozzle, fin and stores have an X above 0, so the builder makes them on both sides. The
    /// nozzle starts at -7.5 inside the pod, which ends at -7.6 with 0.78 against the nozzle's
    /// radius of 0.775, so move or resize them together.
    /// </summary>
    public static readonly PlanePlan Plan = new("osprey")
    {
        Body =
        [
            new(11.2f, 0, -0.05f, 0.015f, 0.015f, 0.015f),
            new(10.2f, 0, -0.04f, 0.26f, 0.24f, 0.24f),
            new(8.6f, 0, 0, 0.58f, 0.52f, 0.52f),
            new(6.6f, 0, 0.04f, 0.76f, 0.68f, 0.64f),
            new(4.2f, 0, 0.05f, 0.90f, 0.78f, 0.70f, 2.4f),
            new(1.0f, 0, 0.05f, 1.10f, 0.74f, 0.70f, 2.8f),
            new(-3.0f, 0, 0.05f, 1.25f, 0.62f, 0.66f, 3f),
            new(-6.4f, 0, 0.05f, 1.10f, 0.42f, 0.50f, 2.8f),
            new(-9.0f, 0, 0.05f, 0.30f, 0.14f, 0.16f),
        ],
        Canopy =
        [
            new(8.2f, 0, 0.48f, 0.02f, 0.02f, 0.02f),
            new(7.5f, 0, 0.54f, 0.30f, 0.26f, 0.10f),
            new(6.4f, 0, 0.60f, 0.45f, 0.62f, 0.10f),
            new(4.8f, 0, 0.66f, 0.46f, 0.66f, 0.10f),
            new(3.4f, 0, 0.70f, 0.36f, 0.50f, 0.10f),
            new(1.6f, 0, 0.72f, 0.09f, 0.10f, 0.05f),
        ],
        Frames = [6.9f, 5.4f, 3.9f],
        Pods =
        [
            new(
            [
                new(4.4f, 1.46f, -0.20f, 0.46f, 0.66f, 0.66f, 9f), new(2.6f, 1.46f, -0.20f, 0.54f, 0.70f, 0.68f, 8f),
                new(-1f, 1.36f, -0.16f, 0.72f, 0.74f, 0.72f, 5f),
                new(-5f, 1.16f, -0.08f, 0.84f, 0.82f, 0.82f, 2.6f), new(-7.6f, 1.10f, -0.05f, 0.78f, 0.78f, 0.78f),
            ], Open: true, Rake: 0.75f),
        ],
        Nozzles = [new(1.10f, -0.05f, -7.5f, 0.775f)],
        Wing = new(0.42f, -0.055f, (0.8f, 4.6f, -5.6f, 0.10f), (1.9f, 2.4f, -5.8f, 0.17f), (3.4f, -0.2f, -5.7f, 0.13f), (7.1f, -4.4f, -6.0f, 0.045f),
            (7.2f, -4.7f, -6.0f, 0f)) { Aileron = (2.4f, 6.5f) },
        Tail = new(-0.15f, -0.05f, (1.75f, -6.6f, -9.3f, 0.08f), (4.8f, -9.2f, -10.5f, 0.03f), (4.9f, -9.5f, -10.5f, 0f)),
        Fin = new(1.70f, 0.55f, 8f, (-0.1f, -4.2f, -8.4f, 0.08f), (3.0f, -7.4f, -9.4f, 0.035f), (3.15f, -7.9f, -9.4f, 0f)),
        Extent = new(7.8f, 11.6f),
        Stores = [(3.1f, 1.4f), (4.6f, -0.6f)],
        Muzzle = new(0.9f, -0.3f, 5f),
        NoseWheel = new(0f, -1.75f, 6f),
        MainWheel = new(1.9f, -1.65f, -2f),
    };
}
