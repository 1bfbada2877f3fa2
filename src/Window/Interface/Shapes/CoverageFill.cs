/*
 * Computes coverage with scan lines, 16 to a pixel row. Fill has Cross record where each edge
 * meets the scan lines, sorts the crossings of each line from left to right, and passes the
 * stretches inside to Span, which adds their exact width to the pixels. The result has one value
 * from 0 to 1 per pixel, row by row.
 */
using System.Numerics;

namespace Saltwing.Window.Interface;

/// <summary>Fills closed contours on the processor and returns the share of each pixel that lies inside. Contours may overlap; holes have the
/// opposite direction.</summary>
static class CoverageFill
{
    const int LinesPerPixel = 16;

    readonly record struct Crossing(float X, int Direction);

    public static float[] Fill(IReadOnlyList<Vector2[]> contours, int width, int height)
    {
        var cover = new float[width * height];
        var lines = new List<Crossing>[height * LinesPerPixel];
        foreach (Vector2[]? contour in contours)
        {
            for (int i = 0; i < contour.Length; i++)
                Cross(lines, contour[i], contour[(i + 1) % contour.Length]);
        }
        for (int line = 0; line < lines.Length; line++)
        {
            if (lines[line] is not { } crossings)
                continue;
            crossings.Sort(static (a, b) => a.X.CompareTo(b.X));
            int winding = 0;
            float start = 0;
            Span<float> row = cover.AsSpan(line / LinesPerPixel * width, width);
            foreach (var (x, direction) in crossings)
            {
                // A stretch begins when the winding leaves 0 and ends when it returns there.
                // Overlapping contours of one direction count to 2 and back, so they are filled
                // once; a hole brings the count to 0 early.
                if (winding == 0)
                    start = x;
                winding += direction;
                if (winding == 0)
                    Span(row, start, x);
            }
        }
        // Rounding can bring the sum slightly above 1.
        for (int i = 0; i < cover.Length; i++)
            cover[i] = MathF.Min(1, cover[i]);
        return cover;
    }

    static void Cross(List<Crossing>[] lines, Vector2 from, Vector2 to)
    {
        int direction = 1;
        if (from.Y > to.Y)
            (from, to, direction) = (to, from, -1);
        // each scan line runs through the middle of its strip
        int first = Math.Max(0, (int)MathF.Ceiling(from.Y * LinesPerPixel - 0.5f));
        int end = Math.Min(lines.Length, (int)MathF.Ceiling(to.Y * LinesPerPixel - 0.5f));
        float slope = (to.X - from.X) / (to.Y - from.Y);
        for (int line = first; line < end; line++)
            (lines[line] ??= []).Add(new(from.X + ((line + 0.5f) / LinesPerPixel - from.Y) * slope, direction));
    }

    static void Span(Span<float> row, float from, float to)
    {
        from = Math.Clamp(from, 0, row.Length);
        to = Math.Clamp(to, 0, row.Length);
        const float Part = 1f / LinesPerPixel;
        int first = (int)from, last = (int)to;
        // From 1.25 to 3.5, pixel 1 gets 0.75 of a part, pixel 2 a whole one and pixel 3 half. A
        // stretch beyond the right edge is clamped to the row's length, hence the checks before
        // indexing.
        if (first == last)
        {
            if (first < row.Length)
                row[first] += (to - from) * Part;
            return;
        }
        row[first] += (first + 1 - from) * Part;
        for (int i = first + 1; i < last; i++)
            row[i] += Part;
        if (last < row.Length)
            row[last] += (to - last) * Part;
    }
}
