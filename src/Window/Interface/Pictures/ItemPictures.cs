/*
 * Looks up pictures of items in the atlas and has the absent ones painted by tasks. Find reserves
 * a cell and starts the task, the task puts its pixels in the queue, and AddFinished moves them
 * from there to the atlas, after which Find returns the picture. Only the queue may be used from
 * several threads; the cells are a plain dictionary, so Find, AddFinished and Clear belong on one
 * thread.
 */
using System.Collections.Concurrent;
using System.Text;
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

/// <summary>Pictures of items, "item:NAME". They are painted beside the game when first asked for, and appear a frame or two later.</summary>
sealed class ItemPictures : IPictureSource
{
    /// <summary>The content build puts all descriptions here.</summary>
    public const string Asset = "interface/items.txt";

    /// <summary>Shown for what has no description of its own.</summary>
    const string Unknown = "crate";
    /// <summary>
    /// Limits the uploads of one call of AddFinished: ten finished pictures take three calls.
    /// </summary>
    const int NewInAFrame = 4;

    readonly record struct Key(string Name, int Width, int Height);

    readonly Atlas atlas;
    readonly Dictionary<string, string> descriptions = [];
    readonly Dictionary<Key, AtlasCell> cells = [];
    readonly ConcurrentQueue<(Key Key, byte[] Pixels)> finished = [];

    public ItemPictures(Atlas atlas, AssetFolder assets)
    {
        this.atlas = atlas;
        foreach (var item in NamedLines.Read(Encoding.UTF8.GetString(assets.Read(Asset) ?? [])))
            descriptions[item.Name] = item.Text;
    }

    public bool Has(string name) => descriptions.ContainsKey(name);

    public void Clear()
    {
        cells.Clear();
        finished.Clear();
    }

    public Picture? Find(string name, int width, int height)
    {
        if (width <= 0 || height <= 0)
            return null;
        var key = new Key(name, width, height);
        if (!cells.TryGetValue(key, out var cell))
        {
            // The empty cell marks the picture as requested. Without it, each call before the
            // picture is finished would start another task.
            cells[key] = default;
            if (!descriptions.TryGetValue(name, out string? description))
            {
                Log.ErrorOnce($"there is no picture of the item {name}");
                // This is null when the crate has no description either. Then no task starts, and
                // the cell stays empty.
                description = descriptions.GetValueOrDefault(Unknown);
            }
            if (description is not null)
                Task.Run(() => finished.Enqueue((key, ItemPainter.Paint(ItemModel.Build(description), width, height))));
        }
        if (cell.Width == 0)
            return null;
        var (low, high) = atlas.Uv(cell);
        return new Picture(atlas.Texture, low, high);
    }

    public void AddFinished()
    {
        for (int i = 0; i < NewInAFrame && finished.TryDequeue(out var done); i++)
            cells[done.Key] = atlas.Add(done.Pixels, done.Key.Width, done.Key.Height);
    }
}
