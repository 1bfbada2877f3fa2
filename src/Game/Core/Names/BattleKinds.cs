/*
 * Lists the kinds that battle code tells apart: sides, units, planes, damage and weapons. Members
 * without a number count up from the one before, so inserting one shifts those after it.
 */
namespace Saltwing.Game;

/// <summary>
/// NULL comes last here, so an unset field reads as Blue; in PlayerType an unset field reads as
/// NULL.
/// </summary>
public enum Camps { Blue, Red, Yellow, NULL }

/// <summary>What a unit is to the local player.</summary>
public enum PlayerType { NULL, Enemy, Friend, ThirdParty }

public enum UnitType { PlayerPlane, RemotePlayerPlane, AIPlane, AIGround, AISea, Missile }

public enum UnitSpecificType
{
    Planes, Player, RobotPlanes, AirDefenseGun, AirDefenceMissile, RadarUnit, LockedTank, Tank, Building, Submarine,
    Ship, Pilotless, UAV, LandMine, Weakness, Stronghold, LaunchPad, StrongholdPvp, Lighthouse, BossPlane, Missile,
    WarShip, WarShip2, SpecialUAVIntercept,
}

public enum PlaneType { Special, Fighter, Transport, Scout, InvisibleFighter }

public enum DamageSource
{
    Unknown, Cannon, Missile, Bomb, Clear, Torpedo, Supplies, Crash, GroundCrash, SpecialUAV,
}

public enum InvisibleState { visible, invisible, invisibleBeAnti }

public enum WeaponType { Cannon, Missile, MissileGr, Plane, Skin, Null }

/// <summary>
/// Counting starts at 1, so Hover is 15 and an unset 0 matches no member.
/// </summary>
public enum SpecialWeaponType
{
    MulLockMis = 1, MulFireMis, RangeDmgMis, FlameMis, MisJaming, SpeCan, SpecialUAV, RocketShell, UpSpeedInvisible,
    AntiInvisibleMis, AntiInvisibleEquipment, ChainMis, OilEquipment, AddMissile, Hover,
}

public enum SuppliesType { Material = 1, FlashBomb = 2 }
