/*
 * Paints interface objects by look name. Table fills a dictionary of painters, and Draw picks one
 * by the object's Look and hands it the canvas, the object and its LookMotion. Painters work in
 * the object's own coordinates, from 0,0 at the top left to Width and Height, and keep no state
 * between calls. Larger looks are built from smaller helpers: Glass supplies the base plate, Tint
 * and Amount read colour and fill from whatever kind of object is drawn, and later calls paint
 * over earlier ones.
 */
using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Glass panels and the elements on them.</summary>
public static partial class Looks
{
    static readonly Colour White = Colour.White;

    /// <summary>
    /// Runs once, as the initialiser of the field all in another part of the class. The order of
    /// static initialisers across parts is not guaranteed, so White and the paper colours may still
    /// be unset here. The lambdas read them only when they draw; a colour read directly while the
    /// table is built could come out empty.
    /// </summary>
    static Dictionary<string, Painter> Table()
    {
        var table = new Dictionary<string, Painter>
        {
            ["panel"] = (c, o, _) => Panel(c, o, mark: true),
            ["glass"] = (c, o, _) => Panel(c, o, mark: false),
            ["dialog"] = (c, o, _) => Dialog(c, o),
            ["tip"] = Tip,
            ["well"] = (c, o, _) =>
                c.Plate(Area(o), new Plate(Palette.GlassBottom.Fade(0.55f), Palette.GlassBottom.Fade(0.35f))
                {
                    Cut = 8, LineTop = White.Fade(0.1f), LineBottom = White.Fade(0.05f),
                }),
            ["sheet"] = (c, o, _) =>
                c.Plate(Area(o), Glass(16) with { Top = Palette.GlassTop.Fade(0.93f), Bottom = Palette.GlassBottom.Fade(0.95f), Frost = 0f }),
            ["rowline"] = (c, o, _) => Row(c, o, Colour.Clear),
            ["ownrow"] = (c, o, _) => Row(c, o, Palette.Own),
            ["letter"] = Letter,
            ["line"] = (c, o, _) => FillRect(c, Area(o), White.Fade(0.1f)),
            ["accentline"] = (c, o, _) => FillRect(c, Area(o), Palette.Accent),
            ["plain"] = (c, o, _) => FillRect(c, Area(o), Tint(o)),
            ["veil"] = (c, o, _) => Veil(c, o, (o as UiGraph)?.Colour ?? Colour.Black.Fade(0.5f)),
            ["topshade"] = (c, o, _) => FillRect(c, Area(o), Palette.GlassBottom.Fade(0.8f), Palette.GlassBottom.Fade(0f)),
            ["footshade"] = (c, o, _) => FillRect(c, Area(o), Palette.GlassBottom.Fade(0f), Palette.GlassBottom.Fade(0.85f)),
            ["backdrop"] = (c, o, _) => FillRect(c, Area(o), Palette.GlassTop, Palette.GlassBottom),
            ["outline"] = (c, o, _) =>
                c.Line([new(1, 1), new(o.Width - 1, 1), new(o.Width - 1, o.Height - 1), new(1, o.Height - 1)], 2f, Palette.Accent, closed: true),
            ["dot"] = (c, o, _) => Dot(c, o),
            ["badge"] = (c, o, _) =>
                c.Plate(Area(o), new Plate(Palette.Accent.Fade(0.22f), Palette.Accent.Fade(0.12f))
                {
                    Cut = 5, LineTop = Palette.Accent.Fade(0.7f), LineBottom = Palette.Accent.Fade(0.4f),
                }),
            ["ring"] = (c, o, _) => c.Arc(o.Size / 2, MathF.Min(o.Width, o.Height) / 2 - 1, 2f, 0, 360 * Amount(o), Tint(o)),
            ["disc"] = (c, o, _) => c.Disc(o.Size / 2, MathF.Min(o.Width, o.Height) / 2, Tint(o)),
            ["clock"] = (c, o, _) => Wedge(c, o),
            ["star"] = (c, o, _) => Diamond(c, o.Size / 2, MathF.Min(o.Width, o.Height) / 2, Tint(o)),
            ["portrait"] = (c, o, _) => Hexagon(c, o),
            ["arrow"] = (c, o, _) => c.Fill([new(o.Width / 2, 0), new(o.Width, o.Height), new(0, o.Height)], [Tint(o), Tint(o), Tint(o)]),
        };
        // Adds slot0 to slot5, card0 to card5 and stars0 to stars5, where 0 stands for no rarity.
        for (int quality = 0; quality <= 5; quality++)
        {
            // A for loop has one variable shared by all its lambdas. Without this copy each
            // painter would see 6, the value after the loop.
            int own = quality;
            table["slot" + quality] = (c, o, _) => Slot(c, o, own);
            table["card" + quality] = (c, o, m) => Card(c, o, own, m);
            table["stars" + quality] = (c, o, _) => Rarity(c, new Vector2(5, o.Height / 2), own);
        }
        AddButtons(table);
        AddBars(table);
        AddBattle(table);
        AddMarks(table);
        return table;
    }

    /// <summary>A table row. The player's own row has a coloured bar and background.</summary>
    static void Row(Canvas c, UiObject o, Colour own)
    {
        FillRect(c, new Rect(0, o.Height - 1, o.Width, 1), White.Fade(0.08f));
        // The rowline look passes a clear colour and stops here with only the separator; ownrow
        // goes on.
        if (own.A <= 0f)
            return;
        // The background comes before the bar, so the three units at the left edge keep the full
        // colour.
        FillAcross(c, Area(o), own.Fade(0.2f), own.Fade(0.04f));
        FillRect(c, new Rect(0, 0, 3, o.Height), own);
    }

    static readonly Colour Paper = Colour.Hex("#EFE8DA"), PaperFoot = Colour.Hex("#DCD2BE"), StampRed = Colour.Hex("#C8453B"),
        StampBlue = Colour.Hex("#2F6F9E");

    /// <summary>Paper with the border of an airmail letter, only for texts written by characters of the story.</summary>
    static void Letter(Canvas c, UiObject o, LookMotion m)
    {
        // Hover runs from 0 to 1, so the paper goes at most halfway to white.
        c.Plate(Area(o), new Plate(Colour.Lerp(Paper, White, 0.5f * m.Hover), PaperFoot) { Cut = 10f, Shadow = 14f });
        Airmail(c, new Rect(0, 0, o.Width, 6f));
    }

    /// <summary>
    /// Draws slanted stripes in alternating colours. Each is 18 * 0.6 = 10.8 wide with a gap of
    /// 7.2, and for the letter's height of 6 the top edge is shifted right by 4.8.
    /// </summary>
    static void Airmail(Canvas c, Rect a)
    {
        const float Step = 18f;
        float lean = a.Height * 0.8f;
        // Save and Restore confine the clip to this strip; without them it would also cut whatever
        // is drawn next.
        c.Save();
        c.Clip(a);
        int i = 0;
        // Starts one lean to the left so that the top of the first stripe begins exactly at a.X.
        // The clip removes the parts that stick out at both ends.
        for (float x = a.X - lean; x < a.Right; x += Step, i++)
        {
            Colour colour = i % 2 == 0 ? StampRed : StampBlue;
            c.Fill([new(x + lean, a.Y), new(x + lean + Step * 0.6f, a.Y), new(x + Step * 0.6f, a.Bottom), new(x, a.Bottom)], [colour, colour, colour, colour]);
        }
        c.Restore();
    }

    /// <summary>
    /// Base plate for panels, sheets, tips, dialogs and slots. Callers replace single values using
    /// a with expression, so a change here reaches each look that does not override it: a dialog
    /// keeps this frost and shadow, while a slot sets both to zero.
    /// </summary>
    static Plate Glass(float cut) => new(Palette.GlassTop.Fade(0.62f), Palette.GlassBottom.Fade(0.74f))
    {
        Cut = cut,
        LineTop = White.Fade(0.2f),
        LineBottom = White.Fade(0.07f),
        Frost = 0.7f,
        Shadow = 22f,
    };

    /// <summary>Frosted glass over the whole screen, darker towards the bottom. Without a colour it is invisible and only blocks touches.</summary>
    static void Veil(Canvas c, UiObject o, Colour colour)
    {
        // The table passes half-faded black when the object is not a UiGraph or has no colour, so
        // only an explicit colour with zero alpha skips the plate.
        if (colour.A > 0f)
            c.Plate(Area(o), new Plate(colour.Fade(0.24f), colour.Fade(0.8f)) { Frost = 0.95f });
    }

    /// <summary>A speech bubble for the pilots in their room.</summary>
    static void Tip(Canvas c, UiObject o, LookMotion m)
    {
        c.Plate(Area(o), Glass(8));
        if (o is UiTitled t)
            DrawTitle(c, t, TitleStyle(o, "label", Palette.Text1), Align.Centre, 12f);
    }

    static void Panel(Canvas c, UiObject o, bool mark)
    {
        c.Plate(Area(o), Glass(16));
        if (mark)
            CornerMark(c, o, 8f);
    }

    /// <summary>Coloured corner of a panel, for the main panel of a screen only.</summary>
    static void CornerMark(Canvas c, UiObject o, float size) => c.Fill(
        [new(o.Width, o.Height - size), new(o.Width, o.Height), new(o.Width - size, o.Height)], [Palette.Accent, Palette.Accent, Palette.Accent]);

    static void Dialog(Canvas c, UiObject o)
    {
        c.Plate(Area(o), Glass(16) with { Top = Palette.GlassTop.Fade(0.82f), Bottom = Palette.GlassBottom.Fade(0.9f) });
        FillRect(c, new Rect(0, 0, o.Width, 2), Palette.Accent);
        CornerMark(c, o, 8f);
        if (o is UiTitled titled)
        {
            // The title sits at a fixed place in the heading style and bypasses DrawTitle, so the
            // object's TitleStyle, TitleColour and icon have no effect here and a long title is
            // not shrunk.
            const float Margin = 32f, Baseline = 52f;
            if (titled.DrawsTitle && titled.Title.Length > 0)
                c.Text(titled.Title, new Vector2(Margin, Baseline), Palette.TextStyleOf("heading"));
        }
    }

    static void Dot(Canvas c, UiObject o)
    {
        // The smaller side decides, so the dot stays round in an oblong object. At 10 by 10 the
        // dark disc has radius 5 and the coloured one 3.5, which leaves a rim of 1.5.
        float radius = MathF.Min(o.Width, o.Height) / 2;
        c.Disc(o.Size / 2, radius, Palette.GlassBottom);
        c.Disc(o.Size / 2, radius - 1.5f, Palette.Warning);
    }

    /// <summary>
    /// The first match wins, so a picture's colour comes before the others. A graph or title whose
    /// colour is null falls through, in the end to white.
    /// </summary>
    static Colour Tint(UiObject o) => o switch
    {
        IPicture image => image.Colour,
        UiGraph { Colour: { } own } => own,
        UiTitled { TitleColour: { } own } => own,
        _ => White,
    };

    /// <summary>
    /// Objects that are not pictures count as full, so a ring on them closes; a picture at 0.25
    /// gets an arc of 90 degrees.
    /// </summary>
    static float Amount(UiObject o) => (o as IPicture)?.FillAmount ?? 1f;

    /// <summary>A cool-down as a pie chart inside the object's square.</summary>
    static void Wedge(Canvas c, UiObject o)
    {
        // Expected between 0 and 1. At 0 the loop below does not run and nothing is drawn; at 0.75
        // it draws one part from 0 to 0.5 and another from 0.5 to 0.75.
        float share = Amount(o);
        Vector2 centre = o.Size / 2;
        float radius = MathF.Min(o.Width, o.Height) / 2;
        Colour colour = Tint(o);
        const int Steps = 24;
        // Holds the centre plus 25 points on the rim, since 24 steps have 25 ends. Both parts
        // reuse it: the loop overwrites indexes 1 to 25 and leaves the centre at 0.
        Span<Vector2> corners = stackalloc Vector2[Steps + 2];
        corners[0] = centre;
        // drawn as at most two halves, because the shape must be convex and more parts would show seams
        for (float from = 0f; from < share; from += 0.5f)
        {
            float to = MathF.Min(share, from + 0.5f);
            for (int i = 0; i <= Steps; i++)
                corners[i + 1] = centre + Around(from + (to - from) * i / Steps) * radius;
            c.Fill(corners, [colour]);
        }

        // Turn 0 points up and 0.25 points right, because y grows downwards, so the wedge opens
        // clockwise from the top.
        static Vector2 Around(float turn) => new(MathF.Sin(turn * MathF.Tau), -MathF.Cos(turn * MathF.Tau));
    }

    static void Diamond(Canvas c, Vector2 at, float r, Colour colour) =>
        c.Fill([at - new Vector2(0, r), at + new Vector2(r, 0), at + new Vector2(0, r), at - new Vector2(r, 0)], [colour, colour, colour, colour]);

    /// <summary>One to five diamonds for the rarity, so that it can be told without the colour.</summary>
    static void Rarity(Canvas c, Vector2 at, int quality)
    {
        // Quality 0 draws nothing at all, not five faint diamonds. Quality 3 draws three coloured
        // and two faint ones; 9 apart and 7.2 wide, they leave gaps of 1.8.
        for (int i = 0; i < 5 && quality > 0; i++)
            Diamond(c, at + new Vector2(i * 9f, 0), 3.6f, i < quality ? Palette.Rarity(quality) : White.Fade(0.14f));
    }

    /// <summary>An item slot with the colour of its rarity at the bottom.</summary>
    static void Slot(Canvas c, UiObject o, int quality)
    {
        const float Cut = 10f;
        Plate glass = Glass(Cut) with { Top = Palette.GlassTop.Fade(0.8f), Bottom = Palette.GlassBottom.Fade(0.84f), Frost = 0f, Shadow = 0f };
        // Must return before Palette.Rarity, which clamps 0 to 1 and would give a slot without
        // rarity the colour of the lowest one.
        if (quality <= 0)
        {
            c.Plate(Area(o), glass);
            return;
        }
        Colour colour = Palette.Rarity(quality);
        c.Plate(Area(o), glass with { Bottom = Colour.Lerp(Palette.GlassBottom, colour, 0.2f).Fade(0.88f) });
        // The bar ends short of the right edge by the same length as the plate's Cut.
        FillRect(c, new Rect(0, o.Height - 3, o.Width - Cut, 3), colour);
    }

    static void Hexagon(Canvas c, UiObject o)
    {
        float w = o.Width, h = o.Height;
        // Clockwise from the top point. The colours below are matched by index, so the top and the
        // two upper side corners get the stronger tint; keep both lists in the same order.
        Vector2[] corners = [new(w / 2, 0), new(w, h / 4), new(w, h * 3 / 4), new(w / 2, h), new(0, h * 3 / 4), new(0, h / 4)];
        Colour top = Palette.Accent.Fade(0.35f), foot = Palette.Accent.Fade(0.12f);
        c.Fill(corners, [top, top, foot, foot, foot, top]);
        c.Line(corners, 2f, Palette.Accent, closed: true);
    }
}
