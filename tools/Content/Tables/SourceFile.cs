using System.Text.Json;

namespace Saltwing.Content.Tables;

/// <summary>A cell as designers have written it, with its line in the file.</summary>
record struct SourceCell(JsonElement Value, int Line);

/// <summary>A row of a file in `content/tables`. It can be expanded to several rows of the table.</summary>
sealed class SourceRow(int line)
{
    public int Line => line;
    public Dictionary<string, SourceCell> Cells { get; } = [];
}

/// <summary>Reads rows with their line numbers, so that errors can point to them.</summary>
static class SourceFile
{
    static readonly JsonReaderOptions Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Reads a table, which is a list of rows. Exceptions contain the path of the file.</summary>
    public static List<SourceRow> ReadRows(string path)
    {
        try
        {
            return ReadRows(File.ReadAllBytes(path));
        }
        catch (JsonException error)
        {
            throw new JsonException(error.Message, path, error.LineNumber, error.BytePositionInLine, error);
        }
    }

    static List<SourceRow> ReadRows(byte[] bytes)
    {
        var reader = new Utf8JsonReader(bytes, Options);
        var lines = new LineCounter(bytes);
        if (!reader.Read() || reader.TokenType != JsonTokenType.StartArray)
            throw new JsonException("a table is a list of rows: [ {…}, {…} ]", null, 0, 0);
        var rows = new List<SourceRow>();
        while (reader.Read() && reader.TokenType == JsonTokenType.StartObject)
        {
            var row = new SourceRow(lines.At(reader.TokenStartIndex));
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                string name = reader.GetString()!;
                reader.Read();
                int line = lines.At(reader.TokenStartIndex);
                if (!row.Cells.TryAdd(name, new(JsonElement.ParseValue(ref reader), line)))
                    throw new JsonException($"column {name} stands twice in a row", null, line - 1, 0);
            }
            rows.Add(row);
        }
        // an invalid row ends the loop early; reading on throws an exception with the line of the fault
        while (reader.Read())
        {
        }
        return rows;
    }

    /// <summary>Finds the line of a byte offset. Offsets must be passed in ascending order.</summary>
    sealed class LineCounter(byte[] bytes)
    {
        int line = 1;
        int reached;

        public int At(long index)
        {
            line += bytes.AsSpan(reached..(int)index).Count((byte)'\n');
            reached = (int)index;
            return line;
        }
    }
}
