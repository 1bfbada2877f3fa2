using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Gallery;

/// <summary>Scenes to look at without playing.</summary>
static class GalleryScenes
{
    static readonly Vector3 Place = new(0, 0, -9000);

    public static void Open(World world, string? name)
    {
        Mood mood = name == "dusk" ? Moods.Dusk : Moods.Day;
        var weather = new SceneObject("Weather");
        weather.Add(new Sky { Mood = mood });
        weather.Add(new Sea());
        weather.Add(new TerrainRenderer(LandShaper.Shape(Lands.Islands)));
        var eye = new SceneObject("Camera");
        eye.SetPose(Place + new Vector3(-1.5f, 327.2f, -25.5f), Space.Euler(6.6f, 1.7f, -2.9f));
        eye.Add(new Camera());

        Put("kestrel", new(0, 320, 0), new(-4f, 2.9f, -17.2f));
        Put("raven", new(28.5f, 342.5f, 68), new(-35.5f, 5.7f, -31.5f));
        Put("raven", new(-64, 304, 84), new(-2.9f, 5.7f, -21.8f));
    }

    static SceneObject Put(string plane, Vector3 place, Vector3 angles)
    {
        SceneObject made = PlaneModels.Get(plane).Place();
        made.SetPose(Place + place, Space.Euler(angles));
        made.Find(PlaneParts.Wheels)!.Active = false;
        return made;
    }
}
