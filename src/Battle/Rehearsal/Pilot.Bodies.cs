namespace Saltwing.Battle;

/// <summary>He flies around whatever is large: ships, buildings, a flying boat.</summary>
public sealed partial class Pilot
{
    /// <summary>How far ahead he looks, in seconds, and the room that he leaves.</summary>
    const float BodyLook = 1.6f, BodyRoom = 22f;

    /// <summary>How far he looks to the sides for a way around, in degrees.</summary>
    const float WayAround = 35f;

    /// <summary>Over it if he can.</summary>
    static readonly Vector2[] waysAround = [new(0f, -1f), new(1f, -0.3f), new(-1f, -0.3f), new(0f, 1f)];

    /// <summary>The stick for the way around; none while the way ahead is free.</summary>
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

    /// <param name="way">as the plane sees it</param>
    bool Meets(MyPlaneBehaviour plane, Vector3 way)
    {
        SceneObject self = plane.Object;
        // what he attacks may come toward him
        Vector3 course = Space.Rotate(self.Rotation, way) * plane.Speed() - (target is { unitAction: SiteBehaviour } && target.Exists() ? motion : default);
        float reach = course.Length() * BodyLook;
        return plane.World.Collision.BoxCast(self.Position, new Vector3(BodyRoom), self.Rotation, course, reach, Layers.Blast, out Hit hit, self)
            && hit.Object.GetAbove<UnitWrap>() is { unitAction: SiteBehaviour };
    }
}
