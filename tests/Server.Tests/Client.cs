using System.Net;
using System.Net.Sockets;
using qxmsg;
using Saltwing.Protocol;
using Saltwing.Rooms;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>A simulated game: one connection that sends requests and keeps every message in its order.</summary>
public sealed class Client : IDisposable
{
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    readonly FrameReader reader = new();

    public Client(int port)
    {
        // Long enough for the busiest machine; a server that never answers must still end the test.
        socket.ReceiveTimeout = 60_000;
        socket.Connect(IPAddress.Loopback, port);
    }

    /// <summary>All messages since the last request.</summary>
    public List<BasicMsgStruct> Heard { get; } = [];

    public T Last<T>() => Heard.OfType<T>().Last();

    /// <summary>Id of the account. It is only available until the first request.</summary>
    public int User => Last<MSG_QX_GAME_USER_LOGIN_R>().nUserId;

    /// <summary>Request number of the last message, or 0.</summary>
    public long Number { get; private set; }

    public void Send(BasicMsgStruct message, long number = 0)
    {
        byte[] buffer = new byte[ushort.MaxValue];
        ushort length = 0;
        Assert.True(message.Pack(buffer, ref length) && (number == 0 || RequestNumber.Write(message, buffer, ref length, number)));
        SendBytes(buffer.AsSpan(0, length));
    }

    public void SendBytes(ReadOnlySpan<byte> bytes) => socket.Send(bytes);

    /// <summary>Sends a request and reads messages until its answer arrives.</summary>
    public T Ask<T>(BasicMsgStruct request, Func<T, bool>? which = null) where T : BasicMsgStruct
    {
        Heard.Clear();
        Send(request);
        return Await(which);
    }

    /// <summary>Reports that a mission has begun and that it is won.</summary>
    public MSG_QX_GAME_USER_STAGE_R Win(int stage)
    {
        Send(new MSG_QX_GAME_LOG_EVENT_R { nEId = 12, strEData = stage.ToString() });
        return Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = stage });
    }

    /// <summary>Opens a custom room, or a team that can search.</summary>
    /// <param name="kind">0 for a room, 1 for a team</param>
    /// <returns>its id</returns>
    public int OpenTeam(byte kind)
    {
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.SUCCEED,
            Ask<MSG_QX_FIGHT_ORD_TEAM_CREATE_R>(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = Rows.FreeFight, bOther = kind }).e);
        return Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().teamInfo.nTeamId;
    }

    public T Await<T>(Func<T, bool>? which = null) where T : BasicMsgStruct
    {
        while (true)
        {
            BasicMsgStruct message = Next() ?? throw new InvalidOperationException($"the server closed before it sent {typeof(T).Name}");
            if (message is T wanted && which?.Invoke(wanted) != false)
                return wanted;
        }
    }

    /// <summary>Whether the server returns a request's number before it is silent for so many milliseconds.</summary>
    public bool Settles(long number, int milliseconds)
    {
        int before = socket.ReceiveTimeout;
        socket.ReceiveTimeout = milliseconds;
        try
        {
            while (Number != number && Next() is not null)
            {
            }
            return Number == number;
        }
        catch (SocketException error) when (error.SocketErrorCode is SocketError.TimedOut or SocketError.WouldBlock)
        {
            return false;
        }
        finally
        {
            socket.ReceiveTimeout = before;
        }
    }

    /// <summary>The next message; null when the server has closed the connection.</summary>
    public BasicMsgStruct? Next()
    {
        ReadOnlySpan<byte> frame;
        while (!reader.TakeFrame(out frame))
        {
            try
            {
                int count = socket.Receive(reader.Free.Span);
                if (count == 0)
                    return null;
                reader.Received(count);
            }
            catch (SocketException error) when (error.SocketErrorCode == SocketError.ConnectionReset)
            {
                return null;
            }
        }
        BasicMsgStruct message = MessageCatalog.Create(FrameReader.IdOf(frame))!;
        Assert.True(message.Unpack(frame));
        Number = RequestNumber.Read(message, frame);
        Heard.Add(message);
        return message;
    }

    /// <summary>Begins a login: the answer names the account and leads to the game server.</summary>
    public static MSG_QX_LOGIN_USER_OPENID_R Knock(int loginPort, string secret)
    {
        using var login = new Client(loginPort);
        MSG_QX_LOGIN_USER_OPENID_R ticket = login.Ask<MSG_QX_LOGIN_USER_OPENID_R>(new MSG_QX_LOGIN_USER_OPENID { strOpenId = secret });
        Assert.Equal((0, "127.0.0.1"), (ticket.e, ticket.strURL));
        return ticket;
    }

    /// <summary>Logs in, as far as the server allows it for this account.</summary>
    /// <param name="version">version of the game; null for that of the small test tables</param>
    public static Client Enter(int loginPort, string secret, Language language = Language.enUS, int? version = null) =>
        Enter(Knock(loginPort, secret), language, version);

    public static Client Enter(MSG_QX_LOGIN_USER_OPENID_R ticket, Language language = Language.enUS, int? version = null)
    {
        var game = new Client(ticket.wPort);
        game.Send(new MSG_QX_GAME_USER_LOGIN { nUserId = ticket.nUserId, nCheckId = ticket.nCheckId, nVersion = version
            ?? GameVersion.Of(RoomVersion.Number, tables: 0), nSId = 1, nLangId = (int)language });
        game.Await<MSG_QX_GAME_USER_LOGIN_R>(answer => answer.e != MSG_QX_GAME_USER_LOGIN_R._ERR.USER_BEGIN_LOAD);
        return game;
    }

    /// <summary>Logs in and creates the role of a new account under a random name.</summary>
    public static Client Play(int loginPort, string secret, Language language = Language.enUS, int? version = null)
    {
        Client game = Enter(loginPort, secret, language, version);
        if (game.Last<MSG_QX_GAME_USER_LOGIN_R>().e == MSG_QX_GAME_USER_LOGIN_R._ERR.USER_CREATE_ROLE)
        {
            string name = game.Ask<MSG_QX_GAME_USER_RAND_NICK_R>(new MSG_QX_GAME_USER_RAND_NICK()).strNick;
            Assert.Equal(0, game.Ask<MSG_QX_GAME_USER_CREATE_ROLE_R>(new MSG_QX_GAME_USER_CREATE_ROLE { strNick = name }).e);
            game.Await<MSG_QX_GAME_USER_LOGIN_R>(answer => answer.e == 0);
        }
        return game;
    }

    public void Dispose() => socket.Dispose();
}
