namespace Saltwing.Measurements;

/// <summary>
/// Memory of the game in its first battle after the lobby. The goal is 250 MB, but without a graphics card an empty window alone takes 110 MB, and the
/// textures, which a card would hold, take 140 MB.
/// </summary>
public sealed class WindowMemory : Measurement
{
    public override string Name => "memory with a window";
    public override string Unit => "MB";
    public override double Limit => 510;
    public override int Runs => 2;

    public override double Run() =>
        WatchedGame.Play(WatchedGame.ToStage + WatchedGame.ToBattle + "wait battle 120\npause 10\n" + WatchedGame.Look)[0].Bytes / 1048576.0;
}
