namespace Saltwing.Battle;

/// <summary>The handle of a unit. Lists contain it, hits go through it, and it gives access to the unit's behaviour.</summary>
public sealed class UnitWrap : Component
{
    public UnitBehaviour unitAction { get; private set; } = null!;

    public UnitKind? Kind { get; private set; }

    /// <summary>Null for a unit that missiles can never lock on.</summary>
    public MisLockTgtBehaviour? targetManager { get; set; }

    public bool IsDied => unitAction.unitProperty.Hp <= 0f;

    /// <summary>Adds the unit's behaviour, makes the unit lockable if its kind allows that, and starts it.</summary>
    public void Init(UnitType unitType, UnitSpecificType specificType, Camps camp, string code, string alias, int userId,
        MisTgtType misTgtType, PlaneType planeType)
    {
        if (UnitFactoryMgr.Find(unitType, specificType) is not { } kind)
        {
            Log.Error($"{this}: a {unitType} cannot be a {specificType}");
            return;
        }
        Kind = kind;
        unitAction = UnitFactoryMgr.Drive(Object, kind);
        if (kind.LockRule(misTgtType) is { } rule)
        {
            targetManager = Object.GetOrAdd<MisLockTgtBehaviour>();
            targetManager.targetType = rule;
        }
        unitAction.unitAlias = alias;
        unitAction.planeType = planeType;
        unitAction.Init(camp, unitType, specificType, code, userId);
        SyncLockModifiers();
    }

    public void SyncLockModifiers()
    {
        if (!targetManager.Exists())
            return;
        targetManager.interferMLockRng = unitAction.unitProperty.InterferLockRange;
        targetManager.interferMLockSpd = unitAction.unitProperty.InterferLockSpeed;
    }

    public void Damage(string attacker, float amount, DamageSource source, bool fromPlayer) =>
        unitAction?.Damage(attacker, amount, source, fromPlayer);

    /// <summary>Whether this is a part of a unit that waits for its wave. It stops shots like scenery, but nothing can damage it yet.</summary>
    public static bool IsWaiting(SceneObject part) => part.GetAbove<UnitWrap>() is { unitAction: null };

    /// <summary>Whether a shot may be meant for this part. False for units that wait for their turn in a mission.</summary>
    public static bool IsMeant(SceneObject part) => part.GetAbove<UnitWrap>()?.targetManager is not { CanBeAttacked: false };

    /// <summary>Removes the unit from the battle without a shot.</summary>
    public void Clear() => Damage("", 1e9f, DamageSource.Clear, fromPlayer: false);

    /// <summary>Moves the unit to another place without touching anything in between.</summary>
    public void Jump(Vector3 place, Quaternion rotation)
    {
        Object.SetPose(place, rotation);
        var bodies = new List<Collider>();
        Object.Collect(bodies);
        bodies.ForEach(static body => body.Jump());
    }

    public float Speed() => unitAction.Speed();

    public bool CanLocked(MisTgtType missileType) => targetManager.Exists() && targetManager.CanBeLockedBy(missileType);
}
