using System.Numerics;

namespace Saltwing.Game.Models;

/// <summary>Colours and pattern of a plane.</summary>
public sealed record PaintScheme
{
    /// <summary>Colours of the upper side, from light to dark.</summary>
    public Vector3 Light { get; init; } = new(0.60f, 0.62f, 0.635f);

    public Vector3 Middle { get; init; } = new(0.40f, 0.44f, 0.485f);

    public Vector3 Dark { get; init; } = new(0.185f, 0.225f, 0.285f);

    /// <summary>Colour of wing tips, fins and emblem.</summary>
    public Vector3 Accent { get; init; } = new(0.565f, 0.988f, 0.84f);

    public Vector3 Radome { get; init; } = new(0.27f, 0.30f, 0.34f);

    /// <summary>Offset of the pattern's diagonal stripes, 0 to 10.</summary>
    public float Pattern { get; init; }

    /// <summary>Share of the plane that has the pattern; 0 for a single colour.</summary>
    public float Patches { get; init; } = 1f;

    /// <summary>Width of the stripe across wing and fin, in metres.</summary>
    public float Band { get; init; } = 0.3f;
}
