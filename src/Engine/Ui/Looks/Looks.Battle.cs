using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Controls over the battle. All have a dark background, so that they are readable on sky, sea and smoke.</summary>
public static partial class Looks
{
    const float HudGround = 0.55f;

    /// <summary>Opacity of the background of small text, which must be readable in front of a white plane.</summary>
    const float TypeGround = 0.7f;

    /// <summary>Opacity of the background of a key name, so that the ring behind it does not show through.</summary>
    const float SignGround = 0.92f;

    static void AddBattle(Dictionary<string, Painter> table)
    {
        table["orb"] = (c, o, m) => Orb(c, o, m, strong: false);
        table["bigorb"] = (c, o, m) => Orb(c, o, m, strong: true);
        table["sign"] = static (c, o, _) => Sign(c, (UiTitled)o.Parent!, o.Parent!.Motion);
        table["reload"] = (c, o, _) => Reload(c, o);
        table["heat"] = (c, o, _) => c.Arc(o.Size / 2, o.Width / 2 - 4f, 5f, 0f, 360f * Amount(o), Tint(o));
        table["hull"] = (c, o, _) => Gauge(c, o, HullBody, 8);
        table["gauge"] = (c, o, _) => Gauge(c, o, 1f, 0);
        table["stickbase"] = (c, o, _) => StickBase(c, o);
        table["knob"] = (c, o, _) => Knob(c, o);
        table["hudplate"] = (c, o, _) => c.Plate(Area(o), new Plate(Palette.GlassBottom.Fade(TypeGround), Palette.GlassBottom.Fade(TypeGround)) { Cut = 5f });
        table["hudshade"] = (c, o, _) => HudShade(c, o);
        table["skyshade"] = (c, o, _) => SkyShade(c, o);
        table["hudkey"] = HudKey;
        table["keycap"] = (c, o, _) => KeyCap(c, o);
        table["redtag"] = (c, o, _) => c.Plate(Area(o), new Plate(Palette.Warning, Palette.Warning) { Cut = 5f });
        table["bullethole"] = (c, o, _) => BulletHole(c, o);
        table["alarm"] = (c, o, _) => Alarm(c, o);
    }

    /// <summary>Share of the hull image that the bar fills. The label is in the rest.</summary>
    const float HullBody = 0.8f;

    /// <summary>A round button. Its ring has the colour of the title.</summary>
    static void Orb(Canvas c, UiObject o, LookMotion m, bool strong)
    {
        Vector2 middle = o.Size / 2;
        float radius = Radius(o);
        var t = o as UiTitled;
        Colour ring = t is null ? Palette.Own : Ring(t);
        float on = MathF.Max(m.Press, m.Chosen);
        c.Disc(middle + new Vector2(0, 1), radius + 2f, Colour.Black.Fade(0.22f));
        c.Disc(middle, radius, Palette.GlassBottom.Fade(HudGround));
        if (strong || on > 0f || m.Hover > 0f)
            c.Disc(middle, radius - 6f, ring.Fade((strong ? 0.16f : 0f) + 0.34f * on + 0.06f * m.Hover));
        c.Arc(middle, radius - 1f, 1f + 2f * MathF.Max(on, strong ? 0.7f : 0.4f), 0f, 360f, ring.Fade(0.9f));
        if (t is null)
            return;
        bool titled = t.DrawsTitle && t.Title.Length > 0;
        float size = radius * 0.95f * (1f - 0.06f * m.Press);
        Colour ink = o.Greyed ? Palette.Text3 : Palette.Text1;
        if (t.DrawsIcon && t.LineDrawing is { } drawing)
            c.Icon(drawing, new Rect(middle.X - size / 2, middle.Y - size / 2 - (titled ? radius * 0.16f : 0f), size, size), ink);
        if (t.DrawsTitle && t.GetChild("sign") is null)
            Sign(c, t, m);
    }

    static float Radius(UiObject orb) => MathF.Min(orb.Width, orb.Height) / 2 - 2f;

    static Colour Ring(UiTitled orb) => orb.Greyed ? Palette.Text3 : orb.TitleColour ?? Palette.Own;

    /// <summary>The key or mouse movement of a round button, drawn on its ring. A child named "sign" draws it above the other children of the button.</summary>
    static void Sign(Canvas c, UiTitled orb, LookMotion m)
    {
        var foot = new Vector2(orb.Width / 2, orb.Height / 2 + Radius(orb));
        if (orb.TitleDrawing.Length > 0)
            MouseSign(c, foot, orb.TitleDrawing, Ring(orb));
        else if (orb.Title.Length > 0)
            KeySign(c, foot, orb.Title, Colour.Lerp(White.Fade(0.5f), Ring(orb), MathF.Max(m.Press, m.Chosen)));
    }

    /// <summary>A key cap, as wide as the name of the key.</summary>
    static void KeySign(Canvas c, Vector2 middle, string key, Colour edge)
    {
        const float High = 18f, Margin = 6f;
        TextStyle style = Palette.TextStyleOf("hudnote") with { Size = 12f, Outlined = false };
        float letters = UiObject.Root.Measure.Width(key, style.Size, style.Weight, style.EqualDigits), wide = MathF.Max(High, letters + 2f * Margin);
        Cap(c, new Rect(middle.X - wide / 2f, middle.Y - High / 2f, wide, High), edge, SignGround);
        c.Text(key, new Vector2(middle.X - letters / 2f, middle.Y + UiObject.Root.Measure.CapHeight(style.Size, style.Weight) / 2f), style);
    }

    /// <summary>A mouse with one part highlighted, such as a button or the wheel.</summary>
    static void MouseSign(Canvas c, Vector2 middle, string part, Colour lit)
    {
        const float Side = 34f, Up = 4f;
        var area = new Rect(middle.X - Side / 2f, middle.Y - Side / 2f - Up, Side, Side);
        c.Icon("mouse-body", area, Palette.GlassBottom.Fade(SignGround));
        c.Icon("mouse-lines", area, Palette.Text1);
        c.Icon(part, area, lit);
    }

    /// <summary>A ring that closes during reloading.</summary>
    static void Reload(Canvas c, UiObject o)
    {
        float radius = MathF.Min(o.Width, o.Height) / 2 - 1f;
        c.Disc(o.Size / 2, radius + 1f, Palette.GlassBottom.Fade(HudGround));
        c.Arc(o.Size / 2, radius - 1f, 2f, 0f, 360f, White.Fade(0.2f));
        c.Arc(o.Size / 2, radius - 1f, 2.5f, 0f, 360f * Amount(o), Tint(o));
    }

    static void Gauge(Canvas c, UiObject o, float body, int parts)
    {
        float wide = o.Width * body, share = MathF.Min(1f, Amount(o) / body);
        if (o is UiProgressBar bar)
            share = bar.Share;
        FillRect(c, new Rect(-1, -1, wide + 2, o.Height + 2), Palette.GlassBottom.Fade(0.6f));
        Colour full = Tint(o);
        if (share > 0f)
            FillAcross(c, new Rect(0, 0, wide * share, o.Height), Colour.Lerp(full, Colour.Black, 0.25f), full);
        for (int i = 1; i < parts; i++)
            FillRect(c, new Rect(wide * i / parts, 0, 1, o.Height), Palette.GlassBottom.Fade(0.8f));
    }

    static void StickBase(Canvas c, UiObject o)
    {
        Vector2 middle = o.Size / 2;
        float radius = o.Width / 2 - 2f;
        c.Disc(middle, radius, Palette.GlassBottom.Fade(0.34f));
        c.Arc(middle, radius, 1.5f, 0f, 360f, White.Fade(0.42f));
        c.Arc(middle, radius * 0.6f, 1f, 0f, 360f, White.Fade(0.16f));
        const float Tip = 5f;
        for (int i = 0; i < 4; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.PI / 2f);
            var way = new Vector2(sin, -cos);
            var side = new Vector2(cos, sin);
            Vector2 end = middle + way * (radius - 8f);
            c.Line([end - way * Tip + side * Tip, end, end - way * Tip - side * Tip], 2f, White.Fade(0.6f));
        }
    }

    static void Knob(Canvas c, UiObject o)
    {
        Vector2 middle = o.Size / 2;
        float radius = o.Width / 2 - 3f;
        Colour tint = Tint(o);
        c.Disc(middle + new Vector2(0, 2), radius + 2f, Colour.Black.Fade(0.3f));
        c.Disc(middle, radius, Colour.Hex("#2E4250").Fade(0.85f));
        c.Disc(middle - new Vector2(0, radius * 0.12f), radius * 0.72f, Colour.Hex("#6F8A98").Fade(0.45f));
        c.Arc(middle, radius, 2f, 0f, 360f, tint == White ? Palette.Own : tint);
    }

    /// <summary>A dark background for text that fades out towards all edges, so that it does not look like a box.</summary>
    static void HudShade(Canvas c, UiObject o)
    {
        const float Soft = 0.42f, Dark = 0.42f;
        ReadOnlySpan<float> at = [0f, Soft, 1f - Soft, 1f], cover = [0f, 1f, 1f, 0f];
        Span<Vector2> corners = stackalloc Vector2[4];
        Span<Colour> colours = stackalloc Colour[4];
        for (int y = 0; y < 3; y++)
        {
            for (int x = 0; x < 3; x++)
            {
                // the diagonal of a corner must run outwards from the centre, or the shading would show a seam
                int first = x + y == 2 ? 1 : 0;
                for (int i = 0; i < 4; i++)
                {
                    int corner = (first + i) % 4, column = x + (corner is 1 or 2 ? 1 : 0), row = y + (corner >= 2 ? 1 : 0);
                    corners[i] = new Vector2(at[column] * o.Width, at[row] * o.Height);
                    colours[i] = Palette.GlassBottom.Fade(Dark * cover[column] * cover[row]);
                }
                c.Fill(corners, colours);
            }
        }
    }

    /// <summary>Darkens the upper edge of the screen, most of all around the small texts in the left corner, so that white letters are readable on
    /// white clouds.</summary>
    static void SkyShade(Canvas c, UiObject o)
    {
        ReadOnlySpan<(float At, float Cover)> across = [(0f, 0.6f), (0.16f, 0.54f), (0.3f, 0.32f), (1f, 0.32f)];
        const float Waist = 0.5f, Left = 0.7f;
        for (int i = 0; i + 1 < across.Length; i++)
        {
            float from = across[i].At * o.Width, to = across[i + 1].At * o.Width;
            Colour a = Palette.GlassBottom.Fade(across[i].Cover), b = Palette.GlassBottom.Fade(across[i + 1].Cover);
            Colour aWaist = a.Fade(Left), bWaist = b.Fade(Left), none = Palette.GlassBottom.Fade(0f);
            c.Fill([new(from, 0), new(to, 0), new(to, o.Height * Waist), new(from, o.Height * Waist)], [a, b, bWaist, aWaist]);
            c.Fill([new(from, o.Height * Waist), new(to, o.Height * Waist), new(to, o.Height), new(from, o.Height)], [aWaist, bWaist, none, none]);
        }
    }

    /// <summary>A small button over the battle that shows its key.</summary>
    static void HudKey(Canvas c, UiObject o, LookMotion m)
    {
        Colour edge = Colour.Lerp(White.Fade(0.3f + 0.2f * m.Hover), Palette.Accent, m.Press);
        c.Plate(Area(o), new Plate(Palette.GlassBottom.Fade(HudGround), Palette.GlassBottom.Fade(HudGround)) { Cut = 8f, LineTop = edge, LineBottom = edge });
        if (o is UiTitled t)
            DrawTitle(c, t, TitleStyle(o, "count", Colour.Lerp(Palette.Text1, Palette.Accent, m.Press)), Align.Centre, 6f, m.Press, 18f);
    }

    /// <summary>Background for the name of a key, so that it is not mistaken for a number of rounds.</summary>
    static void KeyCap(Canvas c, UiObject o)
    {
        if (o is UiText { Text.Length: > 0 })
            Cap(c, Area(o), White.Fade(0.5f), HudGround);
    }

    static void Cap(Canvas c, Rect area, Colour edge, float ground) =>
        c.Plate(area, new Plate(Palette.GlassBottom.Fade(ground), Palette.GlassBottom.Fade(ground)) { Cut = 4f, LineTop = edge, LineBottom = edge });

    /// <summary>Background of a warning.</summary>
    static void Alarm(Canvas c, UiObject o)
    {
        Colour tint = Tint(o);
        c.Plate(Area(o), new Plate(Colour.Lerp(Palette.GlassBottom, tint, 0.35f).Fade(0.78f), Palette.GlassBottom.Fade(0.7f))
        {
            Cut = 8f,
            LineTop = tint,
            LineBottom = tint.Fade(0.6f),
        });
    }
}
