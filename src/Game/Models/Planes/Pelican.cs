/*
 * Describes a propeller plane purely in numbers, from which PlaneBuilder makes meshes and points.
 * As the plan has no nozzles, no petals, flaps or flames are built; each propeller entry becomes
 * one part on either side instead. The fin stands at X 0, so it is built once, with a single
 * rudder.
 */
namespace Saltwing.Game.Models;

/// <summary>Transport with a thick body, a straight wing above it, four propellers and a tall tail.</summary>
static class Pelican
{
    /// <summary>
    /// Seen from the front the propellers overlap: 3.8 + 1.7 = 5.5, but 7.0 - 1.7 = 5.3. Only the
    /// 0.3 m between their Z of 3.7 and 3.4 keeps the blades apart. Each Z equals that of the first
    /// ring of its pod, so move both together. Extent must reach past the wing tip at 11.4 and the
    /// fin's back edge at -11.8.
    /// </summary>
    public static readonly PlanePlan Plan = new("pelican")
    {
        Body =
        [
            new(10.4f, 0, -0.4f, 0.05f, 0.05f, 0.05f),
            new(9.6f, 0, -0.3f, 0.80f, 0.70f, 0.70f),
            new(7.6f, 0, 0, 1.45f, 1.35f, 1.30f, 2.4f),
            new(4.0f, 0, 0.05f, 1.70f, 1.55f, 1.60f, 2.8f),
            new(-3.0f, 0, 0.05f, 1.70f, 1.55f, 1.60f, 2.8f),
            new(-7.0f, 0, 0.45f, 1.25f, 1.15f, 1.05f, 2.4f),
            new(-11.4f, 0, 1.1f, 0.30f, 0.40f, 0.30f),
        ],
        Canopy =
        [
            new(9.2f, 0, 0.30f, 0.10f, 0.10f, 0.10f, 3f),
            new(8.6f, 0, 0.55f, 0.95f, 0.50f, 0.10f, 3f),
            new(7.6f, 0, 0.75f, 1.16f, 0.66f, 0.10f, 3f),
            new(6.8f, 0, 0.90f, 1.10f, 0.55f, 0.10f, 3f),
        ],
        Frames = [8.4f, 7.6f],
        Pods =
        [
            new([new(3.7f, 3.8f, 1.20f, 0.30f, 0.34f, 0.36f), new(3.0f, 3.8f, 1.20f, 0.46f, 0.50f, 0.56f), new(0.5f, 3.8f, 1.25f, 0.46f, 0.40f, 0.50f),
                new(-1.4f, 3.8f, 1.35f, 0.12f, 0.12f, 0.12f)]),
            new([new(3.4f, 7.0f, 1.20f, 0.30f, 0.34f, 0.36f), new(2.7f, 7.0f, 1.20f, 0.46f, 0.50f, 0.56f), new(0.4f, 7.0f, 1.25f, 0.46f, 0.40f, 0.50f),
                new(-1.4f, 7.0f, 1.35f, 0.12f, 0.12f, 0.12f)]),
            new([new(3.4f, 1.75f, -1.2f, 0.05f, 0.05f, 0.05f), new(2f, 1.8f, -1.2f, 0.45f, 0.5f, 0.5f), new(-3f, 1.8f, -1.2f, 0.45f, 0.5f, 0.5f),
                new(-4.6f, 1.75f, -1.2f, 0.05f, 0.05f, 0.05f)]),
        ],
        Propellers = [new(3.8f, 1.20f, 3.7f, 1.7f), new(7.0f, 1.20f, 3.4f, 1.7f)],
        Wing = new(1.45f, 0.01f, (0.1f, 2.2f, -1.9f, 0.22f), (5.2f, 2.0f, -1.7f, 0.20f), (11.2f, 1.1f, -1.1f, 0.08f),
            (11.4f, 0.9f, -1.1f, 0f)) { Aileron = (7.8f, 10.8f) },
        Tail = new(1.35f, 0.02f, (0.3f, -8.4f, -10.9f, 0.12f), (4.4f, -9.4f, -10.9f, 0.05f), (4.5f, -9.6f, -10.9f, 0f)),
        Fin = new(0f, 1.1f, 0f, (0f, -5.8f, -11.0f, 0.16f), (0.9f, -8.0f, -11.2f, 0.14f), (4.2f, -9.6f, -11.8f, 0.07f), (4.35f, -9.9f, -11.8f, 0f)),
        Extent = new(11.6f, 12f),
        NoseWheel = new(0f, -2.2f, 7f),
        MainWheel = new(1.9f, -2.1f, -0.6f),
    };
}
