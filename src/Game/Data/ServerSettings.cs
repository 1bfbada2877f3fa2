namespace Saltwing.Game;

/// <summary>Another game has the player's settings and accounts.</summary>
public sealed class ProfileInUse(string profile)
    : IOException($"Saltwing is running already with the profile {profile}; --profile FOLDER plays as somebody else");

/// <summary>The player's folder takes nothing: it is write-protected, or the disk is full.</summary>
public sealed class NothingKept(string folder, bool isFull) : IOException(isFull ? $"there is no room left for {folder}" : $"{folder} cannot be written")
{
    public string Folder => folder;

    public bool IsFull => isFull;
}

/// <summary>The file with the player's accounts cannot be read.</summary>
/// <param name="copy">when the last good copy of it was made; none when there is none</param>
public sealed class AccountsDamaged(string file, DateTime? copy) : IOException($"{file} is damaged"
    + (copy is null ? " and has no copy; move it away to begin anew" : $"; --restore goes on with the copy of {copy:yyyy-MM-dd HH:mm}"))
{
    public string File => file;

    public DateTime? Copy => copy;
}

/// <summary>Where the game finds its servers. The program that starts a session fills it in; until then it is a server on this machine.</summary>
public sealed class ServerSettings
{
    /// <summary>Of the list of login servers, where the address names no port.</summary>
    public const int UsualPort = 20080;

    /// <summary>The player's own server begins with the game and may take longer; only then its addresses are known.</summary>
    public Task Ready { get; set; } = Task.CompletedTask;

    /// <summary>Starts the player's own server with the last good copy of his accounts, for when <see cref="AccountsDamaged"/> is the trouble.</summary>
    public Action Restore { get; set; } = static () => { };

    /// <summary>Answers the list of login servers.</summary>
    public string ListAddress { get; set; } = $"http://127.0.0.1:{UsualPort}";

    /// <summary>The list names it, too.</summary>
    public int LoginPort { get; set; } = 20000;

    public string Host => new Uri(ListAddress).DnsSafeHost;

    /// <summary>Not the player's own server: links to it are encrypted, and it gets a secret of its own.</summary>
    public bool IsElsewhere { get; set; }

    /// <summary>The second, since 1970, of its last change; 0 when it is not known.</summary>
    public long Date { get; set; }

    /// <summary>The last call found no machine of this name.</summary>
    public bool IsNameUnknown { get; set; }

    /// <summary>By which settings tell servers apart: several may run on one machine, and the player's own has other ports each time.</summary>
    public string Name => new Uri(ListAddress) is var list && IsElsewhere && list.Port != UsualPort ? list.Authority : list.Host;

    /// <summary>Host of battles between players.</summary>
    public string RoomHost { get; set; } = "127.0.0.1";

    /// <summary>Where players of this server can spend money; empty: it has no store.</summary>
    public string StoreAddress { get; set; } = "";

    /// <summary>Tells which of its products count double; empty: none do.</summary>
    public string PromotionAddress { get; set; } = "";

    /// <summary>Key and id of the web requests; without the key none is sent.</summary>
    public string WebKey { get; set; } = "";

    public string WebAppId { get; set; } = "";

    /// <summary>Plays on the server of a friend.</summary>
    public void Visit(Uri list) => (ListAddress, RoomHost, IsElsewhere) = (list.GetLeftPart(UriPartial.Authority), list.DnsSafeHost, true);
}
