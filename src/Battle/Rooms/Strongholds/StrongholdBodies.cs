namespace Saltwing.Battle;

/// <summary>Strongholds and their weapons as the rules see them.</summary>
public sealed class StrongholdBodies : IContent
{
    /// <summary>What the player sees of a weapon.</summary>
    public const string Shape = "Shape";

    /// <summary>What turns with the weapons, and where they stand on a fort.</summary>
    public const string Turning = "Turning", Launchers = "Launchers", Guns = "Guns";

    public const int Places = 6;

    static readonly Vector3 fort = new(130f, 60f, 130f), depot = new(90f, 50f, 90f);

    /// <summary>Between the huts of a depot.</summary>
    static readonly Vector3 yard = new(-4f, 0f, 13f);

    public void Register(Session session)
    {
        Templates.Register(FightConst.PATH_STRONGHOLD_A, static () =>
        {
            SceneObject site = Site("Fort", fort);
            Ring(new SceneObject(Launchers, site), fort.X * 0.4f, 0f);
            Ring(new SceneObject(Guns, site), fort.X * 0.4f, 30f);
            return site;
        });
        Templates.Register(FightConst.PATH_STRONGHOLD_B, static () =>
        {
            SceneObject site = Site("Depot", depot);
            new SceneObject(Turning, site) { LocalPosition = yard }.Add(new FollowTargetRot { ignoreAngleX = true, ignoreAngleZ = true });
            return site;
        });
        Templates.Register(FightConst.PATH_STRONGHOLD_MISSILE, static () => Weapon(new StrongholdMissile()));
        Templates.Register(FightConst.PATH_STRONGHOLD_GUN, static () => Weapon(new StrongholdGun()));
    }

    static SceneObject Site(string name, Vector3 size) => UnitBody.Build(name, size, new Vector3(0f, size.Y / 2f, 0f));

    static void Ring(SceneObject group, float radius, float turn)
    {
        for (int i = 1; i <= Places; i++)
            new SceneObject(i.ToString(CultureInfo.InvariantCulture), group).LocalPosition =
                Space.Rotate(Space.Euler(0f, turn + 360f * i / Places, 0f), new Vector3(0f, 25f, radius));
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
