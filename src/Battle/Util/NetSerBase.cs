namespace Saltwing.Battle;

/// <summary>A record whose public fields can be sent as text and restored from it. Private fields are not sent.</summary>
public abstract class NetSerBase
{
    protected NetSerBase() { }

    protected NetSerBase(string text) => Utils.FillFromJson(this, text);

    public override string ToString() => Utils.ToJson(this);
}
