namespace Saltwing.Game;

/// <summary>Guns fire for a while, then pause for a while.</summary>
sealed class BurstCycle(bool startsWithPause)
{
    bool pausing = !startsWithPause;
    float left;
    double nextShot;

    public bool Pausing => pausing;

    /// <summary>True whenever a shot is due.</summary>
    public bool Step(Component gun, float burst, float pauseMin, float pauseMax, float rate)
    {
        left -= gun.Clock.Delta;
        if (left <= 0f)
        {
            pausing = !pausing;
            left = pausing ? gun.World.Chance.Range(pauseMin, pauseMax) : burst;
        }
        if (pausing || gun.Clock.Time < nextShot)
            return false;
        // counted from when the shot was due: as fast at any frame rate
        nextShot = Math.Max(nextShot, gun.Clock.Time - gun.Clock.Delta) + 1f / rate;
        return true;
    }
}
