/*
 * Turns the words of the command line into the values that decide what the program runs. Read
 * queues the words and Take handles one option at a time, pulling that option's own values from
 * the same queue through Value. The first mistake lands in Error and ends the reading, so the
 * other properties are complete only while Error is null. A value given twice replaces the earlier
 * one, except for --journey, which adds to its list.
 */
using System.Globalization;
using Saltwing.Engine;
using Saltwing.Game;

namespace Saltwing;

/// <summary>The game's command-line options.</summary>
sealed record Options
{
    /// <summary>
    /// Kept in step with Take by hand; the 5 seconds shown for --after repeat the default of After.
    /// </summary>
    public const string Help = """
        --server HOST           play on another server than the game's own; HOST:PORT where it has a port of its own
        --profile FOLDER        settings and account of another player
        --restore               if the accounts are damaged: goes back to the last good copy
        --journey FILE …        play a script and end; several are players who meet on one server. Alone and fast, or with
          --window                  to watch it
          --pictures FOLDER         for the pictures that it takes; nothing else is drawn without --window
          --seed N                  other luck
        --gallery [SCENE]       look at sea, sky, planes and effects instead of playing
        --chinese               texts in Chinese, until the settings say otherwise
        --keys                  as with a gamepad in hand: the focus is seen
        --size WIDTHxHEIGHT     size of the window
        --picture FILE          keep one picture as PNG and end
        --after SECONDS         when to take it (5); 3,4.5,8 takes one at each, 3..8 ten a second
        --low                   less detail for slow machines
        --high                  more of it for graphics cards
        --help
        """;

    /// <summary>Address of the server's login list; null for the game's own server.</summary>
    public Uri? Server { get; private set; }

    public string? Profile { get; private set; }

    public bool Restore { get; private set; }

    public string? Journey => Journeys.Count > 0 ? Journeys[0] : null;

    public List<string> Journeys { get; } = [];

    public bool Watched { get; private set; }

    public string? Pictures { get; private set; }

    public int? Seed { get; private set; }

    public bool Gallery { get; private set; }

    public string? GalleryScene { get; private set; }

    public bool Chinese { get; private set; }

    public bool Keys { get; private set; }

    /// <summary>Null when the window opens as the player has left it.</summary>
    public (int Width, int Height)? Size { get; private set; }

    public int Width => Size?.Width ?? 1280;

    public int Height => Size?.Height ?? 720;

    public string? Picture { get; private set; }

    public float[] After { get; private set; } = [5f];

    /// <summary>Null when the player's settings decide.</summary>
    public Quality? Detail { get; private set; }

    /// <summary>
    /// Detail stays null when neither --low nor --high was given, so callers can still tell no
    /// choice from a chosen level.
    /// </summary>
    public Quality Quality => Detail ?? Quality.Normal;

    public bool WantsHelp { get; private set; }

    /// <summary>Message about a wrong argument; null when all are valid.</summary>
    public string? Error { get; private set; }

    public static Options Read(string[] arguments)
    {
        var options = new Options();
        var rest = new Queue<string>(arguments);
        while (options.Error is null && rest.TryDequeue(out string? word))
            options.Take(word, rest);
        return options;
    }

    void Take(string word, Queue<string> rest)
    {
        switch (word)
        {
            case "--server":
                // Value may already have reported a missing word; here and in the cases below, ??=
                // keeps that message.
                Server = AddressOf(Value(word, rest));
                if (Server is null)
                    Error ??= "--server takes the name or the address of a machine, and perhaps a colon and a port";
                break;
            case "--profile":
                Profile = Value(word, rest);
                break;
            case "--journey":
                // The first word is taken whatever it looks like, later ones only up to the next
                // that starts with a dash: --journey a b --window gives two scripts, then the
                // option.
                do
                    Journeys.Add(Value(word, rest));
                while (rest.TryPeek(out string? next) && !next.StartsWith('-'));
                break;
            case "--restore":
                Restore = true;
                break;
            case "--window":
                Watched = true;
                break;
            case "--pictures":
                Pictures = Value(word, rest);
                break;
            case "--seed":
                if (int.TryParse(Value(word, rest), out int seed))
                    Seed = seed;
                else
                    Error ??= "--seed takes a whole number";
                break;
            case "--gallery":
                Gallery = true;
                // The scene is optional: peeking leaves a following option in the queue for the
                // next call of Take.
                if (rest.TryPeek(out string? scene) && !scene.StartsWith('-'))
                    GalleryScene = rest.Dequeue();
                break;
            case "--chinese":
                Chinese = true;
                break;
            case "--keys":
                Keys = true;
                break;
            case "--size":
                Size = SizeOf(Value(word, rest));
                if (Size is null)
                    Error ??= "--size takes a width and a height, like 1280x720";
                break;
            case "--picture":
                Picture = Value(word, rest);
                break;
            case "--after":
                // 3,5..5.3 becomes 3, 5, 5.1 and 5.2. One unreadable part turns into -1 and fails
                // the whole option.
                After = [.. Value(word, rest).Split(',').SelectMany(Moments)];
                if (After.Any(static seconds => seconds < 0f))
                    Error ??= "--after takes a number of seconds, or several with commas between them";
                break;
            case "--low":
                Detail = Quality.Low;
                break;
            case "--high":
                Detail = Quality.High;
                break;
            case "--help":
                WantsHelp = true;
                break;
            default:
                Error = $"{word} is not known; --help lists what is";
                break;
        }
    }

    /// <summary>
    /// 1280x720 passes, while 1280, 0x720 and 1x2x3 give null.
    /// </summary>
    public static (int Width, int Height)? SizeOf(string text) => text.Split('x') is [var wide, var high]
        && int.TryParse(wide, out int width) && int.TryParse(high, out int height) && width > 0 && height > 0 ? (width, height) : null;

    /// <summary>
    /// Null for anything with a user name, path, query or fragment. NAME:7000 keeps its port; NAME
    /// alone reports port -1 and gets UsualPort.
    /// </summary>
    static Uri? AddressOf(string server)
    {
        // A bare IPv6 address needs brackets, or its colons would be confused with the one before
        // a port.
        string host = Uri.CheckHostName(server) == UriHostNameType.IPv6 ? $"[{server}]" : server;
        // a scheme without a default port shows whether the address names a port
        return Uri.TryCreate($"server://{host}", UriKind.Absolute, out Uri? named) && Uri.CheckHostName(named.DnsSafeHost) != UriHostNameType.Unknown
            && named is { UserInfo: "", PathAndQuery: "" or "/", Fragment: "" }
            ? new UriBuilder("http", named.Host, named.Port > 0 ? named.Port : ServerSettings.UsualPort).Uri
            : null;
    }

    static IEnumerable<float> Moments(string text)
    {
        // The invariant culture keeps the point as decimal sign whatever the machine's language;
        // -1 marks unreadable text for the check in Take.
        float[] ends = [.. text.Split("..").Select(static time => float.TryParse(time, CultureInfo.InvariantCulture, out float seconds) ? seconds : -1f)];
        // 3..8 gives 5 / 0.1 = 50 moments, from 3 to 7.9, without the end itself. Rounding absorbs
        // float errors that a plain cast could turn into one moment less, and Max keeps one moment
        // when both ends are equal.
        return ends is [>= 0f and var from, >= 0f and var to]
            ? Enumerable.Range(0, Math.Max(1, (int)MathF.Round((to - from) / PictureTaker.FilmStep))).Select(i => from + i * PictureTaker.FilmStep)
            : ends;
    }

    /// <summary>
    /// On an empty queue this sets Error and returns empty text instead of throwing, so the calling
    /// case still runs to its end before Read stops.
    /// </summary>
    string Value(string word, Queue<string> rest)
    {
        if (rest.TryDequeue(out string? value))
            return value;
        Error = $"{word} needs something behind it";
        return "";
    }
}
