using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Position, rotation and scale of a <see cref="SceneObject"/>, which apply to its children as well.</summary>
public sealed partial class SceneObject
{
    Vector3 localPosition, position;
    Quaternion localRotation = Quaternion.Identity, rotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One, scale = Vector3.One;
    bool stale, allBelowStale;

    /// <summary>Number of components that want the contacts of this object, and of those that also want them in every frame.</summary>
    internal int ContactListeners, StayListeners;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            Moved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            Moved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            Moved();
        }
    }

    public Vector3 Position
    {
        get
        {
            if (stale)
                Settle();
            return position;
        }
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            if (stale)
                Settle();
            return rotation;
        }
        set => LocalRotation = Parent is null ? value : Quaternion.Normalize(Space.Inverse(Parent.Rotation) * value);
    }

    /// <summary>Scale including all parents, multiplied axis by axis. There is no shear.</summary>
    public Vector3 Scale
    {
        get
        {
            if (stale)
                Settle();
            return scale;
        }
    }

    /// <summary>Rotation in degrees about z, then x, then y. The angles are returned as 0 to 360.</summary>
    public Vector3 EulerAngles
    {
        get => Space.ToEuler(Rotation);
        set => Rotation = Space.Euler(value);
    }

    public Vector3 LocalEulerAngles
    {
        get => Space.ToEuler(localRotation);
        set => LocalRotation = Space.Euler(value);
    }

    public Vector3 Forward
    {
        get => Space.Rotate(Rotation, Vector3.UnitZ);
        set => Rotation = Space.Look(value);
    }

    public Vector3 Right => Space.Rotate(Rotation, Vector3.UnitX);

    public Vector3 Up => Space.Rotate(Rotation, Vector3.UnitY);

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        if (Parent is not null)
        {
            position = Parent.ToLocal(position);
            rotation = Quaternion.Normalize(Space.Inverse(Parent.Rotation) * rotation);
        }
        localPosition = position;
        localRotation = rotation;
        Moved();
    }

    public void SetLocalPose(Vector3 position, Quaternion rotation)
    {
        localPosition = position;
        localRotation = rotation;
        Moved();
    }

    /// <summary>Rotates the object about its own axes.</summary>
    public void Rotate(Vector3 euler) => LocalRotation = Quaternion.Normalize(localRotation * Space.Euler(euler));

    /// <summary>Rotates the object about an axis of the world.</summary>
    public void RotateAbout(Vector3 axis, float angle) =>
        Rotation = Quaternion.Normalize(Space.AngleAxis(angle, axis) * Rotation);

    /// <summary>Moves the object in a circle around a point of the world.</summary>
    public void Orbit(Vector3 centre, Vector3 axis, float angle)
    {
        Quaternion turn = Space.AngleAxis(angle, axis);
        SetPose(centre + Space.Rotate(turn, Position - centre), Quaternion.Normalize(turn * Rotation));
    }

    /// <summary>Moves the object along its own axes.</summary>
    public void Translate(Vector3 way) => Position += Space.Rotate(Rotation, way);

    /// <summary>Converts a point from the object's coordinates to the world.</summary>
    public Vector3 ToWorld(Vector3 point) => Position + Space.Rotate(Rotation, point * Scale);

    /// <summary>Converts a point of the world to the object's coordinates.</summary>
    public Vector3 ToLocal(Vector3 point)
    {
        Vector3 own = Space.Rotate(Space.Inverse(Rotation), point - Position);
        Vector3 s = Scale;
        return new Vector3(s.X == 0 ? 0 : own.X / s.X, s.Y == 0 ? 0 : own.Y / s.Y, s.Z == 0 ? 0 : own.Z / s.Z);
    }

    /// <summary>Scale, rotation and position as a matrix, for row vectors.</summary>
    public Matrix4x4 Matrix
    {
        get
        {
            Matrix4x4 m = Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation);
            m.Translation = Position;
            return m;
        }
    }

    void Moved()
    {
        if (Parent is null)
        {
            position = localPosition;
            rotation = localRotation;
            scale = localScale;
            stale = false;
        }
        else
        {
            stale = true;
        }
        TouchColliders();
        // most children are never asked for their position, so they are often still marked from the last move
        if (allBelowStale)
            return;
        allBelowStale = true;
        for (int i = 0; i < children.Count; i++)
        {
            // the children of a marked object are marked already
            if (!children[i].stale)
                children[i].Moved();
        }
    }

    partial void TouchColliders();

    void Settle()
    {
        SceneObject parent = Parent!;
        Quaternion turn = parent.Rotation;
        position = parent.Position + Space.Rotate(turn, localPosition * parent.Scale);
        rotation = Quaternion.Normalize(turn * localRotation);
        scale = parent.Scale * localScale;
        stale = parent.allBelowStale = false;
    }
}
