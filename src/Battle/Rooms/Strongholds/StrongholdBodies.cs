namespace Saltwing.Battle;

/// <summary>Bodies of strongholds and their weapons, as the rules need them.</summary>
public sealed class StrongholdBodies : IContent
{
    /// <summary>Name of the node that carries the visible model of a weapon.</summary>
    public const string Shape = "Shape";

    /// <summary>Names of the node that turns with the weapons, and of the nodes that hold their places on a fort.</summary>
    public const string Turning = "Turning", Launchers = "Launchers", Guns = "Guns";

    public const int Places = 6;

    /// <summary>Distance from the middle of a fort to its weapons, and height of the walls there.</summary>
    const float Rampart = 34f, RampartHeight = 10.4f;

    /// <summary>Degrees between two places of one kind, and between the launchers and the guns. A fort seldom has more than two weapons of each kind,
    /// so that they cover all sides.</summary>
    const float Apart = 150f, GunsTurned = 75f;

    static readonly (Vector3, Vector3)[] depot = [(new(46f, 14f, 46f), new(0f, 6f, 0f))];

    /// <summary>Place between the huts of a depot.</summary>
    static readonly Vector3 yard = new(-4f, 0f, 13f);

    public void Register(Session session)
    {
        Templates.Register(FightConst.PATH_STRONGHOLD_A, static () =>
        {
            SceneObject site = UnitBody.Build("Fort", StrongholdUnitAction.Walls);
            Ring(new SceneObject(Launchers, site), 0f);
            Ring(new SceneObject(Guns, site), GunsTurned);
            return site;
        });
        Templates.Register(FightConst.PATH_STRONGHOLD_B, static () =>
        {
            SceneObject site = UnitBody.Build("Depot", depot);
            new SceneObject(Turning, site) { LocalPosition = yard }.Add(new FollowTargetRot { ignoreAngleX = true, ignoreAngleZ = true });
            return site;
        });
        Templates.Register(FightConst.PATH_STRONGHOLD_MISSILE, static () => Weapon(new StrongholdMissile()));
        Templates.Register(FightConst.PATH_STRONGHOLD_GUN, static () => Weapon(new StrongholdGun()));
    }

    static void Ring(SceneObject group, float turn)
    {
        for (int i = 1; i <= Places; i++)
            new SceneObject(i.ToString(CultureInfo.InvariantCulture), group).LocalPosition =
                Space.Rotate(Space.Euler(0f, turn + Apart * i, 0f), new Vector3(0f, RampartHeight, Rampart));
    }

    static SceneObject Weapon(StrongholdWeapon weapon)
    {
        var site = new SceneObject("Weapon");
        var barrel = new SceneObject("Barrel", site) { LocalPosition = new Vector3(0f, 6f, 0f) };
        site.Add(new VirtualSight { barrelTrans = barrel, muzzleTrans = new SceneObject("Muzzle", barrel) { LocalPosition = new Vector3(0f, 0f, 12f) } });
        _ = new SceneObject(Shape, site);
        site.Add(weapon);
        return site;
    }
}
