using System.Globalization;
using System.Numerics;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>Reads a cell of a table as the type of its column.</summary>
static class Cells
{
    public static object? Read(ref Utf8JsonReader reader, Type type, Language language)
    {
        if (reader.TokenType == JsonTokenType.Null)
            return null;
        if (type == typeof(int))
            return reader.GetInt32();
        if (type == typeof(float))
            return Number(ref reader);
        if (type == typeof(string))
            return reader.TokenType == JsonTokenType.StartObject ? OneLanguage(ref reader, language) : reader.GetString();
        if (type == typeof(bool))
            return reader.GetBoolean();
        if (type == typeof(int[]))
            return List(ref reader, (ref r) => r.GetInt32());
        if (type == typeof(float[]))
            return List(ref reader, (ref r) => Number(ref r));
        if (type == typeof(string[]))
            return List(ref reader, (ref r) => r.GetString()!);
        if (type == typeof(Vector3))
            return ParseVector3(reader.GetString()!);
        if (type.IsEnum)
            return Enum.TryParse(type, reader.GetString(), out object? member) ? member : Activator.CreateInstance(type);
        throw new NotSupportedException($"a column of type {type.Name} cannot be read");
    }

    /// <summary>Parses three numbers separated by commas, with or without brackets.</summary>
    public static Vector3 ParseVector3(string text)
    {
        Span<float> parts = stackalloc float[3];
        int index = 0;
        foreach (Range part in text.AsSpan().Trim("() ").Split(','))
        {
            if (index < 3)
                parts[index++] = float.Parse(text.AsSpan().Trim("() ")[part], CultureInfo.InvariantCulture);
        }
        return new(parts);
    }

    // A text for players contains both languages: {"en": "Kestrel", "zh": "红隼"}.
    // Only that of the table set is read, so the screens need not know the language.
    static string? OneLanguage(ref Utf8JsonReader reader, Language language)
    {
        string? text = null;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            bool wanted = reader.ValueTextEquals(language == Language.enUS ? "en"u8 : "zh"u8);
            reader.Read();
            if (wanted)
                text = reader.GetString();
        }
        return text;
    }

    // "min" and "max" mean that there is no limit
    static float Number(ref Utf8JsonReader reader) => reader.TokenType != JsonTokenType.String
        ? reader.GetSingle()
        : reader.GetString() switch
        {
            "min" => float.MinValue,
            "max" => float.MaxValue,
            var text => float.Parse(text!, CultureInfo.InvariantCulture),
        };

    delegate TItem ReadItem<TItem>(ref Utf8JsonReader reader);

    static TItem[] List<TItem>(ref Utf8JsonReader reader, ReadItem<TItem> read)
    {
        var items = new List<TItem>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            items.Add(read(ref reader));
        return [.. items];
    }
}
