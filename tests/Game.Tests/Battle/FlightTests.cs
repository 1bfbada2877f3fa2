/*
 * Tests how the player's plane flies: steering, levelling, throttle, energy, hovering, and the
 * autopilot that brings it back into the area. Some tests call one part directly, such as
 * DampChannel or PlayerPlaneBalancer, with a fixed frame time. The others fly in a BattleStage,
 * give orders through Messenger events, PlayerPlaneCommondMgr or keys, and measure speed, position
 * or rotation after some time. Orders such as SPEED_UP are held: true presses them, and they last
 * until false is sent or the game ends them.
 */
namespace Saltwing.Game.Tests;

public sealed class FlightTests
{
    const float Frame = BattleStage.Frame;

    /// <summary>
    /// A stick of 0.28 gives the full rate, and the sign is kept. A quarter of that, 0.07, gives
    /// 0.25 * 0.25 = 0.0625 of the rate.
    /// </summary>
    [Theory]
    [InlineData(0.07f, 0.0625f)]
    [InlineData(0.14f, 0.25f)]
    [InlineData(0.28f, 1f)]
    [InlineData(-0.28f, -1f)]
    public void TheTurnGrowsWithTheSquareOfTheStick(float stick, float share)
    {
        using BattleStage battle = InTheAir();
        PlayerPlaneCompentMgr rig = battle.Player.Get<PlayerPlaneCompentMgr>()!;
        // Switched off so that only the calls in this test turn the model.
        rig.Enabled = false;
        PlayerPlaneFlightCtrl model = rig.playerControl.flyControl;
        float before = 0f;
        for (int i = 0; i < 100; i++)
        {
            model.UpdateRotation(new Vector3(stick, 0f, 0f), false, false);
            // The rate may only grow on its way to the final value, apart from a tolerance of
            // 0.001.
            Assert.True(MathF.Abs(model.rates.Y) >= MathF.Abs(before) - 0.001f, "the turn wavers");
            before = model.rates.Y;
        }
        Assert.Equal(rig.speedCtrl.realRotSpeed.X * share, model.rates.Y, 0.05f);
    }

    /// <summary>The plane responds at once to a large movement of the stick, and softly to a small one. Neither may overshoot.</summary>
    [Theory]
    [InlineData(40f, 0.16f)]
    [InlineData(2f, 0.5f)]
    public void RatesFollowWithoutOvershooting(float target, float most)
    {
        var channel = new DampChannel();
        var p = new BdParams(0.15f, 0.09f, 0.25f, EaseTween.EaseType.easeOutCubic);
        float value = 0f, time = 0f, halfway = 0f;
        for (; time < 3f; time += Frame)
        {
            value = channel.DampRate(value, target, 40f, p, Frame);
            Assert.InRange(value, 0f, target);
            // Zero means that half of the target has not been passed yet, so only the first time
            // is kept.
            if (halfway == 0f && value > target / 2f)
                halfway = time;
        }
        Assert.Equal(target, value, target * 0.001f);
        Assert.InRange(halfway, 0.01f, most);
    }

    /// <summary>
    /// The rows enclose the limits of a free stick. With y at 0.2, an x of 0.24 still counts as
    /// free but 0.27 does not. With x at 0.27, a y of 0.14 is still free. A roll of 4.9 degrees is
    /// too small to be levelled.
    /// </summary>
    [Theory]
    [InlineData(30f, 0f, 0f, true)]
    [InlineData(30f, 0.27f, 0.2f, false)]
    [InlineData(30f, 0.24f, 0.2f, true)]
    [InlineData(30f, 0.27f, 0.14f, true)]
    [InlineData(4.9f, 0f, 0f, false)]
    public void WingsLevelWhileTheStickIsFree(float roll, float x, float y, bool levels)
    {
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        var plane = new SceneObject("plane") { EulerAngles = new Vector3(0f, 40f, roll) };
        var balancer = new PlayerPlaneBalancer(plane);
        for (int frame = 0; frame < 60; frame++)
            balancer.UpdateBalance(new Vector3(x, y, 0f), Frame);
        float now = MathF.Abs(Smooth.DeltaAngle(0f, plane.EulerAngles.Z));
        // Levelled means that more than 5 degrees are gone after 60 frames, or 1.2 s: a roll of 30
        // must have fallen below 25. The heading must not change meanwhile.
        Assert.Equal(levels, now < roll - 5f);
        Assert.Equal(40f, plane.EulerAngles.Y, 0.01f);
    }

    /// <summary>Speeds are relative to the cruising speed. Returning to it takes a quarter of the time.</summary>
    [Theory]
    [InlineData(nameof(FightConst.SPEED_UP), null, 1f, 1.5f, 0.5f)]
    [InlineData(nameof(FightConst.SPEED_DOWN), null, 1f, 0.5f, 0.5f)]
    [InlineData(nameof(FightConst.SPEED_DOWN), nameof(FightConst.SPEED_UP), 1.5f, 0.5f, 0.125f + 0.5f)]
    [InlineData(nameof(FightConst.SPEED_UP), nameof(FightConst.SPEED_DOWN), 0.5f, 1.5f, 0.125f + 0.5f)]
    public void ThrottleTakesItsTime(string press, string? held, float from, float to, float way)
    {
        using BattleStage battle = InTheAir();
        SpeedCtrl throttle = battle.Plane.speedCtrl;
        PlaneAttribute own = battle.Plane.planeProperty;
        // Brings the plane to the opposite speed first. No frame runs between the release and the
        // next press, so the change starts exactly from there.
        if (held is not null)
        {
            Messenger.BroadcastEvent(new Event<bool>(held), true);
            battle.Run(3f);
            Messenger.BroadcastEvent(new Event<bool>(held), false);
        }
        // The cruising speed cancels out in the expected time. With an Acceleration of 0.5 and a
        // way of 0.625, it is 0.625 / (0.5 * 0.5) = 2.5 s.
        float cruise = throttle.originSpeed, acceleration = own.Acceleration * cruise * 0.5f, seconds = 0f;
        Assert.Equal(cruise * from, throttle.playerSpeed, 0.5f);
        Messenger.BroadcastEvent(new Event<bool>(press), true);
        battle.Run(5f, () =>
        {
            // Counts frames until the target speed is reached. The tolerance of two frames below
            // allows for the steps at the start and the end.
            seconds += Frame;
            return MathF.Abs(throttle.playerSpeed - cruise * to) > 0.001f;
        });
        Assert.InRange(seconds, cruise * way / acceleration - 2f * Frame, cruise * way / acceleration + 2f * Frame);
    }

    [Fact]
    public void ABoostEndsWithItsEnergyAndComesBack()
    {
        using BattleStage battle = InTheAir();
        PlaneAttribute own = battle.Plane.planeProperty;
        int ended = 0;
        Messenger.AddEventListener(Constant.MSG_UpSpeedOutOfEnergy, () => ended++);
        // Enough for two seconds, so the boost must still run after 1.9 s and have ended well
        // before the second check.
        own.Energy = PlayerArgsMgr.Instance.GetBoostEnergyUse() * 2f;
        Messenger.BroadcastEvent(FightConst.SPEED_UP, true);
        battle.Run(1.9f);
        Assert.True(battle.Plane.IsSpeedUp && own.Energy > 0f);
        battle.Run(4f);
        // The boost is never released here. Running out must be reported once, and the returning
        // energy must not start it again.
        Assert.Equal(1, ended);
        Assert.Equal(battle.Plane.speedCtrl.originSpeed, battle.Plane.speedCtrl.playerSpeed, 0.01f);
        Assert.True(own.Energy > own.GetEnergyRecover() * 3f, "the energy does not come back");
    }

    /// <summary>
    /// Neither the boost nor the extra speed of 40 is taken back by the test. Hovering has to end
    /// both, so afterwards the plane returns to its plain cruising speed while the boost is still
    /// held.
    /// </summary>
    [Fact]
    public void HoveringStopsAHeldBoostForGood()
    {
        using BattleStage battle = InTheAir();
        SpeedCtrl throttle = battle.Plane.speedCtrl;
        battle.Plane.OilDropSpeedAdd(40f);
        Messenger.BroadcastEvent(FightConst.SPEED_UP, true);
        battle.Run(1f);
        Messenger.BroadcastEvent(FightConst.HOVER, true);
        battle.Run(5f);
        Assert.Equal((0f, 0f), (throttle.playerSpeed, throttle.realRotSpeed.Y));
        PlaneAttribute own = battle.Plane.planeProperty;
        // Read while hovering, so that the last check shows energy rising after the hover ends.
        float energy = own.Energy;
        Messenger.BroadcastEvent(FightConst.HOVER, false);
        battle.Run(5f);
        Assert.Equal(throttle.originSpeed, throttle.playerSpeed, 0.01f);
        Assert.Equal(own.RotateSpeed, throttle.realRotSpeed.Y, 0.1f);
        Assert.True(own.Energy > energy, "hovering still costs energy");
    }

    /// <summary>During the opening film the plane does not move, and controls that were pressed before have no effect.</summary>
    [Fact]
    public void ThePlaneWaitsForTheFilm()
    {
        using var battle = new BattleStage();
        // Must be set before the player is added, because the plane would otherwise fly off in the
        // first frames.
        FightMgr.Inst!.playEnterVideo = true;
        var place = new Vector3(0f, 1500f, 0f);
        battle.AddPlayer(place);
        // Ordered during the film. The last check makes sure that it has not been stored and
        // carried out afterwards.
        PlayerPlaneCommondMgr.Inst.SpeedingUp();
        battle.Run(1f);
        Assert.Equal(place, battle.Player.Position);
        FightMgr.Inst.playEnterVideo = false;
        battle.Run(0.5f);
        Assert.True(battle.Player.Position.Z > 10f);
        Assert.False(battle.Plane.IsSpeedUp);
    }

    [Fact]
    public void AFasterPlaneFliesFasterAtOnce()
    {
        using BattleStage battle = InTheAir();
        SpeedCtrl throttle = battle.Plane.speedCtrl;
        float before = throttle.playerSpeed;
        FightUnitsInfo.Instance.SetUnitAttr(0, PAttrType.Speed, 50);
        battle.Run(0.1f);
        // An attribute change lifts the current and the cruising speed together, without the slow
        // acceleration of the throttle.
        Assert.Equal((before + 50f, before + 50f), (throttle.playerSpeed, throttle.originSpeed));
        float turn = throttle.realRotSpeed.X;
        FightUnitsInfo.Instance.SetUnitAttr(0, PAttrType.RotateSpeed, 10);
        Assert.Equal(turn + 10f, throttle.realRotSpeed.X, 0.01f);
        battle.Plane.SpeedDown(50f);
        // The 50 is a percentage: the speed is halved, not lowered by 50, which would give the
        // first speed again.
        Assert.Equal((before + 50f) / 2f, battle.Plane.Speed());
    }

    [Fact]
    public void APlaneThatLeavesTheAreaIsFlownBack()
    {
        using BattleStage battle = InTheAir();
        var told = new List<bool>();
        Messenger.AddEventListener(BattleEvents.AUTO_RETURN, told.Add);
        // The area reaches 2000 from its centre along its own axes. The point (1700, 1700) lies on
        // one of the turned axes, 2404 from the centre, and is therefore outside.
        TerrainFlyRange.SetPlayerFlyRange(new Vector3(0f, 1500f, 0f), new Vector2(2000f), 45f, 4500f);
        // inside the square, but outside the area, which is turned by 45 degrees
        Vector3 outside = new(1700f, 1500f, 1700f);
        Assert.True(PlayerPlaneFlightRange.IsOutOfBounds(outside));
        // The nose points outwards and up, with the wings tilted, so the autopilot has to turn the
        // plane around and level it.
        battle.Player.SetPose(outside, Space.Euler(-20f, 45f, 30f));
        battle.Run(0.1f);
        Assert.Equal([true], told);
        // Hovering must be refused while the autopilot flies.
        Assert.False(PlayerPlaneCommondMgr.Inst.HoverOpen());
        Vector3 last = battle.Player.Position;
        battle.Run(1.8f, () =>
        {
            // The real movement in one frame, divided by its length, gives the velocity. Most of
            // it must point along the nose, so that the plane turns in an arc and does not slide
            // home sideways or backwards.
            Vector3 way = (battle.Player.Position - last) / BattleStage.Frame;
            last = battle.Player.Position;
            Assert.True(Vector3.Dot(way, battle.Player.Forward) > 0.7f * battle.Plane.Speed(),
                $"it flies to {way}, its nose points to {battle.Player.Forward}");
            return true;
        });
        Assert.Equal([true], told);
        // Waits for the false that reports the end of the return. An exact list also shows that
        // neither message was repeated.
        battle.Run(10f, () => told.Count < 2);
        Assert.Equal([true, false], told);
        Vector3 nose = battle.Player.Forward;
        // The way to the centre has X and Z at -0.71 each, so the nose must point there and be
        // level.
        Assert.True(MathF.Abs(nose.Y) < 0.01f && nose is { X: < -0.6f, Z: < -0.6f }, $"the nose points to {nose}");

        // the player is in control again
        Vector3 place = battle.Player.Position;
        battle.Run(1f);
        Assert.Equal(battle.Plane.speedCtrl.playerSpeed, Vector3.Distance(place, battle.Player.Position), 5f);
        // The height limit belongs to the area too: reaching 4500 starts another return.
        battle.Player.Position = new Vector3(0f, 4500f, 0f);
        battle.Run(0.1f);
        Assert.Equal([true, false, true], told);

        // the next plane is not flown back, and gets a warning of its own
        battle.Plane.Damage("", 1e6f, DamageSource.Clear, false);
        Assert.Equal([true, false, true, false], told);
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.Run(0.5f);

        // A film during the battle must also stop a plane that is already flying.
        FightMgr.Inst!.isInMovie = true;
        place = battle.Player.Position;
        battle.Run(0.5f);
        Assert.Equal(place, battle.Player.Position);
    }

    /// <summary>
    /// A player who left the area in a turn is flown back over the hills, and then continues straight on. When the plane is destroyed on the way, the autopilot
    /// ends.
    /// </summary>
    [Fact]
    public void TheAutopilotClimbsOverHillsAndHandsBackAStillStick()
    {
        using var battle = new BattleStage();
        Vector3 peak = Highest();
        // The small step along X keeps the direction valid if the highest point is at the centre,
        // where a zero vector cannot be normalized.
        Vector3 outwards = Vector3.Normalize(new Vector3(peak.X, 0f, peak.Z) + Vector3.UnitX * 0.01f);
        Vector3 start = peak + outwards * 1300f;
        // Starts 150 above the ground on the far side of the peak and flies away from it, so the
        // way back leads over the hill.
        battle.AddPlayer(start with { Y = Ground.HeightAt(start.X, start.Z) + 150f }, MathF.Atan2(outwards.X, outwards.Z) * Space.ToDegrees);
        battle.Run(0.5f);
        // The border lies 10 inside the larger coordinate of the start, so the plane is already
        // outside when the range is set.
        TerrainFlyRange.SetPlayerFlyRange(new Vector3(0f, 200f, 0f), new Vector2(MathF.Max(MathF.Abs(start.X), MathF.Abs(start.Z)) - 10f), 0f, 4500f);
        // The key is down when the autopilot takes over and is released during the return. If the
        // old lean were kept, the plane would go on turning once the player has control again.
        Turn(true);
        battle.Run(0.1f);
        PlayerPlaneFlightRange range = battle.Player.Get<PlayerPlaneFlightRange>()!;
        Assert.True(range.IsAutoPiloting);
        Turn(false);
        battle.Run(15f, () => battle.Player.Exists() && range.IsAutoPiloting);
        Assert.True(battle.Player.Exists(), "it flew into a hill");
        Vector3 nose = battle.Player.Forward;
        battle.Run(0.5f);
        Assert.True(Space.Angle(nose, battle.Player.Forward) < 0.5f, $"it turns on by {Space.Angle(nose, battle.Player.Forward)}°");

        void Turn(bool on) => battle.World.Input.Set(Key.D, on);

        static Vector3 Highest()
        {
            // Starting from zero, only ground above height 0 is accepted. Without any, the result
            // is the centre itself.
            Vector3 best = default;
            for (float x = -4000f; x <= 4000f; x += 100f)
                for (float z = -4000f; z <= 4000f; z += 100f)
                    if (Ground.HeightAt(x, z) is var y && y > best.Y)
                        best = new Vector3(x, y, z);
            return best;
        }
    }

    /// <summary>
    /// The course leads over a place where the fireflies wake. They must be off at first, hang on
    /// the current camera while active, and switch off again after the plane has passed. Each run
    /// ends early at the change, and the checks after it fail if the change never came.
    /// </summary>
    [Fact]
    public void FirefliesFlyAroundAPlaneThatPassesLowAtNight()
    {
        using var battle = new BattleStage(terrain: TerrainNames.Map_Islandnight);
        battle.AddPlayer(new Vector3(-1400f, 500f, -4600f));
        SceneObject bugs = BattleCamMgr.Instance.LightingBugs!;
        battle.Run(1f);
        Assert.False(bugs.Active);
        battle.Run(15f, () => !bugs.Active);
        Assert.True(bugs.Active);
        Assert.Equal(BattleCamMgr.Instance.CurrentCamera.Object, bugs.Parent);
        battle.Run(20f, () => bugs.Active);
        Assert.False(bugs.Active);
    }

    /// <summary>
    /// Gives a player at a height of 1500 who has flown for a second, so that the plane has settled
    /// before a test measures it. The caller must dispose the battle.
    /// </summary>
    static BattleStage InTheAir()
    {
        var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.Run(1f);
        return battle;
    }
}
