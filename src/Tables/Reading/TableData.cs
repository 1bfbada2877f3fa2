using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>Parsed content of a table. The class has the name of the table.</summary>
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

    /// <summary>All rows with their ids, or with their indexes if they have none.</summary>
    public abstract IEnumerable<(string Id, object Row)> AllRows { get; }

    protected abstract void Read(byte[] json, Language language);

    /// <summary>Moves the reader to the value of a member of the top-level object.</summary>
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

/// <summary>A table with ids. The rows keep the order of the file.</summary>
public class RowMap<TRow> : TableData where TRow : class, new()
{
    public Dictionary<string, TRow> mDataMap = [];

    public override IEnumerable<(string Id, object Row)> AllRows => mDataMap.Select(row => (row.Key, (object)row.Value));

    public TRow? Find(string? id) => id is not null && mDataMap.TryGetValue(id, out TRow? row) ? row : null;

    public TRow? Find(int id)
    {
        // the keys are strings; formatting the number into a span avoids an allocation
        Span<char> key = stackalloc char[11];
        id.TryFormat(key, out int length, default, CultureInfo.InvariantCulture);
        return mDataMap.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(key[..length], out TRow? row) ? row : null;
    }

    /// <summary>Returns the row with this id. Throws an exception with the names of table and id when there is none.</summary>
    public TRow Get(int id) => Find(id) ?? Missing(id.ToString(CultureInfo.InvariantCulture));

    public TRow Get(string id) => Find(id) ?? Missing(id);

    /// <summary>Returns the row with this id. If there is none, an error is logged and the row "default" is returned.</summary>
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
