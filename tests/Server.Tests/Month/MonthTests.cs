using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>The first weeks of a player who plays three quarters of an hour each evening, with the real tables of the game.</summary>
public sealed class MonthTests : IDisposable
{
    const int Minutes = 45, Week = 7, Month = 30, Evenings = 62;
    const int Swift = 1015, LastMission = 40005, AllPlanes = 5;

    [Fact]
    public void EachEveningBringsSomethingAndNothingComesTooSoonOrTooLate()
    {
        using var server = new RunningServer(inHaste: false, wholeGame: true);
        server.Ask(world => world.Luck = new Random(1));
        TableSet.Use(TableSet.FromFolder(server.Options.Assets, Language.enUS));
        var pilot = new SteadyPilot(server, "steady");
        Dictionary<string, int> since = [];
        int levelAfterAWeek = 0, allPlanes = 0, strength = 0, grown = 0;
        for (int evening = 1; evening <= Evenings; evening++)
        {
            pilot.Evening(Minutes);
            int before = since.Count;
            foreach (string possibility in pilot.Has.Possibilities())
                since.TryAdd(possibility, evening);
            if (evening <= Week)
                Assert.True(since.Count > before, $"evening {evening} brings nothing new");
            if (pilot.Has.Strength > strength)
                (strength, grown) = (pilot.Has.Strength, evening);
            Assert.True(evening > Month || evening - grown < 3, $"nothing has grown for three evenings, up to {evening}");
            if (evening == Week)
                levelAfterAWeek = pilot.Has.Level;
            if (allPlanes == 0 && pilot.Has.Planes.Count == AllPlanes)
                allPlanes = evening;
        }

        (string What, int Planned, int Found)[] figures =
        [
            ("second plane, on evening", 1, since[$"plane {Swift}"]),
            ("favourite plane, on evening", 3, since[$"plane {SteadyPilot.Favourite}"]),
            ("last mission, on evening", 4, since[$"mission {LastMission}"]),
            ("level after a week", 15, levelAfterAWeek),
            ("all planes, on evening", 56, allPlanes),
        ];
        Assert.All(figures, figure =>
            Assert.True(Math.Abs(figure.Found - figure.Planned) <= figure.Planned / 10.0, $"{figure.What} {figure.Found} instead of {figure.Planned}"));
    }

    public void Dispose() => TableSet.Use(null);
}
