using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

static class Textures
{
    public static Texture2D Load(Picture picture, bool repeats = false) => Finish(Load(picture.Width, picture.Height, 1, picture.Pixels), repeats);

    /// <summary>Nearly every card reads <see cref="Packing"/>: this one is asked with a single square.</summary>
    public static unsafe bool CanPack()
    {
        uint id = Gl.GenTexture();
        Rlgl.EnableTexture(id);
        byte* square = stackalloc byte[Packing.Size(1, 1)];
        // errors of earlier calls do not count
        _ = Gl.Error();
        Gl.PackedTexImage(0, 1, 1, Packing.Size(1, 1), square);
        bool can = Gl.Error() == 0;
        Rlgl.DisableTexture();
        Rlgl.UnloadTexture(id);
        return can;
    }

    /// <summary>The card is told first how many versions there are, or it makes room for one and later again for all.</summary>
    public static unsafe Texture2D Load(Mipmaps picture, bool repeats)
    {
        uint id = Gl.GenTexture();
        Rlgl.EnableTexture(id);
        Gl.TexParameter(Gl.MaxLevel, picture.Count - 1);
        fixed (byte* first = picture.Pixels)
        {
            byte* pixels = first;
            int level = 0;
            foreach (var (width, height) in picture.Sizes())
            {
                int size = picture.SizeOf(width, height);
                if (picture.IsPacked)
                    Gl.PackedTexImage(level++, width, height, size, pixels);
                else
                    Gl.TexImage(level++, width, height, pixels);
                pixels += size;
            }
        }
        Rlgl.DisableTexture();
        return Sample(new Texture2D
        {
            Id = id, Width = picture.Width, Height = picture.Height, Mipmaps = picture.Count, Format = PixelFormat.UncompressedR8G8B8A8,
        }, repeats);
    }

    /// <summary>Adds the smaller versions; a blurred sky is nothing else than a small one. On waves and stones that repeat, the eye misses where
    /// one version takes over from the next: mixing two would cost twice as much.</summary>
    public static Texture2D Finish(Texture2D texture, bool repeats)
    {
        texture.Mipmaps = 1;
        if (texture.Width > 1)
            Raylib.GenTextureMipmaps(ref texture);
        return Sample(texture, repeats);
    }

    /// <summary>For a shader that reads only the finest level: a processor that does the card's work need not look for another one.</summary>
    public static void Levels(uint texture, bool on) =>
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, on ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : Rlgl.TEXTURE_FILTER_LINEAR);

    /// <summary>The card works behind our back: asking for one pixel waits for it, so that a watch measures its work.</summary>
    public static unsafe void Wait() => Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));

    /// <summary>Reads the pixels back from the card.</summary>
    public static unsafe Picture Read(Texture2D texture)
    {
        var pixels = new byte[texture.Width * texture.Height * 4];
        void* data = Rlgl.ReadTexturePixels(texture.Id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8);
        new ReadOnlySpan<byte>(data, pixels.Length).CopyTo(pixels);
        Raylib.MemFree(data);
        return new Picture(texture.Width, texture.Height, pixels);
    }

    static Texture2D Sample(Texture2D texture, bool repeats)
    {
        if (texture.Mipmaps > 1)
            Raylib.SetTextureFilter(texture, repeats ? TextureFilter.Bilinear : TextureFilter.Trilinear);
        Raylib.SetTextureWrap(texture, repeats ? TextureWrap.Repeat : TextureWrap.Clamp);
        return texture;
    }

    static unsafe Texture2D Load(int width, int height, int mipmaps, byte[] pixels)
    {
        const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;
        fixed (byte* first = pixels)
            return new Texture2D
            {
                Id = Rlgl.LoadTexture(first, width, height, Format, mipmaps), Width = width, Height = height, Mipmaps = mipmaps, Format = Format,
            };
    }
}
