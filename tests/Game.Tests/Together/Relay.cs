/*
 * Stands between a game and the server so that a test can disturb their traffic while both keep
 * running. Welcome accepts each TCP connection, Join opens its counterpart to the server, and two
 * Carry loops copy the bytes. CarryPackets and CarryBack do the same for the battle's UDP packets
 * and hand each one to Pass. The test sets Links and Rooms, and the background tasks read them for
 * each piece of data, so a change also affects existing connections. Dispose ends all these tasks.
 */
using Saltwing.Game.Tests.Net;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Saltwing.Game.Tests.Together;

/// <summary>State of one kind of connection.</summary>
public enum LineState
{
    Fair,

    /// <summary>Nothing gets through, and neither side is told.</summary>
    Deaf,

    /// <summary>Connections are closed, and new ones fail.</summary>
    Cut,

    /// <summary>Everything arrives half a second late.</summary>
    Slow,
}

/// <summary>A proxy between a game and a server. It has the server's ports at an address of its own.</summary>
public sealed class Relay : IDisposable
{
    const int SlowMilliseconds = 500;

    /// <summary>
    /// Shared by all relays and raised atomically, because tests create relays on several threads.
    /// </summary>
    static int last = 1;

    readonly CancellationTokenSource end = new();
    /// <summary>
    /// Used as a set: it holds both sockets of each pair, so that Links can close them from the
    /// test's thread.
    /// </summary>
    readonly ConcurrentDictionary<Socket, bool> open = new();
    readonly List<TcpListener> doors = [];
    readonly Socket room;
    readonly IPEndPoint battle;
    readonly int httpPort, loginPort;
    /// <summary>
    /// Volatile, because the test's thread writes them and the background tasks poll them.
    /// </summary>
    volatile LineState links, rooms;

    public Relay(HostedServer server)
    {
        (httpPort, loginPort) = (server.HttpPort, server.LoginPort);
        int number = Interlocked.Increment(ref last);
        Address = IPAddress.Parse($"127.0.{number / 250}.{number % 250 + 2}");
        foreach (int port in (int[])[server.HttpPort, server.LoginPort, server.GamePort])
        {
            var door = new TcpListener(Address, port);
            door.Start();
            doors.Add(door);
            _ = Welcome(door, port);
        }
        battle = new(IPAddress.Loopback, server.RoomPort);
        room = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        room.Bind(new IPEndPoint(Address, server.RoomPort));
        _ = CarryPackets();
    }

    IPAddress Address { get; }

    /// <summary>Makes a game connect through this proxy, as to a friend's server.</summary>
    public void Lead(ServerSettings game)
    {
        (game.ListAddress, game.LoginPort, game.RoomHost) = ($"http://{Address}:{httpPort}", loginPort, Address.ToString());
        game.IsElsewhere = true;
    }

    /// <summary>State of all connections except the battle's.</summary>
    public LineState Links
    {
        get => links;
        set
        {
            // The state changes before the sockets are closed, so Welcome turns away a game that
            // reconnects at once.
            links = value;
            if (value != LineState.Cut)
                return;
            foreach (Socket socket in open.Keys)
                socket.Dispose();
            open.Clear();
        }
    }

    /// <summary>State of the battle's connection.</summary>
    public LineState Rooms { get => rooms; set => rooms = value; }

    public void Dispose()
    {
        // Cancelling comes first, because it also releases the tasks that wait in a deaf line.
        // Cutting the links then closes the remaining pairs.
        end.Cancel();
        doors.ForEach(static door => door.Dispose());
        room.Dispose();
        Links = LineState.Cut;
        end.Dispose();
    }

    async Task Welcome(TcpListener door, int port)
    {
        try
        {
            while (true)
            {
                Socket game = await door.AcceptSocketAsync(end.Token).ConfigureAwait(false);
                // The listener stays open during a cut, so a new connection is accepted and then
                // closed at once.
                if (links == LineState.Cut)
                {
                    game.Dispose();
                    continue;
                }
                var server = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
                game.NoDelay = true;
                // Registered before the server side is connected, so a cut also reaches a pair
                // that is still being set up.
                open[game] = open[server] = true;
                _ = Join(game, server, port);
            }
        }
        catch (Exception error) when (IsEnd(error))
        {
            // the test is over
        }
    }

    async Task Join(Socket game, Socket server, int port)
    {
        try
        {
            await server.ConnectAsync(IPAddress.Loopback, port).ConfigureAwait(false);
            // When one direction ends, the whole pair is closed, which ends the other direction
            // too.
            await Task.WhenAny(Carry(game, server), Carry(server, game)).ConfigureAwait(false);
        }
        catch (Exception error) when (IsEnd(error))
        {
            // one side has disconnected
        }
        // On a deaf line the sockets stay open, or one side would learn that the other has gone.
        while (links == LineState.Deaf && !end.IsCancellationRequested)
            await Task.Delay(50).ConfigureAwait(false);
        foreach (Socket socket in (Socket[])[game, server])
        {
            socket.Dispose();
            open.TryRemove(socket, out _);
        }
    }

    async Task Carry(Socket from, Socket to)
    {
        byte[] bytes = new byte[0x10000];
        try
        {
            while (await from.ReceiveAsync(bytes).ConfigureAwait(false) is > 0 and var count)
            {
                if (links == LineState.Slow)
                    await Task.Delay(SlowMilliseconds, end.Token).ConfigureAwait(false);
                // The bytes are held back, not dropped, because a TCP stream must continue without
                // a gap once the line is fair again.
                while (links == LineState.Deaf)
                    await Task.Delay(50, end.Token).ConfigureAwait(false);
                await to.SendAsync(bytes.AsMemory(0, count)).ConfigureAwait(false);
            }
        }
        catch (Exception error) when (IsEnd(error))
        {
            // the other direction ends, too
        }
    }

    async Task CarryPackets()
    {
        // Each game gets its own socket towards the server, so the server can tell the senders
        // apart and CarryBack knows whose answer it receives.
        var ways = new Dictionary<EndPoint, Socket>();
        byte[] bytes = new byte[0x10000];
        try
        {
            while (true)
            {
                var anybody = new IPEndPoint(IPAddress.Any, 0);
                SocketReceiveFromResult come = await room.ReceiveFromAsync(bytes, SocketFlags.None, anybody, end.Token).ConfigureAwait(false);
                if (!ways.TryGetValue(come.RemoteEndPoint, out Socket? way))
                {
                    way = ways[come.RemoteEndPoint] = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
                    way.Bind(new IPEndPoint(IPAddress.Loopback, 0));
                    _ = CarryBack(way, come.RemoteEndPoint);
                }
                Pass(bytes.AsMemory(0, come.ReceivedBytes), packet => way.SendTo(packet, battle));
            }
        }
        catch (Exception error) when (IsEnd(error))
        {
            foreach (Socket way in ways.Values)
                way.Dispose();
        }
    }

    async Task CarryBack(Socket way, EndPoint game)
    {
        byte[] bytes = new byte[0x10000];
        try
        {
            while (true)
            {
                int count = await way.ReceiveAsync(bytes, end.Token).ConfigureAwait(false);
                Pass(bytes.AsMemory(0, count), packet => room.SendTo(packet, game));
            }
        }
        catch (Exception error) when (IsEnd(error))
        {
            // the game has disconnected
        }
    }

    /// <summary>
    /// Packets are lost while the line is deaf or cut, as UDP allows. On a slow line each has its
    /// own delay, so they overlap instead of queueing.
    /// </summary>
    void Pass(Memory<byte> packet, Action<byte[]> send)
    {
        if (rooms is LineState.Deaf or LineState.Cut)
            return;
        // The receive loop reuses its buffer for the next packet, which may arrive before a
        // delayed one is sent.
        byte[] copy = packet.ToArray();
        if (rooms == LineState.Fair)
            send(copy);
        else
            _ = Later();

        async Task Later()
        {
            await Task.Delay(SlowMilliseconds).ConfigureAwait(false);
            // The delay is not cancelled, so the sockets may be closed by the time it ends.
            if (!end.IsCancellationRequested)
                send(copy);
        }
    }

    static bool IsEnd(Exception error) => error is SocketException or ObjectDisposedException or OperationCanceledException or IOException;
}
