namespace Saltwing.Battle;

/// <summary>A robot that takes the place of a player: has the same records and a shield. Unlike other AI planes, it does not send
/// <see cref="Constant.AICannonFire"/> and <see cref="Constant.AIMissileFire"/>.</summary>
public sealed class RobotPlaneBehaviour : AIPlaneBehaviour
{
    public static new readonly UnitKind Kind = new(UnitType.AIPlane, UnitSpecificType.RobotPlanes)
    {
        Factory = new AIRobotFactory(), Row = static grade => AiPlaneAttrMgr.Instance.tableData.Find(grade),
    };

    public override void Cannon() => FireBullet(Object);

    public override void Missile() => Launch();

    protected override UnitAttribute NewRecord() => new PlaneAttribute();
}
