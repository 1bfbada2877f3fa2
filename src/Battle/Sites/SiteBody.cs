namespace Saltwing.Battle;

/// <summary>What can be hit of a unit on the ground or at sea, and the gun on it.</summary>
public static class SiteBody
{
    public static SceneObject Build(string name, Vector3 size, Vector3 centre, (Vector3 Turn, Vector3 Muzzle)? gun = null)
    {
        var site = new SceneObject(name) { Layer = FightConst.LAYER_UNIT };
        site.Add(new Collider { Size = size, Centre = centre });
        site.Add<BodyTrigger>();
        site.Add<UnitWrap>();
        site.Add<SiteControl>();
        if (gun is not var (turn, muzzle))
            return site;
        var mount = new SceneObject("Gun", site) { LocalPosition = turn };
        var barrel = new SceneObject("Barrel", mount);
        site.Add(new VirtualSight { mountTrans = mount, barrelTrans = barrel, muzzleTrans = new SceneObject("Muzzle", barrel) { LocalPosition = muzzle - turn } });
        return site;
    }
}
