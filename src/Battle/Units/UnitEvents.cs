namespace Saltwing.Battle;

// Events that carry units.

public static partial class FightConst
{
    public static readonly Event<UnitWrap, PlayerType> UNIT_ADDED = new(nameof(UNIT_ADDED));
    public static readonly Event<UnitWrap> UNIT_DEAD = new(nameof(UNIT_DEAD));
    public static readonly Event<MisLockTgtBehaviour> LOCK_TARGET_REMOVED = new(nameof(LOCK_TARGET_REMOVED));
}

public static partial class Constant
{
    public static readonly Event<UnitWrap> UNIT_HP_DAMAGED = new("AIApplyDamage");
    // suicide, killer, victim, streak, end kill, last attack, false
    public static readonly Event<bool, PlayerConfigure, PlayerConfigure, int, bool, bool, bool> FightKillInfo = new(nameof(FightKillInfo));
}
