namespace Saltwing.Battle;

/// <summary>Runs a unit that has no pilot: reads the row of its kind and does what the kind does.</summary>
public interface IUnitControl
{
    /// <summary>From the ordered place to where the model stands.</summary>
    Vector3 modelOffset { get; }

    void Init(UnitCreateInfo order);
}

/// <summary>Makes ships, guns, buildings, scouts: one template and one <see cref="IUnitControl"/> for each kind.</summary>
/// <param name="template">for kinds whose rows look different</param>
public sealed class SiteFactory(UnitType type, Func<UnitCreateInfo, string>? template = null) : UnitFactory
{
    public override SceneObject? CreateUnit(UnitCreateInfo order)
    {
        SceneObject? site = Templates.Create(template?.Invoke(order) ?? BodyPaths.Unit + order.specificType, order.position, order.rotation);
        if (site?.Get<IUnitControl>() is { } control)
            site.Position = order.position + control.modelOffset;
        return site;
    }

    public override void SetupUnit(SceneObject unit, UnitCreateInfo order)
    {
        UnitWrap wrap = unit.Get<UnitWrap>()!;
        wrap.Init(type, order.specificType, order.camp, "", "", UnitsCreator.LocalUser, order.misTgtType, PlaneType.Fighter);
        if (wrap.unitAction is not { } action)
            return;
        unit.Get<IUnitControl>()?.Init(order);
        action.combatId = order.combatId;
        // what can never be locked is no target for anybody
        if (order.misTgtType != MisTgtType.cantLock)
            UnitsCreator.RegisterInCamp(unit, order.camp, wrap);
    }
}
