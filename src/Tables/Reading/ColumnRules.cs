namespace Saltwing.Tables;

/// <summary>The column's name in the table, where the code calls it otherwise.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeyAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>Players read this text: the table gives it in both languages.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ShownAttribute : Attribute;

/// <summary>
/// The cell names rows of another table: an id, a list of ids, or a text of ids between bars, each
/// perhaps with an amount after a comma. 0 and empty stand for none only where <see cref="OrNone"/> is set.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Parameter)]
public sealed class RowOfAttribute(Type table) : Attribute
{
    public Type Table => table;
    public bool OrNone { get; init; }
}

/// <summary>The number lies within these limits, both included.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LimitsAttribute(double min, double max = double.MaxValue) : Attribute
{
    public double Min => min;
    public double Max => max;
}

/// <summary>The number is above 0: something divides by it, or nothing works without it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PositiveAttribute : Attribute;

/// <summary>
/// The cell names a picture that is drawn from a line in this folder of the content, "items" or "icons";
/// the name there may begin with a word that the table leaves out.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PictureAttribute(string folder, string prefix = "") : Attribute
{
    public string Folder => folder;
    public string Prefix => prefix;
}
