using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Finds what touches: contacts along every path since the last frame, and queries.</summary>
public sealed class Collision
{
    internal Collision(World world)
    {
    }

    public void Pass()
    {
    }
}

public sealed class Collider : Component
{
}

/// <summary>A touch: when on the way of this frame (0 to 1), where the own object was, and where it touched.</summary>
public readonly record struct Contact(Collider Other, float Time, Vector3 OwnPosition, Vector3 Point, Vector3 Normal);
