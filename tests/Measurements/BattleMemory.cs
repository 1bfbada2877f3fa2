namespace Saltwing.Measurements;

/// <summary>A battle leaves the garbage collector nothing to do: pilots may still learn a new move now and then.</summary>
public sealed class BattleMemory : Measurement
{
    public override string Name => "battle memory";
    public override string Unit => "bytes a step";
    public override double Limit => 60;
    public override int Runs => 1;

    public override double Run() => FullBattle.Measure().Bytes / (double)FullBattle.Steps;
}
