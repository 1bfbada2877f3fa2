using System.Reflection;

namespace Saltwing.Battle;

/// <summary>Type of trigger or event that a class implements. The parameters of the class's constructor define the fields of its table rows.</summary>
public sealed record PasKind(Enum Type);

/// <summary>Reads rows of PassiveStroy, whose texts contain several fields separated by |.</summary>
public static class PasFields
{
    static readonly Dictionary<Enum, ConstructorInfo> kinds = Kinds.Below<PasKind>(typeof(PasStroyBase)).Concat(Kinds.Below<PasKind>(typeof(PasStroyEventBase)))
        .ToDictionary(static found => found.Kind.Type, static found => found.Class.GetConstructors()[0]);

    /// <summary>The fields of a kind with their values from a text. Fields at the end may be missing if they have a default value.</summary>
    /// <exception cref="FormatException">the text does not fit the kind</exception>
    public static IEnumerable<(ParameterInfo Field, object? Value)> Read(Enum kind, string text)
    {
        if (!kinds.TryGetValue(kind, out ConstructorInfo? made))
            throw new FormatException($"there is no {kind}");
        ParameterInfo[] fields = made.GetParameters();
        string[] parts = text.Split('|');
        if (parts.Length > fields.Length)
            throw new FormatException($"{kind} has {fields.Length} fields, not {parts.Length}");
        return fields.Select((field, i) => (field, i < parts.Length ? Value(field, parts[i])
            : field.HasDefaultValue ? field.DefaultValue : throw new FormatException($"{kind} needs {field.Name}")));
    }

    internal static T Make<T>(Enum kind, string text) where T : class
    {
        object?[] values = [.. Read(kind, text).Select(static field => field.Value)];
        return (T)kinds[kind].Invoke(values);
    }

    static object Value(ParameterInfo field, string text)
    {
        try
        {
            return field.ParameterType switch
            {
                var type when type == typeof(string) => text,
                var type when type == typeof(int) => Number(text),
                var type when type == typeof(float) => Decimal(text),
                var type when type == typeof(int[]) => Numbers(text),
                var type when type == typeof(Vector2) => Pair(text),
                _ => Places(text),
            };
        }
        catch (Exception wrong) when (wrong is FormatException or OverflowException or IndexOutOfRangeException)
        {
            throw new FormatException($"{field.Name} cannot be \"{text}\"");
        }
    }

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    static float Decimal(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    static int[] Numbers(string text) => [.. text.Trim('(', ')').Split(',').Select(Number)];

    static Vector2 Pair(string text) => text.Trim('(', ')').Split(',') is var parts ? new(Decimal(parts[0]), Decimal(parts[1])) : default;

    /// <summary>Places with whole numbers as coordinates, separated by points.</summary>
    static Vector3[] Places(string text) => [.. text.Split('.').Select(static place => Numbers(place) is var at ? new Vector3(at[0], at[1], at[2]) : default)];

    /// <summary>The living units of a row, in a new list, because the caller may move them to another camp.</summary>
    internal static List<UnitWrap> UnitsOf(int combatId) =>
        FightUnitsInfo.Instance.GetUnitByCamp((Camps)MapStroyCombatMgr.Instance.GetById(combatId).camp)?
            .FindAll(unit => unit.Exists() && unit.unitAction.combatId == combatId) ?? [];
}
