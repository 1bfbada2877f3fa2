namespace Saltwing.Battle;

/// <summary>Whatever stands on the ground and launches missiles.</summary>
public abstract class LauncherBehaviour : TurretBehaviour
{
    const float WreckSeconds = 3f;

    Configs.AAMissileAttrData row = null!;
    double nextLaunch;

    protected override float Range => row.range;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = AAMissileAttrMgr.GetInst().GetMissileAttr(value);
        SetHp(row.hp);
        missilePropertyToAir = MissileOf(row);
        Reload();
    }

    public override void Missile()
    {
        // a plane may have become invisible since it was chosen
        if (target.Exists() && target.Get<UnitWrap>()?.targetManager is not { targetType: MisTgtType.invisible })
            LaunchMissile(target);
    }

    protected override void Fight(SceneObject enemy)
    {
        if (Clock.Time < nextLaunch)
            return;
        Missile();
        Reload();
    }

    protected override void Leave() => BlowUp(SoundKey.DeathAAMissile, WreckSeconds);

    void Reload() => nextLaunch = Clock.Time + AAMissileAttrMgr.GetInst().RandomFireInterval(row);
}

/// <summary>A missile site takes the first plane it sees.</summary>
public sealed class AirDefenseMissileBehaviour : LauncherBehaviour
{
    protected override bool Accepts(UnitWrap unit) => base.Accepts(unit) && unit.targetManager is not { targetType: MisTgtType.invisible };
}

/// <summary>A missile tank takes the nearest.</summary>
public sealed class TankUnitAction : LauncherBehaviour
{
    protected override bool TakesNearest => true;
}
