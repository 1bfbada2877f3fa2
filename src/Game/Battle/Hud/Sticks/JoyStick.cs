namespace Saltwing.Game;

/// <summary>The flight stick of the battle page.</summary>
public sealed class JoyStick : Component
{
    const int Radius = 80;

    sealed class Output
    {
        public Vector2 Pushed;
    }

    JoyStickNewModel _joystick = null!;

    /// <summary>Push of the stick: x to the right, y down, each −1 to 1.</summary>
    public static Vector2 Pushed
    {
        get => Session.Get<Output>().Pushed;
        private set => Session.Get<Output>().Pushed = value;
    }

    /// <summary>Push of the stick, scaled to the limits of the flight control. Nothing in the game reads it.</summary>
    public static Vector3 CurrentAcceleration => new Vector3(Pushed, 0f) * PlayerPlaneFlightCtrl.ControlLimit;

    /// <summary>Position of the thumb in logical pixels, y down.</summary>
    public Vector2 offset { get; private set; }

    public JoyStickNewModel Model => _joystick;

    public void Init(FightPage.FighterMainFrame view)
    {
        _joystick = new JoyStickNewModel(view) { radius = Radius };
        _joystick.onMove += OnStickMove;
        _joystick.onEnd += OnStickEnd;
        _joystick.IsFixed = FlyCtrlOutput.isJoyAccFixed;
        Pushed = Vector2.Zero;
    }

    /// <summary>Makes the stick rest for good, also if it is pushed at this moment: nobody would hear that it is released.</summary>
    public void RemoveListen()
    {
        offset = Vector2.Zero;
        _joystick.onMove -= OnStickMove;
        _joystick.onEnd -= OnStickEnd;
    }

    public void UpdateOfJoyStickControl()
    {
        if (TimeEx.IsPaused || _joystick is null)
            return;
        Vector2 push = offset / _joystick.radius * FlyCtrlOutput.GetJoyAccPro();
        Pushed = Vector2.Clamp(_joystick.HeldByHands ? push : FlyCtrlOutput.Understood(push), -Vector2.One, Vector2.One);
    }

    void OnStickMove(Vector2 now) => offset = now;

    void OnStickEnd(Vector2 last) => offset = Vector2.Zero;
}
