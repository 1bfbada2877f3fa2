namespace Saltwing.Protocol;

/// <summary>What game and server must have in common, as one number that follows its sources. Games of another one are not let in.</summary>
public static class GameVersion
{
    /// <param name="rooms">that of the events in battles between people</param>
    /// <param name="tables">that of the rows by which both sides reckon</param>
    public static int Of(int rooms, int tables) => unchecked((MessageCatalog.Version * 31 + rooms) * 31 + tables);
}
