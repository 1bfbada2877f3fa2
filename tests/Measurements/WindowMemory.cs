namespace Saltwing.Measurements;

/// <summary>What the game holds in its first battle, after the lobby. Where no graphics card is, all textures and the programs that
/// stand in for the card count too: they are more than half of it, and an empty window alone takes 120 MB.</summary>
public sealed class WindowMemory : Measurement
{
    public override string Name => "memory with a window";
    public override string Unit => "MB";
    public override double Limit => 750;
    public override int Runs => 2;

    public override double Run() =>
        WatchedGame.Play(WatchedGame.ToStage + WatchedGame.ToBattle + "wait battle 120\npause 10\n" + WatchedGame.Look)[0].Bytes / 1048576.0;
}
