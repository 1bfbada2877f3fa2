/*
 * These tests follow input from mouse, keys, wheel and gamepad to the plane, its weapons and the
 * pause. Most of them build a DisplayStage, set keys or buttons on its Input, and let Battle.Run
 * pass the time in which the game reads them. The results are read from the plane, from the orders
 * in PlayerPlaneCommondMgr, from the controls on the page or from events collected in a list. The
 * first test calls Steering alone, without a battle, and the last one uses a bare BattleStage.
 * Input without a following Run has not been seen by the battle yet, so the order of these calls
 * matters.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class ControlTests
{
    [Fact]
    public void TheHandThatMovedLastSteers()
    {
        var steering = new Steering();
        const float Dt = 0.05f;
        Vector2 Step(Vector2 mouse, Vector2 keys, Vector2 pad) => steering.Step(mouse, keys, pad, Dt);

        // A movement of 2.5 is too small to steer, while 80 deflects the plane.
        Assert.Equal(Vector2.Zero, Step(new(2.5f, 0f), default, default));
        Vector2 mouse = Step(new(80f, 0f), default, default);
        Assert.True(mouse is { X: > 0.2f, Y: 0f });
        // The mouse has no position of rest, so its deflection stays without further movement.
        // Keys and stick fall back to zero instead.
        Assert.Equal(mouse, Step(default, default, default));

        // Keys build up their deflection over time: after ten steps of 0.05 seconds it must have
        // reached the full -1.
        for (int i = 0; i < 10; i++)
            Step(default, new(-1f, 0f), default);
        Assert.Equal(new Vector2(-1f, 0f), Step(default, new(-1f, 0f), default));
        // a released key has no effect after a tenth of a second
        Step(default, default, default);
        Assert.Equal(Vector2.Zero, Step(default, default, default));

        // The stick acts at once, without the build-up that keys have.
        Assert.True(Step(default, default, new(0f, 1f)).Y > 0.99f);
        // a slight movement of the mouse does not take over the control
        Assert.Equal(Vector2.Zero, Step(new(0.5f, 0f), default, default));
        Assert.True(Step(new(0f, -100f), default, default).Y < 0f);
    }

    /// <summary>
    /// A zero means that this axis must stay nearly still. Otherwise the sign is multiplied in, so
    /// one limit serves both directions: for Left, a nose at -0.3 times -1 gives 0.3, which is
    /// above 0.2.
    /// </summary>
    [Theory]
    [InlineData(Key.D, 1, 0)]
    [InlineData(Key.Left, -1, 0)]
    [InlineData(Key.W, 0, 1)]
    [InlineData(Key.Down, 0, -1)]
    public void KeysTurnThePlane(Key key, float right, float up)
    {
        using var display = new DisplayStage();
        display.Hold(key, 1f);
        Vector3 nose = display.Battle.Player.Forward;
        Assert.True(right == 0f ? MathF.Abs(nose.X) < 0.01f : nose.X * right > 0.2f, $"the nose points to {nose}");
        Assert.True(up == 0f ? MathF.Abs(nose.Y) < 0.05f : nose.Y * up > 0.15f, $"the nose points to {nose}");
    }

    /// <summary>Keys are only on or off, so the length of a press decides between aiming and turning.</summary>
    [Theory]
    [InlineData(0.06f, 0.1f, 1f)]
    [InlineData(0.12f, 0.4f, 1.5f)]
    [InlineData(1f, 25f, 45f)]
    public void ATouchAimsAndAHeldKeyTurns(float seconds, float least, float most)
    {
        using var display = new DisplayStage();
        Vector3 before = display.Battle.Player.Forward;
        display.Hold(Key.D, seconds);
        // The plane goes on turning a little after the key is released, so the angle is measured
        // when this has ended.
        display.Battle.Run(1f);
        Assert.InRange(Space.Angle(before, display.Battle.Player.Forward), least, most);
    }

    [Fact]
    public void MouseAndGamepadTurnAndFireToo()
    {
        using var display = new DisplayStage();
        Input input = display.Input;
        Assert.True(input.PointerSteers);
        input.MovePointer(input.Pointer + new Vector2(140f, 0f));
        display.Battle.Run(1f);
        Assert.True(display.Battle.Player.Forward.X > 0.2f);
        // The stick takes over from the mouse and must turn the plane past its former course, so
        // it gets more time than the mouse had.
        input.Set(PadAxis.LeftX, -1f);
        display.Battle.Run(1.5f);
        input.Set(PadAxis.LeftX, 0f);
        Assert.True(display.Battle.Player.Forward.X < 0f);

        var trigger = new List<bool>();
        // The list itself is the listener, so it holds one entry for each change of the trigger,
        // not one for each frame.
        Messenger.AddEventListener(FightConst.CANNON_FIRE, trigger.Add);
        input.Set(MouseButton.Left, true);
        display.Battle.Run(0.3f);
        // Button and heat are read while the trigger is held, since both belong to the firing
        // itself.
        Assert.True(display.Page.cannonBtn.IsDown);
        Assert.True(display.Page.cannonBtn.cannonHeatImage.FillAmount > 0f);
        input.Set(MouseButton.Left, false);
        display.Battle.Run(0.1f);
        Assert.Equal([true, false], trigger);
    }

    /// <summary>Each input device must reach all weapons while it fires and steers.</summary>
    [Theory]
    [InlineData("mouse")]
    [InlineData("wheel")]
    [InlineData("keys")]
    [InlineData("pad")]
    public void EachHandReachesEveryArmWithoutLettingGo(string hand)
    {
        using var display = new DisplayStage();
        Input input = display.Input;
        PlaneArms arms = display.Battle.Player.Get<PlaneArms>()!;
        (Action<bool> fire, Action<bool> first, Action<bool> second) = hand switch
        {
            "mouse" => (on => input.Set(MouseButton.Left, on), on => input.Set(MouseButton.Forward, on), on => input.Set(MouseButton.Back, on)),
            "wheel" => (on => input.Set(MouseButton.Left, on), on => Turn(on, 1f), on => Turn(on, -1f)),
            "keys" => (on => input.Set(Key.Space, on), on => input.Set(Key.Digit2, on), on => input.Set(Key.Digit3, on)),
            _ => ((Action<bool>)(on => input.Set(PadButton.RightTrigger, on)), (Action<bool>)(on => input.Set(PadButton.South, on)),
                (Action<bool>)(on => input.Set(PadButton.West, on))),
        };
        // Chooses a weapon with the wheel while its button is held. It goes one notch the wrong
        // way, waits, and then goes two notches the right way, so the sum is one notch in the
        // wanted direction and the early notch must not decide.
        void Turn(bool on, float wheel)
        {
            input.Set(MouseButton.Middle, on);
            // Releasing needs no turn: letting go of the button is all that happens.
            if (!on)
                return;
            input.TurnWheel(-wheel);
            display.Battle.Run(0.16f);
            input.TurnWheel(wheel);
            display.Battle.Run(0.02f);
            input.TurnWheel(wheel);
        }
        // Presses and releases with a few frames for each, so the battle sees both, and returns
        // the weapon that is then in hand.
        Arm After(Action<bool> press)
        {
            press(true);
            display.Battle.Run(0.04f);
            press(false);
            display.Battle.Run(0.04f);
            return arms.InHand;
        }

        fire(true);
        display.Battle.Run(0.2f);
        // The elements are evaluated from left to right, so this is a sequence of three presses.
        // The third repeats the second and thereby puts the special weapon away, which leaves the
        // missiles.
        Assert.Equal([arms.Special(1)!, arms.Special(2)!, arms.Missiles], new[] { After(first), After(second), After(second) });
        // The wheel also steps through the speeds, which it must not do while its button is held.
        // The trigger was never released, so the plane must still fire.
        Assert.Equal(SpeedCtrlType.none, display.Logic.speedCtrl!.speedCtlType);
        Assert.True(display.Battle.Plane.Fires);
    }

    [Fact]
    public void EachMissileHasACellThatShowsItsReturn()
    {
        using var display = new DisplayStage();
        WeaponCtrlCom weapons = display.Logic.weaponCtrl!;
        // Two missiles are ready at the start, and each press launches one. The pause between them
        // makes their times of return differ.
        display.Tap(Key.E);
        display.Battle.Run(0.1f);
        display.Tap(Key.E);
        display.Battle.Run(0.1f);
        Assert.Equal(0, weapons.readyMissileCount);
        // The third cell reports ready but has no missile to give, so GetReadyUiMisCom returns
        // null for it and the count is 0.
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(i => weapons.GetIdxUiMisCom(i).isReady));
        // The left one was launched 0.1 seconds earlier and so has recovered further.
        Assert.True(display.Page.misFreshL1.fillImage.FillAmount > display.Page.misFreshR1.fillImage.FillAmount);
        Assert.Null(weapons.GetReadyUiMisCom(2));
        // With nothing left, the press must give a hint instead of a launch. After the full
        // cooldown and a small margin both missiles are back.
        display.Tap(Key.E);
        display.Battle.Run(0.1f);
        Assert.Equal(I18n.Translate("battle/tip/noMissile"), display.Page.smallInfoText.Text);
        display.Battle.Run(display.Battle.Plane.missilePropertyToAir.cd + 0.2f);
        Assert.Equal(2, weapons.readyMissileCount);
        Assert.True(weapons.GetIdxUiMisCom(1).isReady);
    }

    /// <summary>Only one of the two speeds can be active, and the old one ends before the new one begins.</summary>
    [Fact]
    public void SpeedButtonsReleaseEachOther()
    {
        using var display = new DisplayStage();
        // Both events write into one list, because the order between them is what matters here.
        var told = new List<string>();
        Messenger.AddEventListener(FightConst.SPEED_UP, on => told.Add(on ? "up" : "up ends"));
        Messenger.AddEventListener(FightConst.SPEED_DOWN, on => told.Add(on ? "down" : "down ends"));
        UiButton up = display.Page._speedUp, down = display.Page._speedDown;
        up.Click();
        down.Click();
        Assert.Equal(["up", "up ends", "down"], told);
        Assert.True(!up.Selected && down.Selected);
        // A click on the active speed ends it, so the plane returns to normal speed without a
        // third button.
        down.Click();
        Assert.Equal("down ends", told[^1]);
        Assert.Equal(SpeedCtrlType.none, display.Logic.speedCtrl!.speedCtlType);

        // The key works like the button but only while it is held, so one hold adds both a
        // beginning and an end.
        display.Hold(Key.LeftShift, 0.2f);
        Assert.Equal(["up", "up ends"], told[^2..]);

        up.Click();
        // The forced slow speed replaces the boost and ignores the click on it. When it ends, the
        // plane returns to normal speed and not to the boost from before.
        Messenger.BroadcastEvent(FightConst.SA_FORCE_SLOW, true);
        up.Click();
        Assert.True(!up.Selected && down.Selected);
        Messenger.BroadcastEvent(FightConst.SA_FORCE_SLOW, false);
        Assert.True(!up.Selected && !down.Selected);

        // While the plane hovers, the boost cannot be chosen at all.
        Messenger.BroadcastEvent(FightConst.HOVER, true);
        up.Click();
        Assert.False(up.Selected);
    }

    /// <summary>A notch is one step, also when a fine wheel reports it in several parts.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    public void TheWheelStepsThroughTheSpeeds(int parts)
    {
        using var display = new DisplayStage();
        // Turns the wheel by whole notches, each split into equal parts with a frame for each
        // part. With 10 parts, two notches are 20 turns of 0.1.
        SpeedCtrlType After(int notches)
        {
            for (int i = 0; i < parts * Math.Abs(notches); i++)
            {
                display.Input.TurnWheel(Math.Sign(notches) / (float)parts);
                display.Battle.Run(BattleStage.Frame);
            }
            // The order is read only after a pause, so that the last step has arrived.
            display.Battle.Run(0.2f);
            return PlayerPlaneCommondMgr.Inst.Orders.Speed;
        }
        // The speeds form a row of down, none and up. From none the steps lead to up, back to
        // none, on to down, and then two notches at once reach up again.
        Assert.Equal([SpeedCtrlType.up, SpeedCtrlType.none, SpeedCtrlType.down, SpeedCtrlType.up], new[] { After(1), After(-1), After(-1), After(2) });
    }

    /// <summary>When two keys are pressed, the later one counts while it is held, and then the other one again.</summary>
    [Fact]
    public void ABoostGoesOnAfterATapOnTheBrake()
    {
        using var display = new DisplayStage();
        SpeedCtrlType Now() => PlayerPlaneCommondMgr.Inst.Orders.Speed;
        display.Input.Set(Key.LeftShift, true);
        display.Battle.Run(0.2f);
        Assert.Equal(SpeedCtrlType.up, Now());
        // Boost is still held when the brake is pressed, so the brake wins as the later key.
        // Releasing it brings the boost back without a new press, and only releasing both gives
        // normal speed.
        display.Input.Set(Key.LeftControl, true);
        display.Battle.Run(0.2f);
        Assert.Equal((SpeedCtrlType.down, true), (Now(), display.Page._speedDown.Selected));
        display.Input.Set(Key.LeftControl, false);
        display.Battle.Run(0.2f);
        Assert.Equal((SpeedCtrlType.up, true), (Now(), display.Page._speedUp.Selected));
        display.Input.Set(Key.LeftShift, false);
        display.Battle.Run(0.2f);
        Assert.Equal(SpeedCtrlType.none, Now());
    }

    /// <summary>Planes that can both shoot and drop loads have a button for each on every device, and show where a load will land.</summary>
    [Fact]
    public void AnArmedPlaneDropsToo()
    {
        using var display = new DisplayStage();
        Input input = display.Input;
        MyPlaneBehaviour plane = display.Battle.Plane;
        (plane.suppliesProperty.disLockSpeed, plane.suppliesProperty.disLockHeight, plane.suppliesProperty.suppliesType) = (2000f, 3000f,
            SuppliesType.FlashBomb);
        // The type is stored before the event is raised, so listeners that read the stored value
        // find the new one.
        FightUnitsInfo.Instance.CurPlaneType = PlaneType.Special;
        Messenger.BroadcastEvent(FightConst.PLAYER_PLANE_TYPE, PlaneType.Special);
        // Orders counts the drops since the start, so each check expects a total and not the drops
        // of one press.
        int Drops() => PlayerPlaneCommondMgr.Inst.Orders.Drops;
        void Tap(Action<bool> press)
        {
            press(true);
            display.Battle.Run(0.04f);
            press(false);
            display.Battle.Run(0.04f);
        }
        // the second special weapon, and nothing else
        Tap(on => input.Set(PadButton.West, on));
        Assert.Equal((0, plane.Arms.Special(2)), (Drops(), plane.Arms.InHand));
        Tap(on => input.Set(PadButton.Down, on));
        Assert.Equal(1, Drops());

        // The count so far is kept, so the checks below see only what the right mouse button adds.
        int missiles = PlayerPlaneCommondMgr.Inst.Orders.Missiles;
        // V switches the aim for drops on. The right mouse button then drops instead of launching
        // a missile, and a second V gives it back to the missiles. The sign of the button moves
        // with it.
        Tap(on => input.Set(Key.V, on));
        display.Battle.Run(0.5f);
        Assert.True(plane.Get<PlaneDrops>() is { dropAimOn: true, Landing: not null });
        Assert.True(CrossHair.Instance.isVisible);
        (string, string) Signs() => (display.Page.flashBombBtn.TitleDrawing, display.Page.missileBtn.TitleDrawing);
        Tap(on => input.Set(MouseButton.Right, on));
        Assert.Equal((2, missiles), (Drops(), PlayerPlaneCommondMgr.Inst.Orders.Missiles));
        Assert.Equal(("mouse-right", ""), Signs());
        Tap(on => input.Set(Key.V, on));
        Tap(on => input.Set(MouseButton.Right, on));
        Assert.Equal((2, missiles + 1), (Drops(), PlayerPlaneCommondMgr.Inst.Orders.Missiles));
        Assert.Equal(("", "mouse-right"), Signs());
    }

    /// <summary>A drop can start a film while the player still looks down. The line to the next drop's place would hang in its sky.</summary>
    [Fact]
    public void FilmsDoNotShowWhereADropWouldLand()
    {
        using var display = new DisplayStage();
        Messenger.BroadcastEvent(Constant.LOCK_CAMERA, true);
        display.Battle.Run(0.2f);
        LineStrip line = display.Battle.Plane.Get<LineStrip>()!;
        // The line must be visible with more than one point first, or the check after the film
        // begins would prove nothing.
        Assert.True(line is { Enabled: true, Points.Count: > 1 });
        FightMgr.Inst!.isInMovie = true;
        display.Battle.Run(0.2f);
        Assert.False(line.Enabled);
    }

    /// <summary>On a slow machine, a key or button can be pressed and released between two frames.</summary>
    [Fact]
    public void ATapWithinOneFrameCounts()
    {
        using var display = new DisplayStage();
        Input input = display.Input;
        var told = new List<string>();
        Messenger.AddEventListener(FightConst.CANNON_FIRE, on => told.Add(on ? "fire" : "fire ends"));
        Messenger.AddEventListener(FightConst.SPEED_UP, on => told.Add(on ? "boost" : "boost ends"));
        // There is no Run between the two calls, so no frame sees the button down. Each press must
        // still give a beginning and an end, in that order.
        input.Set(MouseButton.Left, true);
        input.Set(MouseButton.Left, false);
        display.Battle.Run(0.1f);
        input.Set(Key.LeftShift, true);
        input.Set(Key.LeftShift, false);
        display.Battle.Run(0.1f);
        input.Set(MouseButton.Right, true);
        input.Set(MouseButton.Right, false);
        display.Battle.Run(0.1f);
        Assert.Equal(["fire", "fire ends", "boost", "boost ends"], told);
        // The right button launched one of the two missiles, so one is left.
        Assert.Equal(1, display.Logic.weaponCtrl!.readyMissileCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheBattleRestsWhileThePlayerIsWithAnotherWindow(bool isFilm)
    {
        using var display = new DisplayStage();
        // In a film the pause has to work in the same way, but the player must not have control of
        // the plane when it ends.
        FightMgr.Inst!.playEnterVideo = FightMgr.Inst.isInMovie = isFilm;
        display.Input.Attended = false;
        display.Battle.Run(0.2f);
        Assert.True(TimeEx.IsPaused);
        // Coming back to the window does not end the pause. It takes a press of Escape, so the
        // battle does not start again before the player is ready.
        display.Input.Attended = true;
        display.Battle.Run(0.2f);
        Assert.True(TimeEx.IsPaused);
        display.Tap(Key.Escape);
        display.Battle.Run(0.5f);
        Assert.False(TimeEx.IsPaused);
        Assert.Equal(!isFilm, display.Logic.controls!.Flying);
    }

    [Fact]
    public void EscapeRestsTheBattleAndGoesOn()
    {
        using var display = new DisplayStage();
        // The key is still down when the pause begins, and the steering must fall to zero all the
        // same.
        display.Input.Set(Key.D, true);
        display.Battle.Run(0.2f);
        display.Tap(Key.Escape);
        Assert.True(TimeEx.IsPaused);
        Assert.False(display.Input.PointerSteers);
        Assert.Equal(Vector2.Zero, display.Logic.joystickControl!.offset);
        // these inputs now press buttons and move the focus, but do not steer the plane
        display.Input.Set(Key.D, false);
        display.Tap(Key.E);
        display.Tap(Key.Tab);
        // E would launch a missile in flight. During the pause the count must stay at 2.
        Assert.Equal(2, display.Logic.weaponCtrl!.readyMissileCount);
        display.Tap(Key.Escape);
        // Control does not return in the same moment as the game closes the pause, so a short time
        // is allowed for it.
        display.Battle.Run(0.5f);
        Assert.False(TimeEx.IsPaused);
        Assert.True(display.Logic.controls!.Flying);
    }

    /// <summary>After the last wave the plane flies on for some seconds, until the result is shown.</summary>
    [Fact]
    public void ABattleThatIsOverIsNotPaused()
    {
        using var display = new DisplayStage();
        // This component listens for the end of the run, so it must exist before the message is
        // sent.
        new SceneObject("run").Add<SurvivalShow>();
        Messenger.Tell(new SurvivalEnded(50001, 20, 600, 540, Won: true, Record: false, Called: false));
        display.Tap(Key.Escape);
        Assert.False(GameStage.Showing<FighterPauseWindow>());
        // The result appears after a delay, and 7 seconds are enough for it.
        display.Battle.Run(7f);
        Assert.True(GameStage.Showing<FighterSurvivalMissionClearWindow>());
    }

    /// <summary>The game pauses for a player who goes to another program. After the end it cannot, and must not try again in each frame.</summary>
    [Fact]
    public void ABattleThatIsOverDoesNotClickWhileThePlayerIsWithAnotherWindow()
    {
        using var display = new DisplayStage();
        new SceneObject("run").Add<SurvivalShow>();
        // Counts presses of the button that leads to the pause, as the game itself might press it
        // in each frame while the player is away.
        int clicks = 0;
        display.Page.quitBtn.OnClick.Add(() => clicks++);
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        Messenger.Tell(new SurvivalEnded(50001, 20, 600, 540, Won: true, Record: false, Called: false));
        display.Input.Attended = false;
        display.Battle.Run(1f);
        Assert.Equal(0, clicks);
        Assert.False(display.Page.quitBtn.IsShown);
    }

    /// <summary>A multiplayer battle does not pause while a player reads the list of keys, so the plane must fly level, and stay above hills.</summary>
    [Theory]
    [InlineData(60f, 0f)]
    [InlineData(-50f, 0f)]
    [InlineData(30f, 90f)]
    [InlineData(30f, 180f)]
    [InlineData(30f, 270f)]
    public void APlaneWhosePilotReadsFliesLevel(float dive, float heading)
    {
        using var display = new DisplayStage();
        SceneObject plane = display.Battle.Player;
        plane.SetPose(plane.Position, Space.Euler(dive, heading, 0f));
        // The mode is set before Escape, because it decides that the window opens without stopping
        // the battle. The title proves that this case was reached.
        PreFightInfo.Instance.GameMode = GameModes.Map_Pvp;
        display.Tap(Key.Escape);
        Assert.Equal("The battle goes on", UIWindowManager.Instance.GetWindow<FighterPauseWindow>().ContentPane!.Child<UiText>("titleText").Text);
        // Starts above any height, so the first frame always sets it. A lost plane counts as
        // height 0, which ends the run early and fails the check below.
        float lowest = float.PositiveInfinity;
        display.Battle.Run(20f, () =>
        {
            lowest = MathF.Min(lowest, plane.Exists() ? plane.Position.Y - Ground.HeightAt(plane.Position.X, plane.Position.Z) : 0f);
            return lowest > 0f;
        });
        Assert.True(lowest > 80f, $"{lowest:0} m above the ground");
        // The plane may climb over hills, so the upper limit is wide, while almost no descent is
        // allowed.
        Assert.InRange(plane.Forward.Y, -0.05f, 0.5f);
        display.Tap(Key.Escape);
        display.Battle.Run(0.5f);
        Assert.True(display.Logic.controls!.Flying);
    }

    /// <summary>
    /// When the plane is lost while the player looks down, the next one begins with the normal view. One press is then enough to look down again.
    /// </summary>
    [Fact]
    public void TheNextTransportLooksAhead()
    {
        using var battle = new BattleStage();
        SceneObject eye = Fly();
        // The angle is 0 for the normal view and 30 for the view down, each within 1 to allow for
        // the camera's movement.
        Assert.Equal(0f, LookDown(eye, press: false), 1f);
        Assert.Equal(30f, LookDown(eye, press: true), 1f);
        // The damage is far more than the plane can bear. The next one has a camera pivot of its
        // own, so the old reference must be replaced by a new call of Fly.
        battle.Plane.Damage("", 1e6f, DamageSource.Clear, false);
        battle.Run(1f);
        eye = Fly();
        Assert.Equal(0f, LookDown(eye, press: false), 1f);
        Assert.Equal(30f, LookDown(eye, press: true), 1f);
        // after looking at a unit, the player looks down again
        FightMainPageLogic.Instance.camRotJoy!.LookAt = new SceneObject("somebody") { Position = new Vector3(5000f, 900f, 0f) };
        battle.Run(0.5f);
        FightMainPageLogic.Instance.camRotJoy!.LookAt = null;
        Assert.Equal(30f, LookDown(eye, press: false), 1f);

        // Creates the player's transport, lets the battle run until its view is set up, and
        // returns the pivot that tilts the camera.
        SceneObject Fly()
        {
            UnitsCreator.CreateRoomPlane(new PlayerConfigure("1099", new Vector3(0f, 900f, -3000f), Quaternion.Identity, ""), true);
            battle.Run(1f);
            return battle.Player.Get<PlayerPlaneView>()!.camreaRot;
        }

        // Returns the tilt of the camera after one second. A press switches between the two views,
        // so with press false this only measures the present one.
        float LookDown(SceneObject pivot, bool press)
        {
            if (press)
                FightMainPageLogic.Instance.page!.changeFightBtn.OnTouchEnd.Fire();
            battle.Run(1f);
            return pivot.LocalEulerAngles.X;
        }
    }
}
