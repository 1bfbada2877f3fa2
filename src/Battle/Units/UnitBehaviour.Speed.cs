namespace Saltwing.Battle;

/// <summary>Temporary changes of a unit's speed.</summary>
public abstract partial class UnitBehaviour
{
    // Nothing in the game calls these two.
    public virtual void SpeedDown(float percent) => unitProperty?.Pace.SpeedDownBuff(percent);

    public virtual void SpeedDownResume(float percent) => unitProperty?.Pace.SpeedDownBuffResume(percent);

    public virtual void OilDropSpeedAdd(float amount) => unitProperty?.Pace.OilDropAddSpeed(amount);

    /// <summary>Slows the unit down for some seconds. Another call during that time only extends it.</summary>
    public void SpeedReducePer(float percent, float seconds) => unitProperty?.Pace.SlowFor(percent, seconds, Clock);

    public void SpeedReducePerResume() => unitProperty?.Pace.EndPassing();
}
