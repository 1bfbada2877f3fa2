using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws the white trails that low flight leaves on the water, as flat ribbons that turn into foam.</summary>
sealed class WakePass
{
    const int Most = 400;

    /// <summary>Half the width at the start and its growth per second, in metres, and the lifetime in seconds.</summary>
    const float Start = 1.6f, Grows = 3.4f, Life = 9f;

    readonly ShaderProgram shader;
    readonly Spot[] corners = new Spot[Most * 2];
    readonly GpuMesh strip;

    public WakePass(AssetFolder assets)
    {
        shader = new ShaderProgram(assets, "scene/wake.vert", "scene/wake.frag");
        var indices = new ushort[(Most - 1) * 6];
        for (int i = 0; i < Most - 1; i++)
        {
            ReadOnlySpan<int> two = [0, 1, 3, 0, 3, 2];
            for (int n = 0; n < 6; n++)
                indices[i * 6 + n] = (ushort)(i * 2 + two[n]);
        }
        strip = new GpuMesh(corners, indices, changes: true);
    }

    public void Draw(List<WakePoint> wake, Sea sea, Air air, in Eye eye, SceneTextures textures)
    {
        double now = sea.World.Clock.Time;
        wake.RemoveAll(p => now - p.Time > Life);
        int count = Math.Min(wake.Count, Most), first = wake.Count - count;
        if (count < 2)
            return;
        for (int i = 0; i < count; i++)
        {
            WakePoint p = wake[first + i];
            float age = (float)(now - p.Time), wide = Start + Grows * age;
            // the end of a trail fades, because it would otherwise have a straight edge
            bool ends = i == count - 1 || wake[first + i + 1].Strength == 0f;
            float strength = ends ? 0f : p.Strength * MathF.Min(1f, age / 0.22f);
            corners[i * 2] = new Spot(p.Place - p.Across * wide, new Vector4(-1f, wide, strength, age / Life));
            corners[i * 2 + 1] = new Spot(p.Place + p.Across * wide, new Vector4(1f, wide, strength, age / Life));
        }
        strip.Update<Spot>(corners.AsSpan(0, count * 2));
        air.Send(shader, eye, textures.Haze);
        shader.Set("detail", 0, textures.Detail);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableDepthMask();
        strip.Draw(0, (count - 1) * 6);
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
    }
}
