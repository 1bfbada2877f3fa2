using System.Numerics;
using System.Runtime.CompilerServices;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Light and haze of the current frame: the mood of the scene, changed by storms and flashes. All shaders of the scene receive it.</summary>
sealed record Air(Mood Mood, Vector3 Tint, Vector3 SunTint, Vector3 HazeTint, float HazeDensity, float Time, Flash? Flash = null, float White = 0f,
    float Thinned = 0f, float Glare = 1f)
{
    static readonly ConditionalWeakTable<Mood, WColorBlend> blends = [];

    /// <summary>Haze of the scene, by default that of the mood.</summary>
    public WColorBlend Blend { get; init; } = blends.GetValue(Mood, WColorBlend.Of);

    /// <summary>Haze density as a multiple of the mood's.</summary>
    public float HazeScale => HazeDensity / MathF.Max(Mood.HazeDensity, Mood.Clearest);

    /// <summary>Colour of the white inside a cloud.</summary>
    public Vector3 CloudLight => (Mood.Sun * 0.36f + Mood.CloudShade * 0.55f) * Tint;

    /// <summary>Light and haze for a camera at a height.</summary>
    public static Air Of(World world, float height)
    {
        Sky? sky = world.View.Sky;
        Mood mood = world.View.Hall?.Mood ?? (sky is { Overcast: { } layer } ? layer.LightAt(height, sky.Mood) : sky?.Mood) ?? Nothing;
        Vector3 tint = Light(sky?.Tint), sun = tint * Light(sky?.SunTint), haze = tint * Light(sky?.HazeTint);
        // limited to an hour, because the waves would stutter with larger numbers
        var air = new Air(mood, tint, sun, haze, mood.HazeDensity * (sky is null ? 1f : sky.HazeScale * sky.HazeLeft), (float)(world.Clock.Time % 3600.0),
            Brightest(world.View));
        return world.View.ColorBlend is { blendTexture: not null } own ? air with { Blend = own } : air;
    }

    /// <summary>The strongest explosion, the only one that lights up solid objects. Smoke is lit by all of them.</summary>
    static Flash? Brightest(View view)
    {
        Flash? found = null;
        float most = 0.06f;
        foreach (Flash flash in view.Flashes)
        {
            float strength = flash.Now * flash.ScaledReach / 20f;
            if (strength > most)
                (found, most) = (flash, strength);
        }
        return found;
    }

    static readonly Mood Nothing = new("none");

    static Vector3 Light(Colour? c) => c is { } known ? new Vector3(known.R, known.G, known.B) : Vector3.One;

    public void Send(ShaderProgram shader, in Eye eye, HazePicture? picture)
    {
        shader.Use();
        shader.Set("toScreen", eye.ToScreen);
        shader.Set("eye", eye.Position);
        shader.Set("sunWay", Mood.SunDirection);
        shader.Set("sunLight", Mood.Sun * SunTint);
        shader.Set("zenith", Mood.Zenith * Tint);
        shader.Set("horizon", Mood.Horizon * Tint);
        shader.Set("haze", Vector3.Lerp(Mood.Haze * HazeTint, CloudLight, White));
        shader.Set("sunHaze", Mood.SunHaze * HazeTint);
        picture?.Send(shader, this);
        shader.Set("white", White);
        shader.Set("thinned", Thinned);
        shader.Set("hazeDensity", HazeDensity);
        shader.Set("exposure", Mood.Exposure * Glare);
        shader.Set("time", Time);
        shader.Set("flash", Flash is { } f ? new Vector4(f.Place, 1f / (f.ScaledReach * f.ScaledReach)) : default);
        shader.Set("flashLight", Flash?.Now ?? 0f);
    }
}
