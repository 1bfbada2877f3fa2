/*
 * Closed sets of values that battle rules branch on, as when Truce discounts shooters' strikes on
 * a PlayerPlane.
 */
namespace Saltwing.Battle;

/// <summary>Relation of a unit to the local player.</summary>
public enum PlayerType { NULL, Enemy, Friend, ThirdParty }

public enum UnitType { PlayerPlane, RemotePlayerPlane, AIPlane, AIGround, AISea, Missile }

public enum DamageSource
{
    Unknown, Cannon, Missile, Bomb, Clear, Torpedo, Supplies, Crash, GroundCrash, SpecialUAV,
}

public enum InvisibleState { visible, invisible, invisibleBeAnti }

/// <summary>
/// Values start at 1, so a default of 0 names no supply.
/// </summary>
public enum SuppliesType { Material = 1, FlashBomb = 2 }
