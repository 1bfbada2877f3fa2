using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using qxmsg;

namespace Saltwing.Server.Tests;

/// <summary>A machine that has run out of something. The server must go on, report the problem and lose nothing.</summary>
public sealed class SystemTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("saltwing-system-").FullName;

    public SystemTests() => GameContent.Save(folder);

    [Fact]
    public void IdleConnectionsTakeNeitherAllFilesNorThePlacesOfPlayers()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // the log is on a full disk, too, and the server logs every broken message
        var server = new ServerProgram(folder, "ulimit -n 1024;", errors: "/dev/full");
        using Client honest = Client.Play(server.LoginPort, RunningServer.Secret("nora"));
        var idle = new List<Socket>();
        for (int i = 0; i < 1300; i++)
        {
            idle.Add(new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp));
            idle[^1].Connect(IPAddress.Loopback, server.Ports[i % 3]);
        }
        using (var broken = new Client(server.LoginPort))
            broken.SendBytes([9, 0, 0xf3, 3, 200, 200, 200, 200, 200]);
        Assert.Equal(2, honest.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 }).e);
        using (Client newcomer = Knock(server.LoginPort, "otto"))
            Assert.Equal(2, newcomer.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 }).e);
        idle.ForEach(socket => socket.Dispose());
        Assert.Equal(0, server.End());
    }

    /// <summary>The log is blocked, as by a console window in which text is being selected.</summary>
    [Fact]
    public async Task ALogThatIsNotReadDoesNotHoldUpTheServer()
    {
        if (!OperatingSystem.IsLinux())
            return;
        string full = $"mkfifo {folder}/log; exec 9<>{folder}/log; head -c 65536 /dev/zero >&9;";
        var server = new ServerProgram(folder, full, errors: "&9");
        for (int i = 0; i < 5; i++)
        {
            using Client guest = Client.Play(server.LoginPort, RunningServer.Secret($"guest {i}"));
            Assert.Equal(2, guest.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 }).e);
        }
        Assert.Equal(0, await Task.Run(server.End).WaitAsync(TimeSpan.FromSeconds(30)));
    }

    /// <summary>The server is started as by "nohup", where reading the input fails.</summary>
    [Fact]
    public void AServerWithoutAKeyboardGoesOn()
    {
        if (!OperatingSystem.IsLinux())
            return;
        string program = Path.Combine(AppContext.BaseDirectory, "Saltwing.Server.dll");
        using Process server = Process.Start(new ProcessStartInfo("bash",
            ["-c", "exec dotnet \"$@\" 0>/dev/null", "server", program, "--ports", "0,0,0,0", "--folder", folder, "--assets", folder]) { RedirectStandardOutput = true })!;
        Assert.NotNull(server.StandardOutput.ReadLine());
        Assert.False(server.WaitForExit(TimeSpan.FromSeconds(1)));
        server.Kill();
    }

    /// <summary>A server that its owner starts by a double click has no --listen, and only its own machine can reach it.</summary>
    [Fact]
    public void AServerThatOnlyThisMachineCanReachInvitesNobody()
    {
        using var server = new RunningServer();
        Assert.Contains("--listen 0.0.0.0", Invitation.Of(server.Host, IPAddress.Loopback));
        Assert.Contains("Friends", Invitation.Of(server.Host, IPAddress.Any));
    }

    /// <summary>Logs in like a game: when a crowd of strangers has pushed the connection out, it tries again.</summary>
    static Client Knock(int port, string who)
    {
        for (int more = 10; ; more--)
        {
            try
            {
                return Client.Play(port, RunningServer.Secret(who));
            }
            catch (InvalidOperationException) when (more > 0)
            {
                Thread.Sleep(100);
            }
        }
    }

    [Fact]
    public void AFullDiskKeepsRequestsWaiting()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var wish = new MSG_QX_PLANE_CFG_SET_NICK { strNick = "Night" };
        // no file may grow beyond 1 MB
        var server = new ServerProgram(folder, "export DOTNET_EnableWriteXorExecute=0; trap '' XFSZ; ulimit -f 1000;");
        string secret = RunningServer.Secret("pim");
        int done = 0;
        using (Client game = Client.Play(server.LoginPort, secret))
        {
            for (int number = 2; number < 3000; number++)
            {
                wish.strNick = $"Night {number}";
                game.Send(wish, number);
                // tried twice, because a busy disk may need seconds for a request that still fits
                if (!game.Settles(number, 4000) && !game.Settles(number, 4000))
                    break;
                done = number;
            }
            // a request that changes nothing is still answered
            Assert.Equal(2, game.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 }).e);
        }
        Assert.InRange(done, 2, 2998);
        Assert.Equal(0, server.End());

        server = new ServerProgram(folder);
        using (Client again = Client.Play(server.LoginPort, secret))
        {
            Assert.Equal($"Night {done}", again.Heard.OfType<MSG_QX_PLANE_CFG_DATA_R>().First(slot => slot.nPos == 0).strNick);
            again.Send(wish, done + 1);
            Assert.Equal((0, $"Night {done + 1}"), again.Await<MSG_QX_PLANE_CFG_SET_NICK_R>() is var answer ? ((int)answer.e, answer.strNick) : default);
        }
        Assert.Equal(0, server.End());
    }

    [Fact]
    public void ASecondServerOnTheSameFolderSaysSoAndTouchesNothing()
    {
        using var server = new RunningServer();
        using Client game = server.Play("quinn");
        string error = Assert.Throws<IOException>(() => new Host(server.Options, GameContent.Load())).Message;
        Assert.Contains("another server", error);
        Assert.Equal(2, game.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 }).e);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
