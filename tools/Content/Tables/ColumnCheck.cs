/*
 * Tests the loaded rows against the rules that the attributes of the row classes declare: limits,
 * signs, pictures and references to other tables. Run goes through tables, rows and columns and
 * hands each value to Check, which reports through the RowCheck of its row. A broken rule does not
 * stop the run, so one pass collects the errors of many cells.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using Saltwing.Tables;

namespace Saltwing.Content.Tables;

/// <summary>Checks every cell against the attributes of its column in the row class.</summary>
static class ColumnCheck
{
    public static void Run(TableCheck check)
    {
        foreach (SourceTable? table in check.Tables)
        {
            // Picked once per table, so that columns without an attribute cost nothing in the loop
            // over the rows.
            FieldInfo[] columns = Columns.Of(table.RowType).Fields.Where(field => field.GetCustomAttributes().Any()).ToArray();
            foreach (var (id, row) in check.Table(table.Container).AllRows)
            {
                // this row has the default values for ids without a row, and no references of its own
                if (id == "default")
                    continue;
                foreach (FieldInfo? column in columns)
                    Check(check, check.Line(table.Container, id), column, column.GetValue(row));
            }
        }
    }

    /// <summary>
    /// The attributes are tested independently, so one cell can get several errors. Limits and
    /// Positive need a value that converts to a number; null converts to 0.
    /// </summary>
    static void Check(TableCheck check, RowCheck line, FieldInfo column, object? value)
    {
        string key = Columns.KeyOf(column);
        if (column.GetCustomAttribute<LimitsAttribute>() is { } limits)
        {
            // A limit left at double.MaxValue means no upper end, and the message says "any"
            // instead of a number with 309 digits.
            string most = limits.Max == double.MaxValue ? "any" : limits.Max.ToString(CultureInfo.InvariantCulture);
            line.Needs(Number(value) >= limits.Min && Number(value) <= limits.Max, key, $"{value} lies outside {limits.Min} to {most}");
        }
        if (column.IsDefined(typeof(PositiveAttribute)))
            line.Needs(Number(value) > 0, key, $"{value} must be above 0");
        if (column.GetCustomAttribute<PictureAttribute>() is { } picture)
            line.Needs(check.Pictures(picture.Folder).Contains(picture.Prefix + value), key, $"content/{picture.Folder} draws no {picture.Prefix}{value}");
        if (column.GetCustomAttribute<RowOfAttribute>() is { } reference)
            CheckReferences(check, line, key, reference, value);
    }

    static void CheckReferences(TableCheck check, RowCheck line, string key, RowOfAttribute reference, object? value)
    {
        string[] names = Names(value).ToArray();
        // Only an empty text without OrNone is an error here; null and an empty list pass, because
        // they are not strings.
        line.Needs(names.Length > 0 || reference.OrNone || value is not string, key, $"names no row of {reference.Table.Name}");
        foreach (string? name in names)
        {
            // With OrNone a 0 means no reference, in a number or a text. In an int[] it gets no
            // such exception, as an empty list already says none, so there 0 needs a row.
            bool none = name == "0" && reference.OrNone && value is not int[];
            line.Needs(none || check.Has(reference.Table, name), key, $"{reference.Table.Name} has no row {name}");
        }
    }

    /// <summary>The ids in a cell: a number, a list, or a text like "1001|1002" or "2,500|101,3".</summary>
    static IEnumerable<string> Names(object? value) => value switch
    {
        null => [],
        string text => text.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(part => part.Split(',')[0]),
        IEnumerable list => list.Cast<object>().Select(item => Convert.ToString(item, CultureInfo.InvariantCulture)!),
        _ => [Convert.ToString(value, CultureInfo.InvariantCulture)!],
    };

    /// <summary>
    /// Rounding removes the noise of float to double: 0.1f becomes 0.10000000149 and would break a
    /// maximum of 0.1. It also means that 0.000001 counts as 0 and fails Positive.
    /// </summary>
    static double Number(object? value) => Math.Round(Convert.ToDouble(value, CultureInfo.InvariantCulture), 5);
}
