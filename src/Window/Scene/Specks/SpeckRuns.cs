using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>The buffer of specks is cut into runs that one shader draws with one texture: smoke with the lights between it, many
/// lights on end, clouds, pictures.</summary>
sealed class SpeckRuns(AssetFolder assets)
{
    enum Kind { Smoke, Lights, Clouds, Picture }

    /// <summary>Lights alone cost a third, but changing the shader is worth it only for so many of them.</summary>
    const int EnoughLights = 24;

    readonly ShaderProgram smoke = new(assets, "scene/speck.vert", "scene/speck.frag"), lights = new(assets, "scene/speck.vert", "scene/speck.frag", "LIGHTS"),
        clouds = new(assets, "scene/cloud.vert", "scene/cloud.frag"), pictures = new(assets, "scene/speck.vert", "scene/picture.frag");
    readonly List<(int First, Kind Kind, uint Picture)> runs = [];
    int count, lit;

    public void Clear()
    {
        runs.Clear();
        count = lit = 0;
    }

    /// <summary>The next speck in the buffer.</summary>
    /// <param name="picture">texture of a picture in the air</param>
    public void Add(SpeckShape shape, uint picture)
    {
        bool light = shape is SpeckShape.Glow or SpeckShape.Streak or SpeckShape.Ribbon;
        Kind kind = shape switch { SpeckShape.Cloud => Kind.Clouds, SpeckShape.Picture => Kind.Picture, _ => Kind.Smoke };
        (int First, Kind Kind, uint Picture) last = runs.Count == 0 ? (0, Kind.Picture, uint.MaxValue) : runs[^1];
        if (!(light && last.Kind == Kind.Lights) && (last.Kind != kind || last.Picture != picture))
            runs.Add((count, kind, picture));
        count++;
        lit = light ? lit + 1 : 0;
        if (lit != EnoughLights || runs[^1].Kind == Kind.Lights)
            return;
        // those before them have their run already
        int first = count - EnoughLights;
        if (runs[^1].First == first)
            runs.RemoveAt(runs.Count - 1);
        runs.Add((first, Kind.Lights, 0));
    }

    public void Draw(GpuMesh buffer, Air air, in Eye eye, SceneTextures textures, float sea)
    {
        for (int i = 0; i < runs.Count; i++)
        {
            var (first, kind, picture) = runs[i];
            int end = i + 1 < runs.Count ? runs[i + 1].First : count;
            ShaderProgram shader = kind switch { Kind.Smoke => smoke, Kind.Lights => lights, Kind.Clouds => clouds, _ => pictures };
            air.Send(shader, eye, textures.Haze);
            shader.Set("picture", 0, kind switch { Kind.Clouds => textures.Puffs, Kind.Picture => picture, _ => textures.Smoke });
            if (kind == Kind.Clouds)
                shader.Set("sky", 1, textures.Sky);
            shader.Set("seaHeight", sea);
            shader.Set("cloudShade", air.Mood.CloudShade * air.Tint);
            buffer.Draw(first * 6, (end - first) * 6);
        }
    }
}
