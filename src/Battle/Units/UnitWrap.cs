namespace Saltwing.Battle;

/// <summary>The handle of a unit: lists hold it, hits go through it, and it knows what drives the unit.</summary>
public sealed class UnitWrap : Component
{
    public UnitBehaviour unitAction { get; private set; } = null!;

    public UnitKind? Kind { get; private set; }

    /// <summary>None for what missiles can never lock.</summary>
    public MisLockTgtBehaviour? targetManager { get; set; }

    public bool IsDied => unitAction.unitProperty.Hp <= 0f;

    /// <summary>Gives the unit its behaviour and makes it lockable, then starts it.</summary>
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

    /// <summary>Whether a shot can be meant for this part of it. Some units wait for their turn.</summary>
    public static bool IsMeant(SceneObject part) => part.GetAbove<UnitWrap>()?.targetManager is not { CanBeAttacked: false };

    /// <summary>Takes the unit out of the battle without a shot.</summary>
    public void Clear() => Damage("", 1e9f, DamageSource.Clear, fromPlayer: false);

    /// <summary>Puts the unit elsewhere. Nothing that lies between the two places is touched.</summary>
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
