namespace Saltwing.Game;

/// <summary>Steering the plane with mouse, keys, gamepad and tilt.</summary>
public sealed partial class PlayerControls
{
    /// <summary>Distance at which the point of the mouse is drawn.</summary>
    const float PointDistance = 1000f;

    /// <summary>Share of the mouse's movement that counts as a flick while the middle button is down, so that normal steering never
    /// chooses a manoeuvre.</summary>
    const float FlickShare = 0.3f;

    readonly Steering steering = new();
    readonly QuickChoice choice = new();
    readonly AimPoint point = new();
    Vector2 push;
    bool fingers;

    /// <summary>Device that steered last. Until one has steered, the device that was used last before the battle.</summary>
    public Device Hand { get; private set; }

    /// <summary>Side to which the player moves the point that the plane flies to: −1 or 1, and 0 while the mouse rests. Null while a stick is
    /// pushed or a tablet is tilted instead.</summary>
    public int? PointGoes => FlyCtrlOutput.isJoyStick || FlyCtrlOutput.isTilt || Hand != Device.Mouse ? null : steering.MouseGoes;

    /// <summary>Name of the button for an action on the free hand's device: a player who steers with the mouse has the other hand on the keyboard.</summary>
    public string KeyOf(string action) => KeyTable.Label(action, FreeHand);

    /// <summary>Name of the button for the manoeuvre on a side; on a touch screen only the direction.</summary>
    public string KeyOf(SACtrlType side)
    {
        string arrow = side switch { SACtrlType.left => "←", SACtrlType.right => "→", SACtrlType.up => "↑", _ => "↓" };
        return Hand == Device.Screen ? arrow : KeyTable.Label(KeyTable.Manoeuvre, FreeHand, arrow);
    }

    Device FreeHand => Hand == Device.Mouse ? Device.Keyboard : Hand;

    static PlayerPlaneCtrl? Plane => FightUnitsInfo.Instance.Player?.Get<PlayerPlaneCtrl>();

    /// <param name="moved">movement of the mouse in its own counts, so that a larger screen does not need longer movements</param>
    void Steer(Vector2 moved)
    {
        UpdateCtlOutput(moved);
        if (logic.joystickControl is { } joy && page.joyGroup.Visible)
            joy.Model.Push(push * joy.Model.radius);
        ShowSticks();
        Hand = fingers ? Device.Screen
            : steering.PadSteers ? Device.Gamepad
            : steering.KeysSteer ? Device.Keyboard
            : steering.MouseSteers ? Device.Mouse
            : Hand;
        LabelButtons(Hand);
        ShowMark(points: !FlyCtrlOutput.isJoyStick);
        if (logic.camRotJoy is { } look)
            look.Model.Push(new Vector2(Input.Value(KeyTable.LookAcross), Input.Value(KeyTable.LookDown)) * look.Model.radius, steady: true);
    }

    /// <summary>Combines mouse, keys, gamepad and tilt into one push of the stick.</summary>
    void UpdateCtlOutput(Vector2 moved)
    {
        Vector2 keys = new(Input.Value(KeyTable.Turn), -Input.Value(KeyTable.Climb));
        Vector2 stick = new(Input.Value(KeyTable.StickTurn), -Input.Value(KeyTable.StickClimb));
        if (logic.joystickControl is { Model.lockY: true })
            (moved, keys, stick) = (moved with { Y = 0f }, Sideways(keys), Sideways(stick));
        // before up and down are inverted, because the ring on the screen shows where each manoeuvre is
        bool chooses = ChooseManoeuvre(moved, keys + stick);
        (moved, keys, stick) = (FlyCtrlOutput.Understood(moved), FlyCtrlOutput.Understood(keys), FlyCtrlOutput.Understood(stick));
        if (!chooses)
            push = steering.Step(FlyCtrlOutput.isTilt ? Vector2.Zero : moved, keys, stick, Clock.RealDelta);
        else
            moved = Vector2.Zero;
        if (FlyCtrlOutput.isTilt && keys == Vector2.Zero && stick == Vector2.Zero)
        {
            // the tablet steers again as soon as keys and sticks are released
            steering.Reset();
            push = FlyCtrlOutput.Understood(Gyroscope.SampleTilt(Input.Down!.Value)) / FlyCtrlOutput.GetJoyAccPro();
        }
        if (Plane is { speedCtrl: not null } plane)
        {
            if (steering.MouseSteers && !plane.IsSteered)
            {
                // movements of the mouse while the plane cannot be steered are dropped: it flies straight on afterwards
                steering.Reset();
                push = Vector2.Zero;
            }
            // in a lesson without steering, movements of the mouse must not turn the plane later
            if (!FlyCtrlOutput.isJoyStick && steering.MouseSteers && !FlyCtrlOutput.Instance.disableFlyCtrl)
                push = point.Step(plane, moved * FlyCtrlOutput.Sensitivity) / FlyCtrlOutput.GetJoyAccPro();
            else
                point.Reset(plane);
        }
    }

    /// <summary>Flies the plane while a window covers a battle between players, which goes on: the plane stays level, and above the hills.</summary>
    void FlyAlone()
    {
        push = Vector2.Zero;
        if (CanFly && Plane is { speedCtrl: not null, IsSteered: true } plane)
        {
            point.Level(plane.Object);
            push = point.Step(plane, Vector2.Zero) / FlyCtrlOutput.GetJoyAccPro();
        }
        if (logic.joystickControl is { } joy)
            joy.Model.Push(push * joy.Model.radius);
    }

    /// <summary>Turns a diagonal push into one to the side, for lessons in which the plane cannot climb or dive.</summary>
    static Vector2 Sideways(Vector2 push)
    {
        const float Meant = 0.25f;
        float length = push.Length();
        return MathF.Abs(push.X) > Meant * length ? new Vector2(MathF.CopySign(MathF.Min(length, 1f), push.X), 0f) : Vector2.Zero;
    }

    /// <summary>Lets the player choose a manoeuvre with the steering devices. Returns true while he does; the plane then keeps its last push.</summary>
    bool ChooseManoeuvre(Vector2 moved, Vector2 direction)
    {
        bool asked = Held(KeyTable.Manoeuvre), flicks = !asked && MiddleHeld && targetHeld is >= 0f and < TapSeconds;
        SACtrlType side = flicks
            ? choice.Step(true, moved * FlickShare, Vector2.Zero, Clock.RealDelta)
            : choice.Step(asked, moved, direction, Clock.RealDelta);
        if (flicks && side != SACtrlType.none)
            targetHeld = -1f;
        logic.saCtrl?.ShowRing(asked && choice.Open);
        logic.saCtrl?.SAProcess(side);
        return asked;
    }

    void RestHands()
    {
        steering.Reset();
        // the present tilt becomes the neutral position
        Gyroscope.CalibrateTilt();
        push = Vector2.Zero;
        logic.saCtrl?.ShowRing(false);
        page.steerMark.Push = Vector2.Zero;
        targetHeld = -1f;
        if (logic.camRotJoy is { } look)
            look.LookAt = null;
    }

    /// <summary>Shows the sticks on the screen only to players who use their fingers.</summary>
    void ShowSticks()
    {
        for (int i = 0; i < Input.Touches.Count; i++)
        {
            Touch touch = Input.Touches[i];
            if (touch.Id == Touch.Mouse)
                continue;
            fingers = true;
            // a finger takes over from the other devices
            if (touch.Began)
                steering.Reset();
        }
        fingers &= !steering.Steers;
        // with tilt steering the stick on the screen has no function, but the lesson explains it
        bool stick = !FlyCtrlOutput.isTilt || PreFightInfo.Instance.GameMode == GameModes.Map_Guide;
        page._touchArea.Touchable = page._fixedTouchArea.Touchable = stick;
        page.joyGroup.Alpha = fingers && stick ? 1f : 0f;
        page.aeroGroup.Alpha = fingers ? 1f : 0f;
        // a player who uses keys sees these buttons only while one is active
        bool told = fingers || logic.lessons is { Enabled: true } || PreFightInfo.Instance.GameMode == GameModes.Map_Guide;
        page._speedUp.Alpha = told || page._speedUp.Selected ? 1f : 0f;
        page._speedDown.Alpha = told || page._speedDown.Selected ? 1f : 0f;
        page.switchTarget.Alpha = told ? 1f : 0f;
    }

    /// <summary>Draws the mark beside the crosshair: the point that the nose turns to, or how far the mouse has pushed the stick.</summary>
    void ShowMark(bool points)
    {
        if (logic.aimCtrl is not { } aim)
            return;
        page.steerMark.Position = aim.ReticlePos - page.steerMark.Size / 2;
        Vector2 mark = steering.Mouse;
        if (points && Plane is { } plane && BattleCamMgr.Instance.mainCam is { } camera && camera.Exists()
            && OnScreen.Find(camera, point.From(plane.Object.Position, PointDistance), out Vector2 place)
            && OnScreen.Find(camera, plane.Object.ToWorld(new Vector3(0f, 0f, PointDistance)), out Vector2 nose))
            mark = place - nose;
        page.steerMark.Push = steering.MouseSteers ? mark : Vector2.Zero;
    }
}
