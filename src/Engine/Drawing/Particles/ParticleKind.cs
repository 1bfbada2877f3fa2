using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A range from which each particle gets a random value.</summary>
public readonly record struct Spread(float Low, float High)
{
    public static implicit operator Spread(float fixedValue) => new(fixedValue, fixedValue);

    public static implicit operator Spread((float Low, float High) range) => new(range.Low, range.High);

    public float Pick(float random) => Low + (High - Low) * random;
}

/// <summary>Settings for how the particles of an effect start, move and look. Sizes in units, times in seconds.</summary>
public sealed record ParticleKind
{
    public SpeckShape Shape { get; init; }

    /// <summary>Number of particles created at once when the system plays.</summary>
    public int Burst { get; init; }

    /// <summary>Seconds until the burst.</summary>
    public float Delay { get; init; }

    /// <summary>Number of main directions of the burst, chosen anew each time and shared by all particle systems of one object. 0: evenly in all
    /// directions.</summary>
    public int Lobes { get; init; }

    /// <summary>Deviation from the main directions.</summary>
    public float Stray { get; init; } = 0.45f;

    /// <summary>True when the particles spread horizontally only.</summary>
    public bool Level { get; init; }

    /// <summary>Particles created per second.</summary>
    public float Rate { get; init; }

    /// <summary>Distance in units between the particles of a trail, whatever the speed of the object; 0: no trail.</summary>
    public float Spacing { get; init; }

    /// <summary>Seconds of particles that exist from the start, as if the effect had already been playing at this position.</summary>
    public float Grown { get; init; }

    /// <summary>Seconds for which particles are created. The system then stops, unless it loops.</summary>
    public float Duration { get; init; } = 1f;

    public Spread Life { get; init; } = 1f;

    public Spread Size { get; init; } = 1f;

    /// <summary>Size at the end of the life, relative to the size at the start.</summary>
    public float Growth { get; init; } = 1f;

    /// <summary>Radius of the sphere in which particles start. <see cref="Shell"/> is the share of the radius, from the surface inwards, that they
    /// fill.</summary>
    public float Radius { get; init; }

    public float Shell { get; init; } = 1f;

    /// <summary>Half size of a box in which the particles start, in the coordinates of the object.</summary>
    public Vector3 Area { get; init; }

    /// <summary>Pulls the directions of all particles towards one, in the coordinates of the object: length 0.5 makes a wide cone, 3 a jet.</summary>
    public Vector3 Aim { get; init; }

    /// <summary>Speed along the particle's own direction.</summary>
    public Spread Speed { get; init; }

    /// <summary>Speed that all particles share, in the coordinates of the object.</summary>
    public Vector3 Push { get; init; }

    /// <summary>Share of the speed lost to the air per second.</summary>
    public float Drag { get; init; }

    /// <summary>Downward acceleration in units per second squared; negative for smoke, which rises.</summary>
    public float Fall { get; init; }

    /// <summary>True when the particles move with the object instead of staying behind.</summary>
    public bool Follows { get; init; }

    public Vector3 Colour { get; init; } = Vector3.One;

    public float Cover { get; init; } = 1f;

    /// <summary>Share of the life over which a particle fades in.</summary>
    public float FadeIn { get; init; }

    /// <summary>Shape of the fade-out: 1 is even, lower values keep a particle visible for longer.</summary>
    public float Fading { get; init; } = 1f;

    /// <summary>Look of smoke at the start and at the end of its life, from 0 (round and boiling) to 3 (shreds).</summary>
    public Spread Age { get; init; } = (0f, 3f);

    /// <summary>Length of smoke along its direction of movement, in multiples of its width.</summary>
    public float Long { get; init; } = 1f;

    /// <summary>Seconds until smoke moves with the speed of the wind; 0: the wind does not move it.</summary>
    public float Drift { get; init; }

    public Spread Heat { get; init; }

    /// <summary>Seconds until the fire has burnt out.</summary>
    public float HeatLife { get; init; } = 1f;

    /// <summary>Length of a streak, in seconds of its movement.</summary>
    public float Stretch { get; init; } = 0.05f;

    /// <summary>Highest rotation speed in radians per second, in either direction.</summary>
    public float Spin { get; init; } = 0.2f;
}
