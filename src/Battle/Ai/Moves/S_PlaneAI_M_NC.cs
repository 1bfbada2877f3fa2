/*
 * Flies from corner to corner of a ring for 8 s, then holds the row's heading for another 8 s and
 * asks for the next move. Enter lays out the ring once, so it doesn't move with the target. The
 * field corner is the last point reached, and Next is the one steered to.
 */
namespace Saltwing.Battle;

/// <summary>Circles beside the target, then leaves the circle.</summary>
public sealed class S_PlaneAI_M_NC(bool left) : S_PlaneAI_MBase
{
    const float CircleTime = 8f, LeaveTime = 8f, AimInterval = 0.3f, ReachedSqr = 150f * 150f, CornerAngle = 60f;

    readonly Vector3[] corners = new Vector3[6];
    int corner;
    double aimed;
    bool leaving;

    public override void Enter(PlaneAITempData d)
    {
        // base.Enter is not called, so SpeedScale keeps its value of 1 during this move.
        d.stateStartTime = d.Now;
        corner = 0;
        leaving = false;
        // Must come before Aim, which reads the corners.
        BuildCircle(d);
        TakeTurnRate(d);
        Aim(d);
    }

    public override bool Execute(PlaneAITempData d)
    {
        if (GoesBackToSearch(d))
            return true;
        if (d.Now <= d.stateStartTime + CircleTime)
        {
            FollowCircle(d);
            PlaneAIAPI.TurnTo(d, d.moveRotation, TurnRate);
            return true;
        }
        if (!leaving)
        {
            leaving = true;
            // Taken once, from where the target is when the circle ends.
            d.moveRotation = TargetRotation(d);
        }
        if (d.Now > d.stateStartTime + CircleTime + LeaveTime)
            PlaneAIAPI.ChooseNextMove(d);
        else
            PlaneAIAPI.TurnTo(d, d.moveRotation, TurnRate);
        return true;
    }

    /// <summary>
    /// Wraps around: after corner 5 comes corner 0.
    /// </summary>
    int Next => (corner + 1) % corners.Length;

    void FollowCircle(PlaneAITempData d)
    {
        if (Vector3.DistanceSquared(corners[Next], d.planeObject.Position) < ReachedSqr)
        {
            corner = Next;
            Aim(d);
        }
        else if (d.Now > aimed + AimInterval)
        {
            // The plane leaves the straight line to the corner while it is still turning, so the
            // course is renewed every 0.3 s.
            Aim(d);
        }
    }

    void Aim(PlaneAITempData d)
    {
        d.moveRotation = Space.Look(corners[Next] - d.planeObject.Position);
        aimed = d.Now;
    }

    /// <summary>Lays out a circle of six points that starts at the plane and has its centre in the direction of the target.</summary>
    void BuildCircle(PlaneAITempData d)
    {
        if (!d.target.Exists())
            return;
        Vector3 plane = d.planeObject.Position, away = Space.Normal((plane - d.target.Position) with { Y = 0f });
        float radius = AIComAgrsMgr.Instance.GetCircleRadius();
        // The ring lies halfway between the two heights: 1000 and 600 give 800. Corner 0 is the
        // plane's own place on the map, so the first aim is corner 1, 60° further round.
        Vector3 middle = (plane - away * radius) with { Y = (plane.Y + d.target.Position.Y) / 2f };
        for (int i = 0; i < corners.Length; i++)
            corners[i] = middle + Space.Rotate(Space.Euler(0f, (left ? -CornerAngle : CornerAngle) * i, 0f), away) * radius;
    }
}
