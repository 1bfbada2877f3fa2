namespace Saltwing.Battle;

/// <summary>Avoids a head-on collision with the target by ducking below it. Each fight state has its own.</summary>
struct Pursuit
{
    const float BreakDistanceSqr = 300f * 300f, DuckAngle = -10f;

    bool armed, breaking;
    Quaternion breakRotation;

    /// <summary>True while the plane ducks. It must not be steered at the target then.</summary>
    /// <param name="rate">turn rate for getting out of the way, in degrees per second</param>
    public bool Ducks(PlaneAITempData d, float rate)
    {
        if (PlaneAIAPI.TargetDistanceSqr(d) >= BreakDistanceSqr)
        {
            armed = false;
            return false;
        }
        if (!armed)
            Arm(d, rate);
        if (breaking)
            PlaneAIAPI.TurnTo(d, breakRotation, rate);
        return breaking;
    }

    void Arm(PlaneAITempData d, float rate)
    {
        armed = true;
        breaking = false;
        if (!d.target.Exists() || d.targetUnit is not { } unit || unit.Speed() == 0f)
            return;
        Vector3 oncoming = -d.target.Forward;
        float time = PlaneAIAPI.TargetDistance(d) / (unit.Speed() + d.plane.Speed());
        if (Space.Angle(oncoming, d.planeObject.Forward) > time * rate)
            return;
        breakRotation = Space.Look(Space.Rotate(Space.Euler(DuckAngle, 0f, 0f), oncoming));
        breaking = true;
    }
}
