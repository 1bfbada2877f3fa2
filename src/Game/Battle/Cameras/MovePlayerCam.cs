namespace Saltwing.Game;

/// <summary>Keeps the camera behind the plane. Each plane has its own offset, to which speed and turns add some movement.</summary>
public sealed class MovePlayerCam : Component
{
    /// <summary>Metres that the camera rises while the pilot aims a drop, and seconds that this takes. Slow drops land right below the plane, which
    /// would hide them.</summary>
    const float AimLift = 7f, LiftTime = 0.25f;

    readonly DampChannel swing = new();
    PlayerPlaneCompentMgr rig = null!;
    float cameraSideMax, zoomFrom, lifting;
    double easeSeen;
    Vector2 zoomVelocity;

    public Vector3 defaultLocalPosition { get; set; }
    public float currentZoomRight { get; set; }
    public float currentZoomUp { get; set; }
    public float currentZoomForward { get; set; }

    /// <summary>Camera offset while boosting (further back); <see cref="zoomForwardMax"/> is that while slowing down (closer).</summary>
    public float zoomForwardMin { get; private set; }

    public float zoomForwardMax { get; private set; }

    protected override void OnStarted()
    {
        rig = Object.GetAbove<PlayerPlaneCompentMgr>()!;
        PlayerPlaneSettingMgr settings = PlayerPlaneSettingMgr.Instance;
        defaultLocalPosition = settings.GetCameraOffset(FightUnitsInfo.Instance.CurrentPlaneName);
        Vector3 tuning = settings.GetCameraTuning(FightUnitsInfo.Instance.CurrentPlaneName);
        float lively = rig.planeProperty.RotateSpeed - PlayerPlaneFlightCtrl.SoftestRotateSpeed;
        cameraSideMax = Math.Clamp(6.2f + 0.06f * lively, 6.2f, 7.2f);
        zoomForwardMin = (tuning.Z - 16.2f) * -0.1f - 7.5f;
        zoomForwardMax = Math.Clamp((rig.planeProperty.Acceleration - 1f) * 0.6f / 0.67f + 1.4f, 1.4f, 2f);
    }

    /// <summary>Moves the camera sideways, with the same smoothing as the plane's lean. After half a loop it moves most slowly, because it is still on its way
    /// back behind the plane.</summary>
    public void SetMoveRight(float target, float range, in BdParams p)
    {
        BdParams soft = rig.playerControl is { SaType: SAType.Immel, SALastStep: true } ? p with { minSmoothTime = p.maxSmoothTime } : p;
        currentZoomRight = swing.DampAngle(currentZoomRight, target, range, soft, Clock.SmoothDelta * rig.playerControl.Nimbleness);
    }

    protected override void OnAwake()
    {
        defaultLocalPosition = Object.LocalPosition;
        if (Get<Camera>() is { } camera)
            BattleCamMgr.Clip(camera);
    }

    internal void Follow()
    {
        FollowThrottle(rig.speedCtrl);
        if (rig.playerAutoPilot.IsAutoPiloting)
            RecentreCamera(Clock.Delta);
        else if (rig.IsFlown)
            UpdateCameraSideOffset(rig.playerControl.flyControl.control);
        if (!rig.playerAutoPilot.IsAutoPiloting)
            currentZoomUp = Smooth.Damp(currentZoomUp, rig.Get<PlaneDrops>() is { dropAimOn: true } ? AimLift : 0f, ref lifting, LiftTime, Clock.SmoothDelta);
        Vector3 place = defaultLocalPosition + new Vector3(currentZoomRight, currentZoomUp, currentZoomForward);
        if (Space.IsFinite(place))
            Object.LocalPosition = place;
    }

    void FollowThrottle(SpeedCtrl throttle)
    {
        if (throttle.EaseStart != easeSeen)
            (easeSeen, zoomFrom) = (throttle.EaseStart, currentZoomForward);
        if (throttle.speedState == SpeedCtrlType.none)
            return;
        float to = throttle.Toward switch
        {
            SpeedCtrlType.up => zoomForwardMin,
            SpeedCtrlType.down => zoomForwardMax,
            _ => 0f,
        };
        currentZoomForward = EaseTween.EaseOutCubic(zoomFrom, to, throttle.EaseShare);
    }

    void UpdateCameraSideOffset(Vector3 stick)
    {
        float swings = ResponseCurve.At(PlayerPlaneFlightCtrl.StickX(stick)) * cameraSideMax;
        SetMoveRight(stick.X < 0f ? -swings : swings, cameraSideMax, PlayerPlaneFlightCtrl.leanParams);
        zoomVelocity = Vector2.Zero;
    }

    /// <summary>Brings the camera back behind the plane while the autopilot flies it home.</summary>
    void RecentreCamera(float dt)
    {
        currentZoomRight = Smooth.Damp(currentZoomRight, 0f, ref zoomVelocity.X, PlayerPlaneFlightRange.ReturnTime * 0.5f, dt);
        currentZoomUp = Smooth.Damp(currentZoomUp, 0f, ref zoomVelocity.Y, PlayerPlaneFlightRange.ReturnTime * 0.5f, dt);
    }
}
