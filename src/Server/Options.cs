/*
 * Holds the server's settings and reads them from the command line. Parse begins with the defaults
 * and replaces the record with a changed copy for each option, so a later option overrides an
 * earlier one, except that gifts add up. Small helpers check and convert the values. What they
 * refuse ends in a FormatException, whose message Program shows before it exits with 2.
 */
using System.Net;
using System.Net.Sockets;

namespace Saltwing.Server;

public sealed record Options
{
    /// <summary>
    /// Parse does not read this text, so an option that is added or changed there must be changed
    /// here as well. --help itself is handled by Program, before Parse is called.
    /// </summary>
    public const string Help = """
        Saltwing's server: accounts, progress and everything that players own.

          --folder DIR              where the database lives (default: the present folder)
          --assets DIR              the built game content (default: the nearest to the program)
          --ports HTTP,LOGIN,GAME,ROOMS   default 20080,20000,20001,20002; the last one is UDP
          --child                   ends when its input closes, that is with the game that started it
          --free-ports              as --child, on ports that are free; one line of JSON on the output names them
          --listen ADDRESS          default 127.0.0.1; 0.0.0.0 lets friends in
          --gift CODE=ITEM,N|…      adds a gift code that each player can use once
          --restore                 if the accounts are damaged: goes back to the last good copy
          --store ADDRESS           a web page of yours that sells diamonds for money; without it nobody is asked for any
          --store-key FILE          holds the key with which it signs what was paid; readable by you alone
          --developer               lets players set their own gold and items
          --in-haste                lets battles be over soon, as in journeys
        """;

    public string Folder { get; init; } = ".";
    /// <summary>
    /// The search runs for each new Options(), even if --assets replaces its result later. Copies
    /// made by "with" do not repeat it.
    /// </summary>
    public string Assets { get; init; } = NearestAssets();
    public int HttpPort { get; init; } = 20080;
    public int LoginPort { get; init; } = 20000;
    public int GamePort { get; init; } = 20001;

    /// <summary>
    /// Null means that no port was given, which keeps an explicit 0 apart from the default.
    /// </summary>
    readonly int? roomPort;

    /// <summary>UDP port for multiplayer battles. By default the one after the game's port.</summary>
    public int RoomPort { get => roomPort ?? (GamePort == 0 ? 0 : GamePort + 1); init => roomPort = value; }

    /// <summary>
    /// Also changes what Program prints and which typed lines it obeys.
    /// </summary>
    public bool Child { get; init; }
    /// <summary>
    /// Loopback, so other machines can connect only after --listen.
    /// </summary>
    public IPAddress Listen { get; init; } = IPAddress.Loopback;
    public List<(string Code, string Rewards)> Gifts { get; init; } = [];
    public bool Developer { get; init; }

    /// <summary>See <see cref="Server.Store"/>. Both options must be given, or none.</summary>
    public string? Store { get; init; }
    public string? StoreKey { get; init; }

    /// <summary>Replaces damaged accounts with the newest intact backup at the start.</summary>
    public bool Restore { get; init; }

    /// <summary>
    /// For journeys (scripted test runs), which fly faster than real time: counts battles however short they were, shortens multiplayer battles, and draws the
    /// same random prizes each time.
    /// </summary>
    public bool InHaste { get; init; }

    /// <summary>
    /// Throws a FormatException for an unknown option, a missing value or one that a helper
    /// refuses. No arguments give the defaults.
    /// </summary>
    public static Options Parse(string[] args)
    {
        var options = new Options();
        var rest = new Queue<string>(args);
        // Takes the value off the same queue that the loop reads, so the loop goes on with the
        // argument after it. If --folder comes last, the queue is empty and this throws.
        string Value(string option) => rest.TryDequeue(out string? value) ? value : throw new FormatException($"{option} needs a value");
        while (rest.TryDequeue(out string? option))
            options = option switch
            {
                "--folder" => options with { Folder = Value(option) },
                "--assets" => options with { Assets = Existing(option, Value(option)) },
                "--ports" => Ports(options, Value(option)),
                "--child" => options with { Child = true },
                "--free-ports" => options with { Child = true, HttpPort = 0, LoginPort = 0, GamePort = 0, RoomPort = 0 },
                "--listen" => options with { Listen = Address(Value(option)) },
                "--gift" => options with { Gifts = [.. options.Gifts, Gift(Value(option))] },
                "--store" => options with { Store = Value(option) },
                "--store-key" => options with { StoreKey = Value(option) },
                "--restore" => options with { Restore = true },
                "--in-haste" => options with { InHaste = true },
                "--developer" => options with { Developer = true },
                _ => throw new FormatException($"{option} is not known; --help lists what is"),
            };
        return options;
    }

    static Options Ports(Options options, string text)
    {
        string[] parts = text.Split(',');
        // ushort limits each number to 0 to 65535 and refuses empty parts, so the parsing below
        // cannot fail.
        if (parts.Length is not (3 or 4) || parts.Any(part => !ushort.TryParse(part, out _)))
            throw new FormatException("--ports needs numbers: HTTP,LOGIN,GAME,ROOMS");
        // Three numbers set the room port to 0, not to the one after the game's port: "80,81,82"
        // gives 0, "80,81,82,90" gives 90.
        return options with
        {
            HttpPort = ushort.Parse(parts[0]), LoginPort = ushort.Parse(parts[1]), GamePort = ushort.Parse(parts[2]),
            RoomPort = parts.Length > 3 ? ushort.Parse(parts[3]) : 0,
        };
    }

    /// <summary>
    /// Takes IPv4 only: "::1" is a valid address but is refused. Whether the machine has the
    /// address shows only when Port binds to it.
    /// </summary>
    static IPAddress Address(string text) => IPAddress.TryParse(text, out IPAddress? address) && address.AddressFamily == AddressFamily.InterNetwork
        ? address
        : throw new FormatException("--listen needs an address of this machine, such as 192.168.0.7, or 0.0.0.0 for all of them");

    /// <summary>
    /// Checked here, so that a mistyped folder is reported as a wrong option. --folder has no such
    /// check.
    /// </summary>
    static string Existing(string option, string folder) => Directory.Exists(folder) ? folder : throw new FormatException($"{option}: there is no folder {folder}");

    /// <summary>
    /// Splits at the first "=" only: "HELLO=5,2|7,1" gives the code HELLO and the rewards
    /// "5,2|7,1". Without "=" the rewards are empty.
    /// </summary>
    static (string, string) Gift(string text) => text.Split('=', 2) is [var code, var rewards] ? (code, rewards) : (text, "");

    /// <summary>The assets folder beside a shipped program, or in the build folder above a development build.</summary>
    static string NearestAssets()
    {
        // Climbs until the root has no parent. The nearest folder wins, and within one folder
        // "assets" comes before "build/assets".
        for (string? folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
            foreach (string place in (string[])["assets", Path.Combine("build", "assets")])
                if (Directory.Exists(Path.Combine(folder, place)))
                    return Path.Combine(folder, place);
        // Nothing was found; this relative path is not checked and refers to the present folder.
        return "assets";
    }
}
