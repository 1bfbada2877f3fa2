namespace Saltwing.Battle;

/// <summary>Nobody can sit a wave out: when nothing moves for long, somebody comes to look for the player.</summary>
public abstract partial class StoryMission
{
    /// <summary>Seconds without a step forward until the first come, and until the next.</summary>
    const float Patience = 150f, NextHunters = 40f;

    const int HuntersAtOnce = 2, MostPlanes = 12;

    /// <summary>Each time better ones come.</summary>
    const int FirstGrade = 2, BestGrade = 5;

    /// <summary>They belong to no row and count for nothing.</summary>
    const int NoRow = -1;

    /// <summary>Ahead of the player, and above him.</summary>
    static readonly Vector3 huntersFrom = new(250f, 350f, 3200f);

    float waited;
    int huntersGrade = FirstGrade;

    /// <summary>Something was done.</summary>
    protected void Moved() => (waited, huntersGrade) = (0f, FirstGrade);

    /// <summary>Whoever works on a big ship is busy, too.</summary>
    void OnHurt(UnitWrap unit)
    {
        if (IsWanted(unit))
            Moved();
    }

    void MissPlayer()
    {
        waited += Clock.Delta;
        if (waited < Patience || waveTimeLeft >= 0f || !playerObject.Exists()
            || FightUnitsInfo.Instance.enemyUnitMangerList.Count(static enemy => enemy.unitAction.unitType == UnitType.AIPlane) >= MostPlanes)
            return;
        waited = Patience - NextHunters;
        for (int i = 0; i < HuntersAtOnce; i++)
        {
            Vector3 from = huntersFrom * new Vector3(i == 0 ? 1f : -1f, 1f, 1f);
            Vector3 place = playerObject.Position + Space.Rotate(Space.Euler(0f, playerObject.LocalEulerAngles.Y, 0f), from);
            if (UnitsCreator.SendPlane(huntersGrade, Camps.Red, place, playerObject.Position, NoRow) is { } hunter)
                KeepNear(hunter);
        }
        huntersGrade = Math.Min(huntersGrade + 1, BestGrade);
    }
}
