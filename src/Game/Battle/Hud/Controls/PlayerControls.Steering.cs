namespace Saltwing.Game;

/// <summary>Hands that steer.</summary>
public sealed partial class PlayerControls
{
    /// <summary>The point in the sky is drawn as if it were so far away.</summary>
    const float PointDistance = 1000f;

    /// <summary>A flick of the mouse with its middle button down counts by this share: no hand that only steers makes it.</summary>
    const float FlickShare = 0.3f;

    readonly Steering steering = new();
    readonly QuickChoice choice = new();
    readonly AimPoint point = new();
    Vector2 push;
    bool fingers;

    /// <summary>What steered last; before that, what he came with.</summary>
    public Device Hand { get; private set; }

    /// <summary>The side to which the player moves the point that his plane flies to, −1 or 1, and 0 while his hand rests; none when he pushes a
    /// stick.</summary>
    public int? PointGoes => FlyCtrlOutput.isJoyStick || Hand != Device.Mouse ? null : steering.MouseGoes;

    /// <summary>What the player presses for an action with his free hand: a hand that steers with the mouse leaves the other one on the
    /// keys.</summary>
    public string KeyOf(string action) => KeyTable.Label(action, FreeHand);

    /// <summary>What he presses for the manoeuvre on this side; a finger only needs the direction.</summary>
    public string KeyOf(SACtrlType side)
    {
        bool turned = FlyCtrlOutput.isYReversal && Hand != Device.Screen;
        string arrow = side switch
        {
            SACtrlType.left => "←",
            SACtrlType.right => "→",
            _ => side == SACtrlType.up != turned ? "↑" : "↓",
        };
        return Hand == Device.Screen ? arrow : KeyTable.Label(KeyTable.Manoeuvre, FreeHand, arrow);
    }

    Device FreeHand => Hand == Device.Mouse ? Device.Keyboard : Hand;

    static PlayerPlaneCtrl? Plane => FightUnitsInfo.Instance.Player?.Get<PlayerPlaneCtrl>();

    /// <param name="moved">the mouse, in its own counts: nothing lies under it, so a larger screen asks for no longer way</param>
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

    /// <summary>Makes one push of the stick out of everything that hands do.</summary>
    void UpdateCtlOutput(Vector2 moved)
    {
        moved = FlyCtrlOutput.Understood(moved);
        Vector2 keys = FlyCtrlOutput.Understood(new(Input.Value(KeyTable.Turn), -Input.Value(KeyTable.Climb)));
        Vector2 stick = FlyCtrlOutput.Understood(new(Input.Value(KeyTable.StickTurn), -Input.Value(KeyTable.StickClimb)));
        if (logic.joystickControl is { Model.lockY: true })
            (moved, keys, stick) = (moved with { Y = 0f }, Sideways(keys), Sideways(stick));
        if (!ChooseManoeuvre(moved, keys + stick))
            push = steering.Step(FlyCtrlOutput.isTilt ? Vector2.Zero : moved, keys, stick, Clock.RealDelta);
        else
            moved = Vector2.Zero;
        if (FlyCtrlOutput.isTilt && keys == Vector2.Zero && stick == Vector2.Zero)
        {
            // the tablet steers again as soon as keys and sticks rest
            steering.Reset();
            push = FlyCtrlOutput.Understood(Gyroscope.SampleTilt(Input.Down!.Value)) / FlyCtrlOutput.GetJoyAccPro();
        }
        if (Plane is { speedCtrl: not null } plane)
        {
            if (steering.MouseSteers && !plane.IsSteered)
            {
                // wherever the hand went meanwhile, the plane goes on straight
                steering.Reset();
                push = Vector2.Zero;
            }
            // what the hand does before the teacher lets it steer must not turn the plane later
            if (!FlyCtrlOutput.isJoyStick && steering.MouseSteers && !FlyCtrlOutput.Instance.disableFlyCtrl)
                push = point.Step(plane, moved * FlyCtrlOutput.Sensitivity) / FlyCtrlOutput.GetJoyAccPro();
            else
                point.Reset(plane.Object);
        }
    }

    /// <summary>A battle among people goes on behind a window: until the player is back, his plane keeps level, and above the hills.</summary>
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

    /// <summary>While the plane cannot climb or dive, a push that goes aslant means the side.</summary>
    static Vector2 Sideways(Vector2 push)
    {
        const float Meant = 0.25f;
        float length = push.Length();
        return MathF.Abs(push.X) > Meant * length ? new Vector2(MathF.CopySign(MathF.Min(length, 1f), push.X), 0f) : Vector2.Zero;
    }

    /// <summary>True while hands choose instead of steering: the plane goes on as it was steered.</summary>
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
        // as it is held now is straight on
        Gyroscope.CalibrateTilt();
        push = Vector2.Zero;
        logic.saCtrl?.ShowRing(false);
        page.steerMark.Push = Vector2.Zero;
        targetHeld = -1f;
        if (logic.camRotJoy is { } look)
            look.LookAt = null;
    }

    /// <summary>Only fingers need sticks on the screen.</summary>
    void ShowSticks()
    {
        for (int i = 0; i < Input.Touches.Count; i++)
            fingers |= Input.Touches[i].Id != Touch.Mouse;
        fingers &= !steering.Steers;
        // a thumb that only holds a tilted tablet steers nothing; the school explains the stick
        bool stick = !FlyCtrlOutput.isTilt || PreFightInfo.Instance.GameMode == GameModes.Map_Guide;
        page._touchArea.Touchable = page._fixedTouchArea.Touchable = stick;
        page.joyGroup.Alpha = fingers && stick ? 1f : 0f;
        page.aeroGroup.Alpha = fingers ? 1f : 0f;
        // a player who knows the keys needs no buttons for them, unless one is on
        bool told = fingers || logic.lessons is { Enabled: true } || PreFightInfo.Instance.GameMode == GameModes.Map_Guide;
        page._speedUp.Alpha = told || page._speedUp.Selected ? 1f : 0f;
        page._speedDown.Alpha = told || page._speedDown.Selected ? 1f : 0f;
        page.switchTarget.Alpha = told ? 1f : 0f;
    }

    /// <summary>Beside the aim: where the nose will go, or how far the mouse has pushed the stick.</summary>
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
