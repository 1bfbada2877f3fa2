namespace Saltwing.Battle;

/// <summary>What counts for a wave, and how the player reads it.</summary>
public abstract partial class StoryMission
{
    /// <summary>Whether the loss of this unit brings a task forward.</summary>
    protected virtual bool Counts(Configs.MapStroyData task, UnitBehaviour unit) =>
        unit.unitType != UnitType.PlayerPlane && task.Counts(unit.specificType, unit.camp, unit.combatId);

    /// <summary>One step forward for a wave that does not count losses.</summary>
    protected void Score(MapWaveData task)
    {
        task.killNum++;
        ShowObjectives();
        CheckWaveDone(true);
    }

    /// <summary>As the player reads it: a wave that goes on without a banner shows the kills of both.</summary>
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

    /// <summary>The one whom the mission is about.</summary>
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

    /// <summary>One task is a line; several are a list, those at the side that may be left out.</summary>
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

/// <summary>One thing to do in a mission, and how far it has come.</summary>
/// <param name="task">1 = the mission needs it</param>
public sealed record MissionInfoData(string info, int num, int max, int task)
{
    public const int Needed = 1;
}
