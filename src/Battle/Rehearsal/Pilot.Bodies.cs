namespace Saltwing.Battle;

/// <summary>Collision avoidance: the pilot flies around ships, buildings and other large objects.</summary>
public sealed partial class Pilot
{
    /// <summary>Seconds that the pilot looks ahead, and metres that he keeps from an obstacle.</summary>
    const float BodyLook = 1.6f, BodyRoom = 22f;

    /// <summary>Degrees to the side at which the pilot looks for a way around.</summary>
    const float WayAround = 35f;

    /// <summary>Stick positions for the ways around an obstacle. The way over it is tried first.</summary>
    static readonly Vector2[] waysAround = [new(0f, -1f), new(1f, -0.3f), new(-1f, -0.3f), new(0f, 1f)];

    /// <summary>Stick position for the way around an obstacle, or null while the way ahead is free.</summary>
    Vector2? Avoid(MyPlaneBehaviour plane)
    {
        if (!Meets(plane, Vector3.UnitZ))
            return null;
        foreach (Vector2 stick in waysAround)
        {
            if (!Meets(plane, Space.Rotate(Space.Euler(stick.Y * WayAround, stick.X * WayAround, 0f), Vector3.UnitZ)))
                return stick;
        }
        return waysAround[0];
    }

    /// <param name="way">direction relative to the plane</param>
    bool Meets(MyPlaneBehaviour plane, Vector3 way)
    {
        SceneObject self = plane.Object;
        // the target may be moving towards the plane
        Vector3 course = Space.Rotate(self.Rotation, way) * plane.Speed() - (target is { unitAction: SiteBehaviour } && target.Exists() ? motion : default);
        float reach = course.Length() * BodyLook;
        return plane.World.Collision.BoxCast(self.Position, new Vector3(BodyRoom), self.Rotation, course, reach, Layers.Blast, out Hit hit, self)
            && hit.Object.GetAbove<UnitWrap>() is { unitAction: SiteBehaviour };
    }
}
