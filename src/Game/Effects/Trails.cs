using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Smoke, vapour, wakes and lights of moving objects.</summary>
public static class Trails
{
    static readonly Colour Vapour = new(0.085f, 0.095f, 0.105f), TracerLight = new(7f, 2.2f, 0.35f);

    const float Sunny = 3.3f, FlareNearest = 45f;

    /// <summary>Creates smoke and flame of a rocket motor. When it is detached and stopped, the smoke drifts until it is gone.</summary>
    public static SceneObject Rocket(float size, Vector3? light = null)
    {
        Vector3 glow = light ?? new Vector3(1.6f, 0.6f, 0.16f);
        var made = new SceneObject("RocketTrail");
        made.Add(new SmokeTrail(Fumes.RocketTrail(size)));
        made.Add(new ParticleSystem(Fumes.Ignition(size)));
        // a halo, a white core and a flame
        made.Add(new Flicker(size * 3.6f, glow * 0.35f));
        made.Add(new Flicker(size * 0.6f, glow * 4f + new Vector3(1.2f)));
        made.Add(new Flicker(size * 0.35f, glow * 3f) { Tongue = size * 7f });
        made.Add(new Flash { Reach = size * 12f, Strength = 2f, Blink = 0.1f, Burning = 0.4f });
        return made;
    }

    /// <summary>Creates dark smoke behind a burning object.</summary>
    public static SceneObject Burning(float size)
    {
        var made = new SceneObject("BurningTrail");
        made.Add(new SmokeTrail(Fumes.BurningTrail(size)));
        return made;
    }

    /// <summary>Creates the thin vapour trail of a wing tip.</summary>
    public static Trail WingTip() => new() { Lifetime = 0.55f, StartWidth = 0.03f, EndWidth = 0.13f, Colour = Vapour, Step = 1.2f };

    /// <summary>Brightness of vapour at this time of day, relative to a bright day. At night, white trails would look like wires.</summary>
    public static float VapourLight => World.Current.View.Sky is { } sky ? Math.Clamp(MathF.Max(sky.Mood.Sun.X, sky.Mood.Sun.Z) / Sunny, 0.35f, 1f) : 1f;

    /// <summary>Creates the long trail of a plane, which shows from far away where the plane comes from and how it turns.</summary>
    public static Trail Contrail() =>
        new() { Lifetime = 3.2f, StartWidth = 0.2f, EndWidth = 2.2f, Widest = 0.005f, Colour = new Colour(0.12f, 0.125f, 0.13f, VapourLight), Step = 14f };

    /// <summary>Creates the white wake behind a ship. Its brightness follows the time of day.</summary>
    public static Trail Wake(float width)
    {
        Mood mood = World.Current.View.Sky?.Mood ?? new Mood("none");
        Vector3 foam = (mood.Sun * mood.SunDirection.Y * 0.9f + mood.Horizon * 0.5f) * 0.32f;
        return new()
        {
            Lifetime = 22f, StartWidth = width, EndWidth = width * 2.6f, Level = true, Colour = new Colour(foam.X, foam.Y, foam.Z, 0.8f), Step = width * 2f,
        };
    }

    /// <summary>Creates the light of a cannon round.</summary>
    public static Tracer Tracer(float size = 1f) => new() { Length = 12.5f * size, Width = 0.06f * size, Colour = TracerLight };

    /// <summary>Creates a flare that burns white, drips and sinks, with a thin trail.</summary>
    public static SceneObject Flare()
    {
        var made = new SceneObject("Flare");
        made.Add(new SmokeTrail(Fumes.RocketTrail(0.45f) with { Life = (1.2f, 2.6f), Cover = 0.8f }));
        made.Add(new Flicker(2.8f, new Vector3(0.8f, 0.36f, 0.12f)) { Nearest = FlareNearest });
        made.Add(new Flicker(0.7f, new Vector3(5f, 4f, 3f)) { Nearest = FlareNearest });
        made.Add(new ParticleSystem(new ParticleKind
        {
            Shape = SpeckShape.Streak, Rate = 26f, Life = (0.3f, 0.7f), Size = (0.03f, 0.06f), Speed = (2f, 7f), Drag = 1f, Fall = 14f,
            Colour = new Vector3(5f, 3f, 1.2f), Stretch = 0.09f,
        }, looping: true));
        return made;
    }

    /// <summary>Creates the white clouds over both wings that hard turns cause in damp air.</summary>
    public static SceneObject WingClouds(float span)
    {
        var made = new SceneObject("WingClouds");
        var kind = new ParticleKind
        {
            Shape = SpeckShape.Mist, Rate = 55f, Life = (0.22f, 0.4f), Size = (0.8f, 1.4f), Growth = 1.8f, Follows = true,
            Area = new Vector3(span * 0.25f, 0.12f, 1.6f),
            Push = new Vector3(0f, 0f, -9f), Colour = new Vector3(0.95f, 0.97f, 1f), Cover = 0.8f, FadeIn = 0.25f,
        };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            new SceneObject("Cloud", made) { LocalPosition = new Vector3(side * span * 0.5f, 0.3f, 0f) }.Add(new ParticleSystem(kind, looping: true));
        return made;
    }

    /// <summary>Streaks of air that rush past the plane.</summary>
    public static ParticleKind AirFlow() => new()
    {
        Shape = SpeckShape.Streak, Rate = 26f, Life = 0.5f, Size = 0.02f, Follows = true, Area = new Vector3(9f, 5f, 3f),
        Push = new Vector3(0f, 0f, -90f), Colour = new Vector3(0.11f, 0.12f, 0.13f), Stretch = 0.06f, FadeIn = 0.2f,
    };

    /// <param name="seconds">seconds until the smoke ends; 0 for endless smoke</param>
    public static SceneObject Column(float size, bool burning = false, float seconds = 0f)
    {
        var made = new SceneObject("Smoke");
        // the smoke starts above the flames, because it would hide them
        SceneObject top = burning ? new SceneObject("Top", made) { LocalPosition = new Vector3(0f, size * 0.7f, 0f) } : made;
        top.Add(new ParticleSystem(Fumes.Column(size, burning) with { Duration = seconds }, looping: seconds == 0f));
        if (burning)
            made.Add(new ParticleSystem(Fumes.GroundFire(size * 0.8f) with { Duration = seconds }, looping: seconds == 0f));
        return made;
    }
}
