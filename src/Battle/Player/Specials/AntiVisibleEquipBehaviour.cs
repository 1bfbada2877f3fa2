namespace Saltwing.Battle;

/// <summary>Detects invisible planes. This only matters in battles between players, where the server applies it for the whole team.</summary>
public sealed class AntiVisibleEquipBehaviour : SpecialWeaponBehaviourBase
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.AntiInvisibleEquipment), SpecialWeaponType.AntiInvisibleEquipment)
    {
        Carried = static _ => 2,
    };

    public override bool IsPassive => true;

    protected override bool LoadSpecialData() => AntiInvisibleEquipMgr.Instance.GetById(Mount.Row.id) is not null;
}
