using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

static class Textures
{
    public static Texture2D Load(Picture picture, bool repeats = false) => Finish(Load(picture.Width, picture.Height, 1, picture.Pixels), repeats);

    /// <summary>Whether the graphics card supports the format of <see cref="Packing"/>, as nearly all do. Tested by loading a single square.</summary>
    public static unsafe bool CanPack()
    {
        uint id = Gl.GenTexture();
        Rlgl.EnableTexture(id);
        byte* square = stackalloc byte[Packing.Size(1, 1)];
        // clear the errors of earlier calls
        _ = Gl.Error();
        Gl.PackedTexImage(0, 1, 1, Packing.Size(1, 1), square);
        bool can = Gl.Error() == 0;
        Rlgl.DisableTexture();
        Rlgl.UnloadTexture(id);
        return can;
    }

    /// <summary>Loads a picture with its mipmaps. The number of levels is set first, because the driver would otherwise allocate the texture twice.</summary>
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

    /// <summary>Creates the mipmaps of a texture. Blurred parts of the sky are read from them.</summary>
    public static Texture2D Finish(Texture2D texture, bool repeats)
    {
        texture.Mipmaps = 1;
        if (texture.Width > 1)
            Raylib.GenTextureMipmaps(ref texture);
        return Sample(texture, repeats);
    }

    /// <summary>Switches the use of mipmaps on or off. Off for shaders that only read the finest level, which saves time with a software renderer.</summary>
    public static void Levels(uint texture, bool on) =>
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, on ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : Rlgl.TEXTURE_FILTER_LINEAR);

    /// <summary>Waits until the graphics card has finished, by reading one pixel, so that its work can be timed.</summary>
    public static unsafe void Wait() => Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));

    /// <summary>Reads the pixels of a texture back from the graphics card.</summary>
    public static unsafe Picture Read(Texture2D texture)
    {
        var pixels = new byte[texture.Width * texture.Height * 4];
        void* data = Rlgl.ReadTexturePixels(texture.Id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8);
        new ReadOnlySpan<byte>(data, pixels.Length).CopyTo(pixels);
        Raylib.MemFree(data);
        return new Picture(texture.Width, texture.Height, pixels);
    }

    /// <summary>Sets how shaders read a texture. Repeating ones, such as waves and stones, use the nearest mipmap without blending: that takes half
    /// the time, and the difference is not visible there.</summary>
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
