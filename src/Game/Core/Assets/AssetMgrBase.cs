namespace Saltwing.Game;

/// <summary>Assets that one owner has loaded, by path. They are released together.</summary>
public class AssetMgrBase
{
    readonly Dictionary<string, AssetHandle> assets = [];

    /// <summary>Number of loads that were started. It never decreases.</summary>
    public int loadCount { get; private set; }

    /// <summary>Share of the loads that have finished, 0 to 1.</summary>
    public float Progress => loadCount == 0 ? 0f : assets.Values.Count(static a => a.IsDone) / (float)loadCount;

    /// <param name="done">called in a later frame, even if the asset is loaded already</param>
    public AssetHandle LoadAssetAsync(string path, Type type, Action<AssetHandle>? done = null)
    {
        if (!assets.TryGetValue(path, out AssetHandle? known))
        {
            loadCount++;
            return assets[path] = Session.Get<AssetStore>().LoadLater(path, type, done);
        }
        if (done is not null)
            World.Current.Run(Tell(known, done));
        return known;
    }

    public AssetHandle LoadAsset(string path, Type type)
    {
        if (assets.TryGetValue(path, out AssetHandle? known))
            return known;
        loadCount++;
        return assets[path] = Session.Get<AssetStore>().Load(path, type);
    }

    /// <summary>Loads a file at once, even if an asynchronous load of it has not finished.</summary>
    public T? Load<T>(string path) where T : class
    {
        if (!assets.TryGetValue(path, out AssetHandle? handle))
            handle = LoadAsset(path, typeof(T));
        else if (!handle.IsDone)
            Session.Get<AssetStore>().FinishNow(handle, typeof(T));
        return handle.Object as T;
    }

    /// <summary>Nothing in the game calls it.</summary>
    public void UnloadAsset(string path)
    {
        if (assets.Remove(path, out AssetHandle? known))
            known.Release();
    }

    public virtual void ReleaseAll()
    {
        foreach (AssetHandle asset in assets.Values)
            asset.Release();
        assets.Clear();
    }

    static IEnumerator<Wait> Tell(AssetHandle asset, Action<AssetHandle> done)
    {
        yield return Wait.Frame;
        yield return Wait.Until(() => asset.IsDone);
        done(asset);
    }
}

/// <summary>Assets of one window. Some windows keep them for the whole run of the game.</summary>
public sealed class UIAssetMgr(bool keep) : AssetMgrBase
{
    public override void ReleaseAll()
    {
        if (!keep)
            base.ReleaseAll();
    }
}
