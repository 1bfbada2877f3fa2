using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>Converts parsed JSON to dictionaries, lists and simple values.</summary>
public static class JObjectExtensions
{
    /// <summary>Converts an object and keeps the order of its members. If a name occurs twice, the last value is used.</summary>
    public static Dictionary<string, object?> ToDictionary(this JsonElement node)
    {
        Dictionary<string, object?> map = [];
        foreach (JsonProperty member in node.EnumerateObject())
            map[member.Name] = ConvertValue(member.Value);
        return map;
    }

    public static List<object?> ToArrayList(this JsonElement node) => [.. node.EnumerateArray().Select(ConvertValue)];

    /// <summary>Converts a value. Whole numbers become long, all others double.</summary>
    public static object? ConvertValue(this JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Object => value.ToDictionary(),
        JsonValueKind.Array => value.ToArrayList(),
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Number => value.TryGetInt64(out long whole) ? (object)whole : value.GetDouble(),
        JsonValueKind.True or JsonValueKind.False => value.GetBoolean(),
        _ => null,
    };
}
