namespace Saltwing.Battle;

/// <summary>What strengthens the player's plane for a while, or for the rest of the battle.</summary>
public abstract class BuffBase
{
    public Configs.BuffDataData data { get; private set; } = null!;

    /// <summary>The player has paid for twice the effect.</summary>
    public bool doubleEffect { get; private set; }

    /// <summary>Each new plane of the player gets it again.</summary>
    public virtual bool IsLasting => false;

    protected int Value => doubleEffect ? data.value * 2 : data.value;

    public virtual void Init(Configs.BuffDataData row, bool doubled) => (data, doubleEffect) = (row, doubled);

    public abstract void Apply(MyPlaneBehaviour plane);

    /// <summary>It would do something for the plane as it is, had it been given that often already.</summary>
    public virtual bool HelpsAfter(int times, MyPlaneBehaviour plane) => true;

    /// <summary>For those that go on by themselves: false once they are over.</summary>
    public virtual bool TickBuff(MyPlaneBehaviour? plane, float dt) => false;
}
