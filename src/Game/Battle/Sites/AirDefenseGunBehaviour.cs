/*
 * Runs a gun whose figures all come from one table row, chosen by its grade. SetGrade must come
 * first, because range, shot speed and firing read that row. Fight then alternates between pause
 * and burst, and during a burst it fires through Cannon.
 */
namespace Saltwing.Game;

/// <summary>An anti-aircraft gun: bursts with pauses between them, aimed ahead of its target.</summary>
public sealed class AirDefenseGunBehaviour : TurretBehaviour
{
    const float WreckSeconds = 3f;

    Configs.AAGunAttrData row = null!;
    float wait;
    double lastShot;
    bool pausing = true;

    protected override float Range => row.fireRange;

    protected override float ShotSpeed => row.speed;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = AAGunAttrMgr.GetInst().GetGunAttr(value);
        SetHp(row.hp);
        cannonProperty = new CannAttribute
        {
            id = WeaponAttrMgr.FreeCannon,
            baseDamage = row.damage,
            fireRange = row.fireRange,
            speed = row.speed,
            bulletSize = row.size,
        };
        // The gun starts in a pause, so this is the length of its first one. As it is random, guns
        // of one grade need not fire in step.
        wait = World.Chance.Range(row.pauseMin, row.pauseMax);
    }

    public override void Cannon() => FireBullet(cannonProperty, Object, sight.muzzleTrans, true, false, false);

    protected override void Fight(SceneObject enemy)
    {
        wait -= Clock.Delta;
        if (wait <= 0f)
        {
            pausing = !pausing;
            // Pauses have a random length, bursts a fixed one.
            wait = pausing ? World.Chance.Range(row.pauseMin, row.pauseMax) : row.burstTime;
        }
        // With a fireRate of 4, a shot has to wait 0.25 s after the last. One call fires at most
        // one shot.
        if (pausing || Clock.Time < lastShot + 1f / row.fireRate)
            return;
        lastShot = Clock.Time;
        Cannon();
    }

    protected override void Leave()
    {
        BurstMgr.inst.M_E_Long(Object.Position);
        Object.Destroy(WreckSeconds);
    }
}
