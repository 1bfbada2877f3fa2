namespace Saltwing.Battle;

/// <summary>What a unit stands on, whatever height was ordered for it.</summary>
public enum Footing { Air, Land, Sea }

/// <summary>One kind of unit. Its record stands in the file of its behaviour, as a static field named Kind: a new kind is that
/// one file.</summary>
public sealed record UnitKind(UnitType Type, UnitSpecificType Kind)
{
    /// <summary>It flies: friends may touch it, drones hunt it, and it starts in the air.</summary>
    public bool IsPlane => Type is UnitType.PlayerPlane or UnitType.RemotePlayerPlane or UnitType.AIPlane;

    /// <summary>What missiles may do about it; the order of the mission may say otherwise.</summary>
    public Func<MisTgtType, MisTgtType?> LockRule { get; init; } = Locks.Air;

    /// <summary>The row of a grade in the table of the kind, if it has one. Without that row there is no unit.</summary>
    public Func<int, object?>? Row { get; init; }

    public Footing Footing { get; init; }

    /// <summary>The box that can be hit, and its middle above the foot.</summary>
    public Vector3 Size { get; init; }

    public Vector3 Centre { get; init; }

    /// <summary>Where its gun turns, and where shots leave it.</summary>
    public (Vector3 Turn, Vector3 Muzzle)? Gun { get; init; }

    /// <summary>For those that are more than a box on the ground.</summary>
    public Func<SceneObject>? Body { get; init; }

    /// <summary>For kinds whose grades have bodies of their own: the path of its template.</summary>
    public Func<int, string>? Template { get; init; }

    public UnitFactory? Factory { get; init; }
}

/// <summary>How missiles may lock a kind of unit.</summary>
public static class Locks
{
    public static readonly Func<MisTgtType, MisTgtType?> Air = static _ => MisTgtType.air, Never = static _ => null, Hidden = static _ => MisTgtType.cantLock,
        AsOrdered = static rule => rule == MisTgtType.cantLock ? null : rule;
}
