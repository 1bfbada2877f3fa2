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

    /// <summary>Distance in metres up to which a desert goes on beyond its edges, where the player cannot fly but sees the land. These pieces are mirror
    /// images, and fade into the haze.</summary>
    const float Beyond = 9000f;

    readonly Shaders clear = new(assets);
    Shaders? dusty;
    readonly List<(float Distance, Tile Tile)> seen = [];
    Ground? cut;
    Tile[] within = [], beyond = [];

    /// <summary>Area of the land's texture: x and z of its corner, and its side length.</summary>
    public static Vector3 Area(TerrainRenderer? terrain) =>
        terrain?.Surface is { } s ? new Vector3(s.Corner, s.Size) : new Vector3(0f, 0f, 1f);

    /// <returns>true when all pieces are ready</returns>
    public bool Prepare(Ground ground)
    {
        if (ground != cut)
            Cut(ground);
        bool ready = true;
        foreach (Tile tile in within)
            ready &= tile.Piece.IsReady();
        return ready;
    }

    /// <returns>true when a shore is near; the alpha of the picture then holds the depth of the water there</returns>
    public bool Draw(TerrainRenderer terrain, Air air, Camera camera, in Eye eye, SceneTextures textures)
    {
        if (cut is null || terrain.Land is not { } land)
            return false;
        seen.Clear();
        Find(within, camera, eye, float.MaxValue);
        // elsewhere the sea covers everything to the horizon
        if (terrain.World.View.Sea is null)
            Find(beyond, camera, eye, Beyond);
        seen.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        Rlgl.EnableBackfaceCulling();
        bool sea = land.Colours.WetShore < 1f, low = terrain.World.View.Quality == Quality.Low, shoreNear = false;
        Shaders shaders = terrain.World.View.Sky is { Buried: true } ? dusty ??= new Shaders(assets, "DUST") : clear;
        ShaderProgram? last = null;
        Vector4 folded = default;
        foreach (var (distance, (piece, fold)) in seen)
        {
            ShaderProgram wanted = distance > Plain ? shaders.Plain : low ? distance > Fine ? shaders.Plain : shaders.Grain
                : distance > Fine ? shaders.Coarse : sea && piece.HasShore ? shaders.Shore : shaders.Fine;
            shoreNear |= distance <= Fine && piece.HasShore;
            bool other = wanted != last;
            if (other)
                Prepare(last = wanted, terrain, land.Colours, air, eye, textures);
            if (other || fold != folded)
            {
                wanted.Set("fold", folded = fold);
                // a mirror image shows the other side of its faces
                Rlgl.SetCullFace(fold.X * fold.Y > 0f ? eye.HiddenFace : 1 - eye.HiddenFace);
            }
            piece.Mesh(LevelAt(distance))?.Draw();
        }
        Rlgl.SetCullFace(1);
        Rlgl.DisableBackfaceCulling();
        return shoreNear;
    }

    void Find(Tile[] tiles, Camera camera, in Eye eye, float farthest)
    {
        foreach (Tile tile in tiles)
        {
            float distance = Vector3.Distance(tile.Centre, eye.Position) - tile.Piece.Radius * 0.7f;
            if (distance < farthest && camera.Sees(tile.Centre, tile.Piece.Radius))
                seen.Add((distance, tile));
        }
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
        shader.Set("beyond", Beyond);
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
        foreach (Tile tile in within)
            tile.Piece.Unload();
        cut = ground;
        int[] steps = [.. levels.Select(l => l.Step)];
        int row = (ground.Points - 1) / Side;
        var all = new LandPiece[row * row];
        Parallel.For(0, all.Length, i => all[i] = new LandPiece(ground, i % row * Side, i / row * Side, Side, steps));
        within = [.. all.Where(static piece => piece.AboveWater).Select(static piece => new Tile(piece, new Vector4(1f, 1f, 0f, 0f)))];
        Vector2 low = ground.Corner, high = low + new Vector2(ground.Size);
        Vector2[] acrossX = [new(1f, 0f), new(-1f, 2f * low.X), new(-1f, 2f * high.X)];
        Vector2[] acrossZ = [new(1f, 0f), new(-1f, 2f * low.Y), new(-1f, 2f * high.Y)];
        beyond = [.. from x in acrossX
            from z in acrossZ
            where x.X < 0f || z.X < 0f
            from here in within
            let tile = here with { Fold = new Vector4(x.X, z.X, x.Y, z.Y) }
            let centre = new Vector2(tile.Centre.X, tile.Centre.Z)
            where Vector2.Clamp(centre, low - new Vector2(Beyond), high + new Vector2(Beyond)) == centre
            select tile];
    }

    /// <summary>A piece where it is, or a mirror image of it.</summary>
    /// <param name="Fold">factors for x and z, and what is added to them</param>
    readonly record struct Tile(LandPiece Piece, Vector4 Fold)
    {
        public Vector3 Centre => new(Piece.Centre.X * Fold.X + Fold.Z, Piece.Centre.Y, Piece.Centre.Z * Fold.Y + Fold.W);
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
