using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>Everything that a plane can carry does its work among people, and the referee believes honest pilots.</summary>
public sealed class SpecialWeaponTests(Xunit.Abstractions.ITestOutputHelper output)
{
    const int Flares = 5000001, Flock = 5000002, Firework = 5000004, Jammer = 5000005, HotRounds = 5000006, Wasp = 5000007, Rockets = 5000008, Chain = 5000012;

    [Theory]
    [InlineData(Flares, Flock)]
    [InlineData(Jammer, Firework)]
    [InlineData(HotRounds, Wasp)]
    [InlineData(Rockets, Chain)]
    public void SpecialWeaponsWorkAmongPeople(int first, int second)
    {
        using var match = new Match(2, 4, guests: 1, special1: first, special2: second);
        var witness = new RawPlayer(match, match.Plan.Fighters[2]);
        var heard = new Dictionary<string, int>();
        for (int i = 0; i < 150 * PoseSamples.Rate && match.Room is not null; i++)
        {
            witness.Step(speed: 0f);
            match.Run(1.0 / PoseSamples.Rate);
        }
        foreach (RoomEvent news in witness.Heard)
            heard[news.GetType().Name] = heard.GetValueOrDefault(news.GetType().Name) + 1;
        output.WriteLine(string.Join(", ", heard.Select(one => $"{one.Key} {one.Value}")));
        output.WriteLine(string.Join(", ", match.Room!.Seats.Select(seat => $"{seat.Who.Name} tricks {seat.Tricks}")));
        foreach (int special in (int[])[first, second])
            Assert.True(heard.ContainsKey(SignOf(special)), $"nobody has heard of {special}");
        Assert.All(match.Room.Seats, seat => Assert.InRange(seat.Tricks, 0, 20));
    }

    static string SignOf(int special) => special switch
    {
        Flares => nameof(FlameTracerFireRemote),
        Flock => nameof(MulMissileRemote),
        Firework => nameof(RangeMissileBombResult),
        Jammer => nameof(MissileJammingRemote),
        HotRounds => nameof(CannonHitResult),
        Wasp => nameof(SpecialUAVBomb),
        Rockets => nameof(RocketShellFireRemote),
        _ => nameof(ChainMissileRemote),
    };
}
