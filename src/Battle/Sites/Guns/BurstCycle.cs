namespace Saltwing.Battle;

/// <summary>The rhythm of a gun: bursts with pauses between them.</summary>
sealed class BurstCycle(bool startsWithPause)
{
    bool pausing = !startsWithPause;
    float left;
    RateOfFire shots;

    public bool Pausing => pausing;

    /// <summary>Advances the rhythm by one frame. Returns true when a shot is due.</summary>
    public bool Step(Component gun, float burst, float pauseMin, float pauseMax, float rate)
    {
        left -= gun.Clock.Delta;
        if (left <= 0f)
        {
            pausing = !pausing;
            left = pausing ? gun.World.Chance.Range(pauseMin, pauseMax) : burst;
        }
        return !pausing && shots.Fires(gun.Clock, 1f / rate);
    }
}
