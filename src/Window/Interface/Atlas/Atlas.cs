using System.Numerics;
using Raylib_cs;

namespace Saltwing.Window.Interface;

/// <summary>Position of a picture in the atlas. Width 0 stands for an empty picture.</summary>
readonly record struct AtlasCell(int X, int Y, int Width, int Height);

/// <summary>One texture for all glyphs, icons, item pictures and shadows, so that a screen needs few draw calls.</summary>
sealed unsafe class Atlas : IDisposable
{
    const int SmallSide = 2048, LargeSide = 4096;
    const float LargeFromScale = 1.6f;
    const int Linear = 0x2601, ClampToEdge = 0x812F, MinFilter = 0x2801, MagFilter = 0x2800, WrapS = 0x2802, WrapT = 0x2803;

    int side, x, y, rowHeight;

    public uint Texture { get; private set; }

    /// <summary>Texture coordinates of a white pixel, for plain colours.</summary>
    public Vector2 White { get; private set; }

    /// <summary>True when a picture did not fit. The atlas must then be cleared.</summary>
    public bool IsFull { get; private set; }

    /// <summary>Removes all pictures.</summary>
    public void Clear(float scale)
    {
        int wanted = scale >= LargeFromScale ? LargeSide : SmallSide;
        if (wanted != side)
        {
            Dispose();
            side = wanted;
            Texture = Rlgl.LoadTexture(null, side, side, PixelFormat.UncompressedR8G8B8A8, 1);
            foreach (int filter in (int[])[MinFilter, MagFilter])
                Rlgl.TextureParameters(Texture, filter, Linear);
            foreach (int wrap in (int[])[WrapS, WrapT])
                Rlgl.TextureParameters(Texture, wrap, ClampToEdge);
        }
        (x, y, rowHeight, IsFull) = (0, 0, 0, false);
        AtlasCell white = AddCover([1, 1, 1, 1, 1, 1, 1, 1, 1], 3, 3);
        White = new Vector2(white.X + 1.5f, white.Y + 1.5f) / side;
    }

    public (Vector2 Low, Vector2 High) Uv(AtlasCell cell) =>
        (new Vector2(cell.X, cell.Y) / side, new Vector2(cell.X + cell.Width, cell.Y + cell.Height) / side);

    /// <summary>Adds a white shape, which gets its colour when it is drawn.</summary>
    public AtlasCell AddCover(ReadOnlySpan<float> cover, int width, int height)
    {
        var pixels = new byte[cover.Length * 4];
        for (int i = 0; i < cover.Length; i++)
            pixels.AsSpan(4 * i, 4).Fill((byte)(cover[i] * 255f + 0.5f));
        return Add(pixels, width, height);
    }

    /// <param name="pixels">red, green, blue and alpha, with the colours multiplied by the alpha</param>
    public AtlasCell Add(ReadOnlySpan<byte> pixels, int width, int height)
    {
        if (width <= 0 || height <= 0)
            return default;
        // with an empty border, because scaled pictures also read neighbouring pixels
        int wide = width + 2, high = height + 2;
        if (x + wide > side)
            (x, y, rowHeight) = (0, y + rowHeight, 0);
        if (y + high > side || wide > side)
        {
            IsFull = true;
            return default;
        }
        var framed = new byte[wide * high * 4];
        for (int row = 0; row < height; row++)
            pixels.Slice(row * width * 4, width * 4).CopyTo(framed.AsSpan(((row + 1) * wide + 1) * 4));
        fixed (byte* data = framed)
            Rlgl.UpdateTexture(Texture, x, y, wide, high, PixelFormat.UncompressedR8G8B8A8, data);
        var cell = new AtlasCell(x + 1, y + 1, width, height);
        x += wide;
        rowHeight = Math.Max(rowHeight, high);
        return cell;
    }

    public void Dispose()
    {
        if (Texture != 0)
            Rlgl.UnloadTexture(Texture);
        Texture = 0;
    }
}
