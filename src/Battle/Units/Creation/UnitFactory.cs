namespace Saltwing.Battle;

/// <summary>Makes units of one kind.</summary>
public abstract class UnitFactory
{
    /// <summary>Builds the object; nothing when something is missing for it.</summary>
    public abstract SceneObject? CreateUnit(UnitCreateInfo order);

    /// <summary>Makes the object a unit of the battle.</summary>
    public virtual void SetupUnit(SceneObject unit, UnitCreateInfo order) { }

    /// <summary>No two have the same name: a victim knows by it who has hit him.</summary>
    /// <param name="name">that of the body without it</param>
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
