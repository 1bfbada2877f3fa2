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
    volatile bool changed;
    long tryAgain;

    /// <summary>The write in the background that runs now, or the last one.</summary>
    Task writing = Task.CompletedTask;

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

    public void Delete(string key)
    {
        if (values.Remove(key))
            changed = true;
    }

    public void DeleteAll(Func<string, bool> except)
    {
        foreach (string key in values.Keys.Where(key => !except(key)).ToList())
            Delete(key);
    }

    /// <summary>Called once per frame. Writes in the background, because a slow disk can take seconds. After a failure it waits before the next
    /// attempt.</summary>
    public void SaveIfChanged()
    {
        if (changed && writing.IsCompleted && Environment.TickCount64 >= tryAgain && Pack() is { } bytes)
        {
            // On a thread of its own, because all others may be painting pictures for seconds. The lambda takes the bytes as a parameter: if it
            // captured them, this method would need memory in each frame.
            writing = Task.Factory.StartNew(content => Replace((byte[])content!), bytes, CancellationToken.None, TaskCreationOptions.LongRunning,
                TaskScheduler.Default);
        }
    }

    /// <summary>Saves at once and waits for the disk.</summary>
    public void Save()
    {
        writing.Wait();
        if (changed && Pack() is { } bytes)
            Replace(bytes);
    }

    /// <summary>The content of the file. Null if there is none, or if another program has locked it.</summary>
    byte[]? Pack()
    {
        if (file is null)
            return null;
        // the player's own settings replace the defaults that the game began with
        if (isLocked)
            Read(file, patience: 0);
        if (isLocked)
        {
            tryAgain = Environment.TickCount64 + Pause;
            return null;
        }
        changed = false;
        using var stream = new MemoryStream();
        Write(stream);
        return stream.ToArray();
    }

    /// <summary>Writes a new file and then replaces the old one, so that a crash leaves one of the two complete.</summary>
    void Replace(byte[] bytes)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file!))!);
            string fresh = file + ".new";
            // readable only by the user, because it holds the key to the player's account
            var own = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
                own.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using (var stream = new FileStream(fresh, own))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(fresh, file!, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // a virus scanner may hold the file for a moment
            tryAgain = Environment.TickCount64 + Pause;
            changed = true;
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
