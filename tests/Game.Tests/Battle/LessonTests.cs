using qxmsg;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

/// <summary>The flight lesson, with players who make mistakes.</summary>
public sealed class LessonTests : IDisposable
{
    readonly GameStage stage = new();
    readonly LessonPupil pupil;

    public LessonTests()
    {
        pupil = new LessonPupil(stage);
        BasicPlaneProxy.Instance.curEquipedPlaneData = new MSG_QX_PLANE_CFG_DATA_R { nPlaneId = 1012 };
        Assert.True(PreFightInfo.Instance.SetGameData("10000"));
        SceneMgr.EnterFightScene();
        stage.Until(() => PlayerPlaneGenReady.Exist && PlayerPlaneGenReady.Instance.IsFinished);
    }

    Input Input => stage.World.Input;

    static SceneObject Plane => FightUnitsInfo.Instance.Player!;

    /// <summary>The plane that the player has to shoot at.</summary>
    static SceneObject Target => FightUnitsInfo.Instance.enemyUnitMangerList[0].Object;

    public void Dispose() => stage.Dispose();

    /// <summary>The next step silences the teacher, so a step without a task must last at least as long as its words.</summary>
    [Fact]
    public void TheTeacherFinishesWhatHeSaysBetweenTwoTasks() =>
        Assert.All(Map_GuideDataMgr.Instance.steps.Values.Where(static step => step.specialOp.Length == 0),
            static step => Assert.InRange(ASHelper.LoadVoiceClip(step.voice)!.Seconds, 1f, step.duration));

    /// <summary>The player pushes the stick at an angle, so many degrees up or down, and reacts after so many seconds.</summary>
    [Theory]
    [InlineData(-60f, 1f)]
    [InlineData(-25f, 1f)]
    [InlineData(-4f, 1f)]
    [InlineData(4f, 1f)]
    [InlineData(25f, 1f)]
    [InlineData(60f, 1f)]
    [InlineData(0f, 20f)]
    public void APupilWhoHoldsTheStickAslantLearnsToFly(float slant, float late) => Learn(late, asked => pupil.Do(asked, slant));

    /// <summary>The player continues with the last instruction for so many seconds, and begins each turn to the wrong side for so many seconds.</summary>
    [Theory]
    [InlineData(1f, 0f)]
    [InlineData(6f, 0f)]
    [InlineData(0f, 1.9f)]
    [InlineData(3f, 1.9f)]
    public void APupilWhoTurnsTooFarLearnsToFly(float longer, float wrong)
    {
        string now = "", before = "";
        double since = 0;
        Learn(-1f, asked =>
        {
            double time = stage.World.Clock.RealTime;
            if (asked != now)
                (before, now, since) = (now, asked, time);
            bool turns = now is "JoyStickLeft" or "JoyStickRight";
            if (time < since + longer)
                pupil.Do(before);
            else if (turns && time < since + longer + wrong)
                pupil.Do(now == "JoyStickLeft" ? "JoyStickRight" : "JoyStickLeft");
            else
                pupil.Do(now);
        });
    }

    /// <summary>
    /// The mouse moves to the left by so many counts within so many seconds, and then rests. At a low frame rate, the nose swings back more when it stops.
    /// </summary>
    [Theory]
    [InlineData(20f, 0.1f)]
    [InlineData(40f, 0.1f)]
    [InlineData(20f, 1f)]
    [InlineData(80f, 3f)]
    [InlineData(500f, 0.15f)]
    [InlineData(100f, 0.3f, 0.1f)]
    [InlineData(200f, 0.6f, 0.2f)]
    public void ASmallOrSlowSweepOfTheMouseIsEnough(float counts, float seconds, float frame = 0.05f)
    {
        Func<string> asked = ReachSteering(frame);
        pupil.Sweep(-counts, seconds, frame);
        stage.Until(() => asked() != "JoyStickLeft", 2f, frame);
    }

    /// <summary>After a sweep of the mouse to the left, the nose swings back a little. This must not count as the turn to the right that comes next.</summary>
    [Theory]
    [InlineData(200f, 1f)]
    [InlineData(500f, 0.15f)]
    [InlineData(700f, 1.5f)]
    public void ANoseThatComesToRestTurnsForNobody(float counts, float seconds)
    {
        Func<string> asked = ReachSteering();
        pupil.Sweep(-counts, seconds);
        stage.Until(() => asked() == "JoyStickRight", 5f);
        stage.Run(8f);
        Assert.Equal("JoyStickRight", asked());
        pupil.Sweep(20f, 0.1f);
        stage.Until(() => asked() != "JoyStickRight", 2f);
    }

    /// <summary>A player moves the mouse while the teacher is still talking. This must not turn the plane later.</summary>
    [Fact]
    public void AHandThatIsTooEarlyDoesNotTurnThePlaneLater()
    {
        stage.Run(3f);
        pupil.Sweep(-400f, 0.3f);
        Vector3 nose = Plane.Forward;
        ReachSteering();
        Assert.Equal(0f, Space.Angle(nose, Plane.Forward), 1f);
    }

    /// <summary>Returns a function that tells what the teacher asks for now.</summary>
    static Func<string> Listen()
    {
        string asked = "";
        FightMgr.Inst!.Listen<LessonStep>(step => asked = step.Row.specialOp);
        return () => asked;
    }

    /// <summary>The pupil does all steps before a given one.</summary>
    /// <param name="meanwhile">called in each frame</param>
    void Reach(string step, Func<string> asked, Action? meanwhile = null) => stage.Until(() =>
    {
        pupil.Do(asked() == step ? "" : asked());
        meanwhile?.Invoke();
        return asked() == step;
    }, 200f);

    /// <summary>Runs the lesson until the teacher asks for a turn to the left.</summary>
    /// <returns>a function that returns the current instruction</returns>
    Func<string> ReachSteering(float frame = 0.05f)
    {
        Func<string> asked = Listen();
        stage.Until(() => asked() == "JoyStickLeft", 60f);
        stage.Run(3f, frame);
        return asked;
    }

    [Fact]
    public void NothingOfTheMissilesIsSeenBeforeTheirLesson()
    {
        FightPage.FighterMainFrame page = FightMainPageLogic.Instance.page!;
        bool told = false, early = false;
        FightMgr.Inst!.Listen<LessonStep>(step => told |= step.Row.specialOp == "Missile");
        Learn(1f, asked =>
        {
            early |= !told && page.weaponGroup.Visible && (page.missileBtn.Visible || page.misFreshL1.Visible);
            pupil.Do(asked);
        });
        Assert.False(early);
    }

    [Fact]
    public void AFingerLearnsToFly() => Learn(1f, pupil.Touch);

    [Fact]
    public void AFingerTakesOverFromTheMouse()
    {
        Func<string> asked = ReachSteering();
        pupil.Sweep(100f, 0.3f);
        stage.Until(() =>
        {
            pupil.Touch("JoyStickLeft");
            return asked() != "JoyStickLeft";
        }, 5f);
        Assert.Equal(Device.Screen, FightMainPageLogic.Instance.controls!.Hand);
    }

    /// <summary>With a mouse the animated hand stands in the middle of the screen, with a finger on the stick.</summary>
    [Fact]
    public void TheHandPointsAtTheControlOfTheDevice()
    {
        FightPage.FighterMainFrame page = FightMainPageLogic.Instance.page!;
        Func<string> asked = ReachSteering();
        Assert.Equal(0f, Far(page.aeroRing), 1f);
        Input.TouchBegin(5, Vector2.Zero);
        stage.Run(0.2f);
        Input.TouchLift(5);
        stage.Run(0.2f);
        Assert.Equal(("JoyStickLeft", true), (asked(), page.handCom.Visible));
        Assert.Equal(0f, Far(page._center), 1f);
        float Far(UiObject control) =>
            Vector2.Distance(page.handCom.LocalToRoot(page.handCom.Size / 2f), control.LocalToRoot(control.Size / 2f));
    }

    /// <summary>A newcomer maximises the window while the lesson waits for him.</summary>
    [Fact]
    public void TheFrameStaysAroundItsButtonInAnotherWindow()
    {
        FightPage.FighterMainFrame page = FightMainPageLogic.Instance.page!;
        Reach("FlameMissile", Listen());
        stage.Until(() => page.guidePage.highlight.Visible, 10f);
        stage.World.Ui.Resize(1920f, 1017f);
        stage.Run(0.2f);
        UiObject button = page.speWeaponSwitchBtn1;
        Assert.Equal(0f, Vector2.Distance(button.LocalToRoot(Vector2.Zero), page.guidePage.highlight.LocalToRoot(Vector2.Zero)), 1f);
        Assert.Equal(0f, Vector2.Distance(button.LocalToRoot(button.Size / 2f), page.handCom.LocalToRoot(page.handCom.Size / 2f)), 1f);
    }

    /// <summary>The player loses the plane just after a step. Its end must not count for the next step, too.</summary>
    [Fact]
    public void ALostPlaneSkipsNoStep()
    {
        Func<string> asked = Listen();
        bool lost = false;
        Reach("FlameMissile", asked, () =>
        {
            if (!lost && Plane.Get<MyPlaneBehaviour>() is { speedCtrl: not null, IsSpeedUp: true } plane)
            {
                lost = true;
                stage.Run(0.2f);
                plane.Damage("", 1e6f, DamageSource.Crash, false);
            }
        });
        stage.Run(8f);
        Assert.Equal((true, "FlameMissile"), (lost, asked()));
    }

    /// <summary>A mouse does not steer while the player tilts the tablet, so the teacher must not ask for it.</summary>
    [Fact]
    public void ATabletIsTiltedWhateverTheMouseDid()
    {
        Input.Down = new Vector3(0f, -0.6f, -0.8f);
        Gyroscope.CalibrateTilt();
        FlyCtrlOutput.SetCtrlType(false, tilt: true);
        Func<string> asked = ReachSteering();
        Assert.Equal(Device.Mouse, FightMainPageLogic.Instance.controls!.Hand);
        Assert.Equal(Map_GuideDataMgr.Instance.GetById(2).tip, FightMainPageLogic.Instance.page!.guidePage.tipText.Text);
        Input.Down = new Vector3(-0.2f, -0.6f, -0.8f);
        stage.Until(() => asked() == "JoyStickRight", 3f);
    }

    /// <summary>The player loses the plane, alone or by ramming the target. The next one may start 10 km from there.</summary>
    [Theory]
    [InlineData("Cannon", false)]
    [InlineData("Missile", false)]
    [InlineData("Cannon", true)]
    public void TheNextPlaneHasItsTargetNearby(string step, bool rams)
    {
        Reach(step, Listen());
        MyPlaneBehaviour lost = Plane.Get<MyPlaneBehaviour>()!;
        if (rams)
            lost.OnBodyContact(Target.GetBelow<Collider>()!);
        else
            lost.Damage("", 1e6f, DamageSource.Crash, false);
        stage.Until(() => Plane != lost.Object && Plane.Exists(), 10f);
        Assert.InRange(Vector3.Distance(Target.Position, Plane.Position), 500f, 3500f);
    }

    /// <summary>Plays the whole lesson. The player must complete it without losing the plane, without losing height, and without being flown back.</summary>
    void Learn(float late, Action<string> act)
    {
        string asked = "";
        double heard = 0;
        int lost = 0;
        bool ended = false, warned = false;
        Messenger.AddEventListener(FightConst.PLAYER_DEAD, () => lost++);
        FightMgr.Inst!.Listen<LessonStep>(step => (asked, heard) = (step.Row.specialOp, stage.World.Clock.RealTime));
        FightMgr.Inst!.Listen<LessonEnded>(_ => ended = true);
        float height = Plane.Position.Y, lowest = height, highest = height;
        stage.Until(() =>
        {
            act(stage.World.Clock.RealTime > heard + late ? asked : "");
            warned |= FightMainPageLogic.Instance.page!.areaWarning.Visible;
            if (!ended)
                (lowest, highest) = (MathF.Min(lowest, Plane.Position.Y), MathF.Max(highest, Plane.Position.Y));
            return ended || lost > 0;
        }, 400f);
        Assert.Equal((true, 0, false), (ended, lost, warned));
        Assert.InRange(lowest, height - 60f, height + 60f);
        Assert.InRange(highest, height - 60f, height + 60f);
    }

    /// <summary>The button must show the same name for its key as the teacher's instruction.</summary>
    [Theory]
    [InlineData(Device.Mouse, "wheel up")]
    [InlineData(Device.Keyboard, "Shift")]
    [InlineData(Device.Gamepad, "RB")]
    [InlineData(Device.Screen, "Boost")]
    public void TheButtonSaysWhatTheTeacherSays(Device device, string name)
    {
        stage.Run(2f);
        switch (device)
        {
            case Device.Mouse: Input.MovePointer(Input.Pointer + new Vector2(60f, 0f)); break;
            case Device.Keyboard: Input.Set(Key.D, true); break;
            case Device.Gamepad: Input.Set(PadAxis.LeftX, 1f); break;
            default: Input.TouchBegin(5, new Vector2(200f, 500f)); break;
        }
        stage.Run(0.3f);
        FightMainPageLogic page = FightMainPageLogic.Instance;
        Assert.Equal(device, page.controls!.Hand);
        Assert.Equal(name, page.page!._speedUp.Title, ignoreCase: true);
        // a player without a key for leaving needs a button
        Assert.Equal(device == Device.Screen, page.page.quitBtn.Visible);
    }
}
