namespace Saltwing.Battle;

/// <summary>A coast full of radars. While the last of them stand, each second plane that is shot down brings two more.</summary>
public sealed class MapCtl_Stroy_2 : StoryMission
{
    const int SecondPatrol = 10204, ThirdPatrol = 10205, LastRadars = 10206, MoreRadars = 10207, YetMoreRadars = 10208;

    /// <summary>More than so many at once would be no lesson any more, only a defeat.</summary>
    const int MostPlanes = 6, Replacements = 2;

    /// <summary>Places beside those where enemies usually come from.</summary>
    const int FirstPlace = 5;

    /// <summary>When the clock shows this, a friend arrives; at the latest for the last radars.</summary>
    const float FriendComes = 210f;
    const int Friend = 1, FriendSpeaks = 1031301;

    int latePlaneKills;
    bool reinforcementSent;

    protected override void SpawnPlayer() => SpawnPlayerInArea();

    /// <summary>The patrols are counted through, and so are the last radars.</summary>
    protected override int CountFrom(int wave) => wave is SecondPatrol or ThirdPatrol or MoreRadars or YetMoreRadars ? WaveKills(currentWave) : 0;

    protected override void CountWaveKill(SceneObject dead)
    {
        base.CountWaveKill(dead);
        UnitBehaviour unit = dead.Get<UnitWrap>()!.unitAction;
        if (currentWave is LastRadars or MoreRadars or YetMoreRadars && unit.camp == Camps.Red && IsPlane(unit) && latePlaneKills++ % 2 == 1)
            Run(CreatorPlanes(Replacements, unit.grade));
    }

    protected override void TickWaveTimer(bool step)
    {
        base.TickWaveTimer(step);
        if (isRunning && waveTimeLeft <= FriendComes)
            SendFriend();
    }

    protected override IEnumerator<Wait> Routine(int wave)
    {
        yield return Wait.For(base.Routine(wave));
        if (wave == LastRadars)
            SendFriend();
    }

    void SendFriend()
    {
        if (reinforcementSent)
            return;
        reinforcementSent = true;
        SpawnCombatUnit(MapStroyCombatMgr.Instance.GetById(Friend), 0);
        Run(PlayStroy(null, FriendSpeaks));
    }

    static bool IsPlane(UnitBehaviour unit) => unit.unitType == UnitType.AIPlane;

    IEnumerator<Wait> CreatorPlanes(int count, int grade)
    {
        yield return Wait.Frame;
        for (int i = 0; i < count && FightUnitsInfo.Instance.enemyUnitMangerList.Count(static enemy => IsPlane(enemy.unitAction)) < MostPlanes; i++)
        {
            Vector3 place = GenPosMgr.Instance.GetAiSpawnPos(gameMode, FirstPlace + i);
            if (UnitsCreator.SendPlane(grade, Camps.Red, place, FightUnitsInfo.Instance.PlayerPosition) is { } plane)
                KeepNear(plane);
        }
    }
}
