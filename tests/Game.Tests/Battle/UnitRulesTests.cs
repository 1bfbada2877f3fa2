/*
 * Checks rules of damage, slowing, collision and arrival with hand-set values, so that each result
 * can be worked out. The tests share the battle field, which is new for each case, and mostly
 * start from the same place high in the air. They set the properties of a unit directly, cause one
 * event through Damage, Run or a manager, and compare the properties or the counted events
 * afterwards.
 */
namespace Saltwing.Game.Tests;

/// <summary>Rules for all units, whatever their weapons.</summary>
public sealed class UnitRulesTests : IDisposable
{
    static readonly Vector3 place = new(0f, 1500f, 0f);

    readonly BattleStage battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// The share is taken off first, then the shield pays, then Hp. A missile of 100 with a share
    /// of 0.3 leaves 70: the shield falls from 50 to 0 and Hp from 500 to 480. The share for
    /// missiles does not help against cannon or bomb, so Hp falls to 450. A share of 1.2 leaves a
    /// loss of 0 and must not heal the plane.
    /// </summary>
    [Theory]
    [InlineData(DamageSource.Missile, 0.3f, 70f)]
    [InlineData(DamageSource.Cannon, 0.3f, 100f)]
    [InlineData(DamageSource.Bomb, 0.3f, 100f)]
    [InlineData(DamageSource.Missile, 1.2f, 0f)]
    public void ArmourTakesItsShareBeforeTheShield(DamageSource source, float share, float loss)
    {
        battle.AddPlayer(place);
        PlaneAttribute own = battle.Plane.planeProperty;
        (own.MissileDmgReduce, own.CannonDmgReduce) = (share, 0f);
        (own.MaxHp, own.Hp, own.MaxShield, own.Shield) = (500f, 500f, 50f, 50f);
        battle.Plane.Damage("", 100f, source, false);
        Assert.Equal((MathF.Max(50f - loss, 0f), 500f - MathF.Max(loss - 50f, 0f)), (own.Shield, own.Hp));
    }

    [Fact]
    public void ALostPartCostsTheWholeWhatThePartHad()
    {
        UnitBehaviour whole = Add(Camps.Red, place).unitAction, part = Add(Camps.Red, place + new Vector3(500f, 0f, 0f)).unitAction;
        (part.parentAction, part.isHitRelation) = (whole, true);
        (whole.unitProperty.MaxHp, whole.unitProperty.Hp) = (1000f, 1000f);
        (part.unitProperty.MaxHp, part.unitProperty.Hp) = (300f, 300f);
        // While the whole has its Hp locked at 1000, a hit on the part costs neither of them
        // anything. The value -1 lifts the lock.
        whole.SetLockHp(1000f);
        part.Damage("", 1e6f, DamageSource.Missile, true);
        Assert.Equal(300f, part.unitProperty.Hp);
        whole.SetLockHp(-1f);
        part.Damage("", 1e6f, DamageSource.Missile, true);
        // The whole pays the 300 the part still had, not the 1e6 of the blow: 1000 - 300 = 700.
        Assert.Equal((0f, 700f), (part.unitProperty.Hp, whole.unitProperty.Hp));
    }

    /// <summary>
    /// Both effects end 5 s after the start. The slowing of 3 s is renewed at 2 s, and the pulse of
    /// 5 s gets one of 3 s at 2 s, which ends at the same moment and is not added to make 8. At 4.9
    /// s the speed is still 0.8 of normal, so the later 50 percent has not replaced the first 20.
    /// At 5.1 s both are over.
    /// </summary>
    [Fact]
    public void SlowDownsAndPulsesLastLongerInsteadOfAddingUp()
    {
        UnitBehaviour plane = Add(Camps.Red, place).unitAction;
        FightUnitsInfo units = FightUnitsInfo.Instance;
        float speed = plane.unitProperty.NormalSpeed;
        plane.SpeedReducePer(20f, 3f);
        units.ApplyElectromagneticPulse(5f);
        battle.Run(2f);
        plane.SpeedReducePer(50f, 3f);
        units.ApplyElectromagneticPulse(3f);
        battle.Run(2.9f);
        Assert.Equal((speed * 0.8f, true), (plane.unitProperty.NormalSpeed, units.isApplyEP));
        battle.Run(0.2f);
        Assert.Equal((speed, false), (plane.unitProperty.NormalSpeed, units.isApplyEP));
    }

    [Theory]
    [InlineData(UnitSpecificType.Planes, Camps.Red, false, false)]
    [InlineData(UnitSpecificType.Planes, Camps.Blue, true, true)]
    [InlineData(UnitSpecificType.Building, Camps.Red, false, false)]
    [InlineData(UnitSpecificType.Building, Camps.Blue, false, true)]
    public void OnlyFriendlyPlanesPassThroughEachOther(UnitSpecificType kind, Camps camp, bool playerLives, bool otherLives)
    {
        battle.AddPlayer(place);
        UnitWrap other = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = kind, grade = 2, camp = camp, position = battle.Player.Position + battle.Player.Forward * 40f, doAttack = false,
        })!.Get<UnitWrap>()!;
        // The other unit is put straight ahead once more after its creation, and a pilot, if it
        // has one, is switched off. Otherwise it could steer out of the way and nothing would be
        // tested.
        other.Object.Position = battle.Player.Position + battle.Player.Forward * 40f;
        if (other.Get<PlaneAICtrl>() is { } pilot)
            pilot.Enabled = false;
        battle.Run(1f);
        Assert.Equal((playerLives, otherLives), (FightUnitsInfo.Instance.Player.Exists(), other.Exists() && !other.IsDied));
    }

    /// <summary>
    /// The nose points straight down from a height of 100. The camera must stay above the water
    /// after the loss, and exactly one splash must be in use, so the end can be seen.
    /// </summary>
    [Fact]
    public void APlaneThatDivesIntoTheSeaIsLostInSight()
    {
        battle.AddPlayer(new Vector3(6000f, 100f, 6000f));
        battle.Player.Rotation = Space.Euler(90f, 0f, 0f);
        battle.Run(1f, () => FightUnitsInfo.Instance.Player.Exists());
        Assert.False(FightUnitsInfo.Instance.Player.Exists());
        Assert.True(BattleCamMgr.Instance.CurrentCamera.Object.Position.Y > 0f);
        Assert.Equal(1, ObjectPoolMgr.Instance.Pools[FightConst.POOL_MIS_WATER_EXPLOSION].CountInUse);
    }

    /// <summary>Only the player's plane can reach a place, not other units.</summary>
    [Fact]
    public void APlaceIsReachedOnce()
    {
        int reached = 0;
        Messenger.AddEventListener(Constant.ARRIVAL_REACHED, () => reached++);
        var zone = new SceneObject("Zone") { Tag = FightConst.TAG_RED, Layer = FightConst.LAYER_17, Position = place };
        zone.Add(new Collider { Size = new Vector3(200f) });
        zone.Add<ArrivalPosition>();
        Add(Camps.Blue, place);
        battle.Run(0.2f);
        Assert.Equal(0, reached);
        battle.AddPlayer(place);
        battle.Run(0.2f);
        // A move of 1000 up leaves the zone, whose collider measures 200. Coming back is a second
        // entry, and it must not be counted.
        battle.Player.Position += new Vector3(0f, 1000f, 0f);
        battle.Run(0.2f);
        battle.Player.Position = place;
        battle.Run(0.2f);
        Assert.Equal(1, reached);
    }

    [Fact]
    public void AMissionChangesTheMissilesOfThePlayerForGood()
    {
        battle.AddPlayer(place);
        battle.Run(0.5f);
        MisAttribute missile = battle.Plane.missilePropertyToAir;
        missile.cd = 0.5f;
        float turnRate = missile.rotAnglePerSec;
        FightUnitsInfo.Instance.SetUnitAttr(0, PAttrType.MissileFireRate, 1);
        FightUnitsInfo.Instance.SetUnitAttr(0, PAttrType.MissileTurnRate, 20);
        PlayerPlaneCommondMgr.Inst.Missile();
        battle.Run(0.1f);
        // The attribute is added to the rate of fire, not to the pause. A pause of 0.5 s is a rate
        // of 2 per second, one more makes 3, so the new pause is 1/3 s. The turn rate simply grows
        // by 20.
        Assert.Equal((1, 1f / 3f, turnRate + 20f), (battle.Plane.readyMissiles, missile.cd, missile.rotAnglePerSec));
    }

    UnitWrap Add(Camps camp, Vector3 at) => battle.AddStill(3, camp, at);
}
