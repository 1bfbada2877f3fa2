using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws a closed layer of cloud from above, up to the horizon, in place of land and sea.</summary>
sealed class CloudFloorPass(AssetFolder assets)
{
    const float Reach = 70000f;

    readonly Lazy<ShaderProgram> shader = new(() => new ShaderProgram(assets, "scene/sea.vert", "scene/cloudfloor.frag"));
    readonly GpuMesh face = ScreenQuad.Flat(Reach);

    public void Draw(Overcast layer, Air air, in Eye eye, SceneTextures textures)
    {
        air.Send(shader.Value, eye, textures.Haze);
        shader.Value.Set("seaHeight", layer.High);
        shader.Value.Set("detail", 0, textures.Detail);
        shader.Value.Set("cloudShade", air.Mood.CloudShade * air.Tint);
        face.Draw();
    }
}
