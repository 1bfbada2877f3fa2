namespace Saltwing.Battle;

/// <summary>The weapons of the player's plane besides its cannon: the ordinary missiles and up to two special weapons. Keeps track of the selected
/// one.</summary>
public sealed class PlaneArms : Component
{
    public const int None = -1, Slots = 2;

    readonly SpecialWeaponBehaviourBase?[] slots = new SpecialWeaponBehaviourBase?[Slots];

    public NormalMissiles Missiles { get; private set; } = null!;

    /// <summary>Table id of the selected special weapon, or <see cref="None"/>.</summary>
    public int currentSpecialId { get; private set; } = None;

    public Arm InHand { get; private set; } = null!;

    /// <param name="slot">1 or 2; the result is null for an empty slot</param>
    public SpecialWeaponBehaviourBase? Special(int slot) => slots[slot - 1];

    public void Init(MyPlaneBehaviour plane, PlayerConfigure loadout)
    {
        Missiles = Object.Add<NormalMissiles>();
        Missiles.Init(plane);
        InHand = Missiles;
        int[] ids = [loadout.SpecialWeapon0, loadout.SpecialWeapon1];
        for (int i = 0; i < slots.Length; i++)
            slots[i] = ids[i] > 0 ? SpecialWeapons.Mount(plane, ids[i], i + 1) : null;
        this.Listen(FightConst.MISSILE_FIRE, OnMissileFire);
        this.Listen(FightConst.SPECIAL_WEAPON_SWITCH, OnSpecialWeaponSwitch);
        this.Listen(FightConst.MISSILE_SWITCH_NORMAL, OnSwitchNormalMissile);
    }

    /// <summary>The weapon that an experienced player would select now, for programs that fly the plane: a slot, 0 for the ordinary missiles, or
    /// <see cref="None"/> for no change.</summary>
    /// <param name="chased">whether a missile chases the plane</param>
    /// <param name="prey">whether an enemy is ahead and in range</param>
    public int Wanted(bool chased, bool prey)
    {
        for (int slot = 1; slot <= Slots; slot++)
        {
            if (Special(slot) is { } special && special != InHand && special.Helps(chased, prey))
                return slot;
        }
        // a weapon that fires straight ahead is of no use when no enemy is ahead
        return InHand != Missiles && (InHand.Magazine.Ready == 0 || !InHand.NeedsLock && !prey) ? 0 : None;
    }

    void OnMissileFire() => InHand.DoAction();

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
