using System.Text.Json;
using System.Text.Json.Serialization;

namespace Saltwing.Engine;

/// <summary>All recorded sounds by name.</summary>
public sealed partial class SoundLibrary
{
    internal const string Folder = "sounds/";
    const string Index = Folder + "sounds.json";

    readonly Task<Dictionary<string, SoundClip>> clips;

    sealed record Entry(string Group, float Seconds, int Takes, float FullMetres, float PitchShare = 1f);

    /// <summary>Generated JSON reader. Without it, reflection at the start would take longer than reading the entries.</summary>
    [JsonSourceGenerationOptions(JsonSerializerDefaults.Web)]
    [JsonSerializable(typeof(Dictionary<string, Entry>))]
    sealed partial class Entries : JsonSerializerContext;

    /// <summary>Reads the list in the background, because no sound is needed while the game starts.</summary>
    internal SoundLibrary(AssetFolder assets) => clips = Task.Run(() => Read(assets));

    /// <summary>Finds a sound by its name or by the path of its recording. Returns null and logs an error once when there is none.</summary>
    public SoundClip? Find(string name)
    {
        string key = Path.GetFileNameWithoutExtension(name);
        if (clips.GetAwaiter().GetResult().TryGetValue(key, out SoundClip? clip))
            return clip;
        Log.ErrorOnce($"there is no sound {name}");
        return null;
    }

    static Dictionary<string, SoundClip> Read(AssetFolder assets)
    {
        if (!assets.Has(Index) || assets.Read(Index) is not { } bytes)
            return [];
        Dictionary<string, Entry> entries = JsonSerializer.Deserialize(bytes, Entries.Default.DictionaryStringEntry)!;
        Dictionary<string, SoundClip> clips = entries.ToDictionary(e => e.Key, e => new SoundClip
        {
            Name = e.Key,
            Seconds = e.Value.Seconds,
            Group = Enum.Parse<SoundGroup>(e.Value.Group, ignoreCase: true),
            FullMetres = e.Value.FullMetres,
            PitchShare = e.Value.PitchShare,
        });
        foreach (var (name, entry) in entries)
        {
            clips[name].Takes = [.. Enumerable.Range(1, Math.Max(1, entry.Takes))
                .Select(i => clips.GetValueOrDefault(i == 1 ? name : $"{name}-{i}")).OfType<SoundClip>()];
        }
        return clips;
    }
}
