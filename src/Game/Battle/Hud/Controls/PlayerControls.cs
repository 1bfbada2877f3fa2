using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Turns input of mouse, keyboard and gamepad into orders for the plane. Fingers use the sticks and buttons of the battle page, which also show what
/// the other devices do.</summary>
public sealed partial class PlayerControls : Component
{
    /// <summary>Longest press of a key that counts as a tap. Some keys have a second function when held.</summary>
    const float TapSeconds = 0.25f;

    /// <summary>Seconds after pressing the wheel in which its rotation is ignored, because pressing it turns it a little.</summary>
    const float WheelRest = 0.12f;

    FightMainPageLogic logic = null!;
    FightPage.FighterMainFrame page = null!;
    float targetHeld = -1f;
    bool flying, firing, onTop;
    (Device, bool)? labelled;

    Input Input => World.Input;

    /// <summary>True while keys and mouse steer the plane. Otherwise they belong to the window on top.</summary>
    public bool Flying => flying;

    public void Init(FightMainPageLogic owner, FightPage.FighterMainFrame component)
    {
        (logic, page) = (owner, component);
        KeyTable.Bind(Input.Bindings);
        Hand = Input.LastPressed;
        fingers = Hand == Device.Screen;
        LabelButtons(Hand);
    }

    static PlayerPlaneCommondMgr Pilot => PlayerPlaneCommondMgr.Inst;

    protected override void OnUpdate()
    {
        TakeHands();
        logic.joystickControl?.UpdateOfJoyStickControl();
        Pilot.Obey(Pilot.Orders with { Stick = FlyCtrlOutput.Instance.Stick() });
    }

    void TakeHands()
    {
        bool before = onTop, covered = IsCovered(), pageOnTop = !covered && page.IsOnStage && page.IsShown;
        // the page's buttons must not react to keys: a player may still hold the fire key when the plane is lost
        UiObject.Root.TakesKeys = !pageOnTop;
        // the films of a mission hide the page, but they can be paused like the battle
        bool film = FightMgr.Inst is { playEnterVideo: true } or { isInMovie: true };
        onTop = !TimeEx.IsPaused && (pageOnTop || !covered && page.IsOnStage && film);
        SetFlying(onTop && CanFly);
        if (covered && !TimeEx.IsPaused)
            FlyAlone();
        // during films the mouse pointer is hidden, because there is nothing to click
        if (!flying)
            Input.PointerSteers = !covered && !page.IsShown;
        // the key that closed a window above must not trigger anything here
        if (!onTop || !before)
            return;
        if (flying)
        {
            // movements made with a visible pointer must not steer
            bool steered = Input.PointerSteers;
            Input.PointerSteers = !Input.Held(KeyTable.Pointer);
            Steer(steered && Input.PointerSteers ? Input.PointerMoved : Vector2.Zero);
            Fight();
            ChangeSpeed();
        }
        if (Input.Pressed(KeyTable.Scores))
            Press(page.scoreboardBtn);
        if (Input.Pressed(KeyTable.Pause) || (flying || film) && LeftAlone)
            logic.Pause();
    }

    /// <summary>True when the player has switched to another program. A battle against the computer is paused then; one between players cannot be.</summary>
    bool LeftAlone => !Input.Attended && !PreFightInfo.Instance.PvpMode;

    protected override void OnDisabled() => LetGo();

    protected override void OnRelease() => LetGo();

    void LetGo()
    {
        SetFlying(false);
        UiObject.Root.TakesKeys = true;
        Input.PointerSteers = false;
    }

    static bool CanFly => PlayerPlaneGenReady.PilotFlies && FightUnitsInfo.Instance.Player.Exists() && FightMgr.Inst is not { isInMovie: true };

    /// <summary>True while a window that takes keys or touches covers the battle page.</summary>
    bool IsCovered()
    {
        IReadOnlyList<UiObject> all = UiObject.Root.Children;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i] is UiWindow { TakesFocus: true, IsShown: true } window && !window.Holds(page))
                return true;
        }
        return false;
    }

    void SetFlying(bool on)
    {
        if (on == flying)
            return;
        flying = on;
        RestHands();
        if (on)
        {
            ASHelper.MuteUISound();
            UiObject.Root.Focus(null);
            return;
        }
        ASHelper.RestoreUISound();
        Input.PointerSteers = false;
        Fire(false);
        logic.joystickControl?.Model.Push(Vector2.Zero);
        logic.camRotJoy?.Model.Push(Vector2.Zero);
    }

    /// <summary>Labels each button with its key on the device that steers.</summary>
    void LabelButtons(Device device)
    {
        bool looksDown = LooksDown;
        if ((device, looksDown) == labelled)
            return;
        labelled = (device, looksDown);
        Label(page.cannonBtn, KeyTable.Cannon);
        // the mouse has one button for missiles and drops, see Drops
        Label(page.missileBtn, KeyTable.Missile, byFreeHand: looksDown);
        Label(page.switchTarget, KeyTable.NextTarget);
        Label(page._speedUp, KeyTable.Boost);
        Label(page._speedDown, KeyTable.Slow);
        Label(page.suppliesBtn, KeyTable.Drop);
        Label(page.flashBombBtn, KeyTable.Drop, byFreeHand: !looksDown);
        // on the gamepad this is the button of the selected weapon, which has its own label; on a touch screen no key is needed
        page.misSwitchBtn.keyText.Text = device == Device.Gamepad ? "" : Short(KeyTable.Missiles);
        page.speWeaponSwitchBtn1.keyText.Text = Short(KeyTable.Special1);
        page.speWeaponSwitchBtn2.keyText.Text = Short(KeyTable.Special2);
        page.changeFightBtn.Title = KeyOf(KeyTable.View);
        page.quitBtn.Title = KeyOf(KeyTable.Pause);
        page.scoreboardBtn.Title = Short(KeyTable.Scores);
        void Label(UiButton button, string action, bool byFreeHand = false)
        {
            Device hand = byFreeHand ? FreeHand : device;
            (button.Title, button.TitleDrawing) = (KeyTable.Label(action, hand), KeyTable.Drawing(action, hand));
        }
        string Short(string action) => device == Device.Screen ? "" : KeyOf(action);
    }

    void Fight()
    {
        // a short tap may begin and end within one frame; it fires, too
        Fire(Held(KeyTable.Cannon) || Pressed(KeyTable.Cannon));
        // one press chooses one weapon, however far the wheel turns
        float wheel = MiddleHeld && targetHeld >= WheelRest ? Input.Wheel : 0f;
        TakeWeapon(Pressed(KeyTable.Missiles), 0, page.misSwitchBtn);
        TakeWeapon(Pressed(KeyTable.Special1) || wheel > 0f, 1, page.speWeaponSwitchBtn1);
        TakeWeapon(Pressed(KeyTable.Special2) || wheel < 0f, 2, page.speWeaponSwitchBtn2);
        bool launch = Pressed(KeyTable.Missile), drop = Pressed(KeyTable.Drop) || launch && Drops;
        if (launch && !drop && Shows(page.missileBtn))
            Pilot.Obey(Pilot.Orders with { Missiles = Pilot.Orders.Missiles + 1 });
        MindTarget();
        if (wheel != 0f)
            targetHeld = -1f;
        if (drop)
            Press(page.suppliesBtn.IsShown ? page.suppliesBtn : page.flashBombBtn);
        if (Pressed(KeyTable.View) && page.changeFightBtn.IsShown)
            page.changeFightBtn.OnTouchEnd.Fire();
    }

    /// <summary>True when the missile button drops something instead: a transport has no missiles, and while the pilot looks down the mouse has no
    /// other free button.</summary>
    bool Drops => !page.missileBtn.IsShown || LooksDown && MouseFights && Input.Pressed(KeyTable.WithMouse(KeyTable.Missile));

    bool LooksDown => logic.weaponCtrl is { isLockCamare: true };

    /// <summary>A tap selects the next target; holding the key looks at the selected one.</summary>
    void MindTarget()
    {
        bool held = Held(KeyTable.NextTarget);
        if (Pressed(KeyTable.NextTarget))
            targetHeld = 0f;
        if (targetHeld is >= 0f and < TapSeconds && !held && Shows(page.switchTarget))
            Pilot.Obey(Pilot.Orders with { Targets = Pilot.Orders.Targets + 1 });
        targetHeld = held && targetHeld >= 0f ? targetHeld + Clock.RealDelta : -1f;
        if (logic.camRotJoy is { } look)
            look.LookAt = targetHeld >= TapSeconds ? FightUnitsInfo.Instance.Player?.Get<TgtLockBehaviour>()?.Chosen.Unit?.Object : null;
    }

    /// <summary>Selects a weapon, or puts it away if it is selected already, so that two keys are enough for three weapons.</summary>
    void TakeWeapon(bool asked, int weapon, UiButton button)
    {
        if (!asked || !Shows(button))
            return;
        bool inHand = weapon > 0 && FightUnitsInfo.Instance.Player?.Get<PlaneArms>() is { } arms && arms.InHand == arms.Special(weapon);
        Pilot.Obey(Pilot.Orders.Take(inHand ? 0 : weapon));
    }

    /// <summary>True while the middle mouse button is down. The wheel then chooses weapons instead of speeds.</summary>
    bool MiddleHeld => MouseFights && Input.Held(KeyTable.WithMouse(KeyTable.NextTarget));

    void Fire(bool on)
    {
        if (on == firing)
            return;
        if (on && !page.cannonBtn.IsShown)
            return;
        firing = on;
        Pilot.Obey(Pilot.Orders with { Cannon = on });
    }

    /// <summary>Flashes a button whose key was pressed. Returns false if the button is hidden or disabled, and the action is therefore not allowed.</summary>
    static bool Shows(UiButton button)
    {
        if (!button.IsShown || !button.Enabled)
            return false;
        button.Flash();
        return true;
    }

    static void Press(UiButton button)
    {
        if (button.IsShown && button.Enabled)
            button.Click(pressedLook: true);
    }

    /// <summary>True while the mouse buttons fire weapons. While the pointer is visible they click buttons instead.</summary>
    bool MouseFights => Input.PointerSteers;

    bool Held(string action) => Input.Held(action) || MouseFights && Input.Held(KeyTable.WithMouse(action));

    bool Pressed(string action) => Input.Pressed(action) || MouseFights && Input.Pressed(KeyTable.WithMouse(action));
}
