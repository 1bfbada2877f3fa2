namespace Saltwing.Battle;

/// <summary>Runs a unit that has no pilot: reads the row of its kind and does what the kind does.</summary>
public interface IUnitControl
{
    /// <summary>From the ordered place to where the model stands.</summary>
    Vector3 modelOffset { get; }

    void Init(UnitCreateInfo order);
}

/// <summary>Makes ships, guns, buildings, scouts: one template and one <see cref="IUnitControl"/> for each kind.</summary>
public sealed class SiteFactory : UnitFactory
{
    /// <summary>Ground units stand so much above the highest ground below them: deeper, a slope would hide and cover them.</summary>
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
        // what can never be locked is no target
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
