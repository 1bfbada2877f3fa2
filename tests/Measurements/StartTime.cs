namespace Saltwing.Measurements;

/// <summary>Processor time of the game's main thread until something is first visible.</summary>
public abstract class StartTime : Measurement
{
    public override string Unit => "s";
    public override int Runs => 3;
}

/// <summary>Half of this time passes before the game has its window: without a graphics card, the driver must prepare the processor to do its work.</summary>
public sealed class FirstPicture : StartTime
{
    public override string Name => "start to picture";
    public override double Limit => 0.7;
    public override double Run() => WatchedGame.Play(WatchedGame.Look)[0].Seconds;
}

/// <summary>
/// Only a fiftieth of this time is the game's own code. More than half is spent in the system (memory, files, the window), a fifth in drawing without a
/// graphics card, and a sixth in loading classes.
/// </summary>
public sealed class FirstMenu : StartTime
{
    public override string Name => "start to menu";
    public override double Limit => 1.5;
    public override double Run() => WatchedGame.Play(WatchedGame.ToMenu + WatchedGame.Look)[0].Seconds;
}

/// <summary>
/// Time from the click on a stage to the battle's first picture, including the loading window. The player has looked at the stages for a while, so everything
/// that is prepared for a battle is ready.
/// </summary>
public sealed class FirstBattle : StartTime
{
    public override string Name => "click to battle";
    public override double Limit => 0.2;

    public override double Run()
    {
        List<WatchedGame.Seen> seen = WatchedGame.Play(WatchedGame.ToStage + WatchedGame.Look + WatchedGame.ToBattle + WatchedGame.Look);
        return seen[1].Seconds - seen[0].Seconds;
    }
}
