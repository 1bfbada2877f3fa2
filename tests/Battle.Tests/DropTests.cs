/*
 * Flies a transport over a battle field, lets it drop loads, and checks where they land, who
 * receives them and when a drop is refused; the last test fires a torpedo at a ship. A drop needs
 * the same order each time: create the plane, set its speed and height limits, lock the camera on
 * the ground, and run the battle briefly so that `PlaneDrops` knows its landing point. Buildings
 * are then placed relative to that point. Results come back as messages that the tests count, or
 * as the number of pooled objects in use.
 */
namespace Saltwing.Battle.Tests;

/// <summary>Loads that transports drop, and torpedoes of submarines.</summary>
public sealed class DropTests : IDisposable
{
    const string Pelican = "1099";
    /// <summary>
    /// Passed to `Build` as the grade of the targets in the aiming tests; without it, `Build` uses
    /// grade 1.
    /// </summary>
    const int Pole = 3;

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no case sees the units or
    /// listeners of another battle, and `Dispose` ends this one.
    /// </summary>
    readonly Skirmish battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void ACrateLandsWhereTheAimSaysAndIsTaken()
    {
        UnitsCreator.CreateRoomPlane(new PlayerConfigure(Pelican, new Vector3(0f, 300f, 0f), Quaternion.Identity, ""), true);
        MyPlaneBehaviour plane = battle.Player!;
        (plane.suppliesProperty.disLockSpeed, plane.suppliesProperty.disLockHeight, plane.suppliesProperty.suppliesType) = (300f, 1200f, SuppliesType.Material);
        battle.Run(0.2f);
        var refused = new List<int>();
        plane.Listen(Constant.BATTLE_INFO, refused.Add);
        // `Drops` is a running count of presses, so a press is the count raised by one. Setting a
        // fixed number would not register a second press.
        static void Drop() => Skirmish.Order(static now => now with { Drops = now.Drops + 1 });
        Drop();
        battle.Run(0.1f);
        Assert.Equal([HitPage.TooFast], refused);

        // Lifts the limit of 300 that has just refused the drop, so that from here on only the aim
        // and the timing matter.
        plane.suppliesProperty.disLockSpeed = 2000f;
        PlayerPlaneCommondMgr.Inst.LockCamera(true);
        battle.Run(0.1f);
        PlaneDrops drops = plane.Get<PlaneDrops>()!;
        Vector3 aim = drops.Landing!.Value.Point;
        Assert.False(drops.IsOnSupplyTarget);
        // The building stands 60 m beyond the present aim, on the plane's way. The plane is not
        // yet on target, and flies until its moving aim reaches the building.
        Build(Camps.Blue, aim with { Y = 0f } + Vector3.UnitZ * 60f).isUnlockSupplies = true;
        int taken = 0;
        plane.Listen(Constant.MSG_GainSupplies, _ => taken++);
        battle.Run(5f, () => !drops.IsOnSupplyTarget);
        Assert.True(drops.IsOnSupplyTarget);
        Drop();
        battle.Run(0.1f);
        Drop();
        battle.Run(0.1f);
        // Two presses 0.1 s apart must leave just one crate in the air.
        Assert.Equal(1, ObjectPoolMgr.Instance.Pools[FightConst.POOL_SUPPLIES].CountInUse);
        battle.Run(12f);
        // The crate must have been received once and be back in its pool, so that nothing stays in
        // use after the landing.
        Assert.Equal((1, 0), (taken, ObjectPoolMgr.Instance.Pools[FightConst.POOL_SUPPLIES].CountInUse));

        // no mission may require a speed below the plane's lowest
        plane.suppliesProperty.disLockSpeed = 10f;
        // Six seconds of braking bring the plane near its lowest speed, which is still above the
        // limit of 10. The press must be accepted all the same, and the cleared flag shows that it
        // was.
        Skirmish.Order(static now => now with { Speed = SpeedCtrlType.down });
        battle.Run(6f);
        Drop();
        battle.Run(0.1f);
        Assert.False(plane.suppliesProperty.canUseFlashBomb);
    }

    /// <summary>The crate is wide for buildings only. On the way down it must not burst in the air beside a cliff.</summary>
    [Fact]
    public void ACrateFallsPastACliffToWhereTheAimSays()
    {
        UnitsCreator.CreateRoomPlane(new PlayerConfigure(Pelican, new Vector3(0f, 300f, 0f), Quaternion.Identity, ""), true);
        MyPlaneBehaviour plane = battle.Player!;
        (plane.suppliesProperty.disLockSpeed, plane.suppliesProperty.disLockHeight) = (2000f, 1200f);
        battle.Run(0.2f);
        PlayerPlaneCommondMgr.Inst.LockCamera(true);
        battle.Run(0.1f);
        Vector3 aim = plane.Get<PlaneDrops>()!.Landing!.Value.Point;
        // The wall stands 30 m to the right of the aim, rises high above it and runs 400 m along
        // the flight path, so the crate falls beside it for a long way.
        new SceneObject("Cliff") { Layer = FightConst.LAYER_TERRAIN, Position = aim + new Vector3(30f, 0f, 0f) }
            .Add(new Collider { Size = new Vector3(10f, 200f, 400f) });
        // Keeps the last burst. If nothing bursts, it stays at the origin, far behind the aim, and
        // the distance check fails.
        Vector3 landed = default;
        plane.Listen<Burst>(burst => landed = burst.At);
        Skirmish.Order(static now => now with { Drops = now.Drops + 1 });
        battle.Run(12f);
        Assert.True(Vector3.Distance(aim, landed) < 20f, $"it should land at {aim}, not {landed}");
    }

    /// <summary>What stands in the frame that the pilot sees on the ground receives the drop, also when the plane dives or banks.</summary>
    [Theory]
    [InlineData(400f, 25f, 0f, 0f, 42f)]
    [InlineData(400f, 5f, 40f, -42f, 0f)]
    [InlineData(400f, 5f, -40f, 42f, 0f)]
    [InlineData(1000f, 0f, 0f, 75f, 0f)]
    public void ADropCoversItsFrameWhateverThePlaneDoes(float height, float dive, float bank, float right, float ahead)
    {
        Vector3 aim = LookDown(height, Space.Euler(dive, 0f, bank)).Landing!.Value.Point;
        // The offsets follow the world's axes, not the banked wings: X is right and Z is ahead,
        // because the plane heads along Z. With a bank of 40° the pole stands 42 m to the left of
        // the aim.
        Build(Camps.Blue, aim + new Vector3(right, 0f, ahead), Pole).isUnlockSupplies = true;
        Assert.Equal(1, TakenAfterDrop());
    }

    /// <summary>A hunter who follows the player often flies close to the drop, and an enemy's building can stand beside the pole.</summary>
    [Fact]
    public void ADropFallsPastAllThatDoNotWaitForIt()
    {
        PlaneDrops drops = LookDown(600f, Quaternion.Identity);
        Vector3 aim = drops.Landing!.Value.Point;
        Build(Camps.Blue, aim, Pole).isUnlockSupplies = true;
        Build(Camps.Red, aim + new Vector3(-30f, 10f, 0f), Pole);
        // The hunter hangs 25 m beside the middle point of the predicted path, so the load passes
        // it in mid-air, before it comes near the enemy's building on the ground.
        battle.AddStill(3, Camps.Red, drops.Path[drops.Path.Count / 2] + new Vector3(25f, 0f, 0f));
        Assert.Equal(1, TakenAfterDrop());
    }

    /// <summary>The lesson is not shown to a player who is already looking down, or whose plane is lost, and a press far from the target does not end
    /// it.</summary>
    [Fact]
    public void TheFirstDropIsTaughtUntilOneIsTriedNearItsPlace()
    {
        UnitsCreator.CreateRoomPlane(new PlayerConfigure(Pelican, new Vector3(0f, 300f, 0f), Quaternion.Identity, ""), true);
        MyPlaneBehaviour plane = battle.Player!;
        UnitBehaviour camp = Build(Camps.Blue, new Vector3(0f, 0f, 6000f));
        camp.isUnlockSupplies = true;
        DropStep step = DropStep.Nothing;
        camp.Listen<DropLesson>(lesson => step = lesson.Step);
        // Returns the last step that was told, not a new one. If an action changes nothing, the
        // step before it is returned, which is how the far press is shown to leave the lesson on.
        DropStep After(Action act)
        {
            act();
            battle.Run(0.1f);
            return step;
        }
        static void Drop() => Messenger.BroadcastEvent(Constant.LAUNCH_SUPPLIES);
        // The camera looks down before the teacher is added, so the lesson has no reason to begin.
        PlayerPlaneCommondMgr.Inst.LockCamera(true);
        Assert.Equal(DropStep.Nothing, After(() => camp.Object.Add<DropTeacher>()));
        Assert.Equal(DropStep.LookDown, After(static () => PlayerPlaneCommondMgr.Inst.LockCamera(false)));
        Assert.Equal(DropStep.LookDown, After(Drop));
        Assert.Equal(DropStep.Nothing, After(() => plane.Damage("", 1e6f, DamageSource.Clear, false)));
        // The new plane starts 1000 m from the camp instead of 6000 m, so the same press now
        // counts as a try and ends the lesson.
        UnitsCreator.CreateRoomPlane(new PlayerConfigure(Pelican, new Vector3(0f, 300f, 5000f), Quaternion.Identity, ""), true);
        Assert.Equal(DropStep.LookDown, After(static () => { }));
        Assert.Equal(DropStep.Nothing, After(Drop));
    }

    [Theory]
    [InlineData(0f, true)]
    [InlineData(1f, false)]
    public void ATorpedoFindsAShipAndEndsThere(float evasion, bool hits)
    {
        UnitWrap shooter = battle.AddStill(3, Camps.Red, new Vector3(0f, 40f, 0f));
        UnitWrap ship = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Ship, grade = 1, camp = Camps.Blue, position = new Vector3(350f, 0f, 900f), rotation = Space.Euler(0f, 90f, 0f),
        })!.Get<UnitWrap>()!;
        // The only difference between the two cases: with 0 the torpedo must hit, with 1 it must
        // miss.
        ship.unitAction.unitProperty.MissileTurnReduce = evasion;
        float hp = ship.unitAction.unitProperty.Hp;
        TorpedoManager torpedo =
            ObjectPoolMgr.Instance.Pools[FightConst.POOL_STORY_EXTRA].Spawn(new Vector3(0f, -12f, 30f), Quaternion.Identity).Get<TorpedoManager>()!;
        torpedo.CreateTorpedoBase(shooter.unitAction, new TorpedoProperty
        {
            baseDamage = 50f, speed = 160f, acc = 60f, limitAngle = 120f, rotAnglePerSec = 40f, survivalTime = 3f,
        }, ship.Object, 40f);
        // Stops as soon as the ship loses health, otherwise after 6.8 s. The extra second below
        // lets the torpedo return to its pool, which is required after a hit and after a miss.
        battle.Run(6.8f, () => ship.unitAction.unitProperty.Hp == hp);
        Assert.Equal(hits, ship.unitAction.unitProperty.Hp < hp);
        battle.Run(1f);
        Assert.Equal(0, ObjectPoolMgr.Instance.Pools[FightConst.POOL_STORY_EXTRA].CountInUse);
    }

    /// <summary>
    /// Creates a plane whose limits permit a drop at once and looks down long enough for the
    /// landing point to exist. Callers may therefore read `Landing` without a null check.
    /// </summary>
    PlaneDrops LookDown(float height, Quaternion slant)
    {
        UnitsCreator.CreateRoomPlane(new PlayerConfigure(Pelican, new Vector3(0f, height, 0f), slant, ""), true);
        MyPlaneBehaviour plane = battle.Player!;
        (plane.suppliesProperty.disLockSpeed, plane.suppliesProperty.disLockHeight) = (2000f, 1200f);
        PlayerPlaneCommondMgr.Inst.LockCamera(true);
        battle.Run(0.1f);
        return plane.Get<PlaneDrops>()!;
    }

    /// <summary>Drops something and waits until it is down.</summary>
    /// <returns>number of buildings that have received it</returns>
    int TakenAfterDrop()
    {
        int taken = 0;
        battle.Player!.Listen(Constant.MSG_GainSupplies, _ => taken++);
        Messenger.BroadcastEvent(Constant.LAUNCH_SUPPLIES);
        // The wait must cover the fall from the highest case, 1000 m. The plane must live that
        // long too, because the message is heard through it.
        battle.Run(16f);
        return taken;
    }

    static UnitBehaviour Build(Camps camp, Vector3 at, int grade = 1) => UnitsCreator.CreateUnit(new UnitCreateInfo
    {
        specificType = UnitSpecificType.Building, grade = grade, camp = camp, position = at,
    })!.Get<UnitWrap>()!.unitAction;
}
