/*
 * Holds the groundwork shared by outdoor scenes. Build makes sky, sea, optional islands and a
 * fixed camera for scenes that add their own objects, while Fly shows a finished battle map from a
 * camera that glides forward. Put places models, and the two components at the end move or turn
 * whatever object they are added to.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.Effects;
using Saltwing.Game.Maps;

namespace Saltwing.Gallery;

/// <summary>Common setup of all outdoor scenes.</summary>
static class GalleryStage
{
    public static Camera Build(Mood mood, Vector3 eye, Vector3 target, bool land = true)
    {
        // A session that the caller has already started is kept; Fly, in contrast, always starts
        // one.
        if (!Session.Exists)
            _ = new GameSession(World.Current);
        var weather = new SceneObject("Weather");
        weather.Add(new Sky { Mood = mood });
        weather.Add(new Sea());
        weather.Add<WScreenReflection>();
        if (land)
            weather.Add(new TerrainRenderer(LandShaper.Shape(Lands.Islands)));
        var camera = new SceneObject("Camera");
        // Look needs a direction, so eye and target must not be the same point.
        camera.SetPose(eye, Space.Look(target - eye));
        return camera.Add(new Camera());
    }

    /// <summary>Flies over a battle map from the side where planes arrive.</summary>
    public static void Fly(BattleMap map, float height = 1300f)
    {
        _ = new GameSession(World.Current);
        TerrainScenes.Place(map);
        var camera = new SceneObject("Camera");
        camera.SetPose(new Vector3(0, height, -4200), Space.Euler(2f, -20f, 0f));
        camera.Add(new Camera());
        camera.Add(new Glide { Velocity = new Vector3(0, 0, 150) });
        if (map.Mood == Moods.Rain)
        {
            // The rain hangs on the camera, so it travels along and the flight never leaves it
            // behind.
            Weather.Rain().SetParent(camera, keepWorldPose: false);
            camera.World.View.Drops.Amount = 0.6f;
        }
    }

    /// <summary>
    /// Lets any model be placed in one call. Without angles it stays unturned, and size scales all
    /// three axes alike.
    /// </summary>
    public static SceneObject Put(this Model model, Vector3 place, Vector3 angles = default, float size = 1f)
    {
        SceneObject made = model.Place();
        made.SetPose(place, Space.Euler(angles));
        made.LocalScale = new Vector3(size);
        return made;
    }
}

/// <summary>Moves an object straight on.</summary>
sealed class Glide : Component
{
    public Vector3 Velocity { get; set; }

    /// <summary>
    /// Velocity is in units per second: 150 with a frame of 0.02 s moves the object by 3.
    /// </summary>
    protected override void OnUpdate() => Object.Position += Velocity * Clock.Delta;
}

/// <summary>Turns an object about the vertical axis, so that it can be seen from all sides.</summary>
sealed class Turntable : Component
{
    public float Speed { get; set; } = 20f;

    /// <summary>
    /// Scaled by the frame's time, so the turn takes equally long at any frame rate; a negative
    /// Speed turns the other way.
    /// </summary>
    protected override void OnUpdate() => Object.RotateAbout(Vector3.UnitY, Speed * Clock.Delta);
}
