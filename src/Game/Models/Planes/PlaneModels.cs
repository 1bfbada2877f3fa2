using System.Collections.Concurrent;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>The models of all planes. Each is built once and shared.</summary>
public static class PlaneModels
{
    static readonly ConcurrentDictionary<string, Lazy<Model>> made = new();

    public static bool Knows(string name) => Fleet.Plans.ContainsKey(name);

    /// <summary>A plane that does not exist looks like the first one.</summary>
    public static Model Get(string name)
    {
        if (!Knows(name))
        {
            Log.ErrorOnce($"there is no plane {name}");
            name = Kestrel.Plan.Name;
        }
        return made.GetOrAdd(name, static n => new Lazy<Model>(() => PlaneBuilder.Build(Fleet.Plans[n], PlaneSkins.Of(n)))).Value;
    }

    /// <summary>Begins to build planes beside the game. A caller who needs one sooner waits only for that one.</summary>
    public static void Prepare(params IEnumerable<string> names)
    {
        foreach (string name in names)
            Task.Run(() => Get(name).Prepare());
    }

    /// <summary>On its wheels, engines off.</summary>
    public static SceneObject Park(SceneObject plane) => Set(plane, flying: false);

    /// <summary>Wheels in, engines burning.</summary>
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
