using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Content.Tables;

/// <summary>What a rule needs: the tables as the game reads them, and a way to say where a fault is.</summary>
sealed class TableCheck(StepRun run, Dictionary<string, SourceTable> tables)
{
    readonly Dictionary<Type, TableData> read = [];
    readonly Dictionary<Type, HashSet<string>> ids = [];

    public IEnumerable<SourceTable> Tables => tables.Values;

    public T Table<T>() where T : TableData => (T)Table(typeof(T));

    public TableData Table(Type table)
    {
        if (!read.TryGetValue(table, out var found))
            read[table] = found = (TableData)typeof(TableData).GetMethod(nameof(TableData.Parse))!
                .MakeGenericMethod(table).Invoke(null, [TableSet.Current])!;
        return found;
    }

    public bool Has<T>(object id) where T : TableData => Has(typeof(T), id);

    public bool Has(Type table, object id)
    {
        if (!ids.TryGetValue(table, out var found))
            ids[table] = found = [.. Table(table).AllRows.Select(row => row.Id)];
        return found.Contains(Text(id));
    }

    public void Error(Type table, object id, string column, string reason) => tables[table.Name].Error(Text(id), column, reason);

    /// <summary>An error at a cell unless the condition holds.</summary>
    public void That<T>(bool holds, object id, string column, string reason)
    {
        if (!holds)
            Error(typeof(T), id, column, reason);
    }

    /// <summary>An error of a table as a whole unless the condition holds.</summary>
    public void That<T>(bool holds, string reason) => That(holds, typeof(T).Name, reason);

    /// <param name="table">also one with a form of its own</param>
    public void That(bool holds, string table, string reason)
    {
        if (!holds)
            run.Error(run.Content.At("tables", table + ".json"), 0, reason);
    }

    /// <summary>Every number of a range has a row.</summary>
    public void Complete<T>(int first, int last, string reason) where T : TableData
    {
        for (var id = first; id <= last; id++)
            That<T>(Has<T>(id), $"row {id} is missing: {reason}");
    }

    static string Text(object id) => Convert.ToString(id, CultureInfo.InvariantCulture)!;
}
