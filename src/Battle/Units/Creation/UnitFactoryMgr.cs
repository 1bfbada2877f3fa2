namespace Saltwing.Battle;

/// <summary>All kinds of units, collected from the classes that drive them.</summary>
public static class UnitFactoryMgr
{
    static readonly Dictionary<(UnitType, UnitSpecificType), (UnitKind Kind, Type Behaviour)> kinds =
        Kinds.Below<UnitKind>(typeof(UnitBehaviour)).ToDictionary(static found => (found.Kind.Type, found.Kind.Kind));

    /// <summary>Kinds of units that missions can order: all except the planes of players.</summary>
    static readonly Dictionary<UnitSpecificType, UnitKind> ordered = kinds.Values.Select(static k => k.Kind)
        .Where(static kind => kind.Type is not (UnitType.PlayerPlane or UnitType.RemotePlayerPlane)).ToDictionary(static kind => kind.Kind);

    static readonly UnitFactory usual = new SiteFactory();

    public static IEnumerable<UnitKind> Ordered => ordered.Values;

    public static UnitKind? Find(UnitSpecificType kind) => ordered.GetValueOrDefault(kind);

    public static UnitFactory? GetFactory(UnitSpecificType kind) => Find(kind) is { } found ? found.Factory ?? usual : null;

    public static UnitKind? Find(UnitType type, UnitSpecificType specific) =>
        kinds.TryGetValue((type, specific), out var found) ? found.Kind : null;

    /// <summary>Adds the behaviour of a kind to an object.</summary>
    public static UnitBehaviour Drive(SceneObject unit, UnitKind kind) =>
        unit.Get<UnitBehaviour>() ?? unit.Add((UnitBehaviour)Activator.CreateInstance(kinds[(kind.Type, kind.Kind)].Behaviour)!);
}
