using System.Globalization;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>
/// Everything that the tables of one game hold: their source, their managers, the language.
/// Two games in one process each use a set of their own; the static accessors read the current one.
/// </summary>
public sealed class TableSet
{
    public const string VersionName = "tables/version", DateName = "tables/date";

    [ThreadStatic] static TableSet? current;
    static readonly TableSet none = new(_ => null);
    static int slotCount;

    object?[] managers = new object?[128];
    TableCipher? cipher;

    /// <param name="source">gives the bytes of an asset by its name, null when there is none</param>
    public TableSet(Func<string, byte[]?> source) => Source = source;

    /// <summary>The set of this thread, or else an empty one.</summary>
    public static TableSet Current => current ?? none;

    public Func<string, byte[]?> Source { get; }

    /// <summary>Another number for other rows, whatever their texts say; 0 for a set that was never built.</summary>
    public int Version => Source(VersionName) is { } number ? int.Parse(number, CultureInfo.InvariantCulture) : 0;

    /// <summary>The second, since 1970, of the last change to the game; 0 when it is not known.</summary>
    public long Date => Source(DateName) is { } second ? long.Parse(second, CultureInfo.InvariantCulture) : 0;

    public I18n Texts { get; } = new();

    /// <summary>Rows hold player texts in the language that is set when their table loads.</summary>
    public Language Language { get; set; } = Language.zhCN;

    /// <summary>What lookups ask about the player who is logged in.</summary>
    public IPlayerState Player { get; set; } = new NewPlayer();

    /// <summary>Takes the loads of start-up, one action a table, and runs them on later frames.</summary>
    public Action<Action> Queue { get; set; } = load => load();

    public Action<string> LogError { get; set; } = Console.Error.WriteLine;
    public Random Random { get; init; } = new();

    internal TableCipher Cipher => cipher ??= TableCipher.Read(Source(TableCipher.AssetName)
        ?? throw new FileNotFoundException($"asset {TableCipher.AssetName} is missing: the tables cannot be read"));

    /// <summary>Makes a set the one of this thread; null takes it away.</summary>
    public static void Use(TableSet? set) => current = set;

    /// <summary>A set over a folder of built assets.</summary>
    public static TableSet FromFolder(string folder, Language language = Language.zhCN) =>
        new(name => File.Exists(Path.Combine(folder, name)) ? File.ReadAllBytes(Path.Combine(folder, name)) : null)
        {
            Language = language,
        };

    /// <summary>A small set from plain JSON texts, for tests and tools; it reads them the way the game does.</summary>
    public static TableSet FromTexts(params (string Table, string Json)[] texts)
    {
        var cipher = new TableCipher("0011223344556677", "7766554433221100", "fixture text", "tables/", ".bytes", "/", "_");
        Dictionary<string, byte[]> assets = texts.ToDictionary(text => cipher.AssetPath(text.Table), text => cipher.Pack(text.Table, text.Json));
        assets[TableCipher.AssetName] = JsonSerializer.SerializeToUtf8Bytes(cipher);
        return new(assets.GetValueOrDefault);
    }

    internal static int NewSlot() => Interlocked.Increment(ref slotCount) - 1;

    internal object? this[int slot]
    {
        get => slot < managers.Length ? managers[slot] : null;
        set
        {
            if (slot >= managers.Length)
                Array.Resize(ref managers, slot * 2);
            managers[slot] = value;
        }
    }
}
