using System.Text.Json;

namespace Saltwing.Engine;

/// <summary>All recorded sounds by name.</summary>
public sealed class SoundLibrary
{
    internal const string Folder = "sounds/";
    const string Index = Folder + "sounds.json";

    readonly Dictionary<string, SoundClip> clips = [];

    sealed record Entry(string Group, float Seconds, int Takes, float FullMetres, float PitchShare = 1f);

    internal SoundLibrary(AssetFolder assets)
    {
        if (!assets.Has(Index) || assets.Read(Index) is not { } bytes)
            return;
        var entries = JsonSerializer.Deserialize<Dictionary<string, Entry>>(bytes, JsonSerializerOptions.Web)!;
        foreach (var (name, entry) in entries)
        {
            clips[name] = new SoundClip
            {
                Name = name,
                Seconds = entry.Seconds,
                Group = Enum.Parse<SoundGroup>(entry.Group, ignoreCase: true),
                FullMetres = entry.FullMetres,
                PitchShare = entry.PitchShare,
            };
        }
        foreach (var (name, entry) in entries)
        {
            clips[name].Takes = [.. Enumerable.Range(1, Math.Max(1, entry.Takes))
                .Select(i => clips.GetValueOrDefault(i == 1 ? name : $"{name}-{i}")).OfType<SoundClip>()];
        }
    }

    /// <summary>A sound by its name or by the path of its recording; none, logged once, when there is no such sound.</summary>
    public SoundClip? Find(string name)
    {
        string key = Path.GetFileNameWithoutExtension(name);
        if (clips.TryGetValue(key, out SoundClip? clip))
            return clip;
        Log.ErrorOnce($"there is no sound {name}");
        return null;
    }
}
