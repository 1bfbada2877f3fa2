/*
 * Tests ships, boats, mines and swarms that have parts or stages. A test creates its unit with
 * Order or UnitsCreator, hurts it through Damage or with a real round from Shoot, and runs the
 * field to let time pass. Two things are shared within a test: the Skirmish, and the list of
 * deaths, which the constructor fills from UNIT_DEAD in the order of reporting. Units ordered
 * without a camp land in the enemy list, which shows whether something was left over.
 */
namespace Saltwing.Battle.Tests;

/// <summary>Large units that are destroyed piece by piece.</summary>
public sealed class PieceByPieceTests : IDisposable
{
    readonly Skirmish field = new();
    /// <summary>
    /// The order matters: several tests expect parts before their owner, or the owner as the last
    /// entry.
    /// </summary>
    readonly List<UnitWrap> dead = [];

    public PieceByPieceTests() => Messenger.AddEventListener(FightConst.UNIT_DEAD, dead.Add);

    static List<UnitWrap> Enemies => FightUnitsInfo.Instance.enemyUnitMangerList;

    public void Dispose() => field.Dispose();

    /// <summary>Shots at a turret must hit it from all sides, and not the deck around it. The rounds are as wide as a player's.</summary>
    [Theory]
    [InlineData(UnitSpecificType.WarShip, 1)]
    [InlineData(UnitSpecificType.WarShip, 2)]
    [InlineData(UnitSpecificType.WarShip2, 3)]
    public void TurretsFallOneByOne(UnitSpecificType kind, int grade)
    {
        // Ordered at height 40, while the turrets must lie between 5 and 35: a ship left hanging
        // in the air would be noticed.
        SiteBehaviour ship = Order(kind, grade, new Vector3(0f, 40f, 3000f));
        UnitWrap[] guns = [.. ship.childUnits];
        Assert.True(guns.Length >= 4);
        Assert.All(guns, gun => Assert.InRange(gun.Object.Position.Y, 5f, 35f));
        foreach (UnitWrap gun in guns)
        {
            float hull = ship.unitProperty.Hp;
            Shoot(gun.Object, 50f);
            Assert.True(gun.IsDied, $"{gun.Object.Name} at {gun.Object.Position} was not hit");
            // A WarShip loses the full hit points of a fallen turret, so a hull of 1000 drops to
            // 800 with a turret of 200. A WarShip2 keeps its hull, and therefore survives the loss
            // of its last turret below.
            Assert.Equal(kind == UnitSpecificType.WarShip ? hull - gun.unitAction.unitProperty.MaxHp : hull, ship.unitProperty.Hp, 0.5f);
        }
        Assert.Equal(kind == UnitSpecificType.WarShip, ship.unitProperty.Hp <= 0f);
    }

    [Theory]
    [InlineData(UnitSpecificType.WarShip, 1)]
    [InlineData(UnitSpecificType.WarShip2, 3)]
    public void LivingTurretsDieWithTheirShip(UnitSpecificType kind, int grade)
    {
        SiteBehaviour ship = Order(kind, grade, new Vector3(0f, 0f, 3000f));
        UnitWrap[] all = [.. ship.childUnits, ship.unitManager];
        ship.Damage("", 1e6f, DamageSource.Missile, true);
        // Compares the order too: turrets in the order of childUnits, then the ship, and nobody
        // twice.
        Assert.Equal(all, dead);
        Assert.Empty(Enemies);
    }

    [Fact]
    public void TheFlyingBoatIsTakenApartInStages()
    {
        var boat = (BossPlaneUnitAction)Order(UnitSpecificType.BossPlane, 2, new Vector3(0f, 1500f, 3000f));
        float speed = boat.Speed();
        int sent = 0;
        foreach (var (stage, count) in (ReadOnlySpan<(int, int)>)[(11501, 4), (11502, 6), (11503, 4)])
        {
            boat.SetWeakness(stage);
            // Counts the living alone, because the dead parts of an earlier stage may still be
            // among the children.
            Assert.Equal(count, boat.childUnits.Count(part => !part.IsDied));
            boat.Damage("", 500f, DamageSource.Cannon, true);
            // While weak points are open, the hull neither loses hit points nor can be locked.
            Assert.Equal((boat.unitProperty.MaxHp, false), (boat.unitProperty.Hp, boat.unitManager.CanLocked(MisTgtType.air)));
            // Long enough for a hatch to send a swarm, which takes 21 seconds in stage 11502.
            field.Run(24f);
            sent = Math.Max(sent, Enemies.Count(unit => unit.unitAction.specificType == UnitSpecificType.Pilotless));
            foreach (UnitWrap part in boat.childUnits.Where(part => !part.IsDied).ToArray())
            {
                Assert.True(part.CanLocked(MisTgtType.air));
                part.Damage("", 1e6f, DamageSource.Cannon, true);
            }
        }
        Assert.True(sent > 0, "its hatches sent nobody");
        Assert.True(boat.Speed() < speed * 0.6f);
        // With the last stage cleared the hull is vulnerable again, and one blow ends it.
        boat.Damage("", 1e6f, DamageSource.Unknown, false);
        Assert.Equal(boat.unitManager, dead[^1]);
    }

    /// <summary>Its two hatches need 20 and 31 seconds for a swarm, and one more to open.</summary>
    [Fact]
    public void TheFlyingBoatReplacesLostSwarmsInTime()
    {
        var boat = (BossPlaneUnitAction)Order(UnitSpecificType.BossPlane, 2, new Vector3(0f, 1500f, 3000f));
        boat.SetWeakness(11502);
        var sent = new List<int>();
        field.Run(62f, () =>
        {
            // FindAll returns a new list, so clearing a swarm cannot disturb the loop. Clearing
            // also keeps a swarm from being counted again in the next frame.
            foreach (UnitWrap swarm in Enemies.FindAll(static unit => unit.unitAction is PilotlessUnitAction))
            {
                sent.Add((int)MathF.Round(field.Time));
                swarm.Clear();
            }
            return true;
        });
        // The first hatch delivers at 20 + 1 = 21, then 20 seconds apart at 41 and 61. The second
        // delivers at 31 + 1 = 32; its next would come at 63, after the run has ended.
        Assert.Equal([21, 32, 41, 61], sent);
    }

    /// <summary>While the boat's weak points are open, a plane can only collide with them, not with the hull.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(11501, false)]
    public void WhoFliesIntoTheFlyingBoatIsLost(int stage, bool lost)
    {
        var boat = (BossPlaneUnitAction)Order(UnitSpecificType.BossPlane, 2, new Vector3(0f, 1500f, 3000f));
        boat.SetWeakness(stage);
        // The player starts 500 behind the boat and flies into it within the five seconds. With
        // stage 0 no weak point is open, so the hull is solid.
        field.AddPlayer(boat.Object.Position - Vector3.UnitZ * 500f);
        field.Run(5f);
        Assert.Equal(lost, field.Player is null);
        Assert.False(boat.unitManager.IsDied);
    }

    /// <summary>The aim shows a red ring on the weak points, so rounds must hit them. Players fire wide rounds.</summary>
    [Theory]
    [InlineData(11501, 50f)]
    [InlineData(11502, 50f)]
    [InlineData(11503, 50f)]
    [InlineData(11503, 1f)]
    public void RoundsReachEveryWeakPointOfTheFlyingBoat(int stage, float size)
    {
        var boat = (BossPlaneUnitAction)Order(UnitSpecificType.BossPlane, 2, new Vector3(0f, 1500f, 3000f));
        boat.SetWeakness(stage);
        UnitWrap[] parts = [.. boat.childUnits];
        // a neighbouring weak point may catch a round, but the hull must not
        for (int rounds = parts.Length; rounds > 0; rounds--)
            Shoot(parts.First(static part => !part.IsDied).Object, size);
        Assert.All(parts, static part => Assert.True(part.IsDied));
    }

    /// <summary>The boat only fires forwards.</summary>
    [Theory]
    [InlineData(1500f, true)]
    [InlineData(-1500f, false)]
    public void TheFlyingBoatFiresAtPlanesAhead(float ahead, bool fires)
    {
        SiteBehaviour boat = Order(UnitSpecificType.BossPlane, 1, new Vector3(0f, 1500f, 3000f));
        UnitWrap plane = field.AddStill(23, Camps.Blue, new Vector3(100f, 1500f, 3000f + ahead));
        float hp = plane.unitAction.unitProperty.Hp;
        // Ends at the first hit. The plane may be gone altogether by then, so its existence is
        // asked before its hit points, here and below.
        field.Run(12f, () => plane.Exists() && plane.unitAction.unitProperty.Hp == hp);
        Assert.Equal(fires, !plane.Exists() || plane.unitAction.unitProperty.Hp < hp);
        Assert.True(boat.Exists());
    }

    /// <summary>A plane without a shield must not show one.</summary>
    [Theory]
    [InlineData(60f, 1)]
    [InlineData(0f, 0)]
    public void ThePulseStripsTheShieldOfThePlayerAlone(float shield, int shown)
    {
        field.AddPlayer(new Vector3(0f, 1500f, 2500f));
        MyPlaneBehaviour plane = field.Player!;
        plane.planeProperty.Shield = shield;
        int flashes = 0;
        plane.Listen<ShieldFlash>(_ => flashes++);
        // The player must be there first, because the pulse comes with the arrival of the boat. It
        // takes the shield and leaves the hit points untouched.
        Order(UnitSpecificType.BossPlane, 1, new Vector3(0f, 1500f, 3000f));
        field.Run(0.1f);
        Assert.True(FightUnitsInfo.Instance.isApplyEP);
        Assert.Equal((0f, plane.planeProperty.MaxHp, shown), (plane.planeProperty.Shield, plane.planeProperty.Hp, flashes));
    }

    [Fact]
    public void TheSubmarineRisesLaunchesAndDivesWhenItIsHit()
    {
        var boat = (SubmarineUnitAction)Order(UnitSpecificType.Submarine, 1, new Vector3(0f, -30f, 3000f));
        // Ordered at -30 it starts submerged, a state in which it cannot be attacked.
        Assert.Equal((true, false), (boat.isEtc, boat.unitManager.targetManager!.CanBeAttacked));
        int scouts = 0;
        Messenger.AddEventListener(Constant.MSG_SubmarineCreatorUAV, _ => scouts++);
        boat.SetLockHp(boat.unitProperty.Hp);
        boat.isInterrupt = true;
        boat.CreatorUAV(0f, 5, true);
        field.Run(1.5f);
        // After 1.5 seconds it is at the surface with three of five scouts out; one second later
        // the rest have followed, and then it dives by itself.
        Assert.Equal((3, 45f), (scouts, boat.Object.Position.Y));
        field.Run(1f);
        Assert.Equal(5, scouts);
        field.Run(5f);
        Assert.Equal((-30f, true, true), (boat.Object.Position.Y, boat.isEtc, boat.doAttack));

        boat.CreatorUAV(5f, 3, true);
        field.Run(3f);
        // The hit comes before the second order has sent anyone. The count therefore stays at 5
        // instead of reaching 8, and the boat goes down again.
        boat.Damage("", 10f, DamageSource.Cannon, true);
        field.Run(10f);
        Assert.Equal((5, -30f), (scouts, boat.Object.Position.Y));
    }

    [Fact]
    public void OneMineThatIsHitSetsOffTheField()
    {
        UnitWrap mines = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.LandMine, grade = 3, position = new Vector3(0f, 0f, 3000f),
        })!.Get<UnitWrap>()!;
        // Picks the mine farthest from the centre, to show that a hit at the very edge is enough.
        // Squared lengths give the same ranking as lengths.
        SceneObject far = mines.Object.Children.Where(static part => part.Name == LandmineUnitAction.Mine).MaxBy(part => part.LocalPosition.LengthSquared())!;
        Assert.True(far.LocalPosition.Length() > 250f);
        Shoot(far);
        Assert.True(mines.IsDied);
        Assert.Equal([mines], dead);
    }

    [Fact]
    public void AMineDamagesAShipOnceWhereverItLies()
    {
        UnitBehaviour ship = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Ship, grade = 3, camp = Camps.Blue, position = new Vector3(0f, 0f, 3000f),
        })!.Get<UnitWrap>()!.unitAction;
        float hp = ship.unitProperty.Hp;
        Order(UnitSpecificType.LandMine, 3, new Vector3(0f, 0f, 3000f));
        field.Run(0.1f);
        // The ship lies in the middle of the field, so a separate charge for each mine in reach
        // would exceed 400.
        Assert.Equal(400f, hp - ship.unitProperty.Hp);
    }

    /// <summary>The six missiles of a salvo leave between 1.0 and 1.5 seconds after its beginning. A scout may already have found the next target, for the
    /// boat's torpedoes.</summary>
    [Fact]
    public void ASubmarineThatHasDivedFiresNoMoreMissiles()
    {
        var boat = (SubmarineUnitAction)Order(UnitSpecificType.Submarine, 1, new Vector3(0f, 45f, 3000f));
        boat.doAttack = true;
        UnitWrap plane = field.AddStill(23, Camps.Blue, new Vector3(600f, 600f, 4000f));
        int missiles = 0;
        boat.Listen<MissileLaunched>(_ => missiles++);
        field.Run(1.3f);
        boat.SetIsEtc(true);
        // Sets the target as a scout would. Having one again must not resume the salvo.
        boat.target = plane.Object;
        field.Run(2f);
        // Six missiles between 1.0 and 1.5 seconds leave a tenth apart, so at 1.3 at most four are
        // away. Five or six would mean that it went on firing under water.
        Assert.InRange(missiles, 1, 4);
    }

    /// <summary>A submerged submarine cannot see ships. When one of its scouts finds a ship, it fires torpedoes.</summary>
    [Fact]
    public void ScoutsShowTheSubmarineItsPrey()
    {
        var boat = (SubmarineUnitAction)Order(UnitSpecificType.Submarine, 1, new Vector3(0f, -30f, 3000f));
        boat.doAttack = true;
        UnitBehaviour ship = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Ship, grade = 3, camp = Camps.Blue, position = new Vector3(900f, 0f, 4500f),
        })!.Get<UnitWrap>()!.unitAction;
        field.Run(12f);
        // The control: for 12 seconds without a scout the boat finds no target and the ship stays
        // whole.
        Assert.Equal((ship.unitProperty.MaxHp, null), (ship.unitProperty.Hp, boat.target));
        var scout = (UAVUnitAction)UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.UAV, grade = 1, position = new Vector3(0f, 60f, 3000f),
        })!.Get<UnitWrap>()!.unitAction;
        // Ties the scout to the boat, which is how its find can reach the boat; a scout created by
        // hand has no parent yet.
        scout.parentAction = boat;
        scout.SetScoutTrans(ship.Object);
        field.Run(40f, () => ship.unitProperty.Hp == ship.unitProperty.MaxHp);
        Assert.True(ship.unitProperty.Hp < ship.unitProperty.MaxHp);
    }

    [Fact]
    public void ASwarmFliesWholeUntilItFallsAndThenBurstsDroneByDrone()
    {
        UnitWrap swarm = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Pilotless, grade = 13, position = new Vector3(0f, 900f, 3000f),
        })!.Get<UnitWrap>()!;
        IReadOnlyList<SceneObject> drones = swarm.Object.FindDeep(PilotlessUnitAction.Group)!.Children;
        int Flying() => drones.Count(static drone => drone.Active);
        swarm.Damage("", swarm.unitAction.unitProperty.MaxHp * 0.9f, DamageSource.Cannon, true);
        field.Run(0.1f);
        // Even with nine tenths of its hit points gone, the swarm still shows its five drones.
        Assert.Equal(5, Flying());
        swarm.Damage("", swarm.unitAction.unitProperty.MaxHp, DamageSource.Cannon, true);
        field.Run(0.25f);
        // The drones burst one after another, roughly a tenth of a second apart: two or three
        // remain after 0.25 seconds, and the whole swarm is gone after 0.65.
        Assert.InRange(Flying(), 2, 3);
        field.Run(0.4f);
        Assert.True(swarm.Object.Destroyed);
    }

    /// <summary>The last weak point must sink the submarine, even if the shares of damage do not add up exactly.</summary>
    [Theory]
    [InlineData(8)]
    [InlineData(3)]
    [InlineData(7)]
    public void TheSubmarineGoesWithItsLastDoor(int doors)
    {
        var boat = (SubmarineUnitAction)Order(UnitSpecificType.Submarine, 1, new Vector3(0f, 45f, 3000f));
        // The doors lie 50 apart from 150 backwards, so eight of them end at -200. With 3 or 7
        // doors a share of the damage is no exact float.
        boat.SetWeakness([.. Enumerable.Range(0, doors).Select(i => new Vector3(28f, -13f, 150f - 50f * i))]);
        boat.Damage("", 1e6f, DamageSource.Missile, true);
        Assert.False(boat.unitManager.IsDied);
        foreach (UnitWrap door in boat.childUnits.ToArray())
        {
            // Asked before each shot, so the boat must outlive every door but the last.
            Assert.False(boat.unitManager.IsDied);
            Shoot(door.Object, 50f);
        }
        Assert.True(boat.unitManager.IsDied);
        Assert.Equal(doors + 1, dead.Count);
        Assert.Empty(Enemies);
    }

    /// <summary>Tanks and weak points are destroyed without an explosion of their own, but a missile must not vanish without a flash.</summary>
    [Theory]
    [InlineData(UnitSpecificType.Tank, 1)]
    [InlineData(UnitSpecificType.Weakness, 31)]
    [InlineData(UnitSpecificType.AirDefenseGun, 1)]
    public void AMissileThatDestroysAUnitEndsInOneExplosion(UnitSpecificType kind, int grade)
    {
        SiteBehaviour site = Order(kind, grade, new Vector3(0f, 50f, 3000f));
        var plane = (PlaneBehaviour)field.AddStill(23, Camps.Blue, new Vector3(0f, 60f, 2600f)).unitAction;
        var bursts = new List<string>();
        plane.Listen<Burst>(burst => bursts.Add(burst.Kind));
        plane.missilePropertyToAir.baseDamage = 1e4f;
        plane.MissileFire_Base(site.Object, plane.Object, 300f);
        // Stops at the first death, so the explosion must have been reported by then.
        field.Run(4f, () => dead.Count == 0);
        Assert.Equal([site.unitManager], dead);
        Assert.Equal([FightConst.POOL_MIS_EXPLOSION_LONG], bursts);
    }

    /// <summary>A unit without a table row must not be created in part.</summary>
    [Fact]
    public void WhatHasNoRowIsNotThere()
    {
        foreach (UnitKind kind in UnitFactoryMgr.Ordered.Where(kind => kind.Row is not null))
            Assert.Null(UnitsCreator.CreateUnit(new UnitCreateInfo
            {
                specificType = kind.Kind, grade = 98765, code = "1015", position = new Vector3(0f, 1500f, 0f),
            }));
        Assert.Empty(Enemies);
        // Searches the scene as well, since a half-made unit could stand there without being in a
        // list.
        Assert.DoesNotContain(field.World.Scenes.Active.RootObjects, root => root.Get<UnitWrap>() is not null);
    }

    /// <summary>
    /// Suits kinds whose action is a SiteBehaviour; for others the cast throws, as does a unit that
    /// could not be created.
    /// </summary>
    static SiteBehaviour Order(UnitSpecificType kind, int grade, Vector3 at) =>
        (SiteBehaviour)UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = kind, grade = grade, position = at })!.Get<UnitWrap>()!.unitAction;

    /// <summary>Fires one heavy round from above and from the side.</summary>
    void Shoot(SceneObject target, float size = 1f)
    {
        // Fires from the side on which the target lies, so that the ship is not in the way. The
        // 0.1 keeps a target at x = 0 from giving sign 0, which would take away the sideways
        // offset.
        UnitWrap plane = field.AddStill(23, Camps.Blue, target.Position + new Vector3(90f * MathF.Sign(target.Position.X + 0.1f), 90f, 40f));
        var gun = (PlaneBehaviour)plane.unitAction;
        gun.cannonProperty = new CannAttribute { baseDamage = 1e4f, speed = 1000f, fireRange = 1000f, bulletSize = size };
        var muzzle = new SceneObject("Muzzle", plane.Object);
        muzzle.Rotation = Space.Look(target.Position + Vector3.UnitY * 2f - muzzle.Position);
        gun.FireBullet(muzzle);
        // The round flies about 133 at speed 1000, so it arrives after some 0.13 seconds.
        field.Run(0.3f);
        plane.Object.Destroy();
        // Takes the plane out of the unit lists too, so that it is no target or leftover for what
        // follows.
        FightUnitsInfo.Instance.Forget(plane);
    }
}
