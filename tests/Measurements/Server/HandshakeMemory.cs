using System.Net;
using System.Net.Sockets;

namespace Saltwing.Measurements;

/// <summary>Memory of the server after 40,000 connections that began an encryption and went no further.</summary>
public sealed class HandshakeMemory : Measurement
{
    const int Connections = 40_000, AtOnce = 500;

    /// <summary>The beginning of a TLS handshake of 512 bytes.</summary>
    static readonly byte[] beginning = [0x16, 3, 1, 2, 0, 1];

    public override string Name => "server, broken handshakes";
    public override string Unit => "MB";
    public override double Limit => 160;
    public override int Runs => 1;

    public override double Run()
    {
        using var server = new MeasuredServer();
        var open = new Queue<Socket>();
        for (int i = 0; i < Connections; i++)
        {
            // closing without a goodbye frees the port at once
            var stranger = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { LingerState = new(true, 0) };
            stranger.Connect(IPAddress.Loopback, server.LoginPort);
            stranger.Send(beginning);
            open.Enqueue(stranger);
            if (open.Count > AtOnce)
                open.Dequeue().Dispose();
        }
        foreach (Socket stranger in open)
            stranger.Dispose();
        // a login waits until the server has dealt with the others
        Peer.Play(server.LoginPort, 0).GetAwaiter().GetResult().Dispose();
        return server.Megabytes;
    }
}
