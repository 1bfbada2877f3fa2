using System.Collections.Concurrent;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Models of all planes. Each is built once and shared.</summary>
public static class PlaneModels
{
    static readonly ConcurrentDictionary<string, Lazy<Model>> made = new();

    public static bool Knows(string name) => Fleet.Plans.ContainsKey(name);

    /// <summary>Returns the model of a plane. For an unknown name it logs an error and returns the first plane.</summary>
    public static Model Get(string name)
    {
        if (!Knows(name))
        {
            Log.ErrorOnce($"there is no plane {name}");
            name = Kestrel.Plan.Name;
        }
        return made.GetOrAdd(name, static n => new Lazy<Model>(() => PlaneBuilder.Build(Fleet.Plans[n], PlaneSkins.Of(n)))).Value;
    }

    /// <summary>Starts to build planes in the background. A caller that needs one earlier waits only for that one.</summary>
    public static void Prepare(params IEnumerable<string> names)
    {
        foreach (string name in names)
            Task.Run(() => Get(name).Prepare());
    }

    /// <summary>Shows a plane on the ground: wheels out, engines off.</summary>
    public static SceneObject Park(SceneObject plane) => Set(plane, flying: false);

    /// <summary>Shows a plane in flight: wheels in, engines on.</summary>
    public static SceneObject Fly(SceneObject plane) => Set(plane, flying: true);

    static SceneObject Set(SceneObject plane, bool flying)
    {
        PlaneWheel.ShowWheels(plane, !flying);
        var flames = new List<Flame>();
        plane.Collect(flames);
        foreach (Flame flame in flames)
            flame.Enabled = flying;
        return plane;
    }
}
