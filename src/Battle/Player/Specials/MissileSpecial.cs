namespace Saltwing.Battle;

/// <summary>A special weapon that the missile button fires while it is in hand, with missiles and a locker of its own.</summary>
public abstract class MissileSpecial : SpecialWeaponBehaviourBase
{
    static readonly List<MisLockTgtBehaviour> nobody = [];

    protected abstract MisAttribute Missile { get; }

    /// <summary>Empty while nothing is locked.</summary>
    protected List<MisLockTgtBehaviour> Locked => Plane.targetLockerManager.GetAirTargets() ?? nobody;

    public override bool Helps(bool chased, bool prey) => prey && Magazine.Ready > 0;

    public override bool UIBtnClick() => true;

    public override void SwitchIn() => Plane.targetLockerManager.SwitchToSpecialAirTargetLocker(Missile.id);

    /// <param name="target">none: straight ahead</param>
    protected void Launch(SceneObject rail, SceneObject? target) =>
        Plane.MissileFire_Base(target.Exists() ? target : null, rail, Plane.speedCtrl.playerSpeed, Missile);
}
