namespace Saltwing.Measurements;

/// <summary>A battle leaves the garbage collector next to nothing to do: a small object for each sound that starts, and
/// now and then a pilot learns a new move.</summary>
public sealed class BattleMemory : Measurement
{
    public override string Name => "battle memory";
    public override string Unit => "bytes a step";
    public override double Limit => 200;
    public override int Runs => 1;

    public override double Run() => FullBattle.Measure().Bytes / (double)FullBattle.Steps;
}
