namespace Saltwing.Battle;

/// <summary>A record of public fields that can travel as text and be built again from it. Private fields stay at home.</summary>
public abstract class NetSerBase
{
    protected NetSerBase() { }

    protected NetSerBase(string text) => Utils.FillFromJson(this, text);

    public override string ToString() => Utils.ToJson(this);
}
