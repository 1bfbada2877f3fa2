using System.Globalization;
using Saltwing.Engine;
using Saltwing.Tables;

namespace Saltwing.Content.Tables;

/// <summary>Gives rules the tables as the game reads them, and a way to report errors.</summary>
sealed class TableCheck(StepRun run, Dictionary<string, SourceTable> tables)
{
    readonly Dictionary<Type, TableData> read = [];
    readonly Dictionary<Type, HashSet<string>> ids = [];
    readonly Dictionary<string, HashSet<string>> pictures = [];

    public IEnumerable<SourceTable> Tables => tables.Values;

    public T Table<T>() where T : TableData => (T)Table(typeof(T));

    public TableData Table(Type table)
    {
        if (!read.TryGetValue(table, out TableData? found))
            read[table] = found = (TableData)typeof(TableData).GetMethod(nameof(TableData.Parse))!
                .MakeGenericMethod(table).Invoke(null, [TableSet.Current])!;
        return found;
    }

    public bool Has<T>(object id) where T : TableData => Has(typeof(T), id);

    public bool Has(Type table, object id)
    {
        if (!ids.TryGetValue(table, out HashSet<string>? found))
            ids[table] = found = [.. Table(table).AllRows.Select(row => row.Id)];
        return found.Contains(Text(id));
    }

    /// <summary>The rows of a table, each with its place in the file for reporting errors.</summary>
    public IEnumerable<(RowCheck Line, TRow Row)> Each<TRow>(RowMap<TRow> table) where TRow : class, new() =>
        table.mDataMap.Select(row => (new RowCheck(tables[table.GetType().Name], row.Key), row.Value));

    public RowCheck Line<T>(object id) => Line(typeof(T), id);

    public RowCheck Line(Type table, object id) => new(tables[table.Name], Text(id));

    /// <summary>Reports an error of the whole table if the condition is false.</summary>
    public void Needs<T>(bool holds, string reason) => Needs(holds, typeof(T).Name, reason);

    /// <param name="table">name of the table, also of one with a format of its own</param>
    public void Needs(bool holds, string table, string reason)
    {
        if (!holds)
            run.Error(run.Content.At("tables", table + ".json"), 0, reason);
    }

    /// <summary>Names of the pictures that a folder of the content describes.</summary>
    public HashSet<string> Pictures(string folder)
    {
        if (!pictures.TryGetValue(folder, out HashSet<string>? names))
            pictures[folder] = names =
                [.. run.Content.Files(folder, "*.txt").SelectMany(file => NamedLines.Read(File.ReadAllText(file))).Select(line => line.Name)];
        return names;
    }

    /// <summary>Reports each number of a range that has no row.</summary>
    public void Complete<T>(int first, int last, string reason) where T : TableData
    {
        for (int id = first; id <= last; id++)
            Needs<T>(Has<T>(id), $"row {id} is missing: {reason}");
    }

    /// <summary>Runs a slow rule only when the tables or the code that it uses have changed. A rule that has failed always runs again.</summary>
    /// <param name="code">a type from each part of the program that the rule uses</param>
    public void Rarely(string name, Type[] code, Type[] looksAt, Action rule) =>
        run.Make("checked/" + name, Fingerprint.Of([Fingerprint.OfCode(code), .. looksAt.Select(table => tables[table.Name].Packed ?? "")]), () =>
        {
            rule();
            return [];
        });

    static string Text(object id) => Convert.ToString(id, CultureInfo.InvariantCulture)!;
}
