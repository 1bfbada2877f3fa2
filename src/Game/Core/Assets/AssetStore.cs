using System.Text;

namespace Saltwing.Game;

/// <summary>A file on its way from the disk, or there.</summary>
public sealed class AssetHandle
{
    internal AssetHandle(string path) => Path = path;

    public string Path { get; }

    /// <summary>Its bytes, or its text if that was asked for; nothing while it loads and after a failure.</summary>
    public object? Object { get; internal set; }

    /// <summary>Also after a failure.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>Empty when all went well.</summary>
    public string Error { get; internal set; } = "";

    /// <summary>Given back before it was there.</summary>
    internal bool Abandoned { get; set; }

    /// <summary>Gives the file back; it is forgotten when no other handle holds it.</summary>
    public void Release() => Session.Get<AssetStore>().Release(this);
}

/// <summary>The files that are loaded now, each once, however many hold it.</summary>
public sealed class AssetStore
{
    sealed class Entry
    {
        public byte[]? Bytes;
        public int Holders;
    }

    readonly Dictionary<string, Entry> loaded = [];

    public int Count => loaded.Count;

    internal AssetHandle Load(string path, Type type)
    {
        var handle = new AssetHandle(path);
        FinishNow(handle, type);
        return handle;
    }

    /// <summary>For a caller who cannot wait for a load that is on its way.</summary>
    internal void FinishNow(AssetHandle handle, Type type) =>
        Finish(handle, type, Known(handle.Path) ?? World.Current.Assets.Read(handle.Path));

    internal AssetHandle LoadLater(string path, Type type, Action<AssetHandle>? done)
    {
        var handle = new AssetHandle(path);
        World.Current.Run(Reading(handle, type, done));
        return handle;
    }

    internal void Release(AssetHandle handle)
    {
        handle.Abandoned = true;
        if (handle.Object is null || !loaded.TryGetValue(handle.Path, out Entry? entry))
            return;
        handle.Object = null;
        if (--entry.Holders == 0)
            loaded.Remove(handle.Path);
    }

    IEnumerator<Wait> Reading(AssetHandle handle, Type type, Action<AssetHandle>? done)
    {
        yield return Wait.Frame;
        byte[]? bytes = Known(handle.Path);
        if (bytes is null)
        {
            AssetFolder files = World.Current.Assets;
            Task<byte[]?> reading = Task.Run(() => files.Read(handle.Path));
            yield return Wait.For(reading);
            bytes = reading.Result;
        }
        if (!handle.IsDone)
            Finish(handle, type, bytes);
        done?.Invoke(handle);
    }

    byte[]? Known(string path) => loaded.GetValueOrDefault(path)?.Bytes;

    void Finish(AssetHandle handle, Type type, byte[]? bytes)
    {
        handle.IsDone = true;
        if (handle.Abandoned)
            return;
        if (bytes is null)
        {
            handle.Error = $"there is no asset {handle.Path}";
            return;
        }
        handle.Object = type == typeof(string) ? Encoding.UTF8.GetString(bytes) : bytes;
        if (!loaded.TryGetValue(handle.Path, out Entry? entry))
            loaded[handle.Path] = entry = new Entry { Bytes = bytes };
        entry.Holders++;
    }
}
