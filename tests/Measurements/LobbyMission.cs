using System.Globalization;

namespace Saltwing.Measurements;

/// <summary>
/// Processor time for each second of the game, from the choice of a stage through its whole mission and back, with the real game and its server, but without a
/// window. At 1, the game runs a thousand times as fast as real time.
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

    public override string Unit => "ms/s";
    public override int Runs => 2;

    /// <summary>How many times the mission is flown. The fastest run counts.</summary>
    protected abstract int Missions { get; }

    public override double Run()
    {
        var clocks = new List<(double Game, double Machine)>();
        WatchedGame.Play(ToStages + string.Concat(Enumerable.Repeat(Mission, Missions)), (_, line) =>
        {
            if (line.Split(' ') is ["clock", var game, var machine])
                clocks.Add((double.Parse(game, CultureInfo.InvariantCulture), double.Parse(machine, CultureInfo.InvariantCulture)));
        });
        return clocks.Chunk(2).Min(static ends => 1000.0 * (ends[1].Machine - ends[0].Machine) / (ends[1].Game - ends[0].Game));
    }
}

/// <summary>
/// The first mission after the start also shapes the land and builds the planes. The goal is 2.5, but most of the time is code that runs for the first time,
/// which is four times as slow until the runtime has optimised it.
/// </summary>
public sealed class FirstLobbyMission : LobbyMission
{
    public override string Name => "first mission from the lobby";
    public override double Limit => 9;
    protected override int Missions => 1;
}

/// <summary>The goal is 0.7, but the time is spread evenly over the battle's rules, its page and the simulated pilot.</summary>
public sealed class NextLobbyMission : LobbyMission
{
    public override string Name => "next mission from the lobby";
    public override double Limit => 1.8;
    protected override int Missions => 12;
}
