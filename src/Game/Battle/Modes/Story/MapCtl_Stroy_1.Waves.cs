namespace Saltwing.Game;

/// <summary>The three waves, what is said in them, and when each is won.</summary>
public sealed partial class MapCtl_Stroy_1
{
    /// <summary>More than anybody can take: the wingmen leave the battle this way.</summary>
    const float Everything = 1e8f;

    /// <summary>The wingmen make the battle lively but leave the enemies to the player.</summary>
    const float WingmanRound = 0.2f, WingmanMissile = 1.5f;

    IEnumerator<Wait> FirstWave()
    {
        yield return 2f;
        Announce();
        Say("briefing");
        yield return 3f;
        yield return Wait.Until(() => playerObject.Exists());
        SpawnWave();
        Say("contact");
    }

    IEnumerator<Wait> SecondWave()
    {
        yield return 2f;
        Announce();
        yield return 3f;
        yield return Wait.Until(() => playerObject.Exists());
        SpawnWave();
        secondWaveUntouched = true;
        Say("wingmen");
        yield return 6f;
        Say("wingmenReady");
        yield return 4f;
        Say("wingmenAdvice");
    }

    IEnumerator<Wait> SecondWaveAIDestoryCor()
    {
        yield return 1f;
        Say("firstDown");
        yield return 3f;
        Say("keepOn");
    }

    IEnumerator<Wait> ThirdWave()
    {
        ClearFriendlyUnits();
        yield return 2f;
        Announce();
        yield return 3f;
        yield return Wait.Until(() => playerObject.Exists());
        SpawnWave();
        Say("leader");
        yield return 7f;
        Say("leaderTaunt");
        yield return 6f;
        Say("leaderAdvice");
    }

    void Announce()
    {
        waveKills = 0;
        Messenger.BroadcastEvent(Constant.MissionTipUpdate, Wave.bannerTitle, currentWave);
        Messenger.BroadcastEvent(Constant.MissionInfoUpdate, Wave.objectiveText, 0, Wave.shownMax);
    }

    void SpawnWave()
    {
        waveAnchor.SetPose(playerObject!.Position, Space.Euler(0f, playerObject.LocalEulerAngles.Y, 0f));
        foreach (int id in Wave.spawnCombatIds)
        {
            Configs.MapStroyCombatData row = MapStroyCombatMgr.GetInst().GetById(id);
            for (int i = 0; i < row.unitCount; i++)
            {
                SceneObject? unit = SpawnCombatUnit(row, i);
                if ((Camps)row.camp == Camps.Blue && unit?.Get<AIPlaneBehaviour>() is { } wingman)
                {
                    wingman.cannonProperty.baseDamage = WingmanRound;
                    wingman.missilePropertyToAir.baseDamage = WingmanMissile;
                }
            }
        }
        BasicGameProxy.Instance.SendLogEvent(LogType.StroyWave, Digits(currentWave));
    }

    void ClearFriendlyUnits()
    {
        List<UnitWrap> friends = FightUnitsInfo.inst.friendUnitMangerList;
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
        waveKills++;
        allKills++;
        Messenger.BroadcastEvent(Constant.MissionInfoUpdate, Wave.objectiveText, waveKills, Wave.shownMax);
    }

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
        waveRoutine?.Stop();
        currentWave = Wave.nextWaveId;
        waveRoutine = Run(currentWave == ThirdWaveId ? ThirdWave() : SecondWave());
    }

    /// <summary>A line over the radio.</summary>
    static void Say(string line)
    {
        string text = I18n.Translate($"mission1/{line}/text");
        Messenger.BroadcastEvent<Configs.FightStroyData, IEnumerator<Wait>?>(Constant.StroyTextUpdate, new Configs.FightStroyData
        {
            speakerName = I18n.Translate($"mission1/{line}/speaker"),
            lineText = text,
            duration = ReadingSeconds(text),
        }, null);
    }

    /// <summary>Two seconds, and more for longer lines; Chinese says the same in fewer signs.</summary>
    static int ReadingSeconds(string text) => 2 + text.Length / (text.Any(static c => c > 0x2E80) ? 8 : 22);
}
