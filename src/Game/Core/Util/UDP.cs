using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Saltwing.Game;

/// <summary>Sends error messages over UDP to the people who run the game's servers. Nothing is sent before <see cref="Open"/>, and lost packets are not
/// repeated. Nothing in the game uses it.</summary>
public sealed class UDP : IException, IDisposable
{
    const int ReportPort = 6200;
    const string Prefix = "saltwing ";

    Socket? socket;
    IPEndPoint? goal;

    public static UDP Instance => Session.Get<UDP>();

    /// <param name="host">IP address; host names are not resolved</param>
    public void Open(string host, int port = ReportPort)
    {
        Close();
        if (!IPAddress.TryParse(host, out IPAddress? address) || address.AddressFamily != AddressFamily.InterNetwork
            || port is < IPEndPoint.MinPort or > IPEndPoint.MaxPort)
            return;
        goal = new IPEndPoint(address, port);
        socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
    }

    public void Send(string text) => Send(Encoding.UTF8.GetBytes(Prefix + text));

    public void Send(byte[] bytes)
    {
        if (socket is not null)
            _ = SendQuietly(socket, bytes, goal!);
    }

    public void Close()
    {
        socket?.Dispose();
        socket = null;
    }

    public void Dispose() => Close();

    /// <summary>Does nothing, because failures of the sender itself are not reported.</summary>
    void IException.ErrorException(string message, object? about) { }

    static async Task SendQuietly(Socket socket, byte[] bytes, IPEndPoint goal)
    {
        try
        {
            await socket.SendToAsync(bytes, goal).ConfigureAwait(false);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // a report about this failure would fail, too
        }
    }
}

/// <summary>Receiver of errors that should be reported.</summary>
public interface IException
{
    void ErrorException(string message, object? about);
}

/// <summary>Reports network errors.</summary>
public sealed class NetException : IException
{
    public void ErrorException(string message, object? about) => UDP.Instance.Send(Encoding.UTF8.GetBytes(message));
}

/// <summary>Reports errors of the object that it belongs to.</summary>
public sealed class ComponentErrorReporter : Component, IException
{
    public void ErrorException(string message, object? about) => UDP.Instance.Send(Encoding.UTF8.GetBytes(message));
}
