/*
 * Starts a climb of fixed length when the altitude drops below 500, and holds it until the time is
 * up, even if the plane is high enough before. If it is still too low then, another climb begins.
 */
namespace Saltwing.Battle;

/// <summary>Pulls the nose up when the plane comes too low.</summary>
public sealed class S_PlaneAI_AutoHeight : PlaneAIState
{
    const float Floor = 500f;

    double climbEnd;
    float climbDuration;
    Quaternion climbRotation;
    bool active;

    public void Enter(PlaneAITempData d)
    {
        climbDuration = AIComAgrsMgr.Instance.GetAutoHeightTime();
        active = false;
    }

    public bool Execute(PlaneAITempData d)
    {
        if (d.Now < climbEnd)
        {
            PlaneAIAPI.TurnTo(d, climbRotation, d.turnSpeed);
            return active = true;
        }
        if (PlaneAIAPI.Altitude(d) >= Floor)
        {
            // A new move is chosen only once after a climb; in normal flight the current move goes
            // on.
            if (active)
                PlaneAIAPI.ChooseNextMove(d);
            return active = false;
        }
        climbEnd = d.Now + climbDuration;
        Vector3 angles = d.planeObject.EulerAngles;
        climbRotation = Space.Euler(-90f, angles.Y, angles.Z);
        return true;
    }

    public void Exit(PlaneAITempData d) { }
}
