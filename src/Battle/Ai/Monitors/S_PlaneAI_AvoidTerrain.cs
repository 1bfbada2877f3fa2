namespace Saltwing.Battle;

/// <summary>Casts rays ahead and to all sides for land, water and other units, and pulls up when one of them hits.</summary>
public sealed class S_PlaneAI_AvoidTerrain : PlaneAIState
{
    const float ProbeInterval = 0.45f, RayLength = 502f, TurnRate = 44f;

    /// <summary>Half the width of the plane, roughly.</summary>
    const float Side = 10f;

    /// <summary>Seconds that the plane holds its new heading after the last obstacle.</summary>
    const float Grace = 6f;

    double lastProbe, graceEnd;
    bool obstacleSeen, active, grace;

    public void Enter(PlaneAITempData d)
    {
        active = false;
        // spreads the probes of all pilots over several frames
        lastProbe = d.Now - d.Chance.Range(0f, ProbeInterval);
    }

    public bool Execute(PlaneAITempData d)
    {
        if (obstacleSeen)
        {
            // straight up from the current heading, without a twist to the side
            PlaneAIAPI.TurnTo(d, Space.Look(Vector3.UnitY, -d.planeObject.Forward), TurnRate);
            return active = true;
        }
        if (active)
        {
            active = false;
            grace = true;
            graceEnd = d.Now + Grace;
        }
        if (!grace)
            return false;
        if (d.Now > graceEnd)
        {
            grace = false;
            PlaneAIAPI.ChooseNextMove(d);
        }
        return true;
    }

    public void Exit(PlaneAITempData d) { }

    /// <summary>Looks for obstacles after the pilot has steered. Before that, the nose points to where his target was a frame ago, and the frame rate
    /// would decide whether he takes the target for an obstacle.</summary>
    public void Look(PlaneAITempData d)
    {
        if (d.Now <= lastProbe + ProbeInterval)
            return;
        lastProbe = d.Now;
        obstacleSeen = Probe(d.planeObject);
    }

    static bool Probe(SceneObject plane)
    {
        Vector3 place = plane.Position, right = plane.Right, up = plane.Up, forward = plane.Forward;
        // a plane that already climbs straight up has no better way out
        if (Space.Same(forward, Vector3.UnitY))
            return false;
        return Hits(plane, place - right * Side, forward) || Hits(plane, place + right * Side, forward)
            || Hits(plane, place + up * Side, up) || Hits(plane, place - right * Side, -right)
            || Hits(plane, place + right * Side, right) || Hits(plane, place - up * Side, -up);
    }

    static bool Hits(SceneObject plane, Vector3 from, Vector3 way) =>
        plane.World.Collision.Ray(from, way, RayLength, Layers.FlightProbe, out _, plane);
}
