namespace Saltwing.Battle;

/// <summary>Calculates the course to a moving target, for missiles, torpedoes and drones.</summary>
public struct LeadCourse
{
    SceneObject? target, hitPoint;
    Vector3 last;

    /// <summary>The target's hit point, or the target itself if it has none.</summary>
    public readonly SceneObject? Aim => hitPoint.IsThere() ? hitPoint : target.IsThere() ? target : null;

    /// <summary>Sets a new target and forgets the movement of the last one.</summary>
    public void Begin(SceneObject? next)
    {
        (target, hitPoint) = (next, next?.FindDeep(PlaneParts.HitPoint));
        last = Aim?.Position ?? Vector3.Zero;
    }

    /// <summary>Direction in which to fly to meet the target, or straight at it if it cannot be caught.</summary>
    /// <param name="speed">current speed</param>
    /// <param name="cruise">speed during most of the flight</param>
    /// <param name="dt">seconds of flight in this frame</param>
    public Vector3 Way(Vector3 from, float speed, float cruise, float dt)
    {
        Vector3 now = Aim?.Position ?? last, velocity = FightUnitsInfo.Instance.VelocityOf(target, now - last);
        // from the place where the target began this frame, or the missile would pass ahead of it by what it flies in a frame
        Vector3 way = now - velocity * dt - from;
        last = now;
        float pace = velocity.Length();
        float angle = Space.Angle(velocity, way) * Space.ToRadians;
        float across = MathF.Sin(angle) * pace;
        float root = speed * speed - across * across;
        float closing = MathF.Sqrt(MathF.Max(root, 0f)) - MathF.Cos(angle) * pace;
        return root <= 0f || closing <= 0f || cruise <= 0f ? way : way + velocity * (way.Length() / cruise * speed / closing);
    }
}
