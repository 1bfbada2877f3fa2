using System.Diagnostics;

namespace Saltwing.Game.Tests.Net;

public sealed class LocalServerTests
{
    [Fact]
    public async Task AKilledServerComesBackOnItsPortsAndEndsWithTheGame()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-local-").FullName;
        Process last;
        using (var server = new LocalServer(folder))
        {
            var address = new ServerSettings();
            await server.Tell(address);
            using var game = new OnlineGame(address.LoginPort);
            game.EnterLobby();
            string? name = GameDataManager.basicPlayerInfo.strNick;

            int? killed = server.ProcessId;
            server.Kill();
            game.Until(() => !TcpManager.ServerConnectState);
            game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME);
            Assert.Equal(name, GameDataManager.basicPlayerInfo.strNick);
            Assert.NotEqual(killed, server.ProcessId);
            last = Process.GetProcessById(server.ProcessId!.Value);
        }
        Assert.True(last.HasExited);
        Directory.Delete(folder, recursive: true);
    }
}
