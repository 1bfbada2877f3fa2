/*
 * Adds its rails to the ordinary missiles when it is loaded and broadcasts the raised capacity; it
 * is passive.
 */
namespace Saltwing.Battle;

/// <summary>Extra rails for ordinary missiles.</summary>
public sealed class AddMisEquipmentBehaviour : SpecialWeaponBehaviourBase
{
    /// <summary>
    /// Integer division rounds the number carried down to an even one: a count of 5 gives 4.
    /// </summary>
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.AddMisEquipment), SpecialWeaponType.AddMissile)
    {
        Carried = static id => Extra(id) / 2 * 2,
    };

    public override bool IsPassive => true;

    protected override bool LoadSpecialData()
    {
        int extra = Extra(Mount.Id);
        if (extra == 0)
            return false;
        Plane.Arms.Missiles.Rails.AddRange(Rails);
        Messenger.BroadcastEvent(FightConst.MISSILE_CAPACITY, NormalMissiles.UsualCapacity + extra);
        return true;
    }

    /// <summary>
    /// An unknown id counts as 0, which makes loading fail.
    /// </summary>
    static int Extra(string id) => AddMisEquipmentMgr.Instance.GetById(id)?.count ?? 0;
}
