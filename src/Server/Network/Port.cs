using System.Net;
using System.Net.Sockets;

namespace Saltwing.Server;

/// <summary>Listens on one port and hands on whoever connects.</summary>
public sealed class Port : IDisposable
{
    private readonly Socket socket;

    /// <param name="number">0 takes a free one</param>
    public Port(IPAddress address, int number, Action<Socket> connected)
    {
        socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(address, number));
        socket.Listen(512);
        Accept(connected);
    }

    public int Number => ((IPEndPoint)socket.LocalEndPoint!).Port;

    private async void Accept(Action<Socket> connected)
    {
        while (true)
        {
            Socket peer;
            try
            {
                peer = await socket.AcceptAsync();
            }
            catch (Exception error) when (error is ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException)
            {
                // Too many open files, perhaps: it passes when somebody leaves.
                await Task.Delay(100);
                continue;
            }
            try
            {
                peer.NoDelay = true;
                connected(peer);
            }
            catch (SocketException)
            {
                // Gone before it was greeted.
                peer.Dispose();
            }
        }
    }

    public void Dispose() => socket.Dispose();
}
