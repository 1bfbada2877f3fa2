namespace Saltwing.Battle;

/// <summary>All manoeuvres, each found in the class that flies it.</summary>
public static class SAMgr
{
    static readonly Dictionary<SAType, ManoeuvreKind> kinds =
        Kinds.Below<ManoeuvreKind>(typeof(BaseSA)).ToDictionary(static found => found.Kind.Type, static found => found.Kind);

    public static IReadOnlyCollection<ManoeuvreKind> All => kinds.Values;

    /// <summary>None for an empty place, and for what no plane can fly.</summary>
    public static ManoeuvreKind? Find(SAType type) => kinds.GetValueOrDefault(type);
}
