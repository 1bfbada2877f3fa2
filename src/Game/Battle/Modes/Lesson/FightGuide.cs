using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Flight lesson on the battle page: shows the teacher's texts and points at the control that the player should use. The battle is paused until the
/// player uses it.</summary>
public sealed partial class FightGuide : Component
{
    const float Patience = 15f, SignRoom = 14f, ALetter = 0.06f;

    readonly Dictionary<string, LessonTask> tasks = [];
    FightMainPageLogic logic = null!;
    FightPage.FighterMainFrame page = null!;
    FightPage.GuideFrame guidePage = null!;
    FightPage.GuideHand hand = null!;
    UiTyping typing = null!;
    Map_GuideData? step;
    LessonTask? task;
    UiObject? pointedAt;
    float waited, idle, held;
    string leaveKey = "";
    bool done;
    double launched;

    public void Init(FightPage.FighterMainFrame view, FightMainPageLogic owner)
    {
        (page, logic, guidePage, hand) = (view, owner, view.guidePage, view.handCom);
        typing = new UiTyping(guidePage.tipText);
        AddTasks();
        guidePage.Visible = true;
        guidePage.holdText.Text = "";
        guidePage.tipGroup.Visible = false;
        CloseTouchArea();
        // the stick only goes sideways, so that a diagonal push turns the plane and does not dive
        logic.joystickControl!.Model.lockY = page.aeroStickView.Get<AeroJoyStick>()!.Model.lockY = true;
        this.Listen<MissionBegan>(_ => Begin());
        this.Listen<LessonStep>(ShowStep);
        this.Listen<LessonEnded>(End);
        this.Listen(FightConst.PLAYER_CREATED, _ => ShowControls());
        this.Listen(FightConst.MANOEUVRE_REQUEST, OnAeroDone);
        this.Listen<FlaresReleased>(OnSpecialDone);
        this.Listen(FightConst.MISSILE_FIRE, OnMissileFired);
    }

    void OnAeroDone(SAType figure) => Did("AeroLeft");

    void OnSpecialDone(FlaresReleased flares) => Did("FlameMissile");

    void OnMissileFired() => launched = Clock.Time;

    void ShowStep(LessonStep now)
    {
        // a step stays done if the player loses the plane afterwards, and the next one is on its way
        if (done && now.Row == step)
            return;
        (step, task) = (now.Row, tasks.GetValueOrDefault(now.Row.specialOp));
        (waited, idle, held, done, launched) = (0f, 0f, 0f, false, double.MinValue);
        FightMgr.Inst!.isHeld = false;
        // the player can steer only in steps that are about steering
        FlyCtrlOutput.Instance.disableFlyCtrl = task?.Group != page.joyGroup;
        CloseTouchArea();
        ShowControls();
        ShowTipAndVoice(stopVoice: now.Number > 1);
    }

    /// <summary>Shows only the controls that the present step needs.</summary>
    void ShowControls()
    {
        logic.UnShowAllOperateBtn();
        ShowWayOut();
        page.radarMapObj.Visible = false;
        logic.saCtrl!.disableCtrl = task?.Group != page.aeroGroup;
        page.missileBtn.Visible = task?.Control == page.missileBtn;
        page.cannonBtn.Visible = task?.Control == page.cannonBtn;
        page.speWeaponSwitchBtn1.Visible = page.speWeaponSwitchBtn2.Visible = task?.Control == page.speWeaponSwitchBtn1;
        page.switchTarget.Visible = page.cannonSlotBtn.Visible = page.misSwitchBtn.Visible = false;
        if (task is not null)
            task.Group.Visible = true;
    }

    /// <summary>Shows how to leave the lesson: the name of the key, or a button on a touch screen.</summary>
    void ShowWayOut()
    {
        leaveKey = page.quitBtn.Title;
        bool touched = logic.controls!.Hand == Device.Screen;
        logic.SetingBtnState(touched);
        guidePage.leaveText.Text = touched ? "" : I18n.Translate("guide/leave", leaveKey);
    }

    void ShowTipAndVoice(bool stopVoice)
    {
        guidePage.tipGroup.Visible = true;
        guidePage.tipText.Text = Words();
        typing.Start(ALetter);
        GameVoiceCtrl.Instance.PlayChapterVoice(Line, step!.volume, stopVoice);
    }

    /// <summary>Key of the teacher's text. Steps with a control have a text for each device, and the device that was used last decides.</summary>
    string Line => task is null || step!.specialOp == "MissileTarget" || TiltsInstead ? step!.voice : $"{step!.voice}-{logic.controls!.Hand switch
    {
        Device.Gamepad => "pad",
        Device.Keyboard => "keys",
        Device.Screen => "screen",
        _ => "mouse",
    }}";

    /// <summary>True while the mouse was used last, but the player steers by tilting the tablet.</summary>
    bool TiltsInstead => FlyCtrlOutput.isTilt && logic.controls!.Hand == Device.Mouse && task!.Group == page.joyGroup;

    string Words() => Line == step!.voice ? step.tip : I18n.Translate($"guide/{Line}/text");

    protected override void OnUpdate()
    {
        if (step is null || TimeEx.IsPaused || FightMgr.Inst is not { } fight
            || FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() is not { speedCtrl: not null } plane)
            return;
        if (guidePage.tipText.Text != Words())
        {
            guidePage.tipText.Text = Words();
            typing.Finish();
        }
        if (page.quitBtn.Title != leaveKey)
            ShowWayOut();
        if (task is null)
            return;
        waited += Clock.Delta;
        bool busy = !done && task.Busy(plane);
        held = busy ? held + Clock.Delta : 0f;
        if (task.Seconds > 0f && held >= task.Seconds)
            Did(step.specialOp);
        bool waits = !done && !busy && waited > task.Delay;
        fight.isHeld = waits;
        ShowHandCom(waits);
        guidePage.holdText.Text = busy && !done && task.Seconds > 0f ? I18n.Translate("guide/hold") : "";
        idle = waits ? idle + Clock.Delta : 0f;
        if (idle <= Patience)
            return;
        idle = float.NegativeInfinity;
        ShowTipAndVoice(stopVoice: true);
    }

    /// <summary>Called when the player has done what a step asks for. The lesson goes on after a moment, so that the result can be seen.</summary>
    void Did(string operation)
    {
        if (done || task is null || step!.specialOp != operation)
            return;
        done = true;
        FightMgr.Inst!.isHeld = false;
        typing.Finish();
        guidePage.holdText.Text = "";
        CloseTouchArea();
        After(task.Afterwards, () => OpeEnding(operation));
    }

    void OpeEnding(string operation)
    {
        Messenger.Tell(new LessonDone());
        if (operation == "UpSpeed")
            logic.speedCtrl!.CancalSpeedUp();
    }

    void ShowHandCom(bool on)
    {
        UiObject? control = !on ? null : logic.controls!.Hand == Device.Screen && task!.Thumb is { } thumb ? thumb : task!.Control;
        // the player may take another device while the hand is visible
        if (control != pointedAt)
            PointAt(control);
        if (control is null)
            return;
        // placed in each frame, because the window may change its size meanwhile; the label below a round button belongs in the frame, too
        guidePage.highlight.Size = control.Size + new Vector2(0f, control is UiButton { Title.Length: > 0 } ? SignRoom : 0f);
        guidePage.highlight.Position = guidePage.RootToLocal(control.LocalToRoot(Vector2.Zero));
        hand.Position = page.RootToLocal(control.LocalToRoot(control.Size / 2f)) - hand.Size / 2f;
    }

    void PointAt(UiObject? control)
    {
        CloseTouchArea();
        pointedAt = control;
        if (control is null)
            return;
        guidePage.highlight.Visible = task!.Framed;
        hand.Visible = true;
        task.Hand.Play(-1);
        guidePage.leftHintGroup.Visible = task.Hand == hand.swipeLeftAnim;
        guidePage.rightHintGroup.Visible = task.Hand == hand.swipeRightAnim;
    }

    void CloseTouchArea()
    {
        pointedAt = null;
        foreach (UiTransition motion in (UiTransition[])[hand.tapAnim, hand.holdAnim, hand.swipeLeftAnim, hand.swipeRightAnim])
            motion.Stop(toEnd: true);
        guidePage.highlight.Visible = hand.Visible = guidePage.leftHintGroup.Visible = guidePage.rightHintGroup.Visible = false;
    }
}
