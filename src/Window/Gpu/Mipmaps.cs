using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>A picture and all its mipmaps in one array of bytes, each half as large as the one before.</summary>
/// <remarks>The graphics card could create the mipmaps, but that would delay the frame.</remarks>
sealed record Mipmaps(int Width, int Height, int Count, byte[] Pixels)
{
    public static Mipmaps Of(Picture picture)
    {
        (int width, int height, int length, int count) = (picture.Width, picture.Height, picture.Pixels.Length, 1);
        for (; width > 1 || height > 1; count++)
        {
            (width, height) = Half(width, height);
            length += width * height * 4;
        }
        var all = new byte[length];
        picture.Pixels.CopyTo(all, 0);
        (width, height) = (picture.Width, picture.Height);
        Span<byte> rest = all;
        for (int i = 1; i < count; i++)
        {
            Span<byte> larger = rest[..(width * height * 4)];
            rest = rest[larger.Length..];
            Shrink(larger, width, height, rest);
            (width, height) = Half(width, height);
        }
        return new Mipmaps(picture.Width, picture.Height, count, all);
    }

    /// <summary>The picture without its largest level.</summary>
    public Mipmaps Smaller()
    {
        (int width, int height) = Half(Width, Height);
        return new Mipmaps(width, height, Count - 1, Pixels[SizeOf(Width, Height)..]);
    }

    /// <summary>True when the pixels are compressed in squares, see <see cref="Packing"/>.</summary>
    public bool IsPacked => Pixels.Length < Width * Height * 4;

    public int SizeOf(int width, int height) => IsPacked ? Packing.Size(width, height) : width * height * 4;

    public Mipmaps Pack()
    {
        var packed = new byte[Sizes().Sum(s => Packing.Size(s.Width, s.Height))];
        int from = 0, to = 0;
        foreach (var (width, height) in Sizes())
        {
            Packing.Pack(Pixels.AsMemory(from), width, height, packed.AsMemory(to));
            (from, to) = (from + SizeOf(width, height), to + Packing.Size(width, height));
        }
        return this with { Pixels = packed };
    }

    /// <summary>Sizes of all levels, starting with the largest.</summary>
    public IEnumerable<(int Width, int Height)> Sizes()
    {
        (int Width, int Height) size = (Width, Height);
        for (int i = 0; i < Count; i++, size = Half(size.Width, size.Height))
            yield return size;
    }

    static (int Width, int Height) Half(int width, int height) => (Math.Max(1, width / 2), Math.Max(1, height / 2));

    /// <summary>Halves the size of a picture by averaging four pixels into one.</summary>
    static void Shrink(ReadOnlySpan<byte> from, int width, int height, Span<byte> to)
    {
        (int newWidth, int newHeight) = Half(width, height);
        int right = width > 1 ? 4 : 0, below = height > 1 ? width * 4 : 0;
        for (int y = 0, next = 0; y < newHeight; y++)
        {
            ReadOnlySpan<byte> upper = from[(y * 2 * width * 4)..], lower = from[(y * 2 * width * 4 + below)..];
            for (int x = 0; x < newWidth; x++)
            {
                for (int i = x * 8; i < x * 8 + 4; i++)
                    to[next++] = (byte)((upper[i] + upper[i + right] + lower[i] + lower[i + right] + 2) / 4);
            }
        }
    }
}
