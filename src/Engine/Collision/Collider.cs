using System.Numerics;

namespace Saltwing.Engine;

public enum ColliderShape { Box, Sphere, Capsule, Terrain, Water }

/// <summary>The part of an object that touches others. Its layer and tag are those of the object. A pair is
/// reported to the components on both objects when the layers meet and one of the two is a trigger. Parts of one
/// thing, below the same root, never touch each other: a plane would crash into its own wing.</summary>
public sealed class Collider : Component
{
    internal int Slot = -1;
    /// <summary>Which switching-on this is: a round that returns from its pool is a new round.</summary>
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

    /// <summary>The box around the shape. A capsule lies along its longest side. Signs do not matter.</summary>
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

    /// <summary>Touches whatever it flies into, but no other projectile; no ray and no search finds it.</summary>
    public bool Projectile
    {
        get;
        set
        {
            field = value;
            Change();
        }
    }

    /// <summary>Whom a projectile touches with its whole shape; all others only meet its middle. None: all touch the whole shape.</summary>
    public Func<SceneObject, bool>? WideFor { get; set; }

    /// <summary>The ground, for the shape <see cref="ColliderShape.Terrain"/>; it lies where the object is,
    /// neither turned nor scaled.</summary>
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

    /// <summary>The next path starts here: nothing on the way to this place was touched.</summary>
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

    protected internal override void CopyFrom(Component source)
    {
        var other = (Collider)source;
        Terrain = other.Terrain;
        Shape = other.Shape;
        Size = other.Size;
        Centre = other.Centre;
        Trigger = other.Trigger;
        Projectile = other.Projectile;
    }

    internal void Change()
    {
        if (Slot >= 0 && !Stale)
            World.Collision.Note(this);
    }
}
