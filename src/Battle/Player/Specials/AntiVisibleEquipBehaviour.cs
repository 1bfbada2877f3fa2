namespace Saltwing.Battle;

/// <summary>Sees what hides: enemies that have made themselves unseen can be locked all the same.</summary>
public sealed class AntiVisibleEquipBehaviour : SpecialWeaponBehaviourBase
{
    public static readonly SpecialWeaponKind Kind = new(SpecialWeaponType.AntiInvisibleEquipment) { Carried = static _ => 2 };

    public override bool IsPassive => true;

    protected override bool LoadSpecialData()
    {
        if (AntiInvisibleEquipMgr.Instance.GetById(Mount.Row.id) is null)
            return false;
        this.Listen<UnitChanged>(change =>
        {
            if (change.Unit.invisibleState == InvisibleState.invisible && change.Unit.playerType != PlayerType.Friend && change.Unit != Plane)
                change.Unit.Invisible(InvisibleState.invisibleBeAnti);
        });
        return true;
    }
}
