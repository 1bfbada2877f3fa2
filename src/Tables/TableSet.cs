using System.Globalization;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>
/// The tables of one game, with their source, managers and language. Several games in one process each have their own set; the static
/// properties use the current one.
/// </summary>
public sealed class TableSet
{
    public const string VersionName = "tables/version", DateName = "tables/date";

    [ThreadStatic] static TableSet? current;
    static readonly TableSet none = new(_ => null);
    static int slotCount;

    object?[] managers = new object?[128];
    TableCipher? cipher;

    /// <param name="source">returns the bytes of an asset by its name, null when there is none</param>
    public TableSet(Func<string, byte[]?> source) => Source = source;

    /// <summary>The table set of this thread, or an empty one.</summary>
    public static TableSet Current => current ?? none;

    public Func<string, byte[]?> Source { get; }

    /// <summary>Version of the tables. It changes with the rows, but not with their texts. 0 when the tables have not been built.</summary>
    public int Version => Source(VersionName) is { } number ? int.Parse(number, CultureInfo.InvariantCulture) : 0;

    /// <summary>Time of the last change to the game in seconds since 1970; 0 when it is unknown.</summary>
    public long Date => Source(DateName) is { } second ? long.Parse(second, CultureInfo.InvariantCulture) : 0;

    public I18n Texts { get; } = new();

    /// <summary>Language of the texts in tables that are loaded from now on.</summary>
    public Language Language { get; set; } = Language.zhCN;

    /// <summary>Data about the current player that table lookups need.</summary>
    public IPlayerState Player { get; set; } = new NewPlayer();

    /// <summary>Receives the loading of each table during start-up, to run it in later frames. By default it runs at once.</summary>
    public Action<Action> Queue { get; set; } = load => load();

    public Action<string> LogError { get; set; } = Console.Error.WriteLine;
    public Random Random { get; init; } = new();

    internal TableCipher Cipher => cipher ??= TableCipher.Read(Source(TableCipher.AssetName)
        ?? throw new FileNotFoundException($"asset {TableCipher.AssetName} is missing: the tables cannot be read"));

    /// <summary>Sets the table set of this thread; null removes it.</summary>
    public static void Use(TableSet? set) => current = set;

    /// <summary>Creates a table set for a folder of built assets.</summary>
    public static TableSet FromFolder(string folder, Language language = Language.zhCN) =>
        new(name => File.Exists(Path.Combine(folder, name)) ? File.ReadAllBytes(Path.Combine(folder, name)) : null)
        {
            Language = language,
        };

    /// <summary>Creates a small table set from JSON texts, for tests and tools. It uses the same reader as the game.</summary>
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
