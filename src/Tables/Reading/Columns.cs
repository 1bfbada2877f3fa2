using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>
/// The columns of a row class are its public fields. This binds them to the members of a row by name, so a
/// new column is one new field. Members without a field are skipped; a row without a member keeps the default.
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

    // members mostly stand in the order of the fields, so the search starts where the last one ended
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
