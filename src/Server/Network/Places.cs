using System.Net;
using System.Net.Sockets;

namespace Saltwing.Server;

/// <summary>
/// Limits the number of connections. Strangers, which are connections without a player, get a quarter of all places; when these are taken, the oldest stranger
/// is disconnected for the next one. So strangers use up neither the process's file handles nor the places of players. One address gets at most half of all
/// places.
/// </summary>
public sealed class Places
{
    const int MostEver = 20_000, FilesWhereNobodySays = 4096;

    readonly Lock gate = new();
    readonly LinkedList<Place> strangers = [];
    readonly Dictionary<IPAddress, int> byAddress = [];
    readonly int all;
    int taken;

    /// <param name="files">how many files and connections the system lets this program have; 0 asks the system</param>
    public Places(int files = 0) => all = Math.Min((files > 0 ? files : FileLimit()) * 3 / 4, MostEver);

    /// <summary>Registers a connection. Returns null when there is no place left; the connection is then closed.</summary>
    public Place? Take(Socket peer)
    {
        IPAddress address = Place.Plain((IPEndPoint)peer.RemoteEndPoint!);
        Place? oldest = null, place = null;
        lock (gate)
        {
            int here = byAddress.GetValueOrDefault(address);
            if (strangers.Count >= all / 4)
                oldest = strangers.First!.Value;
            if (taken < all && here < all / 2)
            {
                taken++;
                byAddress[address] = here + 1;
                place = new Place(this, peer, address);
                place.AmongStrangers = strangers.AddLast(place);
            }
        }
        oldest?.Dispose();
        if (place is null)
            peer.Dispose();
        return place;
    }

    internal void Keep(Place place)
    {
        lock (gate)
            if (place.AmongStrangers is { List: not null } node)
                strangers.Remove(node);
    }

    internal void Leave(Place place)
    {
        Keep(place);
        lock (gate)
        {
            taken--;
            if (--byAddress[place.Address] == 0)
                byAddress.Remove(place.Address);
        }
    }

    static int FileLimit()
    {
        const string Limits = "/proc/self/limits", Files = "Max open files";
        if (!File.Exists(Limits))
            return OperatingSystem.IsWindows() ? MostEver * 2 : FilesWhereNobodySays;
        string line = File.ReadLines(Limits).First(line => line.StartsWith(Files, StringComparison.Ordinal));
        return int.TryParse(line[Files.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries)[0], out int limit) ? limit : MostEver * 2;
    }
}

/// <summary>The place of one connection, until it is closed.</summary>
public sealed class Place(Places places, Socket socket, IPAddress address) : IDisposable
{
    int left;

    public Socket Socket => socket;
    public IPAddress Address => address;
    public bool IsOnThisMachine => IPAddress.IsLoopback(address);
    internal LinkedListNode<Place>? AmongStrangers { get; set; }

    /// <summary>The address in its IPv4 form, if it has one.</summary>
    public static IPAddress Plain(IPEndPoint end) => end.Address.IsIPv4MappedToIPv6 ? end.Address.MapToIPv4() : end.Address;

    public bool HasLeft => Volatile.Read(ref left) == 1;

    /// <summary>Whether the connection belongs to a player with a role.</summary>
    public bool IsKept { get; private set; }

    /// <summary>Marks the connection as that of a player.</summary>
    public void Keep()
    {
        IsKept = true;
        places.Keep(this);
    }

    public void Dispose()
    {
        socket.Dispose();
        if (Interlocked.Exchange(ref left, 1) == 0)
            places.Leave(this);
    }
}
