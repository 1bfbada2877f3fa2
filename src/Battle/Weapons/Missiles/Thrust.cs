namespace Saltwing.Battle;

/// <summary>How missiles and torpedoes come up to speed: from that of their launch to their own, ever more gently.</summary>
static class Thrust
{
    /// <param name="own">the speed that it flies at; a quick launch may carry it beyond, but not beyond the cap</param>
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
