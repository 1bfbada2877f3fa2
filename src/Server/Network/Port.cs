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
            try
            {
                Socket peer = await socket.AcceptAsync();
                peer.NoDelay = true;
                connected(peer);
            }
            catch (ObjectDisposedException)
            {
                return;
            }
            catch (SocketException error)
            {
                // Disposing ends a waiting accept with this; anything else, such as too many open files, may pass.
                if (error.SocketErrorCode == SocketError.OperationAborted)
                    return;
                await Task.Delay(100);
            }
        }
    }

    public void Dispose() => socket.Dispose();
}
