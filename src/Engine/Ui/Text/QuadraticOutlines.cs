/*
 * Decodes glyphs from the "glyf" table and sends their contours to a pen. The "loca" table gives
 * the place of each glyph. A negative number of contours marks a glyph made of parts, for which
 * DrawParts calls Draw again with a combined matrix. Other glyphs go to DrawContours, which must
 * unpack flags, x and y in this order before it can trace the points.
 */
using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Quadratic outlines, the format of Inter and of most Windows fonts.</summary>
sealed class QuadraticOutlines(FontFile font) : IGlyphOutlines
{
    const int MostNested = 6;

    readonly FontTable places = font["loca"], glyphs = font["glyf"];
    readonly bool wide = font["head"].I16(50) == 1;

    public void Draw(int glyph, OutlinePen pen) => Draw(glyph, pen, Matrix3x2.Identity, 0);

    /// <summary>
    /// The narrow form stores half of each offset, so an entry of 150 means byte 300.
    /// </summary>
    int Place(int glyph) => wide ? places.I32(4 * glyph) : 2 * places.U16(2 * glyph);

    void Draw(int glyph, OutlinePen pen, Matrix3x2 pose, int depth)
    {
        int start = Place(glyph);
        // Equal neighbouring offsets mark a glyph without an outline, such as a space. The depth
        // limit ends a chain of parts that contain themselves.
        if (start == Place(glyph + 1) || depth > MostNested)
            return;
        FontTable data = glyphs.From(start);
        int contours = data.I16(0);
        if (contours < 0)
            DrawParts(data, pen, pose, depth);
        else if (contours > 0)
            DrawContours(data, contours, pen, pose);
    }

    /// <summary>Draws a glyph that is composed of others, such as an accented letter. Each has its own position and scale.</summary>
    void DrawParts(FontTable data, OutlinePen pen, Matrix3x2 pose, int depth)
    {
        const int WideOffset = 1, OneScale = 8, More = 0x20, TwoScales = 0x40, FullMatrix = 0x80;
        int at = 10, flags;
        do
        {
            flags = data.U16(at);
            int part = data.U16(at + 2);
            at += 4;
            Matrix3x2 local = Matrix3x2.Identity;
            // The right side is read in full before at changes, so its offsets count from the old
            // position.
            if ((flags & WideOffset) != 0)
                (local.M31, local.M32, at) = (data.I16(at), data.I16(at + 2), at + 4);
            else
                (local.M31, local.M32, at) = ((sbyte)data.Byte(at), (sbyte)data.Byte(at + 1), at + 2);

            if ((flags & OneScale) != 0)
                (local.M11, local.M22, at) = (data.Fraction(at), data.Fraction(at), at + 2);
            else if ((flags & TwoScales) != 0)
                (local.M11, local.M22, at) = (data.Fraction(at), data.Fraction(at + 2), at + 4);
            else if ((flags & FullMatrix) != 0)
                (local.M11, local.M12, local.M21, local.M22, at) =
                    (data.Fraction(at), data.Fraction(at + 2), data.Fraction(at + 4), data.Fraction(at + 6), at + 8);
            // The part's own matrix applies first, then that of the glyph around it. Swapping them
            // would scale the wrong offsets.
            Draw(part, pen, local * pose, depth + 1);
        }
        while ((flags & More) != 0);
    }

    static void DrawContours(FontTable data, int contours, OutlinePen pen, Matrix3x2 pose)
    {
        const int OnCurve = 1, ShortX = 2, ShortY = 4, Repeat = 8, SameX = 16, SameY = 32;
        int count = data.U16(10 + 2 * (contours - 1)) + 1;
        int at = 10 + 2 * contours;
        // Skips the instructions: two bytes of length, then that many bytes.
        at += 2 + data.U16(at);

        var flags = new byte[count];
        for (int i = 0; i < count;)
        {
            byte flag = data.Byte(at++);
            int times = (flag & Repeat) != 0 ? data.Byte(at++) + 1 : 1;
            while (times-- > 0 && i < count)
                flags[i++] = flag;
        }
        // Both calls move at forward, so x must be read before y.
        float[] xs = Coordinates(ShortX, SameX), ys = Coordinates(ShortY, SameY);

        for (int contour = 0, first = 0; contour < contours; contour++)
        {
            int last = data.U16(10 + 2 * contour);
            Contour(first, last - first + 1);
            first = last + 1;
        }

        float[] Coordinates(int isShort, int same)
        {
            var values = new float[count];
            int value = 0;
            for (int i = 0; i < count; i++)
            {
                // Coordinates are stored as differences. In a short one the second flag is the
                // sign: from 100, byte 30 without it leads to 70. In a long one it means
                // unchanged, and no bytes follow.
                if ((flags[i] & isShort) != 0)
                    value += (flags[i] & same) != 0 ? data.Byte(at++) : -data.Byte(at++);
                else if ((flags[i] & same) == 0)
                    (value, at) = (value + data.I16(at), at + 2);
                values[i] = value;
            }
            return values;
        }

        // Adds a contour. Between two control points the file leaves out a point on the curve, which lies halfway.
        void Contour(int first, int length)
        {
            if (length < 2)
                return;
            Vector2 Point(int i) => Vector2.Transform(new(xs[first + i % length], ys[first + i % length]), pose);
            bool On(int i) => (flags[first + i % length] & OnCurve) != 0;

            // Tracing starts at the first point on the curve. If there is none, it starts halfway
            // between the last and the first control point.
            int start = 0;
            while (start < length && !On(start))
                start++;
            bool noneOn = start == length;
            pen.Move(noneOn ? (Point(length - 1) + Point(0)) / 2 : Point(start));
            // The indices wrap, so that the contour returns to its start. With 4 points and start
            // 0, i runs from 1 to 4, and 4 is point 0 again.
            for (int i = noneOn ? 0 : start + 1, end = i + length; i < end; i++)
            {
                if (On(i))
                {
                    pen.Line(Point(i));
                    continue;
                }
                bool nextOn = On(i + 1);
                pen.Curve(Point(i), nextOn ? Point(i + 1) : (Point(i) + Point(i + 1)) / 2);
                // The curve has already ended at the next point, so that point needs no line.
                if (nextOn)
                    i++;
            }
        }
    }
}
