using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>The kinds of smoke, fire and light that all effects are mixed from. Sizes follow the radius of the effect.</summary>
static class Fumes
{
    static readonly Vector3 Soot = new(0.085f, 0.075f, 0.072f), Spark = new(4.2f, 1.7f, 0.42f), Water = new(0.93f, 0.96f, 1f);

    /// <summary>Large balls, hot inside under a dark crust.</summary>
    public static ParticleKind Fireball(float radius) => new()
    {
        Burst = 22, Life = (1.1f, 1.9f), Size = (radius * 0.42f, radius * 0.68f), Growth = 1.7f,
        Radius = radius * 0.45f, Speed = (radius * 1.2f, radius * 2.4f), Drag = 4.5f, Fall = -3f,
        Colour = Soot * 1.5f, Cover = 0.96f, FadeIn = 0.07f, Fading = 0.5f, Heat = (1.0f, 1.5f), Crust = 0.6f, HeatLife = 1.25f, Spin = 0.5f,
    };

    /// <summary>Small balls that break up the outline.</summary>
    public static ParticleKind Billows(float radius) => new()
    {
        Burst = 34, Life = (0.8f, 1.6f), Size = (radius * 0.2f, radius * 0.42f), Growth = 1.8f,
        Radius = radius * 0.55f, Speed = (radius * 2.2f, radius * 3.6f), Drag = 5f, Fall = -2f,
        Colour = Soot * 1.6f, Cover = 0.95f, FadeIn = 0.1f, Fading = 0.55f, Heat = (0.95f, 1.5f), Crust = 0.75f, HeatLife = 1.1f, Spin = 0.9f,
    };

    /// <summary>The first blink: white-hot, and gone before the fire has spread.</summary>
    public static ParticleKind Core(float radius) => new()
    {
        Burst = 7, Life = (0.16f, 0.3f), Size = (radius * 0.4f, radius * 0.6f), Growth = 1.9f, Radius = radius * 0.25f, Speed = (radius, radius * 2f), Drag = 3f,
        Colour = Soot, Cover = 1f, Fading = 0.6f, Heat = (2.1f, 2.6f), HeatLife = 0.5f, Spin = 2f,
    };

    /// <summary>The air around it lights up. Weak and orange, as all lights before a bright sky.</summary>
    public static ParticleKind Flash(float radius) => new()
    {
        Shape = SpeckShape.Glow, Burst = 1, Life = 0.16f, Size = radius * 2.1f, Growth = 1.3f, Colour = new Vector3(1.3f, 0.5f, 0.11f),
    };

    /// <summary>Weak and orange: strong light turns white before a bright sky.</summary>
    public static ParticleKind Shine(float radius) => new()
    {
        Shape = SpeckShape.Glow, Burst = 1, Life = 0.9f, Size = radius * 2.4f, Growth = 1.2f, Colour = new Vector3(0.85f, 0.28f, 0.06f),
    };

    public static ParticleKind Sparks(float radius, int count = 34) => new()
    {
        Shape = SpeckShape.Streak, Burst = count, Life = (0.35f, 0.95f), Size = (radius * 0.008f, radius * 0.022f), Radius = radius * 0.5f,
        Speed = (radius * 1.8f, radius * 4f), Drag = 1.2f, Fall = 9f, Colour = Spark, Stretch = 0.14f, Fading = 0.7f,
    };

    /// <summary>What hangs in the air long afterwards.</summary>
    public static ParticleKind Pall(float radius) => new()
    {
        Burst = 10, Life = (2.8f, 4.8f), Size = (radius * 0.5f, radius * 0.8f), Growth = 2.2f, Radius = radius * 0.7f,
        Speed = (0f, radius * 0.4f), Drag = 1f, Fall = -0.8f, Colour = Soot * 1.7f, Cover = 0.55f, FadeIn = 0.2f, Fading = 1.2f,
    };

    /// <summary>Dark smoke that a burning thing leaves behind.</summary>
    public static ParticleKind BurningTrail(float size) => new()
    {
        Spacing = size * 0.55f, Rate = 8f, Life = (1.6f, 2.8f), Size = (size * 0.5f, size * 0.7f), Growth = 3.2f, Speed = (0f, size * 0.3f), Drag = 0.8f, Fall = -0.7f,
        Colour = new Vector3(0.13f, 0.125f, 0.13f), Cover = 0.7f, Fading = 1.1f, Heat = (0.5f, 1.1f), HeatLife = 0.3f,
    };

    /// <summary>Smoke from an engine of the plane before the eye; with flames when it is nearly lost.</summary>
    public static ParticleKind Streaming(bool burns) => BurningTrail(1f) with
    {
        Spacing = 0f, Rate = 46f, Follows = true, Life = (0.35f, 0.55f), Size = (0.35f, 0.6f), Growth = 3.4f, Push = new Vector3(-1.5f, 1.2f, -26f), Drag = 0f, Fall = 0f,
        Cover = burns ? 0.6f : 0.4f, Heat = burns ? (1f, 1.5f) : 0f, HeatLife = 0.22f,
    };

    /// <summary>White smoke of a rocket motor.</summary>
    public static ParticleKind RocketTrail(float size) => new()
    {
        Spacing = size * 1.5f, Life = (1.9f, 2.7f), Size = (size * 0.8f, size * 1.15f), Growth = 2.6f, Speed = (0f, size * 0.35f), Drag = 0.5f,
        Colour = new Vector3(0.93f, 0.95f, 0.98f), Cover = 0.66f, FadeIn = 0.03f, Fading = 1.1f, Heat = (0.7f, 0.9f), HeatLife = 0.05f,
    };

    /// <summary>Smoke from a chimney or a burning wreck on the ground.</summary>
    public static ParticleKind Column(float size) => new()
    {
        Rate = 7f, Life = (4f, 7f), Size = (size * 0.5f, size * 0.8f), Growth = 4f, Radius = size * 0.3f, Speed = (0f, size * 0.2f),
        Push = new Vector3(1.6f, size * 0.9f + 2f, 0.8f), Drag = 0.12f, Colour = new Vector3(0.16f, 0.155f, 0.16f), Cover = 0.55f, FadeIn = 0.08f, Fading = 1.2f,
    };

    public static ParticleKind GroundFire(float size) => new()
    {
        Rate = 12f, Life = (0.5f, 1f), Size = (size * 0.35f, size * 0.6f), Growth = 1.4f, Radius = size * 0.5f, Push = new Vector3(0.4f, size * 1.1f, 0.2f),
        Colour = Soot, Cover = 0.8f, FadeIn = 0.15f, Heat = (1.1f, 1.5f), HeatLife = 0.9f, Spin = 1.5f,
    };

    /// <summary>A column of white water that falls back.</summary>
    public static ParticleKind Fountain(float radius) => new()
    {
        Burst = 34, Life = (1.2f, 2.4f), Size = (radius * 0.13f, radius * 0.3f), Growth = 2.4f, Radius = radius * 0.16f, Speed = (radius * 0.8f, radius * 5.2f),
        Aim = new Vector3(0f, 6.5f, 0f), Drag = 0.9f, Fall = radius * 1.6f, Colour = Water, Cover = 0.9f, Fading = 0.8f,
    };

    /// <summary>Spray that spreads over the water.</summary>
    public static ParticleKind Spray(float radius) => new()
    {
        Burst = 18, Life = (0.9f, 1.7f), Size = (radius * 0.2f, radius * 0.4f), Growth = 2.6f, Radius = radius * 0.5f, Speed = (radius * 0.6f, radius * 1.4f),
        Aim = new Vector3(0f, 0.35f, 0f), Drag = 1.8f, Fall = 2f, Colour = Water, Cover = 0.6f, Fading = 1.2f,
    };

    /// <summary>Earth and dust thrown up from the ground.</summary>
    public static ParticleKind Dust(float radius) => new()
    {
        Burst = 20, Life = (1.2f, 2.6f), Size = (radius * 0.25f, radius * 0.5f), Growth = 2.6f, Radius = radius * 0.3f, Speed = (radius * 1f, radius * 2.6f),
        Aim = new Vector3(0f, 1.3f, 0f), Drag = 1.6f, Fall = 4f, Colour = new Vector3(0.30f, 0.25f, 0.19f), Cover = 0.8f, Fading = 1f,
    };

    public static ParticleKind Puff(float size, Vector3 colour, float life, float cover = 0.62f) => new()
    {
        Burst = 5, Life = (life * 0.8f, life * 1.2f), Size = (size * 0.8f, size * 1.2f), Growth = 1.8f, Radius = size * 0.7f, Speed = (0f, size * 0.5f), Drag = 2f,
        Fall = -0.4f, Colour = colour, Cover = cover, FadeIn = 0.02f, Heat = (0.2f, 0.9f), HeatLife = 0.22f,
    };
}
