using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>
/// The columns of a row class, which are its public fields. They are read from the members of the same name, so a new column only needs a
/// new field. Members without a field are skipped; fields without a member keep their default value.
/// </summary>
public sealed class Columns
{
    static readonly ConcurrentDictionary<Type, Columns> known = new();

    readonly byte[][] keys;

    Columns(Type row)
    {
        Fields = row.GetFields(BindingFlags.Public | BindingFlags.Instance);
        keys = [.. Fields.Select(field => Encoding.UTF8.GetBytes(KeyOf(field)))];
    }

    public FieldInfo[] Fields { get; }

    public static Columns Of(Type row) => known.GetOrAdd(row, type => new(type));

    public static string KeyOf(FieldInfo field) => field.GetCustomAttribute<KeyAttribute>()?.Key ?? field.Name;

    internal TRow ReadRow<TRow>(ref Utf8JsonReader reader, Language language) where TRow : class, new()
    {
        var row = new TRow();
        int next = 0;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            int column = Find(ref reader, next);
            if (column >= 0)
            {
                reader.Read();
                Fields[column].SetValue(row, Cells.Read(ref reader, Fields[column].FieldType, language));
                next = column + 1;
            }
            else if (row is AttributeRow set)
            {
                string key = PAttrType.Find(ref reader);
                reader.Read();
                set.Add(key, ref reader);
            }
            else
            {
                reader.Skip();
            }
        }
        return row;
    }

    // members usually have the same order as the fields, so the search continues after the last match
    int Find(ref Utf8JsonReader reader, int start)
    {
        for (int i = 0; i < keys.Length; i++)
        {
            int column = (start + i) % keys.Length;
            if (reader.ValueTextEquals(keys[column]))
                return column;
        }
        return -1;
    }
}
