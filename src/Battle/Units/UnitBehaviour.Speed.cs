namespace Saltwing.Battle;

/// <summary>What slows a unit and what drives it.</summary>
public abstract partial class UnitBehaviour
{
    Routine? speedReduceTask;
    float reducedBy;

    public bool isSpeedReduced { get; private set; }

    public virtual void SpeedDown(float percent) => unitProperty?.Pace.Slow(percent);

    public virtual void SpeedDownResume(float percent) => unitProperty?.Pace.Resume(percent);

    public virtual void OilDropSpeedAdd(float amount)
    {
        if (unitProperty is not null)
            unitProperty.Pace.Bonus += amount;
    }

    /// <summary>Slows for some seconds. A second call only makes it last longer.</summary>
    public void SpeedReducePer(float percent, float seconds)
    {
        if (!isSpeedReduced)
        {
            isSpeedReduced = true;
            reducedBy = percent;
            SpeedDown(percent);
        }
        speedReduceTask?.Stop();
        speedReduceTask = After(seconds, SpeedReducePerResume);
    }

    public void SpeedReducePerResume()
    {
        speedReduceTask?.Stop();
        speedReduceTask = null;
        if (!isSpeedReduced)
            return;
        isSpeedReduced = false;
        SpeedDownResume(reducedBy);
    }
}
