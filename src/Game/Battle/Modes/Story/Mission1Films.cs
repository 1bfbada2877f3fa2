/*
 * Builds the opening shots of the first mission and registers a builder method for each under its
 * cutscene path. Film makes the root and a camera node that follows a path, and Plane hangs
 * aircraft with paths of their own under the same root. Within a shot, camera and planes get the
 * same second FilmPath argument, so change those together.
 */
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The three shots that open the first mission.</summary>
sealed class Mission1Films : IContent
{
    public void Register(GameSession session)
    {
        Templates.Register(ResPaths.Cutscene + "mission1-approach", Approach);
        Templates.Register(ResPaths.Cutscene + "mission1-patrol", Patrol);
        Templates.Register(ResPaths.Cutscene + "mission1-own", Own);
    }

    /// <summary>Low over the water, then up: the islands lie ahead.</summary>
    static SceneObject Approach()
    {
        SceneObject film = Film("Approach", new FilmPath(
            [new(-2600, 22, -5200), new(-2200, 34, -4300), new(-1700, 130, -3400), new(-1200, 420, -2600)], 6.5f)
        {
            LookFrom = new Vector3(-400, 160, 0),
            LookTo = new Vector3(600, 260, 1500),
        });
        return film;
    }

    /// <summary>The patrol comes out of the haze and passes close by.</summary>
    static SceneObject Patrol()
    {
        SceneObject film = Film("Patrol", new FilmPath([new(900, 905, 700), new(940, 912, 640)], 6.5f)
        {
            LookFrom = new Vector3(1000, 930, 1500),
            LookTo = new Vector3(760, 925, -200),
        });
        for (int i = 0; i < 3; i++)
        {
            // Makes a wedge flying toward lower Z: plane 1 leads at (0, 6, 0), while planes 0 and
            // 2 sit 46 to either side and 52 behind, at (-46, 0, 52) and (46, 0, 52).
            var side = new Vector3((i - 1) * 46f, i == 1 ? 6f : 0f, i == 1 ? 0f : 52f);
            Plane(film, "vulture", new FilmPath([new Vector3(1050, 935, 2300) + side, new Vector3(960, 925, 900) + side, new Vector3(800, 940, -900) + side], 6.5f) { Bank = 6f });
        }
        return film;
    }

    /// <summary>The player's plane from the side, then from behind.</summary>
    static SceneObject Own()
    {
        // Measured against the plane's own three points, the camera starts 28 to the side and 32
        // ahead, is 10 ahead in the middle and ends 32 behind. Moving one path means moving the
        // other.
        SceneObject film = Film("Own", new FilmPath([new(-28, 806, -2968), new(-12, 809, -1790), new(4, 809, -632)], 11f)
        {
            LookFrom = new Vector3(0, 802, -2950),
            LookTo = new Vector3(0, 802, -560),
        });
        Plane(film, "kestrel", new FilmPath([new(0, 800, -3000), new(0, 802, -1800), new(0, 804, -600)], 11f));
        return film;
    }

    static SceneObject Film(string name, FilmPath camera)
    {
        var film = new SceneObject(name);
        var eye = new SceneObject("Eye", film);
        eye.Add(camera);
        film.Add(new MovieAnimationCom { cameraParent = eye });
        return film;
    }

    static void Plane(SceneObject film, string model, FilmPath way)
    {
        SceneObject plane = PlaneModels.Fly(PlaneModels.Get(model).Place());
        // The pose counts from the film's root, as the camera's does, so both stay together
        // wherever the film is placed.
        plane.SetParent(film, keepWorldPose: false);
        plane.Add(way);
    }
}
