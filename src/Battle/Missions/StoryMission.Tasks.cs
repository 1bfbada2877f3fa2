namespace Saltwing.Battle;

/// <summary>Tasks of a wave: which losses count for them, and how they are displayed.</summary>
public abstract partial class StoryMission
{
    /// <summary>Whether the loss of this unit counts for a task.</summary>
    protected virtual bool Counts(Configs.MapStroyData task, UnitBehaviour unit) =>
        unit.unitType != UnitType.PlayerPlane && task.Counts(unit.specificType, unit.camp, unit.combatId);

    /// <summary>Adds one step to a task that does not count losses.</summary>
    protected void Score(MapWaveData task)
    {
        task.killNum++;
        ShowObjectives();
        CheckWaveDone(true);
    }

    /// <summary>Kills of a wave as displayed to the player. A wave that continues the one before it without a banner includes its kills.</summary>
    protected int WaveKills(int wave)
    {
        MapWaveData? task = steps.GetValueOrDefault(wave)?.Find(task => task.data.waveId == wave);
        return task is null ? 0 : task.killNum + (task.data is { waveKind: GoesOn, bannerTitle: "" } ? WaveKills(wave - 1) : 0);
    }

    protected virtual void CountWaveKill(SceneObject dead)
    {
        UnitBehaviour unit = dead.Get<UnitWrap>()!.unitAction;
        if (unit.camp != Camps.Blue && unit.LastDamage != DamageSource.Clear)
        {
            allKills++;
            lastFallen = (dead.Position, Clock.Time);
        }
        if (dead == mainTargetUnit && unit.camp == Camps.Blue)
            OnFriendLost();
        bool counted = false;
        foreach (MapWaveData task in Tasks)
        {
            if (!Counts(task.data, unit))
                continue;
            task.killNum++;
            counted = true;
        }
        if (counted)
            ShowObjectives();
    }

    /// <summary>Called when the friendly unit that the mission is about has been destroyed.</summary>
    protected virtual void OnFriendLost() { }

    protected virtual void CheckWaveDone(bool wasRed)
    {
        bool done = false;
        foreach (MapWaveData task in Tasks)
        {
            if (inGroups && task.data.requiredTask != MissionInfoData.Needed)
                continue;
            if (task.data.killTarget <= 0 || task.killNum < task.data.killTarget)
                return;
            done = true;
        }
        if (done)
            EndWave();
    }

    /// <summary>Shows a single task as a line and several tasks as a list, in which some may be optional.</summary>
    protected virtual void ShowObjectives() => ShowObjectives([.. Tasks.Select(task =>
        new MissionInfoData(task.data.objectiveText, WaveKills(task.data.waveId), task.data.shownMax, task.data.requiredTask))]);

    protected void ShowObjectives(List<MissionInfoData> lines)
    {
        if (inGroups || lines.Count > 1)
            Messenger.BroadcastEvent(Constant.OBJECTIVE_LIST_UPDATE, lines.Count > 1 ? lines : []);
        shown = (lines.Sum(static line => line.num * line.task), lines.Sum(static line => line.max * line.task));
        if (lines.Count == 1)
            ShowObjective(lines[0].num);
    }

    protected void ShowObjective(int count)
    {
        shown = (count, Wave.shownMax);
        Messenger.BroadcastEvent(Constant.OBJECTIVE_UPDATE, Wave.objectiveText, count, Wave.shownMax);
    }
}

/// <summary>A task of a mission and its progress.</summary>
/// <param name="task">1 for a task that the mission requires</param>
public sealed record MissionInfoData(string info, int num, int max, int task)
{
    public const int Needed = 1;
}
