namespace Saltwing.Battle;

/// <summary>What can be hit of a unit on the ground or at sea, and the gun on it.</summary>
public static class SiteBody
{
    public static SceneObject Build(string name, (Vector3 Size, Vector3 Centre)[] boxes, (Vector3 Turn, Vector3 Muzzle)? gun = null)
    {
        var site = new SceneObject(name) { Layer = FightConst.LAYER_UNIT };
        AddBoxes(site, boxes);
        site.Add<UnitWrap>();
        site.Add<SiteControl>();
        if (gun is not var (turn, muzzle))
            return site;
        var mount = new SceneObject("Gun", site) { LocalPosition = turn };
        var barrel = new SceneObject("Barrel", mount);
        site.Add(new VirtualSight { mountTrans = mount, barrelTrans = barrel, muzzleTrans = new SceneObject("Muzzle", barrel) { LocalPosition = muzzle - turn } });
        return site;
    }

    /// <summary>The hull of something huge: a part of its own, or one plane could ram it to pieces.</summary>
    public static void AddHull(SceneObject site, (Vector3 Size, Vector3 Centre)[] boxes) =>
        AddBoxes(new SceneObject("Hull", site) { Layer = FightConst.LAYER_UNIT }, boxes);

    static void AddBoxes(SceneObject body, (Vector3 Size, Vector3 Centre)[] boxes)
    {
        foreach (var (size, centre) in boxes)
            body.Add(new Collider { Size = size, Centre = centre });
        if (boxes.Length > 0)
            body.Add<BodyTrigger>();
    }
}
