using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws the shadow of the player's plane on land and sea. A small mesh is laid over the ground where the shadow falls, and the plane's
/// shadow map is projected onto it.</summary>
sealed class GroundShadowPass
{
    const int Side = 12;

    /// <summary>Greatest height at which the shadow is visible, and least height of the sun. With a lower sun the shadow is out of sight.</summary>
    const float Highest = 420f, LowestSun = 0.07f;

    readonly ShaderProgram shader;
    readonly Vector3[] points = new Vector3[(Side + 1) * (Side + 1)];
    readonly GpuMesh cloth;

    public GroundShadowPass(AssetFolder assets)
    {
        shader = new ShaderProgram(assets, "scene/shadow.vert", "scene/shadow.frag");
        var indices = new List<ushort>();
        for (int j = 0; j < Side; j++)
        {
            for (int i = 0; i < Side; i++)
            {
                int a = j * (Side + 1) + i, c = a + Side + 1;
                indices.AddRange([(ushort)a, (ushort)c, (ushort)(c + 1), (ushort)a, (ushort)(c + 1), (ushort)(a + 1)]);
            }
        }
        cloth = new GpuMesh(points, [.. indices], changes: true);
    }

    public void Draw(ShadowPass shadows, View view, Air air, in Eye eye, SceneTextures textures)
    {
        Vector3 sun = air.Mood.SunDirection;
        float sea = view.Sea?.Object.Position.Y ?? -1e6f;
        float HeightAt(float x, float z) => MathF.Max(view.Terrain?.Surface?.HeightAt(x, z) ?? sea, sea);
        if (sun.Y < LowestSun)
            return;
        Vector3 foot = shadows.Centre;
        float way = 0f;
        for (int i = 0; i < 12; i++)
        {
            way += (foot.Y - HeightAt(foot.X, foot.Z)) / sun.Y * 0.8f;
            foot = shadows.Centre - sun * way;
        }
        float high = shadows.Centre.Y - foot.Y;
        if (high > Highest || high < 0f)
            return;
        // the size of the sun makes the edge softer with the distance of the shadow
        float soft = 0.06f + way * 0.0047f;
        Vector3 along = Vector3.Normalize(new Vector3(sun.X, 0f, sun.Z)), across = new(along.Z, 0f, -along.X);
        float wide = shadows.Radius + soft * 2f, deep = wide / sun.Y;
        for (int j = 0; j <= Side; j++)
        {
            for (int i = 0; i <= Side; i++)
            {
                Vector3 p = foot + across * ((i * 2f / Side - 1f) * wide) + along * ((j * 2f / Side - 1f) * deep);
                points[j * (Side + 1) + i] = p with { Y = HeightAt(p.X, p.Z) + 0.1f };
            }
        }
        cloth.Update<Vector3>(points);
        air.Send(shader, eye, textures.Haze);
        shadows.Send(shader);
        shader.Set("soft", new Vector2(soft) / (2f * shadows.Half));
        // weaker on water, which absorbs most of the light anyway
        shader.Set("strength", (foot.Y > sea + 0.5f ? 0.62f : 0.36f) * Noise.Step(Highest, Highest * 0.35f, high));
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableDepthMask();
        cloth.Draw();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
    }
}
