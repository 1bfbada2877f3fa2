/*
 * Relays datagrams between one player and the room. The player sends to Port, and far passes the
 * packets on, so the room knows the player by far's address. That is why Say, which also uses far,
 * looks like the player. Only packets towards the room are kept for Overheard.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Saltwing.Rooms.Tests;

/// <summary>The connection of one player, with an attacker on it who can read all packets and send others from the player's address.</summary>
sealed class Wire : IDisposable
{
    readonly UdpClient near = new(new IPEndPoint(IPAddress.Loopback, 0)), far;
    readonly ConcurrentQueue<byte[]> heard = new();
    IPEndPoint? player;

    public Wire(int roomPort)
    {
        far = new UdpClient("127.0.0.1", roomPort);
        Carry(near, packet =>
        {
            heard.Enqueue(packet);
            far.Send(packet);
        });
        Carry(far, packet => near.Send(packet, player));
    }

    public int Port => ((IPEndPoint)near.Client.LocalEndPoint!).Port;

    public byte[][] Overheard() => [.. heard];

    public void Say(byte[] packet) => far.Send(packet);

    public void Dispose()
    {
        near.Dispose();
        far.Dispose();
    }

    /// <summary>
    /// Each direction has a blocking thread of its own. Dispose closes the sockets, which makes
    /// Receive throw and so ends the loop.
    /// </summary>
    void Carry(UdpClient from, Action<byte[]> on) => new Thread(() =>
    {
        try
        {
            while (true)
            {
                IPEndPoint? sender = null;
                byte[] packet = from.Receive(ref sender);
                player = from == near ? sender : player;
                on(packet);
            }
        }
        catch (Exception end) when (end is SocketException or ObjectDisposedException)
        {
        }
    }) { IsBackground = true }.Start();
}
