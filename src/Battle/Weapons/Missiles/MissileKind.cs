namespace Saltwing.Battle;

/// <summary>How the missiles of some damage types fly, smoke and burst. The record stands in the class of their flight, as a
/// static field named Kind.</summary>
public sealed record MissileKind(Func<MisBehaviorWrap, MisBehaviour> Flight, params MisDamageType[] Types)
{
    /// <summary>The pool of its smoke.</summary>
    public string Trail { get; init; } = FightConst.POOL_TORPEDO;

    /// <summary>Of the player's own.</summary>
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

/// <summary>What ended a missile's flight.</summary>
public enum MissileEnd { Unit, Flare, Ground, Water, Life }
