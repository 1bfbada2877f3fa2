/*
 * Writes source cells as JSON values that fit the column types of the row classes, and refuses
 * what does not fit. Write chooses by type and calls itself for the items of a list;
 * WriteAttribute is a second way in, for attribute cells. Single values pass through Plain, so the
 * number 5 and the text "5" count the same. The class keeps no state, and its error messages do
 * not tell the row or column.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Saltwing.Content.Tables;

/// <summary>Writes a cell in the type of its column. Throws a <see cref="FormatException"/> when the value does not fit.</summary>
static partial class CellWriter
{
    public static void Write(Utf8JsonWriter writer, JsonNode? cell, Type type)
    {
        // The throw stands inside the argument, so a refused value leaves nothing in the writer.
        // Only whole numbers in the range of an int pass: 1.5 and 3000000000 are both refused.
        if (type == typeof(int))
            writer.WriteNumberValue(int.TryParse(Plain(cell), CultureInfo.InvariantCulture, out int number)
                ? number : throw new FormatException($"{cell?.ToJsonString()} is no whole number"));
        else if (type == typeof(float))
            WriteFloat(writer, cell);
        else if (type == typeof(bool))
            writer.WriteBooleanValue(Plain(cell) switch
            {
                "true" or "1" => true,
                "false" or "0" => false,
                _ => throw new FormatException($"{cell?.ToJsonString()} is neither true nor false"),
            });
        else if (type == typeof(string))
            WriteText(writer, cell);
        else if (type.IsArray)
            WriteList(writer, cell, type.GetElementType()!);
        else if (type == typeof(Vector3))
            writer.WriteStringValue(Plain(cell).Trim('(', ')', ' ').Split(',') is { Length: 3 } parts && parts.All(IsNumber)
                ? Plain(cell) : throw new FormatException("write three numbers between commas"));
        else if (type.IsEnum)
            writer.WriteStringValue(Enum.GetNames(type).Contains(Plain(cell))
                ? Plain(cell) : throw new FormatException($"{Plain(cell)} is none of {string.Join(", ", Enum.GetNames(type))}"));
        else
            throw new FormatException($"columns of type {type.Name} are not known");
    }

    /// <summary>Writes an attribute: a number, or in tables with scales the value and up to two scales, as in "value|scale".</summary>
    public static void WriteAttribute(Utf8JsonWriter writer, JsonNode? cell, bool withScales)
    {
        // Without scales the cell is a plain number, min or max. With scales each of the one to
        // three parts is a finite number or empty, so "5|1.2" and "|1.2" pass, while "5|1|1|1" and
        // "max|1.2" throw.
        if (!withScales)
            WriteFloat(writer, cell);
        else if (Plain(cell).Split('|') is { Length: <= 3 } parts && parts.All(part => part.Length == 0 || IsNumber(part)))
            writer.WriteStringValue(Plain(cell));
        else
            throw new FormatException($"{cell?.ToJsonString()} is not of the form value|scale");
    }

    static void WriteFloat(Utf8JsonWriter writer, JsonNode? cell)
    {
        string text = Plain(cell);
        // These two words stay texts in the output, so a reader of a float column has to expect a
        // string there as well as a number.
        if (text is "min" or "max")
            writer.WriteStringValue(text);
        else
            writer.WriteNumberValue(IsNumber(text)
                ? float.Parse(text, CultureInfo.InvariantCulture) : throw new FormatException($"{cell?.ToJsonString()} is no number"));
    }

    /// <summary>
    /// Parsing alone is not enough: "NaN" and numbers too large for a float, such as 1e39, parse
    /// without an error, but JSON has no number for them and the writer would throw another kind of
    /// exception.
    /// </summary>
    static bool IsNumber(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number);

    static void WriteText(Utf8JsonWriter writer, JsonNode? cell)
    {
        // An object holds one text per language and is written whole after its check; any other
        // cell must be a single value.
        if (cell is JsonObject languages)
        {
            CheckLanguages(languages);
            languages.WriteTo(writer);
        }
        else
        {
            writer.WriteStringValue(Plain(cell));
        }
    }

    static void WriteList(Utf8JsonWriter writer, JsonNode? cell, Type type)
    {
        if (cell is not JsonArray list)
            throw new FormatException("write a list: [1, 2]");
        // If an item does not fit, the exception comes after this start, and the array stays open
        // in the writer.
        writer.WriteStartArray();
        foreach (JsonNode? item in list)
            Write(writer, item, type);
        writer.WriteEndArray();
    }

    /// <summary>
    /// Gives the text of a value without quotes. Lists, objects and null throw, as a JSON null is a
    /// null node here.
    /// </summary>
    static string Plain(JsonNode? cell) =>
        cell is JsonValue ? cell.ToString() : throw new FormatException("a single value belongs here");

    /// <summary>Checks a text for players: it must have both languages, with the same placeholders {0}, {1}.</summary>
    public static void CheckLanguages(JsonObject texts)
    {
        // The count refuses additional languages, and Words returns null for a missing or non-text
        // one.
        if (texts.Count != 2 || Words(texts["en"]) is not { } en || Words(texts["zh"]) is not { } zh)
            throw new FormatException("""write both languages: {"en": "…", "zh": "…"}""");
        // Two empty texts pass, since then neither language lacks a translation.
        if (en.Length == 0 != (zh.Length == 0))
            throw new FormatException("one language is empty");
        if (!Places(en).SequenceEqual(Places(zh)))
            throw new FormatException("the places {0}, {1} differ between the languages");
    }

    static string? Words(JsonNode? text) => text?.GetValueKind() == JsonValueKind.String ? text.ToString() : null;

    static IEnumerable<string> Places(string text)
    {
        try
        {
            // Only the exception matters, not the result: Format throws on a stray brace. The ten
            // empty arguments allow {0} to {9}, so {10} throws, too.
            _ = string.Format(CultureInfo.InvariantCulture, text, new object[10]);
        }
        catch (FormatException)
        {
            throw new FormatException($"\"{text}\" has a brace too many or too few");
        }
        // Sorted and without repeats, so that a translation may reorder or repeat its places: "{0}
        // of {1}" matches "{1}: {0}".
        return Place().Matches(text).Select(place => place.Groups[1].Value).Distinct().Order();
    }

    /// <summary>
    /// Takes the number out of a place and ignores its format: {0:F1} gives 0. The lookbehind
    /// passes over {{0}}, which Format prints as {0} without filling it.
    /// </summary>
    [GeneratedRegex(@"(?<!\{)\{(\d+)[^}]*\}")]
    private static partial Regex Place();
}
