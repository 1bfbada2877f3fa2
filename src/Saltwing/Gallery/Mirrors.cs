using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Gallery;

/// <summary>A turning plane in front of a mirror. With --high, a board beside it shows the texture with the sea's reflections.</summary>
static class Mirrors
{
    public static void Build()
    {
        GalleryStage.Build(Moods.Day, new Vector3(0f, 12f, -42f), new Vector3(0f, 7f, 0f), land: false);
        PlaneModels.Get("kestrel").Put(new Vector3(0f, 7f, -4f)).Add<Turntable>();
        // the mirror reflects on its upper side
        SceneObject mirror = Board(new Vector3(15f, 9f, 6f), new Vector3(-90f, 20f, 0f));
        mirror.Add(new Mirror { m_TextureSize = 512 });
        SceneObject board = Board(new Vector3(-15f, 9f, 6f), new Vector3(-90f, -20f, 0f));
        if (board.World.View.Quality.Reflections)
            board.Add(new test(board.Get<MeshRenderer>()!.Material));
    }

    static SceneObject Board(Vector3 place, Vector3 angles)
    {
        var m = new MeshBuilder { Surface = new Surface(1f, 0.06f), Colour = new Vector3(0.97f) };
        m.Box(Vector3.Zero, new Vector3(9f, 0.1f, 7f));
        var board = new SceneObject("Board");
        board.SetPose(place, Space.Euler(angles));
        board.Add(new MeshRenderer(m.Build(), new Material()));
        return board;
    }
}
