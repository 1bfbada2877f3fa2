using Saltwing.Server;

namespace Saltwing.Game.Tests.Net;

/// <summary>A game and the server it plays on, with a database of their own.</summary>
public sealed class OnlineGame : IDisposable
{
    /// <summary>For the busiest machine: whatever a test waits for comes much sooner.</summary>
    const double Longest = 60;

    readonly GameStage stage = new();
    readonly string folder = Directory.CreateTempSubdirectory("saltwing-net-").FullName;
    Host? server;
    Options options;

    public OnlineGame()
    {
        options = new() { Folder = folder, HttpPort = 0, LoginPort = 0, GamePort = 0 };
        StartServer();
        GameSession.Get<ServerSettings>().LoginPort = server!.LoginPort;
        Network.Begin();
        GameDataManager.basicPlayerInfo.guid = DesktopPlatform.AccountSecret();
    }

    /// <summary>On the ports of the one before.</summary>
    public void StartServer()
    {
        // on a thread of its own: the test waits for whatever is begun on its thread, and the tables there are the game's
        var start = new Thread(() => server = new Host(options));
        start.Start();
        start.Join();
        options = options with { HttpPort = server!.HttpPort, LoginPort = server!.LoginPort, GamePort = server.GamePort };
    }

    public void StopServer() => server!.Dispose();

    /// <summary>Steps the game until something has happened.</summary>
    public void Until(Func<bool> happened)
    {
        for (double end = stage.World.Clock.Wall + Longest; !happened(); Thread.Sleep(1))
        {
            Assert.True(stage.World.Clock.Wall < end, "it never happened");
            stage.World.Step(0.05f);
        }
    }

    /// <summary>Steps the game until an event of the lobby was posted.</summary>
    public void Hear(LobbyEvent name, Action? after = null)
    {
        bool heard = false;
        Callback listener = () => heard = true;
        BroadcastMsg.SharedInstance.AddEventListener(name, listener);
        after?.Invoke();
        Until(() => heard);
        BroadcastMsg.SharedInstance.RemoveEventListener(name, listener);
    }

    /// <summary>Logs in a new player, who takes the name that the server proposes.</summary>
    public void EnterLobby()
    {
        TcpManager.inst.OnLogin();
        Until(() => GameDataManager.IsNewClient);
        Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => BroadcastMsg.SharedInstance.BroadcastEvent(ReceiveMsg.SEND_GET_RANDOM_NICKNAME));
    }

    public void Dispose()
    {
        stage.Dispose();
        server!.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
