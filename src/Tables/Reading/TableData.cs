using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>The content of a table as it is parsed; the class is named like the table.</summary>
public abstract class TableData
{
    public static V Parse<V>(TableSet set) where V : TableData, new()
    {
        var table = new V();
        byte[] text = CfgDataReader.ReadConfig(set, typeof(V).Name);
        if (text.Length > 0)
            table.Read(text, set.Language);
        return table;
    }

    /// <summary>Every row with its id, or its number where rows have none.</summary>
    public abstract IEnumerable<(string Id, object Row)> AllRows { get; }

    protected abstract void Read(byte[] json, Language language);

    /// <summary>Goes to the value of a member of the outermost object.</summary>
    private protected static bool GoTo(ref Utf8JsonReader reader, string member)
    {
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            bool found = reader.ValueTextEquals(member);
            reader.Read();
            if (found)
                return true;
            reader.Skip();
        }
        return false;
    }
}

/// <summary>A table whose rows are found by id, in the order of the file.</summary>
public class RowMap<TRow> : TableData where TRow : class, new()
{
    public Dictionary<string, TRow> mDataMap = [];

    public override IEnumerable<(string Id, object Row)> AllRows => mDataMap.Select(row => (row.Key, (object)row.Value));

    public TRow? Find(string? id) => id is not null && mDataMap.TryGetValue(id, out TRow? row) ? row : null;

    public TRow? Find(int id)
    {
        // rows are keyed by text; writing the number into a span spares the string
        Span<char> key = stackalloc char[11];
        id.TryFormat(key, out int length, default, CultureInfo.InvariantCulture);
        return mDataMap.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(key[..length], out TRow? row) ? row : null;
    }

    /// <summary>For ids that must have a row: names the table and the id when there is none.</summary>
    public TRow Get(int id) => Find(id) ?? Missing(id.ToString(CultureInfo.InvariantCulture));

    public TRow Get(string id) => Find(id) ?? Missing(id);

    /// <summary>For lookups that never fail: the row "default", after a log line.</summary>
    public TRow FindOrDefault(string id, TableSet set)
    {
        if (Find(id) is { } found)
            return found;
        set.LogError($"table {GetType().Name} has no row {id}");
        if (!mDataMap.TryGetValue("default", out TRow? row))
            mDataMap["default"] = row = new();
        return row;
    }

    protected override void Read(byte[] json, Language language)
    {
        var reader = new Utf8JsonReader(json);
        if (!GoTo(ref reader, nameof(mDataMap)))
            return;
        Columns columns = Columns.Of(typeof(TRow));
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string id = reader.GetString()!;
            reader.Read();
            mDataMap[id] = columns.ReadRow<TRow>(ref reader, language);
        }
    }

    [DoesNotReturn]
    TRow Missing(string id) => throw new KeyNotFoundException($"table {GetType().Name} has no row {id}");
}

/// <summary>A table without ids.</summary>
public class RowList<TRow> : TableData where TRow : class, new()
{
    public List<TRow> mDataList = [];

    public override IEnumerable<(string Id, object Row)> AllRows =>
        mDataList.Select((row, index) => (index.ToString(CultureInfo.InvariantCulture), (object)row));

    public TRow? First => mDataList.Count > 0 ? mDataList[0] : null;

    protected override void Read(byte[] json, Language language)
    {
        var reader = new Utf8JsonReader(json);
        if (!GoTo(ref reader, nameof(mDataList)))
            return;
        Columns columns = Columns.Of(typeof(TRow));
        while (reader.Read() && reader.TokenType == JsonTokenType.StartObject)
            mDataList.Add(columns.ReadRow<TRow>(ref reader, language));
    }
}
