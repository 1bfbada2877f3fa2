using System.Numerics;

namespace Saltwing.Window.Interface;

/// <summary>Clips quads on the processor. Clipping on the graphics card would need a new draw call for every area.</summary>
sealed class Clipper(BatchList batches)
{
    // four corners, plus one for each edge that cuts the shape
    Corner[] shape = new Corner[8], next = new Corner[8];

    public ClipArea Area { get; set; } = ClipArea.Everything;

    public void Add(uint texture, in Corner a, in Corner b, in Corner c, in Corner d)
    {
        Vector2 low = Vector2.Min(Vector2.Min(a.At, b.At), Vector2.Min(c.At, d.At)), high = Vector2.Max(Vector2.Max(a.At, b.At), Vector2.Max(c.At, d.At));
        if (Area.Misses(low, high))
            return;
        if (Area.Holds(low, high))
        {
            batches.Add(texture, a, b, c, d);
            return;
        }
        // the opacity between two corners is linear, so the fading bands need to be separate shapes
        float top = Area.Low.Y, bottom = Area.High.Y;
        float fadeTop = Math.Clamp(Area.FadeTop, top, bottom), fadeBottom = Math.Clamp(Area.FadeBottom, fadeTop, bottom);
        Band(texture, a, b, c, d, top, fadeTop);
        Band(texture, a, b, c, d, fadeTop, fadeBottom);
        Band(texture, a, b, c, d, fadeBottom, bottom);
    }

    /// <summary>Adds a whole line of text at once if all of it is visible, otherwise glyph by glyph.</summary>
    public void Add(uint texture, SetLine line, Vector2 begin, Vector4 light)
    {
        Vector2 low = begin + line.Low, high = begin + line.High;
        if (Area.Misses(low, high))
            return;
        if (!Area.Holds(low, high))
        {
            Span<Corner> own = stackalloc Corner[4];
            foreach (ref readonly LineGlyph glyph in line.Glyphs.AsSpan())
            {
                Write(own, glyph, begin, light);
                Add(texture, own[0], own[1], own[2], own[3]);
            }
            return;
        }
        Span<Corner> corners = batches.Add(texture, low, high, line.Glyphs.Length, new Corner(low, low, light).IsShade);
        for (int i = 0; i < line.Glyphs.Length; i++)
            Write(corners.Slice(i * 4, 4), line.Glyphs[i], begin, light);
    }

    static void Write(Span<Corner> corners, in LineGlyph glyph, Vector2 begin, Vector4 light)
    {
        Vector2 low = begin + glyph.Low, high = begin + glyph.High;
        corners[0] = new Corner(low, glyph.From, light);
        corners[1] = new Corner(new Vector2(high.X, low.Y), new Vector2(glyph.To.X, glyph.From.Y), light);
        corners[2] = new Corner(high, glyph.To, light);
        corners[3] = new Corner(new Vector2(low.X, high.Y), new Vector2(glyph.From.X, glyph.To.Y), light);
    }

    void Band(uint texture, in Corner a, in Corner b, in Corner c, in Corner d, float top, float bottom)
    {
        if (bottom <= top)
            return;
        (shape[0], shape[1], shape[2], shape[3]) = (a, b, c, d);
        int count = Cut(4, Vector2.UnitX, Area.Low.X);
        count = Cut(count, -Vector2.UnitX, -Area.High.X);
        count = Cut(count, Vector2.UnitY, top);
        count = Cut(count, -Vector2.UnitY, -bottom);
        for (int i = 0; i < count; i++)
            shape[i].Light *= Area.CoverAt(shape[i].At.Y);
        for (int i = 1; i + 1 < count; i += 2)
            batches.Add(texture, shape[0], shape[i], shape[i + 1], shape[Math.Min(i + 2, count - 1)]);
    }

    /// <summary>Keeps the part of the shape that lies beyond a limit in a direction.</summary>
    int Cut(int count, Vector2 direction, float limit)
    {
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            ref var from = ref shape[i];
            ref var to = ref shape[(i + 1) % count];
            float here = Vector2.Dot(from.At, direction) - limit, there = Vector2.Dot(to.At, direction) - limit;
            if (here >= 0)
                next[kept++] = from;
            if (here > 0 && there < 0 || here < 0 && there > 0)
                next[kept++] = Corner.Between(from, to, here / (here - there));
        }
        (shape, next) = (next, shape);
        return kept;
    }
}
