using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

/// <summary>
/// Draws the interface in the window. Call <see cref="Begin"/>, then the methods of <see cref="Canvas"/>, then <see cref="End"/>.
/// Everything is collected as quads with premultiplied alpha, which also allows glows, and drawn at the end.
/// </summary>
public sealed partial class InterfaceCanvas : Canvas, IDisposable
{
    readonly Atlas atlas = new();
    readonly BatchList batches = new();
    readonly Clipper clipper;
    readonly Shapes shapes;
    readonly TextSetter text;
    readonly GlyphSheet glyphs;
    readonly SetLines lines;
    readonly IconSheet icons;
    readonly FrostedScene frost;
    readonly Stack<CanvasState> saved = [];
    readonly Func<Vector2, Vector2> frostUv;
    CanvasState state;
    float scale;
    bool hasFrost, hasGlass;

    /// <summary>Requires an open window.</summary>
    public InterfaceCanvas(AssetFolder assets, TextSetter text, PictureModels models)
    {
        this.text = text;
        clipper = new Clipper(batches);
        shapes = new Shapes(clipper);
        glyphs = new GlyphSheet(atlas, text.Typeface);
        lines = new SetLines(atlas, glyphs, text);
        icons = new IconSheet(atlas, assets);
        frost = new FrostedScene(assets);
        frostUv = place => new Vector2(place.X / batches.Screen.X, 1 - place.Y / batches.Screen.Y);
        this.models = models;
        painted = new PaintedPictures(atlas, models);
    }

    /// <summary>Sources of pictures with textures of their own, by the kind in their address. All other pictures are painted from models.</summary>
    public Dictionary<string, IPictureSource> Sources { get; } = [];

    /// <summary>Physical pixels per logical pixel.</summary>
    public float PixelScale => scale;

    /// <summary>True when glass or a plain surface covers the whole screen, so that the scene behind it need not be drawn.</summary>
    public bool HidesScene { get; private set; }

    /// <summary>Sets the finished scene as the background of frosted glass, if the frame has any. Call it before <see cref="End"/>. Without the call,
    /// the last background remains, as while <see cref="HidesScene"/> is true.</summary>
    /// <param name="isNew">false when the scene is the same as in the last call</param>
    public void Frost(Texture2D scene, bool isNew)
    {
        if (hasGlass && (isNew || !hasFrost))
            frost.Take(scene);
        hasFrost = hasGlass;
    }

    /// <param name="width">in physical pixels</param>
    public void Begin(int width, int height)
    {
        float wanted = MathF.Min(width / UiRoot.LeastWidth, height / UiRoot.LeastHeight);
        if (wanted != scale || atlas.IsFull)
        {
            scale = wanted;
            atlas.Clear(scale);
            glyphs.Clear();
            lines.Clear();
            icons.Clear();
            painted.Clear();
            softCorner = SoftCorner(atlas);
        }
        painted.AddFinished();
        batches.Screen = new Vector2(width, height);
        batches.Frost = frost.Texture;
        shapes.White = atlas.White;
        shapes.Texture = atlas.Texture;
        HidesScene = hasGlass = false;
        saved.Clear();
        state = new CanvasState(Matrix3x2.CreateScale(scale), 1, ClipArea.Everything);
        clipper.Area = state.Clip;
    }

    public void End() => batches.Send();

    public override void Save() => saved.Push(state);

    public override void Restore()
    {
        state = saved.Pop();
        clipper.Area = state.Clip;
    }

    public override void Transform(in Matrix3x2 local) => state = state with { Pose = local * state.Pose };

    public override void Fade(float alpha) => state = state with { Alpha = state.Alpha * alpha };

    public override void Clip(Rect area, float fadeEdge = 0f)
    {
        Vector2 a = state.Place(area.X, area.Y), b = state.Place(area.Right, area.Bottom), c = state.Place(area.Right, area.Y),
            d = state.Place(area.X, area.Bottom);
        Vector2 low = Whole(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d))), high = Whole(Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        ClipArea clip = state.Clip.Within(low, high);
        if (fadeEdge > 0)
        {
            float length = fadeEdge * state.Zoom;
            clip = clip with { FadeTop = low.Y + length, FadeBottom = high.Y - length, FadeLength = length };
        }
        state = state with { Clip = clip };
        clipper.Area = clip;
    }

    public void Dispose()
    {
        atlas.Dispose();
        frost.Dispose();
    }

    static Vector2 Whole(Vector2 place) => new(MathF.Round(place.X), MathF.Round(place.Y));

    /// <summary>Converts a position to physical pixels, rounded to whole ones unless the content is being scaled.</summary>
    Vector2 Place(float x, float y) => state.IsStill(scale) ? Whole(state.Place(x, y)) : state.Place(x, y);

    Vector4 Light(Colour colour)
    {
        float cover = colour.A * state.Alpha;
        return new Vector4(colour.R * cover, colour.G * cover, colour.B * cover, cover);
    }
}
