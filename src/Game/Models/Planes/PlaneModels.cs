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
}
