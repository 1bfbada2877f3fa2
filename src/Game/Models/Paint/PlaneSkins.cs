using System.Collections.Concurrent;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>The paint of every plane, by the name of its model and the number of the skin.</summary>
public static class PlaneSkins
{
    static readonly ConcurrentDictionary<(string, int), Skin> made = new();

    static readonly Dictionary<string, PaintScheme[]> schemes = new()
    {
        ["kestrel"] = [new()],
        ["raven"] =
        [
            new()
            {
                Light = new(0.22f, 0.23f, 0.255f), Middle = new(0.17f, 0.175f, 0.2f), Dark = new(0.11f, 0.11f, 0.13f),
                Accent = new(0.80f, 0.13f, 0.10f), Radome = new(0.10f, 0.10f, 0.11f), Pattern = 2f, Band = 0.6f,
            },
        ],
    };

    /// <param name="number">1 is the one that the plane comes with</param>
    public static Skin Of(string plane, int number = 1) => made.GetOrAdd((plane, number), static key =>
    {
        PlanePlan plan = Fleet.Plans[key.Item1];
        PaintScheme[] own = schemes[key.Item1];
        PaintScheme scheme = own[Math.Clamp(key.Item2 - 1, 0, own.Length - 1)];
        return new Skin($"{key.Item1}-{key.Item2}", () => new PlanePainter(plan, scheme).Paint());
    });
}
