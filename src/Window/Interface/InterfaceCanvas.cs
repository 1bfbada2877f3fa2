using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

/// <summary>
/// Draws the interface in the window: <see cref="Begin"/>, then the calls of <see cref="Canvas"/>, then <see cref="End"/>.
/// Everything is collected as quads of one atlas and sent at the end; light is multiplied by its cover, so glows fit in too.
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

    /// <summary>Needs an open window.</summary>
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

    /// <summary>Pictures in textures of their own, by the word before the colon of their address. All others are painted from models.</summary>
    public Dictionary<string, IPictureSource> Sources { get; } = [];

    /// <summary>Physical pixels a logical one.</summary>
    public float PixelScale => scale;

    /// <summary>Frosted glass or a plain surface covers the whole screen of this frame: the scene behind it need not be drawn.</summary>
    public bool HidesScene { get; private set; }

    /// <summary>Takes the finished scene, a render texture, as what shines through glass, when there is any in this frame. Call it between
    /// <see cref="Begin"/> and <see cref="End"/>, or leave it out and the last picture stays: as while <see cref="HidesScene"/>.</summary>
    /// <param name="isNew">off: the same as the last one</param>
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

    /// <summary>On whole pixels, unless things are just moving through sizes.</summary>
    Vector2 Place(float x, float y) => state.IsStill(scale) ? Whole(state.Place(x, y)) : state.Place(x, y);

    Vector4 Light(Colour colour)
    {
        float cover = colour.A * state.Alpha;
        return new Vector4(colour.R * cover, colour.G * cover, colour.B * cover, cover);
    }
}
