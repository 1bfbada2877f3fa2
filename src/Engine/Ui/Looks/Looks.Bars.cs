/*
 * Registers painters for bars and text fields in the look table and draws them in layers, so call
 * order decides what lies on top: track, then fill, then marker or knob. Bar and Compare follow
 * m.Bar, while Slider reads the share from the progress bar itself.
 */
using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Bars, sliders and text fields.</summary>
public static partial class Looks
{
    static void AddBars(Dictionary<string, Painter> table)
    {
        table["bar"] = (c, o, m) => Bar(c, o, m, Palette.Accent);
        table["attributebar"] = (c, o, m) => Bar(c, o, m, Palette.Text1.Fade(0.85f));
        table["compare"] = Compare;
        table["slider"] = Slider;
        table["field"] = (c, o, _) => Field(c, o);
    }

    /// <summary>A thin bar at the bottom of the object, with title and number above it.</summary>
    static void Bar(Canvas c, UiObject o, LookMotion m, Colour colour)
    {
        const float Thick = 4f;
        // An object lower than 4 gets y = 0 and a bar of its own height, so nothing starts above
        // its top.
        float y = MathF.Max(0f, o.Height - Thick), length = o.Width * m.Bar;
        FillRect(c, new Rect(0, y, o.Width, MathF.Min(Thick, o.Height)), White.Fade(0.14f));
        FillRect(c, new Rect(0, y, length, MathF.Min(Thick, o.Height)), colour);
        // An empty or full bar gets no end marker; only a share strictly between 0 and 1 does.
        if (m.Bar is > 0f and < 1f)
            FillRect(c, new Rect(length - 1, y - 2, 2, Thick + 4), Palette.Text1);
        if (o is UiTitled t && o.Height > 16f)
            DrawTitle(c, t, TitleStyle(o, "label", Palette.Text2), Align.Start, 0f, -Thick);
    }

    /// <summary>A bar that compares two values: white for the common part, and another colour for the gain or the loss.</summary>
    static void Compare(Canvas c, UiObject o, LookMotion m)
    {
        // Without an earlier share, before equals m.Bar and no difference is drawn. From 0.5 to
        // 0.7, white runs to 0.5 and the gain colour covers the rest up to 0.7.
        float before = (o as UiProgressBar)?.ShareBefore ?? m.Bar, stays = MathF.Min(before, m.Bar), other = MathF.Max(before, m.Bar);
        FillRect(c, Area(o), White.Fade(0.12f));
        FillRect(c, new Rect(0, 0, o.Width * stays, o.Height), Palette.Text1.Fade(0.82f));
        if (other - stays > 0.002f)
            FillRect(c, new Rect(o.Width * stays + 1f, 0, o.Width * (other - stays) - 1f, o.Height), m.Bar > before ? Palette.Own : Palette.Warning);
    }

    static void Slider(Canvas c, UiObject o, LookMotion m)
    {
        const float Edge = 8f, Thick = 4f;
        float share = (o as UiProgressBar)?.Share ?? 0f, y = o.Height / 2;
        // The inset of 8 keeps the 14 wide knob inside the object at both ends. At width 216 and
        // share 0.25, x is 8 + 200 * 0.25 = 58.
        float x = Edge + (o.Width - 2 * Edge) * share;
        FillRect(c, new Rect(Edge, y - Thick / 2, o.Width - 2 * Edge, Thick), White.Fade(0.16f));
        FillRect(c, new Rect(Edge, y - Thick / 2, x - Edge, Thick), o.Greyed ? Palette.Text3 : Palette.Accent);
        c.Plate(new Rect(x - 7, y - 10, 14, 20), new Plate(Palette.Text1, Palette.Text2) { Cut = 4f });
    }

    static void Field(Canvas c, UiObject o)
    {
        Colour edge = o.HasFocus ? Palette.Accent : White.Fade(0.24f);
        c.Plate(Area(o), new Plate(Palette.GlassBottom.Fade(0.7f), Palette.GlassBottom.Fade(0.5f)) { Cut = 8f, LineTop = edge, LineBottom = edge });
    }
}
