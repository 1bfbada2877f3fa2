/*
 * Fires single rounds and plays one explosion in a BattleStage, to check what a round hits, when a
 * hit is told, and how long a burst lives. Still places motionless units on one line, so a round
 * flies straight from the shooter to the victim. The tests then run the battle for a moment and
 * compare hit points, events or the pool's count.
 */
namespace Saltwing.Game.Tests;

public sealed class RoundTests : IDisposable
{
    static readonly Vector3 place = new(0f, 1500f, 3000f);

    readonly BattleStage battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>Rounds pass through guns of their own side, which stand close together, but not through planes of their own side.</summary>
    [Theory]
    [InlineData(null, 500f, true)]
    [InlineData(UnitSpecificType.AirDefenseGun, 500f, true)]
    [InlineData(UnitSpecificType.Planes, 500f, false)]
    [InlineData(null, 1700f, false)]
    public void WhatStandsInTheWayOfARound(UnitSpecificType? between, float distance, bool hits)
    {
        var shooter = (AIPlaneBehaviour)Still(UnitSpecificType.Planes, Camps.Red, 0f).unitAction;
        UnitWrap victim = Still(UnitSpecificType.Planes, Camps.Blue, distance);
        // Stands at a tenth of the way, for example 50 ahead when the victim is at 500, so the
        // round must meet it first.
        UnitWrap? other = between is { } kind ? Still(kind, Camps.Red, distance / 10f) : null;
        (shooter.cannonProperty.fireRange, shooter.cannonProperty.bulletSize) = (1500f, 12f);
        // Taken before the shot, as the later checks need the old values. The victim at 1700 lies
        // beyond the range of 1500 and keeps its own.
        float hp = victim.unitAction.unitProperty.Hp, cover = other?.unitAction.unitProperty.Hp ?? 0f;
        shooter.Cannon();
        battle.Run(2f);
        Assert.Equal(hits ? hp - shooter.cannonProperty.GetDamage() : hp, victim.unitAction.unitProperty.Hp, 0.01f);
        Assert.Equal(cover, other?.unitAction.unitProperty.Hp ?? 0f);
    }

    /// <summary>The crosshair uses this event, so that players notice when they shoot without effect.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyWhatHurtsIsToldAsAHit(bool holds)
    {
        var shooter = (AIPlaneBehaviour)Still(UnitSpecificType.Planes, Camps.Red, 0f).unitAction;
        UnitBehaviour victim = Still(UnitSpecificType.Planes, Camps.Blue, 500f).unitAction;
        // Locks the hit points at their present value, so the round still strikes but takes
        // nothing away.
        if (holds)
            victim.SetLockHp(victim.unitProperty.Hp);
        int told = 0;
        FightMgr.Inst!.Listen<RoundHit>(_ => told++);
        shooter.cannonProperty.bulletSize = 12f;
        shooter.Cannon();
        battle.Run(2f);
        Assert.Equal(holds ? 0 : 1, told);
    }

    [Fact]
    public void AnExplosionStaysOnWhatItHitAndEnds()
    {
        var hit = new SceneObject("hit") { Position = place };
        ObjectPool bursts = ObjectPoolMgr.Instance.Pools[FightConst.POOL_MIS_EXPLOSION_SHORT];
        SceneObject burst = bursts.Spawn(place, Quaternion.Identity);
        burst.Get<BurstParticlesCtrl>()!.Play(FightConst.POOL_MIS_EXPLOSION_SHORT, hit, 1f, default);
        // The target moves on by 5 at each step. The burst may be one step behind, hence the
        // tolerance of 6 below.
        battle.Run(0.5f, () =>
        {
            hit.Position += new Vector3(0f, 0f, 5f);
            return true;
        });
        Assert.Equal(1, bursts.CountInUse);
        Assert.Equal(0f, Vector3.Distance(hit.Position, burst.Position), 6f);
        hit.Destroy();
        battle.Run(2f);
        // Back in the pool, although the object that it followed was destroyed.
        Assert.Equal(0, bursts.CountInUse);
    }

    /// <summary>Adds a unit that does nothing. All units stand in one line.</summary>
    UnitWrap Still(UnitSpecificType kind, Camps camp, float ahead)
    {
        UnitWrap unit = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = kind, grade = 1, camp = camp, position = place + Vector3.UnitZ * ahead,
        })!.Get<UnitWrap>()!;
        // Stops the unit's own behaviour, yet Cannon can still be called directly. Guns may have
        // no PlaneAICtrl, hence the null check.
        unit.unitAction.Enabled = false;
        unit.Get<PlaneAICtrl>()?.Destroy();
        return unit;
    }
}
