namespace Saltwing.Game;

/// <summary>Another running game uses the player's settings and accounts.</summary>
public sealed class ProfileInUse(string profile)
    : IOException($"Saltwing is running already with the profile {profile}; --profile FOLDER plays as somebody else");

/// <summary>The player's folder cannot be written, because it is write-protected or the disk is full.</summary>
public sealed class NothingKept(string folder, bool isFull) : IOException(isFull ? $"there is no room left for {folder}" : $"{folder} cannot be written")
{
    public string Folder => folder;

    public bool IsFull => isFull;
}

/// <summary>The file with the player's accounts cannot be read.</summary>
/// <param name="copy">time of the last good copy, or null without one</param>
public sealed class AccountsDamaged(string file, DateTime? copy) : IOException($"{file} is damaged"
    + (copy is null ? " and has no copy; move it away to begin anew" : $"; --restore goes on with the copy of {copy:yyyy-MM-dd HH:mm}"))
{
    public string File => file;

    public DateTime? Copy => copy;
}

/// <summary>Addresses of the servers, filled in by the program that starts the session. The default is a server on this machine.</summary>
public sealed class ServerSettings
{
    /// <summary>Port of the login server list if the address names none.</summary>
    public const int UsualPort = 20080;

    /// <summary>Completes when the player's own server has started. Its addresses are not known before.</summary>
    public Task Ready { get; set; } = Task.CompletedTask;

    /// <summary>Restarts the player's own server with the last good copy of its accounts, after <see cref="AccountsDamaged"/>.</summary>
    public Action Restore { get; set; } = static () => { };

    /// <summary>Address of the login server list.</summary>
    public string ListAddress { get; set; } = $"http://127.0.0.1:{UsualPort}";

    /// <summary>Port of the login server, updated from the list of login servers.</summary>
    public int LoginPort { get; set; } = 20000;

    public string Host => new Uri(ListAddress).DnsSafeHost;

    /// <summary>Whether this is not the player's own server. Connections to it are encrypted, and it gets a secret of its own.</summary>
    public bool IsElsewhere { get; set; }

    /// <summary>Time of the last change to the server's program in seconds since 1970, or 0 if unknown.</summary>
    public long Date { get; set; }

    /// <summary>Whether the last lookup of the server's name failed.</summary>
    public bool IsNameUnknown { get; set; }

    /// <summary>Key of the server in the settings. It includes an unusual port, because several servers may run on one machine. The player's own server
    /// has another port each time, so it goes without.</summary>
    public string Name => new Uri(ListAddress) is var list && IsElsewhere && list.Port != UsualPort ? list.Authority : list.Host;

    /// <summary>Host of battles between players.</summary>
    public string RoomHost { get; set; } = "127.0.0.1";

    /// <summary>Address of the server's store for money, or empty without one.</summary>
    public string StoreAddress { get; set; } = "";

    /// <summary>Address that lists products which count double, or empty without one.</summary>
    public string PromotionAddress { get; set; } = "";

    /// <summary>Key and id of the web requests; without the key none is sent.</summary>
    public string WebKey { get; set; } = "";

    public string WebAppId { get; set; } = "";

    /// <summary>Switches to a friend's server.</summary>
    public void Visit(Uri list) => (ListAddress, RoomHost, IsElsewhere) = (list.GetLeftPart(UriPartial.Authority), list.DnsSafeHost, true);
}
