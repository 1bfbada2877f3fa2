using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws the frosted glass of a hall. The picture of the hall is blurred once, when it is taken; after that the glass costs one quad per
/// frame.</summary>
sealed class GlassBlurRenderPass(AssetFolder assets)
{
    static readonly int[] rounds = [1, 2, 4];

    readonly ShaderProgram blur = new(assets, "screen/whole.vert", "screen/blur.frag");
    readonly GpuMesh quad = ScreenQuad.Upright();
    DrawSurface? still, between;

    public bool Ready => still is not null;

    /// <param name="screen">gives the blur its width, because the scene may be drawn larger or smaller</param>
    public void Take(DrawSurface scene, DrawSurface screen)
    {
        still?.Unload();
        between?.Unload();
        (still, between) = (DrawSurface.Make(scene.Width / 2, scene.Height / 2), DrawSurface.Make(scene.Width / 2, scene.Height / 2));
        DrawSurface from = scene;
        foreach (int reach in rounds)
        {
            quad.Fill(between, blur, from, new Vector2(2f * reach / screen.Width, 0f));
            quad.Fill(still, blur, between, new Vector2(0f, 2f * reach / screen.Height));
            from = still;
        }
    }

    /// <summary>Fills the current surface without changing its depth buffer.</summary>
    public void Draw(DrawSurface target)
    {
        Raylib_cs.Rlgl.DisableDepthTest();
        quad.Fill(target, blur, still!);
        Raylib_cs.Rlgl.EnableDepthTest();
    }
}
