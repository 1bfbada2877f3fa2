using System.Text;

namespace Saltwing.Engine;

/// <summary>Finds the models that the interface shows as still pictures, by the NAME in "item:NAME" or "plane:NAME".</summary>
public sealed class PictureModels
{
    /// <summary>Descriptions of all items, written by the content build.</summary>
    const string ItemAsset = "interface/items.txt";

    readonly Dictionary<string, Func<string, Func<ItemModel>?>> kinds = [];

    public PictureModels(AssetFolder assets)
    {
        var items = new Lazy<Dictionary<string, string>>(() =>
            NamedLines.Read(Encoding.UTF8.GetString(assets.Read(ItemAsset) ?? [])).ToDictionary(item => item.Name, item => item.Text));
        Add("item", name => items.Value.TryGetValue(name, out string? description) ? () => ItemModel.Build(description, Sheet) : null);
    }

    /// <summary>Skin for items of painted metal.</summary>
    public Skin? Sheet { get; set; }

    /// <param name="find">Returns the function that builds a model, or null for an unknown name. The function runs on another thread.</param>
    public void Add(string kind, Func<string, Func<ItemModel>?> find) => kinds[kind] = find;

    public Func<ItemModel>? Find(string kind, string name) => kinds.TryGetValue(kind, out Func<string, Func<ItemModel>?>? find) ? find(name) : null;
}

public sealed partial class World
{
    PictureModels? pictureModels;

    public PictureModels PictureModels => pictureModels ??= new PictureModels(Assets);
}
