using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>A surface to draw on: the screen, or a texture with a depth buffer.</summary>
sealed class DrawSurface
{
    readonly RenderTexture2D target;

    DrawSurface(RenderTexture2D target, int width, int height) => (this.target, Width, Height) = (target, width, height);

    public int Width { get; }

    public int Height { get; }

    public uint Texture => target.Texture.Id;

    public Texture2D Picture => target.Texture;

    public static DrawSurface Screen(int width, int height) => new(default, width, height);

    public static DrawSurface Make(int width, int height)
    {
        RenderTexture2D made = Raylib.LoadRenderTexture(width, height);
        Raylib.SetTextureFilter(made.Texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(made.Texture, TextureWrap.Clamp);
        return new DrawSurface(made, width, height);
    }

    /// <summary>Makes this the surface for the following draw calls.</summary>
    public void Begin()
    {
        Rlgl.DrawRenderBatchActive();
        if (target.Id == 0)
            Rlgl.DisableFramebuffer();
        else
            Rlgl.EnableFramebuffer(target.Id);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Begins drawing on the surface and fills it with one colour.</summary>
    public void Clear(Colour colour)
    {
        Begin();
        Rlgl.ClearColor((byte)(255 * Smooth.Clamp01(colour.R)), (byte)(255 * Smooth.Clamp01(colour.G)), (byte)(255 * Smooth.Clamp01(colour.B)),
            (byte)(255 * Smooth.Clamp01(colour.A)));
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Clears the depth buffer of the current surface. The colours remain.</summary>
    public static void ClearDepth()
    {
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    public void Unload()
    {
        if (target.Id != 0)
            Raylib.UnloadRenderTexture(target);
    }
}
