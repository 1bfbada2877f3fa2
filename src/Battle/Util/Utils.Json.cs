using System.Collections;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Saltwing.Battle;

/// <summary>Writes and reads records as JSON, by the names of their public fields. The text may come from other players and contain anything: unknown
/// names are ignored, and values of a wrong type throw.</summary>
public static partial class Utils
{
    const char Between = '\t';

    /// <summary>Texts, numbers and flags, lists and dictionaries of them, and dictionaries of such dictionaries.</summary>
    static readonly Type[] supportedTypes =
    [
        typeof(string), typeof(int), typeof(float), typeof(bool),
        typeof(string[]), typeof(int[]), typeof(float[]), typeof(bool[]),
        typeof(List<string>), typeof(List<int>), typeof(List<float>), typeof(List<bool>),
        typeof(Dictionary<string, string>), typeof(Dictionary<string, int>), typeof(Dictionary<string, float>), typeof(Dictionary<string, bool>),
        typeof(Dictionary<string, Dictionary<string, string>>), typeof(Dictionary<string, Dictionary<string, int>>),
        typeof(Dictionary<string, Dictionary<string, float>>), typeof(Dictionary<string, Dictionary<string, bool>>),
    ];

    public static string ToJson(object record) => ToJson(record, FieldsOf(record));

    /// <summary>Writes only the fields whose types every reader supports. Returns null for null.</summary>
    public static string? SerializeFields(object? record)
    {
        if (record is null)
            return null;
        ILookup<bool, FieldInfo> fields = FieldsOf(record).ToLookup(static field => IsSupportedType(field.FieldType));
        foreach (FieldInfo left in fields[false])
            Log.Warning($"{left.Name} is left out: nobody reads a {left.FieldType.Name}");
        return ToJson(record, fields[true]);
    }

    public static bool IsSupportedType(Type type) => supportedTypes.Contains(type);

    /// <summary>Adds two records field by field: numbers are added, and a flag is set if it is set in either of them. If one record is null, the
    /// other one is the result.</summary>
    public static T? SumFields<T>(T? a, T? b) where T : class, new()
    {
        if (a is null || b is null)
            return a ?? b;
        var sum = new T();
        foreach (FieldInfo field in FieldsOf(sum))
        {
            field.SetValue(sum, (field.GetValue(a), field.GetValue(b)) switch
            {
                (float x, float y) => x + y,
                (int x, int y) => x + y,
                (bool x, bool y) => x || y,
                _ => field.GetValue(sum),
            });
        }
        return sum;
    }

    static string ToJson(object record, IEnumerable<FieldInfo> fields)
    {
        var text = new MemoryStream();
        using (var writer = new Utf8JsonWriter(text))
        {
            writer.WriteStartObject();
            foreach (FieldInfo field in fields)
            {
                writer.WritePropertyName(field.Name);
                Write(writer, field.GetValue(record));
            }
            writer.WriteEndObject();
        }
        return Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length);
    }

    /// <summary>Sets the fields that the text contains. All others keep their values.</summary>
    public static void FillFromJson(object record, string json)
    {
        using JsonDocument document = JsonDocument.Parse(json);
        foreach (FieldInfo field in FieldsOf(record))
        {
            if (!document.RootElement.TryGetProperty(field.Name, out JsonElement value))
                continue;
            object? converted = ConvertValue(value, field.FieldType);
            if (converted is not null || !field.FieldType.IsValueType)
                field.SetValue(record, converted);
        }
    }

    /// <summary>Converts a value to a type. Returns null for null and for types that no record has. A record inside a record is stored as text, which
    /// its constructor takes.</summary>
    public static object? ConvertValue(JsonElement value, Type type)
    {
        if (value.ValueKind is JsonValueKind.Null or JsonValueKind.Undefined)
            return null;
        if (type == typeof(string))
            return value.ToString();
        if (type == typeof(bool))
            return value.ValueKind == JsonValueKind.Number ? value.GetDouble() != 0 : bool.Parse(value.ToString());
        if (type == typeof(int))
            return checked((int)Math.Round(Number(value), MidpointRounding.ToEven));
        if (type == typeof(float))
            return (float)Number(value);
        if (type == typeof(double))
            return Number(value);
        if (type == typeof(Vector3))
            return TextToVector(value.ToString());
        if (type == typeof(Quaternion))
            return TextToRotation(value.ToString());
        if (type.IsEnum)
            return Enum.Parse(type, value.ToString());
        if (type.IsArray)
            return ConvertArray(value, type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return ConvertList(value, type);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>))
            return ConvertDictionary(value, type);
        return type.GetConstructor([typeof(string)])?.Invoke([value.ToString()]);
    }

    /// <summary>Text for display, with two digits after the decimal point. Nothing in the game calls it.</summary>
    public static string VectorToFormattedText(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"({v.X:0.00}, {v.Y:0.00}, {v.Z:0.00})");

    public static string VectorToText(Vector3 v) => Join(v.X, v.Y, v.Z);

    public static string RotationToText(Quaternion q) => Join(q.X, q.Y, q.Z, q.W);

    public static Vector3 TextToVector(string text) =>
        Split(text) is [var x, var y, var z] ? new Vector3(x, y, z) : Vector3.Zero;

    public static Quaternion TextToRotation(string text) =>
        Split(text) is [var x, var y, var z, var w] ? new Quaternion(x, y, z, w) : Quaternion.Identity;

    static FieldInfo[] FieldsOf(object record) => record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public);

    static void Write(Utf8JsonWriter writer, object? value)
    {
        switch (value)
        {
            case null: writer.WriteNullValue(); break;
            case string text: writer.WriteStringValue(text); break;
            case bool flag: writer.WriteBooleanValue(flag); break;
            case int number: writer.WriteNumberValue(number); break;
            case long number: writer.WriteNumberValue(number); break;
            case float number: writer.WriteNumberValue(float.IsFinite(number) ? number : 0f); break;
            case double number: writer.WriteNumberValue(double.IsFinite(number) ? number : 0.0); break;
            case Vector3 vector: writer.WriteStringValue(VectorToText(vector)); break;
            case Quaternion rotation: writer.WriteStringValue(RotationToText(rotation)); break;
            case IDictionary map:
                writer.WriteStartObject();
                foreach (DictionaryEntry entry in map)
                {
                    writer.WritePropertyName(entry.Key.ToString()!);
                    Write(writer, entry.Value);
                }
                writer.WriteEndObject();
                break;
            case IEnumerable list:
                writer.WriteStartArray();
                foreach (object? item in list)
                    Write(writer, item);
                writer.WriteEndArray();
                break;
            default: writer.WriteStringValue(value.ToString()); break;
        }
    }

    /// <summary>Reads a finite number. Records also come from other players, and a shot without an end would hold up every machine that has a copy of
    /// it.</summary>
    static double Number(JsonElement value)
    {
        double number = value.ValueKind switch
        {
            JsonValueKind.Number => value.GetDouble(),
            JsonValueKind.True => 1,
            JsonValueKind.False => 0,
            _ => double.Parse(value.ToString(), CultureInfo.InvariantCulture),
        };
        return float.IsFinite((float)number) ? number : throw new FormatException($"{value} is no number");
    }

    static object? ConvertList(JsonElement value, Type type) => Activator.CreateInstance(type, ConvertArray(value, type.GenericTypeArguments[0]));

    static Array ConvertArray(JsonElement value, Type item)
    {
        Array array = Array.CreateInstance(item, value.GetArrayLength());
        int i = 0;
        foreach (JsonElement element in value.EnumerateArray())
            array.SetValue(ConvertValue(element, item), i++);
        return array;
    }

    static IDictionary ConvertDictionary(JsonElement value, Type type)
    {
        var map = (IDictionary)Activator.CreateInstance(type)!;
        foreach (JsonProperty member in value.EnumerateObject())
            map[member.Name] = ConvertValue(member.Value, type.GenericTypeArguments[1]);
        return map;
    }

    static string Join(params ReadOnlySpan<float> numbers)
    {
        var text = new StringBuilder();
        foreach (float number in numbers)
            text.Append(text.Length > 0 ? Between : "").Append(number.ToString(CultureInfo.InvariantCulture));
        return text.ToString();
    }

    static float[] Split(string text) => text.Length == 0 ? []
        : Array.ConvertAll(text.Split(Between), part => float.Parse(part, CultureInfo.InvariantCulture));
}
