using System.Collections.Concurrent;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>The paint of every plane, by the name of its model and the number of the skin.</summary>
public static class PlaneSkins
{
    static readonly ConcurrentDictionary<(string, int), Skin> made = new();

    /// <param name="number">1 is the one that the plane comes with</param>
    public static Skin Of(string plane, int number = 1) => made.GetOrAdd((plane, number), static key =>
    {
        PlanePlan plan = Fleet.Plans[key.Item1];
        PaintScheme[] own = PaintSchemes.Of[key.Item1];
        PaintScheme scheme = own[Math.Clamp(key.Item2 - 1, 0, own.Length - 1)];
        return new Skin($"{key.Item1}-{key.Item2}", () => new PlanePainter(plan, scheme).Paint());
    });
}
