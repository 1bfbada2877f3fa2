namespace Saltwing.Engine;

/// <summary>Drops on the lens, which the wind of flight drives from the middle to the edges: large ones in the rain, a fine film in a cloud.</summary>
public sealed class LensDrops
{
    /// <summary>0: dry, 1: wet all over.</summary>
    public float Amount { get; set; }

    /// <summary>The more, the finer they are.</summary>
    public float Count { get; set; } = 7f;

    /// <summary>How fast they run, in heights of the picture each second.</summary>
    public float Speed { get; set; } = 0.12f;
}
