namespace Saltwing.Battle;

/// <summary>Flight, smoke and explosion of the missiles of some damage types. Each flight class declares its own in a static field named Kind.</summary>
public sealed record MissileKind(Func<MisBehaviorWrap, MisBehaviour> Flight, params MisDamageType[] Types)
{
    /// <summary>Name of the pool for the smoke trail.</summary>
    public string Trail { get; init; } = FightConst.POOL_TORPEDO;

    /// <summary>Sound of a launch by the player's plane.</summary>
    public string LaunchSound { get; init; } = SoundKey.MissileLaunchOwn;

    public Action<BurstMgr, Vector3> Burst { get; init; } = static (bursts, at) => bursts.M_E_Long(at);
}

public static class MissileKinds
{
    static readonly Dictionary<MisDamageType, MissileKind> kinds = Kinds.Below<MissileKind>(typeof(MisBehaviour))
        .SelectMany(static found => found.Kind.Types, static (found, type) => (type, found.Kind)).ToDictionary();

    public static IEnumerable<MissileKind> All => kinds.Values.Distinct();

    public static MissileKind Of(MisDamageType type) => kinds[type];
}

/// <summary>Reasons for the end of a missile's flight.</summary>
public enum MissileEnd { Unit, Flare, Ground, Water, Life }
