namespace Saltwing.Battle;

/// <summary>Base of the special weapons with their own missiles and target lock. The missile button fires them while they are selected.</summary>
public abstract class MissileSpecial : SpecialWeaponBehaviourBase
{
    static readonly List<MisLockTgtBehaviour> nobody = [];

    protected abstract MisAttribute Missile { get; }

    /// <summary>The locked targets; empty if there are none.</summary>
    protected List<MisLockTgtBehaviour> Locked => Plane.targetLockerManager.GetAirTargets() ?? nobody;

    public override bool Helps(bool chased, bool prey) => prey && Magazine.Ready > 0;

    public override bool UIBtnClick() => true;

    public override void SwitchIn() => Plane.targetLockerManager.SwitchToSpecialAirTargetLocker(Missile.id);

    /// <param name="target">null fires straight ahead</param>
    protected void Launch(SceneObject rail, SceneObject? target) =>
        Plane.MissileFire_Base(target.Exists() ? target : null, rail, Plane.speedCtrl.playerSpeed, Missile);
}
