namespace Saltwing.Battle;

/// <summary>Acceleration of missiles and torpedoes, from the speed of their launch to their own. It gets weaker towards the end.</summary>
static class Thrust
{
    /// <param name="own">the weapon's own speed; a fast launch may carry it beyond that, but not beyond the cap</param>
    public static float SpeedAt(float seconds, float launch, float own, float acc, float cap)
    {
        if (acc <= 0f)
            return launch;
        float reached = launch + acc * WeaponComArgsMgr.Instance.GetSpeedUpTime();
        float top = reached <= own ? own : MathF.Min(reached, cap);
        float ramp = (top - launch) / acc;
        return seconds > ramp ? top : EaseTween.EaseOutCubic(launch, top, seconds / ramp);
    }
}
