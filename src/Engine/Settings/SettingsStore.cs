using System.Globalization;
using System.Text.Json;

namespace Saltwing.Engine;

/// <summary>Settings that are kept between sessions, in one readable file.</summary>
public sealed class SettingsStore
{
    /// <summary>Milliseconds until a failed save is tried again.</summary>
    const int Pause = 1000;

    /// <summary>Longest time in milliseconds that the game waits at its start for a file that another program has locked.</summary>
    const int LongestLock = 3000;

    readonly string? file;
    readonly Dictionary<string, string> values = [];
    bool changed;
    long tryAgain;

    /// <summary>Whether another program has kept the file locked, so that its settings are still unknown.</summary>
    bool isLocked;

    public SettingsStore(string? file)
    {
        this.file = file;
        if (file is not null && File.Exists(file))
            Read(file, LongestLock);
    }

    /// <summary>A second store in the same folder.</summary>
    public SettingsStore Beside(string name) => new(file is null ? null : Path.Combine(Path.GetDirectoryName(Path.GetFullPath(file))!, name));

    public bool Has(string key) => values.ContainsKey(key);

    public string GetText(string key, string otherwise = "") => values.GetValueOrDefault(key, otherwise);

    public int GetInt(string key, int otherwise = 0) =>
        int.TryParse(GetText(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int n) ? n : otherwise;

    public float GetFloat(string key, float otherwise = 0) =>
        float.TryParse(GetText(key), NumberStyles.Float, CultureInfo.InvariantCulture, out float n) ? n : otherwise;

    public void Set(string key, string text)
    {
        if (values.TryGetValue(key, out string? old) && old == text)
            return;
        values[key] = text;
        changed = true;
    }

    public void Set(string key, int number) => Set(key, number.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float number) => Set(key, number.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key) => changed |= values.Remove(key);

    public void DeleteAll(Func<string, bool> except)
    {
        foreach (string key in values.Keys.Where(key => !except(key)).ToList())
            Delete(key);
    }

    /// <summary>Called once per frame. After a failure it waits before the next attempt.</summary>
    public void SaveIfChanged()
    {
        if (Environment.TickCount64 >= tryAgain)
            Save();
    }

    /// <summary>Writes a new file and then replaces the old one, so that a crash leaves one of the two complete.</summary>
    public void Save()
    {
        if (!changed || file is null)
            return;
        // the player's own settings replace the defaults that the game began with
        if (isLocked)
            Read(file, patience: 0);
        if (isLocked)
        {
            tryAgain = Environment.TickCount64 + Pause;
            return;
        }
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            string fresh = file + ".new";
            // readable only by the user, because it holds the key to the player's account
            var own = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
                own.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using (var stream = new FileStream(fresh, own))
            {
                Write(stream);
                stream.Flush(flushToDisk: true);
            }
            File.Move(fresh, file, overwrite: true);
            changed = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // a virus scanner may hold the file for a moment
            tryAgain = Environment.TickCount64 + Pause;
            Log.ErrorOnce($"the settings could not be saved to {file}: {e.Message}");
        }
    }

    /// <summary>Writes the entries one by one. The serializer takes longer to start up than to write the whole file.</summary>
    void Write(Stream stream)
    {
        using var json = new Utf8JsonWriter(stream, new JsonWriterOptions { Indented = true });
        json.WriteStartObject();
        foreach (var (key, value) in values.OrderBy(static entry => entry.Key, StringComparer.Ordinal))
            json.WriteString(key, value);
        json.WriteEndObject();
    }

    /// <summary>Reads the file line by line if it is not valid as a whole, because players edit it. A mistake then costs only its own line, and never
    /// the key to the account.</summary>
    /// <param name="patience">milliseconds to wait for a file that is locked</param>
    void Read(string path, int patience)
    {
        try
        {
            string text = ReadWhole(path, patience);
            isLocked = false;
            if (Take(text))
                return;
            foreach (string line in text.Split('\n'))
                Take($"{{{line.Trim().Trim('{', '}', ',')}}}");
        }
        catch (IOException e)
        {
            isLocked = File.Exists(path);
            Log.ErrorOnce($"{path}: {e.Message}");
            return;
        }
        try
        {
            // deleted first, because the copy of a read-only file cannot be overwritten
            File.Delete(path + ".broken");
            File.Copy(path, path + ".broken");
            Log.Warning($"not all settings could be read; the whole file stands in {path}.broken");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"not all settings in {path} could be read, and the file could not be copied: {e.Message}");
        }
    }

    static string ReadWhole(string path, int patience)
    {
        const int Moment = 50;
        for (int waited = 0; ; waited += Moment)
        {
            try
            {
                return File.ReadAllText(path);
            }
            catch (IOException) when (waited < patience)
            {
                Thread.Sleep(Moment);
            }
        }
    }

    /// <returns>true when every entry was readable</returns>
    bool Take(string json)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(json, new JsonDocumentOptions { AllowTrailingCommas = true });
            bool whole = true;
            foreach (JsonProperty member in document.RootElement.EnumerateObject())
            {
                if (TextOf(member.Value) is { } text)
                    values[member.Name] = text;
                else
                    whole = false;
            }
            return whole;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return false;
        }
    }

    static string? TextOf(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Number => value.GetRawText(),
        JsonValueKind.True => "1",
        JsonValueKind.False => "0",
        _ => null,
    };
}
