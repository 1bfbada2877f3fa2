using System.Numerics;

namespace Saltwing.Window.Interface;

/// <summary>The visible area in physical pixels. Lists fade out towards its top and bottom.</summary>
readonly record struct ClipArea(Vector2 Low, Vector2 High)
{
    public static readonly ClipArea Everything = new(new Vector2(-1e6f), new Vector2(1e6f));

    /// <summary>The content is fully visible between these two heights.</summary>
    public float FadeTop { get; init; } = -1e6f;
    public float FadeBottom { get; init; } = 1e6f;

    /// <summary>Distance beyond them at which the content is invisible.</summary>
    public float FadeLength { get; init; }

    /// <summary>The common part with another area, without any size if there is none.</summary>
    public ClipArea Within(Vector2 low, Vector2 high)
    {
        low = Vector2.Max(Low, low);
        return this with { Low = low, High = Vector2.Max(low, Vector2.Min(High, high)) };
    }

    public bool Misses(Vector2 low, Vector2 high) => high.X <= Low.X || low.X >= High.X || high.Y <= Low.Y || low.Y >= High.Y;

    public bool Holds(Vector2 low, Vector2 high) =>
        low.X >= Low.X && high.X <= High.X && low.Y >= MathF.Max(Low.Y, FadeTop) && high.Y <= MathF.Min(High.Y, FadeBottom);

    public float CoverAt(float y) =>
        FadeLength <= 0 ? 1 : Math.Clamp(MathF.Min(y - FadeTop, FadeBottom - y) / FadeLength + 1, 0, 1);
}
