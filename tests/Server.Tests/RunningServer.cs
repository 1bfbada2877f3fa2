using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>A server in this process, with a database of its own that is deleted after the test.</summary>
public sealed class RunningServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("saltwing-server-").FullName;
    readonly Func<TableSet?> tables;

    /// <param name="wholeGame">uses the real tables of the game in all languages, instead of the small test tables</param>
    /// <param name="store">address of the page where players pay, and the file with the store's key</param>
    public RunningServer(bool developer = false, bool inHaste = true, bool wholeGame = false, (string? Address, string? Key) store = default)
    {
        tables = wholeGame ? () => null : GameContent.Load;
        Options = new Options
        {
            Folder = folder, HttpPort = 0, LoginPort = 0, GamePort = 0, Developer = developer, InHaste = inHaste, Gifts = [("WELCOME", "2,50")],
            Store = store.Address, StoreKey = store.Key,
        };
        Host = new Host(Options, tables());
    }

    public Options Options { get; }

    public Host Host { get; private set; }

    public void Restart()
    {
        Host.Dispose();
        Host = new Host(Options, tables());
    }

    /// <summary>Runs a function on the game thread and waits for its result. An error there fails the test.</summary>
    public T Ask<T>(Func<World, T> question)
    {
        var answer = new Task<T>(() => question(Host.World));
        Host.World.Line.Add(answer.RunSynchronously);
        return answer.GetAwaiter().GetResult();
    }

    public void Do(Action<World> order) => Ask(world =>
    {
        order(world);
        return true;
    });

    /// <summary>Sets the server's clock, forward or back.</summary>
    public void Skip(TimeSpan time) => Do(world => world.Skip(time));

    public Client Play(string who, Language language = Language.enUS) => Client.Play(Host.LoginPort, Secret(who), language, Host.World.Version);

    /// <summary>Account id of a player who has logged in and left again.</summary>
    public int NumberOf(string who)
    {
        using Client game = Play(who);
        return game.User;
    }

    /// <summary>Logs in a player whose level unlocks all kinds of battles.</summary>
    public Client PlayGrown(string who = "ada")
    {
        int player = NumberOf(who);
        Ask(world => world.Data.Run($"UPDATE player SET level = 30 WHERE id = {player}"));
        return Play(who);
    }

    public static string Secret(string who) => who + " keeps a long secret";

    public void Dispose()
    {
        Host.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
