using System.Diagnostics;
using Saltwing.Protocol;
using Saltwing.Rooms;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>What all requests share. Only the game thread touches it; others hand their work to its <see cref="Line"/>.</summary>
/// <param name="tables">the same in every language</param>
public sealed class World(Database data, IReadOnlyDictionary<Language, TableSet> tables, bool developer)
{
    /// <summary>Seconds that the clock of this thread's server was set forward: tests run several servers at once.</summary>
    [ThreadStatic] static int ahead;

    int day = Today, gained = Gained;

    /// <summary>Games of another one are not let in.</summary>
    public int Version { get; } = GameVersion.Of(RoomVersion.Number, tables[Language.enUS].Version);

    /// <summary>Of the last change to this server: a game of another version tells its player who is older.</summary>
    public long Date { get; } = tables[Language.enUS].Date;

    public Database Data => data;
    public Outbox Outbox { get; } = new();
    public Tickets Tickets { get; } = new();
    public Newcomers Newcomers { get; } = new(data);

    /// <summary>When a player who is away was heard last, since this server began.</summary>
    public Dictionary<int, int> LastSeen { get; } = [];

    /// <summary>Who is logged in, by account.</summary>
    public Dictionary<int, Player> Online { get; } = [];

    /// <summary>Where other threads leave work for the game thread.</summary>
    public Line Line { get; } = new();

    /// <summary>Where battles between people run.</summary>
    public RoomService Rooms { get; internal set; } = null!;

    /// <summary>In the order of their names, so that players always hear of things in the same order.</summary>
    public IReadOnlyList<Module> Modules { get; } =
    [
        .. typeof(Module).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Module)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal).Select(type => (Module)Activator.CreateInstance(type)!),
    ];

    /// <summary>Lets requests through that give what they ask for. Never on a server that others play on.</summary>
    public bool IsDeveloper => developer;

    /// <summary>Where players can spend money; hardly any server has one.</summary>
    public Store? Store { get; init; }

    /// <summary>Battles count however short they were, and those between people are short.</summary>
    public bool InHaste { get; init; }

    /// <summary>What draws, wheels and maps are chosen by; a test can know it.</summary>
    public Random Luck { get; set; } = Random.Shared;

    /// <summary>Seconds since 1970 on the server's clock. Everything that depends on time reads this one.</summary>
    public static int Now => (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds() + ahead;

    /// <summary>The day that players see on their calendar, counted without gaps.</summary>
    public static int Today => DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeSeconds(Now).LocalDateTime).DayNumber;

    /// <summary>The second, since 1970, at which a day is over.</summary>
    public static int EndOf(int day) =>
        (int)new DateTimeOffset(DateOnly.FromDayNumber(day + 1).ToDateTime(TimeOnly.MinValue, DateTimeKind.Local)).ToUnixTimeSeconds();

    /// <summary>How far the clock is ahead of the time that passes. It stays the same until somebody sets the clock, or the machine sleeps.</summary>
    static int Gained => Now - (int)Stopwatch.GetElapsedTime(0).TotalSeconds;

    /// <summary>Sets the clock of this server forward, so that a journey need not wait for tomorrow.</summary>
    public void Skip(TimeSpan time)
    {
        ahead += (int)time.TotalSeconds;
        WatchCalendar();
    }

    /// <summary>From now on texts come from the tables in the language of this player's game; null for the usual language.</summary>
    public void SpeakTo(Player? player) => TableSet.Use(tables[player?.Language ?? Language.enUS]);

    /// <summary>Runs through every lobby once. Players in a battle read it when they are back.</summary>
    public void Announce(string text)
    {
        foreach (Player player in Online.Values.Where(player => player.HasRole))
        {
            var notice = new qxmsg.MSG_QX_GAME_DB_NOTICE_R { nSvrTimer = Now };
            notice.ltData.Add(new() { strNick = text, nNum = 1 });
            player.Send(notice);
        }
    }

    /// <summary>Tells modules and players of a new day, and of a clock that was set: what they were told to wait for is nearer or farther now.</summary>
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

    /// <summary>A player with a role, logged in or away: what is given to him is there when he comes back.</summary>
    public Player Player(int id) => Online.GetValueOrDefault(id) ?? new Player(this, null, id);

    /// <summary>The disk took back all requests since the last commit, not only the present one.</summary>
    public bool HasLost { get; private set; }

    /// <summary>Runs since the disk took nothing last.</summary>
    public Stopwatch? DiskFailed { get; set; }

    /// <summary>The request that runs; 0 for the server's own doings.</summary>
    public int Asked { get; set; }

    /// <summary>Begins a request. Those that come close together share one visit to the disk.</summary>
    public void Begin()
    {
        Asked = 0;
        SpeakTo(null);
        Data.BeginRequest();
        Outbox.Begin();
    }

    /// <summary>Rolls back the present request.</summary>
    public void Undo()
    {
        HasLost |= !Data.UndoRequest();
        Outbox.Drop();
    }

    /// <summary>Ends all requests since the last time: first the disk, then the players.</summary>
    public void Commit()
    {
        Data.Commit();
        Outbox.Deliver();
    }

    /// <summary>Rolls back all requests since the last commit.</summary>
    public void Lose()
    {
        Data.Rollback();
        Outbox.Lose();
        (HasLost, DiskFailed) = (false, Stopwatch.StartNew());
    }
}
