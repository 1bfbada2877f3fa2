using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

/// <summary>Icons in the atlas, drawn when a size is first used.</summary>
sealed class IconSheet
{
    /// <summary>Asset with all icons, written by the content build.</summary>
    public const string Asset = "interface/icons.txt";

    /// <summary>Icon shown in place of an unknown one.</summary>
    const string Unknown = "help";

    readonly Atlas atlas;
    readonly Dictionary<string, IconDrawing> drawings = [];
    readonly Dictionary<(string, int), AtlasCell> cells = [];

    public IconSheet(Atlas atlas, AssetFolder assets)
    {
        this.atlas = atlas;
        foreach (NamedLines.Entry icon in NamedLines.Read(System.Text.Encoding.UTF8.GetString(assets.Read(Asset) ?? [])))
            drawings[icon.Name] = new IconDrawing(icon.Text);
    }

    public bool Has(string name) => drawings.ContainsKey(name);

    public void Clear() => cells.Clear();

    public AtlasCell Find(string name, int side)
    {
        if (cells.TryGetValue((name, side), out AtlasCell cell))
            return cell;
        if (!drawings.TryGetValue(name, out IconDrawing? drawing))
            Log.ErrorOnce($"there is no icon {name}");
        if ((drawing ?? drawings.GetValueOrDefault(Unknown)) is { } shown)
            cell = atlas.AddCover(IconFill.Draw(shown, side), side, side);
        return cells[(name, side)] = cell;
    }
}
