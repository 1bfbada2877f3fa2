/*
 * Supplies what sets this warship apart: its table row, its body and plan, and turrets whose
 * cantLock rule keeps SiteFactory from listing them as targets.
 */
namespace Saltwing.Battle;

/// <summary>A warship whose hull is the target. Missiles cannot lock on its turrets.</summary>
public sealed class WarShip2UnitAction : HullBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.WarShip2)
    {
        Row = static grade => WarShipAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Sea,
        Template = static _ => BodyPaths.Ship + "warship",
    };

    protected override ShipPlan Plan => ShipPlans.Warship;

    protected override MisTgtType TurretRule => MisTgtType.cantLock;

    /// <summary>
    /// Only the height comes from the nearest mount; X and Z stay as wanted.
    /// </summary>
    protected override Vector3 DeckPlace(Vector3 wanted, in Mount nearest) => wanted with { Y = nearest.Y };

    protected override void Rig(UnitWrap turret) => turret.Object.Tag = UnitsCreator.TagOf(camp);
}
