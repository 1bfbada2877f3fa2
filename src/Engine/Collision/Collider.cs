using System.Numerics;

namespace Saltwing.Engine;

public enum ColliderShape { Box, Sphere, Capsule, Terrain, Water }

/// <summary>The shape of an object for collisions. Layer and tag are those of the object. A pair is reported to the components of both objects when
/// their layers meet and one of the two is a trigger. Colliders below the same root never touch each other: a plane would crash into its own
/// wing.</summary>
public sealed class Collider : Component
{
    internal int Slot = -1;
    /// <summary>Number of the current activation. A round that returns from its pool gets a new one, so it counts as a new round.</summary>
    internal int Life;
    internal bool Stale, Fresh;
    internal Collider? NextOnObject;

    public ColliderShape Shape
    {
        get;
        set
        {
            field = value;
            Change();
        }
    }

    /// <summary>Size of the box around the shape; negative values count as positive. A capsule lies along its longest side.</summary>
    public Vector3 Size
    {
        get;
        set
        {
            field = value;
            Change();
        }
    } = Vector3.One;

    public Vector3 Centre
    {
        get;
        set
        {
            field = value;
            Change();
        }
    }

    public bool Trigger
    {
        get;
        set
        {
            field = value;
            Change();
        }
    } = true;

    /// <summary>True for projectiles. They touch everything except other projectiles, and rays and searches do not find them.</summary>
    public bool Projectile
    {
        get;
        set
        {
            field = value;
            Change();
        }
    }

    /// <summary>Selects the targets that a projectile touches with its whole shape; it meets all others only with its centre. Null: its whole shape
    /// for every target.</summary>
    public Func<SceneObject, bool>? WideFor { get; set; }

    /// <summary>Ground of the shape <see cref="ColliderShape.Terrain"/>. It lies at the object's position and ignores its rotation and scale.</summary>
    public TerrainSurface? Terrain
    {
        get;
        set
        {
            field = value;
            if (value is not null)
                Shape = ColliderShape.Terrain;
        }
    }

    /// <summary>Starts a new path at the current position, so that nothing between the old and the new position is touched.</summary>
    public void Jump() => World.Collision.Jump(this);

    protected override void OnEnabled()
    {
        NextOnObject = Object.Colliders;
        Object.Colliders = this;
        World.Collision.Add(this);
    }

    protected override void OnDisabled()
    {
        World.Collision.Remove(this);
        if (Object.Colliders == this)
        {
            Object.Colliders = NextOnObject;
        }
        else
        {
            Collider before = Object.Colliders!;
            while (before.NextOnObject != this)
                before = before.NextOnObject!;
            before.NextOnObject = NextOnObject;
        }
        NextOnObject = null;
    }

    internal void Change()
    {
        if (Slot >= 0 && !Stale)
            World.Collision.Note(this);
    }
}
