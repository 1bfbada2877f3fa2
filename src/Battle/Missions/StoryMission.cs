namespace Saltwing.Battle;

/// <summary>Base of the story missions: waves of units with tasks. Most of a mission is defined in tables. Its class holds only what the tables
/// cannot express, and is empty for many missions.</summary>
public abstract partial class StoryMission : MapModeBasicCtl
{
    int allKills;
    Defeat why;

    /// <summary>Place and time at which the last enemy was destroyed.</summary>
    (Vector3 Place, double Time) lastFallen;

    protected override void OnStarted()
    {
        waveAnchor = new SceneObject("Wave anchor");
        battleMiddle = new SceneObject("Middle of the battle");
        this.Listen(FightConst.UNIT_DEAD_OBJECT, CountWaveKill);
        this.Listen(FightConst.UNIT_DEAD_CAMP, CheckWaveDone);
        this.Listen(FightConst.PLAYER_DEAD, OnPlayerDead);
        this.Listen(FightConst.MISSION_FAIL_REQUEST, OnFailEvent);
        this.Listen<Said>(_ => spokenUntil = Clock.Time + SaidSeconds);
        InitMode();
    }

    public override void InitMode()
    {
        Fight.playEnterVideo = true;
        base.InitMode();
        Messenger.Tell(new MissionBegan(this));
        LoadMissionData();
        SpawnPlayer();
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, false);
        Run(PlayEnterVideo());
        Run(CreatorAllAI());
    }

    /// <summary>Seconds for which the last enemy burns. If the mission ends within that time, the camera may show the place.</summary>
    const double StillBurning = 1.0;

    protected override void OnMissionSuccess()
    {
        if (isRunning)
            End(base.OnMissionSuccess, won: true);
    }

    protected void Lose(Defeat how)
    {
        if (IsDecided)
            return;
        why = how;
        OnMissionFail();
    }

    protected override void OnMissionFail()
    {
        if (isRunning)
            End(base.OnMissionFail, won: false);
    }

    /// <summary>A player who leaves during the closing dialogue of a won mission has still won.</summary>
    protected override void OnFailEvent()
    {
        if (IsDecided)
            OnMissionSuccess();
        else
            OnMissionFail();
    }

    /// <summary>Assumed seconds of a line that is played by the name of its sound.</summary>
    const double SaidSeconds = 3;

    /// <summary>Plays a line over the radio.</summary>
    protected static void PlayMissionVoice(string line) => Messenger.Tell(new Said(line));

    void End(Action stop, bool won)
    {
        stop();
        // a player who gives up during a scene leaves the scene, too
        Fight.isInMovie = false;
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        bool burning = allKills > 0 && Clock.Time - lastFallen.Time < StillBurning;
        Messenger.Tell(new MissionEnded(won, allKills, burning ? lastFallen.Place : null, why));
    }

    /// <summary>Offers the player a new plane, unless the mission is already won.</summary>
    void OnPlayerDead()
    {
        if (isRunning && !IsDecided)
            Run(Revive());
    }

    /// <summary>Plays the opening film of the mission, if the battle is displayed.</summary>
    IEnumerator<Wait> PlayEnterVideo()
    {
        yield return Wait.Until(static () => Fight.isReady);
        if (Fight.Show is { } show)
            yield return Wait.For(show.Opening());
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, true);
        Fight.playEnterVideo = false;
    }
}
