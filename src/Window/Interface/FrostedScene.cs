/*
 * Shrinks the rendered scene to a small picture and blurs it, to be read through Texture. Take
 * runs all steps through Pass: the scene goes to the larger copy, then to the final size, and is
 * then blurred in turns across and down. The shaders and render textures are created with the
 * object, so the window must be open by then, and they live until Dispose.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window.Interface;

/// <summary>A small, blurred copy of the scene for frosted glass.</summary>
sealed class FrostedScene(AssetFolder assets) : IDisposable
{
    /// <summary>Size of the copy in pixels. It is made in two steps, because small bright objects would flicker otherwise.</summary>
    const int Width = 160, Height = 90, Rounds = 2;
    const float Reach = 0.8f;

    readonly Shader blur = Load(assets, "shaders/interface/blur.fs"), shrink = Load(assets, "shaders/interface/shrink.fs");
    readonly RenderTexture2D larger = Make(2), picture = Make(1), half = Make(1);

    public uint Texture => picture.Texture.Id;

    public void Take(Texture2D scene)
    {
        Pass(scene, larger, shrink, new Vector2(1f / scene.Width, 1f / scene.Height));
        // The larger copy has twice the width and height, so this step is half of one of its
        // pixels.
        Pass(larger.Texture, picture, shrink, new Vector2(0.25f / Width, 0.25f / Height));
        // A texture can't be read while it is drawn to, so the blur across goes to the spare
        // texture and the blur down comes back. Each round therefore ends in the picture that
        // Texture returns.
        for (int i = 0; i < Rounds; i++)
        {
            Pass(picture.Texture, half, blur, new Vector2(Reach / Width, 0));
            Pass(half.Texture, picture, blur, new Vector2(0, Reach / Height));
        }
    }

    static void Pass(Texture2D from, RenderTexture2D to, Shader shader, Vector2 direction)
    {
        Raylib.SetShaderValue(shader, Raylib.GetShaderLocation(shader, "direction"), direction, ShaderUniformDataType.Vec2);
        Raylib.BeginTextureMode(to);
        Raylib.BeginShaderMode(shader);
        // The target isn't cleared, so with blending its old content could show through. Raylib
        // draws the queued quad only in EndShaderMode, so blending must stay off until after that
        // call.
        Rlgl.DisableColorBlend();
        // render textures are upside down, so every pass flips the picture
        Raylib.DrawTexturePro(from, new Rectangle(0, 0, from.Width, -from.Height), new Rectangle(0, 0, to.Texture.Width, to.Texture.Height), Vector2.Zero, 0,
            Color.White);
        Raylib.EndShaderMode();
        Rlgl.EnableColorBlend();
        Raylib.EndTextureMode();
    }

    static RenderTexture2D Make(int times)
    {
        RenderTexture2D made = Raylib.LoadRenderTexture(Width * times, Height * times);
        Raylib.SetTextureFilter(made.Texture, TextureFilter.Bilinear);
        // Samples beyond the border repeat the edge instead of bringing in colours from the
        // opposite side.
        Raylib.SetTextureWrap(made.Texture, TextureWrap.Clamp);
        return made;
    }

    static Shader Load(AssetFolder assets, string path) => Raylib.LoadShaderFromMemory(null!, Encoding.UTF8.GetString(assets.Read(path) ?? []));

    public void Dispose()
    {
        Raylib.UnloadRenderTexture(larger);
        Raylib.UnloadRenderTexture(picture);
        Raylib.UnloadRenderTexture(half);
        Raylib.UnloadShader(blur);
        Raylib.UnloadShader(shrink);
    }
}
