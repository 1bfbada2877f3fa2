/*
 * Plays the network side of a client over TCP. Ticket asks the login port for a user id, a check
 * id and a second port; Knock presents them there, and Play goes on to create a role and waits
 * until the login succeeds. Requests go out through Send, and answers come back through Await and
 * Next, which also answers heartbeats. Nothing reads in the background, so a peer that is neither
 * awaiting an answer nor told to AnswerHeartbeats leaves them unanswered.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using qxmsg;
using Saltwing.Protocol;
using Saltwing.Rooms;
using Saltwing.Tables;

namespace Saltwing.Measurements;

/// <summary>A simulated player without a game, who answers heartbeats and sends requests.</summary>
internal sealed class Peer : IDisposable
{
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    readonly FrameReader reader = new(1024);
    /// <summary>
    /// Raised before each use, so the first change carries 2. It must not be 0, which Send takes as
    /// no request number.
    /// </summary>
    long number = 1;

    static readonly int version = GameVersion.Of(RoomVersion.Number, TableSet.FromFolder(new Server.Options().Assets).Version);

    public int Heartbeats { get; private set; }

    public static async Task<MSG_QX_LOGIN_USER_OPENID_R> Ticket(int loginPort, string secret)
    {
        using Peer login = await Connect(loginPort);
        await login.Send(new MSG_QX_LOGIN_USER_OPENID { strOpenId = secret });
        return await login.Await<MSG_QX_LOGIN_USER_OPENID_R>();
    }

    /// <summary>Logs in as far as the choice of a name.</summary>
    public static async Task<Peer> Knock(int loginPort, string secret)
    {
        MSG_QX_LOGIN_USER_OPENID_R ticket = await Ticket(loginPort, secret);
        Peer game = await Connect(ticket.wPort);
        await game.Send(new MSG_QX_GAME_USER_LOGIN { nUserId = ticket.nUserId, nCheckId = ticket.nCheckId, nVersion = version });
        // Any result of the login will do here; Play is what insists on success.
        await game.Await<MSG_QX_GAME_USER_LOGIN_R>();
        return game;
    }

    /// <param name="number">must be different for each player</param>
    public static async Task<Peer> Play(int loginPort, int number)
    {
        Peer game = await Knock(loginPort, $"player {number} of the load test");
        // The offset keeps names equally long for numbers below 90,000: player 7 becomes Pilot
        // 10007.
        await game.Send(new MSG_QX_GAME_USER_CREATE_ROLE { strNick = "Pilot " + (number + 10_000) });
        if ((await game.Await<MSG_QX_GAME_USER_CREATE_ROLE_R>()).e != MSG_QX_GAME_USER_CREATE_ROLE_R.SUCCEED)
            throw new InvalidOperationException($"the server refused player {number}");
        // Results other than success are passed over until the login goes through.
        while ((await game.Await<MSG_QX_GAME_USER_LOGIN_R>()).e != MSG_QX_GAME_USER_LOGIN_R._ERR.SUCCEED)
        {
        }
        return game;
    }

    /// <summary>Changes something that must be on the disk before the server answers.</summary>
    /// <returns>milliseconds until the answer</returns>
    public async Task<double> Change()
    {
        long begun = Stopwatch.GetTimestamp();
        // Arguments are evaluated from left to right, so the name and the request number are the
        // same, and each name differs from the one before.
        await Send(new MSG_QX_PLANE_CFG_SET_NICK { strNick = "Set " + ++number }, number);
        if ((await Await<MSG_QX_PLANE_CFG_SET_NICK_R>()).e != MSG_QX_PLANE_CFG_SET_NICK_R._ERR.SUCCEED)
            throw new InvalidOperationException("the server refused a name");
        return Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
    }

    public async Task AnswerHeartbeats()
    {
        // Returns at once when nothing has arrived. Otherwise Next may wait for the rest of a
        // frame.
        while (socket.Available > 0)
            await Next();
    }

    static async Task<Peer> Connect(int port)
    {
        var peer = new Peer();
        await peer.socket.ConnectAsync(IPAddress.Loopback, port);
        return peer;
    }

    async Task Send(BasicMsgStruct message, long own = 0)
    {
        byte[] buffer = new byte[1024];
        ushort length = 0;
        message.Pack(buffer, ref length);
        if (own != 0)
            RequestNumber.Write(message, buffer, ref length, own);
        await socket.SendAsync(buffer.AsMemory(0, length));
    }

    /// <summary>
    /// Messages of other types are dropped on the way, so answers must be awaited in the order in
    /// which they arrive.
    /// </summary>
    async Task<T> Await<T>()
    {
        while (true)
            if (await Next() is T wanted)
                return wanted;
    }

    /// <summary>
    /// One call at a time for each peer, because calls share the reader and its partly received
    /// frame. A closed connection ends in an exception, which StrangerLoad catches for its
    /// strangers.
    /// </summary>
    async Task<BasicMsgStruct> Next()
    {
        BasicMsgStruct? message;
        while ((message = Take()) is null)
        {
            int count = await socket.ReceiveAsync(reader.Free);
            if (count == 0)
                throw new InvalidOperationException("the server closed the connection of a player");
            reader.Received(count);
        }
        if (message is MSG_QX_GAME_PING_R ping)
        {
            Heartbeats++;
            await Send(new MSG_QX_GAME_PING { nPing = ping.nPing });
        }
        return message;
    }

    /// <summary>
    /// Separate from Next because a span cannot live across an await. Null means that no whole
    /// frame is there yet.
    /// </summary>
    BasicMsgStruct? Take()
    {
        if (!reader.TakeFrame(out ReadOnlySpan<byte> frame))
            return null;
        BasicMsgStruct message = MessageCatalog.Create(FrameReader.IdOf(frame))!;
        message.Unpack(frame);
        return message;
    }

    public void Dispose() => socket.Dispose();
}
