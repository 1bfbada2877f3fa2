/*
 * Gives names to the modes, terrains, camps, unit kinds and events that table rows refer to.
 * Stages store their mode and terrain by name, whereas rows for waves, units and events store
 * numbers.
 */
namespace Saltwing.Tables;

// Names for battles in the tables, which store them by name or by number, so neither may change.

public enum GameModes
{
    Map_Ship = 310,
    Map_Guide = 311,
    Map_Pvp = 312,
    Map_Survival = 313,
    NULL = 999,
}

public enum PvpModes
{
    Normal = 1,
    StrongHold = 2,
}

/// <summary>
/// The number is also the id of the terrain's row in Map: Rows.RankedMap, 105, is Map_Stronghold.
/// </summary>
public enum TerrainNames
{
    None = 0,
    Map_Islandday = 101,
    Map_Islandnight = 102,
    Map_Islanddusk = 103,
    Map_Islandcloudy = 104,
    Map_Stronghold = 105,
    Map_Plateau = 106,
    Map_Gobi = 107,
    Map_Gobi_Night = 108,
    Map_Coast = 109,
    Hangarage_02 = 1000,
}

/// <summary>
/// Unit rows are limited to 0 to 2, which leaves out NULL. Blue is the friendly side, whose losses
/// MapStroyData.Counts ignores.
/// </summary>
public enum Camps
{
    Blue = 0,
    Red = 1,
    Yellow = 2,
    NULL = 3,
}

public enum PlaneType
{
    Special = 0,
    Fighter = 1,
    Transport = 2,
    Scout = 3,
    InvisibleFighter = 4,
}

public enum UnitSpecificType
{
    Planes = 0,
    Player = 1,
    RobotPlanes = 2,
    AirDefenseGun = 3,
    AirDefenceMissile = 4,
    RadarUnit = 5,
    LockedTank = 6,
    Tank = 7,
    Building = 8,
    Submarine = 9,
    Ship = 10,
    Pilotless = 11,
    UAV = 12,
    LandMine = 13,
    Weakness = 14,
    Stronghold = 15,
    LaunchPad = 16,
    StrongholdPvp = 17,
    Lighthouse = 18,
    BossPlane = 19,
    Missile = 20,
    WarShip = 21,
    WarShip2 = 22,
    SpecialUAVIntercept = 23,
    Waymark = 24,
}

public enum PasStroyTriggerType
{
    None = 0,
    AiDestroy = 1,
    EnterRange = 2,
    HpPercentage = 3,
}

/// <summary>
/// Numbering starts at 1, so an eventType left at 0 falls outside the column's limits of 1 to 9.
/// </summary>
public enum PasStroyEventType
{
    CreatorAiUnit = 1,
    PlayStroy = 2,
    ChangeCamp = 3,
    SustainedCreator = 4,
    ChangeProperty = 5,
    RemoveEvent = 6,
    FixRouteMove = 7,
    UnitParalysis = 8,
    CantBeAtt = 9,
}
