namespace Saltwing.Battle;

/// <summary>Paths of the templates for bodies. The rules build the bodies; the game adds models and sounds.</summary>
public static class BodyPaths
{
    /// <summary>Followed by the name of a pool in <see cref="FightConst"/>.</summary>
    public const string PoolTemplate = "pools/";

    /// <summary>Units other than planes, followed by their kind.</summary>
    public const string Unit = "units/";

    public const string Building = "buildings/";

    public const string Ship = "ships/";

    /// <summary>Guns on ships.</summary>
    public const string Turret = "turrets/";
}
