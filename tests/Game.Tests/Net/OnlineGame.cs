namespace Saltwing.Game.Tests.Net;

/// <summary>A game without a window that is connected to a server.</summary>
public sealed class OnlineGame : IDisposable
{
    /// <summary>Timeout in seconds for the busiest machine. Usually everything happens much sooner.</summary>
    const double Longest = 60;

    readonly GameStage stage;

    /// <param name="profile">settings file, which is kept after the game</param>
    public OnlineGame(int loginPort, string? profile = null)
    {
        stage = new(settings: profile);
        Session.Get<ServerSettings>().LoginPort = loginPort;
        // skip the flight lesson
        Settings.TutorialDone.Value = true;
        Network.Begin();
        GameDataManager.basicPlayerInfo.guid = DesktopPlatform.AccountSecret();
    }

    /// <summary>Runs the game until a condition is true.</summary>
    public void Until(Func<bool> happened)
    {
        for (double end = stage.World.Clock.Wall + Longest; !happened(); Thread.Sleep(1))
        {
            Assert.True(stage.World.Clock.Wall < end, "it never happened");
            stage.World.Step(0.05f);
        }
    }

    /// <summary>Runs the game until an event of the lobby was sent.</summary>
    public void Hear(LobbyEvent name, Action? after = null)
    {
        bool heard = false;
        Callback listener = () => heard = true;
        BroadcastMsg.Instance.AddEventListener(name, listener);
        after?.Invoke();
        Until(() => heard);
        BroadcastMsg.Instance.RemoveEventListener(name, listener);
    }

    /// <summary>Logs in as a new player with the name that the server proposes.</summary>
    public void EnterLobby()
    {
        TcpManager.Instance.OnLogin();
        Until(() => GameDataManager.IsNewClient);
        Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_GET_RANDOM_NICKNAME));
    }

    public void Dispose() => stage.Dispose();
}
