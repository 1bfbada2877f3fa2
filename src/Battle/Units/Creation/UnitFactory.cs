namespace Saltwing.Battle;

/// <summary>Creates units of one kind.</summary>
public abstract class UnitFactory
{
    /// <summary>Builds the object, or returns null if something is missing for it.</summary>
    public abstract SceneObject? CreateUnit(UnitCreateInfo order);

    /// <summary>Makes the object a unit of the battle.</summary>
    public virtual void SetupUnit(SceneObject unit, UnitCreateInfo order) { }

    /// <summary>Builds an object with a unique name, by which a unit knows who has hit it.</summary>
    /// <param name="name">name without the number that makes it unique; by default that of the body</param>
    protected static SceneObject? Make(string body, UnitCreateInfo order, string? name = null)
    {
        SceneObject? made = Templates.Create(body, order.position, order.rotation);
        if (made is not null)
            made.Name = $"{name ?? made.Name}_{made.Id}";
        return made;
    }

    public void ChangeUnitCamp(SceneObject unit, Camps to)
    {
        UnitWrap wrap = unit.Get<UnitWrap>()!;
        FightUnitsInfo.Instance.Forget(wrap);
        wrap.unitAction.ChangeCamp(to);
        UnitsCreator.RegisterInCamp(unit, to, wrap);
    }
}
