using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Saltwing.Server;

/// <summary>Tells the owner of a server how friends can join it.</summary>
public static class Invitation
{
    /// <summary>Port that games use when the address names none.</summary>
    const int UsualPort = 20080;

    public static string Of(Host host, IPAddress listen)
    {
        string own = (listen.Equals(IPAddress.Any) ? InHouse() : listen)?.ToString() ?? Dns.GetHostName();
        string port = host.HttpPort == UsualPort ? "" : $":{host.HttpPort}";
        if (IPAddress.IsLoopback(listen))
            return $"Only games on this machine can join, with --server {own}{port}. To let friends in, start the server with --listen 0.0.0.0";
        return $"""
            Friends who were sent the players' folder join with: Saltwing.exe --server {own}{port} (on Linux ./Saltwing)
            Those who have the source code: ./play --server {own}{port}
            Ports that must let them in: {host.HttpPort}, {host.LoginPort}, {host.GamePort} (TCP) and {host.World.Rooms.Port} (UDP)
            """;
    }

    /// <summary>The machine's address in its local network. Interfaces with a gateway come first, because virtual networks have none.</summary>
    static IPAddress? InHouse() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(net => net is { OperationalStatus: OperationalStatus.Up, NetworkInterfaceType: not NetworkInterfaceType.Loopback })
        .Select(net => net.GetIPProperties())
        .OrderByDescending(net => net.GatewayAddresses.Count).SelectMany(net => net.UnicastAddresses).Select(one => one.Address)
        .FirstOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork);
}
