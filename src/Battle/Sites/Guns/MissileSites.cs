/*
 * Launches guided missiles at intervals drawn from the attribute table. The base class picks and
 * aims at a target, then calls Fight, which launches through Missile once the waiting time is
 * over. The derived classes differ in which target they accept or prefer and in how they are
 * destroyed. SetGrade must run before the first Step, because Range reads the row it loads.
 */
namespace Saltwing.Battle;

/// <summary>Base of the ground units that launch missiles.</summary>
public abstract class LauncherBehaviour : TurretBehaviour
{
    Configs.AAMissileAttrData row = null!;
    /// <summary>
    /// Starts at 0, so the first launch does not wait for an interval.
    /// </summary>
    double nextLaunch;

    protected override float Range => row.range;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = AAMissileAttrMgr.Instance.GetMissileAttr(value);
        SetHp(row.hp);
        missilePropertyToAir = MissileOf(row);
    }

    public override void Missile()
    {
        // a plane may have become invisible since it was chosen
        if (target.Exists() && target.Get<UnitWrap>()?.targetManager is not { targetType: MisTgtType.invisible })
            LaunchMissile(target, sight.muzzleTrans.Position);
    }

    protected override void Fight(SceneObject enemy)
    {
        if (Clock.Time < nextLaunch)
            return;
        Missile();
        // The wait begins even if Missile held back because the target was invisible. With an
        // interval of 4 drawn at time 10, the next attempt comes at 14.
        nextLaunch = Clock.Time + AAMissileAttrMgr.Instance.RandomFireInterval(row);
    }
}

/// <summary>A missile site, which attacks the first plane that it sees.</summary>
public sealed class AirDefenseMissileBehaviour : LauncherBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.AirDefenceMissile)
    {
        Row = static grade => AAMissileAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Land,
        Size = new(13, 6, 13), Centre = new(0, 2.7f, 0), Gun = (new(0, 2.2f, 0), new(0, 3.1f, 4)), LockRule = Locks.AsOrdered,
    };

    /// <summary>
    /// Invisible planes are skipped during the search already, so that the site, which takes the
    /// first match, does not settle on one it cannot fire at.
    /// </summary>
    protected override bool Accepts(UnitWrap unit) => base.Accepts(unit) && unit.targetManager is not { targetType: MisTgtType.invisible };

    protected override void DestroySelf() => BlowUp(SoundKey.DeathAAMissile);
}

/// <summary>A missile tank, which attacks the nearest plane.</summary>
public sealed class TankUnitAction : LauncherBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIGround, UnitSpecificType.Tank)
    {
        Row = static grade => AAMissileAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Land,
        Size = new(6, 7, 14), Centre = new(0, 3, 0), Gun = (new(0, 4.4f, -2.6f), new(0, 5.3f, 1.4f)),
    };

    protected override bool TakesNearest => true;

    public override bool Explodes => false;

    /// <summary>Leaves the wreck, which burns for a while.</summary>
    protected override void DestroySelf()
    {
        // The sound is told at once, while the object goes only after the delay given to Destroy.
        Messenger.Tell(new Heard(SoundKey.DeathTank, Object.Position));
        Object.Destroy(WreckSeconds);
    }
}
