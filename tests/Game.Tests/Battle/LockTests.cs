/*
 * Checks how a missile lock builds up over time, moves on to another target and ends. Target adds
 * a still plane to a shared list, and Watch advances the battle while it holds the player and the
 * listed units in fixed places, so that a result depends on time, view and terrain and not on
 * flight. A test calls Target before Watch, since the place in the list decides where a unit
 * stands, and then reads Locked.
 */
namespace Saltwing.Game.Tests;

/// <summary>Locking of targets by the missiles of the player's plane.</summary>
public sealed class LockTests : IDisposable
{
    const float Ahead = 600f;

    readonly BattleStage battle = new();
    readonly List<UnitWrap> targets = [];

    public LockTests()
    {
        battle.AddPlayer(new Vector3(0f, 1500f, -3000f));
        battle.Run(1f);
    }

    TgtLockBehaviour Eyes => battle.Plane.targetLockerManager;

    /// <summary>
    /// Null while nothing is locked. Two locks at once would throw here and fail the test.
    /// </summary>
    MisLockTgtBehaviour? Locked => Eyes.GetAirTargets()!.SingleOrDefault();

    float LockSeconds => battle.Plane.missilePropertyToAir.lockDuration;

    public void Dispose() => battle.Dispose();

    [Fact]
    public void SwitchingGoesRoundAllThatAreInSight()
    {
        UnitWrap a = Target(), b = Target(), c = Target();
        // The second a shows that switching starts again at the first target after the last. Each
        // switch also drops the lock, which must then build up anew.
        foreach (UnitWrap expected in (UnitWrap[])[a, b, c, a])
        {
            Watch(LockSeconds + 0.1f);
            Assert.Same(expected.targetManager, Locked);
            Assert.True(Eyes.SwitchTarget());
            Assert.Null(Locked);
        }
        b.Damage("", 1e6f, DamageSource.Clear, false);
        c.Damage("", 1e6f, DamageSource.Clear, false);
        Watch(LockSeconds + 0.1f);
        // With b and c gone there is nothing to switch to, so the call returns false and the lock
        // on a stays.
        Assert.False(Eyes.SwitchTarget());
        Assert.Same(a.targetManager, Locked);
    }

    [Fact]
    public void SomeUnitsAreHarderToLock()
    {
        MisLockTgtBehaviour target = Target().targetManager!;
        target.interferMLockSpd = 1f;
        // A value of 1 doubles the time needed: no lock just before twice the normal duration, a
        // lock just after it.
        Watch(LockSeconds * 2f - 0.1f);
        Assert.Null(Locked);
        Watch(0.2f);
        Assert.Same(target, Locked);
        // Chosen so that lockRange × (1 − interferMLockRng) is 600 × 0.9 = 540, which is less than
        // the distance of the target.
        target.interferMLockRng = 1f - Ahead * 0.9f / battle.Plane.missilePropertyToAir.lockRange;
        Watch(0.1f);
        Assert.Equal((null, MisLockState.unlock), (Locked, target.GetLockState()));
    }

    /// <summary>A target that cannot be attacked is skipped, so that others can be locked.</summary>
    [Fact]
    public void WhatCannotBeAttackedIsNotLocked()
    {
        UnitWrap first = Target(), second = Target();
        Watch(LockSeconds + 0.1f);
        Assert.Same(first.targetManager, Locked);
        first.unitAction.targetRect!.SetLock(true);
        Watch(LockSeconds + 0.1f);
        Assert.Same(second.targetManager, Locked);
        first.unitAction.targetRect!.SetLock(false);
        second.unitAction.targetRect!.SetLock(true);
        Watch(LockSeconds + 0.1f);
        Assert.Same(first.targetManager, Locked);
    }

    /// <summary>A destroyed gun leaves a wreck for a while, which must not be locked.</summary>
    [Fact]
    public void WhatIsDownIsNoTarget()
    {
        UnitWrap gun = UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = UnitSpecificType.AirDefenseGun, grade = 1 })!.Get<UnitWrap>()!;
        targets.Add(gun);
        Watch(LockSeconds + 0.1f);
        Assert.Same(gun.targetManager, Locked);
        UnitWrap next = Target();
        gun.Damage("", 1e6f, DamageSource.Missile, true);
        Watch(LockSeconds + 0.1f);
        // The wreck still exists, so the lock did not move on merely because the object was gone.
        Assert.True(gun.Exists());
        Assert.Equal((next.targetManager, next.targetManager), (Locked, Eyes.Chosen.Unit));
    }

    /// <summary>An island prevents the lock on a new target, but does not end an existing one.</summary>
    [Fact]
    public void AHeldTargetMayPassBehindAHill()
    {
        TerrainSurface land = World.Current.Scenes.Search<TerrainRenderer>()!.Surface!;
        float top = land.HeightAt(-2900f, -3400f);
        // The player is 300 before the hilltop and the target 300 behind it, both 30 lower than
        // the top, so the ground blocks the view halfway.
        var before = new Vector3(-2900f, top - 30f, -3400f - Ahead / 2f);
        UnitWrap target = Target();
        Watch(LockSeconds + 0.1f);
        Watch(1f, before);
        Assert.Same(target.targetManager, Locked);
        // Turning round by 180° ends the lock. Only then can the next step show that no new one
        // forms through the hill.
        Watch(0.1f, before, Quaternion.CreateFromYawPitchRoll(MathF.PI, 0f, 0f));
        Assert.Null(Locked);
        Watch(LockSeconds * 2f, before);
        Assert.Null(Locked);
        Watch(LockSeconds + 0.1f, before with { Y = top + 300f });
        Assert.Same(target.targetManager, Locked);
    }

    [Fact]
    public void HiddenTargetsHaveToBeWatched()
    {
        UnitWrap target = Target();
        target.unitAction.SetDiscoveryLock(true, 3f);
        Watch(2.8f);
        Assert.Equal(MisLockState.locking, target.targetManager!.GetLockState());
        // This makes 3.1 seconds in all, just past the 3 seconds set for discovery. Being found is
        // still not a lock, as the last check shows.
        Watch(0.3f);
        Assert.Equal(MisLockState.findLocked, target.targetManager.GetLockState());
        Watch(LockSeconds * 2f);
        Assert.Null(Locked);
    }

    UnitWrap Target()
    {
        UnitWrap unit = battle.AddStill(1, Camps.Red, battle.Player.Position + battle.Player.Forward * Ahead);
        targets.Add(unit);
        return unit;
    }

    /// <summary>Runs the battle with the player held in place, and all targets straight to the north.</summary>
    void Watch(float seconds, Vector3? from = null, Quaternion? view = null)
    {
        Vector3 place = from ?? new Vector3(0f, 1500f, -3000f);
        battle.Run(seconds, () =>
        {
            battle.Player.SetPose(place, view ?? Quaternion.Identity);
            for (int i = 0; i < targets.Count; i++)
            {
                // Destroyed units stay in the list and are skipped, so the others keep their
                // places: −30, 0 and 30 sideways for the first three.
                if (targets[i].Exists())
                    targets[i].Object.Position = place + new Vector3(i * 30f - 30f, 0f, Ahead);
            }
            return true;
        });
    }
}
