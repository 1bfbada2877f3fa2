using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Content.Tables;

/// <summary>What a rule needs: the tables as the game reads them, and a way to say where a fault is.</summary>
sealed class TableCheck(StepRun run, Dictionary<string, SourceTable> tables)
{
    readonly Dictionary<Type, TableData> read = [];
    readonly Dictionary<Type, HashSet<string>> ids = [];

    public IEnumerable<SourceTable> Tables => tables.Values;

    /// <summary>The rows of a table by id, in its order.</summary>
    public Dictionary<string, TRow> Rows<TRow>(Type table) where TRow : class, new() => ((RowMap<TRow>)Table(table)).mDataMap;

    public TableData Table(Type table)
    {
        if (!read.TryGetValue(table, out var found))
            read[table] = found = (TableData)typeof(TableData).GetMethod(nameof(TableData.Parse))!
                .MakeGenericMethod(table).Invoke(null, [TableSet.Current])!;
        return found;
    }

    public bool Has(Type table, object id) => Ids(table).Contains(Convert.ToString(id, CultureInfo.InvariantCulture)!);

    HashSet<string> Ids(Type table)
    {
        if (!ids.TryGetValue(table, out var found))
            ids[table] = found = [.. Table(table).AllRows.Select(row => row.Id)];
        return found;
    }

    public void Error(Type table, object id, string column, string reason) =>
        tables[table.Name].Error(Convert.ToString(id, CultureInfo.InvariantCulture)!, column, reason);

    /// <summary>An error unless the condition holds.</summary>
    public void That(bool holds, Type table, object id, string column, string reason)
    {
        if (!holds)
            Error(table, id, column, reason);
    }

    /// <summary>For the tables with a form of their own.</summary>
    public void FileError(string table, string reason) => run.Error(run.Content.At("tables", table + ".json"), 0, reason);

    /// <summary>The other side of a rule: every number of a range has a row.</summary>
    public void Complete(Type table, int first, int last, string reason)
    {
        for (var id = first; id <= last; id++)
        {
            if (!Has(table, id))
                FileError(table.Name, $"row {id} is missing: {reason}");
        }
    }
}
