using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Everything over the water as the water shows it, in a small picture of its own. Where it is clear, the sea
/// mirrors the sky.</summary>
sealed class MirrorPass(MeshPass meshes, LandPass land, SpeckPass specks)
{
    DrawSurface? surface;

    /// <returns>the picture; none when the sea has no mirror or is not seen from above</returns>
    public uint? Draw(View view, Air air, Camera camera, in Eye eye, SceneTextures textures, ShadowPass shadows)
    {
        if (view.Sea?.Get<WScreenReflection>() is not { IsRunning: true } water || eye.Position.Y <= water.Height)
            return null;
        if (surface is null || surface.Width != water.TextureSize)
        {
            surface?.Unload();
            surface = DrawSurface.Make(water.TextureSize, water.TextureSize);
        }
        surface.Begin();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();

        Camera under = water.MirrorOf(camera);
        Eye below = eye.Mirrored(water.Height).Above(water.Height + water.ClipPlaneOffset);
        shadows.Skip();
        meshes.Collect(view, under);
        meshes.Draw(air, below, textures, shadows);
        if (view.Terrain is { } terrain)
            land.Draw(terrain, air, under, below, textures);
        specks.Draw(view, air, under, below, textures);
        return surface.Texture;
    }
}
