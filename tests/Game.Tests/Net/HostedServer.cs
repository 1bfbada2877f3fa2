using Saltwing.Server;

namespace Saltwing.Game.Tests.Net;

/// <summary>The real server in this process, with a database of its own.</summary>
public sealed class HostedServer : IDisposable
{
    /// <summary>Folder of the accounts, which exists until the test is over.</summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("saltwing-net-").FullName;

    Host? host;
    Options options;

    /// <param name="inHaste">limits multiplayer battles to half a minute</param>
    public HostedServer(bool inHaste = true)
    {
        options = new() { Folder = Folder, HttpPort = 0, LoginPort = 0, GamePort = 0, InHaste = inHaste };
        Start();
    }

    public int LoginPort => options.LoginPort;

    public int HttpPort => options.HttpPort;

    public int GamePort => options.GamePort;

    /// <summary>UDP port for multiplayer battles.</summary>
    public int RoomPort => host!.World.Rooms.Port;

    /// <summary>
    /// Starts a server on the ports of the last one. It is started on a thread of its own, because a test waits for everything that is begun on its thread, and
    /// because the tables there are those of the game.
    /// </summary>
    public void Start()
    {
        var start = new Thread(() => host = new Host(options));
        start.Start();
        start.Join();
        options = options with { HttpPort = host!.HttpPort, LoginPort = host.LoginPort, GamePort = host.GamePort };
    }

    /// <summary>Gives a game the address of this server.</summary>
    public void Lead(ServerSettings game) => (game.ListAddress, game.LoginPort) = ($"http://127.0.0.1:{HttpPort}", LoginPort);

    public void Stop() => host!.Dispose();

    /// <summary>Changes a player's data on the server and breaks the connection.</summary>
    public void ChangeAndHangUp(int player, Action<Database> change) => Do(() =>
    {
        change(host!.World.Data);
        host.World.Online[player].Link!.Close();
    });

    /// <summary>Disconnects a player, as when another game logs in with the account.</summary>
    public void ThrowOut(int player) => Do(() =>
    {
        Player gone = host!.World.Online[player];
        gone.Send(new qxmsg.MSG_QX_GAME_USER_DISCONNECT_R());
        host.World.Outbox.Close(gone.Link!);
    });

    /// <summary>Whether a player is in a battle, as far as the server and the player's friends know.</summary>
    public bool Fights(int player)
    {
        bool fights = false;
        Do(() => fights = host!.World.Online[player].Fights);
        return fights;
    }

    /// <summary>Runs work on the server's thread and waits for it. An error there fails the test.</summary>
    void Do(Action work)
    {
        var done = new Task(work);
        host!.World.Line.Add(done.RunSynchronously);
        done.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Stop();
        Directory.Delete(Folder, recursive: true);
    }
}
