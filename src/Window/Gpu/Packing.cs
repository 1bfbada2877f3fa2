using System.Buffers.Binary;
using System.Numerics;

namespace Saltwing.Window;

/// <summary>Compresses squares of 4×4 pixels into 16 bytes, in a format that graphics cards read directly. This needs a quarter of the memory. The
/// alpha has eight steps between the extremes of a square, the colour four steps between two end colours.</summary>
static class Packing
{
    const int Side = 4, Pixels = Side * Side, Bytes = 16, Rounds = 4;

    static readonly Vector3[] shifts = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];

    public static int Size(int width, int height) => Squares(width) * Squares(height) * Bytes;

    public static void Pack(ReadOnlyMemory<byte> pixels, int width, int height, Memory<byte> packed) => Parallel.For(0, Squares(height), row =>
    {
        Span<byte> square = stackalloc byte[Pixels * 4];
        Span<byte> to = packed.Span[(row * Squares(width) * Bytes)..];
        for (int column = 0; column < Squares(width); column++, to = to[Bytes..])
        {
            for (int i = 0; i < Pixels; i++)
            {
                // the smallest mipmaps have fewer pixels than a square
                int x = Math.Min(column * Side + i % Side, width - 1), y = Math.Min(row * Side + i / Side, height - 1);
                pixels.Span.Slice((y * width + x) * 4, 4).CopyTo(square[(i * 4)..]);
            }
            BinaryPrimitives.WriteUInt64LittleEndian(to, PackCover(square));
            BinaryPrimitives.WriteUInt64LittleEndian(to[8..], PackColours(square));
        }
    });

    static int Squares(int pixels) => (pixels + Side - 1) / Side;

    static ulong PackCover(ReadOnlySpan<byte> square)
    {
        int least = 255, most = 0;
        for (int i = 3; i < square.Length; i += 4)
            (least, most) = (Math.Min(least, square[i]), Math.Max(most, square[i]));
        ulong packed = (ulong)(most | least << 8);
        if (most == least)
            return packed;
        for (int i = 0; i < Pixels; i++)
        {
            int down = ((most - square[i * 4 + 3]) * 14 / (most - least) + 1) / 2;
            // the codes 0 and 1 are the extremes, the others the steps between them
            packed |= (ulong)(down switch { 0 => 0, 7 => 1, _ => down + 1 }) << (16 + i * 3);
        }
        return packed;
    }

    static ulong PackColours(ReadOnlySpan<byte> square)
    {
        Span<Vector3> colours = stackalloc Vector3[Pixels];
        Vector3 mean = Vector3.Zero;
        for (int i = 0; i < Pixels; i++)
            mean += colours[i] = new Vector3(square[i * 4], square[i * 4 + 1], square[i * 4 + 2]) / 255f;
        mean /= Pixels;
        Vector3 way = MainWay(colours, mean);
        float low = 0f, high = 0f;
        foreach (Vector3 colour in colours)
        {
            float place = Vector3.Dot(colour - mean, way);
            (low, high) = (MathF.Min(low, place), MathF.Max(high, place));
        }
        Line line = Improve(colours, new Line(Line.Round(mean + way * low), Line.Round(mean + way * high)));
        line.Miss(colours, out uint places);
        return line.Ends | (ulong)places << 32;
    }

    /// <summary>The direction in which the colours differ most.</summary>
    static Vector3 MainWay(ReadOnlySpan<Vector3> colours, Vector3 mean)
    {
        Vector3 way = Vector3.One;
        for (int round = 0; round < Rounds; round++)
        {
            Vector3 next = Vector3.Zero;
            foreach (Vector3 colour in colours)
                next += (colour - mean) * Vector3.Dot(colour - mean, way);
            if (next.LengthSquared() < 1e-12f)
                return Vector3.Zero;
            way = Vector3.Normalize(next);
        }
        return way;
    }

    /// <summary>Improves the two end colours. They are stored with so few bits that grey gets a tint, and slightly different ends can give better
    /// colours in between.</summary>
    static Line Improve(ReadOnlySpan<Vector3> colours, Line best)
    {
        float least = best.Miss(colours, out _);
        for (bool better = true; better;)
        {
            better = false;
            foreach (Vector3 shift in shifts)
            {
                foreach (Line tried in (ReadOnlySpan<Line>)[best with { First = best.First + shift }, best with { Last = best.Last + shift }])
                {
                    if (tried.IsStorable && tried.Miss(colours, out _) is var miss && miss < least)
                        (best, least, better) = (tried, miss, true);
                }
            }
        }
        return best;
    }

    /// <summary>Two end colours, in the steps in which they are stored.</summary>
    readonly record struct Line(Vector3 First, Vector3 Last)
    {
        static readonly Vector3 most = new(31f, 63f, 31f);

        public bool IsStorable => Vector3.Clamp(First, Vector3.Zero, most) == First && Vector3.Clamp(Last, Vector3.Zero, most) == Last;

        public uint Ends => Store(First) | Store(Last) << 16;

        public static Vector3 Round(Vector3 colour) => Vector3.Round(Vector3.Clamp(colour, Vector3.Zero, Vector3.One) * most);

        /// <param name="places">index of the nearest of the four colours for each pixel, two bits each: 0 and 1 are the ends, the others lie between
        /// them</param>
        /// <returns>sum of the errors</returns>
        public float Miss(ReadOnlySpan<Vector3> colours, out uint places)
        {
            Vector3 first = Seen(First / most), last = Seen(Last / most), second = Vector3.Lerp(first, last, 1f / 3f),
                third = Vector3.Lerp(first, last, 2f / 3f);
            float sum = 0f;
            places = 0;
            for (int i = 0; i < colours.Length; i++)
            {
                Vector3 colour = Seen(colours[i]);
                float a = Vector3.DistanceSquared(colour, first), b = Vector3.DistanceSquared(colour, last),
                    c = Vector3.DistanceSquared(colour, second), d = Vector3.DistanceSquared(colour, third);
                float end = MathF.Min(a, b), between = MathF.Min(c, d);
                places |= (end <= between ? a <= b ? 0u : 1u : c <= d ? 2u : 3u) << (i * 2);
                sum += MathF.Min(end, between);
            }
            return sum;
        }

        /// <summary>Brightness and tint of a colour, because on grey paint a wrong tint is more visible than a wrong brightness.</summary>
        static Vector3 Seen(Vector3 c) => new((c.X + c.Y + c.Z) / 3f, c.X - c.Y, c.Z - c.Y);

        static uint Store(Vector3 end) => (uint)end.X << 11 | (uint)end.Y << 5 | (uint)end.Z;
    }
}
