/*
 * Renders the scene again from mirrored eyes, once for the sea and once for each visible mirror.
 * DrawSea hands its texture back to the caller, while Draw leaves its pictures in surfaces that
 * SceneDrawer keeps by target name, where MeshPass looks them up later. Both must therefore run
 * before the main picture is drawn. They also overwrite the shared mesh list and shadow state, so
 * the caller has to collect meshes and set up shadows again for its own camera.
 */
using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws the reflections of mirrors into small pictures. For water, the sky is left transparent unless the water has a colour for it.</summary>
sealed class MirrorPass(MeshPass meshes, LandPass land, SkyPass sky, SpeckPass specks, HallPass hall, Func<RenderTarget, Camera, DrawSurface> surfaces)
{
    /// <returns>the reflection; null when the sea has none or is seen from below</returns>
    public uint? DrawSea(View view, Air air, Camera camera, in Eye eye, SceneTextures textures, ShadowPass shadows)
    {
        if (view.Sea?.Get<WScreenReflection>() is not { IsRunning: true } water || eye.Position.Y <= water.Height
            || view.Sea.Get<WCtrl>() is { hasReflection: false })
            return null;
        Camera under = water.UpdateReflectionCamera(camera);
        DrawSurface surface = Begin(water.Texture, under, water.isReflectSky ? Colour.Clear : water.clearColor);
        // The plane is y - height = 0, hence the negative height. With water at 2, an eye at 5 is
        // mirrored to -1.
        Eye below = eye.Mirrored(new(Vector3.UnitY, -water.Height)).Before(new(0f, water.Height + water.clipPlaneOffset, 0f), Vector3.UnitY);
        DrawSolid(view, air, under, below, textures, shadows);
        specks.Draw(view, air, under, below, textures);
        return surface.Texture;
    }

    /// <summary>Draws all mirrors that a camera sees.</summary>
    /// <param name="indoors">null outdoors</param>
    public void Draw(View view, Hall? indoors, Air air, Camera camera, in Eye eye, SceneTextures textures, ShadowPass shadows)
    {
        foreach (Mirror mirror in view.Mirrors)
        {
            Plane plane = mirror.PlaneFor(camera);
            bool isFloor = indoors is not null && mirror.Object == indoors.Object;
            // A camera on or behind the plane sees no reflection, and this holds for floors too.
            // Only the visibility test is waived for a floor, which is a mirror on the hall's own
            // object.
            if (Plane.DotCoordinate(plane, eye.Position) <= 0f || !isFloor && mirror.Get<MeshRenderer>()?.For(camera) is null)
                continue;
            Camera behind = mirror.PrepareTargets(camera);
            Vector3 normal = mirror.NormalFor(camera);
            Eye seen = eye.Mirrored(plane).Before(mirror.Point + normal * mirror.m_ClipPlaneOffset, normal);
            DrawSurface surface = Begin(mirror.m_ReflectionTexture!, behind, indoors is null ? Colour.Black : HallPass.Dark);
            if (indoors is null)
            {
                // A changed copy for this mirror alone, so the next one still gets the flash.
                Air light = mirror.m_DisablePixelLights ? air with { Flash = null } : air;
                DrawSolid(view, light, behind, seen, textures, shadows);
                if (view.Sky is { } above)
                    sky.Draw(above, light, seen, textures);
                specks.Draw(view, light, behind, seen, textures);
                continue;
            }
            meshes.Collect(view, behind);
            hall.DrawInside(indoors, meshes, seen);
            if (isFloor)
                hall.Soften(surface);
        }
    }

    void DrawSolid(View view, Air air, Camera behind, in Eye seen, SceneTextures textures, ShadowPass shadows)
    {
        shadows.Skip();
        meshes.Collect(view, behind);
        meshes.Draw(air, seen, textures, shadows);
        if (view.Terrain is { } terrain)
            land.Draw(terrain, air, behind, seen, textures);
    }

    DrawSurface Begin(RenderTarget target, Camera camera, Colour ground)
    {
        DrawSurface surface = surfaces(target, camera);
        Rlgl.EnableDepthTest();
        // OpenGL leaves the depth buffer alone while the depth mask is off, so the mask must be on
        // before the surface is cleared.
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        surface.Clear(ground);
        return surface;
    }
}
