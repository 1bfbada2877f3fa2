namespace Saltwing.Measurements;

/// <summary>Memory that is allocated during a battle. The limit is 0, because everything that flies, explodes and sounds was created before.</summary>
public sealed class BattleMemory : Measurement
{
    public override string Name => "battle memory";
    public override string Unit => "bytes a step";
    public override double Limit => 0;
    public override int Runs => 1;

    /// <summary>Whole bytes per step, because the log may get a line when a plane is lost.</summary>
    public override double Run() => FullBattle.Measure().Bytes / FullBattle.Steps;
}

/// <summary>The same with a picture, which may allocate a few bytes.</summary>
public sealed class WatchedBattleMemory : Measurement
{
    public override string Name => "battle memory, watched";
    public override string Unit => "bytes a step";
    public override double Limit => 20;
    public override int Runs => 1;

    public override double Run() => FullBattle.Measure(watched: true).Bytes / FullBattle.Steps;
}
