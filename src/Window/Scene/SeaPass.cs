using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>The open sea: a flat face, all waves are worked out for each pixel. Far away the small ones are none.</summary>
sealed class SeaPass(AssetFolder assets)
{
    /// <summary>Up to here one sees ripples and the lace of foam; the shader lets them go on the way.</summary>
    const float Near = 3600f, Reach = 70000f;

    readonly ShaderProgram near = Variant(assets), far = Variant(assets, "FAR");
    readonly ShaderProgram flashing = Variant(assets, "FLASH_NEAR"), farFlashing = Variant(assets, "FAR", "FLASH_NEAR");
    readonly Lazy<ShaderProgram> mirroring = new(() => Variant(assets, "MIRROR", "FLASH_NEAR"));
    readonly GpuMesh middle = ScreenQuad.Flat(Near), around = ScreenQuad.Frame(Near, Reach);

    /// <param name="mirror">what stands over the water, upside down; none: only the sky is mirrored</param>
    public void Draw(Sea sea, Air air, in Eye eye, SceneTextures textures, TerrainRenderer? terrain, DrawSurface surface, uint? mirror)
    {
        Prepare(mirror is not null ? mirroring.Value : air.Flash is null ? near : flashing, sea, air, eye, textures, terrain, surface, mirror);
        middle.Draw();
        if (mirror is null)
            Prepare(air.Flash is null ? far : farFlashing, sea, air, eye, textures, terrain, surface, mirror);
        around.Draw();
    }

    static ShaderProgram Variant(AssetFolder assets, params string[] defines) => new(assets, "scene/sea.vert", "scene/sea.frag", defines);

    static void Prepare(ShaderProgram shader, Sea sea, Air air, in Eye eye, SceneTextures textures, TerrainRenderer? terrain, DrawSurface surface, uint? mirror)
    {
        Rlgl.DisableBackfaceCulling();
        air.Send(shader, eye);
        shader.Set("seaHeight", sea.Object.Position.Y);
        shader.Set("detail", 4, textures.Detail);
        shader.Set("waves", 0, textures.Waves);
        shader.Set("sky", 1, textures.Sky);
        shader.Set("land", 2, textures.Land);
        shader.Set("landArea", LandPass.Area(terrain));
        shader.Set("deepSea", air.Mood.DeepSea * air.Tint);
        shader.Set("shallowSea", air.Mood.ShallowSea * air.Tint);
        shader.Set("wind", air.Mood.Wind);
        if (mirror is { } picture)
        {
            shader.Set("mirror", 3, picture);
            shader.Set("pixel", new Vector2(1f / surface.Width, 1f / surface.Height));
            // where up is in the picture, however the camera leans
            shader.Set("upright", Vector2.Normalize(new Vector2(eye.Right.Y, eye.Up.Y + 1e-6f)) / new Vector2(eye.Aspect, 1f));
        }
    }
}

/// <summary>The painted sky behind everything else.</summary>
sealed class SkyPass(AssetFolder assets)
{
    /// <summary>Metres up to which dust hangs in the air.</summary>
    const float DustHeight = 1500f;

    readonly ShaderProgram shader = new(assets, "scene/sky.vert", "scene/sky.frag");
    readonly GpuMesh screen = ScreenQuad.Upright();

    public void Draw(Sky sky, Air air, in Eye eye, SceneTextures textures)
    {
        air.Send(shader, eye);
        shader.Set("buried", sky.Buried ? 1f : 0f);
        shader.Set("dust", sky.Mood.HazeDensity * MathF.Max(0f, sky.HazeScale - 1f) * DustHeight);
        shader.Set("sky", 0, textures.Sky);
        shader.Set("tint", air.Tint);
        shader.Set("right", eye.Right * eye.Slope * eye.Aspect);
        shader.Set("up", eye.Up * eye.Slope);
        shader.Set("forward", eye.Forward);
        screen.Draw();
    }
}
