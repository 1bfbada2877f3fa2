/*
 * Steers for the first five seconds at a point ahead of the target, swung aside by a random yaw,
 * then follows TargetRotation until ten seconds are up and ChooseNextMove takes over.
 */
namespace Saltwing.Battle;

/// <summary>Crosses the target's path ahead of it.</summary>
public sealed class S_PlaneAI_M_NF(bool left) : S_PlaneAI_MCommon
{
    const float AheadDistance = 1500f, AheadTime = 5f, WholeTime = 10f;
    const int LeastYaw = 30, MostYaw = 70;

    public override bool Execute(PlaneAITempData d)
    {
        if (GoesBackToSearch(d))
            return false;
        if (d.Now > d.stateStartTime + WholeTime)
        {
            PlaneAIAPI.ChooseNextMove(d);
            return false;
        }
        if (d.Now > d.stateStartTime + AheadTime)
            PlaneAIAPI.TurnTo(d, d.moveRotation = TargetRotation(d), TurnRate);
        else if (d.target.Exists())
            FlyAhead(d, d.target);
        return true;
    }

    void FlyAhead(PlaneAITempData d, SceneObject target)
    {
        // Without Y the point stays at the target's height. The shortened vector is not normalized
        // again: a target climbing at 60 degrees puts it only 750 m ahead.
        Vector3 ahead = target.Position + (target.Forward with { Y = 0f }) * AheadDistance;
        float yaw = d.Chance.Range(LeastYaw, MostYaw);
        PlaneAIAPI.TurnTo(d, Space.Look(ahead - d.planeObject.Position) * Space.Euler(0f, left ? -yaw : yaw, 0f), TurnRate);
    }
}
