/*
 * Gives battle code its entry points for making units and changing their camp. CreateUnit and
 * GetFactory return null for every argument, so callers need a null check.
 */
namespace Saltwing.Game;

/// <summary>Makes the units of a battle.</summary>
public sealed class UnitsCreator : Singleton<UnitsCreator>
{
    public SceneObject? CreateUnit(UnitCreateInfo order) => null;
}

public abstract class UnitFactory
{
    public abstract void ChangeUnitCamp(SceneObject unit, Camps to);
}

public sealed class UnitFactoryMgr : Singleton<UnitFactoryMgr>
{
    public UnitFactory? GetFactory(UnitSpecificType kind) => null;
}
