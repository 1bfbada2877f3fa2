using System.Diagnostics;
using System.Globalization;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>Texts of the interface, by paths such as "menu/start".</summary>
public sealed class I18n
{
    Dictionary<string, string> texts = [];

    public static I18n Instance => TableSet.Current.Texts;

    /// <summary>Loads the language of the current table set. Returns a message for the log.</summary>
    public string Init()
    {
        Stopwatch watch = Stopwatch.StartNew();
        int count = LoadLanguage(TableSet.Current.Language);
        return $"{count} groups of texts loaded in {watch.ElapsedMilliseconds} ms";
    }

    /// <summary>Replaces all texts by those of a language. Returns the number of top-level keys.</summary>
    public int LoadLanguage(Language language)
    {
        texts = [];
        TableSet set = TableSet.Current;
        string table = language == Language.enUS ? "Language_enUS" : "Language_zhCN";
        int count = 0;
        try
        {
            CfgDataReader.Load(table, () =>
            {
                byte[] json = CfgDataReader.ReadConfig(set, table);
                if (json.Length == 0)
                    return;
                using JsonDocument document = JsonDocument.Parse(json);
                Dictionary<string, object?> groups = document.RootElement.ToDictionary();
                Add("", groups);
                count = groups.Count;
            });
        }
        catch (Exception error) when (error is FileNotFoundException or InvalidDataException)
        {
            set.LogError(error.Message);
        }
        return count;
    }

    /// <summary>Returns a text with its placeholders {0}, {1} filled in. If there is none, the path itself is returned.</summary>
    public static string Translate(string path, params ReadOnlySpan<object?> arguments)
    {
        string text = TableSet.Current.Texts.texts.GetValueOrDefault(path, path);
        if (!text.Contains('{'))
            return text;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, arguments);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    void Add(string path, Dictionary<string, object?> group)
    {
        foreach (var (name, value) in group)
        {
            if (value is Dictionary<string, object?> inner)
                Add(path + name + "/", inner);
            else if (value is not null)
                texts[path + name] = Convert.ToString(value, CultureInfo.InvariantCulture)!;
        }
    }
}
