namespace Saltwing.Battle;

/// <summary>Bodies of the units on the ground and at sea: their colliders and the gun on them.</summary>
public sealed class SiteBody : IContent
{
    public const string Hull = "Hull";

    /// <summary>Metres above the deck of a hull at which missiles aim.</summary>
    const float Above = 2f;

    public void Register(Session session)
    {
        foreach (UnitKind kind in UnitFactoryMgr.Ordered)
        {
            if (kind.Body is not null || kind.Size != Vector3.Zero)
                Templates.Register(BodyPaths.Unit + kind.Kind, kind.Body ?? (() => Build(kind.Kind.ToString(), [(kind.Size, kind.Centre)], kind.Gun)));
        }
    }

    public static SceneObject Build(string name, (Vector3 Size, Vector3 Centre)[] boxes, (Vector3 Turn, Vector3 Muzzle)? gun = null)
    {
        var site = new SceneObject(name) { Layer = FightConst.LAYER_UNIT };
        if (boxes.Length > 0)
            AddHitPoint(site, boxes[0].Centre);
        AddBoxes(site, boxes);
        site.Add<UnitWrap>();
        site.Add<UnitControl>();
        if (gun is not var (turn, muzzle))
            return site;
        var mount = new SceneObject("Gun", site) { LocalPosition = turn };
        var barrel = new SceneObject("Barrel", mount);
        site.Add(new VirtualSight
        {
            mountTrans = mount, barrelTrans = barrel, muzzleTrans = new SceneObject("Muzzle", barrel) { LocalPosition = muzzle - turn },
        });
        return site;
    }

    /// <summary>Adds the hull of a very large unit as a separate part. Otherwise a single plane could destroy the unit by ramming it.</summary>
    public static void AddHull(SceneObject site, (Vector3 Size, Vector3 Centre)[] boxes)
    {
        AddHitPoint(site, boxes[0].Centre + Vector3.UnitY * (boxes[0].Size.Y / 2f + Above));
        AddBoxes(new SceneObject(Hull, site) { Layer = FightConst.LAYER_UNIT }, boxes);
    }

    /// <summary>Adds the point that missiles aim at. If they aimed at the foot of a unit, they would hit the ground in front of it.</summary>
    static void AddHitPoint(SceneObject site, Vector3 place) => new SceneObject(PlaneParts.HitPoint, site).LocalPosition = place;

    static void AddBoxes(SceneObject body, (Vector3 Size, Vector3 Centre)[] boxes)
    {
        foreach (var (size, centre) in boxes)
            body.Add(new Collider { Size = size, Centre = centre });
        if (boxes.Length > 0)
            body.Add<BodyTrigger>();
    }
}
