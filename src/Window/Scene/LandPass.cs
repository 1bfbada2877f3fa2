using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>The land in square pieces, each as fine as its distance asks for. Pieces are cut when they are first seen.</summary>
sealed class LandPass(AssetFolder assets)
{
    /// <summary>Cells to a side of one piece.</summary>
    const int Side = 64;

    /// <summary>Cells between two corners of the mesh, and up to which distance that is fine enough.</summary>
    static readonly (int Step, float Distance)[] Levels = [(1, 900f), (2, 4500f), (4, float.MaxValue)];

    readonly ShaderProgram today = new(assets, "today/land.vert", "today/land.frag");
    /// <summary>From plain to rich. The farthest pieces cost less than they did, which pays for the nearest.</summary>
    readonly ShaderProgram[] kinds = [Variant(assets), Variant(assets, "COARSE"), Variant(assets, "COARSE", "FINE"), Variant(assets, "COARSE", "FINE", "SHORE"), Variant(assets, "GRAIN")];

    /// <summary>Metres from which a piece is as it was painted, and up to which one sees small stones and the run of the waves.</summary>
    const float Plain = 4500f, Fine = 900f;

    readonly List<(float Distance, LandPiece Piece)> seen = [];
    readonly List<(float Distance, GroundPiece Piece)> seenNow = [];
    TerrainSurface? cut;
    LandPiece[] pieces = [];
    GroundPiece[] grounds = [];

    public static Vector3 Area(TerrainRenderer? terrain) =>
        terrain?.Surface is { } s ? new Vector3(s.Corner, s.Size) : new Vector3(0f, 0f, 1f);

    public void Draw(TerrainRenderer terrain, Air air, Camera camera, in Eye eye, SceneTextures textures)
    {
        if (terrain.Surface is not { } surface)
            return;
        if (surface != cut)
            Cut(surface, terrain.Colours);
        if (Study.Has("land"))
        {
            DrawNow(terrain, air, camera, eye, textures);
            return;
        }
        ShaderProgram shader = today;
        seen.Clear();
        foreach (LandPiece piece in pieces)
        {
            if (camera.Sees(piece.Centre, piece.Radius))
                seen.Add((Vector3.Distance(piece.Centre, eye.Position) - piece.Radius * 0.7f, piece));
        }
        seen.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));

        air.Send(shader, eye);
        shader.Set("land", 0, textures.Land);
        shader.Set("waves", 1, textures.Waves);
        shader.Set("landArea", Area(terrain));
        shader.Set("tint", air.Tint);
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(eye.HiddenFace);
        foreach (var (distance, piece) in seen)
            piece.Mesh(LevelAt(distance))?.Draw();
        Rlgl.SetCullFace(1);
        Rlgl.DisableBackfaceCulling();
    }

    void DrawNow(TerrainRenderer terrain, Air air, Camera camera, in Eye eye, SceneTextures textures)
    {
        bool low = terrain.World.View.Quality == Quality.Low;
        seenNow.Clear();
        foreach (GroundPiece piece in grounds)
        {
            if (camera.Sees(piece.Centre, piece.Radius))
                seenNow.Add((Vector3.Distance(piece.Centre, eye.Position) - piece.Radius * 0.7f, piece));
        }
        seenNow.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(eye.HiddenFace);
        int last = -1;
        foreach (var (distance, piece) in seenNow)
        {
            int kind = low ? distance > Fine ? 0 : 4 : distance > Plain ? 0 : distance > Fine ? 1 : piece.HasShore && terrain.Colours.WetShore < 1f ? 3 : 2;
            if (kind != last)
                Prepare(kinds[last = kind], terrain, air, eye, textures);
            piece.Mesh(LevelAt(distance))?.Draw();
        }
        Rlgl.SetCullFace(1);
        Rlgl.DisableBackfaceCulling();
    }

    static ShaderProgram Variant(AssetFolder assets, params string[] defines) => new(assets, "scene/land.vert", "scene/land.frag", defines);

    static void Prepare(ShaderProgram shader, TerrainRenderer terrain, Air air, in Eye eye, SceneTextures textures)
    {
        air.Send(shader, eye);
        shader.Set("land", 0, textures.Land);
        shader.Set("detail", 1, textures.Detail);
        shader.Set("landArea", Area(terrain));
        shader.Set("tint", air.Tint);
        shader.Set("pixel", eye.Pixel);
        shader.Set("wetShore", terrain.Colours.WetShore);
    }

    static int LevelAt(float distance)
    {
        int level = 0;
        while (distance >= Levels[level].Distance)
            level++;
        return level;
    }

    void Cut(TerrainSurface surface, LandColours colours)
    {
        foreach (LandPiece piece in pieces)
            piece.Unload();
        foreach (GroundPiece piece in grounds)
            piece.Unload();
        cut = surface;
        var now = new List<GroundPiece>();
        var ground = new Ground(surface);
        var cutNow = new List<LandPiece>();
        for (int j = 0; j + Side < ground.Points; j += Side)
        {
            for (int i = 0; i + Side < ground.Points; i += Side)
            {
                var piece = new LandPiece(ground, i, j, Side, [.. Levels.Select(l => l.Step)]);
                if (piece.AboveWater)
                    cutNow.Add(piece);
                var other = new GroundPiece(ground, colours, i, j, Side, [.. Levels.Select(l => l.Step)]);
                if (other.AboveWater)
                    now.Add(other);
            }
        }
        pieces = [.. cutNow];
        grounds = [.. now];
    }
}
