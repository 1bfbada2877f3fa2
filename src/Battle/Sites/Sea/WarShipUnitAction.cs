/*
 * Supplies what sets this warship apart: a hull with a hidden lock rule, turrets that count as air
 * targets, and deck places used exactly as wanted.
 */
namespace Saltwing.Battle;

/// <summary>A warship whose hull missiles cannot lock on. It sinks when its turrets are destroyed.</summary>
public sealed class WarShipUnitAction : HullBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.WarShip)
    {
        Row = static grade => WarShipAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Sea,
        Template = static _ => BodyPaths.Ship + "frigate", LockRule = Locks.Hidden,
    };

    protected override ShipPlan Plan => ShipPlans.Frigate;

    protected override MisTgtType TurretRule => MisTgtType.air;

    protected override Vector3 DeckPlace(Vector3 wanted, in Mount nearest) => wanted;

    /// <summary>
    /// Tell comes after both flags, so that it does not run with their old values.
    /// </summary>
    protected override void Rig(UnitWrap turret)
    {
        turret.unitAction.isHitRelation = true;
        turret.unitAction.isHpHidden = true;
        turret.unitAction.Tell();
    }
}
