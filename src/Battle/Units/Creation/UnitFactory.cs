namespace Saltwing.Battle;

/// <summary>Makes units of one kind.</summary>
public abstract class UnitFactory
{
    /// <summary>Builds the object; nothing when something is missing for it.</summary>
    public abstract SceneObject? CreateUnit(UnitCreateInfo order);

    /// <summary>Makes the object a unit of the battle.</summary>
    public virtual void SetupUnit(SceneObject unit, UnitCreateInfo order) { }

    public void ChangeUnitCamp(SceneObject unit, Camps to)
    {
        UnitWrap wrap = unit.Get<UnitWrap>()!;
        FightUnitsInfo.Instance.Forget(wrap);
        wrap.unitAction.ChangeCamp(to);
        UnitsCreator.RegisterInCamp(unit, to, wrap);
    }
}
