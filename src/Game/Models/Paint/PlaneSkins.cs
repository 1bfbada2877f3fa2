using System.Collections.Concurrent;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>The paint of every plane, by the name of its model and the number of the skin.</summary>
public static class PlaneSkins
{
    const int Fine = 2;

    static readonly ConcurrentDictionary<(string, int), Skin> made = new();

    /// <summary>Plans and painter live in the same assembly: a new build may paint differently.</summary>
    static readonly string version = typeof(PlaneSkins).Module.ModuleVersionId.ToString();

    /// <summary>The last digits of a skin's id number the skins of its plane.</summary>
    public static int NumberOf(int skinId) => skinId % 100;

    /// <param name="number">1 is the one that the plane comes with</param>
    public static Skin Of(string plane, int number = 1) => made.GetOrAdd((plane, number), static key => New(key.Item1, key.Item2, Fine));

    /// <summary>For one look only: its megabytes are not kept.</summary>
    public static Skin New(string plane, int number, int fineness = 1)
    {
        PlanePlan plan = Fleet.Plans[plane];
        PaintScheme[] own = PaintSchemes.Of[plane];
        PaintScheme scheme = own[Math.Clamp(number - 1, 0, own.Length - 1)];
        return new Skin($"{plane}-{number}-{fineness}", version, () => Paint(fineness), fineness > 1 ? () => Paint(1) : null);

        Picture Paint(int fine) => new PlanePainter(plan, scheme, fine).Paint();
    }
}
