/*
 * Gathers the sounds of the library and the spoken lines, renders them in parallel and writes an
 * index beside them. `Run` first stops on errors, such as a missing recording or a repeated name,
 * because rendering is slow and needs unique names. `Record` makes one sound file and returns its
 * index entry. Last, `CheckWords` compares the game's own table with the finished index.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Nodes;
using Saltwing.Sounds;

namespace Saltwing.Content.Sounds;

/// <summary>Renders every sound and lists them in `sounds/sounds.json`, with all data that is needed to play them.</summary>
sealed class SoundStep : IContentStep
{
    const string Folder = "sounds/";

    /// <summary>Table that assigns sounds to the names that the game uses: "name": "sound,volume,priority".</summary>
    const string Words = "AudioConfig.json";

    public string Name => "sounds";
    public IEnumerable<Type> Code => [typeof(SoundLibrary)];
    public IEnumerable<string> Inputs(ContentFolder content) => [.. content.Files("tables", Words), .. SpokenLines.Inputs(content)];

    public void Run(StepRun run)
    {
        List<Sound> sounds = SoundLibrary.All.Concat(SpokenLines.Read(run)).ToList();
        // Names become asset paths and keys of the index, and both throw on a repeat. The error
        // points to the last sound of that name.
        foreach (IGrouping<string, Sound>? twice in sounds.GroupBy(sound => sound.Name).Where(same => same.Count() > 1))
            run.Error(twice.Last().Source.File, twice.Last().Source.Line, $"there is another sound {twice.Key}");
        if (run.Errors.Count > 0) return;

        var entries = new JsonObject[sounds.Count];
        // Each thread takes one sound at a time, so that several long pieces of music don't end up on the same thread.
        OrderablePartitioner<int> turns = Partitioner.Create(Enumerable.Range(0, entries.Length), EnumerablePartitionerOptions.NoBuffering);
        // Each turn fills only its own slot, so no lock is needed, and the index keeps the order
        // of `sounds` whichever thread ends first.
        Parallel.ForEach(turns, i => entries[i] = Record(run, sounds[i]));
        var index = new JsonObject(sounds.Select((sound, i) => KeyValuePair.Create(sound.Name, (JsonNode?)entries[i])));
        run.Write(Folder + "sounds.json", index.ToJsonString(new JsonSerializerOptions { WriteIndented = true }));
        CheckWords(run, index);
    }

    static JsonObject Record(StepRun run, Sound sound)
    {
        // The function runs only if the recipe or code has changed or the earlier asset is not
        // available. Otherwise the earlier bytes come back and there is no `Recording`, which is
        // why the length below is taken from the bytes.
        byte[] file = run.Make($"{Folder}{sound.Name}.qoa", sound.Recipe, () =>
        {
            Recording recording = sound.Record();
            foreach (string fault in recording.Measures.Faults) run.Error(sound.Source.File, sound.Source.Line, $"{sound.Name} {fault}");
            return recording.Bytes;
        });
        return new JsonObject
        {
            ["group"] = sound.Group.ToString().ToLowerInvariant(),
            ["seconds"] = Math.Round(Packed.Seconds(file), 3),
            ["takes"] = sound.Takes,
            ["fullMetres"] = sound.FullMetres,
            ["pitchShare"] = sound.PitchShare,
        };
    }

    static void CheckWords(StepRun run, JsonObject sounds)
    {
        foreach (string file in run.Content.Files("tables", Words))
        {
            string[] lines = File.ReadAllLines(file);
            foreach (var (word, value) in run.ReadObject(file))
            {
                // The part before the first comma is the sound: "boom,0.8,2" gives "boom".
                string sound = $"{value}".Split(',')[0];
                if (!sounds.ContainsKey(sound)) run.Error(file, 1 + Array.FindIndex(lines, line => line.Contains($"\"{word}\"")),
                    $"{word}: there is no sound {sound}");
            }
        }
    }
}
