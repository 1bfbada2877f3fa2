namespace Saltwing.Battle;

/// <summary>The main target is a ship aground on a sandbank. At half its HP it becomes invulnerable until the wave HighTide.</summary>
public sealed class MapCtl_Stroy_9 : StoryMission
{
    public const int HighTide = 10904;
    const float Half = 50f;

    protected override void OnStarted()
    {
        this.Listen(Constant.UNIT_HP_LOCKED, OnUnitHpLocked);
        base.OnStarted();
    }

    protected override IEnumerator<Wait> Routine(int wave) => wave == HighTide ? ThirdWave() : GuardedWave();

    IEnumerator<Wait> GuardedWave()
    {
        yield return Wait.For(FirstWave());
        MainTarget?.SetLockHpPercentage(Half);
    }

    /// <summary>Makes the ship vulnerable again, or ends the wave if it is already gone.</summary>
    IEnumerator<Wait> ThirdWave()
    {
        yield return Wait.For(StartClock());
        if (MainTarget is { } ship)
            SetLocked(ship, false);
        else
            EndWave();
        if (Wave.spawnStoryId != 0)
            Run(PlayStroy(null, Wave.spawnStoryId));
    }

    /// <summary>An invulnerable ship is no target: the player has to attack other enemies first.</summary>
    protected override bool IsWanted(UnitWrap enemy) => !enemy.unitAction.isHpLocked && base.IsWanted(enemy);

    UnitBehaviour? MainTarget => mainTargetUnit.Exists() ? mainTargetUnit.Get<UnitWrap>()?.unitAction : null;

    void OnUnitHpLocked(SceneObject unit)
    {
        if (unit.Get<UnitWrap>()?.unitAction is not { } ship)
            return;
        SetLocked(ship, true);
        Score(Tasks[0]);
    }

    /// <summary>Missiles cannot lock on the ship while it is invulnerable.</summary>
    void SetLocked(UnitBehaviour ship, bool on)
    {
        if (!on)
            ship.SetLockHp(UnitBehaviour.NoLock);
        ship.unitManager.targetManager?.targetType = on ? MisTgtType.cantLock : MisTgtType.air;
        MarkGoals();
    }
}
