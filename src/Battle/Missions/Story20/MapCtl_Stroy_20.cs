namespace Saltwing.Battle;

/// <summary>The last mission, in two waves. The player clears the way for a letter, then destroys three towers and the planes of the Admiral's
/// staff.</summary>
public sealed class MapCtl_Stroy_20 : StoryMission
{
    const int LetterWave = 12001, LockWave = 12002;

    /// <summary>Combat row of the towers. No wave refers to it, so this class creates them.</summary>
    const int Towers = 20901;

    const int Staff = 4005;

    /// <summary>Combat row of the friend Red Tail, who says that she is beside the player. She stays there until the line has been heard.</summary>
    const int RedTail = 20024;
    const float HeardAfter = 10f;

    /// <summary>Places of the staff's planes: right, up and ahead of the player.</summary>
    static readonly Vector3[] formation = [new(0f, 500f, 3500f), new(-1600f, 300f, 4500f), new(1600f, 300f, 4500f)];

    static readonly Vector3 stagePosition = new(2251f, 700f, -1178f);

    bool staffCame;
    int open;

    /// <summary>Number of enemies destroyed after the last tower.</summary>
    int fallen;

    protected override void OnStarted()
    {
        this.Listen(Constant.AICannonFire, OnAiFire);
        this.Listen(Constant.AIMissileFire, OnAiFire);
        this.Listen(FightConst.UNIT_DEAD_OBJECT, OnEtcDestroy);
        base.OnStarted();
    }

    protected override void SpawnPlayer() => SpawnPlayerInArea();

    protected override void PlaceUnitFixed(Configs.MapStroyCombatData row, int index, UnitCreateInfo order) => PlaceBeforePlayer(row, index, order);

    public override List<Configs.BuffDataData> BuffFresh() => PickBuffOffers(withFeatured: true);

    List<Configs.BuffDataData> PickBuffOffers(bool withFeatured) => BuffOffer.Draw(Wave.buffList, Wave.buffProList, withFeatured);

    protected override IEnumerator<Wait> WaveBegin(IEnumerator<Wait> routine)
    {
        if (currentWave == LockWave)
            yield return Wait.For(Scene());
        Announce();
        yield return 3f;
        yield return Wait.For(routine);
    }

    protected override IEnumerator<Wait> Routine(int wave) => wave == LockWave ? FiveWave() : FourWave();

    IEnumerator<Wait> FourWave()
    {
        yield return Wait.For(FirstWave());
        PlayMissionVoice("m20-wave1");
    }

    /// <summary>Plays a short scene in which the Admiral speaks, and moves the player's plane to the place where the wave begins.</summary>
    IEnumerator<Wait> Scene()
    {
        const float Fade = 1f;
        yield return 2f;
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, false);
        Fight.isInMovie = true;
        Messenger.Tell(new CurtainMoved(Closed: true, Fade));
        yield return Fade;
        yield return Wait.While(IsPlayerMissingAtWave);
        PutPlayer(stagePosition, Space.Euler(0f, -90f, 0f));
        Messenger.Tell(new SceneBegan(playerObject!));
        yield return Fade;
        Messenger.Tell(new CurtainMoved(Closed: false, Fade));
        yield return 2f;
        PlayMissionVoice("m20-cutscene");
        yield return 6f;
        Messenger.Tell(new CurtainMoved(Closed: true, Fade));
        yield return Fade;
        Messenger.Tell(new SceneEnded());
        Messenger.Tell(new CurtainMoved(Closed: false, Fade));
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, true);
        Fight.isInMovie = false;
        yield return 0.5f;
    }

    IEnumerator<Wait> FiveWave()
    {
        const float ChoiceSeconds = 3f;
        // wait for the player's plane, because an upgrade for a lost plane would be lost with it
        yield return Wait.While(IsPlayerMissingAtWave);
        Messenger.Tell(new BuffsOffered(PickBuffOffers(withFeatured: false), Wave.buffAll == 1, Wave.buffX2 == 1));
        yield return ChoiceSeconds;
        SpawnCombatRows(MapStroyCombatMgr.Instance.GetById(Towers));
        yield return Wait.For(FirstWave());
        PlayMissionVoice("m20-wave2-1");
        yield return 4f;
        // the line is spoken by a friend beside the player, so it is left out while the player has no plane
        if (playerObject.Exists())
            PlayMissionVoice("m20-wave2-2");
    }

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        if (AllOpen)
            ShowObjectives();
        if (row.combatId == RedTail)
            Run(FlyBeside(unit, HeardAfter));
    }

    /// <summary>Plays the comment on the first shot of the first wave.</summary>
    void OnAiFire()
    {
        if (currentWave != LetterWave)
            return;
        DisarmAiFire();
        Run(AiFireLines());
    }

    void DisarmAiFire()
    {
        Messenger.RemoveEventListener(Constant.AICannonFire, OnAiFire);
        Messenger.RemoveEventListener(Constant.AIMissileFire, OnAiFire);
    }

    static IEnumerator<Wait> AiFireLines() => Talk(("m20-fire-1", 4f), ("m20-fire-2", 3f), ("m20-fire-3", 0f));

    static IEnumerator<Wait> Talk(params (string Line, float Seconds)[] lines)
    {
        foreach (var (line, seconds) in lines)
        {
            PlayMissionVoice(line);
            yield return seconds;
        }
    }

    /// <summary>Counts the destroyed towers. The first one calls the planes of the Admiral's staff.</summary>
    void OnEtcDestroy(SceneObject dead)
    {
        if (dead.Get<UnitWrap>()?.unitAction.combatId != Towers)
            return;
        if (++open == 1)
            Run(_EtcDestoryCor());
        MarkGoals();
    }

    /// <summary>True while towers are left, which are the only targets until then. Afterwards all enemies have to be destroyed.</summary>
    bool TowersStand => currentWave == LockWave && open < Wave.shownMax;

    bool AllOpen => currentWave == LockWave && !TowersStand;

    protected override bool IsWanted(UnitWrap enemy) => TowersStand ? enemy.unitAction.combatId == Towers : AllOpen || base.IsWanted(enemy);

    /// <summary>Marks the last enemies even though all of them count, because they are hard to find at night.</summary>
    protected override bool IsMarked(UnitWrap enemy, bool mixed) => base.IsMarked(enemy, mixed || AllOpen);

    IEnumerator<Wait> _EtcDestoryCor()
    {
        yield return 1f;
        PlayMissionVoice("m20-relay-1");
        yield return 3.5f;
        yield return Wait.While(IsPlayerMissingAtWave);
        PlaceAnchor();
        foreach (Vector3 place in formation)
            UnitsCreator.SendPlane(Staff, Camps.Red, waveAnchor.ToWorld(place), waveAnchor.Position);
        staffCame = true;
        MarkGoals();
        ShowObjectives();
        yield return Wait.For(Talk(("m20-relay-2", 7.2f), ("m20-relay-3", 0f)));
    }

    /// <summary>The last wave is won when the staff has come and no enemy is left.</summary>
    protected override bool Counts(Configs.MapStroyData task, UnitBehaviour unit) => task.waveId == LockWave
        ? staffCame && unit.camp == Camps.Red && unit.unitType != UnitType.PlayerPlane
            && !Fight.IsMissionTargetExist(FightUnitsInfo.Instance.enemyUnitMangerList)
        : base.Counts(task, unit);

    protected override IEnumerator<Wait> PlayEndWaveStroy() => GoOnAtOnce();

    /// <summary>Plays the closing lines of this mission before its result.</summary>
    protected override IEnumerator<Wait> PlayMissionComleted()
    {
        yield return Wait.While(() => Clock.Time < spokenUntil);
        yield return Wait.For(Talk(("m20-end-1", 5f), ("m20-end-2", 3.5f)));
        OnMissionSuccess();
    }

    /// <summary>Counts each destroyed enemy for the display, although only the last one ends the wave.</summary>
    protected override void CountWaveKill(SceneObject dead)
    {
        base.CountWaveKill(dead);
        if (AllOpen && dead.Get<UnitWrap>()!.unitAction is { camp: Camps.Red, combatId: not Towers })
            fallen++;
        ShowObjectives();
    }

    protected override void ShowObjectives()
    {
        int left = AllOpen ? FightUnitsInfo.Instance.enemyUnitMangerList.Count(IsWanted) : 0;
        if (currentWave != LockWave)
            base.ShowObjectives();
        else if (fallen + left == 0)
            ShowObjective(open);
        else
            Messenger.BroadcastEvent(Constant.OBJECTIVE_UPDATE, I18n.Translate("mission20/rest"), fallen, fallen + left);
    }
}
