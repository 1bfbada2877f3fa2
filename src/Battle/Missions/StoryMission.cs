namespace Saltwing.Battle;

/// <summary>A mission of the story: waves of units, each with something to do. What rows of the tables can tell stands there; the class of
/// a mission holds what it does otherwise, and for many that is nothing.</summary>
public abstract partial class StoryMission : MapModeBasicCtl
{
    int allKills;
    Defeat why;

    /// <summary>Where the last enemy was hit, and when.</summary>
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

    /// <summary>A player who hears of his victory while the last enemy still burns may look at him.</summary>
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

    /// <summary>A player who leaves while the others still talk about his victory has won.</summary>
    protected override void OnFailEvent()
    {
        if (IsDecided)
            OnMissionSuccess();
        else
            OnMissionFail();
    }

    /// <summary>What is said by the name of its sound takes about so long.</summary>
    const double SaidSeconds = 3;

    /// <summary>Speaks a line over the radio.</summary>
    protected static void PlayMissionVoice(string line) => Messenger.Tell(new Said(line));

    void End(Action stop, bool won)
    {
        stop();
        // a player who gives up in the middle of a film leaves it too
        Fight.isInMovie = false;
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        bool burning = allKills > 0 && Clock.Time - lastFallen.Time < StillBurning;
        Messenger.Tell(new MissionEnded(won, allKills, burning ? lastFallen.Place : null, why));
    }

    /// <summary>After the last wave a lost plane loses nothing more.</summary>
    void OnPlayerDead()
    {
        if (isRunning && !IsDecided)
            Run(Revive());
    }

    /// <summary>The film that opens the mission, if the battle is shown.</summary>
    IEnumerator<Wait> PlayEnterVideo()
    {
        yield return Wait.Until(static () => Fight.isReady);
        if (Fight.Show is { } show)
            yield return Wait.For(show.Opening());
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, true);
        Fight.playEnterVideo = false;
    }
}
