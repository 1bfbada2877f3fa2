using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The hangar behind the menus.</summary>
sealed class HangarScene : IContent
{
    /// <summary>The hall is built for planes of its own size; here they are larger.</summary>
    const float HallSize = 2.1f;

    /// <summary>Seconds after which the plane may stand unpainted for a moment.</summary>
    const double LongestWait = 4;

    public void Register(Session session) => session.World.Scenes.Register(SceneNames.Hangar, Build);

    static IEnumerator<Wait> Build(Scene scene, Action<float> progress)
    {
        progress(0.1f);
        Task models = Task.WhenAll(FirstModels.PrepareEquipped(), Task.Run(static () => Stand));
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
        SceneObject stand = Stand.Place();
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

    static Model Stand => Kit.Once("stand", () => Kit.Make("Stand", 1f, m =>
    {
        m.In(Finish.Rail);
        m.Post(new(0, 0.05f, 0), new(0, 0.2f, 0), 1.9f, 1.7f, 32);
        foreach (float side in (ReadOnlySpan<float>)[-1.6f, 1.6f])
            m.Post(new(side * 0.5f, 0.2f, side * 0.3f), new(side, 2.7f, side * 0.62f), 0.14f, 0.1f, 10);
    }));
}
