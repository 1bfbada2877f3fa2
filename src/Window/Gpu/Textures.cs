using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

static class Textures
{
    public static Texture2D Load(Picture picture, bool repeats = false) => Finish(Load(picture.Width, picture.Height, 1, picture.Pixels), repeats);

    public static Texture2D Load(Mipmaps picture, bool repeats) => Sample(Load(picture.Width, picture.Height, picture.Count, picture.Pixels), repeats);

    /// <summary>Adds the smaller versions; a blurred sky is nothing else than a small one. On waves and stones that repeat, nobody
    /// sees where one version takes over from the next: mixing two would cost twice as much.</summary>
    public static Texture2D Finish(Texture2D texture, bool repeats)
    {
        texture.Mipmaps = 1;
        if (texture.Width > 1)
            Raylib.GenTextureMipmaps(ref texture);
        return Sample(texture, repeats);
    }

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
            return new Texture2D { Id = Rlgl.LoadTexture(first, width, height, Format, mipmaps), Width = width, Height = height, Mipmaps = mipmaps, Format = Format };
    }
}
