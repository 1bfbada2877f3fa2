using System.Reflection;

namespace Saltwing.Battle;

/// <summary>All manoeuvres, each found in the class that flies it.</summary>
public static class SAMgr
{
    static readonly Dictionary<SAType, ManoeuvreKind> kinds = typeof(BaseSA).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(BaseSA)))
        .Select(static type => (ManoeuvreKind)type.GetField("Kind", BindingFlags.Public | BindingFlags.Static)!.GetValue(null)!)
        .ToDictionary(static kind => kind.Type);

    public static IReadOnlyCollection<ManoeuvreKind> All => kinds.Values;

    /// <summary>None for an empty place, and for what no plane can fly.</summary>
    public static ManoeuvreKind? Find(SAType type) => kinds.GetValueOrDefault(type);
}
