namespace Saltwing.Game;

/// <summary>On the sand of a storm: it comes in walls, with squalls inside, and between them the land is seen again.</summary>
public sealed class SandGusts : Component
{
    /// <summary>Seconds from wall to wall, and from squall to squall.</summary>
    const float Wall = 34f, Squall = 7.3f;

    /// <summary>Shares of the dust and of the flying sand that are left between the walls.</summary>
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

    /// <summary>1 at whole numbers, 0 half-way between them.</summary>
    static float Swell(float turns) => 0.5f + 0.5f * MathF.Cos(turns * MathF.Tau);
}
