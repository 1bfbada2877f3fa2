namespace Saltwing.Battle;

/// <summary>Where the bodies of a battle are found by name: what the rules build, and others dress.</summary>
public static class BodyPaths
{
    /// <summary>One template for each pool of <see cref="FightConst"/>.</summary>
    public const string PoolTemplate = "pools/";

    /// <summary>Units that are no planes, by their kind.</summary>
    public const string Unit = "units/";

    public const string Building = "buildings/";

    public const string Ship = "ships/";

    /// <summary>Guns that stand on ships.</summary>
    public const string Turret = "turrets/";
}
