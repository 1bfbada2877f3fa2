using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Saltwing.Content.Tables;
using Saltwing.Tables;

namespace Saltwing.Content.Texts;

/// <summary>
/// Packs the texts of the interface into the game's two language tables. `content/texts/menu.json` contains the texts that code requests as "menu/…". They can
/// be nested to any depth, and each has both languages:
/// <code>"start": { "en": "Start", "zh": "开始" }</code>
/// </summary>
sealed class TextStep : IContentStep
{
    public static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public string Name => "texts";
    public IEnumerable<Type> Code => [typeof(TableSet)];
    public IEnumerable<string> Inputs(ContentFolder content) => content.Files("texts", "*.json").Append(TableStep.CipherFile(content));

    public void Run(StepRun run)
    {
        TableCipher cipher = TableCipher.Read(File.ReadAllBytes(TableStep.CipherFile(run.Content)));
        JsonObject english = [], chinese = [];
        foreach (string? file in run.Content.Files("texts", "*.json"))
        {
            JsonObject texts = run.ReadObject(file);
            string module = Path.GetFileNameWithoutExtension(file);
            english[module] = One(texts, "en", (path, reason) => run.Error(file, LineOf(file, path), $"{module}/{string.Join('/', path)}: {reason}"));
            chinese[module] = One(texts, "zh", (_, _) => { });
        }
        run.Write(cipher.AssetPath("Language_enUS"), cipher.Pack("Language_enUS", english.ToJsonString(Plain)));
        run.Write(cipher.AssetPath("Language_zhCN"), cipher.Pack("Language_zhCN", chinese.ToJsonString(Plain)));
    }

    static JsonObject One(JsonObject texts, string language, Action<string[], string> error, params string[] path)
    {
        var result = new JsonObject();
        foreach (var (key, value) in texts)
        {
            string[] here = [.. path, key];
            if (key.Contains('/'))
                error(here, "a key cannot hold a /");
            if (value is not JsonObject node)
                error(here, """write both languages: {"en": "…", "zh": "…"}""");
            else if (node.ContainsKey("en") || node.ContainsKey("zh"))
                result[key] = Text(node, language, reason => error(here, reason));
            else
                result[key] = One(node, language, error, here);
        }
        return result;
    }

    static string? Text(JsonObject node, string language, Action<string> error)
    {
        try
        {
            CellWriter.CheckLanguages(node);
            return node[language]!.ToString();
        }
        catch (FormatException fault)
        {
            error(fault.Message);
            return null;
        }
    }

    /// <summary>Finds the line of a text by searching for the keys of its path one after the other.</summary>
    static int LineOf(string file, string[] path)
    {
        string[] lines = File.ReadAllLines(file);
        int line = -1;
        foreach (string? key in path)
            line = Array.FindIndex(lines, Math.Max(line, 0), text => text.Contains($"\"{key}\""));
        return line + 1;
    }
}
