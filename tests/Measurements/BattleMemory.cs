namespace Saltwing.Measurements;

/// <summary>A battle leaves the garbage collector nothing to do: what flies, bursts and sounds has been there before.</summary>
public sealed class BattleMemory : Measurement
{
    public override string Name => "battle memory";
    public override string Unit => "bytes a step";
    public override double Limit => 0;
    public override int Runs => 1;

    /// <summary>Whole bytes: the log may get a line when a plane is lost.</summary>
    public override double Run() => FullBattle.Measure().Bytes / FullBattle.Steps;
}

/// <summary>The same with a picture, but for a handful of bytes.</summary>
public sealed class WatchedBattleMemory : Measurement
{
    public override string Name => "battle memory, watched";
    public override string Unit => "bytes a step";
    public override double Limit => 20;
    public override int Runs => 1;

    public override double Run() => FullBattle.Measure(watched: true).Bytes / FullBattle.Steps;
}
