/*
 * Fires single bullets in bursts at the target that the base class has found and aimed at.
 * SetGrade loads the table row on which range, shot speed and rhythm depend, so it must run before
 * the first Step.
 */
namespace Saltwing.Battle;

/// <summary>An anti-aircraft gun: bursts with pauses between them, aimed ahead of its target.</summary>
public sealed class AirDefenseGunBehaviour : TurretBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.AirDefenseGun)
    {
        Row = static grade => AAGunAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Land,
        Size = new(11, 5.5f, 11), Centre = new(0, 2.5f, 0), Gun = (new(0, 2.2f, 0), new(0, 2.2f, 6.2f)), LockRule = Locks.AsOrdered,
    };

    /// <summary>
    /// The cycle begins with no time left, so its first step switches into a pause; a new target is
    /// not shot at in the very first frame.
    /// </summary>
    readonly BurstCycle cycle = new(startsWithPause: true);
    Configs.AAGunAttrData row = null!;

    protected override float Range => row.fireRange;

    protected override float ShotSpeed => row.speed;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = AAGunAttrMgr.Instance.GetGunAttr(value);
        SetHp(row.hp);
        cannonProperty = new CannAttribute
        {
            id = WeaponAttrMgr.FreeCannon,
            baseDamage = row.damage,
            fireRange = row.fireRange,
            speed = row.speed,
            bulletSize = row.size,
        };
    }

    public override void Cannon() => FireBullet(sight.muzzleTrans);

    protected override void Fight(SceneObject enemy)
    {
        // Step must run each frame, since it also counts down the burst and the pause.
        if (cycle.Step(this, row.burstTime, row.pauseMin, row.pauseMax, row.fireRate))
            Cannon();
    }

    protected override void DestroySelf() => BlowUp(SoundKey.DeathAAGun);
}
