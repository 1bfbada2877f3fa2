namespace Saltwing.Battle;

/// <summary>A buff of the player's plane. It acts once, for a while, or for the rest of the battle.</summary>
public abstract class BuffBase
{
    public Configs.BuffDataData data { get; private set; } = null!;

    /// <summary>True if the player has paid for the double effect.</summary>
    public bool doubleEffect { get; private set; }

    /// <summary>True for a buff that is applied again to each new plane of the player.</summary>
    public virtual bool IsLasting => false;

    protected int Value => doubleEffect ? data.value * 2 : data.value;

    public virtual void Init(Configs.BuffDataData row, bool doubled) => (data, doubleEffect) = (row, doubled);

    public abstract void Apply(MyPlaneBehaviour plane);

    /// <summary>Whether the buff would still help the plane after it has been applied this many times.</summary>
    public virtual bool HelpsAfter(int times, MyPlaneBehaviour plane) => true;

    /// <summary>Updates a buff that acts repeatedly. Returns false once it has ended.</summary>
    public virtual bool TickBuff(MyPlaneBehaviour? plane, float dt) => false;
}
