using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Saltwing.Content.Tables;

/// <summary>A complete row: its cells by column, each with its line in the file.</summary>
sealed record TableRow(int Line, Dictionary<string, (JsonNode? Value, int Line)> Cells);

/// <summary>
/// Expands rows that are written as patterns. A loop makes several rows:
/// <code>{ "for": { "level": "1..20" }, "id": "$(level)", "exp": "$(round(100 * level ^ 1.5, 10))" }</code>
/// It runs over a range or a list. The members of an object in a list are variables, too, as in $(plane.speed), and $(plane.at) is its position from 1. Several
/// loops make every combination; the last one changes fastest.
/// <code>{ "from": "Chip", "where": "level &lt; 5", "type": 9 }</code>
/// makes a row from each row of another table. Columns that both tables have are copied, and all columns are variables.
/// </summary>
static class Expansion
{
    const string Loops = "for", From = "from", Where = "where";

    /// <param name="tables">returns the complete rows of another table</param>
    /// <param name="hasColumn">whether this table has a column</param>
    public static IEnumerable<TableRow> Expand(SourceRow row, Func<string, IEnumerable<TableRow>> tables, Func<string, bool> hasColumn)
    {
        if (!row.Cells.TryGetValue(From, out SourceCell table))
            return Loop(row);
        string test = row.Cells.TryGetValue(Where, out SourceCell where) ? where.Value.GetString() ?? "" : "1";
        return from source in tables(table.Value.GetString()!)
            let variables = Variables(source)
            where Formula.Evaluate(test, variables) != 0
            select TakeOver(row, source, variables, hasColumn);
    }

    static TableRow TakeOver(SourceRow row, TableRow source, Dictionary<string, object> variables, Func<string, bool> hasColumn)
    {
        Dictionary<string, (JsonNode? Value, int Line)> cells =
            source.Cells.Where(cell => hasColumn(cell.Key)).ToDictionary(cell => cell.Key, cell => (cell.Value.Value, row.Line));
        foreach (var (column, cell) in row.Cells)
        {
            if (column is not (From or Where))
                cells[column] = (Fill(JsonNode.Parse(cell.Value.GetRawText()), variables), cell.Line);
        }
        return new(row.Line, cells);
    }

    static Dictionary<string, object> Variables(TableRow row) =>
        row.Cells.Where(cell => cell.Value.Value is JsonValue).ToDictionary(cell => cell.Key, cell => Scalar(cell.Value.Value!));

    static IEnumerable<TableRow> Loop(SourceRow row)
    {
        List<Dictionary<string, object>> steps = row.Cells.TryGetValue(Loops, out SourceCell loops)
            ? loops.Value.EnumerateObject().Aggregate(new List<Dictionary<string, object>> { new() }, Multiply)
            : [[]];
        foreach (Dictionary<string, object>? variables in steps)
        {
            Dictionary<string, (JsonNode?, int Line)> cells = row.Cells.Where(cell => cell.Key != Loops).ToDictionary(
                cell => FillText(cell.Key, variables),
                cell => (Fill(JsonNode.Parse(cell.Value.Value.GetRawText()), variables), cell.Value.Line));
            yield return new(row.Line, cells);
        }
    }

    static List<Dictionary<string, object>> Multiply(List<Dictionary<string, object>> steps, JsonProperty loop) =>
        [.. from step in steps from turn in Turns(loop) select new Dictionary<string, object>(step.Concat(turn))];

    static IEnumerable<Dictionary<string, object>> Turns(JsonProperty loop)
    {
        if (loop.Value.ValueKind == JsonValueKind.String)
        {
            string[] ends = loop.Value.GetString()!.Split("..");
            int first = int.Parse(ends[0], CultureInfo.InvariantCulture);
            int last = int.Parse(ends[1], CultureInfo.InvariantCulture);
            return Enumerable.Range(first, last - first + 1).Select(i => new Dictionary<string, object> { [loop.Name] = (double)i });
        }
        return loop.Value.EnumerateArray().Select((item, index) =>
        {
            Dictionary<string, object> turn = item.ValueKind == JsonValueKind.Object
                ? item.EnumerateObject().ToDictionary(member => loop.Name + "." + member.Name, member => Scalar(member.Value))
                : new() { [loop.Name] = Scalar(item) };
            turn[loop.Name + ".at"] = index + 1.0;
            return turn;
        });
    }

    static object Scalar(JsonElement value) => value.ValueKind == JsonValueKind.Number ? value.GetDouble() : value.ToString();

    // formulas have been replaced by texts at this point, so a text that is a number counts as one
    static object Scalar(JsonNode value) =>
        double.TryParse(value.ToString(), CultureInfo.InvariantCulture, out double number) ? number : value.ToString();

    static JsonNode? Fill(JsonNode? node, Dictionary<string, object> variables) => node switch
    {
        JsonObject texts => new JsonObject(texts.Select(member => KeyValuePair.Create(member.Key, Fill(member.Value, variables)))),
        JsonArray list => new JsonArray([.. list.Select(item => Fill(item, variables))]),
        JsonValue value when value.GetValueKind() == JsonValueKind.String => FillText(value.GetValue<string>(), variables),
        _ => node?.DeepClone(),
    };

    /// <summary>Replaces every $(…) by its result.</summary>
    static string FillText(string text, IReadOnlyDictionary<string, object> variables)
    {
        var filled = new StringBuilder();
        int position = 0;
        while (text.IndexOf("$(", position, StringComparison.Ordinal) is >= 0 and var start)
        {
            filled.Append(text, position, start - position);
            int end = Closing(text, start + 1);
            string formula = text[(start + 2)..end];
            filled.Append(variables.GetValueOrDefault(formula) as string ?? Write(Formula.Evaluate(formula, variables)));
            position = end + 1;
        }
        return filled.Append(text, position, text.Length - position).ToString();
    }

    // six digits hide the rounding errors of binary fractions
    static string Write(double value) => Math.Round(value, 6).ToString(CultureInfo.InvariantCulture);

    static int Closing(string text, int open)
    {
        int depth = 0;
        for (int i = open; i < text.Length; i++)
        {
            if (text[i] == '(')
                depth++;
            else if (text[i] == ')' && --depth == 0)
                return i;
        }
        throw new FormatException($"\"{text}\" lacks a )");
    }
}
