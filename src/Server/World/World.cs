using System.Diagnostics;
using Saltwing.Protocol;
using Saltwing.Rooms;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>The state that all requests share. Only the game thread may use it; other threads queue their work in <see cref="Line"/>.</summary>
/// <param name="tables">the tables in every language</param>
public sealed class World(Database data, IReadOnlyDictionary<Language, TableSet> tables, bool developer)
{
    /// <summary>Seconds for which a failed write is reported to the games.</summary>
    const int SecondsOfFailure = 12;

    /// <summary>
    /// Seconds by which the clock of this thread's server was set forward. It is separate for each thread, because tests run several servers at once.
    /// </summary>
    [ThreadStatic] static int ahead;

    int day = Today, gained = Gained;

    /// <summary>Version of the server and its content. Games of another version are not let in.</summary>
    public int Version { get; } = GameVersion.Of(RoomVersion.Number, tables[Language.enUS].Version);

    /// <summary>Date of the last change to this server. A game of another version uses it to tell the player which of the two is older.</summary>
    public long Date { get; } = tables[Language.enUS].Date;

    public Database Data => data;
    public Outbox Outbox { get; } = new();
    public Tickets Tickets { get; } = new();
    public Newcomers Newcomers { get; } = new(data);

    /// <summary>Time at which the server last heard from each player who is away, since its start. Connections that broke before the player's game had caught
    /// up do not count.</summary>
    public Dictionary<int, int> LastSeen { get; } = [];

    /// <summary>Players who are logged in, by account id.</summary>
    public Dictionary<int, Player> Online { get; } = [];

    /// <summary>Queue for work that other threads have for the game thread.</summary>
    public Line Line { get; } = new();

    /// <summary>Runs the multiplayer battles.</summary>
    public RoomService Rooms { get; internal set; } = null!;

    /// <summary>All modules in the order of their names, so that players always get their messages in the same order.</summary>
    public IReadOnlyList<Module> Modules { get; } =
    [
        .. typeof(Module).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Module)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal).Select(type => (Module)Activator.CreateInstance(type)!),
    ];

    /// <summary>Allows requests for any amount of gold and items. Never for a server on which others play.</summary>
    public bool IsDeveloper => developer;

    /// <summary>The shop for real money; null on nearly every server.</summary>
    public Store? Store { get; init; }

    /// <summary>Counts battles however short they were, and shortens multiplayer battles.</summary>
    public bool InHaste { get; init; }

    /// <summary>Random numbers for draws, wheels and maps. Tests can set a known sequence.</summary>
    public Random Luck { get; set; } = Random.Shared;

    /// <summary>Seconds since 1970 on the server's clock. All code that depends on time uses this property.</summary>
    public static int Now => (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds() + ahead;

    /// <summary>Number of the current day in local time, counted without gaps.</summary>
    public static int Today => DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeSeconds(Now).LocalDateTime).DayNumber;

    /// <summary>End of a day, in seconds since 1970.</summary>
    public static int EndOf(int day) =>
        (int)new DateTimeOffset(DateOnly.FromDayNumber(day + 1).ToDateTime(TimeOnly.MinValue, DateTimeKind.Local)).ToUnixTimeSeconds();

    /// <summary>Difference between the clock and the time that has really passed. It only changes when the clock is set or the machine sleeps.</summary>
    static int Gained => Now - (int)Stopwatch.GetElapsedTime(0).TotalSeconds;

    /// <summary>Sets the clock of this server forward, so that a journey (a scripted test run) need not wait for the next day.</summary>
    public void Skip(TimeSpan time)
    {
        ahead += (int)time.TotalSeconds;
        WatchCalendar();
    }

    /// <summary>Selects the tables for the following texts: those in the language of the player's game, or in the default language for null.</summary>
    public void SpeakTo(Player? player) => TableSet.Use(tables[player?.Language ?? Language.enUS]);

    /// <summary>Shows a text once in every lobby. Players in a battle see it when they return.</summary>
    public void Announce(string text)
    {
        foreach (Player player in Online.Values.Where(player => player.HasRole))
        {
            var notice = new qxmsg.MSG_QX_GAME_DB_NOTICE_R { nSvrTimer = Now };
            notice.ltData.Add(new() { strNick = text, nNum = 1 });
            player.Send(notice);
        }
    }

    /// <summary>Tells modules and players about a new day, and about a clock that was set, because all waiting times have changed.</summary>
    public void WatchCalendar()
    {
        const int Unnoticed = 4;
        if (day == Today && Math.Abs(Gained - gained) <= Unnoticed)
            return;
        (day, gained) = (Today, Gained);
        foreach (Player player in Online.Values.Where(player => player.HasRole))
            Line.Add(() =>
            {
                SpeakTo(player);
                Welcome.SendClock(player);
                foreach (Module module in Modules)
                    module.NewDay(player);
            });
    }

    /// <summary>The player with this id, logged in or away. Things that are given to a player who is away are there at the next login.</summary>
    public Player Player(int id) => Online.GetValueOrDefault(id) ?? new Player(this, null, id);

    /// <summary>True when the database has rolled back all requests since the last commit, not only the current one.</summary>
    public bool HasLost { get; private set; }

    /// <summary>Time since the last failed write; null when none has failed.</summary>
    public Stopwatch? DiskFailed { get; set; }

    /// <summary>Whether games are told that the disk is full. A game that waits for it retries within this time, which fails again and extends it.</summary>
    public bool IsDiskFull => DiskFailed?.Elapsed.TotalSeconds <= SecondsOfFailure;

    /// <summary>Requests whose changes are not on the disk yet. Their games repeat them if the changes are lost.</summary>
    public List<(Link Link, long Number)> Unsaved { get; } = [];

    /// <summary>Message id of the current request; 0 for work of the server itself.</summary>
    public int Asked { get; set; }

    /// <summary>Begins a request. Requests that come close together are written to the disk together.</summary>
    public void Begin()
    {
        Asked = 0;
        SpeakTo(null);
        Data.BeginRequest();
        Outbox.Begin();
    }

    /// <summary>Undoes the current request.</summary>
    public void Undo()
    {
        HasLost |= !Data.UndoRequest();
        Outbox.Drop();
    }

    /// <summary>Writes all requests since the last commit to the disk, then sends the messages to the players.</summary>
    public void Commit()
    {
        Data.Commit();
        Unsaved.Clear();
        Outbox.Deliver();
    }

    /// <summary>Rolls back all requests since the last commit and drops their messages.</summary>
    public void Lose()
    {
        Data.Rollback();
        foreach ((Link link, long number) in Unsaved.AsEnumerable().Reverse())
            link.Lost = number;
        Unsaved.Clear();
        Outbox.Lose();
        (HasLost, DiskFailed) = (false, Stopwatch.StartNew());
    }
}
