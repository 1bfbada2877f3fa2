/*
 * Steers a plane home once it is outside its permitted area. On leaving, Execute fixes a course
 * and an end time, holds that course without further checks until the time is up, and then tests
 * the position again. SetFence replaces the battle area with a zone around an anchor, which counts
 * only as long as the anchor exists.
 */
namespace Saltwing.Battle;

/// <summary>Turns the plane back when it leaves the battle area, or the area around the object that it has to stay near.</summary>
public sealed class S_PlaneAI_CustomRange : PlaneAIState
{
    const float TurnRate = 40f;

    Vector3 centre, fence;
    Vector2 halfSize;
    float ceiling, fenceHeight, returnDuration;
    double returnEnd;
    Quaternion returnRotation;
    SceneObject? anchor;
    bool active;

    public void SetFence(SceneObject anchor, Vector3 fence, float height) =>
        (this.anchor, this.fence, fenceHeight) = (anchor, fence, height);

    /// <summary>
    /// The limits are copied here, so later changes to TerrainFlyRange reach the pilot only when
    /// the state is entered again.
    /// </summary>
    public void Enter(PlaneAITempData d)
    {
        (centre, halfSize, ceiling) = (TerrainFlyRange.aiCenterPoint, TerrainFlyRange.aiHorizLImit, TerrainFlyRange.aiMaxHeight);
        returnDuration = AIComAgrsMgr.Instance.GetCustomRangeTime();
        active = false;
    }

    public bool Execute(PlaneAITempData d)
    {
        // The manoeuvre turns the plane itself, and a second turn in the same frame would work
        // against it.
        if (d.manoeuvring)
            return false;
        if (d.Now < returnEnd)
        {
            PlaneAIAPI.TurnTo(d, returnRotation, TurnRate);
            return active = true;
        }
        Vector3 place = d.planeObject.Position;
        if (IsInside(place))
        {
            if (active)
                PlaneAIAPI.ChooseNextMove(d);
            return active = false;
        }
        returnEnd = d.Now + returnDuration;
        Vector3 aim = anchor.Exists() ? anchor.Position + Vector3.UnitY * fenceHeight : centre;
        returnRotation = Space.Look(aim - place);
        return true;
    }

    public void Exit(PlaneAITempData d) { }

    bool IsInside(Vector3 place)
    {
        if (anchor.Exists())
        {
            Vector3 off = Vector3.Abs(place - anchor.Position);
            return place.Y <= fenceHeight + fence.Y && off.X < fence.X && off.Z < fence.Y;
        }
        return place.Y <= ceiling && TerrainFlyRange.IsOver(place, centre, halfSize);
    }
}
