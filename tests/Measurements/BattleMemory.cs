namespace Saltwing.Measurements;

/// <summary>A battle leaves the garbage collector nothing to do: now and then a pilot learns a new move or a trail
/// grows.</summary>
public sealed class BattleMemory : Measurement
{
    public override string Name => "battle memory";
    public override string Unit => "bytes a step";
    public override double Limit => 100;
    public override int Runs => 1;

    public override double Run() => FullBattle.Measure().Bytes / (double)FullBattle.Steps;
}
