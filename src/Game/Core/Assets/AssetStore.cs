using System.Text;

namespace Saltwing.Game;

/// <summary>Handle of a file that is loaded or being loaded.</summary>
public sealed class AssetHandle
{
    internal AssetHandle(string path) => Path = path;

    public string Path { get; }

    /// <summary>Content of the file: bytes, or a string if that type was asked for. Null while the file is being loaded, and after a failure.</summary>
    public object? Object { get; internal set; }

    /// <summary>True when loading has finished, also after a failure.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>Error message; empty without an error.</summary>
    public string Error { get; internal set; } = "";

    /// <summary>True after the release. A file that finishes loading later is not kept.</summary>
    internal bool Abandoned { get; set; }

    /// <summary>Releases the file. It is unloaded when no other handle uses it.</summary>
    public void Release() => Session.Get<AssetStore>().Release(this);
}

/// <summary>All loaded files. Each is stored once and counts its handles.</summary>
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

    /// <summary>Loads a file at once, for a caller that cannot wait for the asynchronous load.</summary>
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
