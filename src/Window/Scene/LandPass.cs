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

    readonly ShaderProgram shader = new(assets, "scene/land.vert", "scene/land.frag");
    readonly List<(float Distance, LandPiece Piece)> seen = [];
    TerrainSurface? cut;
    LandPiece[] pieces = [];

    public static Vector3 Area(TerrainRenderer? terrain) =>
        terrain?.Surface is { } s ? new Vector3(s.Corner, s.Size) : new Vector3(0f, 0f, 1f);

    public void Draw(TerrainRenderer terrain, Air air, Camera camera, in Eye eye, SceneTextures textures)
    {
        if (terrain.Surface is not { } surface)
            return;
        if (surface != cut)
            Cut(surface);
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

    static int LevelAt(float distance)
    {
        int level = 0;
        while (distance >= Levels[level].Distance)
            level++;
        return level;
    }

    void Cut(TerrainSurface surface)
    {
        foreach (LandPiece piece in pieces)
            piece.Unload();
        cut = surface;
        var ground = new Ground(surface);
        var cutNow = new List<LandPiece>();
        for (int j = 0; j + Side < ground.Points; j += Side)
        {
            for (int i = 0; i + Side < ground.Points; i += Side)
            {
                var piece = new LandPiece(ground, i, j, Side, [.. Levels.Select(l => l.Step)]);
                if (piece.AboveWater)
                    cutNow.Add(piece);
            }
        }
        pieces = [.. cutNow];
    }
}
