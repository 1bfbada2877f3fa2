namespace Saltwing.Battle;

/// <summary>An order for a unit: who, where, and what it may do.</summary>
public sealed class UnitCreateInfo
{
    /// <summary>Where the kind needs one: the plane of a robot, the row of an interceptor drone.</summary>
    public string? code { get; set; }

    public UnitSpecificType specificType { get; set; }

    /// <summary>The unit's row in the table of its kind.</summary>
    public int grade { get; set; }

    /// <summary>The path of another body than that of its kind; it stays exactly where it was ordered. For guns on ships.</summary>
    public string? body { get; set; }

    public Camps camp { get; set; } = Camps.Red;
    public Vector3 position { get; set; }
    public Quaternion rotation { get; set; } = Quaternion.Identity;
    public bool doAttack { get; set; } = true;
    public bool isAttackPlayer { get; set; } = true;

    /// <summary>Make the object only; the caller sets it up later.</summary>
    public bool isLock { get; set; }

    public int combatId { get; set; }
    public MisTgtType misTgtType { get; set; }
}
