using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Light and haze of this frame: the mood with whatever storms and flashes do to it. Every shader of the scene gets it.</summary>
sealed record Air(Mood Mood, Vector3 Tint, Vector3 SunTint, Vector3 HazeTint, float HazeDensity, float Time, Flash? Flash = null, float White = 0f, float Thinned = 0f, float Glare = 1f)
{
    /// <summary>As an eye at some height sees it.</summary>
    public static Air Of(World world, float height)
    {
        Sky? sky = world.View.Sky;
        Mood mood = world.View.Hall?.Mood ?? (sky is { Overcast: { } layer } ? layer.LightAt(height, sky.Mood) : sky?.Mood) ?? Nothing;
        Vector3 tint = Light(sky?.Tint), sun = tint * Light(sky?.SunTint), haze = tint * Light(sky?.HazeTint);
        // the waves need only the lower digits; after hours the others would make them jump
        return new Air(mood, tint, sun, haze, mood.HazeDensity * (sky?.HazeScale ?? 1f), (float)(world.Clock.Time % 3600.0), Brightest(world.View));
    }

    /// <summary>Only one shines on solid things; smoke takes the light of all.</summary>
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

    public void Send(ShaderProgram shader, in Eye eye)
    {
        shader.Use();
        shader.Set("toScreen", eye.ToScreen);
        shader.Set("eye", eye.Position);
        shader.Set("sunWay", Mood.SunDirection);
        shader.Set("sunLight", Mood.Sun * SunTint);
        shader.Set("zenith", Mood.Zenith * Tint);
        shader.Set("horizon", Mood.Horizon * Tint);
        Vector3 cloud = (Mood.Sun * 0.36f + Mood.CloudShade * 0.55f) * Tint;
        shader.Set("haze", Vector3.Lerp(Mood.Haze * HazeTint, cloud, White));
        shader.Set("sunHaze", Vector3.Lerp(Mood.SunHaze * HazeTint, cloud * 1.5f, White));
        shader.Set("white", White);
        shader.Set("thinned", Thinned);
        shader.Set("hazeDensity", HazeDensity);
        shader.Set("exposure", Mood.Exposure * Glare);
        shader.Set("time", Time);
        shader.Set("flash", Flash is { } f ? new Vector4(f.Place, 1f / (f.ScaledReach * f.ScaledReach)) : default);
        shader.Set("flashLight", Flash?.Now ?? 0f);
    }
}
