/*
 * Copies the table row of a grade into the flight, cannon and missile records of a plane, and
 * derives speed limits and intervals on the way. Apply writes into records that must exist
 * already, as they do after AIPlaneBehaviour.Init.
 */
namespace Saltwing.Battle;

/// <summary>Fills the records of an AI plane from the row of its grade.</summary>
static class AIPlaneValues
{
    const float TopShare = 2f, SlowestShare = 0.6f, MissileSeconds = 8f;

    public static void Apply(PlaneBehaviour plane, Configs.AiPlaneAttrData row)
    {
        ApplyUnitAttr(plane.unitProperty, row);
        ApplyCannonAttr(plane.cannonProperty, row);
        ApplyMissileAttr(plane.missilePropertyToAir, row);
    }

    static void ApplyUnitAttr(UnitAttribute unit, Configs.AiPlaneAttrData row)
    {
        unit.RotateSpeed = row.turnSpeed;
        unit.MaxHp = row.hp;
        unit.Hp = row.hp;
        // A row speed of 200 gives a top speed of 400, a normal and starting speed of 200 and a
        // lowest speed of 120.
        unit.MaxSpeed = row.speed * TopShare;
        unit.NormalSpeed = unit.CurSpeed = row.speed;
        unit.MinSpeed = row.speed * SlowestShare;
    }

    static void ApplyCannonAttr(CannAttribute gun, Configs.AiPlaneAttrData row)
    {
        gun.id = row.cannonId;
        gun.speed = row.bulletSpeed;
        gun.bulletSize = row.bulletSize;
        gun.durarion = row.cannonBurst;
        gun.baseDamage = row.cannonDamage;
        gun.fireRange = row.cannonRange;
        // The row holds a rate, the record an interval: a rate of 5 becomes 0.2. A rate of 0 gives
        // infinity, not an exception.
        gun.frequency = 1f / row.cannonRate;
    }

    static void ApplyMissileAttr(MisAttribute missile, Configs.AiPlaneAttrData row)
    {
        missile.id = row.missileId;
        missile.misSize = row.missileSize;
        missile.speed = row.missileSpeed;
        missile.acc = row.missileAcc;
        missile.limitAngle = row.missileLimitAngle;
        missile.lockRange = row.lockRange;
        missile.rotAnglePerSec = row.missileTurnSpeed;
        missile.baseDamage = row.missileDamage;
        missile.lockDuration = 1f / row.lockSpeed;
        missile.cd = 1f / row.missileRate;
        missile.survivalTime = MissileSeconds;
    }
}
