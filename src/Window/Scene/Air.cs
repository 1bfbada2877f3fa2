using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Light and haze of this frame: the mood with whatever storms and flashes do to it. Every shader of the scene gets it.</summary>
sealed record Air(Mood Mood, Vector3 Tint, float HazeDensity, float Time)
{
    public static Air Of(World world)
    {
        Sky? sky = world.View.Sky;
        Mood mood = world.View.Hall?.Mood ?? sky?.Mood ?? Nothing;
        Colour tint = sky?.Tint ?? Colour.White;
        // the waves need only the lower digits; after hours the others would make them jump
        return new Air(mood, new Vector3(tint.R, tint.G, tint.B), mood.HazeDensity * (sky?.HazeScale ?? 1f), (float)(world.Clock.Time % 3600.0));
    }

    static readonly Mood Nothing = new("none");

    public void Send(ShaderProgram shader, in Eye eye)
    {
        shader.Use();
        shader.Set("toScreen", eye.ToScreen);
        shader.Set("eye", eye.Position);
        shader.Set("sunWay", Mood.SunDirection);
        shader.Set("sunLight", Mood.Sun * Tint);
        shader.Set("zenith", Mood.Zenith * Tint);
        shader.Set("horizon", Mood.Horizon * Tint);
        shader.Set("haze", Mood.Haze * Tint);
        shader.Set("sunHaze", Mood.SunHaze * Tint);
        shader.Set("hazeDensity", HazeDensity);
        shader.Set("exposure", Mood.Exposure);
        shader.Set("time", Time);
    }
}
