namespace Saltwing.Game;

/// <summary>Water that rises over dry land. At first it covers only the lowest places.</summary>
public sealed class RisingSea : Component
{
    /// <summary>Height from which the water rises: just below the old basins, so that it appears in them at once.</summary>
    const float Dry = -0.1f;

    float from = Dry, to = Dry, seconds = 1f, time = 1f;

    public static RisingSea Add() => new SceneObject("The sea that comes back") { Position = new Vector3(0f, Dry, 0f) }.Add<RisingSea>();

    public void Rise(float height, float within)
    {
        if (!Get<Sea>().Exists())
        {
            Object.Add<Sea>();
            Object.Add<WScreenReflection>();
        }
        (from, to, seconds, time) = (Object.Position.Y, height, within, 0f);
    }

    protected override void OnUpdate()
    {
        if (time >= seconds)
            return;
        time += Clock.Delta;
        Object.Position = new Vector3(0f, Smooth.Lerp(from, to, Smooth.Clamp01(time / seconds)), 0f);
    }
}
