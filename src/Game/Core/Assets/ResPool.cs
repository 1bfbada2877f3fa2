namespace Saltwing.Game;

/// <summary>Gives a battle its resources by name: objects from templates, and files. Nothing in the game asks it for one.</summary>
public sealed class ResPool : MonoSingleton<ResPool>
{
    readonly AssetMgrBase assetMgr = new();

    /// <summary>Creates an object from the template at a path. Without such a template it returns null and logs an error.</summary>
    public SceneObject? LoadResource(string path) => Templates.Create(path);

    public AssetHandle CreateResource(string path, Type type) => assetMgr.LoadAsset(path, type);

    public AssetHandle CreateResourceAsync(string path, Type type, Action<AssetHandle> done) =>
        assetMgr.LoadAssetAsync(path, type, done);

    public override void Release() => assetMgr.ReleaseAll();
}
