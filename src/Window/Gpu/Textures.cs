using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

static class Textures
{
    public static unsafe Texture2D Load(Picture picture, bool repeats = false)
    {
        uint id;
        fixed (byte* pixels = picture.Pixels)
            id = Rlgl.LoadTexture(pixels, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        var texture = new Texture2D
        {
            Id = id,
            Width = picture.Width,
            Height = picture.Height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
        return Finish(texture, repeats);
    }

    /// <summary>Adds the smaller versions; a blurred sky is nothing else than a small one. On waves and stones that repeat, nobody
    /// sees where one version takes over from the next: mixing two would cost twice as much.</summary>
    public static Texture2D Finish(Texture2D texture, bool repeats)
    {
        texture.Mipmaps = 1;
        if (texture.Width > 1)
        {
            Raylib.GenTextureMipmaps(ref texture);
            Raylib.SetTextureFilter(texture, repeats ? TextureFilter.Bilinear : TextureFilter.Trilinear);
        }
        Raylib.SetTextureWrap(texture, repeats ? TextureWrap.Repeat : TextureWrap.Clamp);
        return texture;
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
}
