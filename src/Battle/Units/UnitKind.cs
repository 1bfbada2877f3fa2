namespace Saltwing.Battle;

/// <summary>One kind of unit. Its record stands in the file of its behaviour, as a static field named Kind: a new kind is that
/// one file.</summary>
public sealed record UnitKind(UnitType Type, UnitSpecificType Kind)
{
    /// <summary>What missiles may do about it; the order of the mission may say otherwise.</summary>
    public Func<MisTgtType, MisTgtType?> LockRule { get; init; } = Locks.Air;

    /// <summary>The box that can be hit, and its middle above the foot.</summary>
    public Vector3 Size { get; init; }

    public Vector3 Centre { get; init; }

    /// <summary>Where its gun turns, and where shots leave it.</summary>
    public (Vector3 Turn, Vector3 Muzzle)? Gun { get; init; }

    /// <summary>For those that are more than a box on the ground.</summary>
    public Func<SceneObject>? Body { get; init; }

    public UnitFactory? Factory { get; init; }
}

/// <summary>How missiles may lock a kind of unit.</summary>
public static class Locks
{
    public static readonly Func<MisTgtType, MisTgtType?> Air = static _ => MisTgtType.air, Never = static _ => null, Hidden = static _ => MisTgtType.cantLock,
        AsOrdered = static rule => rule == MisTgtType.cantLock ? null : rule;
}
