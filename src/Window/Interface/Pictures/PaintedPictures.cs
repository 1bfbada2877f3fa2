using System.Collections.Concurrent;
using Saltwing.Engine;

namespace Saltwing.Window.Interface;

/// <summary>Still pictures of models in the atlas. They are painted in the background when first requested, and appear a frame or two later.</summary>
sealed class PaintedPictures(Atlas atlas, PictureModels models)
{
    /// <summary>Item shown when there is no model.</summary>
    const string Unknown = "crate";
    const int NewInAFrame = 4;
    const float MostStretch = 0.2f;

    readonly record struct Key(string Kind, string Name, int Width, int Height);

    readonly Dictionary<Key, AtlasCell> cells = [];
    readonly ConcurrentQueue<(Key Key, byte[] Pixels)> finished = [];

    /// <summary>True while requested pictures are not finished.</summary>
    public bool Busy => cells.Values.Any(static cell => cell.Width == 0);

    public void Clear()
    {
        cells.Clear();
        finished.Clear();
    }

    /// <summary>While the picture is still being painted, the same one in another size. Null without one.</summary>
    public TexturePart? Find(string kind, string name, int width, int height)
    {
        if (width <= 0 || height <= 0)
            return null;
        var key = new Key(kind, name, width, height);
        if (!cells.TryGetValue(key, out AtlasCell cell))
        {
            cells[key] = default;
            Func<ItemModel>? build = models.Find(kind, name);
            if (build is null)
                Log.ErrorOnce($"there is no picture {kind}:{name}");
            build ??= models.Find("item", Unknown);
            if (build is not null)
                Task.Run(() => Paint(key, build));
        }
        if (cell.Width == 0)
            cell = OfOtherSize(key);
        if (cell.Width == 0)
            return null;
        var (low, high) = atlas.Uv(cell);
        return new TexturePart(atlas.Texture, low, high);
    }

    /// <summary>The largest finished picture of the same model that is about as wide for its height.</summary>
    AtlasCell OfOtherSize(Key wanted) => cells
        .Where(other => other.Value.Width > 0 && (other.Key.Kind, other.Key.Name) == (wanted.Kind, wanted.Name)
            && MathF.Abs((float)other.Key.Width * wanted.Height / (other.Key.Height * wanted.Width) - 1f) < MostStretch)
        .OrderByDescending(static other => other.Key.Width).FirstOrDefault().Value;

    public void AddFinished()
    {
        for (int i = 0; i < NewInAFrame && finished.TryDequeue(out var done); i++)
            cells[done.Key] = atlas.Add(done.Pixels, done.Key.Width, done.Key.Height);
    }

    void Paint(Key key, Func<ItemModel> build)
    {
        try
        {
            finished.Enqueue((key, ModelPainter.Paint(build(), key.Width, key.Height)));
        }
        catch (Exception e)
        {
            Log.ErrorOnce($"the picture {key.Kind}:{key.Name} cannot be painted: {e}");
        }
    }
}
