using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Particle kinds of smoke, fire, light and water, from which all effects are composed. Their sizes depend on the radius of the effect.</summary>
public static class Fumes
{
    static readonly Vector3 Soot = new(0.062f, 0.057f, 0.058f), Spark = new(4.2f, 1.7f, 0.42f), Water = new(0.93f, 0.96f, 1f), Earth = new(0.34f, 0.28f, 0.20f);

    /// <summary>Fire of an explosion: a few large clouds in several directions, which burn for half a second and then become black smoke.</summary>
    public static ParticleKind Fireball(float radius) => new()
    {
        Burst = 13, Life = (2.2f, 3.8f), Size = (radius * 0.36f, radius * 0.62f), Growth = 2.2f, Radius = radius * 0.15f,
        Speed = (radius * 0.8f, radius * 5.2f),
        Lobes = 5, Stray = 0.4f, Drag = 5f, Fall = -5f, Drift = 0.8f, Colour = Soot * 0.85f, Cover = 1f, FadeIn = 0.01f, Fading = 0.55f,
        Heat = (0.6f, 1.3f), HeatLife = 1.1f, Age = (0f, 2.7f), Spin = 0.5f,
    };

    /// <summary>Flames that fly ahead and burn out.</summary>
    public static ParticleKind Tongues(float radius) => new()
    {
        Burst = 20, Life = (0.45f, 1.0f), Size = (radius * 0.12f, radius * 0.27f), Growth = 2.4f, Radius = radius * 0.3f, Speed = (radius * 3f, radius * 9f),
        Lobes = 5, Stray = 0.35f, Drag = 6f, Fall = -3f, Colour = Soot * 0.6f, Cover = 1f, Fading = 0.7f, Heat = (0.85f, 1.5f), HeatLife = 0.75f,
        Age = (0.2f, 3f), Spin = 1.5f,
    };

    /// <summary>First flash of an explosion, which is white-hot and ends before the fire has spread.</summary>
    public static ParticleKind Core(float radius) => new()
    {
        Burst = 3, Life = (0.10f, 0.16f), Size = (radius * 0.35f, radius * 0.5f), Growth = 2f, Radius = radius * 0.2f, Speed = (radius, radius * 2f), Drag = 3f,
        Colour = Soot, Cover = 1f, Fading = 0.6f, Heat = (2.1f, 2.6f), HeatLife = 0.5f, Spin = 2f,
    };

    /// <summary>Large flash that lasts a tenth of a second.</summary>
    public static ParticleKind Flash(float radius) => new()
    {
        Shape = SpeckShape.Glow, Burst = 1, Life = 0.11f, Size = radius * 2.3f, Growth = 1.2f, Colour = new Vector3(2.6f, 1.2f, 0.42f), Fading = 1.6f,
    };

    /// <summary>Glow of the air around a fire.</summary>
    public static ParticleKind Shine(float radius) => new()
    {
        Shape = SpeckShape.Glow, Burst = 1, Life = 0.55f, Size = radius * 2.6f, Growth = 1.2f, Colour = new Vector3(0.45f, 0.14f, 0.025f), Fading = 1.5f,
    };

    public static ParticleKind Sparks(float radius, int count = 22) => new()
    {
        Shape = SpeckShape.Streak, Burst = count, Life = (0.35f, 1.2f), Size = (radius * 0.006f, radius * 0.016f), Radius = radius * 0.4f,
        Speed = (radius * 2.5f, radius * 7f), Drag = 1.8f, Fall = 12f, Colour = Spark, Stretch = 0.06f, Fading = 0.6f,
    };

    /// <summary>Small dark pieces that fly off.</summary>
    public static ParticleKind Splinters(float radius) => new()
    {
        Burst = 5, Life = (0.5f, 1f), Size = (radius * 0.03f, radius * 0.07f), Long = 1.7f, Speed = (radius * 3f, radius * 8f), Drag = 1.5f, Fall = 12f,
        Colour = new Vector3(0.05f), Cover = 1f, Fading = 0.2f, Age = 0f,
    };

    /// <summary>Black smoke that rises from a fire and is torn by the wind.</summary>
    public static ParticleKind Pall(float radius) => new()
    {
        Delay = 0.25f, Burst = 7, Life = (3.2f, 4.6f), Size = (radius * 0.45f, radius * 0.75f), Growth = 2.0f, Radius = radius * 0.8f,
        Speed = (0f, radius * 0.5f), Lobes = 5, Stray = 0.6f, Drag = 1f, Fall = -2.2f, Drift = 0.6f, Colour = Soot * 0.85f, Cover = 0.85f, FadeIn = 0.14f,
        Fading = 0.6f, Age = (1f, 2.9f),
    };

    /// <summary>Dark smoke behind a burning object: fire at the beginning, shreds at the end.</summary>
    public static ParticleKind BurningTrail(float size) => new()
    {
        Spacing = size * 0.55f, Rate = 5f, Life = (0.9f, 2.4f), Size = (size * 0.28f, size * 0.6f), Long = 1.5f, Growth = 3.8f,
        Push = new Vector3(0f, 0f, -4f), Speed = (0f, size * 0.9f), Drag = 1.2f, Fall = -1.2f, Drift = 0.8f,
        Colour = new Vector3(0.06f, 0.057f, 0.06f), Cover = 0.85f, Fading = 1.0f, Heat = (1.0f, 1.6f), HeatLife = 0.3f, Age = (0.4f, 3f), Spin = 0.8f,
    };

    /// <summary>Smoke from an engine of the player's plane.</summary>
    public static ParticleKind Streaming(bool burns) => BurningTrail(1f) with
    {
        Spacing = 0f, Rate = 40f, Follows = true, Life = (0.3f, 0.6f), Size = (0.2f, 0.36f), Growth = 4f, Long = 2.2f, Push = new Vector3(-1.5f, 1.6f, -30f),
        Speed = (0f, 2f), Drag = 0f, Fall = 0f, Drift = 0f,
        Cover = burns ? 0.55f : 0.42f, Heat = burns ? (1.2f, 1.7f) : 0f, HeatLife = 0.2f, Age = (burns ? 0.4f : 1.2f, 3f), FadeIn = 0.1f,
    };

    /// <summary>White smoke of a rocket motor. It has many small clouds, because the pilot looks along it, and large ones would look like
    /// overlapping scales.</summary>
    public static ParticleKind RocketTrail(float size) => new()
    {
        Spacing = size * 1.6f, Life = (2.6f, 4f), Size = (size * 0.6f, size * 1.1f), Long = 2.4f, Growth = 2.7f, Speed = (0f, size * 2f), Drag = 1.6f,
        Drift = 1.5f, Colour = new Vector3(1.1f), Cover = 0.6f, FadeIn = 0.02f, Fading = 1.4f, Heat = (0.9f, 1.3f), HeatLife = 0.05f, Age = (1.2f, 3f),
    };

    /// <summary>Blast of a motor that starts.</summary>
    public static ParticleKind Ignition(float size) => new()
    {
        Burst = 9, Duration = 0.1f, Life = (0.7f, 1.6f), Size = (size * 0.7f, size * 1.3f), Growth = 3.2f, Speed = (size * 2f, size * 8f),
        Aim = new Vector3(0f, 0f, -1.2f), Drag = 3f,
        Drift = 1f, Colour = new Vector3(1.1f), Cover = 0.8f, Fading = 1.2f, Heat = (1.0f, 1.6f), HeatLife = 0.18f, Age = (0.5f, 3f), Spin = 1f,
    };

    /// <summary>Smoke of a chimney or a burning wreck: thick at its foot, then bent and torn by the wind.</summary>
    /// <param name="burning">true for the black smoke of burning oil and paint</param>
    public static ParticleKind Column(float size, bool burning = false) => new()
    {
        // a wreck may still glide fast
        Rate = 7f, Spacing = burning ? size * 1.1f : 0f, Life = (8f, 16f), Size = (size * 0.33f, size * 0.53f), Growth = 8.5f, Radius = size * 0.3f,
        Speed = (0f, size * 0.15f),
        Push = new Vector3(1.6f, size * 0.7f + 2f, 0.8f), Drag = 0.13f, Drift = 2.2f,
        Colour = burning ? Soot : new Vector3(0.16f, 0.155f, 0.16f), Cover = burning ? 0.92f : 0.8f, FadeIn = 0.025f, Fading = 1.8f, Age = (0.6f, 3f),
    };

    public static ParticleKind GroundFire(float size) => new()
    {
        Rate = 26f, Life = (0.5f, 1.1f), Size = (size * 0.16f, size * 0.34f), Long = 1.5f, Growth = 1.7f, Radius = size * 0.5f,
        Push = new Vector3(0.4f, size * 1.2f, 0.2f), Speed = (0f, size * 0.4f),
        Colour = Soot, Cover = 0.8f, FadeIn = 0.12f, Fading = 0.8f, Heat = (0.75f, 1.35f), HeatLife = 0.7f, Age = (0.4f, 2.8f), Spin = 1f,
    };

    /// <summary>Jets of white water that stand for a moment and fall back.</summary>
    public static ParticleKind Fountain(float radius) => new()
    {
        Burst = 20, Life = (1.2f, 2.4f), Size = (radius * 0.09f, radius * 0.17f), Long = 2.6f, Growth = 2.6f, Radius = radius * 0.15f,
        Speed = (radius * 1.2f, radius * 6.5f),
        Aim = new Vector3(0f, 3.2f, 0f), Drag = 1.3f, Fall = radius * 1.9f, Colour = Water * 1.5f, Cover = 0.9f, FadeIn = 0.02f, Fading = 0.8f,
        Age = (1.5f, 3f),
    };

    /// <summary>Single drops, drawn as lines, which fly farther than the column of water.</summary>
    public static ParticleKind Drops(float radius) => new()
    {
        Shape = SpeckShape.Streak, Burst = 16, Life = (0.8f, 1.6f), Size = (radius * 0.012f, radius * 0.03f), Speed = (radius * 2f, radius * 5f),
        Aim = new Vector3(0f, 1.6f, 0f),
        Drag = 0.5f, Fall = radius * 2.2f, Colour = new Vector3(0.55f, 0.6f, 0.65f), Cover = 0.6f, Stretch = 0.07f, Fading = 0.5f,
    };

    /// <summary>Spray that spreads over the water.</summary>
    public static ParticleKind Spray(float radius) => new()
    {
        Burst = 10, Life = (0.8f, 1.5f), Size = (radius * 0.14f, radius * 0.26f), Growth = 3f, Radius = radius * 0.3f, Speed = (radius * 1.6f, radius * 2.8f),
        Level = true, Drag = 2.2f, Colour = Water * 1.4f, Cover = 0.75f, Fading = 1.1f, Age = (1f, 3f),
    };

    /// <summary>Foam that stays on the water as a growing ring.</summary>
    public static ParticleKind Foam(float radius) => new()
    {
        Shape = SpeckShape.Flat, Burst = 9, Life = (3f, 4.5f), Size = (radius * 0.35f, radius * 0.5f), Growth = 2.1f, Radius = radius * 0.45f, Shell = 0.2f,
        Speed = (radius * 0.9f, radius * 1.3f),
        Level = true, Drag = 1.4f, Colour = Water, Cover = 0.75f, FadeIn = 0.04f, Fading = 1.1f, Age = (1.2f, 3f), Spin = 0.1f,
    };

    /// <summary>Burnt ground around a wreck.</summary>
    public static ParticleKind Scorch(float radius) => new()
    {
        Shape = SpeckShape.Flat, Burst = 7, Life = 600f, Size = (radius * 0.5f, radius * 0.9f), Radius = radius * 0.6f, Colour = Soot * 0.4f, Cover = 0.7f,
        Fading = 0.2f, Age = 2f,
    };

    /// <summary>Earth thrown up in jets.</summary>
    public static ParticleKind Dirt(float radius) => new()
    {
        Burst = 40, Life = (0.45f, 1.1f), Size = (radius * 0.025f, radius * 0.06f), Long = 2.6f, Growth = 3.4f, Radius = radius * 0.2f,
        Speed = (radius * 1.2f, radius * 4.4f), Lobes = 7, Stray = 0.25f,
        Aim = new Vector3(0f, 1.5f, 0f), Drag = 1.8f, Fall = radius * 1.5f, Colour = Earth * 0.4f, Cover = 0.95f, Fading = 2f, Age = (1.8f, 3f),
    };

    /// <summary>Ring of dust that spreads over the ground.</summary>
    public static ParticleKind Dust(float radius) => new()
    {
        Burst = 14, Life = (1.4f, 3f), Size = (radius * 0.18f, radius * 0.34f), Growth = 2.8f, Radius = radius * 0.4f, Speed = (radius * 1.8f, radius * 3.4f),
        Level = true, Drag = 2.4f, Fall = -1f, Drift = 1f, Colour = Earth, Cover = 0.7f, FadeIn = 0.03f, Fading = 1.1f, Age = (1f, 3f),
    };

    public static ParticleKind Puff(float size, Vector3 colour, float life, float cover = 0.62f) => new()
    {
        Burst = 5, Life = (life * 0.8f, life * 1.2f), Size = (size * 0.8f, size * 1.2f), Growth = 1.8f, Radius = size * 0.7f, Speed = (0f, size * 0.5f),
        Drag = 2f,
        Fall = -0.4f, Colour = colour, Cover = cover, FadeIn = 0.02f, Heat = (0.2f, 0.9f), HeatLife = 0.22f,
    };
}
