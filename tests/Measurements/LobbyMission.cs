using System.Globalization;

namespace Saltwing.Measurements;

/// <summary>
/// Processor time for each second of the game, in thousands of turns of a plain loop: from the choice of a stage through its whole mission and back,
/// with the real game and its server, but without a window. Only the game's main thread counts, which sleeps until the server answers.
/// </summary>
public abstract class LobbyMission : Measurement
{
    /// <summary>Raises the player to the highest level first, so that all missions lead back in the same way.</summary>
    const string ToStages = WatchedGame.ToMenu + """
        give 0 10000000
        wait window LevelUpMainView 10
        pause 2
        press functionList
        wait window MainMenuView 10
        press btnFight
        wait window MainMenuBattleView 10
        press btnCampain
        wait window SingleModeView 10

        """;

    const string Mission = """
        clock
        press btnSingleModesStart
        wait battle 120
        fly 900
        wait result win 30
        pause 2
        press confirmButton
        wait window SingleModeView 60
        clock
        press btnRight
        pause 0.5
        press btnLeft
        pause 0.5

        """;

    public override string Unit => "k turns/s";
    public override int Runs => 2;

    /// <summary>How many times the mission is flown. The fastest run counts.</summary>
    protected abstract int Missions { get; }

    public override double Run()
    {
        var clocks = new List<(double Seconds, double Time)>();
        double plain = double.PositiveInfinity;
        WatchedGame.Play(ToStages + string.Concat(Enumerable.Repeat(Mission, Missions)), (game, line) =>
        {
            if (line.Split(' ') is not ["clock", var seconds, _])
                return;
            clocks.Add((double.Parse(seconds, CultureInfo.InvariantCulture), Cpu.MillisecondsOfMainThread(game)));
            plain = Math.Min(plain, PlainLoop.Thousand());
        });
        return clocks.Chunk(2).Min(static ends => (ends[1].Time - ends[0].Time) / (ends[1].Seconds - ends[0].Seconds)) / plain;
    }
}

/// <summary>
/// The first mission after the start also shapes the land and builds the planes. Most of the time is code that runs for the first time, which is four
/// times as slow until the runtime has optimised it.
/// </summary>
public sealed class FirstLobbyMission : LobbyMission
{
    public override string Name => "first mission from the lobby";
    public override double Limit => 4500;
    protected override int Missions => 1;
}

/// <summary>The time is spread evenly over the battle's rules, its page and the simulated pilot.</summary>
public sealed class NextLobbyMission : LobbyMission
{
    public override string Name => "next mission from the lobby";
    public override double Limit => 1060;
    protected override int Missions => 24;
}
