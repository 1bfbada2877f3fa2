using System.Numerics;

namespace Saltwing.Engine.Ui;

delegate void Painter(Canvas canvas, UiObject thing, LookMotion motion);

/// <summary>Draws the objects of the interface. Layouts refer to a look by its name; no other code draws frames or buttons.</summary>
public static partial class Looks
{
    static readonly Dictionary<string, Painter> all = Table();

    public static IEnumerable<string> Names => all.Keys;

    public static bool Has(string name) => all.ContainsKey(name);

    internal static void Draw(UiObject thing, Canvas canvas)
    {
        if (thing.Look.Length > 0)
        {
            LookMotion motion = thing.Motion;
            motion.Follow(thing);
            all[thing.Look](canvas, thing, motion);
        }
        else if (thing is UiTitled titled)
        {
            DrawTitle(canvas, titled, Palette.TextStyleOf("name"), Align.Start, 0f);
        }
        else if (thing is UiGraph { Colour: { } fill })
        {
            FillRect(canvas, Area(thing), fill);
        }
        if (thing.HasFocus && UiObject.Root.KeysInUse && thing is not UiTextInput)
            FocusFrame(canvas, thing);
    }

    /// <summary>Glowing frame around the focused object, visible from a distance.</summary>
    static void FocusFrame(Canvas canvas, UiObject thing)
    {
        const float Away = 4f;
        canvas.Plate(Area(thing).Grow(Away), new Plate(Colour.Clear, Colour.Clear)
        {
            Cut = MathF.Min(13f, thing.Height / 3f), LineTop = Palette.Text1, LineBottom = Palette.Accent, LineWidth = 2f, Glow = Palette.Accent.Fade(0.22f),
        });
    }

    internal static void FillRect(Canvas canvas, Rect a, Colour colour) => FillRect(canvas, a, colour, colour);

    /// <summary>Fills a rectangle with a gradient from top to bottom.</summary>
    internal static void FillRect(Canvas canvas, Rect a, Colour top, Colour bottom) => canvas.Fill(
        [new(a.X, a.Y), new(a.Right, a.Y), new(a.Right, a.Bottom), new(a.X, a.Bottom)], [top, top, bottom, bottom]);

    internal static void FillAcross(Canvas canvas, Rect a, Colour left, Colour right) => canvas.Fill(
        [new(a.X, a.Y), new(a.Right, a.Y), new(a.Right, a.Bottom), new(a.X, a.Bottom)], [left, right, right, left]);

    static Rect Area(UiObject thing) => new(0, 0, thing.Width, thing.Height);

    /// <summary>Draws icon and title in one line, unless children of the object show them.</summary>
    static void DrawTitle(Canvas canvas, UiTitled thing, TextStyle style, Align align, float margin, float down = 0f, float iconSize = 20f)
    {
        const float Gap = 10f;
        string title = thing.DrawsTitle ? thing.Title : "", icon = thing.DrawsIcon ? thing.Icon : "";
        style = thing.TitleStyle ?? style;
        if (thing.TitleColour is { } colour && !thing.Greyed)
            style = style with { Colour = colour };
        float room = thing.Width - 2 * margin, iconRoom = icon.Length == 0 ? 0f : title.Length == 0 ? iconSize : iconSize + Gap;
        float width = title.Length == 0 ? 0f : UiObject.Root.Measure.Width(title, style.Size, style.Weight, style.EqualDigits);
        if (width > room - iconRoom && width > 0f)
        {
            // a long translation gets a smaller font before it is cut
            float share = MathF.Max(0.7f, (room - iconRoom) / width);
            style = style with { Size = style.Size * share };
            width *= share;
        }
        float x = margin + align switch { Align.Centre => (room - width - iconRoom) / 2, Align.End => room - width - iconRoom, _ => 0f };
        if (icon.Length > 0 && thing.LineDrawing is { } drawing)
            canvas.Icon(drawing, new Rect(x, (thing.Height - iconSize) / 2 + down, iconSize, iconSize), style.Colour);
        else if (icon.Length > 0 && !icon.StartsWith("ui://"))
            canvas.Picture(icon, new Rect(x, (thing.Height - iconSize) / 2 + down, iconSize, iconSize), Colour.White);
        if (title.Length > 0)
            canvas.Text(title, new Vector2(x + iconRoom, (thing.Height + UiObject.Root.Measure.CapHeight(style.Size, style.Weight)) / 2 + down), style);
    }
}

/// <summary>Progress of an object's animations between its states. It only advances while the object is drawn.</summary>
public sealed class LookMotion
{
    const float PressTime = 0.08f, HoverTime = 0.12f, ChooseTime = 0.18f, BarTime = 0.4f;

    double last = double.NegativeInfinity;
    float flash;

    /// <summary>Progress of the hover state, 0 to 1.</summary>
    public float Hover { get; private set; }

    public float Press { get; private set; }

    public float Chosen { get; private set; }

    /// <summary>Displayed value of a bar, which follows its actual value.</summary>
    public float Bar { get; private set; }

    /// <summary>Shows the object as pressed for a moment.</summary>
    public void Flash() => flash = 0.12f;

    internal void Follow(UiObject thing)
    {
        double now = UiObject.Root.Now;
        float passed = (float)Math.Min(1.0, now - last);
        // an object that was not drawn for a while starts in its current state
        bool fresh = now - last > 0.5;
        last = now;
        flash = MathF.Max(0f, flash - passed);
        // pictures and texts of a button are animated with it
        if ((thing as UiButton ?? thing.Parent as UiButton) is { } button)
        {
            Hover = Move(Hover, button.IsOver && !button.Greyed, passed / HoverTime, fresh);
            Press = Move(Press, button.IsDown || flash > 0f, passed / PressTime, fresh && flash <= 0f);
            Chosen = Move(Chosen, button.Selected, passed / ChooseTime, fresh);
        }
        if (thing is UiProgressBar bar)
            Bar = fresh ? bar.Share : Bar + (bar.Share - Bar) * Smooth.Clamp01(passed / BarTime * 4f);
    }

    static float Move(float value, bool on, float step, bool fresh) =>
        fresh ? on ? 1f : 0f : Smooth.Clamp01(value + (on ? step : -step));
}
