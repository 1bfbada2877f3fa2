using System.Globalization;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>A row with attributes. Every column without a field in the class is an attribute.</summary>
public class AttributeRow
{
    protected readonly Dictionary<string, float> values = [];

    public IReadOnlyDictionary<string, float> Values => values;

    public float GetValue(string name) => values.GetValueOrDefault(name);

    internal virtual void Add(string name, ref Utf8JsonReader reader) => values[name] = reader.TokenType == JsonTokenType.String
        ? float.Parse(reader.GetString()!, CultureInfo.InvariantCulture)
        : reader.GetSingle();
}
