using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// Things that players get once a day: a sign-in, a free draw, a set of tasks, the reward of a card. Days that a player misses are saved for up to a week, so
/// nobody has to log in every day. Days that were paid for are never lost.
/// </summary>
public static class Daily
{
    static int Kept => parameterMagr.Instance.GetById(parameterMagr.DaysThatWait).value;

    /// <summary>Number of days that can be collected now. The first one is available at once.</summary>
    /// <param name="last">the last day that was paid for; free things have no last day</param>
    public static int Waiting(this Player player, string what, int last = int.MaxValue) =>
        Math.Clamp(Math.Min(World.Today, last) - Next(player, what) + 1, 0, last == int.MaxValue ? Kept : int.MaxValue);

    /// <summary>Collects the oldest day that waits. False when there is none.</summary>
    public static bool TakeDaily(this Player player, string what, int last = int.MaxValue)
    {
        int waiting = player.Waiting(what, last);
        if (waiting > 0)
            player.BeginDaily(what, Math.Min(World.Today, last) - waiting + 2);
        return waiting > 0;
    }

    /// <summary>Lets the player collect a thing once a day, from the given day on.</summary>
    public static void BeginDaily(this Player player, string what, int day) =>
        player.Data.Run($"INSERT INTO daily (player, what, next) VALUES ({player.Id}, {what}, {day}) ON CONFLICT DO UPDATE SET next = excluded.next");

    /// <summary>
    /// Lets the player collect a thing once a day from today on, unless that has begun already. So days that the player misses before collecting for the first
    /// time are saved, too.
    /// </summary>
    public static void OpenDaily(this Player player, string what) =>
        player.Data.Run($"INSERT OR IGNORE INTO daily (player, what, next) VALUES ({player.Id}, {what}, {World.Today})");

    /// <summary>Days since the stored day; 0 when none is stored.</summary>
    public static int DaysSince(this Player player, string what) => Math.Max(0, World.Today - Next(player, what));

    /// <summary>Seconds until midnight.</summary>
    public static int SecondsToTomorrow() => World.EndOf(World.Today) - World.Now;

    /// <summary>
    /// Number of days by which the server's clock was ahead when the stored day was written; 0 for a correct clock. A correct day is tomorrow at the latest.
    /// </summary>
    public static int DaysAhead(this Player player, string what) => Written(player, what) is var day && day > World.Today + 1 ? day - World.Today : 0;

    static int Next(Player player, string what) => Written(player, what) is var day and > 0 && day <= World.Today + 1 ? day : World.Today;

    static int Written(Player player, string what) =>
        (int)player.Data.One<long>($"SELECT next FROM daily WHERE player = {player.Id} AND what = {what}");
}
