/*
 * Registers three films as templates, each with a factory that builds a film object and, as its
 * child, one plane with a FilmPath through three points.
 */
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The films of <see cref="VideoCom"/>: planes that fly through the picture. Coordinates are in logical pixels.</summary>
sealed class PanelFilms : IContent
{
    public const string Pass = "panel-pass", Climb = "panel-climb", Dive = "panel-dive";

    const float PlaneScale = 14f, Seconds = 6f;

    public void Register(Session session)
    {
        // The points run from start to end: here x goes from -480 through 0 to 480, while Dive
        // crosses the other way.
        Add(Pass, "kestrel", 30f, new(-480, -40, 0), new(0, 10, -60), new(480, 0, 0));
        Add(Climb, "swift", -20f, new(-440, -190, 200), new(-20, -40, 0), new(380, 260, -200));
        Add(Dive, "osprey", 45f, new(460, 230, 0), new(40, 20, 100), new(-480, -150, 0));
    }

    static void Add(string name, string model, float bank, params Vector3[] way) =>
        Templates.Register(ResPaths.Cutscene + name, () =>
        {
            var film = new SceneObject(name);
            SceneObject plane = PlaneModels.Fly(PlaneModels.Get(model).Place());
            // The plane keeps its local pose under the film, so it follows wherever the film is
            // placed.
            plane.SetParent(film, keepWorldPose: false);
            plane.LocalScale = new Vector3(PlaneScale);
            plane.Add(new FilmPath(way, Seconds) { Bank = bank });
            return film;
        });
}
