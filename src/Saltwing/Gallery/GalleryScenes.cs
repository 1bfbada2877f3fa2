using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Maps;

namespace Saltwing.Gallery;

/// <summary>Scenes to look at without playing.</summary>
static class GalleryScenes
{
    public static void Open(World world, string? name)
    {
        Mood mood = name == "dusk" ? Moods.Dusk : Moods.Day;
        var weather = new SceneObject("Weather");
        weather.Add(new Sky { Mood = mood });
        weather.Add(new Sea());
        weather.Add(new TerrainRenderer(LandShaper.Shape(Lands.Islands)));
        var eye = new SceneObject("Camera");
        eye.SetPose(new Vector3(-1.5f, 327.2f, -9025.5f), Space.Euler(6.6f, 1.7f, -2.9f));
        eye.Add(new Camera());
    }
}
