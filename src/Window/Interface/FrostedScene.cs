using System.Numerics;
using System.Text;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window.Interface;

/// <summary>The scene behind the interface, small and blurred, for glass to sample.</summary>
sealed class FrostedScene(AssetFolder assets) : IDisposable
{
    const int Width = 320, Height = 180, Rounds = 2;
    const float Reach = 1.2f;

    readonly Shader blur = Load(assets, "shaders/interface/blur.fs"), shrink = Load(assets, "shaders/interface/shrink.fs");
    readonly RenderTexture2D picture = Make(), half = Make();

    public uint Texture => picture.Texture.Id;

    public void Take(Texture2D scene)
    {
        Pass(scene, picture, shrink, new Vector2(1f / scene.Width, 1f / scene.Height));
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
        Rlgl.DisableColorBlend();
        // Render textures are upside down; a negative height turns each pass back.
        Raylib.DrawTexturePro(from, new Rectangle(0, 0, from.Width, -from.Height), new Rectangle(0, 0, to.Texture.Width, to.Texture.Height), Vector2.Zero, 0, Color.White);
        Raylib.EndShaderMode();
        Rlgl.EnableColorBlend();
        Raylib.EndTextureMode();
    }

    static RenderTexture2D Make()
    {
        var made = Raylib.LoadRenderTexture(Width, Height);
        Raylib.SetTextureFilter(made.Texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(made.Texture, TextureWrap.Clamp);
        return made;
    }

    static Shader Load(AssetFolder assets, string path) => Raylib.LoadShaderFromMemory(null!, Encoding.UTF8.GetString(assets.Read(path) ?? []));

    public void Dispose()
    {
        Raylib.UnloadRenderTexture(picture);
        Raylib.UnloadRenderTexture(half);
        Raylib.UnloadShader(blur);
        Raylib.UnloadShader(shrink);
    }
}
