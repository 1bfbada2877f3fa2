using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

public sealed partial class InterfaceCanvas
{
    /// <summary>Ratio between the sizes in which text and icons are rasterised while they are being scaled.</summary>
    const float GrowingStep = 1.25f;

    /// <summary>Opacity of the icon that stands in for a picture, for instance of the icon "plane" for "plane:kestrel".</summary>
    const float StandIn = 0.3f;

    const string IconKind = "icon", ItemKind = "item";

    readonly PictureModels models;
    readonly PaintedPictures painted;
    readonly Dictionary<string, (string Kind, string Name)> addresses = [];

    /// <summary>True while pictures are still being painted.</summary>
    public bool Busy => painted.Busy;

    public override void Icon(string name, Rect area, Colour colour)
    {
        float side = MathF.Min(area.Width, area.Height);
        float x = area.X + (area.Width - side) / 2, y = area.Y + (area.Height - side) / 2;
        if (state.IsStill(scale))
            Image(icons.Find(name, Math.Max(1, (int)MathF.Round(side * scale))), Place(x, y), Light(colour));
        else
            Image(icons.Find(name, Math.Max(1, (int)GrowingSize(side * state.Zoom))), new Rect(x, y, side, side), Light(colour));
    }

    public override void Picture(string address, Rect area, Colour tint, Rect? part = null)
    {
        if (!addresses.TryGetValue(address, out var place))
            addresses[address] = place = Read(address);
        if (place.Kind == IconKind)
        {
            Icon(place.Name, area, tint);
            return;
        }
        Rect cut = part ?? new Rect(0, 0, 1, 1);
        if (cut.Width <= 0 || cut.Height <= 0)
            return;
        int width = (int)MathF.Round(area.Width / cut.Width * scale), height = (int)MathF.Round(area.Height / cut.Height * scale);
        if (Find(place, width, height) is not { } picture)
        {
            // the first picture of a plane takes a moment to paint, in which its card must not be empty
            if (!Sources.ContainsKey(place.Kind) && icons.Has(place.Kind))
                Icon(place.Kind, area, tint.Fade(StandIn));
            return;
        }
        Vector2 size = picture.High - picture.Low;
        Image(picture.Texture, picture.Low + size * new Vector2(cut.X, cut.Y), picture.Low + size * new Vector2(cut.Right, cut.Bottom), area, Light(tint));
    }

    /// <summary>Texture for a picture that is shown in the scene. Null for line icons.</summary>
    public TexturePart? FindPicture(string address, int width, int height) => Find(Read(address), width, height);

    TexturePart? Find((string Kind, string Name) place, int width, int height) =>
        Sources.TryGetValue(place.Kind, out IPictureSource? source) ? source.Find(place.Name, width, height)
            : painted.Find(place.Kind, place.Name, width, height);

    /// <summary>Splits an address into kind and name. Items without a 3D model, such as portraits, use an icon.</summary>
    (string Kind, string Name) Read(string address)
    {
        int colon = address.IndexOf(':');
        string kind = address[..Math.Max(0, colon)], name = address[(colon + 1)..];
        return kind == ItemKind && models.Find(kind, name) is null && icons.Has(name) ? (IconKind, name) : (kind, name);
    }

    static float GrowingSize(float size) => MathF.Max(4, MathF.Round(MathF.Pow(GrowingStep, MathF.Ceiling(MathF.Log(MathF.Max(size, 1), GrowingStep)))));

    /// <summary>Draws a picture at its original size in pixels.</summary>
    void Image(AtlasCell cell, Vector2 low, Vector4 light)
    {
        if (cell.Width == 0)
            return;
        Vector2 high = low + new Vector2(cell.Width, cell.Height);
        var (from, to) = atlas.Uv(cell);
        clipper.Add(atlas.Texture, new(low, from, light), new(new(high.X, low.Y), new(to.X, from.Y), light), new(high, to, light),
            new(new(low.X, high.Y), new(from.X, to.Y), light));
    }

    void Image(AtlasCell cell, Rect area, Vector4 light)
    {
        if (cell.Width == 0)
            return;
        var (from, to) = atlas.Uv(cell);
        Image(atlas.Texture, from, to, area, light);
    }

    void Image(uint texture, Vector2 from, Vector2 to, Rect area, Vector4 light) => clipper.Add(texture,
        new(Place(area.X, area.Y), from, light), new(Place(area.Right, area.Y), new(to.X, from.Y), light),
        new(Place(area.Right, area.Bottom), to, light), new(Place(area.X, area.Bottom), new(from.X, to.Y), light));
}
