namespace Saltwing.Engine;

/// <summary>Water drops on the camera lens, which run from the centre to the edges in flight: large ones in rain, a fine film in clouds.</summary>
public sealed class LensDrops
{
    /// <summary>Share of the lens that is wet, 0 to 1.</summary>
    public float Amount { get; set; }

    /// <summary>Number of drops. The more there are, the smaller they are.</summary>
    public float Count { get; set; } = 7f;

    /// <summary>Speed of the drops, in picture heights per second.</summary>
    public float Speed { get; set; } = 0.12f;
}
