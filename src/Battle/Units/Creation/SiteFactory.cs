namespace Saltwing.Battle;

/// <summary>Controls a unit without a pilot: reads the table row of the unit and runs its behaviour.</summary>
public interface IUnitControl
{
    /// <summary>Offset between the ordered place and the model.</summary>
    Vector3 modelOffset { get; }

    void Init(UnitCreateInfo order);
}

/// <summary>Creates ships, guns, buildings and scouts. Each kind has a template and an <see cref="IUnitControl"/>.</summary>
public sealed class SiteFactory : UnitFactory
{
    /// <summary>Metres by which ground units stand above the highest ground below them. If they stood lower, a slope would hide and protect them.</summary>
    public const float Foot = 1f;

    public override SceneObject? CreateUnit(UnitCreateInfo order)
    {
        UnitKind kind = UnitFactoryMgr.Find(order.specificType)!;
        string path = order.body ?? kind.Template?.Invoke(order.grade) ?? BodyPaths.Unit + order.specificType;
        if (Make(path, order) is not { } site)
            return null;
        if (site.Get<IUnitControl>() is { } control)
            site.Position = order.position + control.modelOffset;
        if (order.body is null && kind.Footing != Footing.Air)
            site.Position = site.Position with { Y = kind.Footing == Footing.Sea ? Ground.WaterLine : HighestBelow(site) + Foot };
        return site;
    }

    public override void SetupUnit(SceneObject unit, UnitCreateInfo order)
    {
        UnitWrap wrap = unit.Get<UnitWrap>()!;
        wrap.Init(UnitFactoryMgr.Find(order.specificType)!.Type, order.specificType, order.camp, "", "", UnitsCreator.LocalUser, order.misTgtType,
            PlaneType.Fighter);
        if (wrap.unitAction is not { } action)
            return;
        unit.Get<IUnitControl>()?.Init(order);
        action.combatId = order.combatId;
        // a unit that can never be locked is not listed as a target
        if (order.misTgtType != MisTgtType.cantLock)
            UnitsCreator.RegisterInCamp(unit, order.camp, wrap);
    }

    static float HighestBelow(SceneObject site)
    {
        Vector3 half = (site.Get<Collider>()?.Size ?? Vector3.Zero) / 2f;
        float highest = Ground.HeightAt(site.Position.X, site.Position.Z);
        for (int corner = 0; corner < 4; corner++)
        {
            Vector3 place = site.ToWorld(new Vector3((corner & 1) == 0 ? half.X : -half.X, 0f, (corner & 2) == 0 ? half.Z : -half.Z));
            highest = MathF.Max(highest, Ground.HeightAt(place.X, place.Z));
        }
        return highest;
    }
}
