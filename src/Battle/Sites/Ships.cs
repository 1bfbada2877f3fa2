/*
 * Runs an unarmed ship and two warships that carry turrets. UnitControl.Init calls SetGrade, which
 * takes the HP from the table row; a hull then creates a unit for each place in the row's combat
 * groups. DeckPlace gives the place, TurretRule the lock rule and Mount the last settings, and
 * there the two warships differ. The hull keeps its turrets in childUnits, through which it passes
 * on paralysis and, in Leave, destruction.
 */
namespace Saltwing.Battle;

/// <summary>An unarmed ship. Whoever moves it along its way asks for its speed; a hit slows it for a while.</summary>
public sealed class ShipUnitAction : SiteBehaviour
{
    /// <summary>
    /// The box reaches from 14 - 15 = -1 to 29 in height, so it starts slightly below the ship's
    /// origin.
    /// </summary>
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.Ship)
    {
        Size = new(23.8f, 30, 152.5f), Centre = new(0, 14, 1.8f),
    };

    const float SlowSeconds = 3f, SinkSeconds = 1f;

    double slowUntil;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        Configs.ShipAttrData row = ShipAttrMgr.GetInst().GetShipAttr(value);
        SetHp(row.hp);
        (unitProperty.MaxSpeed, unitProperty.MinSpeed) = (row.cruiseSpeed, row.hitSpeed);
    }

    public override float Speed() => Clock.Time < slowUntil ? unitProperty.MinSpeed : unitProperty.MaxSpeed;

    public override void Damage(string attacker, float amount, DamageSource source, bool fromPlayer)
    {
        if (unitProperty.Hp <= 0f)
            return;
        // A new hit restarts the time and does not add to it: hits at 10 s and 12 s slow the ship
        // until 15 s. The check above keeps a ship without HP from being slowed or reported again.
        slowUntil = Clock.Time + SlowSeconds;
        base.Damage(attacker, amount, source, fromPlayer);
        Messenger.BroadcastEvent(Constant.HitInfoUpdate, HitPage.ShipDamaged);
    }

    protected override void Leave()
    {
        BurstMgr.inst.M_TerrainExplosion(Object.Position + Middle);
        Object.Destroy(SinkSeconds);
    }
}

/// <summary>A hull with turrets that are units of their own.</summary>
public abstract class HullBehaviour : SiteBehaviour
{
    protected List<UnitWrap> childUnits { get; } = [];

    /// <summary>
    /// The hull needs its camp and place before this call, because the turrets copy both. Without a
    /// table row it gets neither HP nor turrets.
    /// </summary>
    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        if (WarShipAttrMgr.GetInst().GetById(value) is not { } row)
        {
            MyDebug.Debug.LogError($"there is no warship {value}", this);
            return;
        }
        SetHp(row.hp);
        foreach (int group in row.childCombatIds)
            CreateChildUnits(MapStroyCombatMgr.GetInst().GetById(group));
    }

    public override void SetIsParalysis(bool on)
    {
        base.SetIsParalysis(on);
        // Turrets lost earlier are still listed, so each one is checked before use.
        foreach (UnitWrap child in childUnits)
        {
            if (child.Exists())
                child.unitAction.SetIsParalysis(on);
        }
    }

    protected abstract Vector3 DeckPlace(Configs.MapStroyCombatData group, int i);

    /// <summary>Whether missiles can lock the turrets.</summary>
    protected abstract MisTgtType TurretRule { get; }

    protected abstract void Mount(UnitWrap turret);

    protected override void Leave()
    {
        // turrets die as units, with all that is told of them, before their deck goes
        foreach (UnitWrap child in childUnits.ToArray())
        {
            // Full HP plus shield is enough whatever is left: 500 and 100 give 600. The Unknown
            // source also passes the armour check in SiteBehaviour.Damage. The loop runs over a
            // copy, so the list may change meanwhile.
            if (child.Exists())
                child.Damage("", child.unitAction.unitProperty.MaxHp + child.unitAction.unitProperty.Shield, DamageSource.Unknown, false);
        }
        childUnits.Clear();
        base.Leave();
    }

    void CreateChildUnits(Configs.MapStroyCombatData group)
    {
        for (int i = 0; i < group.unitCount; i++)
        {
            var order = new UnitCreateInfo
            {
                specificType = (UnitSpecificType)group.unitSpecificType,
                grade = group.unitConfigId,
                camp = camp,
                position = Object.ToWorld(DeckPlace(group, i)),
                rotation = Object.Rotation,
                misTgtType = TurretRule,
            };
            // A turret that cannot be created is skipped and the rest still follow, so childUnits
            // can hold fewer than unitCount.
            if (UnitsCreator.CreateUnit(order)?.Get<UnitWrap>() is not { } turret)
                continue;
            turret.Object.SetParent(Object);
            turret.unitAction.parentAction = this;
            childUnits.Add(turret);
            // Called last, when the turret already has its parent and is listed.
            Mount(turret);
        }
    }
}

/// <summary>Missiles cannot lock this hull: it sinks when its turrets do.</summary>
public sealed class WarShipUnitAction : HullBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.WarShip)
    {
        Size = new(32.5f, 60, 220.4f), Centre = new(0, 29, 1.8f), Gun = (new(0, 13, 81), new(0, 13, 97)), LockRule = Locks.Hidden,
    };

    /// <summary>
    /// Each position array needs an entry for every i below unitCount.
    /// </summary>
    protected override Vector3 DeckPlace(Configs.MapStroyCombatData group, int i) => new(group.posX[i], group.posY[i], group.posZ[i]);

    protected override MisTgtType TurretRule => MisTgtType.air;

    protected override void Mount(UnitWrap turret)
    {
        turret.unitAction.isHitRelation = true;
        turret.unitAction.isHpHidden = true;
        turret.unitAction.Tell();
    }
}

/// <summary>Here the hull is the target, and missiles do not see the turrets.</summary>
public sealed class WarShip2UnitAction : HullBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.WarShip2)
    {
        Size = new(17.6f, 36, 131.3f), Centre = new(0, 17, 2.3f), Gun = (new(0, 8.5f, 45.3f), new(0, 8.5f, 52.8f)),
    };

    const float DeckHeight = -8.2f;

    /// <summary>
    /// The group's posY is ignored: all turrets stand at DeckHeight, measured from the hull's
    /// origin.
    /// </summary>
    protected override Vector3 DeckPlace(Configs.MapStroyCombatData group, int i) => new(group.posX[i], DeckHeight, group.posZ[i]);

    protected override MisTgtType TurretRule => MisTgtType.cantLock;

    protected override void Mount(UnitWrap turret) => turret.Object.Tag = UnitsCreator.TagOf(camp);
}
