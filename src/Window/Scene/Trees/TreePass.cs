using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws trees and bushes as flat pictures that face the camera. Groves are built before the camera is near. Trees have the colour of the
/// painted land below them, so their light matches and they blend into it in the distance.</summary>
sealed class TreePass(AssetFolder assets)
{
    /// <summary>Distances in metres up to which single trees and groups are drawn.</summary>
    static readonly Vector2 usualReach = new(280f, 1050f), farReach = new(800f, 2600f);

    /// <summary>Distance in metres up to which the ground below a tree is visible. The shader fades the shadow there out before that.</summary>
    const float Near = 120f;

    /// <summary>Number of frames after which a grove that is not near is removed.</summary>
    const int Patience = 1200;

    /// <summary>Least height of the sun for shadows. With a lower sun they are too long to be recognised.</summary>
    const float LowestSun = 0.05f;

    readonly ShaderProgram shader = new(assets, "scene/tree.vert", "scene/tree.frag"),
        shade = new(assets, "scene/tree.vert", "scene/treeshadow.frag", "GROUND"),
        foot = new(assets, "scene/tree.vert", "scene/treeshadow.frag", "FOOT");
    readonly Dictionary<GrovePlace, Grove> groves = [];
    readonly List<(float Distance, Grove Grove)> seen = [];
    Ground? planted;
    int picture;

    readonly record struct GrovePlace(int Column, int Row, bool Groups);

    public void Draw(Ground ground, TerrainRenderer terrain, Air air, Camera camera, in Eye eye, SceneTextures textures, Quality quality)
    {
        Forget(ground);
        Vector2 reach = quality.Reflections ? farReach : usualReach;
        seen.Clear();
        Collect(ground, camera, eye.Position, groups: false, 0f, reach.X);
        int single = seen.Count;
        Collect(ground, camera, eye.Position, groups: true, reach.X, reach.Y);
        if (seen.Count == 0)
            return;
        Prepare(shader, terrain, air, eye, textures);
        LandColours colours = ground.Land.Colours;
        Vector3 wood = colours.LightWood + colours.DarkWood;
        shader.Set("leaf", wood / Vector3.Dot(wood, new Vector3(0.3f, 0.59f, 0.11f)));
        shader.Set("leafy", colours.Woods > 0f ? 0.75f : 0.2f);
        shader.Set("eyeRight", eye.Right);
        for (int i = 0; i < seen.Count; i++)
        {
            if (i == 0 || i == single)
                shader.Set("reach", i < single ? new Vector2(0f, reach.X) : reach);
            seen[i].Grove.Draw(eye.Forward);
        }
        seen.RemoveRange(single, seen.Count - single);
    }

    /// <summary>Draws shadows on the land: those of trees that stand alone, and the shade below near ones.</summary>
    public void DrawShadows(TerrainRenderer terrain, Air air, in Eye eye, SceneTextures textures, Quality quality)
    {
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableDepthMask();
        var reach = new Vector2(0f, (quality.Reflections ? farReach : usualReach).X);
        if (air.Mood.SunDirection.Y >= LowestSun && seen.Exists(static s => s.Grove.HasLone))
        {
            Prepare(shade, terrain, air, eye, textures);
            shade.Set("reach", reach);
            foreach (var (_, grove) in seen)
            {
                if (grove.HasLone)
                    grove.DrawLone();
            }
        }
        if (seen.Exists(IsNear))
        {
            Prepare(foot, terrain, air, eye, textures);
            foot.Set("reach", reach);
            foreach (var place in seen)
            {
                if (IsNear(place))
                    place.Grove.Draw(eye.Forward);
            }
        }
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
    }

    static bool IsNear((float Distance, Grove Grove) place) => place.Distance - place.Grove.Radius < Near;

    static void Prepare(ShaderProgram shader, TerrainRenderer terrain, Air air, in Eye eye, SceneTextures textures)
    {
        air.Send(shader, eye, textures.Haze);
        shader.Set("land", 0, textures.Land);
        shader.Set("trees", 1, textures.Trees);
        shader.Set("waves", 2, textures.Waves);
        shader.Set("landArea", LandPass.Area(terrain));
        shader.Set("tint", air.Tint);
    }

    void Forget(Ground ground)
    {
        picture++;
        if (ground == planted && picture % Patience != 0)
            return;
        foreach (var (place, grove) in groves.Where(g => ground != planted || picture - g.Value.LastNear > Patience).ToList())
        {
            grove.Unload();
            groves.Remove(place);
        }
        planted = ground;
    }

    void Collect(Ground ground, Camera camera, Vector3 eye, bool groups, float from, float to)
    {
        int first = seen.Count;
        // one more square than visible, so that it is built in time
        int left = Square(eye.X - to) - 1, right = Square(eye.X + to) + 1, low = Square(eye.Z - to) - 1, high = Square(eye.Z + to) + 1;
        for (int j = low; j <= high; j++)
        {
            for (int i = left; i <= right; i++)
            {
                if (!groves.TryGetValue(new(i, j, groups), out Grove? grove))
                    groves[new(i, j, groups)] = grove = new Grove(ground, i, j, groups);
                grove.LastNear = picture;
                if (!grove.IsReady() || !camera.Sees(grove.Centre, grove.Radius))
                    continue;
                float distance = Vector3.Distance(grove.Centre, eye);
                if (distance - grove.Radius < to && distance + grove.Radius > from)
                    seen.Add((distance, grove));
            }
        }
        CollectionsMarshal.AsSpan(seen)[first..].Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    static int Square(float metres) => (int)MathF.Floor(metres / Grove.Side);
}
