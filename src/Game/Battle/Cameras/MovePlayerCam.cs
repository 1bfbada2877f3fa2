namespace Saltwing.Game;

/// <summary>Keeps the camera behind the plane: a place of its own for each plane, and swings that speed and turns add.</summary>
public sealed class MovePlayerCam : Component
{
    float velocity, refTarget, lastTarget, settled;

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

    /// <summary>Swings sideways: quickly toward a far or steadily held target, softly toward one that just changed.</summary>
    public void SetMoveRight(float target, float range, in BdParams p)
    {
        const float blend = 0.875f, rate = 0.0875f;
        float now = currentZoomRight, dt = Clock.SmoothDelta;
        if (now == target)
        {
            lastTarget = target;
            return;
        }
        if ((target - now) * velocity <= 0f)
            (velocity, refTarget, settled) = (0f, lastTarget, 0f);
        float jump = MathF.Abs(target - lastTarget);
        bool quiet = jump < dt * MathF.Abs(lastTarget - refTarget) * rate * 30f;
        bool goesOn = (target - lastTarget) * (lastTarget - refTarget) > 0f && jump >= range * rate * dt * 30f;
        if (quiet || goesOn)
            settled += dt;
        else
            (refTarget, settled) = (lastTarget, 0f);
        float far = MathF.Min(MathF.Abs(target - now) / range, 1f), steady = MathF.Min(settled / p.maxSmoothTime, 1f);
        float byWay = EaseTween.Value(p.maxSmoothTime, p.minSmoothTime, far, p.easeType);
        float byHold = EaseTween.Value(p.maxSmoothTime, p.minSmoothTime, steady, p.easeType);
        float time = far >= steady ? Smooth.LerpUnclamped(byHold, byWay, blend) : Smooth.LerpUnclamped(byWay, byHold, blend);
        currentZoomRight = Smooth.Damp(now, target, ref velocity, time, dt);
        lastTarget = target;
    }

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
