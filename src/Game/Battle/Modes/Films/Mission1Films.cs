using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The three shots of the opening film of mission 1.</summary>
sealed class Mission1Films : IContent
{
    public void Register(Session session)
    {
        Templates.Register(ResPaths.Cutscene + "mission1-approach", Approach);
        Templates.Register(ResPaths.Cutscene + "mission1-patrol", Patrol);
        Templates.Register(ResPaths.Cutscene + "mission1-own", Own);
    }

    /// <summary>The player's plane flies low over the water, then climbs towards the islands.</summary>
    static SceneObject Approach()
    {
        var film = new SceneObject("Approach");
        OwnPlane(film, new FilmPath(
            [new(1010, 13, -7035), new(772, 13, -5956), new(592, 61, -4938), new(404, 326, -3905)], 6.5f) { Bank = 14f });
        Eye(film, new FilmPath([new(1000, 9, -7000), new(800, 14, -6000), new(640, 62, -5000), new(500, 320, -4000)], 6.5f)
        {
            LookFrom = new Vector3(-700, 120, -3600),
            LookTo = new Vector3(-1500, 240, -2000),
        });
        return film;
    }

    /// <summary>The patrol comes out of the haze and overtakes the camera.</summary>
    static SceneObject Patrol()
    {
        var film = new SceneObject("Patrol");
        SceneObject leader = film;
        for (int i = 0; i < 3; i++)
        {
            var side = new Vector3((i - 1) * 34f, i == 1 ? 4f : 0f, i == 1 ? 0f : 38f);
            SceneObject plane = Plane(film, "raven", new FilmPath(
                [new Vector3(1000, 930, 2300) + side, new Vector3(960, 925, 700) + side, new Vector3(920, 930, -900) + side], 6.5f) { Bank = 6f });
            leader = i == 1 ? plane : leader;
        }
        Eye(film, new FilmPath([new(1060, 922, 2150), new(1012, 921, 635), new(968, 938, -800)], 6.5f) { LookAt = leader });
        return film;
    }

    /// <summary>The player's plane from the front, from the side, then from behind.</summary>
    static SceneObject Own()
    {
        var film = new SceneObject("Own");
        SceneObject plane = OwnPlane(film, new FilmPath([new(0, 800, -3000), new(0, 802, -1800), new(0, 804, -600)], 11f));
        Eye(film, new FilmPath([new(17, 801, -2972), new(24, 805, -1803), new(0, 809, -630)], 11f) { LookAt = plane });
        return film;
    }

    /// <summary>Adds the camera. It must be added last, so that it looks at the planes after they have moved.</summary>
    static void Eye(SceneObject film, FilmPath camera)
    {
        var eye = new SceneObject("Eye", film);
        eye.Add(camera);
        film.Add(new MovieAnimationCom { cameraParent = eye });
    }

    /// <summary>Adds the plane in which the player is about to appear, in its paint.</summary>
    static SceneObject OwnPlane(SceneObject film, FilmPath way)
    {
        PlayerConfigure pilot = FightMgr.Inst!.Show!.Pilot();
        SceneObject plane = Plane(film, PlaneConfigureMgr.Instance.GetModelName(pilot.PlaneId), way);
        PlanePaint.Wear(plane, pilot.SkinId);
        return plane;
    }

    static SceneObject Plane(SceneObject film, string model, FilmPath way)
    {
        SceneObject plane = PlaneModels.Fly(PlaneModels.Get(model).Place());
        plane.SetParent(film, keepWorldPose: false);
        plane.Add(way);
        return plane;
    }
}
