namespace Saltwing.Battle;

/// <summary>The flight step of the player's plane: reads the stick, then flies a manoeuvre or the flight model, and
/// moves the plane forward.</summary>
public sealed class PlayerPlaneCtrl : Component
{
    const float HoverLevelling = 40f;

    /// <summary>Sideways speed of weapons that leave the left or the right mount, in metres per second.</summary>
    const float SideSpeed = 20f;

    PlayerPlaneCompentMgr rig = null!;
    BaseSA? manoeuvre;
    bool firstStep = true;

    public SpeedCtrl speedCtrl { get; private set; } = null!;
    public PlayerPlaneFlightCtrl flyControl { get; private set; } = null!;

    /// <summary>Position of the pilot's stick: x to the right, y down, each −1 to 1.</summary>
    public Vector2 Stick { get; set; }

    /// <summary>Stick deflection in this frame: x to the right, y down, each within ±0.28.</summary>
    public Vector3 currentAcceleration { get; private set; }

    /// <summary>Largest bank of the visible model, in degrees.</summary>
    public float maxFighterAngle { get; set; }

    /// <summary>The current manoeuvre, or the last one.</summary>
    public SAType SaType { get; private set; }

    /// <summary>True while a manoeuvre flies the plane instead of the flight model.</summary>
    public bool IsSA => manoeuvre is { HoldsPlane: true };

    /// <summary>True while a manoeuvre eases out and the pilot already flies again.</summary>
    public bool SALastStep => manoeuvre is { HoldsPlane: false };

    /// <summary>Factor on the turn rate: 2 at the end of most manoeuvres, otherwise 1.</summary>
    public int Nimbleness => manoeuvre is { HoldsPlane: false, EndsNimbly: true } ? 2 : 1;

    /// <summary>The rotation that the plane comes to if the pilot does not steer, also while a manoeuvre eases out.</summary>
    public Quaternion Course => Object.Rotation * (manoeuvre?.StillTurns ?? Quaternion.Identity);

    /// <summary>True while the stick steers the plane, also during a manoeuvre that allows it.</summary>
    public bool IsSteered => rig.IsFlown && manoeuvre is not { HoldsPlane: true, IsSteered: false };

    /// <summary>Camera pose suggested by the current manoeuvre.</summary>
    public AeroView CamAero { get; } = new();

    public bool IsHover { get; private set; }

    public Vector3 velocity { get; private set; }

    public void Init()
    {
        rig = Get<PlayerPlaneCompentMgr>()!;
        speedCtrl = rig.speedCtrl;
        flyControl = new PlayerPlaneFlightCtrl(Object, rig.FightRotate);
        flyControl.SetComponents(rig);
        flyControl.InitHandling(this, rig.planeProperty.RotateSpeed);
    }

    public void MyUpdate()
    {
        if (firstStep)
            rig.ResetFighterTFLocAndPos();
        firstStep = false;
        bool film = FightMgr.Inst is { StandsStill: true };
        Vector3 stick = film ? Vector3.Zero : new Vector3(Stick, 0f) * PlayerPlaneFlightCtrl.ControlLimit;
        currentAcceleration = IsHover ? new Vector3(stick.X, 0f, 0f) : stick;
        // a scripted scene moves the plane itself
        if (film)
            StopSA();
        int turns = Nimbleness;
        StepSA();
        if (IsSA)
            return;
        for (int i = 0; i < turns; i++)
            Steer();
        // the nimble end of a manoeuvre is over
        if (turns > Nimbleness)
            flyControl.KeepTurning(turns);
        if (film)
            return;
        float dt = Clock.SmoothDelta;
        Move(new Vector3(0f, 0f, speedCtrl.playerSpeed + speedCtrl.currentGravitySpeed), dt);
        if (IsHover)
            Object.Rotation = Space.RotateTowards(Object.Rotation, Space.Look(Object.Forward with { Y = 0f }), HoverLevelling * dt);
    }

    /// <summary>Starts a manoeuvre at once. It takes over from one that is still easing out.</summary>
    public void DoSA(ManoeuvreKind kind)
    {
        manoeuvre?.Stop();
        SaType = kind.Type;
        manoeuvre = kind.Begin();
        manoeuvre.StartManoeuvre(rig, kind.Type);
    }

    /// <summary>Runs one frame of the current manoeuvre, if there is one.</summary>
    public void StepSA()
    {
        if (manoeuvre is { } figure && !figure.StepManoeuvre())
            manoeuvre = null;
    }

    /// <summary>Turns the plane and leans its model according to the stick.</summary>
    public void Steer()
    {
        flyControl.SetControl(currentAcceleration);
        flyControl.UpdateRotation(currentAcceleration, true, IsHover);
        flyControl.UpdateModelTilt(IsHover ? Vector3.Zero : currentAcceleration, maxFighterAngle);
    }

    /// <param name="speed">metres per second to the plane's right, up and forward</param>
    public void Move(Vector3 speed, float dt)
    {
        velocity = Space.Rotate(Object.Rotation, speed);
        Object.Position += velocity * dt;
    }

    /// <summary>Velocities that weapons inherit when they leave the plane: forward, and to the left and right for the side mounts.</summary>
    public (Vector3 Ahead, Vector3 Left, Vector3 Right) DirSpeed() =>
        FightMgr.Inst!.isInMovie ? default : (velocity, Object.Right * -SideSpeed, Object.Right * SideSpeed);

    protected override void OnAwake() => this.Listen(FightConst.HOVER, on => IsHover = on);

    protected override void OnRelease() => manoeuvre?.Stop();

    void StopSA()
    {
        if (manoeuvre is null)
            return;
        manoeuvre.Stop();
        manoeuvre = null;
        CamAero.Reset();
        rig.AeroRotate.LocalRotation = Quaternion.Identity;
    }
}
