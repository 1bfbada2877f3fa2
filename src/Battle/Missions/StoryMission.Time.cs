namespace Saltwing.Battle;

/// <summary>The time limit of waves.</summary>
public abstract partial class StoryMission
{
    /// <summary>Seconds left in the wave.</summary>
    protected float waveTimeLeft = NoLimit;

    bool timerShown = true;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        FollowPlayer();
        // the clock stops once the wave is won, and while the battle waits for an action of the player
        if (!isRunning || wavePaused || waveDone || currentWave == 0 || Fight.isHeld)
            return;
        UpdateWaveTimer(step: true);
        TalkOn();
    }

    void UpdateWaveTimer(bool step)
    {
        if (waveTimeLeft >= 0f)
        {
            timerShown = true;
            TickWaveTimer(step);
        }
        else if (timerShown)
        {
            timerShown = false;
            Messenger.BroadcastEvent(Constant.WAVE_TIMER, NoLimit);
        }
    }

    protected virtual void TickWaveTimer(bool step)
    {
        if (step)
            waveTimeLeft = MathF.Max(waveTimeLeft - Clock.Delta, 0f);
        Messenger.BroadcastEvent(Constant.WAVE_TIMER, waveTimeLeft);
        if (waveTimeLeft <= 0f)
            OnTimeOver();
    }

    protected virtual void OnTimeOver() => Lose(Defeat.Time);
}
