using System.Text.Json;
using System.Text.Json.Nodes;
using Saltwing.Content.Tables;
using Saltwing.Sounds;

namespace Saltwing.Content.Sounds;

/// <summary>
/// Everything that is spoken: `content/speech/lines.json`, the dialogue lines of the missions that have a voice (as `story-`
/// and their number), and the tips of the flight lesson. People speak English; the game shows their words in both languages.
/// </summary>
static class SpokenLines
{
    const string Folder = "speech", Lines = "lines.json", Words = "words.txt";
    const string Dialogue = "FightStroy.json", Lesson = "Map_Guide.json", Teacher = "Dunn";

    public static IEnumerable<string> Inputs(ContentFolder content) =>
        [.. content.Files(Folder), .. content.Files("tables", Dialogue), .. content.Files("tables", Lesson)];

    public static List<Sound> Read(StepRun run)
    {
        var words = run.Content.At(Folder, Words);
        var lexicon = new Lexicon(File.Exists(words) ? File.ReadLines(words) : []);
        var spoken = new List<Sound>();
        foreach (string file in run.Content.Files(Folder, Lines)) ReadLines(run, file, lexicon, spoken);
        foreach (string file in run.Content.Files("tables", Dialogue)) ReadDialogue(run, file, lexicon, spoken);
        foreach (string file in run.Content.Files("tables", Lesson)) ReadLesson(run, file, lexicon, spoken);
        return spoken;
    }

    static void ReadLines(StepRun run, string file, Lexicon lexicon, List<Sound> spoken)
    {
        var text = File.ReadAllLines(file);
        foreach (var (speaker, lines) in run.ReadJson(file)?.AsObject() ?? [])
            foreach (var (name, sentence) in lines!.AsObject())
                spoken.Add(SpokenLine.Of(name, speaker, sentence!.ToString(), lexicon, file, LineOf(text, name)));
    }

    static void ReadDialogue(StepRun run, string file, Lexicon lexicon, List<Sound> spoken)
    {
        foreach (var row in Rows(run, file))
        {
            if (!row.Cells.TryGetValue("voiceId", out var voice) || voice.Value.ValueKind != JsonValueKind.Number || voice.Value.GetInt32() == 0) continue;
            if (English(row, "lineText") is { } sentence)
                spoken.Add(SpokenLine.Of($"story-{voice.Value.GetInt32()}", English(row, "speakerName") ?? "", sentence, lexicon, file, row.Line));
        }
    }

    static void ReadLesson(StepRun run, string file, Lexicon lexicon, List<Sound> spoken)
    {
        var text = File.ReadAllLines(file);
        foreach (var (_, step) in run.ReadJson(file)?.AsObject() ?? [])
            if (step?["voice"]?.ToString() is { Length: > 0 } name && step["tip"]?["en"]?.ToString() is { } sentence)
                spoken.Add(SpokenLine.Of(name, Teacher, sentence, lexicon, file, LineOf(text, name)));
    }

    /// <summary>A broken table is reported by the step that packs it.</summary>
    static List<SourceRow> Rows(StepRun run, string file)
    {
        try
        {
            return SourceFile.ReadRows(file);
        }
        catch (JsonException)
        {
            return [];
        }
    }

    static string? English(SourceRow row, string column) =>
        row.Cells.TryGetValue(column, out var cell) && cell.Value.ValueKind == JsonValueKind.Object && cell.Value.TryGetProperty("en", out var text) ? text.GetString() : null;

    static int LineOf(string[] text, string name) => 1 + Array.FindIndex(text, line => line.Contains($"\"{name}\""));
}
