namespace Saltwing.Game;

/// <summary>Waves of dense sand in a storm. Between them the land can be seen.</summary>
public sealed class SandGusts : Component
{
    /// <summary>Seconds between two waves, and between two gusts.</summary>
    const float Wall = 34f, Squall = 7.3f;

    /// <summary>Shares of the dust and of the flying sand that remain between the waves.</summary>
    const float Gap = 0.36f, Calm = 0.25f;

    double came;

    protected override void OnEnabled() => came = Clock.Time;

    protected override void OnUpdate()
    {
        float since = (float)(Clock.Time - came), wall = Swell(since / Wall);
        float strength = wall * wall * wall * Smooth.Lerp(0.7f, 1f, Swell(since / Squall));
        if (World.View.Sky is { } sky)
            sky.HazeLeft = Smooth.Lerp(Gap, 1f, strength);
        if (Object.GetBelow<ParticleSystem>() is { } sand)
            sand.RateScale = Smooth.Lerp(Calm, 1f, strength);
    }

    protected override void OnDisabled()
    {
        if (World.View.Sky is { } sky)
            sky.HazeLeft = 1f;
    }

    /// <summary>Smooth wave: 1 at whole numbers, 0 halfway between them.</summary>
    static float Swell(float turns) => 0.5f + 0.5f * MathF.Cos(turns * MathF.Tau);
}
