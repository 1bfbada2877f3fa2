using System.Collections.Concurrent;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>The models of all planes. Each is built once and shared.</summary>
public static class PlaneModels
{
    static readonly ConcurrentDictionary<string, Lazy<Model>> made = new();

    public static bool Knows(string name) => Fleet.Plans.ContainsKey(name);

    public static Model Get(string name) =>
        made.GetOrAdd(name, n => new Lazy<Model>(() => PlaneBuilder.Build(Fleet.Plans[n], PlaneSkins.Of(n)))).Value;

    /// <summary>Builds and paints planes beside the game, so that nobody waits when they appear.</summary>
    public static Task Prepare(params IEnumerable<string> names) => Task.WhenAll(names.Where(Knows).Distinct().Select(name => Task.Run(() =>
    {
        Task painting = PlaneSkins.Of(name).Picture;
        Get(name);
        return painting;
    })));

    /// <summary>On its wheels, engines off.</summary>
    public static SceneObject Park(SceneObject plane) => Set(plane, flying: false);

    /// <summary>Wheels in, engines burning.</summary>
    public static SceneObject Fly(SceneObject plane) => Set(plane, flying: true);

    /// <summary>Gives a plane another paint.</summary>
    public static void Paint(SceneObject plane, Skin skin)
    {
        var parts = new List<MeshRenderer>();
        plane.Collect(parts);
        foreach (MeshRenderer part in parts)
        {
            if (part.Material.Skin is not null)
                (part.Material.Skin, part.Material.Name) = (skin, skin.Name);
        }
    }

    static SceneObject Set(SceneObject plane, bool flying)
    {
        if (plane.FindDeep(PlaneParts.Wheels) is { } wheels)
            wheels.Active = !flying;
        var flames = new List<Flame>();
        plane.Collect(flames);
        foreach (Flame flame in flames)
            flame.Enabled = flying;
        return plane;
    }
}
