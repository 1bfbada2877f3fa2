/*
 * Plays broken and hostile clients against a RunningServer: wrong tickets, double logins, lines
 * that break, random bytes and floods. Most tests keep an honest player connected meanwhile and
 * end by letting that player win a stage or get answers, which shows that the server still works
 * for others. A login has two parts: Knock asks the login port for a ticket with a user number,
 * and Enter uses a ticket to join the game. Client.Next returns null once the server has ended the
 * connection. The last test needs no server and drives Places, Line and Link directly.
 */
using System.Net;
using System.Net.Sockets;
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server.Tests;

/// <summary>Clients that are broken or malicious. Whatever they send, the other players must not be affected.</summary>
public sealed class HostileTests
{
    [Fact]
    public void OnlyTheRightTicketGetsIn()
    {
        using var server = new RunningServer();
        using Client victim = server.Play("gus");
        int id = victim.User;
        int used = victim.Last<MSG_QX_GAME_USER_LOGIN_R>().nCheckId;
        // Two guesses, a number that differs from the victim's in one bit, and the victim's number
        // itself, which must not work a second time. The refusal must not give away a number
        // either, hence the 0 in the answer.
        foreach (int check in new[] { 0, 1, used ^ 1, used })
        {
            using var thief = new Client(server.Host.GamePort);
            MSG_QX_GAME_USER_LOGIN_R answer = thief.Ask<MSG_QX_GAME_USER_LOGIN_R>(new MSG_QX_GAME_USER_LOGIN { nUserId = id, nCheckId = check });
            Assert.Equal((MSG_QX_GAME_USER_LOGIN_R._ERR.CHECKID_ERR, 0), (answer.e, answer.nCheckId));
            Assert.Null(thief.Next());
        }
        using Client old = Client.Enter(server.Host.LoginPort, RunningServer.Secret("gus"), version: 1);
        Assert.Equal(MSG_QX_GAME_USER_LOGIN_R._ERR.MSG_ERR, old.Last<MSG_QX_GAME_USER_LOGIN_R>().e);
        using var stranger = new Client(server.Host.GamePort);
        stranger.Send(new MSG_QX_GAME_USER_STAGE { nStage = 10001 });
        // A request before any login gets no answer; the server ends the connection.
        Assert.Null(stranger.Next());

        using var guesser = new Client(server.Host.LoginPort);
        Assert.NotEqual(0, guesser.Ask<MSG_QX_LOGIN_USER_OPENID_R>(new MSG_QX_LOGIN_USER_OPENID { strOpenId = "1234" }).e);
        Assert.Equal(0, victim.Win(10001).e);
    }

    [Fact]
    public void ASecondLoginReplacesTheFirst()
    {
        using var server = new RunningServer();
        using Client first = server.Play("hal");
        using Client second = server.Play("hal");
        first.Await<MSG_QX_GAME_USER_DISCONNECT_R>();
        Assert.Null(first.Next());
        Assert.Equal(0, second.Win(10001).e);
    }

    /// <summary>The line breaks before the player has chosen a name, and the server notices it only when the game has a ticket for its next login. Another
    /// newcomer must not get the same account.</summary>
    [Fact]
    public void ANewcomerWhoseLineBreaksKeepsTheAccount()
    {
        using var server = new RunningServer();
        (int port, string jane) = (server.Host.LoginPort, RunningServer.Secret("jane"));
        Client broken = Client.Enter(port, jane);
        // The order matters: this ticket is issued while the first connection still counts as
        // online, and the next lines wait until the server has noticed its end. An account dropped
        // at that moment would leave the ticket without an owner.
        MSG_QX_LOGIN_USER_OPENID_R ticket = Client.Knock(port, jane);
        broken.Dispose();
        SpinWait.SpinUntil(() => server.Ask(world => world.Online.Count) == 0);
        using (Client game = Client.Enter(ticket))
        {
            // If the number were free again, this newcomer would receive it, and Jane could not
            // create her role or find the same number afterwards.
            Client.Knock(port, RunningServer.Secret("somebody else"));
            Assert.Equal(0, game.Ask<MSG_QX_GAME_USER_CREATE_ROLE_R>(new MSG_QX_GAME_USER_CREATE_ROLE { strNick = "Jane" }).e);
        }
        Assert.Equal(ticket.nUserId, Client.Knock(port, jane).nUserId);
    }

    /// <summary>Otherwise strangers could fill the server's memory.</summary>
    [Fact]
    public void ANewcomerWithAnotherVersionIsForgotten()
    {
        using var server = new RunningServer();
        MSG_QX_LOGIN_USER_OPENID_R ticket = Client.Knock(server.Host.LoginPort, RunningServer.Secret("rosa"));
        using Client old = Client.Enter(ticket, version: 1);
        // The next newcomer gets the same number, which is possible only if nothing was kept for
        // the first.
        Assert.Equal(ticket.nUserId, Client.Knock(server.Host.LoginPort, RunningServer.Secret("sven")).nUserId);
    }

    [Fact]
    public void RubbishOnAnyPortOrAfterTheLoginDoesNotDisturbTheOthers()
    {
        using var server = new RunningServer();
        using Client honest = server.Play("ida");
        var random = new Random(7);
        byte[] rubbish = new byte[3000];
        for (int round = 0; round < 60; round++)
        {
            // Every fourth round logs in as a player, 15 of 60. The other 45 send raw bytes, 15 to
            // each of the three ports.
            int port = new[] { server.Host.GamePort, server.Host.LoginPort, server.Host.HttpPort }[round % 3];
            using Client mean = round % 4 == 0 ? server.Play("mean") : new Client(port);
            random.NextBytes(rubbish);
            if (round % 4 == 0)
            {
                // Complete frames with valid ids and random bodies. The last one is cut off in the middle.
                for (int at = 0; at < rubbish.Length; at += 100)
                {
                    // The body is random already, so the header is written over it: two bytes for
                    // the length, then two for an id from 2003 to 2401, as the upper bound of Next
                    // is exclusive. 3000 bytes make 30 such frames.
                    CQXMSGIO.WriteUInt16At(rubbish, at, 100);
                    CQXMSGIO.WriteUInt16At(rubbish, at + 2, (ushort)random.Next(2003, 2402));
                }
            }
            try
            {
                mean.SendBytes(rubbish.AsSpan(0, random.Next(1, rubbish.Length)));
            }
            catch (SocketException)
            {
                // The server has closed the connection already.
            }
        }
        Assert.Equal(0, honest.Win(10001).e);
    }

    public static TheoryData<byte[]> Floods => [Repeated(new MSG_QX_GAME_USER_STAGE(), 10_000), Repeated(LongList(), 1)];

    static byte[] Repeated(BasicMsgStruct message, int times)
    {
        // Pack reports the length as a ushort, so no frame can be longer than this buffer. The
        // 7000 items of LongList have to fit, too, which the assertion checks.
        byte[] frame = new byte[ushort.MaxValue];
        ushort length = 0;
        Assert.True(message.Pack(frame, ref length));
        return [.. Enumerable.Repeat(frame[..length], times).SelectMany(bytes => bytes)];
    }

    /// <summary>The message that gives the server the most work.</summary>
    static MSG_QX_EQUP_PVE_SET_NUM LongList()
    {
        var list = new MSG_QX_EQUP_PVE_SET_NUM();
        list.ltData.AddRange(Enumerable.Repeat(new MSG_QX_EQUP_PVE_SET_NUM._ITEM { nItemId = 2001, nNum = 5 }, 7000));
        return list;
    }

    [Theory, MemberData(nameof(Floods))]
    public async Task AFloodFromOneConnectionLeavesTheOthersTheirTurns(byte[] many)
    {
        using var server = new RunningServer();
        using Client honest = server.Play("jo");
        using Client flood = server.Play("kim");

        using var stop = new CancellationTokenSource();
        Task flooding = Task.Run(() =>
        {
            try
            {
                while (!stop.IsCancellationRequested)
                    flood.SendBytes(many);
            }
            catch (SocketException)
            {
            }
        });
        // Stage 77 does not exist in the content, so the answer is an error that changes nothing.
        // What counts is that 100 answers arrive while the flood goes on.
        for (int i = 0; i < 100; i++)
            Assert.Equal(2, honest.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 }).e);
        stop.Cancel();
        // Cancelling is not enough, because SendBytes may be blocked and then never looks at the
        // token. Closing the connection ends it with the SocketException caught above. Awaiting
        // the task brings any other exception into the test.
        flood.Dispose();
        await flooding;
    }

    /// <summary>
    /// Strangers are let in at a limited rate. Connections that are closed at once must not use it up, or they would leave a queue behind them.
    /// </summary>
    [Fact]
    public void ClosedConnectionsDoNotDelayLogins()
    {
        const int Knocks = 2000;
        var places = new Places(files: 20_000);
        var line = new Line();
        using var door = new TcpListener(IPAddress.Loopback, 0);
        door.Start();
        using var stranger = new TcpClient();
        stranger.Connect((IPEndPoint)door.LocalEndpoint);
        Socket peer = door.AcceptSocket();
        // All links share one accepted socket. Key and service are null because links that are
        // closed at once never get as far as needing them.
        Link[] links = [.. Enumerable.Range(0, Knocks).Select(_ => new Link(places.Take(peer)!, key: null!, line, service: null!))];
        foreach (Link link in links)
        {
            link.Close();
            line.Add(link);
        }
        // The lambda ignores its link and serves as a counter: TryTake runs 2000 times with the
        // same first argument, and one refusal would make the count too small.
        Assert.Equal(Knocks, links.Count(link => line.TryTake(0, out _)));
    }
}
