namespace Saltwing.Battle;

/// <summary>Radar stations on a coast. In the last waves, every second enemy plane that is shot down is replaced by two more.</summary>
public sealed class MapCtl_Stroy_2 : StoryMission
{
    const int SecondPatrol = 10204, ThirdPatrol = 10205, LastRadars = 10206, MoreRadars = 10207, YetMoreRadars = 10208;

    /// <summary>Largest number of enemy planes at once, and the number of replacements. More planes would be too hard for an early mission.</summary>
    const int MostPlanes = 6, Replacements = 2;

    /// <summary>Spawn place of the first replacement, beside those where enemies usually appear.</summary>
    const int FirstPlace = 5;

    /// <summary>Seconds left on the clock when a friend arrives. He arrives with the last radars at the latest.</summary>
    const float FriendComes = 210f;
    const int Friend = 1, FriendSpeaks = 1031301;

    int latePlaneKills;
    bool reinforcementSent;

    protected override void SpawnPlayer() => SpawnPlayerInArea();

    /// <summary>The count of kills continues from the wave before, over all patrols and over all waves of the last radars.</summary>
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
