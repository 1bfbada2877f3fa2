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
        this.Listen(FightConst.MISSILE_FIRE, OnMissileFire);
        this.Listen(FightConst.SPECIAL_WEAPON_SWITCH, OnSpecialWeaponSwitch);
        this.Listen(FightConst.MISSILE_SWITCH_NORMAL, OnSwitchNormalMissile);
    }

    /// <summary>What a pilot who knows his arms would press now, for programs that fly: a slot, 0 for the ordinary missiles, or <see
    /// cref="None"/>.</summary>
    /// <param name="chased">a missile comes for the plane</param>
    /// <param name="prey">an enemy is before the nose, and in reach</param>
    public int Wanted(bool chased, bool prey)
    {
        for (int slot = 1; slot <= Slots; slot++)
        {
            if (Special(slot) is { } special && special != InHand && special.Helps(chased, prey))
                return slot;
        }
        // what flies straight is no use against an enemy who has slipped out of the aim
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
