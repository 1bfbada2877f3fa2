namespace Saltwing.Battle;

/// <summary>The arms of the player's plane besides its cannon: the ordinary missiles and up to two special weapons. It owns
/// which of them is in hand.</summary>
public sealed class PlaneArms : Component
{
    public const int None = -1, Slots = 2;

    readonly SpecialWeaponBehaviourBase?[] slots = new SpecialWeaponBehaviourBase?[Slots];

    public NormalMissiles Missiles { get; private set; } = null!;

    /// <summary>The special weapon in hand, by its number in the tables.</summary>
    public int currentSpecialId { get; private set; } = None;

    public Arm InHand { get; private set; } = null!;

    /// <param name="slot">1 or 2; an empty one has nothing</param>
    public SpecialWeaponBehaviourBase? Special(int slot) => slots[slot - 1];

    public void Init(MyPlaneBehaviour plane, PlayerConfigure loadout)
    {
        Missiles = Object.Add<NormalMissiles>();
        Missiles.Init(plane);
        InHand = Missiles;
        int[] ids = [loadout.SpecialWeapon0, loadout.SpecialWeapon1];
        for (int i = 0; i < slots.Length; i++)
            slots[i] = ids[i] > 0 ? SpecialWeapons.Mount(plane, ids[i], i + 1) : null;
        this.Listen(FightConst.MISSILE_FIRE, () => InHand.DoAction());
        this.Listen<int>(FightConst.SPECIAL_WEAPON_SWITCH, OnSpecialWeaponSwitch);
        this.Listen(FightConst.MISSILE_SWITCH_NORMAL, OnSwitchNormalMissile);
    }

    void OnSpecialWeaponSwitch(int id)
    {
        if (Array.Find(slots, slot => slot?.specialData.id == id) is { } special && special.UIBtnClick())
            Take(special, id);
    }

    void OnSwitchNormalMissile() => Take(Missiles, None);

    void Take(Arm arm, int id)
    {
        InHand.SwitchOut();
        (InHand, currentSpecialId) = (arm, id);
        arm.SwitchIn();
    }
}
