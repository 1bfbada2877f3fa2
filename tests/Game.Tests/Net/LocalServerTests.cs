/*
 * Drives LocalServer, which runs the server as a process of its own, through a killed process and
 * a damaged database file. Each test gives it a temporary folder, lets it write its address into a
 * ServerSettings, and connects an OnlineGame to the login port found there. The folder is deleted
 * last, after the using block has disposed of the server.
 */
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
            // Looked up while the process runs, because GetProcessById throws for an id that has
            // ended. The object outlives the using block, so HasExited can be asked after the
            // server's disposal.
            last = Process.GetProcessById(server.ProcessId!.Value);
        }
        Assert.True(last.HasExited);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task DamagedAccountsGoOnWithTheirCopyWhenThePlayerWantsIt()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-local-").FullName, file = Path.Combine(folder, "saltwing.db");
        // This first run creates saltwing.db. It is over before the file is copied and
        // overwritten.
        using (var healthy = new LocalServer(folder))
            await healthy.Tell(new ServerSettings());
        // The name carries the time of the copy: 2026-01-02-1316 comes back as 13:16 on 2 January
        // 2026 in AccountsDamaged.Copy.
        File.Copy(file, Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "copies")).FullName, "2026-01-02-1316.db"));
        File.WriteAllText(file, "nonsense");
        using (var server = new LocalServer(folder))
        {
            AccountsDamaged trouble = await Assert.ThrowsAsync<AccountsDamaged>(() => server.Tell(new ServerSettings()));
            Assert.Equal(new DateTime(2026, 1, 2, 13, 16, 0), trouble.Copy);
            var address = new ServerSettings();
            await server.Restore(address);
            using var game = new OnlineGame(address.LoginPort);
            game.EnterLobby();
        }
        // Restore keeps the damaged file under another name, with its content unchanged.
        Assert.Equal("nonsense", File.ReadAllText(Assert.Single(Directory.GetFiles(folder, "*.damaged-*"))));
        Directory.Delete(folder, recursive: true);
    }
}
