/*
 * Changes the values of the plane's cannon once, when the pods are mounted, and has no action of
 * its own.
 */
namespace Saltwing.Battle;

/// <summary>Two gun pods that fire together with the cannon. The cannon overheats sooner with them.</summary>
public sealed class SpecialCanBehaviour : SpecialWeaponBehaviourBase
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.SpecialCanAttr), SpecialWeaponType.SpeCan) { Carried = static _ => 2 };

    public override bool IsPassive => true;

    protected override bool LoadSpecialData()
    {
        if (SpecialCanAttrMgr.Instance.GetById(Mount.Id) is not { } row)
            return false;
        CannAttribute gun = Plane.cannonProperty;
        (gun.specialLoaded, gun.specialCanId, gun.specialDamage) = (true, row.id, gun.baseDamage * row.damageFactor);
        // Both changes work on the current values, so loading twice would apply them twice. A
        // durarion of 10 with a durationCut of 0.2 becomes 8; a cd of 4 with a cdAdd of 0.25
        // becomes 5.
        gun.durarion -= gun.durarion * row.durationCut;
        gun.cd += gun.cd * row.cdAdd;
        (Plane.specialGunA, Plane.specialGunB) = (Mount.Left, Mount.Right);
        return true;
    }
}
