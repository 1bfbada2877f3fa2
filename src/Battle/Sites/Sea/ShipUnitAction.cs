/*
 * Gives an unarmed ship a cruising speed and a second speed for the time after a hit. SetGrade
 * copies both from the table row, Damage stores when the slowdown ends, and Speed compares that
 * moment with the clock at each call, so no step has to restore the cruising speed.
 */
namespace Saltwing.Battle;

/// <summary>An unarmed ship. A hit slows it down for a while. The component that moves the ship reads its speed.</summary>
public sealed class ShipUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.Ship)
    {
        Row = static grade => ShipAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Sea,
        Template = static grade => BodyPaths.Ship + ShipAttrMgr.Instance.GetShipAttr(grade).model,
    };

    const float SlowSeconds = 3f;

    double slowUntil;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        Configs.ShipAttrData row = ShipAttrMgr.Instance.GetShipAttr(value);
        SetHp(row.hp);
        (unitProperty.MaxSpeed, unitProperty.MinSpeed) = (row.cruiseSpeed, row.hitSpeed);
    }

    protected override float StandsFor => 1f;

    public override float Speed() => Clock.Time < slowUntil ? unitProperty.MinSpeed : unitProperty.MaxSpeed;

    public override void Damage(string attacker, float amount, DamageSource source, bool fromPlayer)
    {
        if (unitProperty.Hp <= 0f)
            return;
        // A further hit restarts the three seconds and does not add to them: hits at 10 and 12
        // slow the ship until 15.
        slowUntil = Clock.Time + SlowSeconds;
        base.Damage(attacker, amount, source, fromPlayer);
    }
}
