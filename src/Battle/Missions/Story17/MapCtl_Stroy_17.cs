namespace Saltwing.Battle;

/// <summary>The flagship Pike: no missile sees her before her jammers are gone.</summary>
public sealed class MapCtl_Stroy_17 : StoryMission
{
    const int Jammed = 11701, Seen = 11702;

    protected override IEnumerator<Wait> Routine(int wave)
    {
        yield return Wait.For(FirstWave());
        if (wave is not (Jammed or Seen))
            yield break;
        foreach (UnitWrap ship in FightUnitsInfo.Instance.enemyUnitMangerList)
        {
            if (ship.unitAction.specificType == UnitSpecificType.WarShip2)
                ship.targetManager?.targetType = wave == Jammed ? MisTgtType.cantLock : MisTgtType.air;
        }
    }
}
