namespace Saltwing.Battle;

/// <summary>The clock of waves that have to be won in time.</summary>
public abstract partial class StoryMission
{
    /// <summary>Seconds.</summary>
    protected float waveTimeLeft = NoLimit;

    bool timerShown = true;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        FollowPlayer();
        // a wave that was won in time can no longer be lost, and where everything waits for the pilot's hand, the clock waits, too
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
