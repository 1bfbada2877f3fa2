namespace Saltwing.Tables;

/// <summary>Name of the column in the table, if it differs from the field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeyAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>A text for players, which the table must contain in both languages.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ShownAttribute : Attribute;

/// <summary>
/// The cell refers to rows of another table: an id, a list of ids, or a text with ids separated by bars, each optionally with an amount
/// after a comma. 0 and empty cells are only allowed if <see cref="OrNone"/> is set.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Parameter)]
public sealed class RowOfAttribute(Type table) : Attribute
{
    public Type Table => table;
    public bool OrNone { get; init; }
}

/// <summary>Range of a number, including both limits.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LimitsAttribute(double min, double max = double.MaxValue) : Attribute
{
    public double Min => min;
    public double Max => max;
}

/// <summary>A number that must be greater than 0, because code divides by it or nothing would work with 0.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PositiveAttribute : Attribute;

/// <summary>
/// The cell contains the name of a picture that is defined in a folder of the content, "items" or "icons". The prefix is part of the name
/// there, but not in the table.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PictureAttribute(string folder, string prefix = "") : Attribute
{
    public string Folder => folder;
    public string Prefix => prefix;
}
