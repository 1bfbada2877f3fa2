using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Divides the buffer of specks into runs with the same shader and texture: smoke with single lights in between, many lights in a row,
/// clouds, and pictures.</summary>
sealed class SpeckRuns(AssetFolder assets)
{
    enum Kind { Smoke, Lights, Clouds, Picture }

    /// <summary>Number of lights in a row from which a run of their own pays off. Their shader needs a third of the time, but switching to it costs
    /// time too.</summary>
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

    /// <summary>Adds the next speck of the buffer.</summary>
    /// <param name="picture">texture, for a speck that shows a picture</param>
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
        // the lights before this one are still part of the previous run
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
