using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// What comes once a day: a sign-in, a free draw, a set of tasks, the pay of a card. Days on which a player was away wait for him, up to a week,
/// so he need not come each day. What was paid for waits whole.
/// </summary>
public static class Daily
{
    static int Kept => parameterMagr.Instance.GetById(parameterMagr.DaysThatWait).value;

    /// <summary>How many wait now. The first is there at once.</summary>
    /// <param name="last">of the days that were paid for; all others never end</param>
    public static int Waiting(this Player player, string what, int last = int.MaxValue) =>
        Math.Clamp(Math.Min(World.Today, last) - Next(player, what) + 1, 0, last == int.MaxValue ? Kept : int.MaxValue);

    /// <summary>Takes the oldest that waits.</summary>
    public static bool TakeDaily(this Player player, string what, int last = int.MaxValue)
    {
        int waiting = player.Waiting(what, last);
        if (waiting > 0)
            player.BeginDaily(what, Math.Min(World.Today, last) - waiting + 2);
        return waiting > 0;
    }

    /// <summary>From this day on there is one a day.</summary>
    public static void BeginDaily(this Player player, string what, int day) =>
        player.Data.Run($"INSERT INTO daily (player, what, next) VALUES ({player.Id}, {what}, {day}) ON CONFLICT DO UPDATE SET next = excluded.next");

    /// <summary>As soon as there is one a day for this player: days that he misses before he takes his first one wait, too.</summary>
    public static void OpenDaily(this Player player, string what) =>
        player.Data.Run($"INSERT OR IGNORE INTO daily (player, what, next) VALUES ({player.Id}, {what}, {World.Today})");

    /// <summary>Since the day that was written last; 0 when none was.</summary>
    public static int DaysSince(this Player player, string what) => Math.Max(0, World.Today - Next(player, what));

    /// <summary>Until midnight.</summary>
    public static int SecondsToTomorrow() => World.EndOf(World.Today) - World.Now;

    /// <summary>Nothing can be due later than tomorrow. If it is, the server's clock was ahead when it was written: by so many days.</summary>
    public static int DaysAhead(this Player player, string what) => Written(player, what) is var day && day > World.Today + 1 ? day - World.Today : 0;

    static int Next(Player player, string what) => Written(player, what) is var day and > 0 && day <= World.Today + 1 ? day : World.Today;

    static int Written(Player player, string what) =>
        (int)player.Data.One<long>($"SELECT next FROM daily WHERE player = {player.Id} AND what = {what}");
}
