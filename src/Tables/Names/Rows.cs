namespace Saltwing.Tables;

/// <summary>Ids of table rows that the code refers to. They are used by the game, the server and the checks of the content build.</summary>
public static class Rows
{
    // item
    public const int Diamonds = 1, Gold = 2, Silicon = 5;
    public static readonly int[] FlightNotes = [101, 102, 103];

    // PlaneCode, PlaneSkin: owned by every player from the start
    public const int FirstPlane = 1012, FirstPaint = 6001203;
    public static readonly string FirstPlaneCode = $"{FirstPlane}";

    /// <summary>The plane lent to the player in mission 4.</summary>
    public const string Pelican = "1099";

    // SpecialWeapon
    public const int Flares = 5000001;

    // Gamestage
    public const int FlightSchool = 10000, FirstStage = 10001;

    /// <summary>Number of the last mission, as in the column missionIndex.</summary>
    public const int LastMission = 20;

    // Survivalmode
    public const int Survival = 10001;

    // Mode, and the map for each when the player does not choose one
    public const int Duel = 10001, FreeFight = 10002, Ranked = 10004, SixAgainstSix = 10005, TenAgainstTen = 10006;
    public const int FirstMap = 101, RankedMap = 105;

    // Pay and Activity: the monthly cards
    public const int PatrolCard = 101, WorkshopCard = 102;

    /// <summary>Id of a monthly card in the tables item and ShopGoods.</summary>
    public static int GoodsOfCard(int card) => card - PatrolCard + 41;
}
