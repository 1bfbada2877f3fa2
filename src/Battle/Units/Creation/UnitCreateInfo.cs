namespace Saltwing.Battle;

/// <summary>Order for the creation of a unit: its kind, its place, and what it may do.</summary>
public sealed class UnitCreateInfo
{
    /// <summary>Id needed by some kinds: the plane of a robot, or the table row of an interceptor drone.</summary>
    public string? code { get; set; }

    public UnitSpecificType specificType { get; set; }

    /// <summary>The unit's row in the table of its kind.</summary>
    public int grade { get; set; }

    /// <summary>Path of a body that replaces that of the kind, used for guns on ships. The unit then stays exactly where it was ordered.</summary>
    public string? body { get; set; }

    public Camps camp { get; set; } = Camps.Red;
    public Vector3 position { get; set; }
    public Quaternion rotation { get; set; } = Quaternion.Identity;
    public bool doAttack { get; set; } = true;
    public bool isAttackPlayer { get; set; } = true;

    /// <summary>True to create only the object. The caller sets it up later.</summary>
    public bool isLock { get; set; }

    public int combatId { get; set; }
    public MisTgtType misTgtType { get; set; }
}
