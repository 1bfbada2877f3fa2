/*
 * Starts a server process, logs in 1,000 simulated players one after the other and reads the
 * server's working set once they have answered enough heartbeats. Run owns the process and its
 * temporary folder and clears both away even after a failure. Connection is the player: Play takes
 * it through the login, and later AnswerHeartbeats handles what has arrived. Everything runs on
 * one thread with blocking sockets, so players already logged in must be served between the logins
 * of others.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Measurements;

/// <summary>Memory of the server while 1,000 players are logged in and answer its heartbeats.</summary>
public sealed class ServerLoad : Measurement
{
    private const int Players = 1000, HeartbeatsToAnswer = 3;

    public override string Name => "server, 1000 players";
    public override string Unit => "MB";
    public override double Limit => 200;
    public override int Runs => 1;

    public override double Run()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-load-").FullName;
        string program = Path.Combine(AppContext.BaseDirectory, "Saltwing.Server.dll");
        using var server = Process.Start(new ProcessStartInfo("dotnet", [program, "--free-ports", "--folder", folder])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        try
        {
            // The first line of output is JSON with the chosen ports. Null means that the server
            // ended its output without printing one.
            string ports = server.StandardOutput.ReadLine() ?? throw new InvalidOperationException("the server did not start");
            int loginPort = JsonDocument.Parse(ports).RootElement.GetProperty("login").GetInt32();
            var players = new List<Connection>();
            while (players.Count < Players)
            {
                // Count is read before the player is added, so the secrets run from player 0 to
                // player 999 and differ for each.
                players.Add(Connection.Play(loginPort, $"player {players.Count} of the load test"));
                // a slow machine needs longer for all of them than the server waits for one
                if (players.Count % 100 == 0)
                    AnswerAll();
            }
            // Memory is read after the slowest player has answered three heartbeats, so that it
            // shows a server in use and not just after the logins.
            while (players.Exists(player => player.Heartbeats < HeartbeatsToAnswer))
            {
                AnswerAll();
                Thread.Sleep(50);
            }

            void AnswerAll() => players.ForEach(player => player.AnswerHeartbeats());

            // Process keeps values it has read; Refresh makes it ask for the present working set.
            server.Refresh();
            double megabytes = server.WorkingSet64 / 1e6;
            foreach (Connection player in players)
                player.Dispose();
            return megabytes;
        }
        finally
        {
            // Closing the input tells the server to stop. The order matters: waiting without it
            // could last forever, and the folder is in use until the exit.
            server.StandardInput.Close();
            server.WaitForExit();
            Directory.Delete(folder, recursive: true);
        }
    }

    private sealed class Connection : IDisposable
    {
        private readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        private readonly FrameReader reader = new(1024);

        private Connection(int port) => socket.Connect(IPAddress.Loopback, port);

        public int Heartbeats { get; private set; }

        public static Connection Play(int loginPort, string secret)
        {
            // Declared outside the block because the ticket outlives the login connection, which
            // is closed before the game connection opens.
            MSG_QX_LOGIN_USER_OPENID_R ticket;
            using (var login = new Connection(loginPort))
            {
                login.Send(new MSG_QX_LOGIN_USER_OPENID { strOpenId = secret });
                ticket = login.Await<MSG_QX_LOGIN_USER_OPENID_R>();
            }
            var game = new Connection(ticket.wPort);
            game.Send(new MSG_QX_GAME_USER_LOGIN { nUserId = ticket.nUserId, nCheckId = ticket.nCheckId, nVersion = 1 });
            game.Send(new MSG_QX_GAME_USER_RAND_NICK());
            // The inner Await runs first, so the role is requested after the server has proposed a
            // name. A login result that arrives before the name is dropped, and the loop below
            // waits for a later one.
            game.Send(new MSG_QX_GAME_USER_CREATE_ROLE { strNick = game.Await<MSG_QX_GAME_USER_RAND_NICK_R>().strNick });
            while (game.Await<MSG_QX_GAME_USER_LOGIN_R>().e != MSG_QX_GAME_USER_LOGIN_R._ERR.SUCCEED)
            {
            }
            return game;
        }

        public void AnswerHeartbeats()
        {
            // Stops when no bytes are waiting, so a quiet player does not hold up the others.
            while (socket.Available > 0)
                Next();
        }

        private void Send(BasicMsgStruct message)
        {
            byte[] buffer = new byte[1024];
            ushort length = 0;
            message.Pack(buffer, ref length);
            // Just the packed bytes are sent, not the whole buffer.
            socket.Send(buffer, length, SocketFlags.None);
        }

        /// <summary>
        /// Discards messages of other types, though Next has already answered the heartbeats among
        /// them.
        /// </summary>
        private T Await<T>() where T : BasicMsgStruct
        {
            while (true)
                if (Next() is T wanted)
                    return wanted;
        }

        private BasicMsgStruct Next()
        {
            ReadOnlySpan<byte> frame;
            // One receive may bring part of a frame or several frames. The reader keeps the
            // remainder, so the socket is read when no whole frame is left.
            while (!reader.TryTake(out frame))
            {
                int count = socket.Receive(reader.Free.Span);
                if (count == 0)
                    throw new InvalidOperationException("the server closed the connection of a player");
                reader.Received(count);
            }
            BasicMsgStruct message = MessageCatalog.Create(FrameReader.IdOf(frame))!;
            message.Unpack(frame);
            if (message is MSG_QX_GAME_PING_R ping)
            {
                // Counted here, so heartbeats answered during the login also count towards the
                // three that Run waits for.
                Heartbeats++;
                Send(new MSG_QX_GAME_PING { nPing = ping.nPing });
            }
            return message;
        }

        public void Dispose() => socket.Dispose();
    }
}
