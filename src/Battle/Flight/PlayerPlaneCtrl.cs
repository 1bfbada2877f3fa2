namespace Saltwing.Battle;

/// <summary>The flight step of the player's plane: reads the stick, then flies a manoeuvre or the flight model, and
/// moves the plane forward.</summary>
public sealed class PlayerPlaneCtrl : Component
{
    const float HoverLevelling = 40f;

    /// <summary>Sideways speeds that drops and shells get from the left and the right mount.</summary>
    const float SideSpeed = 20f;

    PlayerPlaneCompentMgr rig = null!;
    bool firstStep = true;

    public SpeedCtrl speedCtrl { get; private set; } = null!;
    public PlayerPlaneFlightCtrl flyControl { get; private set; } = null!;

    /// <summary>The stick of this frame: x right, y down, each within ±0.28.</summary>
    public Vector3 currentAcceleration { get; private set; }

    /// <summary>Largest bank of the visible model.</summary>
    public float maxFighterAngle { get; set; }

    /// <summary>A manoeuvre owns the flight step.</summary>
    public bool IsSA { get; private set; }

    /// <summary>A finished manoeuvre still eases out beside normal flight.</summary>
    public bool SALastStep { get; private set; }

    public bool IsHover { get; private set; }

    public Vector3 velocity { get; private set; }

    public void Init()
    {
        rig = Get<PlayerPlaneCompentMgr>()!;
        speedCtrl = rig.speedCtrl;
        flyControl = new PlayerPlaneFlightCtrl(Object, rig.FightRotate);
        flyControl.SetComponents(rig);
        flyControl.InitHandling(this, rig.playerPlaneAction.planeProperty.RotateSpeed);
    }

    public void MyUpdate()
    {
        if (firstStep)
            rig.ResetFighterTFLocAndPos();
        firstStep = false;
        Vector3 stick = FightMgr.Inst is { isInMovie: true } ? Vector3.Zero : new Vector3(PlayerPlaneCommondMgr.Inst.Orders.Stick, 0f) * PlayerPlaneFlightCtrl.ControlLimit;
        currentAcceleration = IsHover ? new Vector3(stick.X, 0f, 0f) : stick;
        flyControl.SetControl(currentAcceleration);
        flyControl.UpdateRotation(currentAcceleration, true, IsHover);
        flyControl.UpdateModelTilt(IsHover ? Vector3.Zero : currentAcceleration, maxFighterAngle);
        if (!FightMgr.Inst!.isInMovie)
            MoveForward(Clock.SmoothDelta);
    }

    /// <summary>What leaves the plane takes this along: the way ahead, to the left and to the right.</summary>
    public Vector3[] DirSpeed()
    {
        if (FightMgr.Inst!.isInMovie)
            return [Vector3.Zero, Vector3.Zero, Vector3.Zero];
        return [velocity, Object.Right * -SideSpeed, Object.Right * SideSpeed];
    }

    protected override void OnCreated() => this.Listen<bool>(FightConst.HOVER, on => IsHover = on);

    void MoveForward(float dt)
    {
        float speed = speedCtrl.playerSpeed + speedCtrl.currentGravitySpeed;
        Vector3 forward = Object.Forward;
        Object.Position += forward * speed * dt;
        velocity = forward * speed;
        if (IsHover)
        {
            Quaternion level = Space.Look(forward with { Y = 0f });
            Object.Rotation = Space.RotateTowards(Object.Rotation, level, HoverLevelling * dt);
        }
    }
}
