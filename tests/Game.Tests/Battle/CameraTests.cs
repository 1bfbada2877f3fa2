/*
 * Tests what the player sees and hears in a battle: which camera is current, where it stands, and
 * how it reacts to turns, boosts, hits, clouds and the shape of the window. BattleCamMgr switches
 * between mainCam, which follows the plane, and tempCam, which takes over when the plane is lost.
 * Each test starts with a player who has flown for one second. Most then send a message or steer
 * with ScriptedPilot, run the battle for a set time, and measure the camera.
 */
namespace Saltwing.Game.Tests;

public sealed class CameraTests : IDisposable
{
    readonly BattleStage battle = new();

    public CameraTests()
    {
        battle.AddPlayer(new Vector3(300f, 900f, -3000f));
        battle.Run(1f);
    }

    BattleCamMgr Cameras => BattleCamMgr.Instance;

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// The switch to tempCam happens within the call that destroys the plane, so no frame may run
    /// before the first comparison. After 4.2 s the eye stands at a height of 1500 over the same
    /// place, and then turns by 10 degrees in 2 s.
    /// </summary>
    [Fact]
    public void ALostPilotLooksOnFromAboveUntilHeFliesAgain()
    {
        Camera behind = Cameras.CurrentCamera;
        Assert.Same(Cameras.mainCam, behind);
        Vector3 last = behind.Object.Position;
        battle.Plane.Damage("", 1e6f, DamageSource.Missile, false);
        Assert.Equal((Cameras.tempCam, last), (Cameras.CurrentCamera, Cameras.tempCam.Object.Position));
        battle.Run(4.2f);
        SceneObject eye = Cameras.tempCam.Object;
        Assert.Equal(last with { Y = 1500f }, eye.Position);
        float heading = eye.EulerAngles.Y;
        battle.Run(2f);
        Assert.Equal(10f, Smooth.DeltaAngle(heading, eye.EulerAngles.Y), 0.5f);

        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.Run(0.1f);
        // The new plane carries the current camera, so the root of the camera's object is the
        // player.
        Assert.Equal(battle.Player, Cameras.CurrentCamera.Object.Root);
        Quaternion rests = eye.Rotation;
        battle.Run(1f);
        // The old eye must stop turning once it is no longer used.
        Assert.Equal(rests, eye.Rotation);
    }

    /// <summary>A plane that is destroyed inside a cloud never leaves it, so the drops on the lens must disappear in another way.</summary>
    [Fact]
    public void TheLensDriesAfterAPlaneIsLostInAWetCloud()
    {
        // The cloud's centre lies 800 ahead on the plane's course, so the lens is wet when the
        // plane is destroyed.
        var cloud = new SceneObject("Cloud") { Layer = FightConst.LAYER_17, Position = battle.Player.Position + new Vector3(0f, 0f, 800f) };
        cloud.Add(new Collider { Shape = ColliderShape.Sphere, Size = new Vector3(2400f) });
        cloud.Add(new CloudCrashTrigger { type = CloudCrashTrigger.CloudType.WaterCloud });
        battle.Run(3f);
        Assert.InRange(battle.World.View.Drops.Amount, 0.3f, 1f);
        battle.Plane.Damage("", 1e6f, DamageSource.Missile, false);
        battle.Run(6f);
        Assert.Equal(0f, battle.World.View.Drops.Amount);
    }

    /// <summary>
    /// Opening a film twice needs only one close, so the calls are not counted. In the second half
    /// the plane that carried mainCam is gone, so closing must lead to tempCam.
    /// </summary>
    [Fact]
    public void AFilmGivesTheViewBackAlsoWhenThePlaneIsGone()
    {
        Cameras.OpenMovieCam();
        Cameras.OpenMovieCam();
        Cameras.CloseMovCam();
        Assert.Same(Cameras.mainCam, Cameras.CurrentCamera);
        Cameras.OpenMovieCam();
        battle.Player.Destroy();
        battle.Run(0.1f);
        Cameras.CloseMovCam();
        Assert.Same(Cameras.tempCam, Cameras.CurrentCamera);
    }

    /// <summary>A second hit during the first shake adds nothing, and the camera returns to its place.</summary>
    [Fact]
    public void HitsShakeTheViewForAMoment()
    {
        SceneObject node = battle.Player.FindDeep($"Shake{CamShakeEffect.MisDmg}")!;
        Vector3 rest = node.LocalPosition;
        Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.MisDmg);
        battle.Run(0.3f);
        Assert.NotEqual(rest, node.LocalPosition);
        // This comes 0.3 s into the first shake. If it started a new one, the node would still be
        // displaced 0.3 s later, as it was after the first 0.3 s.
        Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.MisDmg);
        battle.Run(0.3f);
        Assert.Equal(rest, node.LocalPosition);
        // Once the first shake is over, a hit must work again.
        Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.MisDmg);
        battle.Run(0.1f);
        Assert.NotEqual(rest, node.LocalPosition);
    }

    /// <summary>The camera must leave the explosion of the player's plane, but not go below the sea.</summary>
    [Theory]
    [InlineData(1500f, 0f)]
    [InlineData(30f, 80f)]
    public void TheEyeFallsBackFromTheOwnFire(float height, float dive)
    {
        battle.Player.SetPose(new Vector3(0f, height, -6000f), Space.Euler(dive, 0f, 0f));
        // One frame lets the camera follow the plane to its new pose. Without it the camera would
        // fall back from the old place.
        battle.Run(BattleStage.Frame);
        Vector3 fire = battle.Player.Position;
        battle.Plane.Damage("", 1e6f, DamageSource.Clear, false);
        battle.Run(1.5f);
        SceneObject eye = Cameras.CurrentCamera.Object;
        Assert.InRange(Vector3.Distance(eye.Position, fire), 70f, 120f);
        // The eye has to look at the fire within 8 degrees and stay more than 5 above zero height,
        // even after the steep dive that starts at 30.
        Assert.True(Space.Angle(eye.Forward, fire - eye.Position) < 8f && eye.Position.Y > 5f);
    }

    /// <summary>Checks both wing tips, the nose and the tail.</summary>
    [Theory]
    [InlineData(1f, 0f)]
    [InlineData(-1f, 0f)]
    [InlineData(1f, -1f)]
    [InlineData(0.6f, 0.3f)]
    public void HardTurnsKeepTheWholePlaneInThePicture(float right, float down)
    {
        // The field of view depends on the shape of the window, so the size must be fixed before
        // positions in the picture can be compared.
        battle.World.View.ScreenSize = new Vector2(1280, 720);
        ScriptedPilot.TakeStick();
        ScriptedPilot.Lean(right, down);
        SceneObject model = battle.Player.Get<PlayerPlaneCompentMgr>()!.RealModel;
        // These points are in the model's own space and are converted in each frame, so they
        // follow its roll. Only the horizontal place is checked, with a margin of a tenth on both
        // sides.
        Vector3[] ends = [new(-6.5f, 0f, -4.7f), new(6.5f, 0f, -4.7f), new(0f, 0f, 8f), new(0f, 0f, -8f)];
        battle.Run(3f, () =>
        {
            foreach (Vector3 end in ends)
                Assert.InRange(Cameras.mainCam!.ToViewport(model.ToWorld(end)).X, 0.1f, 0.9f);
            return true;
        });
    }

    /// <summary>A plane that pulls up goes on leaning into its turn, and the camera stays beside it. Other manoeuvres level both.</summary>
    [Theory]
    [InlineData(SAType.Up, 1f)]
    [InlineData(SAType.Immel, 0f)]
    public void APullUpLeavesTheCameraBesideAPlaneInATurn(SAType type, float share)
    {
        MovePlayerCam follow = Cameras.mainCam!.Get<MovePlayerCam>()!;
        ScriptedPilot.TakeStick();
        ScriptedPilot.Lean(1f, 0f);
        battle.Run(1f);
        float beside = follow.currentZoomRight;
        // The distance is measured before the swipe starts the manoeuvre. It must exceed 5, or
        // else a share of 1 and a share of 0 could hardly be told apart.
        Assert.True(beside > 5f && PlayerPlaneCommondMgr.Inst.FingerSwipe(type));
        battle.Run(1f);
        Assert.Equal(beside * share, follow.currentZoomRight, 0.5f);
    }

    /// <summary>At the end of a barrel roll the plane turns twice as fast as usual, and so the camera moves aside twice as fast.</summary>
    [Fact]
    public void TheCameraKeepsUpWithAPlaneThatEndsABarrelRoll()
    {
        MovePlayerCam follow = Cameras.mainCam!.Get<MovePlayerCam>()!;
        PlayerPlaneCtrl control = battle.Player.Get<PlayerPlaneCtrl>()!;
        ScriptedPilot.TakeStick();
        ScriptedPilot.Lean(1f, 0f);
        battle.Run(0.2f);
        float usual = follow.currentZoomRight;
        PlayerPlaneCommondMgr.Inst.FingerSwipe(SAType.Obarrel);
        // Waits for the last step of the roll, for 8 s at most. The stick stays where it is, so
        // the next 0.2 s can be compared with the first 0.2 s.
        battle.Run(8f, () => !control.SALastStep);
        battle.Run(0.2f);
        Assert.InRange(follow.currentZoomRight / usual, 1.4f, 2f);
    }

    /// <summary>The sound continues after a pause, but not when the battle is over.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AManoeuvreIsNotHeardBehindTheResult(bool over)
    {
        // Other sounds may already be playing. They are subtracted, so that Heard counts only the
        // two manoeuvres, anew at each call.
        int before = battle.World.Sound.Playing.Count(static p => p is { Running: true, Paused: false });
        Messenger.Tell(new ManoeuvreHeard(SoundKey.ManoeuvreUp));
        Messenger.Tell(new ManoeuvreHeard(SoundKey.ManoeuvreImmel));
        int Heard() => battle.World.Sound.Playing.Count(static p => p is { Running: true, Paused: false }) - before;
        Assert.Equal(2, Heard());
        if (over)
            Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        TimeEx.PauseGame();
        Assert.Equal(0, Heard());
        TimeEx.ResumeGame();
        Assert.Equal(over ? 0 : 2, Heard());
    }

    [Fact]
    public void ABoostLeavesTheCameraBehind()
    {
        MovePlayerCam follow = Cameras.mainCam!.Get<MovePlayerCam>()!;
        float before = follow.Object.LocalPosition.Z;
        Messenger.BroadcastEvent(FightConst.SPEED_UP, true);
        battle.Run(3f);
        // The camera settles at its place before the boost plus zoomForwardMin, and returns when
        // the boost is released.
        Assert.Equal(before + follow.zoomForwardMin, follow.Object.LocalPosition.Z, 0.05f);
        Messenger.BroadcastEvent(FightConst.SPEED_UP, false);
        battle.Run(3f);
        Assert.Equal(before, follow.Object.LocalPosition.Z, 0.05f);
    }

    [Fact]
    public void TheViewFollowsTheShapeOfTheWindow()
    {
        View view = battle.World.View;
        view.ScreenSize = new Vector2(1280, 720);
        battle.Run(0.1f);
        Assert.InRange(Cameras.CurrentCamera.FieldOfView, 65f, 80f);
        view.ScreenSize = new Vector2(3440, 1440);
        battle.Run(0.1f);
        Assert.Equal(60f, Cameras.CurrentCamera.FieldOfView, 0.5f);
    }

    /// <summary>
    /// The angle grows as the screen gets narrower, in proportion to 1458:640, and stays between 60
    /// and 80. For 1280x720 this gives 60 * 2.278 / 1.778 = 76.9. For 1024x768 it would be 102.5
    /// and is cut to 80, and for 3440x1440 it would be 57.2 and is raised to 60.
    /// </summary>
    [Theory]
    [InlineData(1458, 640, 60f)]
    [InlineData(2400, 1080, 61.5f)]
    [InlineData(1280, 720, 76.9f)]
    [InlineData(1024, 768, 80f)]
    [InlineData(3440, 1440, 60f)]
    public void EveryScreenShowsAboutAsMuch(float width, float height, float angle) =>
        Assert.Equal(angle, CameraAdjust.Fit(60f, new Vector2(width, height)), 0.1f);
}
