namespace Saltwing.Battle;

/// <summary>Keeps the player in the battle area: whoever leaves it is turned round and brought back.</summary>
public sealed class PlayerPlaneFlightRange : Component
{
    /// <summary>Least length of a return, and how softly it pulls.</summary>
    public const float ReturnTime = 2f;

    PlayerPlaneCompentMgr rig = null!;
    SpeedCtrl speedCtrl = null!;
    Vector3 areaCentre, moveVelocity;
    Vector2 areaHalfSize;
    float maxHeight, bankVelocity;
    double returnStart;
    Quaternion returnRotation;

    public bool IsAutoPiloting { get; private set; }

    public void Init()
    {
        rig = Get<PlayerPlaneCompentMgr>()!;
        speedCtrl = rig.speedCtrl;
    }

    public bool IsOutOfBounds() => IsOutsideArea(Object.Position) || Object.Position.Y >= maxHeight;

    public bool IsOutsideArea(Vector3 place) => !TerrainFlyRange.IsOver(place, areaCentre, areaHalfSize);

    protected override void OnCreated()
    {
        ReloadArea();
        this.Listen<float>(Constant.SetPlayerFlyMaxHeight, height => maxHeight = height);
        this.Listen(Constant.SetPlayerFlyParams, ReloadArea);
    }

    protected override void OnUpdate()
    {
        if (TimeEx.IsPaused || rig is null || FightMgr.Inst is { StandsStill: true })
            return;
        if (!IsAutoPiloting)
        {
            if (rig.playerControl.IsSA || !IsOutOfBounds())
                return;
            StartReturnFlight();
        }
        else if (Clock.Time > returnStart + ReturnTime && !IsOutOfBounds())
        {
            IsAutoPiloting = false;
            rig.Enabled = true;
            Messenger.BroadcastEvent(BattleEvents.AUTO_RETURN, false);
        }
        FlyBack(Clock.Delta);
    }

    void ReloadArea() =>
        (areaCentre, areaHalfSize, maxHeight) = (TerrainFlyRange.centerPoint, TerrainFlyRange.horizLimit, TerrainFlyRange.maxHeigh);

    void StartReturnFlight()
    {
        IsAutoPiloting = true;
        rig.Enabled = false;
        // the plane glides into its turn; stopping dead would look like a wall
        moveVelocity = rig.playerControl.velocity;
        returnStart = Clock.Time;
        returnRotation = Space.Look((areaCentre - Object.Position) with { Y = 0f });
        Messenger.BroadcastEvent(BattleEvents.AUTO_RETURN, true);
    }

    void FlyBack(float dt)
    {
        Vector3 p = Object.Position;
        float most = speedCtrl.maxSpeed;
        Object.Position = new Vector3(
            Smooth.Damp(p.X, areaCentre.X, ref moveVelocity.X, ReturnTime, dt, most),
            Smooth.Damp(p.Y, areaCentre.Y, ref moveVelocity.Y, ReturnTime, dt, most * 2f),
            Smooth.Damp(p.Z, areaCentre.Z, ref moveVelocity.Z, ReturnTime, dt, most));
        Object.Rotation = Space.RotateTowards(Object.Rotation, returnRotation, 180f / ReturnTime * dt);

        Vector3 lean = rig.FightRotate.LocalEulerAngles;
        rig.FightRotate.LocalEulerAngles = lean with { Z = Smooth.DampAngle(lean.Z, 0f, ref bankVelocity, ReturnTime * 0.5f, dt) };
    }
}
