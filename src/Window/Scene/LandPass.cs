using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws the land in square pieces, whose detail depends on the distance. Distant pieces only show the painted texture; the shader adds more
/// the nearer they are.</summary>
sealed class LandPass(AssetFolder assets)
{
    /// <summary>Cells along one side of a piece.</summary>
    const int Side = 64;

    /// <summary>Levels of detail: cells between two corners of the mesh, and the greatest distance for that level.</summary>
    static readonly (int Step, float Distance)[] levels = [(1, Fine), (2, Plain), (4, float.MaxValue)];

    /// <summary>Distances in metres up to which small stones and the movement of waves are visible, and from which only the painted texture is shown.</summary>
    const float Fine = 900f, Plain = 4500f;

    readonly Shaders clear = new(assets);
    Shaders? dusty;
    readonly List<(float Distance, LandPiece Piece)> seen = [];
    Ground? cut;
    LandPiece[] pieces = [];

    /// <summary>Area of the land's texture: x and z of its corner, and its side length.</summary>
    public static Vector3 Area(TerrainRenderer? terrain) =>
        terrain?.Surface is { } s ? new Vector3(s.Corner, s.Size) : new Vector3(0f, 0f, 1f);

    /// <returns>true when all pieces are ready</returns>
    public bool Prepare(Ground ground)
    {
        if (ground != cut)
            Cut(ground);
        bool ready = true;
        foreach (LandPiece piece in pieces)
            ready &= piece.IsReady();
        return ready;
    }

    /// <returns>true when a shore is near; the alpha of the picture then holds the depth of the water there</returns>
    public bool Draw(TerrainRenderer terrain, Air air, Camera camera, in Eye eye, SceneTextures textures)
    {
        if (cut is null || terrain.Land is not { } land)
            return false;
        seen.Clear();
        foreach (LandPiece piece in pieces)
        {
            if (camera.Sees(piece.Centre, piece.Radius))
                seen.Add((Vector3.Distance(piece.Centre, eye.Position) - piece.Radius * 0.7f, piece));
        }
        seen.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(eye.HiddenFace);
        bool sea = land.Colours.WetShore < 1f, low = terrain.World.View.Quality == Quality.Low, shoreNear = false;
        Shaders shaders = terrain.World.View.Sky is { Buried: true } ? dusty ??= new Shaders(assets, "DUST") : clear;
        ShaderProgram? last = null;
        foreach (var (distance, piece) in seen)
        {
            ShaderProgram wanted = distance > Plain ? shaders.Plain : low ? distance > Fine ? shaders.Plain : shaders.Grain
                : distance > Fine ? shaders.Coarse : sea && piece.HasShore ? shaders.Shore : shaders.Fine;
            shoreNear |= distance <= Fine && piece.HasShore;
            if (wanted != last)
                Prepare(last = wanted, terrain, land.Colours, air, eye, textures);
            piece.Mesh(LevelAt(distance))?.Draw();
        }
        Rlgl.SetCullFace(1);
        Rlgl.DisableBackfaceCulling();
        return shoreNear;
    }

    static void Prepare(ShaderProgram shader, TerrainRenderer terrain, LandColours colours, Air air, in Eye eye, SceneTextures textures)
    {
        air.Send(shader, eye, textures.Haze);
        shader.Set("land", 0, textures.Land);
        shader.Set("detail", 1, textures.Detail);
        shader.Set("waves", 2, textures.Waves);
        shader.Set("landArea", Area(terrain));
        shader.Set("tint", air.Tint);
        shader.Set("pixel", eye.Pixel);
        shader.Set("wetShore", colours.WetShore);
        shader.Set("seaHeight", terrain.World.View.Sea?.Object.Position.Y ?? 0f);
    }

    static int LevelAt(float distance)
    {
        int level = 0;
        while (distance >= levels[level].Distance)
            level++;
        return level;
    }

    void Cut(Ground ground)
    {
        foreach (LandPiece piece in pieces)
            piece.Unload();
        cut = ground;
        int[] steps = [.. levels.Select(l => l.Step)];
        int row = (ground.Points - 1) / Side;
        var all = new LandPiece[row * row];
        Parallel.For(0, all.Length, i => all[i] = new LandPiece(ground, i % row * Side, i / row * Side, Side, steps));
        pieces = [.. all.Where(static p => p.AboveWater)];
    }

    /// <summary>Shaders for the distances, from far to near. With low quality, Grain takes the place of those for near land.</summary>
    /// <param name="air">preprocessor names for the kind of air, such as dust</param>
    sealed class Shaders(AssetFolder assets, params string[] air)
    {
        public readonly ShaderProgram Plain = Variant(assets, air), Grain = Variant(assets, [.. air, "GRAIN"]), Coarse = Variant(assets, [.. air, "COARSE"]),
            Fine = Variant(assets, [.. air, "COARSE", "FINE"]), Shore = Variant(assets, [.. air, "COARSE", "FINE", "SHORE"]);

        static ShaderProgram Variant(AssetFolder assets, string[] defines) => new(assets, "scene/land.vert", "scene/land.frag", defines);
    }
}
