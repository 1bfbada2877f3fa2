/*
 * Draws panels, polygons, lines, arcs and discs on the canvas. The public methods convert
 * positions to physical pixels and colours to lights with the current state, then hand them to
 * shapes; only Soft, which makes shadows and glows, goes straight to the clipper. Plate draws from
 * back to front: glass, shadow, glow, fill and border. Its glass, fill and border share one buffer
 * of lights, which each of them fills again before drawing. Glass and Fill also raise HidesScene
 * when they cover the whole screen opaquely.
 */
using System.Buffers;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

public sealed partial class InterfaceCanvas
{
    const int SoftSide = 64;
    const float ShadowCover = 0.34f, ShadowInset = 6f, ShadowDrop = 10f;
    const float GlowInset = 8f, GlowReach = 0.42f;

    /// <summary>Tint of the scene behind glass, slightly cooler than the original.</summary>
    static readonly Vector3 FrostTint = new(0.9f, 1f, 1.1f);

    /// <summary>
    /// Read by Soft, so it must hold a cell as made by SoftCorner before the first plate with a
    /// shadow or glow is drawn.
    /// </summary>
    AtlasCell softCorner;

    public override void Plate(Rect area, in Plate plate)
    {
        Span<Vector2> outline = stackalloc Vector2[5];
        Span<Vector4> lights = stackalloc Vector4[5];
        outline = outline[..Outline(area, plate.Cut, outline)];
        lights = lights[..outline.Length];

        if (plate.Frost > 0)
            Glass(outline, lights, plate.Frost);
        if (plate.Shadow > 0)
        {
            // Narrower than the plate and moved down, so that more shadow shows below than above.
            // For a plate of 200 by 100 at the origin it spans 6 to 194 across and 10 to 98 down,
            // before the soft edge is added.
            var inner = new Rect(area.X + ShadowInset, area.Y + ShadowDrop, area.Width - 2 * ShadowInset, area.Height - 2 * ShadowInset);
            Soft(inner, plate.Shadow, Light(Colour.Black.Fade(ShadowCover)));
        }
        // With W at 0 the glow covers nothing and is only added to the background as light.
        if (plate.Glow.A > 0)
            Soft(area.Grow(-GlowInset), GlowReach * MathF.Min(area.Width, area.Height), Light(plate.Glow) with { W = 0 });
        if (plate.Top.A > 0 || plate.Bottom.A > 0)
        {
            Gradient(outline, lights, plate.Top, plate.Bottom);
            if (outline.Length == 4 && state.IsUpright)
                shapes.Quad(outline[0], outline[1], outline[2], outline[3], lights[0], lights[1], lights[2], lights[3]);
            else
                shapes.Convex(outline, lights);
        }
        if (plate.LineTop.A > 0 || plate.LineBottom.A > 0)
        {
            float width = LineWidth(plate.LineWidth);
            Gradient(outline, lights, plate.LineTop, plate.LineBottom);
            shapes.Line(outline, lights, width, closed: true, shift: -width / 2);
        }
    }

    /// <summary>Corners of a panel, clockwise from the upper left. The lower right one may be cut off.</summary>
    int Outline(Rect area, float cut, Span<Vector2> corners)
    {
        corners[0] = Place(area.X, area.Y);
        corners[1] = Place(area.Right, area.Y);
        if (cut <= 0)
        {
            corners[2] = Place(area.Right, area.Bottom);
            corners[3] = Place(area.X, area.Bottom);
            return 4;
        }
        // The cut replaces one corner by two: in an area of 100 by 50 at the origin, a cut of 10
        // gives (100, 40) and (90, 50). The upper left corner stays first and the lower left one
        // last, which Gradient relies on.
        corners[2] = Place(area.Right, area.Bottom - cut);
        corners[3] = Place(area.Right - cut, area.Bottom);
        corners[4] = Place(area.X, area.Bottom);
        return 5;
    }

    void Gradient(ReadOnlySpan<Vector2> outline, Span<Vector4> lights, Colour top, Colour bottom)
    {
        // the lower ends of the outline differ in height where the corner is cut, so each gets the colour of its own height
        Vector2 down = outline[^1] - outline[0];
        // The height is measured along the left edge, so it also works for rotated plates. On a
        // plate 50 high with a cut of 10, the corner at 40 gets 0.8 of the way to the bottom
        // colour. The lower limit of the divisor gives a plate without height the top colour
        // instead of dividing by zero.
        Vector4 first = Light(top), last = Light(bottom);
        for (int i = 0; i < outline.Length; i++)
            lights[i] = Vector4.Lerp(first, last, Math.Clamp(Vector2.Dot(outline[i] - outline[0], down) / MathF.Max(down.LengthSquared(), 1e-6f), 0, 1));
    }

    void Glass(ReadOnlySpan<Vector2> outline, Span<Vector4> lights, float brightness)
    {
        // The colour is already multiplied by its alpha, so fading has to scale all four parts.
        // The tint is capped first, since its blue exceeds 1 at full brightness.
        lights.Fill(new Vector4(Vector3.Min(FrostTint * brightness, Vector3.One), 1) * state.Alpha);
        hasGlass = true;
        shapes.Texture = frost.Texture;
        shapes.Uv = frostUv;
        shapes.Convex(outline, lights);
        // Later shapes expect the atlas, so the texture and its coordinates must be put back after
        // the glass.
        shapes.Texture = atlas.Texture;
        shapes.Uv = null;
        // The third corner always has the right edge's X and the last but one the bottom edge's Y,
        // whether or not the plate is cut.
        if (outline[0].X <= 0 && outline[0].Y <= 0 && outline[2].X >= batches.Screen.X && outline[^2].Y >= batches.Screen.Y)
            HidesScene |= hasFrost && state.Alpha >= 1;
    }

    public override void Fill(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Colour> colours)
    {
        Span<Vector2> places = stackalloc Vector2[corners.Length];
        Span<Vector4> lights = stackalloc Vector4[corners.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            places[i] = state.Place(corners[i].X, corners[i].Y);
            // If there are fewer colours than corners, the last one is used for the rest, so at
            // least one is needed.
            lights[i] = Light(colours[Math.Min(i, colours.Length - 1)]);
        }
        if (!IsRectangle(places))
        {
            shapes.Convex(places, lights);
            return;
        }
        // a rectangle is at least one pixel thick, so that separators and bars are visible at every scale
        Vector2 low = Vector2.Min(places[0], places[2]), high = Vector2.Max(places[0], places[2]);
        // If both edges of a thin bar land on pixel 12, the far one is moved to 13.
        Vector2 from = Whole(low), to = Vector2.Max(Whole(high), from + Vector2.One);
        // Each corner is moved in place, so it keeps its own colour whichever corner the caller
        // began with.
        for (int i = 0; i < 4; i++)
            places[i] = new Vector2(places[i].X == low.X ? from.X : to.X, places[i].Y == low.Y ? from.Y : to.Y);
        shapes.Quad(places[0], places[1], places[2], places[3], lights[0], lights[1], lights[2], lights[3]);
        if (from.X <= 0 && from.Y <= 0 && to.X >= batches.Screen.X && to.Y >= batches.Screen.Y)
            HidesScene |= state.Clip.Holds(Vector2.Zero, batches.Screen) && lights[0].W >= 1 && lights[1].W >= 1 && lights[2].W >= 1 && lights[3].W >= 1;
    }

    /// <summary>
    /// Compares exactly and accepts outlines whose first edge is horizontal or vertical. Rotated
    /// ones fail here and are drawn by Convex at their exact position.
    /// </summary>
    static bool IsRectangle(ReadOnlySpan<Vector2> p) => p.Length == 4
        && (p[0].X == p[3].X && p[1].X == p[2].X && p[0].Y == p[1].Y && p[2].Y == p[3].Y
            || p[0].X == p[1].X && p[2].X == p[3].X && p[1].Y == p[2].Y && p[3].Y == p[0].Y);

    public override void Line(ReadOnlySpan<Vector2> points, float width, Colour colour, bool closed = false)
    {
        if (points.Length < 2)
            return;
        // Rented arrays can be longer than requested, so only the first points.Length entries are
        // valid.
        Vector2[] places = ArrayPool<Vector2>.Shared.Rent(points.Length);
        Vector4[] lights = ArrayPool<Vector4>.Shared.Rent(points.Length);
        Vector4 light = Light(colour);
        bool still = state.IsStill(scale);
        for (int i = 0; i < points.Length; i++)
        {
            places[i] = closed && still ? Place(points[i].X, points[i].Y) : state.Place(points[i].X, points[i].Y);
            lights[i] = light;
        }
        float thick = still ? LineWidth(width) : MathF.Max(1, width * state.Zoom);
        if (!closed && points.Length == 2 && still && (places[0].X == places[1].X || places[0].Y == places[1].Y))
            StraightLine(places[0], places[1], thick, light);
        else
            shapes.Line(places.AsSpan(0, points.Length), lights.AsSpan(0, points.Length), thick, closed, closed ? -thick / 2 : 0);
        ArrayPool<Vector2>.Shared.Return(places);
        ArrayPool<Vector4>.Shared.Return(lights);
    }

    void StraightLine(Vector2 from, Vector2 to, float width, Vector4 light)
    {
        Vector2 aside = from.X == to.X ? new(width / 2, 0) : new(0, width / 2);
        // Both ends are aligned by the same side of the line and the full width is added
        // afterwards. Aligning the two sides separately could make the line a pixel thicker or
        // thinner. A horizontal line at y 20 with width 2 covers 19 to 21.
        Vector2 low = Whole(Vector2.Min(from, to) - aside), high = Whole(Vector2.Max(from, to) - aside);
        shapes.Rectangle(low, high + 2 * aside, light);
    }

    /// <summary>
    /// Uses the fixed scale and not the zoom of the state, so the border of a plate keeps its width
    /// while the plate is being scaled.
    /// </summary>
    float LineWidth(float width) => MathF.Max(1, MathF.Round(width * scale));

    public override void Arc(Vector2 centre, float radius, float width, float from, float to, Colour colour)
    {
        // The ring is drawn in screen pixels, so the rotation of the pose has to be added to its
        // angles. With a quarter turn, an arc from 0 to 45 degrees runs from 90 to 135.
        float turn = MathF.Atan2(state.Pose.M12, state.Pose.M11) * 180 / MathF.PI;
        shapes.Ring(state.Place(centre.X, centre.Y), radius * state.Zoom, MathF.Max(1, width * state.Zoom), from + turn, to + turn, Light(colour));
    }

    public override void Disc(Vector2 centre, float radius, Colour colour)
    {
        float size = radius * state.Zoom;
        // Larger discs get more corners: a radius of 3 pixels gives the minimum of 12, 20 gives
        // 40, and from 32 on it stays at 64.
        int count = Math.Clamp((int)(size * 2), 12, 64);
        Span<Vector2> places = stackalloc Vector2[count];
        Span<Vector4> lights = stackalloc Vector4[count];
        lights.Fill(Light(colour));
        Vector2 middle = state.Place(centre.X, centre.Y);
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            places[i] = middle + new Vector2(sin, -cos) * size;
        }
        shapes.Convex(places, lights);
    }

    /// <summary>A rectangle with soft edges, made of one blurred corner that is stretched to nine parts.</summary>
    void Soft(Rect area, float reach, Vector4 light)
    {
        ReadOnlySpan<float> across = [area.X - reach, area.X, area.Right, area.Right + reach],
            down = [area.Y - reach, area.Y, area.Bottom, area.Bottom + reach];
        var (low, high) = atlas.Uv(softCorner);
        // Half a pixel is cut off on each side, so that filtering doesn't pick up neighbouring
        // cells of the atlas.
        Vector2 half = (high - low) / SoftSide / 2;
        (low, high) = (low + half, high - half);
        // The full end of the corner cell lies at low, the transparent one at high. Outer lines
        // use high and inner ones low, which mirrors the corner to all four sides and fills the
        // middle part with its fullest pixel.
        ReadOnlySpan<float> u = [high.X, low.X, low.X, high.X], v = [high.Y, low.Y, low.Y, high.Y];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                clipper.Add(atlas.Texture,
                    new(Place(across[column], down[row]), new(u[column], v[row]), light),
                    new(Place(across[column + 1], down[row]), new(u[column + 1], v[row]), light),
                    new(Place(across[column + 1], down[row + 1]), new(u[column + 1], v[row + 1]), light),
                    new(Place(across[column], down[row + 1]), new(u[column], v[row + 1]), light));
            }
        }
    }

    static AtlasCell SoftCorner(Atlas atlas)
    {
        var cover = new float[SoftSide * SoftSide];
        for (int i = 0; i < cover.Length; i++)
        {
            // Falls from almost 1 at the first pixel to 0 at a distance of SoftSide; halfway, the
            // cover is 0.25. Pixels farther out are limited to 0, as their cover would otherwise
            // be negative.
            float rest = 1 - MathF.Min(1, new Vector2(i % SoftSide + 0.5f, i / SoftSide + 0.5f).Length() / SoftSide);
            cover[i] = rest * rest * rest * (3 - 2 * rest);
        }
        return atlas.AddCover(cover, SoftSide, SoftSide);
    }
}
