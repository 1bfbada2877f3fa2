/*
 * Wins a mission while the server is stopped, ends the game too, and checks that a second game
 * still gets the victory credited. The account id and the stored report are carried over by hand.
 */
namespace Saltwing.Game.Tests.Net;

public sealed class StageReportTests
{
    [Fact]
    public void AVictoryCountsThoughServerAndGameWereGoneAfterIt()
    {
        const int Stage = 10001;
        using var server = new HostedServer();
        string account, report;
        Setting<string> kept;
        using (var game = new OnlineGame(server.LoginPort))
        {
            game.EnterLobby();
            server.Stop();
            game.Until(() => !TcpManager.ServerConnectState);
            BasicGameProxy.Instance.SendLogEvent(LogType.Stroy, "10001");
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_GAME_STAGE_INFO, Stage);
            account = GameDataManager.basicPlayerInfo.guid;
            kept = TcpManager.Reports;
            // The text is read before the first game is disposed, and it must be back in place
            // before OnLogin, together with the account id.
            report = kept.Value;
        }
        server.Start();
        using var next = new OnlineGame(server.LoginPort);
        GameDataManager.basicPlayerInfo.guid = account;
        kept.Value = report;
        TcpManager.Instance.OnLogin();
        next.Until(() => GameDataManager.gameDataStageDic.ContainsKey(Stage) && kept.Value.Length == 0);
    }
}
