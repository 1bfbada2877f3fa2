using Microsoft.Data.Sqlite;
using Saltwing.Game.Tests.Net;

namespace Saltwing.Game.Tests.Together;

/// <summary>
/// Two players are in a battle when a program is killed: one of their games, or the server. No game may hang, what was earned must be saved, and nothing may be
/// paid twice.
/// </summary>
[Collection(nameof(Alone))]
public sealed class DeathTests
{
    /// <summary>When to kill the program: the event to wait for, the seconds after it, and whether the players must have earned something by then.</summary>
    sealed record Moment(string Name, Func<Pilot, bool> Reached, double Later, bool Earned = false);

    static readonly Moment[] moments =
    [
        new("search", static _ => GameDataManager.IsSearching, 1),
        new("versus", static _ => RoomServiceLobby.Instance.Stage != RoomStage.None, 0.3),
        new("late versus", static _ => RoomServiceLobby.Instance.Stage != RoomStage.None, 4.2),
        new("loading", static _ => SceneMgr.isFightScene, 0),
        new("take-off", static who => who.Flies, 0),
        new("first seconds", static who => who.Flies, 3),
        new("fight", static who => who.Flies, 10, Earned: true),
        new("late fight", static who => who.Flies, 18, Earned: true),
        new("end", static _ => RoomServiceLobby.Instance.Stage == RoomStage.Over, 0, Earned: true),
        new("result", static who => who.Top is PvpResultWindow && who.Top.ContentPane!.FindDeep("touchToNext") is { IsShown: true }, 0, Earned: true),
    ];

    const double Patience = 120;

    [LongFact]
    public void AGameThatDiesDoesNotHoldUpTheOther() => Check(static moment => LoseAnn(moment, returns: true));

    [LongFact]
    public void APlayerWhoNeverComesBackDoesNotHoldUpTheOther() => Check(static moment => LoseAnn(moment, returns: false));

    static List<long> LoseAnn(Moment moment, bool returns)
    {
        using var server = new HostedServer();
        using Relay own = new(server), other = new(server);
        string profile = Path.Combine(server.Folder, "ann");
        using var ann = new Pilot(own.Lead, profile);
        using var ben = new Pilot(other.Lead);
        Meet(ann, ben, moment);
        // the system closes the connections of a killed program, without a farewell message
        (own.Links, own.Rooms) = (LineState.Cut, LineState.Deaf);
        ben.Play(2);
        if (returns)
        {
            using var heir = new Relay(server);
            using var again = new Pilot(heir.Lead, profile);
            again.Start(isNew: false);
            Home(again, ben);
        }
        else
            Home(ben);
        server.Stop();
        return Paid(server.Folder);
    }

    [LongFact]
    public void AServerThatDiesDoesNotHoldUpThePlayers() => Check(static moment =>
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-fall-").FullName;
        try
        {
            using (var server = new LocalServer(folder, more: "--in-haste"))
            {
                void Lead(ServerSettings game) => game.Ready = server.Tell(game);
                using Pilot ann = new(Lead), ben = new(Lead);
                Meet(ann, ben, moment);
                server.Kill();
                Home(ann, ben);
            }
            return Paid(folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    });

    /// <summary>After its restart, the server does not know the player's room any more.</summary>
    [Fact]
    public void NobodyHearsOfPayForABattleAmongFriends()
    {
        using var server = new HostedServer(inHaste: false);
        using var host = new Pilot(server.Lead);
        host.Start(isNew: true);
        host.Press("btnFight");
        host.AwaitWindow<MainMenuBattleView>(10);
        host.Press("btnRoom");
        host.Await(10, static () => GameDataManager.teamType == RoomMatchType.CUSTOM_TYPE, "the room");
        host.Press("btns_StartBattle");
        host.Await(Patience, () => host.Flies, "the battle");
        server.Stop();
        host.Play(1);
        server.Start();
        host.AwaitWindow<CommonConfirmWindow>(Patience);
        Assert.Contains(I18n.Translate("pvp/gone"), host.Words);
        Assert.DoesNotContain(I18n.Translate("pvp/earned", ""), host.Words);
    }

    /// <summary>The first game is still running, perhaps on another machine. The two must not take the seat from each other again and again.</summary>
    [Fact]
    public void APlayerCanGoOnWithTheBattleInAnotherGame()
    {
        using var server = new HostedServer(inHaste: false);
        string profile = Path.Combine(server.Folder, "ann");
        using var first = new Pilot(server.Lead, profile);
        first.Start(isNew: true);
        first.Search();
        first.Await(Patience, () => first.Flies, "the battle");
        using var next = new Pilot(server.Lead, profile);
        next.Start(isNew: false);
        Pilot[] both = [first, next];
        Assert.True(Pilot.Play(both, Patience, who =>
        {
            if (who == next)
                who.GoOn();
            return who == next ? who.Flies : SceneMgr.isMainScene && who.Top is NoticeWindow;
        }), $"{first.Screen}; {next.Screen}");
        Pilot.Play(both, 5, static _ => false);
        Assert.Contains(I18n.Translate("login/elsewhere"), first.Words);
        next.World.Enter();
        Assert.True(next.Flies);
    }

    /// <summary>Tests all moments at the same time, because nearly all of the test is waiting.</summary>
    /// <param name="play">returns how often each of the two was paid</param>
    static void Check(Func<Moment, List<long>> play)
    {
        var complaints = new List<string>();
        Thread[] players = [.. moments.Select(moment => new Thread(() =>
        {
            string? complaint = null;
            try
            {
                List<long> paid = play(moment);
                if (paid.Count != 2 || paid.Exists(times => times > 1 || times == 0 && moment.Earned))
                    complaint = $"paid {string.Join(" and ", paid)} times";
            }
            catch (Exception error)
            {
                complaint = error.Message;
            }
            if (complaint is null)
                return;
            lock (complaints)
                complaints.Add($"{moment.Name}: {complaint}");
        }))];
        Array.ForEach(players, static player => player.Start());
        Array.ForEach(players, static player => player.Join());
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
    }

    static void Meet(Pilot ann, Pilot ben, Moment moment)
    {
        ann.Start(isNew: true);
        ben.Start(isNew: true);
        ann.Search();
        ben.Search();
        Assert.True(Pilot.Play([ann, ben], Patience, moment.Reached), $"it never came to that: {ann.Screen}; {ben.Screen}");
        Pilot.Play([ann, ben], moment.Later, static _ => false);
    }

    /// <summary>Lets the players continue until they are in the main menu of a game with a connection to its server.</summary>
    static void Home(params Pilot[] all) => Assert.True(Pilot.Play(all, Patience, static who =>
    {
        who.GoOn();
        return who.Top is MainMenuView && TcpManager.ServerConnectState && !GameDataManager.IsBattleOn;
    }), $"not home: {string.Join("; ", all.Select(static who => who.Screen))}");

    /// <summary>Number of times that each player got gold from the server without a request, which only battles do here.</summary>
    static List<long> Paid(string folder)
    {
        using var data = new SqliteConnection($"Data Source={Path.Combine(folder, "saltwing.db")};Mode=ReadOnly;Pooling=False");
        data.Open();
        using SqliteCommand command = data.CreateCommand();
        command.CommandText = "SELECT (SELECT COUNT(*) FROM ledger WHERE ledger.player = player.id AND item = 2 AND reason = 0) FROM player";
        using SqliteDataReader rows = command.ExecuteReader();
        var times = new List<long>();
        while (rows.Read())
            times.Add(rows.GetInt64(0));
        return times;
    }
}
