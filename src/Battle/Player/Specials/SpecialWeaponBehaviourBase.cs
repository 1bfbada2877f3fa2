namespace Saltwing.Battle;

/// <summary>Table row, plane and hardpoints of a special weapon.</summary>
/// <param name="Slot">1 or 2</param>
public sealed record SpecialMount(Configs.SpecialWeaponData Row, MyPlaneBehaviour Plane, int Slot, SceneObject Left, SceneObject Right)
{
    public string Id => Row.id.ToString(CultureInfo.InvariantCulture);
}

/// <summary>Base of the special weapons and of special equipment. The game and the build find a weapon by the static field Kind of its class.</summary>
public abstract class SpecialWeaponBehaviourBase : Arm
{
    public SpecialMount Mount { get; private set; } = null!;

    protected MyPlaneBehaviour Plane => Mount.Plane;

    public Configs.SpecialWeaponData specialData => Mount.Row;

    /// <summary>Path of the text on the weapon's button while nothing is being reloaded.</summary>
    public virtual string StateText => IsPassive ? "" : "battle/arm/ready";

    /// <summary>True for equipment without a button, which acts by itself.</summary>
    public virtual bool IsPassive => false;

    /// <summary>Number of shots fired at one press, which the weapon's button displays.</summary>
    public virtual int Salvo => 1;

    /// <summary>Share of the weapon's button that is dark: while its only round is being reloaded, or all of it once the weapon is used up.</summary>
    public virtual float Covered => Magazine.Capacity == 1 ? 1f - Magazine.Share(0) : 0f;

    /// <summary>Whether an experienced player would use the weapon now. Asked by programs that fly the plane.</summary>
    /// <param name="chased">whether a missile chases the plane</param>
    /// <param name="prey">whether an enemy is ahead and in range</param>
    public virtual bool Helps(bool chased, bool prey) => false;

    /// <returns>false if the tables have no values for the weapon, which is then left out</returns>
    public bool Hang(SpecialMount mount)
    {
        Mount = mount;
        Magazine = new Magazine(Clock, 1);
        InitModel();
        return LoadSpecialData();
    }

    /// <summary>Creates the nodes of the weapon's rounds. The game puts models there.</summary>
    void InitModel() => Rails.AddRange(Racks.Hang(Mount.Left, Mount.Right, SpecialWeapons.KindOf(Mount.Row)!.Carried(Mount.Id)));

    /// <summary>Reads the weapon's values from the tables. Returns false if there are none.</summary>
    protected abstract bool LoadSpecialData();

    /// <summary>Called when the weapon's own button is pressed.</summary>
    /// <returns>true if the weapon is to be selected, false if it has already acted</returns>
    public virtual bool UIBtnClick()
    {
        DoAction();
        return false;
    }

    /// <summary>Converts a cool-down from the tables into the seconds that it takes on this plane.</summary>
    protected float Reload(float seconds) => seconds / Plane.planeProperty.SpecialCdScale;
}
