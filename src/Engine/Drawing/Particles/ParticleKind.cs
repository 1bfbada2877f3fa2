using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A number drawn anew for every particle.</summary>
public readonly record struct Spread(float Low, float High)
{
    public static implicit operator Spread(float fixedValue) => new(fixedValue, fixedValue);

    public static implicit operator Spread((float Low, float High) range) => new(range.Low, range.High);

    public float Pick(float random) => Low + (High - Low) * random;
}

/// <summary>How the particles of an effect are born, move and look. Sizes in units, times in seconds.</summary>
public sealed record ParticleKind
{
    public SpeckShape Shape { get; init; }

    /// <summary>Born at once whenever the system plays.</summary>
    public int Burst { get; init; }

    /// <summary>Seconds after which the burst is born.</summary>
    public float Delay { get; init; }

    /// <summary>Thrown out in so many directions, other ones each time; all kinds of one object share them. 0: evenly to all sides.</summary>
    public int Lobes { get; init; }

    /// <summary>How far they stray from those directions.</summary>
    public float Stray { get; init; } = 0.45f;

    /// <summary>Spreads over the ground instead of upwards and downwards.</summary>
    public bool Level { get; init; }

    /// <summary>Born each second.</summary>
    public float Rate { get; init; }

    /// <summary>One is born every so many units on the object's way, however fast it flies; 0: none.</summary>
    public float Spacing { get; init; }

    /// <summary>Begins as if it had been playing for so many seconds, where it stands.</summary>
    public float Grown { get; init; }

    /// <summary>Seconds for which particles are born; the system then stops, unless it loops.</summary>
    public float Duration { get; init; } = 1f;

    public Spread Life { get; init; } = 1f;

    public Spread Size { get; init; } = 1f;

    /// <summary>Size at the end of the life, measured in the size at birth.</summary>
    public float Growth { get; init; } = 1f;

    /// <summary>Born inside a ball of this radius; from its shell inwards by the share in <see cref="Shell"/>.</summary>
    public float Radius { get; init; }

    public float Shell { get; init; } = 1f;

    /// <summary>Born inside a box of this half size instead, in the frame of the object.</summary>
    public Vector3 Area { get; init; }

    /// <summary>Pulls all ways towards one direction, in the frame of the object: 0.5 makes a wide cone, 3 a jet.</summary>
    public Vector3 Aim { get; init; }

    /// <summary>Speed away from the centre of the ball.</summary>
    public Spread Speed { get; init; }

    /// <summary>Speed in the frame of the object, shared by all.</summary>
    public Vector3 Push { get; init; }

    /// <summary>Share of the speed that the air takes each second.</summary>
    public float Drag { get; init; }

    /// <summary>Downwards, units per second squared; smoke rises with a negative one.</summary>
    public float Fall { get; init; }

    /// <summary>Particles stay with the object instead of being left behind.</summary>
    public bool Follows { get; init; }

    public Vector3 Colour { get; init; } = Vector3.One;

    public Vector3? EndColour { get; init; }

    public float Cover { get; init; } = 1f;

    /// <summary>Share of the life until it is fully there.</summary>
    public float FadeIn { get; init; }

    /// <summary>1: fades evenly to the end; below: stays long, then goes quickly.</summary>
    public float Fading { get; init; } = 1f;

    /// <summary>Smoke at birth and at the end of its life; 0: round and boiling, 3: shreds.</summary>
    public Spread Age { get; init; } = (0f, 3f);

    /// <summary>Smoke drawn out along its way: its length in widths.</summary>
    public float Long { get; init; } = 1f;

    /// <summary>Seconds until the wind has taken it along; 0: it never does.</summary>
    public float Drift { get; init; }

    public Spread Heat { get; init; }

    /// <summary>Seconds until the fire has burnt down.</summary>
    public float HeatLife { get; init; } = 1f;

    /// <summary>Length of a streak in seconds of its motion.</summary>
    public float Stretch { get; init; } = 0.05f;

    /// <summary>Radians per second, either way.</summary>
    public float Spin { get; init; } = 0.2f;
}
