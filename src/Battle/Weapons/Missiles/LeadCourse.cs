namespace Saltwing.Battle;

/// <summary>How to meet something that moves. Missiles, torpedoes and drones fly by it.</summary>
public struct LeadCourse
{
    SceneObject? target, hitPoint;
    Vector3 last;

    /// <summary>The target's hit point, if it has one.</summary>
    public readonly SceneObject? Aim => hitPoint.IsThere() ? hitPoint : target.IsThere() ? target : null;

    /// <summary>The way of another target says nothing about this one.</summary>
    public void Begin(SceneObject? next)
    {
        (target, hitPoint) = (next, next?.FindDeep(PlaneParts.HitPoint));
        last = Aim?.Position ?? Vector3.Zero;
    }

    /// <summary>Where to look to meet the target; straight at it when it cannot be caught.</summary>
    /// <param name="speed">just now</param>
    /// <param name="cruise">the speed that it will mostly fly at</param>
    public Vector3 Way(Vector3 from, float speed, float cruise, float dt)
    {
        Vector3 now = Aim?.Position ?? last, way = now - from, velocity = dt > 0f ? (now - last) / dt : Vector3.Zero;
        last = now;
        float pace = velocity.Length();
        float angle = Space.Angle(velocity, way) * Space.ToRadians;
        float across = MathF.Sin(angle) * pace;
        float root = speed * speed - across * across;
        float closing = MathF.Sqrt(MathF.Max(root, 0f)) - MathF.Cos(angle) * pace;
        return root <= 0f || closing <= 0f || cruise <= 0f ? way : way + velocity * (way.Length() / cruise * speed / closing);
    }
}
