using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Thin lines over the battle: crosshair, unit markers, arrows and the radar.</summary>
public static partial class Looks
{
    static void AddMarks(Dictionary<string, Painter> table)
    {
        table["aimring"] = (c, o, _) => AimRing(c, o);
        table["aimdot"] = (c, o, _) => c.Disc(o.Size / 2, o.Width / 2, Tint(o));
        table["horizon"] = (c, o, _) => Horizon(c, o);
        table["corner"] = (c, o, _) => Corner(c, o);
        table["diamond"] = (c, o, _) => Outline(c, o, [new(o.Width / 2, 0), new(o.Width, o.Height / 2), new(o.Width / 2, o.Height), new(0, o.Height / 2)]);
        table["brackets"] = (c, o, _) => Brackets(c, o);
        table["enemymark"] = (c, o, _) => EnemyMark(c, o);
        table["pointer"] = (c, o, _) => Pointer(c, o);
        table["chevron"] = (c, o, _) => Chevron(c, o);
        table["threat"] = (c, o, _) => Threat(c, o);
        table["radargrid"] = (c, o, _) => RadarGrid(c, o);
    }

    static void AimRing(Canvas c, UiObject o)
    {
        Vector2 middle = o.Size / 2;
        float radius = o.Width / 2 - 8f;
        Colour tint = Tint(o);
        c.Arc(middle, radius, 5f, 0f, 360f, Colour.Black.Fade(0.35f));
        c.Arc(middle, radius, 2.5f, 0f, 360f, tint);
        foreach (Vector2 way in (ReadOnlySpan<Vector2>)[new(1, 0), new(-1, 0), new(0, 1)])
            c.Line([middle + way * radius, middle + way * (radius + 7f)], 2f, tint);
    }

    /// <summary>Two short lines that stay level with the ground.</summary>
    static void Horizon(Canvas c, UiObject o)
    {
        float y = o.Height / 2, wing = o.Width * 0.16f;
        Colour tint = Tint(o).Fade(0.7f);
        ReadOnlySpan<Vector2> left = [new(0, y), new(wing, y), new(wing + 5f, y + 5f)];
        ReadOnlySpan<Vector2> right = [new(o.Width, y), new(o.Width - wing, y), new(o.Width - wing - 5f, y + 5f)];
        c.Line(left, 4f, Colour.Black.Fade(0.25f));
        c.Line(right, 4f, Colour.Black.Fade(0.25f));
        c.Line(left, 2f, tint);
        c.Line(right, 2f, tint);
    }

    /// <summary>The upper left corner of a frame. Other corners use it rotated.</summary>
    static void Corner(Canvas c, UiObject o)
    {
        ReadOnlySpan<Vector2> points = [new(1, o.Height), new(1, 1), new(o.Width, 1)];
        c.Line(points, 5f, Colour.Black.Fade(0.25f));
        c.Line(points, 3f, Tint(o));
    }

    /// <summary>Light corners with a dark edge, visible on snow and on the sea.</summary>
    static void Brackets(Canvas c, UiObject o)
    {
        Corners(c, o, 0.2f, 4f, Colour.Black.Fade(0.3f));
        Corners(c, o, 0.2f, 2f, Tint(o));
    }

    /// <summary>Small corners around a distant plane, visible in front of clouds.</summary>
    static void EnemyMark(Canvas c, UiObject o)
    {
        Corners(c, o, 0.26f, 4f, Colour.Black.Fade(0.3f));
        Corners(c, o, 0.26f, 2f, Tint(o));
    }

    /// <param name="arm">length of a corner's lines as a share of the shorter side</param>
    static void Corners(Canvas c, UiObject o, float arm, float width, Colour colour)
    {
        float a = MathF.Min(o.Width, o.Height) * arm, w = o.Width - 1, h = o.Height - 1;
        c.Line([new(1, 1 + a), new(1, 1), new(1 + a, 1)], width, colour);
        c.Line([new(w - a, 1), new(w, 1), new(w, 1 + a)], width, colour);
        c.Line([new(w, h - a), new(w, h), new(w - a, h)], width, colour);
        c.Line([new(1 + a, h), new(1, h), new(1, h - a)], width, colour);
    }

    static void Outline(Canvas c, UiObject o, ReadOnlySpan<Vector2> corners) => c.Line(corners, 1.5f, Tint(o), closed: true);

    /// <summary>An arrowhead that points up and is rotated by its owner.</summary>
    static void Pointer(Canvas c, UiObject o)
    {
        float w = o.Width, h = o.Height;
        Colour tint = Tint(o), rim = Colour.Black.Fade(0.35f);
        c.Fill([new(w / 2, -2), new(w + 3, h + 2), new(w / 2, h * 0.72f + 2), new(-3, h + 2)], [rim]);
        c.Fill([new(w / 2, 0), new(w, h), new(w / 2, h * 0.72f)], [tint]);
        c.Fill([new(w / 2, 0), new(w / 2, h * 0.72f), new(0, h)], [tint]);
    }

    /// <summary>A ring with four gaps around a missile.</summary>
    static void Threat(Canvas c, UiObject o)
    {
        const float Open = 18f;
        float radius = o.Width / 2 - 3f;
        c.Arc(o.Size / 2, radius, 5f, 0f, 360f, Colour.Black.Fade(0.3f));
        for (float from = Open; from < 360f; from += 90f)
            c.Arc(o.Size / 2, radius, 3f, from, from + 90f - 2f * Open, Tint(o));
    }

    /// <summary>An arrow that points down.</summary>
    static void Chevron(Canvas c, UiObject o)
    {
        ReadOnlySpan<Vector2> points = [new(0, 0), new(o.Width / 2, o.Height), new(o.Width, 0)];
        c.Line(points, 10f, Colour.Black.Fade(0.45f));
        c.Line(points, 6f, Tint(o));
    }

    /// <summary>Range rings of the radar. They move outwards when the radar zooms in, and end at its edge.</summary>
    static void RadarGrid(Canvas c, UiObject o)
    {
        const float Ring = 108f, Edge = 78f;
        float scale = MathF.Max(0.05f, o.ScaleX);
        for (int i = 1; i * Ring * scale < Edge; i++)
            c.Arc(o.Size / 2, i * Ring, 1f / scale, 0f, 360f, White.Fade(0.16f));
        float reach = Edge / scale;
        c.Line([o.Size / 2 - new Vector2(reach, 0), o.Size / 2 + new Vector2(reach, 0)], 1f / scale, White.Fade(0.1f));
        c.Line([o.Size / 2 - new Vector2(0, reach), o.Size / 2 + new Vector2(0, reach)], 1f / scale, White.Fade(0.1f));
    }
}
