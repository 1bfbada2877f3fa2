/*
 * Turns an icon into a square of coverage values, one part after another in their order. Filled
 * parts pass their scaled paths on as contours, while Stroke turns lines into closed rods;
 * CoverageFill then computes the ink of the part, which is laid over the earlier ones or erases
 * them.
 */
using System.Numerics;
using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

/// <summary>Rasterises an icon at its exact size. Lines have round ends and are never thinner than a pixel.</summary>
static class IconFill
{
    const float ThinnestLine = 1.15f;
    /// <summary>
    /// Steps of each half circle, so a rod has 9 points at each end.
    /// </summary>
    const int HalfRound = 8;

    public static float[] Draw(IconDrawing icon, int side)
    {
        float scale = side / IconDrawing.Side;
        var cover = new float[side * side];
        foreach (IconPart part in icon.Parts)
        {
            bool lines = part.Pen > 0;
            var contours = new List<Vector2[]>();
            foreach (var (points, closed) in part.Paths)
            {
                Vector2[] scaled = [.. points.Select(point => point * scale)];
                if (lines)
                    Stroke(scaled, closed, MathF.Max(part.Pen * scale, ThinnestLine) / 2, contours);
                else
                    contours.Add(scaled);
            }
            // All rods of a part are filled together and run in the same direction, so their
            // overlaps at corners count once.
            float[] ink = CoverageFill.Fill(contours, side, side);
            // Half ink over half cover gives 0.75; erasing with half ink leaves 0.25.
            for (int i = 0; i < cover.Length; i++)
                cover[i] = part.Ink == IconInk.Erase ? cover[i] * (1 - ink[i]) : cover[i] + ink[i] * (1 - cover[i]);
        }
        return cover;
    }

    /// <summary>Adds a line as rods with round ends, which also makes its corners round.</summary>
    static void Stroke(Vector2[] points, bool closed, float radius, List<Vector2[]> contours)
    {
        for (int i = 0; i < (closed ? points.Length : points.Length - 1); i++)
        {
            Vector2 from = points[i], to = points[(i + 1) % points.Length], way = to - from;
            // Repeated points have no direction to build a rod from.
            if (way.LengthSquared() < 1e-8f)
                continue;
            // Starts a quarter turn before the line's direction, so the half circle bulges beyond
            // its end. The opposite offsets round off the start, and the two halves join into one
            // convex outline.
            float angle = MathF.Atan2(way.Y, way.X) - MathF.PI / 2;
            var rod = new Vector2[2 * (HalfRound + 1)];
            for (int step = 0; step <= HalfRound; step++)
            {
                var (sin, cos) = MathF.SinCos(angle + MathF.PI * step / HalfRound);
                Vector2 edge = new Vector2(cos, sin) * radius;
                rod[step] = to + edge;
                rod[HalfRound + 1 + step] = from - edge;
            }
            contours.Add(rod);
        }
    }
}
