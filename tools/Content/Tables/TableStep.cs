using System.Text;
using Saltwing.Tables;

namespace Saltwing.Content.Tables;

/// <summary>
/// Checks the tables of `content/tables` against their row classes and against each other, and packs them for the game. The checks read the packed tables with
/// the game's own reader, so tables that pass can also be loaded by the game.
/// </summary>
sealed class TableStep : IContentStep
{
    public string Name => "tables";
    public IEnumerable<Type> Code => [typeof(TableSet)];
    public IEnumerable<string> Inputs(ContentFolder content) =>
        [.. content.Files("tables", "*.json"), CipherFile(content), .. content.Files("items", "*.txt"), .. content.Files("icons", "*.txt")];

    public static string CipherFile(ContentFolder content) => content.At("settings", "tableCipher.json");

    public void Run(StepRun run)
    {
        byte[] settings = File.ReadAllBytes(CipherFile(run.Content));
        TableCipher cipher = TableCipher.Read(settings);
        var tables = new Dictionary<string, SourceTable>();
        foreach (Type? type in typeof(Configs).GetNestedTypes().Where(type => type.IsAssignableTo(typeof(TableData))))
            tables[type.Name] = new(run, type, name =>
                tables.GetValueOrDefault(name) ?? throw new FormatException($"there is no table {name} to take rows from"));
        var assets = new Dictionary<string, byte[]> { [TableCipher.AssetName] = settings };
        foreach (SourceTable? table in tables.Values)
        {
            if (table.Read() is { } text)
                assets[cipher.AssetPath(table.Name)] = cipher.Pack(table.Name, text);
        }
        // the few tables with a format of their own are packed unchanged
        foreach (string? file in run.Content.Files("tables", "*.json"))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            if (!tables.ContainsKey(name) && run.ReadJson(file) is { } json)
                assets[cipher.AssetPath(name)] = cipher.Pack(name, json.ToJsonString(Texts.TextStep.Plain));
        }
        // if a table has errors itself, the rules would only report consequences of them
        if (run.Errors.Count > 0)
            return;

        TableSet.Use(new TableSet(assets.GetValueOrDefault) { Language = Language.enUS, LogError = _ => { } });
        try
        {
            var check = new TableCheck(run, tables);
            ColumnCheck.Run(check);
            foreach (Action<TableCheck>? rule in TableRules.All)
                rule(check);
        }
        finally
        {
            TableSet.Use(null);
        }
        foreach (var (path, bytes) in assets)
            run.Write(path, bytes);
        // tables without a class are left out of the version: only the game uses them, not the server
        run.Write(TableSet.VersionName,
            Fingerprint.Number(tables.Values.OrderBy(table => table.Name, StringComparer.Ordinal).SelectMany(table => table.Numbers)).ToString());
    }
}
