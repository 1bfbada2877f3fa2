/*
 * Declares two typed events; TorpedoManager sends MISSILE_INCOMING with its squared distance while
 * it pursues the player.
 */
namespace Saltwing.Battle;

// Events that carry weapons.

public static partial class FightConst
{
    public static readonly Event<MisIncomingWarning> MISSILE_INCOMING = new(nameof(MISSILE_INCOMING));
}

public static partial class Constant
{
    public static readonly Event<MisBehaviorWrap, PlayerType> MSG_RadarMap_Missile = new("RadarMap_Missile");
}
