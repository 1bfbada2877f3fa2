/*
 * Runs the mission's three fights, with one coroutine per wave that announces the goal, waits for
 * the player's plane, spawns the units and queues the radio lines. Two death messages drive the
 * rest: CountWaveKill adds up the kills, and CheckWaveDone compares them with the wave's target,
 * then starts the next wave or ends the mission. The property Wave looks up its data by
 * currentWave, so that field has to name the new wave before its coroutine runs.
 */
namespace Saltwing.Game;

/// <summary>The three waves, what is said in them, and when each is won.</summary>
public sealed partial class MapCtl_Stroy_1
{
    /// <summary>More than anybody can take: the wingmen leave the battle this way.</summary>
    const float Everything = 1e8f;

    /// <summary>The wingmen make the battle lively but leave the enemies to the player.</summary>
    const float WingmanRound = 0.2f, WingmanMissile = 1.5f;

    const float VoiceVolume = 1f;

    static readonly Colour leaderTrail = new(0.75f, 0.07f, 0.05f);

    IEnumerator<Wait> FirstWave()
    {
        yield return 2f;
        Announce();
        Say("m1-briefing");
        yield return 3f;
        // SpawnWave reads the player's position, so a plane that is missing when the countdown
        // ends delays the wave instead of breaking it.
        yield return Wait.Until(() => playerObject.Exists());
        SpawnWave();
        Say("m1-wave1");
    }

    IEnumerator<Wait> SecondWave()
    {
        yield return 2f;
        Announce();
        yield return 3f;
        yield return Wait.Until(() => playerObject.Exists());
        SpawnWave();
        // Set only after the spawn, so an enemy left from the first wave that falls during the
        // countdown does not set off the wingmen's comment.
        secondWaveUntouched = true;
        Say("m1-wave2-1");
        yield return 6f;
        Say("m1-wave2-2");
        yield return 4f;
        Say("m1-wave2-3");
    }

    IEnumerator<Wait> SecondWaveAIDestoryCor()
    {
        yield return 1f;
        Say("m1-first-kill-1");
        yield return 3f;
        Say("m1-first-kill-2");
    }

    IEnumerator<Wait> ThirdWave()
    {
        ClearFriendlyUnits();
        yield return 2f;
        Announce();
        yield return 3f;
        yield return Wait.Until(() => playerObject.Exists());
        SpawnWave();
        Say("m1-wave3-1");
        yield return 7f;
        Say("m1-wave3-2");
        yield return 6f;
        Say("m1-wave3-3");
    }

    void Announce()
    {
        Messenger.BroadcastEvent(Constant.MissionTipUpdate, Wave.bannerTitle, currentWave);
        Messenger.BroadcastEvent(Constant.MissionInfoUpdate, Wave.objectiveText, waveKills, Wave.shownMax);
    }

    void SpawnWave()
    {
        // Only the heading is taken over, not pitch or roll. A unit placed at (0, 0, 2000) appears
        // level ahead of the player even if the plane is climbing or banked.
        waveAnchor.SetPose(playerObject!.Position, Space.Euler(0f, playerObject.LocalEulerAngles.Y, 0f));
        foreach (int id in Wave.spawnCombatIds)
        {
            Configs.MapStroyCombatData row = MapStroyCombatMgr.GetInst().GetById(id);
            for (int i = 0; i < row.unitCount; i++)
            {
                SceneObject? unit = SpawnCombatUnit(row, i);
                if ((Camps)row.camp == Camps.Red)
                    KeepNear(unit);
                if (row.mainTarget == 1 && unit is not null)
                    Introduce(unit);
                if ((Camps)row.camp == Camps.Blue && unit?.Get<AIPlaneBehaviour>() is { } wingman)
                {
                    // Written after the spawn, so that these values replace whatever damage the
                    // wingman was created with.
                    wingman.cannonProperty.baseDamage = WingmanRound;
                    wingman.missilePropertyToAir.baseDamage = WingmanMissile;
                }
            }
        }
        BasicGameProxy.Instance.SendLogEvent(LogType.StroyWave, Digits.Of(currentWave));
        StatisticsTools.SendEvent("MissionWave", Digits.Of(currentWave));
    }

    /// <summary>The leader has a name, a star and a red line behind him: the player knows whom he is after.</summary>
    static void Introduce(SceneObject leader)
    {
        if (leader.Get<Trail>() is { } contrail)
            contrail.Colour = leaderTrail;
        if (leader.Get<AIPlaneBehaviour>() is not { } plane)
            return;
        (plane.unitAlias, plane.isGoal) = (I18n.Translate("mission1/leader"), true);
        plane.Tell();
    }

    void ClearFriendlyUnits()
    {
        List<UnitWrap> friends = FightUnitsInfo.inst.friendUnitMangerList;
        // Runs backwards, so that a unit leaving the list as it dies does not make the loop skip
        // its neighbour.
        for (int i = friends.Count - 1; i >= 0; i--)
        {
            if (friends[i].unitAction.unitType != UnitType.PlayerPlane)
                friends[i].Damage("", Everything, DamageSource.Clear, false);
        }
    }

    void CountWaveKill(SceneObject dead)
    {
        UnitBehaviour unit = dead.Get<UnitWrap>()!.unitAction;
        if (unit.camp == Camps.Blue || unit.specificType != UnitSpecificType.Planes)
            return;
        // waveKills starts again with each wave and decides when it is won; allKills runs on
        // through the mission for the result window.
        waveKills++;
        allKills++;
        lastFallen = dead.Position;
        Messenger.BroadcastEvent(Constant.MissionInfoUpdate, Wave.objectiveText, waveKills, Wave.shownMax);
    }

    /// <summary>
    /// Relies on CountWaveKill having counted the same death already; otherwise the wave would end
    /// one kill late. The target is killTarget, while the display shows shownMax, so the two may
    /// differ in the data.
    /// </summary>
    void CheckWaveDone(bool wasRed)
    {
        if (!wasRed || !isRunning)
            return;
        if (currentWave == SecondWaveId && secondWaveUntouched)
        {
            secondWaveUntouched = false;
            Run(SecondWaveAIDestoryCor());
        }
        if (waveKills < Wave.killTarget)
            return;
        if (Wave.nextWaveId == 0)
        {
            OnMissionSuccess();
            return;
        }
        ASHelper.PlaySound(SoundKey.WaveCleared);
        // Drops lines the old wave has not reached yet. Those already handed to Say have routines
        // of their own and are still spoken.
        waveRoutine?.Stop();
        waveKills = 0;
        currentWave = Wave.nextWaveId;
        waveRoutine = Run(currentWave == ThirdWaveId ? ThirdWave() : SecondWave());
    }

    /// <summary>A line over the radio, spoken and written. Nobody is interrupted in the middle of a word.</summary>
    void Say(string line) => Run(SayNext(line));

    static IEnumerator<Wait> SayNext(string line)
    {
        while (GameVoiceCtrl.inst.IsSpeaking)
            yield return Wait.Frame;
        // The text needs whole seconds and is rounded up, so a voice of 3.2 seconds gives 4 and
        // the words do not vanish before the speech ends.
        float seconds = GameVoiceCtrl.inst.PlayChapterVoice(line, VoiceVolume, false);
        Messenger.BroadcastEvent<Configs.FightStroyData, IEnumerator<Wait>?>(Constant.StroyTextUpdate, new Configs.FightStroyData
        {
            speakerName = I18n.Translate($"mission1/{line}/speaker"),
            lineText = I18n.Translate($"mission1/{line}/text"),
            duration = (int)MathF.Ceiling(seconds),
        }, null);
    }
}
