using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws the open sea as a flat surface, with waves computed for each pixel. Small waves are left out in the distance.</summary>
sealed class SeaPass(AssetFolder assets)
{
    /// <summary>Distance in metres up to which ripples and foam are visible, and the distance to which the sea is drawn. The shader fades ripples and
    /// foam out before the first one.</summary>
    const float Near = 3600f, Reach = 70000f;

    /// <summary>OpenGL constants for blending.</summary>
    const int Zero = 0, One = 1, UnderCover = 0x0304, OverCover = 0x0305, Add = 0x8006;

    static readonly Vector2 WholeSea = new WCtrl().Size;

    /// <summary>Shader variants. Those for water with standard settings are compiled at the start, so that the first explosion does not cause a
    /// pause.</summary>
    readonly Dictionary<string, ShaderProgram> variants = ((string[])["", "FAR", "FLASH_NEAR", "FAR FLASH_NEAR"])
        .Select(static parts => $"SURF GLITTER {parts}".Trim()).ToDictionary(static parts => parts, parts => Variant(assets, parts));

    readonly GpuMesh middle = ScreenQuad.Flat(Near), around = ScreenQuad.Frame(Near, Reach);

    /// <param name="mirror">reflection of objects above the water, upside down; null to reflect only the sky</param>
    /// <param name="shore">true when the alpha of the picture holds the depth of the water near a shore</param>
    public void Draw(Sea sea, Air air, in Eye eye, SceneTextures textures, TerrainRenderer? terrain, DrawSurface surface, uint? mirror, bool shore)
    {
        WCtrl? wishes = sea.Get<WCtrl>();
        string parts = $"{(wishes is { hasShoreLine: false } ? "" : "SURF ")}{(wishes is { hasSpecular: false } ? "" : "GLITTER ")}";
        string flashing = air.Flash is null ? "" : "FLASH_NEAR";
        Textures.Levels(textures.Land, false);
        // before the shader is set, because Raylib replaces it here
        if (shore)
        {
            Rlgl.SetBlendFactorsSeparate(UnderCover, OverCover, One, Zero, Add, Add);
            Rlgl.SetBlendMode(BlendMode.CustomSeparate);
            Rlgl.EnableColorBlend();
        }
        Prepare(Get(parts + (mirror is null ? flashing : "MIRROR FLASH_NEAR")), sea, wishes, air, eye, textures, terrain, surface, mirror);
        middle.Draw();
        Rlgl.DisableColorBlend();
        if (mirror is null)
            Prepare(Get($"{parts}FAR {flashing}"), sea, wishes, air, eye, textures, terrain, surface, mirror);
        around.Draw();
        Textures.Levels(textures.Land, true);
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    static ShaderProgram Variant(AssetFolder assets, string parts) =>
        new(assets, "scene/sea.vert", "scene/sea.frag", parts.Split(' ', StringSplitOptions.RemoveEmptyEntries));

    ShaderProgram Get(string parts)
    {
        parts = parts.Trim();
        return variants.TryGetValue(parts, out ShaderProgram? made) ? made : variants[parts] = Variant(assets, parts);
    }

    static void Prepare(ShaderProgram shader, Sea sea, WCtrl? wishes, Air air, in Eye eye, SceneTextures textures, TerrainRenderer? terrain,
        DrawSurface surface, uint? mirror)
    {
        Rlgl.DisableBackfaceCulling();
        air.Send(shader, eye, textures.Haze);
        shader.Set("seaHeight", sea.Object.Position.Y);
        shader.Set("detail", 4, textures.Detail);
        shader.Set("waves", 0, textures.Waves);
        shader.Set("sky", 1, textures.Sky);
        shader.Set("land", 2, textures.Land);
        shader.Set("landArea", LandPass.Area(terrain));
        shader.Set("deepSea", air.Mood.DeepSea * air.Tint);
        shader.Set("shallowSea", air.Mood.ShallowSea * air.Tint);
        shader.Set("wind", air.Mood.Wind);
        shader.Set("size", wishes?.Size ?? WholeSea);
        shader.Set("glitterWay", wishes?.specularLight is { } lamp && lamp.Exists() ? -lamp.Forward : air.Mood.SunDirection);
        if (mirror is { } picture)
        {
            shader.Set("mirror", 3, picture);
            shader.Set("pixel", new Vector2(1f / surface.Width, 1f / surface.Height));
            // direction of up in the picture, also for a tilted camera
            shader.Set("upright", Vector2.Normalize(new Vector2(eye.Right.Y, eye.Up.Y + 1e-6f)) / new Vector2(eye.Aspect, 1f));
        }
    }
}

/// <summary>Draws the painted sky behind everything else.</summary>
sealed class SkyPass(AssetFolder assets)
{
    /// <summary>Height in metres up to which there is dust in the air.</summary>
    const float DustHeight = 1500f;

    /// <summary>Speed in radians per second at which a storm moves its dust around the camera.</summary>
    const float Carried = 0.012f;

    readonly ShaderProgram clear = new(assets, "scene/sky.vert", "scene/sky.frag"), hazy = new(assets, "scene/sky.vert", "scene/sky.frag", "HAZY");
    readonly GpuMesh screen = ScreenQuad.Upright();

    public void Draw(Sky sky, Air air, in Eye eye, SceneTextures textures)
    {
        float dust = sky.Mood.HazeDensity * MathF.Max(0f, sky.HazeScale - 1f) * DustHeight;
        ShaderProgram shader = sky.Buried || dust > 0f || air.White > 0f ? hazy : clear;
        Textures.Levels(textures.Sky, false);
        air.Send(shader, eye, textures.Haze);
        shader.Set("buried", sky.Buried ? 1f : 0f);
        shader.Set("dust", dust);
        shader.Set("gap", 1f - sky.HazeLeft);
        var (sin, cos) = MathF.SinCos(sky.Buried ? air.Time * Carried : 0f);
        shader.Set("carried", new Vector2(cos, sin));
        shader.Set("sky", 0, textures.Sky);
        shader.Set("tint", air.Tint * new Vector3(air.Blend.skyboxColor.R, air.Blend.skyboxColor.G, air.Blend.skyboxColor.B));
        shader.Set("right", eye.Right * eye.Slope * eye.Aspect);
        shader.Set("up", eye.Up * eye.Slope);
        shader.Set("forward", eye.Forward);
        screen.Draw();
        Textures.Levels(textures.Sky, true);
    }
}
