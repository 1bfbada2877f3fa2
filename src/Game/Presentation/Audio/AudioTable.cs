using System.Text.Json;

namespace Saltwing.Game;

/// <summary>Table of sound keys: recording, volume and priority, written as "clip,volume,priority".</summary>
sealed class AudioTable
{
    const string Name = "AudioConfig";

    public readonly record struct Entry(string Clip, float Volume, int Priority);

    readonly Dictionary<string, Entry> entries = [];

    public AudioTable()
    {
        using JsonDocument table = JsonDocument.Parse(CfgDataReader.ReadConfigText(Name));
        foreach (JsonProperty key in table.RootElement.EnumerateObject())
        {
            string[] cells = key.Value.GetString()!.Split(',');
            // a mistake in one line must not silence all sounds
            bool loud = float.TryParse(cells.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out float volume);
            _ = int.TryParse(cells.ElementAtOrDefault(2), CultureInfo.InvariantCulture, out int priority);
            entries[key.Name] = new Entry(cells[0], loud ? volume : 1f, priority);
        }
    }

    public Entry? Find(string key) => entries.TryGetValue(key, out Entry entry) ? entry : null;
}
