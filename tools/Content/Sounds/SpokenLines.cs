/*
 * Collects the spoken lines from three sources and either turns their recordings into sounds or
 * makes the recordings. `Find` is shared by both paths: `Read` serves the build and reports what
 * is missing, while `Record` serves the command line and changes the recordings folder directly.
 * The source readers append to one list and report faults to the run instead of throwing on
 * malformed entries. `Record` relies on this, since it must not delete anything while a source is
 * unreadable.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Saltwing.Content.Tables;
using Saltwing.Sounds;

namespace Saltwing.Content.Sounds;

/// <summary>
/// All spoken lines: those in `content/speech/lines.json`, the dialogue of missions that has a voice (as `story-` and its number), and the instructions of the
/// flight lesson. The voices are English; the subtitles are in both languages.
/// </summary>
public static class SpokenLines
{
    const string Folder = "speech", Lines = "lines.json", Recordings = "voices", Texts = "texts";
    const string Dialogue = "FightStroy.json", Lesson = "Map_Guide.json", Teacher = "Dunn";

    /// <summary>
    /// The speech folder is searched with its subfolders, so the recordings are inputs too: a new
    /// one makes the step run again.
    /// </summary>
    public static IEnumerable<string> Inputs(ContentFolder content) =>
        [.. content.Files(Folder), .. content.Files("tables", Dialogue), .. content.Files("tables", Lesson), .. content.Files(Texts)];

    /// <summary>All spoken lines, with the file and line of their text.</summary>
    public static List<(SpokenLine Line, string File, int At)> Find(StepRun run)
    {
        // The order of the sources matters where names clash: `DistinctBy` in the callers keeps
        // the first line found.
        var spoken = new List<(SpokenLine, string, int)>();
        foreach (string file in run.Content.Files(Folder, Lines)) ReadLines(run, file, spoken);
        foreach (string file in run.Content.Files("tables", Dialogue)) ReadDialogue(run, file, spoken);
        foreach (string file in run.Content.Files("tables", Lesson)) ReadLesson(run, file, spoken);
        return spoken;
    }

    public static List<Sound> Read(StepRun run)
    {
        var sounds = new List<Sound>();
        List<(SpokenLine Line, string File, int At)> spoken = Find(run);
        // `ToDictionary` would throw on a repeated name, so the first is taken here. Both lines
        // still go through the loop below, and `SoundStep` reports the repeat if both become
        // sounds.
        CheckSubtitles(run, spoken.DistinctBy(found => found.Line.Name).ToDictionary(found => found.Line.Name, found => found.Line));
        foreach (var (line, file, at) in spoken)
        {
            // A line becomes a sound only with a known speaker and an existing recording;
            // otherwise it yields one error and is left out.
            string recording = run.Content.At(Folder, Recordings, line.File);
            if (Speaker.Find(line.Speaker) is not { } speaker) run.Error(file, at, $"{line.Speaker} has no voice in tools/Sounds/Speech/Speaker.cs");
            else if (!File.Exists(recording)) run.Error(file, at, $"nobody has recorded \"{line.Words}\" of {line.Speaker}: run tools/scripts/record");
            else sounds.Add(line.Sound(speaker, File.ReadAllBytes(recording), file, at));
        }
        return sounds;
    }

    /// <summary>Checks that the English subtitles match the spoken words.</summary>
    static void CheckSubtitles(StepRun run, Dictionary<string, SpokenLine> spoken)
    {
        foreach (string file in run.Content.Files(Texts))
        {
            string[] text = File.ReadAllLines(file);
            foreach (var (name, entry) in run.ReadObject(file))
            {
                // Only entries with a speaker and an English text count as subtitles; other texts
                // need no voice.
                if (entry is not JsonObject || entry["speaker"] is null || (entry["text"] as JsonObject)?["en"]?.ToString() is not { } words) continue;
                if (!spoken.TryGetValue(name, out SpokenLine? line)) run.Error(file, LineOf(text, name),
                    $"{name} has no voice: write it into content/{Folder}/{Lines}");
                else if (line.Words != words) run.Error(file, LineOf(text, name), $"{name} is spoken otherwise: \"{line.Words}\"");
            }
        }
    }

    /// <summary>Records lines that are new or have changed, and deletes recordings that are no longer needed.</summary>
    /// <returns>false if some lines cannot be read; their recordings would be deleted, so nothing is done then</returns>
    public static bool Record(StepRun run, TextWriter output)
    {
        string folder = run.Content.At(Folder, Recordings);
        // This calls `Find`, not `Read`, because `Read` would report missing recordings as errors,
        // and those are what gets made here. The keys are full paths built from the same root as
        // the results of `Files`; if the two forms differed, the deletion below would remove
        // recordings still in use.
        Dictionary<string, SpokenLine> lines =
            Find(run).Select(found => found.Line).DistinctBy(line => line.File).ToDictionary(line => Path.Combine(folder, line.File));
        foreach (ContentError error in run.Errors) output.WriteLine(error);
        if (run.Errors.Count > 0) return false;
        // A line counts as recorded as soon as its file exists; the content of the file is not
        // compared.
        Parallel.ForEach(lines.Where(line => !File.Exists(line.Key)), line =>
        {
            // Skipped without a message here; the next build reports the speaker in `Read`.
            if (Speaker.Find(line.Value.Speaker) is not { } speaker) return;
            Studio.Record(line.Value, speaker, line.Key);
            lock (output) output.WriteLine($"{line.Value.Speaker}: {line.Value.Words}");
        });
        // Applies to any file in the folder or below it that belongs to no current line, whatever
        // its type.
        foreach (string old in run.Content.Files(Path.Combine(Folder, Recordings)).Where(file => !lines.ContainsKey(file)).ToList()) File.Delete(old);
        return true;
    }

    static void ReadLines(StepRun run, string file, List<(SpokenLine, string, int)> spoken)
    {
        string[] text = File.ReadAllLines(file);
        foreach (var (speaker, lines) in run.ReadObject(file))
        {
            if (lines is not JsonObject) run.Error(file, LineOf(text, speaker), $"write the lines of {speaker} as {{ \"name\": \"words\" }}");
            // After the error above, lines that are not an object are treated as empty, so the
            // other speakers are still read.
            foreach (var (name, sentence) in lines as JsonObject ?? [])
            {
                if (sentence?.GetValueKind() == JsonValueKind.String) spoken.Add((new(name, speaker, sentence.ToString()), file, LineOf(text, name)));
                else run.Error(file, LineOf(text, name), $"{name} has no words");
            }
        }
    }

    static void ReadDialogue(StepRun run, string file, List<(SpokenLine, string, int)> spoken)
    {
        foreach (SourceRow? row in Rows(run, file))
        {
            // Rows whose voiceId is missing, zero or not a whole number in the range of an int
            // have no voice. A voiceId of 42 gives the name "story-42".
            if (!row.Cells.TryGetValue("voiceId", out SourceCell voice) || voice.Value.ValueKind != JsonValueKind.Number
                || !voice.Value.TryGetInt32(out int id) || id == 0) continue;
            if (English(row, "lineText") is { } sentence)
                spoken.Add((new($"story-{id}", English(row, "speakerName") ?? "", sentence, Seconds(row)), file, row.Line));
        }
    }

    static void ReadLesson(StepRun run, string file, List<(SpokenLine, string, int)> spoken)
    {
        string[] text = File.ReadAllLines(file);
        // Lesson steps without a voice or an English tip are passed over, and the spoken words are
        // the tip itself.
        foreach (var (_, step) in run.ReadObject(file))
            if (step is JsonObject && step["voice"]?.ToString() is { Length: > 0 } name && (step["tip"] as JsonObject)?["en"]?.ToString() is { } sentence)
                spoken.Add((new(name, Teacher, sentence), file, LineOf(text, name)));
    }

    static List<SourceRow> Rows(StepRun run, string file)
    {
        try
        {
            return SourceFile.ReadRows(file);
        }
        catch (JsonException error)
        {
            // The error makes `Record` stop before it deletes the recordings of the rows that
            // could not be read.
            run.Error(file, error);
            return [];
        }
    }

    /// <summary>
    /// A duration that is missing or not a number gives 0.
    /// </summary>
    static double Seconds(SourceRow row) =>
        row.Cells.TryGetValue("duration", out SourceCell cell) && cell.Value.ValueKind == JsonValueKind.Number ? cell.Value.GetDouble() : 0;

    /// <summary>
    /// Gives null unless the cell is an object with a string under "en", so callers can skip or
    /// replace the text.
    /// </summary>
    static string? English(SourceRow row, string column) =>
        row.Cells.TryGetValue(column, out SourceCell cell) && cell.Value.ValueKind == JsonValueKind.Object
            && cell.Value.TryGetProperty("en", out JsonElement text) && text.ValueKind == JsonValueKind.String ? text.GetString() : null;

    static int LineOf(string[] text, string name) => 1 + Array.FindIndex(text, line => line.Contains($"\"{name}\""));
}
