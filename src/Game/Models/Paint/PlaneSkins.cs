using System.Collections.Concurrent;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Textures of all planes, by the model's name and the number of the skin.</summary>
public static class PlaneSkins
{
    const int Fine = 2;

    static readonly ConcurrentDictionary<(string, int), Skin> made = new();

    /// <summary>Version for the cache of textures. It changes with each build of this assembly, which may paint differently.</summary>
    static readonly string version = typeof(PlaneSkins).Module.ModuleVersionId.ToString();

    /// <summary>Number of a skin among those of its plane, which are the last two digits of its id.</summary>
    public static int NumberOf(int skinId) => skinId % 100;

    /// <param name="number">number of the skin; 1 for the default one</param>
    public static Skin Of(string plane, int number = 1) => made.GetOrAdd((plane, number), static key => New(key.Item1, key.Item2, Fine));

    /// <summary>Creates a texture that is not cached, for pictures that are drawn once, because it needs some megabytes.</summary>
    public static Skin New(string plane, int number, int fineness = 1)
    {
        PlanePlan plan = Fleet.Plans[plane];
        PaintScheme[] own = PaintSchemes.Of[plane];
        PaintScheme scheme = own[Math.Clamp(number - 1, 0, own.Length - 1)];
        return new Skin($"{plane}-{number}-{fineness}", version, () => Paint(fineness), fineness > 1 ? () => Paint(1) : null);

        Picture Paint(int fine) => new PlanePainter(plan, scheme, fine).Paint();
    }
}
