/*
 * Binds a TCP socket to one address and port and hands accepted connections to a callback while
 * the socket is open. The constructor does the binding itself, so a port that cannot be had is
 * reported to its caller; only then does it start the accept loop, which nobody awaits. A peer
 * first needs a place from Places, and with one it goes on to the callback. Dispose closes the
 * socket, which in turn ends the loop.
 */
using System.Net;
using System.Net.Sockets;

namespace Saltwing.Server;

/// <summary>Listens on one port and hands on each connection.</summary>
public sealed class Port : IDisposable
{
    readonly Socket socket;

    /// <param name="number">0 takes a free one</param>
    public Port(IPAddress address, int number, Places places, Action<Place> connected)
    {
        socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            socket.Bind(new IPEndPoint(address, number));
            socket.Listen(512);
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.AddressNotAvailable)
        {
            throw new IOException($"--listen {address}: this machine does not have the address", error);
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.AddressAlreadyInUse)
        {
            throw new IOException($"port {number} is taken; --ports names others", error);
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.AccessDenied)
        {
            throw new IOException($"this system does not let you use port {number}; --ports names others", error);
        }
        Accept(places, connected);
    }

    /// <summary>
    /// Asks the socket, not the constructor's argument, so 0 has become the port that the system
    /// chose.
    /// </summary>
    public int Number => ((IPEndPoint)socket.LocalEndPoint!).Port;

    async void Accept(Places places, Action<Place> connected)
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
                // Dispose has closed the listening socket, which is the regular end of this loop.
                return;
            }
            catch (SocketException)
            {
                // Possibly too many open files. There are free ones again when a player leaves.
                await Task.Delay(100);
                continue;
            }
            Place? place = null;
            try
            {
                peer.NoDelay = true;
                place = places.Take(peer);
                if (place is not null)
                    connected(place);
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException)
            {
                // The peer has disconnected already.
                place?.Dispose();
                // Needed when the failure came before Take returned, because place is still null
                // then.
                peer.Dispose();
            }
        }
    }

    public void Dispose() => socket.Dispose();
}
