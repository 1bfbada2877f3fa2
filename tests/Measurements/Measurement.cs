namespace Saltwing.Measurements;

/// <summary>One figure that the game promises to keep. Classes that derive from this are found by themselves.</summary>
public abstract class Measurement
{
    /// <summary>Short and plain, as it is typed after ./bench.</summary>
    public abstract string Name { get; }

    public abstract string Unit { get; }

    /// <summary>The value must not be above this.</summary>
    public abstract double Limit { get; }

    /// <summary>The smallest value of so many runs counts: whatever else the machine does only adds.</summary>
    public virtual int Runs => 5;

    /// <summary>One run. Times are processor time of one core, see <see cref="Cpu"/>.</summary>
    public abstract double Run();
}
