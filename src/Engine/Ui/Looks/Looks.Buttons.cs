/*
 * Fills the look table with button painters, each of which redraws its button from the object and
 * the current motion values. Hover, Press and Chosen act as blend weights, so a state fades in
 * instead of switching. The usual order is background plate, state overlays, then icon or title,
 * because later calls cover earlier ones. Main and Framed hand greyed objects to Plain, and
 * TitleStyle gives the painters one rule for greyed text. Objects that are not UiTitled still get
 * their background, but no title.
 */
using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Buttons in all their states.</summary>
public static partial class Looks
{
    /// <summary>
    /// The lambdas bind what differs between looks that share a painter, such as cut, alignment,
    /// colour or icon name. A painter with the plain three parameters is entered directly.
    /// </summary>
    static void AddButtons(Dictionary<string, Painter> table)
    {
        table["main"] = (c, o, m) => Main(c, o, m, 8f, "name");
        table["battle"] = (c, o, m) => Main(c, o, m, 20f, "big");
        table["button"] = (c, o, m) => Plain(c, o, m, Align.Centre);
        table["sidebutton"] = (c, o, m) => Plain(c, o, m, Align.Start);
        table["accent"] = (c, o, m) => Framed(c, o, m, Palette.Accent);
        table["danger"] = (c, o, m) => Framed(c, o, m, Palette.Warning);
        table["quiet"] = Quiet;
        table["close"] = (c, o, m) => Bare(c, o, m, "close");
        table["backtitle"] = BackTitle;
        table["plus"] = (c, o, m) => Bare(c, o, m, "plus");
        table["minus"] = (c, o, m) => Bare(c, o, m, "minus");
        // The empty name means no fallback icon: without a title or icon of its own, such a button
        // shows only its hover, press and selection plate.
        table["bare"] = (c, o, m) => Bare(c, o, m, "");
        table["named"] = Named;
        table["tab"] = Tab;
        table["entry"] = Entry;
        table["chosen"] = Choice;
        table["check"] = Check;
        table["switch"] = Switch;
    }

    /// <summary>
    /// Greyed wins over the colour passed in, so callers can blend hover and press colours without
    /// testing for it. The with expression makes a changed copy and leaves the palette's style as
    /// it is.
    /// </summary>
    static TextStyle TitleStyle(UiObject o, string name, Colour colour) =>
        Palette.TextStyleOf(name) with { Colour = o.Greyed ? Palette.Text3 : colour };

    static void Main(Canvas c, UiObject o, LookMotion m, float cut, string text)
    {
        // A greyed button drops its own cut and text style and looks like any other greyed plain
        // button.
        if (o.Greyed)
        {
            Plain(c, o, m, Align.Centre);
            return;
        }
        // Press moves both ends of the gradient towards darker blues; hover then lightens the
        // result by up to 15% at the top and 10% at the foot.
        Colour top = Colour.Lerp(Colour.Hex("#8AD8FF"), Palette.Accent, m.Press), foot = Colour.Lerp(Colour.Hex("#35A5E8"), Colour.Hex("#2786C4"), m.Press);
        c.Plate(Area(o), new Plate(Colour.Lerp(top, White, m.Hover * 0.15f), Colour.Lerp(foot, White, m.Hover * 0.1f))
        {
            Cut = cut,
            LineTop = White.Fade(0.5f),
            LineBottom = White.Fade(0.1f),
            Glow = Palette.Accent.Fade(0.22f),
        });
        // The cut also tells the two looks apart: 20 for "battle" passes this test and gets the
        // corner mark and the larger last title argument, 8 for "main" does not. Changing a cut
        // across 16 changes these too.
        if (cut > 16f)
            CornerMark(c, o, 9f);
        if (o is UiTitled t)
            DrawTitle(c, t, TitleStyle(o, text, Palette.OnAccent), Align.Centre, 16f, m.Press, cut > 16f ? 40f : 20f);
    }

    static void Plain(Canvas c, UiObject o, LookMotion m, Align align)
    {
        bool off = o.Greyed;
        // Greyed uses fixed values, so hover has no effect on the plate. Otherwise full hover
        // raises the top from 0.13 to 0.19 and the foot from 0.06 to 0.12.
        float top = off ? 0.03f : 0.13f + 0.06f * m.Hover, foot = off ? 0.03f : 0.06f + 0.06f * m.Hover, line = off ? 0.1f : 0.28f;
        // Taking the larger of the two keeps the weight within 0 to 1 when a chosen button is
        // pressed, where a sum would pass 1.
        Colour edge = Colour.Lerp(White.Fade(line), Palette.Accent, MathF.Max(m.Press, m.Chosen));
        c.Plate(Area(o), new Plate(Colour.Lerp(White.Fade(top), Colour.Black.Fade(0.35f), m.Press),
            Colour.Lerp(White.Fade(foot), Palette.Accent.Fade(0.16f), MathF.Max(m.Press, m.Chosen)))
        {
            Cut = 8f,
            LineTop = edge,
            LineBottom = edge,
            LineWidth = 1f + m.Chosen,
        });
        if (o is UiTitled t)
            DrawTitle(c, t, TitleStyle(o, "name", Colour.Lerp(Palette.Text1, Palette.Accent, m.Press)), align, 14f, m.Press);
    }

    /// <summary>A coloured outline without a fill, for secondary actions and for those that cannot be undone.</summary>
    static void Framed(Canvas c, UiObject o, LookMotion m, Colour colour)
    {
        if (o.Greyed)
        {
            Plain(c, o, m, Align.Centre);
            return;
        }
        c.Plate(Area(o), new Plate(colour.Fade(0.08f + 0.08f * m.Hover), colour.Fade(0.16f + 0.08f * m.Hover))
        {
            Cut = 8f, LineTop = colour, LineBottom = colour,
        });
        // The inner blend tints the resting text with a quarter of the outline colour; the outer
        // one takes it to the full colour as Press reaches 1.
        if (o is UiTitled t)
            DrawTitle(c, t, TitleStyle(o, "name", Colour.Lerp(Colour.Lerp(Palette.Text1, colour, 0.25f), colour, m.Press)), Align.Centre, 14f, m.Press);
    }

    static void Quiet(Canvas c, UiObject o, LookMotion m)
    {
        if (o is UiTitled t)
            DrawTitle(c, t, TitleStyle(o, "link", Colour.Lerp(Palette.Accent, Palette.Text1, MathF.Max(m.Hover, m.Press))), Align.Centre, 4f, m.Press);
    }

    /// <summary>An icon without a frame, highlighted under the pointer.</summary>
    static void Bare(Canvas c, UiObject o, LookMotion m, string icon)
    {
        // At rest there is no plate at all, which leaves the button without a frame.
        if (m.Hover > 0f || m.Press > 0f || m.Chosen > 0f)
            c.Plate(Area(o), new Plate(White.Fade(0.08f * m.Hover), Palette.Accent.Fade(0.2f * MathF.Max(m.Press, m.Chosen))) { Cut = 6f });
        Colour colour = o.Greyed ? Palette.Text3 : Colour.Lerp(icon is "plus" or "minus" ? Palette.Accent : Palette.Text1, Palette.Accent, m.Press);
        var titled = o as UiTitled;
        // The object's own icon or title takes precedence over the icon argument, which then only
        // affects the colour through "plus" and "minus". Either pattern also rules out null, so
        // titled can be used inside.
        if (titled is { Icon.Length: > 0 } or { Title.Length: > 0 })
        {
            DrawTitle(c, titled, TitleStyle(o, "name", colour), titled.Title.Length > 0 ? Align.Start : Align.Centre, 4f, m.Press, 22f);
            return;
        }
        // The icon is at most 22 and shrinks to the shorter side of a smaller button. Press shifts
        // it down by up to one unit.
        float size = MathF.Min(22f, MathF.Min(o.Width, o.Height));
        if (icon.Length > 0)
            c.Icon(icon, new Rect((o.Width - size) / 2, (o.Height - size) / 2 + m.Press, size, size), colour);
    }

    /// <summary>An icon with its name below it.</summary>
    static void Named(Canvas c, UiObject o, LookMotion m)
    {
        const float icon = 22f, Top = 6f, Foot = 6f;
        if (o is not UiTitled t)
            return;
        if (m.Hover > 0f || m.Press > 0f)
            c.Plate(Area(o), new Plate(White.Fade(0.08f * m.Hover), Palette.Accent.Fade(0.2f * m.Press)) { Cut = 6f });
        Colour colour = Colour.Lerp(Palette.Text1, Palette.Accent, m.Press);
        if (t.LineDrawing is { } drawing)
            c.Icon(drawing, new Rect((o.Width - icon) / 2, Top + m.Press, icon, icon), colour);
        TextStyle style = TitleStyle(o, "small", colour);
        // Half of the leftover width goes to the left of the text: a title 40 wide in a button 100
        // wide starts at 30. Press moves it down together with the icon.
        c.Text(t.Title, new Vector2((o.Width - UiObject.Root.Measure.Width(t.Title, style.Size, style.Weight)) / 2, o.Height - Foot + m.Press), style);
    }

    /// <summary>A back arrow with the name of the screen beside it.</summary>
    static void BackTitle(Canvas c, UiObject o, LookMotion m)
    {
        const float Size = 24f;
        Colour colour = Colour.Lerp(Palette.Text1, Palette.Accent, MathF.Max(m.Hover * 0.5f, m.Press));
        // Hover slides the arrow from x = 4 to x = 2, a small hint of the way back.
        c.Icon("back", new Rect(4 - 2 * m.Hover, (o.Height - Size) / 2, Size, Size), colour);
        // Size 28 and SemiBold serve only to measure the cap height; they must agree with the
        // "headline" style, or the title sits off the middle.
        if (o is UiTitled { DrawsTitle: true } t)
            c.Text(t.Title, new Vector2(40, (o.Height + UiObject.Root.Measure.CapHeight(28, Weight.SemiBold)) / 2), Palette.TextStyleOf("headline"));
    }

    static void Tab(Canvas c, UiObject o, LookMotion m)
    {
        if (m.Hover > 0f)
            FillRect(c, Area(o), White.Fade(0.05f * m.Hover));
        if (m.Chosen > 0f)
        {
            FillRect(c, Area(o), Palette.Accent.Fade(0.08f * m.Chosen), Palette.Accent.Fade(0.28f * m.Chosen));
            // The underline grows from the middle to both sides. At width 100 and Chosen 0.5, half
            // is 25 and the line runs from 25 to 75.
            float half = o.Width / 2 * m.Chosen;
            FillRect(c, new Rect(o.Width / 2 - half, o.Height - 3, 2 * half, 3), Palette.Accent);
        }
        if (o is UiTitled t)
            DrawTitle(c, t, TitleStyle(o, "name", Colour.Lerp(Palette.Text2, Palette.Text1, MathF.Max(m.Chosen, m.Hover))), Align.Centre, 8f, m.Press);
    }

    static void Entry(Canvas c, UiObject o, LookMotion m)
    {
        // The separator is inset by 16 on both sides; the lower limit of 0 prevents a negative
        // width in entries narrower than 32.
        FillRect(c, new Rect(16, o.Height - 1, MathF.Max(0, o.Width - 32), 1), White.Fade(0.08f));
        if (m.Hover > 0f)
            FillRect(c, Area(o), White.Fade(0.05f * m.Hover));
        // A press previews the selected look, with the same wash and left stripe at the strength
        // of the larger value.
        float on = MathF.Max(m.Chosen, m.Press);
        if (on > 0f)
        {
            FillAcross(c, Area(o), Palette.Accent.Fade(0.32f * on), Palette.Accent.Fade(0.03f));
            FillRect(c, new Rect(0, 0, 3, o.Height), Palette.Accent.Fade(on));
        }
        if (o is UiTitled t)
            DrawTitle(c, t, TitleStyle(o, "name", Palette.Text1) with { Weight = Weight.Medium }, Align.Start, 20f, m.Press, 22f);
    }

    static void Card(Canvas c, UiObject o, int quality, LookMotion m)
    {
        // Slot and rarity come first, because the hover and selection plates are translucent
        // layers laid over them.
        Slot(c, o, quality);
        Rarity(c, new Vector2(16, 13), quality);
        if (m.Hover > 0f)
            c.Plate(Area(o), new Plate(White.Fade(0.06f * m.Hover), White.Fade(0.03f * m.Hover)) { Cut = 10f });
        if (m.Chosen > 0f || m.Press > 0f)
        {
            Colour edge = Palette.Accent.Fade(MathF.Max(m.Chosen, m.Press));
            // A press alone colours only the edge; the fill follows Chosen. The clear upper colour
            // keeps the card visible underneath.
            c.Plate(Area(o), new Plate(Colour.Clear, Palette.Accent.Fade(0.12f * m.Chosen)) { Cut = 10f, LineTop = edge, LineBottom = edge, LineWidth = 2f });
        }
    }

    /// <summary>Hover, press and selection of a card that draws its background itself.</summary>
    static void Choice(Canvas c, UiObject o, LookMotion m)
    {
        if (m.Hover > 0f)
            c.Plate(Area(o), new Plate(White.Fade(0.07f * m.Hover), White.Fade(0.03f * m.Hover)) { Cut = 10f });
        // Unlike in Card, a press here strengthens the fill as well as the edge.
        float on = MathF.Max(m.Chosen, m.Press);
        if (on > 0f)
            c.Plate(Area(o), new Plate(Colour.Clear, Palette.Accent.Fade(0.2f * on))
            {
                Cut = 10f, LineTop = Palette.Accent.Fade(on), LineBottom = Palette.Accent.Fade(on), LineWidth = 2f,
            });
    }

    static void Check(Canvas c, UiObject o, LookMotion m)
    {
        const float Size = 20f;
        float y = (o.Height - Size) / 2;
        Colour edge = Colour.Lerp(White.Fade(0.35f + 0.2f * m.Hover), Palette.Accent, m.Chosen);
        c.Plate(new Rect(0, y, Size, Size),
            new Plate(Palette.Accent.Fade(m.Chosen), Palette.Accent.Fade(m.Chosen)) { Cut = 4f, LineTop = edge, LineBottom = edge });
        // The tick's points are offsets within the box of 20, so they must be changed along with
        // Size. It fades in with the fill.
        if (m.Chosen > 0f)
            c.Line([new(5, y + 10), new(9, y + 14), new(15, y + 6)], 2f, Palette.OnAccent.Fade(m.Chosen));
        if (o is UiTitled t)
            DrawTitle(c, t, TitleStyle(o, "label", Palette.Text1), Align.Start, Size + 10f);
    }

    static void Switch(Canvas c, UiObject o, LookMotion m)
    {
        const float Wide = 40f, High = 20f;
        // The switch sits at the right edge, while its title starts at the left.
        float x = o.Width - Wide, y = (o.Height - High) / 2;
        c.Plate(new Rect(x, y, Wide, High),
            new Plate(Colour.Lerp(White.Fade(0.1f), Palette.Accent.Fade(0.5f), m.Chosen), Colour.Lerp(White.Fade(0.06f), Palette.Accent.Fade(0.35f), m.Chosen))
        {
            Cut = 5f,
            LineTop = Colour.Lerp(White.Fade(0.3f), Palette.Accent, m.Chosen),
            LineBottom = Colour.Lerp(White.Fade(0.3f), Palette.Accent, m.Chosen),
        });
        // The knob is a square of 14 with a margin of 3. Its travel of 40 - 20 = 20 takes it from
        // x + 3 to x + 23, where it ends at x + 37, again 3 from the edge.
        FillRect(c, new Rect(x + 3 + m.Chosen * (Wide - High), y + 3, High - 6, High - 6), Colour.Lerp(Palette.Text2, Palette.Text1, m.Chosen));
        if (o is UiTitled t)
            DrawTitle(c, t, TitleStyle(o, "label", Palette.Text1), Align.Start, 0f);
    }
}
