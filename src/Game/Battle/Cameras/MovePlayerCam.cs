namespace Saltwing.Game;

/// <summary>Keeps the camera behind the plane: a place of its own for each plane, and swings that speed and turns add.</summary>
public sealed class MovePlayerCam : Component
{
    readonly DampChannel swing = new();

    public Vector3 defaultLocalPosition { get; set; }
    public float currentZoomRight { get; set; }
    public float currentZoomUp { get; set; }
    public float currentZoomForward { get; set; }

    /// <summary>Where the camera goes while boosting (falls back) and while slowing (comes closer).</summary>
    public float zoomForwardMin { get; private set; }

    public float zoomForwardMax { get; private set; }

    public void Init(PlayerPlaneCompentMgr rig)
    {
        Vector3 tuning = PlayerPlaneSettingMgr.GetInst().GetCameraTuning(FightUnitsInfo.inst.CurrentPlaneName);
        zoomForwardMin = (tuning.Z - 16.2f) * -0.1f - 7.5f;
        zoomForwardMax = Math.Clamp((rig.playerPlaneAction.planeProperty.Acceleration - 1f) * 0.6f / 0.67f + 1.4f, 1.4f, 2f);
    }

    /// <summary>Swings sideways, as softly as the plane leans.</summary>
    public void SetMoveRight(float target, float range, in BdParams p) =>
        currentZoomRight = swing.DampAngle(currentZoomRight, target, range, p, Clock.SmoothDelta);

    protected override void OnCreated()
    {
        defaultLocalPosition = Object.LocalPosition;
        if (Get<Camera>() is { } camera)
            BattleCamMgr.Clip(camera);
    }

    protected override void OnLateUpdate()
    {
        Vector3 place = defaultLocalPosition + new Vector3(currentZoomRight, currentZoomUp, currentZoomForward);
        if (Space.IsFinite(place))
            Object.LocalPosition = place;
    }
}
