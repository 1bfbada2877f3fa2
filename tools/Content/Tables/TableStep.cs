using System.Text;
using Saltwing.Tables;

namespace Saltwing.Content.Tables;

/// <summary>
/// Checks the tables of `content/tables` against their row classes and against one another, and packs them for the game.
/// The checks read the packed tables with the game's own reader, so what passes here also loads there.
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
            tables[type.Name] = new(run, type, name => tables[name]);
        var assets = new Dictionary<string, byte[]> { [TableCipher.AssetName] = settings };
        foreach (SourceTable? table in tables.Values)
        {
            if (table.Read() is { } text)
                assets[cipher.AssetPath(table.Name)] = cipher.Pack(table.Name, text);
        }
        // the few tables with a form of their own are packed as they are written
        foreach (string? file in run.Content.Files("tables", "*.json"))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            if (!tables.ContainsKey(name) && run.ReadJson(file) is { } json)
                assets[cipher.AssetPath(name)] = cipher.Pack(name, json.ToJsonString(Texts.TextStep.Plain));
        }
        // a table that is broken in itself would only bring follow-up errors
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
        // the tables without a class here are the game's alone: no server reckons by them
        run.Write(TableSet.VersionName,
            Fingerprint.Number(tables.Values.OrderBy(table => table.Name, StringComparer.Ordinal).SelectMany(table => table.Numbers)).ToString());
    }
}
