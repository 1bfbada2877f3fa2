namespace Saltwing.Battle;

/// <summary>All manoeuvres, collected from the classes that fly them.</summary>
public static class SAMgr
{
    static readonly Dictionary<SAType, ManoeuvreKind> kinds =
        Kinds.Below<ManoeuvreKind>(typeof(BaseSA)).ToDictionary(static found => found.Kind.Type, static found => found.Kind);

    public static IReadOnlyCollection<ManoeuvreKind> All => kinds.Values;

    /// <summary>The kind of a manoeuvre, or null for an empty slot and for a type that no class flies.</summary>
    public static ManoeuvreKind? Find(SAType type) => kinds.GetValueOrDefault(type);
}
