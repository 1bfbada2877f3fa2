/*
 * Builds the hangar scene when the component starts: the hall first, then a camera under a
 * drifting parent. The plane follows in a coroutine, so the hall can be seen while the model is
 * still being built. A repeatable world gets no plane.
 */
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Background of the first window: the dark hangar, and the player's plane as soon as it is painted.</summary>
sealed class FirstSight : Component
{
    const float PlaneSize = 0.86f;

    static readonly Vector3 eye = new(5.2f, 1.5f, 16.5f), target = new(0f, 1.9f, 0f);

    protected override void OnStarted()
    {
        HangarHall.Place(Object, passed: true);
        var root = new SceneObject("Eye", Object);
        root.Add<SlowDrift>();
        var camera = new SceneObject("Camera", root);
        camera.SetLocalPose(eye, Space.Look(target - eye));
        camera.Add(new Camera { FieldOfView = 38f, Near = 0.3f });
        if (!World.Repeatable)
            Run(ShowPlane(Settings.LastPlaneModel.Value));
    }

    IEnumerator<Wait> ShowPlane(string name)
    {
        yield return Wait.For(FirstModels.Build(name));
        SceneObject plane = PlaneModels.Park(PlaneModels.Get(name).Place(Object));
        // The height shrinks with the plane: a wheel height of 2 becomes 1.72 at scale 0.86.
        plane.LocalPosition = new Vector3(0, HangarHall.WheelHeight(name) * PlaneSize, 0);
        plane.LocalScale = new Vector3(PlaneSize);
    }
}
