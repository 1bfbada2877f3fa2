namespace Saltwing.Battle;

/// <summary>Surface that a unit is placed on. On land and at sea, the ordered height is ignored.</summary>
public enum Footing { Air, Land, Sea }

/// <summary>A kind of unit. Each behaviour class declares its own in a static field named Kind, so that a new kind needs only that class.</summary>
public sealed record UnitKind(UnitType Type, UnitSpecificType Kind)
{
    /// <summary>True for planes: friends may touch them, drones hunt them, and they start in the air.</summary>
    public bool IsPlane => Type is UnitType.PlayerPlane or UnitType.RemotePlayerPlane or UnitType.AIPlane;

    /// <summary>Rule by which missiles lock on the unit, given the rule in the mission's order.</summary>
    public Func<MisTgtType, MisTgtType?> LockRule { get; init; } = Locks.Air;

    /// <summary>Finds the table row of a grade, for kinds that have a table. A unit without a row is not created.</summary>
    public Func<int, object?>? Row { get; init; }

    public Footing Footing { get; init; }

    /// <summary>Size of the collider, and its centre above the foot.</summary>
    public Vector3 Size { get; init; }

    public Vector3 Centre { get; init; }

    /// <summary>Pivot of the gun, and its muzzle.</summary>
    public (Vector3 Turn, Vector3 Muzzle)? Gun { get; init; }

    /// <summary>Builds the body of a kind that is more than a box on the ground.</summary>
    public Func<SceneObject>? Body { get; init; }

    /// <summary>Path of the template for a grade, for kinds whose grades have different bodies.</summary>
    public Func<int, string>? Template { get; init; }

    public UnitFactory? Factory { get; init; }
}

/// <summary>Rules for <see cref="UnitKind.LockRule"/>.</summary>
public static class Locks
{
    public static readonly Func<MisTgtType, MisTgtType?> Air = static _ => MisTgtType.air, Never = static _ => null, Hidden = static _ => MisTgtType.cantLock,
        AsOrdered = static rule => rule == MisTgtType.cantLock ? null : rule;
}
