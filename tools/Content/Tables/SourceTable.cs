/*
 * Turns one JSON file of the designers into the compact JSON that the game loads, and keeps the
 * line of each cell so that later checks can point to it. Read starts the work: Pack opens a
 * writer, Write asks Expand for the rows, and WriteRow checks and writes them one by one. WriteRow
 * also fills the rows by id, which Error needs to find a line, so Read must come before Error.
 * Expand keeps its result, because other tables may copy rows from this one.
 */
using System.Reflection;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Saltwing.Tables;

namespace Saltwing.Content.Tables;

/// <summary>Reads one table from the designers' file and converts it to the text that the game reads.</summary>
sealed class SourceTable
{
    /// <summary>
    /// The relaxed encoder keeps Chinese text readable instead of escaping it. Validation is off
    /// because a cell can fail after its column name is written; the writer would otherwise throw
    /// at the next name and hide the faults that follow. The text may then be broken, but the error
    /// has been reported.
    /// </summary>
    static readonly JsonWriterOptions Options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, SkipValidation = true };

    readonly string file;
    readonly StepRun run;
    readonly Func<string, SourceTable> others;
    /// <summary>
    /// Column names with their fields, in the order of Columns.Of. WriteRow goes through it in that
    /// order, so nothing may be removed and added again.
    /// </summary>
    readonly Dictionary<string, FieldInfo> fields;
    /// <summary>
    /// Rows that were accepted, by id or by number. Only WriteRow fills it.
    /// </summary>
    readonly Dictionary<string, TableRow> rows = [];
    readonly HashSet<(int Line, string Column, string Reason)> reported = [];
    /// <summary>
    /// Null until Expand has read the file.
    /// </summary>
    List<TableRow>? expanded;

    /// <param name="others">finds other tables, whose rows this one can copy</param>
    public SourceTable(StepRun run, Type container, Func<string, SourceTable> others)
    {
        this.run = run;
        this.others = others;
        Container = container;
        file = run.Content.At("tables", container.Name + ".json");
        // The container must derive directly from a generic class with the row type as its first
        // argument. RowMap gives a table with ids; another base gives a plain list.
        Type form = container.BaseType!;
        IsMap = form.GetGenericTypeDefinition() == typeof(RowMap<>);
        RowType = form.GetGenericArguments()[0];
        fields = Columns.Of(RowType).Fields.ToDictionary(Columns.KeyOf);
    }

    public Type Container { get; }
    public Type RowType { get; }
    public bool IsMap { get; }
    public string Name => Container.Name;

    /// <summary>The text for the game; null when the file cannot be read.</summary>
    public string? Packed { get; private set; }

    /// <summary>
    /// To be called once for each instance: the ids stay in rows, so a second call would report
    /// each row as standing twice.
    /// </summary>
    public string? Read() => Packed = Pack();

    /// <summary>
    /// Gives null only if the file is missing or is not valid JSON, here or in a table it copies
    /// from. Faults in single rows or cells are reported, but the text is still returned.
    /// </summary>
    string? Pack()
    {
        if (!File.Exists(file))
        {
            run.Error(file, 0, "the file is missing; a table without rows is []");
            return null;
        }
        try
        {
            var text = new MemoryStream();
            // The writer must be disposed before the stream is read, because it holds back text
            // until then.
            using (var writer = new Utf8JsonWriter(text, Options))
                Write(writer);
            return Encoding.UTF8.GetString(text.ToArray());
        }
        catch (JsonException error)
        {
            // if the fault is in another table whose rows are copied, that table reports it
            if (error.Path == file)
                run.Error(file, error);
            return null;
        }
    }

    /// <summary>All cells except the texts for players, for comparing versions.</summary>
    public IEnumerable<string> Numbers =>
        Expand().SelectMany(row => row.Cells).Where(cell => !fields.TryGetValue(cell.Key, out FieldInfo? column) || !IsShown(column))
        .Select(cell => $"{cell.Key} {cell.Value.Value?.ToJsonString()}");

    /// <param name="id">id of the row, or its number from 0 in tables without ids</param>
    public void Error(string id, string column, string reason)
    {
        TableRow? row = rows.GetValueOrDefault(id);
        // Takes the line of the cell, or that of the row if the column is not written there, or 0
        // if no such row was accepted.
        int line = row is null ? 0 : row.Cells.TryGetValue(column, out var cell) ? cell.Line : row.Line;
        // rows that were expanded from one written row usually have the same fault, so it is reported once
        if (reported.Add((line, column, reason)))
            run.Error(file, line, $"row {id}, column {column}: {reason}");
    }

    List<TableRow> Expand()
    {
        if (expanded is not null)
            return expanded;
        List<SourceRow> written = SourceFile.ReadRows(file);
        // Set only after the file was read, so a broken file throws again for each table that
        // asks. Set before the loop, so that a call that comes back here while rows are being
        // copied gets the rows finished so far and does not start over.
        expanded = [];
        foreach (SourceRow source in written)
        {
            // A row that cannot be expanded is reported and left out, and the next one is tried. A
            // JsonException is not caught, so a broken file of another table reaches Pack.
            try
            {
                expanded.AddRange(Expansion.Expand(source, name => others(name).Expand(), fields.ContainsKey));
            }
            catch (Exception error) when (error is FormatException or ArgumentException or InvalidOperationException or IndexOutOfRangeException)
            {
                run.Error(file, source.Line, error.Message);
            }
        }
        return expanded;
    }

    void Write(Utf8JsonWriter writer)
    {
        writer.WriteStartObject();
        writer.WritePropertyName(IsMap ? "mDataMap" : "mDataList");
        if (IsMap)
            writer.WriteStartObject();
        else
            writer.WriteStartArray();
        foreach (TableRow? row in Expand())
            WriteRow(writer, row);
        if (IsMap)
            writer.WriteEndObject();
        else
            writer.WriteEndArray();
        writer.WriteEndObject();
    }

    void WriteRow(Utf8JsonWriter writer, TableRow row)
    {
        // Tables without ids number their rows from 0, in the order in which they are accepted.
        string? id = IsMap ? IdOf(row) : rows.Count.ToString();
        // The row is entered before its cells are written, because WriteCell reports through
        // Error, which looks it up here.
        if (id is null || !rows.TryAdd(id, row))
        {
            run.Error(file, row.Line, id is null ? "a row has no id" : $"row {id} stands twice");
            return;
        }
        if (IsMap)
            writer.WritePropertyName(id);
        writer.WriteStartObject();
        // in the order of the fields, because the game expects the columns in this order
        foreach (var (column, field) in fields)
        {
            if (row.Cells.TryGetValue(column, out var cell))
                WriteCell(id, column, () => Write(writer, column, field, cell.Value));
        }
        // What is left are columns without a field. Rows of attributes may have them if the name
        // is a known attribute or a property of the row type; in other tables they are errors.
        foreach (var (column, cell) in row.Cells)
        {
            if (fields.ContainsKey(column))
                continue;
            if (RowType.IsAssignableTo(typeof(AttributeRow)) && (PAttrType.All.Contains(column) || RowType.GetProperty(column) is not null))
            {
                WriteCell(id, column, () =>
                {
                    writer.WritePropertyName(column);
                    CellWriter.WriteAttribute(writer, cell.Value, RowType == typeof(MultiMisAttr) || RowType == typeof(ChainMisAttr));
                });
            }
            else
            {
                Error(id, column, "the table has no such column");
            }
        }
        writer.WriteEndObject();
    }

    static void Write(Utf8JsonWriter writer, string column, FieldInfo field, JsonNode? cell)
    {
        // These checks come before the column name is written, so a cell they refuse leaves
        // nothing in the text. Only shown columns may hold an object with languages. Plain text
        // passes there if it has no letters, such as 100%, since it needs no translation.
        bool shown = IsShown(field);
        if (cell is JsonObject && !shown)
            throw new FormatException("a single value belongs here");
        if (shown && cell is JsonValue && cell.ToString().Any(char.IsLetter))
            throw new FormatException("""players read this, write both languages: {"en": "…", "zh": "…"}""");
        writer.WritePropertyName(column);
        CellWriter.Write(writer, cell, field.FieldType);
    }

    static bool IsShown(FieldInfo field) => field.GetCustomAttribute<ShownAttribute>() is not null;

    /// <summary>
    /// Catches the fault of one cell, so that the other cells of the row are still checked in the
    /// same run.
    /// </summary>
    void WriteCell(string id, string column, Action write)
    {
        try
        {
            write();
        }
        catch (FormatException error)
        {
            Error(id, column, error.Message);
        }
    }

    /// <summary>
    /// Accepts the column name in any case, such as ID or Id. Gives null if there is no such cell
    /// or if it holds null.
    /// </summary>
    static string? IdOf(TableRow row) =>
        row.Cells.FirstOrDefault(cell => cell.Key.Equals("id", StringComparison.OrdinalIgnoreCase)).Value.Value?.ToString();
}
