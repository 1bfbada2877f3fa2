using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Saltwing.Server;

/// <summary>What the owner of a server tells his friends.</summary>
public static class Invitation
{
    /// <summary>Where games look when the address names no port.</summary>
    const int UsualPort = 20080;

    public static string Of(Host host, IPAddress listen)
    {
        string own = (listen.Equals(IPAddress.Any) ? InHouse() : listen)?.ToString() ?? Dns.GetHostName();
        string port = host.HttpPort == UsualPort ? "" : $":{host.HttpPort}";
        return $"""
            Friends who were sent the players' folder join with: Saltwing.exe --server {own}{port} (on Linux ./Saltwing)
            Those who have the source code: ./play --server {own}{port}
            Ports that must let them in: {host.HttpPort}, {host.LoginPort}, {host.GamePort} (TCP) and {host.World.Rooms.Port} (UDP)
            """;
    }

    /// <summary>The address on the way out of this machine: virtual networks have no gateway.</summary>
    static IPAddress? InHouse() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(net => net is { OperationalStatus: OperationalStatus.Up, NetworkInterfaceType: not NetworkInterfaceType.Loopback }).Select(net =>
            net.GetIPProperties())
        .OrderByDescending(net => net.GatewayAddresses.Count).SelectMany(net => net.UnicastAddresses).Select(one => one.Address)
        .FirstOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork);
}
