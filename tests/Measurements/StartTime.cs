namespace Saltwing.Measurements;

/// <summary>How long the game's main thread has worked when something is first seen.</summary>
public abstract class StartTime : Measurement
{
    public override string Unit => "s";
    public override int Runs => 3;
}

/// <summary>Half of it passes before the game has its window: where no graphics card is, a processor has to find out how to do its work.</summary>
public sealed class FirstPicture : StartTime
{
    public override string Name => "start to picture";
    public override double Limit => 0.7;
    public override double Run() => WatchedGame.Play(WatchedGame.Look)[0].Seconds;
}

/// <summary>Only a fiftieth of it runs the game's own code: more than half goes into the system (memory, files, the window), a fifth into drawing
/// without a card, a sixth into the runtime that loads our classes.</summary>
public sealed class FirstMenu : StartTime
{
    public override string Name => "start to menu";
    public override double Limit => 1.5;
    public override double Run() => WatchedGame.Play(WatchedGame.ToMenu + WatchedGame.Look)[0].Seconds;
}

/// <summary>From the click on a stage to the battle's first picture. Drawing the window that tells how far it is counts too.
/// The player has looked at the stages for a while: what is made ahead for a battle is there.</summary>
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
