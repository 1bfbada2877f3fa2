using System.Text.Json;

namespace Saltwing.Game;

/// <summary>Which recording stands behind each sound key, how loud it is, and how important: "clip,volume,priority".</summary>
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
            float volume = cells.Length > 1 ? float.Parse(cells[1], CultureInfo.InvariantCulture) : 1f;
            int priority = cells.Length > 2 ? int.Parse(cells[2], CultureInfo.InvariantCulture) : 0;
            entries[key.Name] = new Entry(cells[0], volume, priority);
        }
    }

    public Entry? Find(string key) => entries.TryGetValue(key, out Entry entry) ? entry : null;
}
