using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The hangar behind the menus.</summary>
sealed class HangarScene : IContent
{
    /// <summary>Scale of the hall, because planes are larger here than the ones it was built for.</summary>
    const float HallSize = 2.1f;

    /// <summary>Seconds to wait for the plane's paint. After this the plane may be seen unpainted for a moment.</summary>
    const double LongestWait = 4;

    public void Register(Session session) => session.World.Scenes.Register(SceneNames.Hangar, Build);

    static IEnumerator<Wait> Build(Scene scene, Action<float> progress)
    {
        progress(0.1f);
        Task models = FirstModels.PrepareEquipped();
        World world = World.Current;
        double end = world.Clock.RealTime + LongestWait;
        for (float shown = 0.1f; !world.Repeatable && world.Clock.RealTime < end
            && !(models.IsCompleted && world.View.Painted >= 1f); shown += (0.95f - shown) * 0.02f)
        {
            progress(shown);
            yield return Wait.Frame;
        }
        HangarHall.Place().LocalScale = new Vector3(HallSize);
        PlaceCamera();
        var pedestal = new SceneObject("Pedestal");
        _ = new SceneObject("Mount", pedestal);
        SceneObject stand = ArmsStand.Place();
        stand.Active = false;
        new SceneObject("Showroom").Add(new HangerPlaneMgr { planePos = pedestal, missileframeObj = stand });
        progress(1f);
    }

    static void PlaceCamera()
    {
        var root = new SceneObject(HangerPlaneMgr.CameraRoot);
        root.Add<SlowDrift>();
        var eye = new SceneObject("Camera", new SceneObject("Rig", root));
        eye.Add(new Camera { FieldOfView = 38.5f, Near = 0.6f, Far = 400f });
        var glass = new SceneObject("Glass", eye);
        glass.Add<FrostedGlass>();
        eye.Add(new GlassCtrl { glassObj = glass });
    }
}
