namespace Saltwing.Game.Tests.Net;

public sealed class StageReportTests
{
    [Fact]
    public void AVictoryCountsThoughServerAndGameWereGoneAfterIt()
    {
        const int Stage = 10001;
        using var server = new HostedServer();
        string account, key, report;
        using (var game = new OnlineGame(server.LoginPort))
        {
            game.EnterLobby();
            server.Stop();
            game.Until(() => !TcpManager.ServerConnectState);
            BasicGameProxy.Instance.SendLogEvent(LogType.Stroy, "10001");
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_GAME_STAGE_INFO, Stage);
            account = GameDataManager.basicPlayerInfo.guid;
            key = TcpManager.ReportsKey;
            report = World.Current.Settings.GetText(key);
        }
        server.Start();
        using var next = new OnlineGame(server.LoginPort);
        GameDataManager.basicPlayerInfo.guid = account;
        World.Current.Settings.Set(key, report);
        TcpManager.Instance.OnLogin();
        next.Until(() => GameDataManager.gameDataStageDic.ContainsKey(Stage) && !World.Current.Settings.Has(key));
    }
}
