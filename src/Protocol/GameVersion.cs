namespace Saltwing.Protocol;

/// <summary>Version of everything that game and server must have in common. The server rejects games with another version.</summary>
public static class GameVersion
{
    /// <param name="rooms">version of the events in battles between players</param>
    /// <param name="tables">version of the table rows that both sides calculate with</param>
    public static int Of(int rooms, int tables) => unchecked((MessageCatalog.Version * 31 + rooms) * 31 + tables);
}
