namespace Saltwing.Game;

/// <summary>Kinds of battle: story mission, tutorial, between players, survival.</summary>
public enum GameModes { Map_Ship = 310, Map_Guide = 311, Map_Pvp = 312, Map_Survival = 313, NULL = 999 }

public enum PvpModes { Normal = 1, StrongHold = 2 }

/// <summary>Each terrain is a scene of the same name; the number is its row in the table of maps.</summary>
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
