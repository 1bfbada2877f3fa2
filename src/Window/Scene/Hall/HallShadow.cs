using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>The soft shadow of the objects in a hall, computed once for the floor instead of for every pixel of the screen.</summary>
sealed class HallShadow(AssetFolder assets)
{
    const int Size = 192;

    /// <summary>Distance in metres from the middle of the turntable to the edge of the picture.</summary>
    const float Reach = 13f;

    readonly ShaderProgram shader = new(assets, "screen/whole.vert", "hall/shadow.frag");
    readonly GpuMesh quad = ScreenQuad.Upright();
    readonly DrawSurface picture = DrawSurface.Make(Size, Size);
    bool ready;

    public void Draw(Hall hall, ShadowPass shadows)
    {
        ready = shadows.Ready;
        if (!ready)
            return;
        picture.Begin();
        Rlgl.DisableDepthTest();
        shader.Use();
        shadows.Send(shader);
        shader.Set("hall", new Vector4(hall.Object.Position, hall.Object.Scale.X));
        shader.Set("reach", Reach);
        quad.Draw();
    }

    public void Send(ShaderProgram floor)
    {
        floor.Set("shadow", 3, picture.Texture);
        floor.Set("shadowReach", ready ? Reach : 0f);
    }
}
