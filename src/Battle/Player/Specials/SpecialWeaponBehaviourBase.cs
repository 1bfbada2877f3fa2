namespace Saltwing.Battle;

/// <summary>Where a special weapon hangs, and on what.</summary>
/// <param name="Slot">1 or 2</param>
public sealed record SpecialMount(Configs.SpecialWeaponData Row, MyPlaneBehaviour Plane, int Slot, SceneObject Left, SceneObject Right)
{
    public string Id => Row.id.ToString(CultureInfo.InvariantCulture);
}

/// <summary>A special weapon or piece of equipment. Its record stands in the file of its class, as a static field named Kind: a
/// new one is that one file.</summary>
public abstract class SpecialWeaponBehaviourBase : Arm
{
    public SpecialMount Mount { get; private set; } = null!;

    protected MyPlaneBehaviour Plane => Mount.Plane;

    public Configs.SpecialWeaponData specialData => Mount.Row;

    /// <summary>What its button says while nothing comes back: the path of a text.</summary>
    public virtual string StateText => IsPassive ? "" : "battle/arm/ready";

    /// <summary>The pilot cannot press it: it helps by being there.</summary>
    public virtual bool IsPassive => false;

    /// <summary>What one press fires; its button counts these.</summary>
    public virtual int Salvo => 1;

    /// <summary>How much of its button is dark: while its only round comes back, or for good.</summary>
    public virtual float Covered => Magazine.Capacity == 1 ? 1f - Magazine.Share(0) : 0f;

    /// <summary>Whether a pilot who knows it would press its button now; programs that fly ask it.</summary>
    /// <param name="chased">a missile comes for the plane</param>
    /// <param name="prey">an enemy is before the nose, and in reach</param>
    public virtual bool Helps(bool chased, bool prey) => false;

    /// <returns>false when the tables do not know its values; it is left out then</returns>
    public bool Hang(SpecialMount mount)
    {
        Mount = mount;
        Magazine = new Magazine(Clock, 1);
        InitModel();
        return LoadSpecialData();
    }

    /// <summary>Makes the places of its rounds; the game puts models there.</summary>
    void InitModel() => Rails.AddRange(Racks.Hang(Mount.Left, Mount.Right, SpecialWeapons.KindOf(Mount.Row)!.Carried(Mount.Id)));

    /// <summary>Takes its values out of the tables.</summary>
    protected abstract bool LoadSpecialData();

    /// <summary>Its own button was pressed.</summary>
    /// <returns>true: it wants to be taken in hand; false: it has done already what it does</returns>
    public virtual bool UIBtnClick()
    {
        DoAction();
        return false;
    }

    /// <summary>What a cool-down of the tables takes on this plane.</summary>
    protected float Reload(float seconds) => seconds / Plane.planeProperty.SpecialCdScale;
}
