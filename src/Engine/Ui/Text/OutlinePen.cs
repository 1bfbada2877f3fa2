/*
 * Turns the moves, lines and curves of a glyph into polygons. Points gather in one list until the
 * next Move or Finish closes the contour, and At carries the end of each step into the next curve.
 */
using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Collects the closed contours of a glyph and converts curves to short straight lines.</summary>
sealed class OutlinePen
{
    const int QuadraticSteps = 6, CubicSteps = 8;

    readonly List<Vector2[]> contours = [];
    readonly List<Vector2> points = [];

    public Vector2 At { get; private set; }

    public void Move(Vector2 to)
    {
        Close();
        points.Add(At = to);
    }

    public void Line(Vector2 to) => points.Add(At = to);

    public void Curve(Vector2 control, Vector2 to)
    {
        // Line changes At, so the start is kept here. The loop begins at 1 because the start is
        // already in the list.
        Vector2 from = At;
        for (int i = 1; i <= QuadraticSteps; i++)
        {
            float t = i / (float)QuadraticSteps;
            Line(Vector2.Lerp(Vector2.Lerp(from, control, t), Vector2.Lerp(control, to, t), t));
        }
    }

    public void Curve(Vector2 first, Vector2 second, Vector2 to)
    {
        Vector2 from = At;
        for (int i = 1; i <= CubicSteps; i++)
        {
            float t = i / (float)CubicSteps, s = 1 - t;
            Line(s * s * s * from + 3 * s * s * t * first + 3 * s * t * t * second + t * t * t * to);
        }
    }

    public Vector2[][] Finish()
    {
        Close();
        return [.. contours];
    }

    void Close()
    {
        // Fewer than three points enclose no area. The contour is copied because the list is
        // emptied for the next one.
        if (points.Count > 2)
            contours.Add([.. points]);
        points.Clear();
    }
}
