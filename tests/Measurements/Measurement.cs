namespace Saltwing.Measurements;

/// <summary>A value that the game must keep below a limit. Classes that derive from this are found by reflection.</summary>
public abstract class Measurement
{
    /// <summary>Short name, as it is typed after ./bench.</summary>
    public abstract string Name { get; }

    public abstract string Unit { get; }

    /// <summary>Highest value that is allowed.</summary>
    public abstract double Limit { get; }

    /// <summary>Number of runs. The lowest value counts, because other programs can only raise it.</summary>
    public virtual int Runs => 5;

    /// <summary>Whether a value over the limit is measured again for a while, because the machine may have been busy.</summary>
    public virtual bool IsTriedAgain => Runs > 1;

    /// <summary>Returns the value of one run. Most times are processor time, see <see cref="Cpu"/>.</summary>
    public abstract double Run();
}
