namespace Saltwing.Server;

/// <summary>Records every gain and expense, so that the owner of a server can find and correct mistakes.</summary>
public static class Ledger
{
    const int DaysKept = 90, Day = 86400;

    public static void Note(this Player player, int item, long change)
    {
        if (change != 0)
            player.Data.Run($"INSERT INTO ledger (at, player, item, change, reason) VALUES ({World.Now}, {player.Id}, {item}, {change}, {player.World.Asked})");
    }

    /// <summary>Deletes old entries. They are in the order of their time, so the search ends at the first one that is kept.</summary>
    public static void Tidy(Database data)
    {
        data.Run($"DELETE FROM ledger WHERE id < (SELECT id FROM ledger WHERE at >= {World.Now - DaysKept * Day} ORDER BY id LIMIT 1)");
        data.Commit();
    }
}
