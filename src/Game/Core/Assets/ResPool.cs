namespace Saltwing.Game;

/// <summary>Where a battle gets what it needs by name: new objects from their templates, and files.</summary>
public sealed class ResPool : MonoSingleton<ResPool>
{
    readonly AssetMgrBase assetMgr = new();

    /// <summary>A new object from the template at a path; nothing, and a line in the log, when there is none.</summary>
    public SceneObject? LoadResource(string path) => Templates.Create(path);

    public AssetHandle CreateResource(string path, Type type) => assetMgr.LoadAsset(path, type);

    public AssetHandle CreateResourceAsync(string path, Type type, Action<AssetHandle> done) =>
        assetMgr.LoadAssetAsync(path, type, done);

    public override void Release() => assetMgr.ReleaseAll();
}
