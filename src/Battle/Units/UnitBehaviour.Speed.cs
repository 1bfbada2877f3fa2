namespace Saltwing.Battle;

/// <summary>What slows a unit and what drives it.</summary>
public abstract partial class UnitBehaviour
{
    public virtual void SpeedDown(float percent) => unitProperty?.Pace.SpeedDownBuff(percent);

    public virtual void SpeedDownResume(float percent) => unitProperty?.Pace.SpeedDownBuffResume(percent);

    public virtual void OilDropSpeedAdd(float amount) => unitProperty?.Pace.OilDropAddSpeed(amount);

    /// <summary>Slows for some seconds. A second call only makes it last longer.</summary>
    public void SpeedReducePer(float percent, float seconds) => unitProperty?.Pace.SlowFor(percent, seconds, Clock);

    public void SpeedReducePerResume() => unitProperty?.Pace.EndPassing();
}
