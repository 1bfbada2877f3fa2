namespace Saltwing.Battle;

/// <summary>Pauses and resumes the time of the battle.</summary>
public static class TimeEx
{
    const float Running = 1f;

    static Clock Clock => World.Current.Clock;

    public static bool IsPaused => Clock.IsPaused;

    public static void PauseGame() => Change(Clock.Paused, true);

    public static void ResumeGame() => Change(Running, false);

    static void Change(float scale, bool paused)
    {
        // told before the change, so that listeners still see the old time scale
        if (Clock.Scale != scale)
            Messenger.BroadcastEvent(FightConst.PAUSE_CHANGED, paused);
        Clock.Scale = scale;
    }
}
