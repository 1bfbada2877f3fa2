using Saltwing.Server;

namespace Saltwing.Game.Tests.Net;

/// <summary>The real server in this process, with a database of its own.</summary>
public sealed class HostedServer : IDisposable
{
    /// <summary>Where the accounts live, until the test is over.</summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("saltwing-net-").FullName;

    Host? host;
    Options options;

    /// <param name="inHaste">battles between people last half a minute</param>
    public HostedServer(bool inHaste = true)
    {
        options = new() { Folder = Folder, HttpPort = 0, LoginPort = 0, GamePort = 0, InHaste = inHaste };
        Start();
    }

    public int LoginPort => options.LoginPort;

    public int HttpPort => options.HttpPort;

    public int GamePort => options.GamePort;

    /// <summary>Of battles between people.</summary>
    public int RoomPort => host!.World.Rooms.Port;

    /// <summary>On the ports of the one before. It gets a thread of its own: a test waits for whatever is begun on its
    /// thread, and the tables there are the game's.</summary>
    public void Start()
    {
        var start = new Thread(() => host = new Host(options));
        start.Start();
        start.Join();
        options = options with { HttpPort = host!.HttpPort, LoginPort = host.LoginPort, GamePort = host.GamePort };
    }

    public void Stop() => host!.Dispose();

    /// <summary>Does something to what the server knows of a player while his link breaks.</summary>
    public void ChangeAndHangUp(int player, Action<Database> change) => Do(() =>
    {
        change(host!.World.Data);
        host.World.Online[player].Link!.Close();
    });

    /// <summary>As when another game logs in with the account.</summary>
    public void ThrowOut(int player) => Do(() =>
    {
        Player gone = host!.World.Online[player];
        gone.Send(new qxmsg.MSG_QX_GAME_USER_DISCONNECT_R());
        host.World.Outbox.Close(gone.Link!);
    });

    void Do(Action work)
    {
        using var done = new ManualResetEventSlim();
        host!.World.Line.Add(() =>
        {
            work();
            done.Set();
        });
        done.Wait();
    }

    public void Dispose()
    {
        Stop();
        Directory.Delete(Folder, recursive: true);
    }
}
