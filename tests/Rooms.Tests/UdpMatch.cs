using System.Diagnostics;
using System.Net;
using Saltwing.Server;
using Saltwing.Tables;

namespace Saltwing.Rooms.Tests;

/// <summary>Two honest players who fight each other in real time over real connections, and notice every disturbance.</summary>
sealed class UdpMatch : IDisposable
{
    /// <summary>Seconds without any turn after which the connections may have ended by themselves.</summary>
    const double Standstill = 3;

    readonly RoomService service;
    readonly Thread flying;
    volatile bool over, stoodStill;

    public UdpMatch()
    {
        using (new Saltwing.Battle.Session())
        {
            PlaneNumbers numbers = PlaneNumbers.Of(new NewPlayer(), "1012", WeaponAttrMgr.FreeMissile, WeaponAttrMgr.FreeCannon);
            Plan = new MatchPlan
            {
                Room = 7, Mode = 10002, Map = 101, Kind = PVP_TYPE.PVP,
                Fighters = [.. Enumerable.Range(0, 3).Select(i => new Fighter
                    {
                        User = 100001 + i, Name = $"Pilot {i}", Camp = i % 2, Plane = "1012", Numbers = numbers, Secret = $"secret {i}",
                    })],
            };
        }
        service = new RoomService(new UdpDoor(IPAddress.Loopback, 0), _ => { }, seed: 1);
        service.Open(Plan);
        service.Start();
        Wire = new Wire(Port);
        Honest = [Sit(0, Wire.Port), Sit(1, Port)];
        Cheat = Sit(2, Port);
        flying = new Thread(Fly) { IsBackground = true };
        flying.Start();
    }

    /// <summary>Whether the machine once stood still for so long that no attack is needed to end the connections.</summary>
    public bool StoodStill => stoodStill;

    public static double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    public MatchPlan Plan { get; }

    public int Port => service.Port;

    public RawPlayer[] Honest { get; }

    /// <summary>A third player with a seat, who connects like the others.</summary>
    public RawPlayer Cheat { get; }

    /// <summary>The connection between the first player and the room.</summary>
    public Wire Wire { get; }

    public RawPlayer Sit(int seat, int port) => new(new UdpPlayerLine("127.0.0.1", port, Ticket(seat)), Plan.Fighters[seat], () => Now);

    public RoomTicket Ticket(int seat) => new(Plan.Room, Plan.Fighters[seat].User, Plan.Fighters[seat].Secret);

    /// <summary>Checks that both are still connected, and that each sees the other fly.</summary>
    public void AssertUnharmed()
    {
        int[] before = [.. Honest.Select(player => player.Seen.Count)];
        Assert.True(SpinWait.SpinUntil(() => !Honest.Where((player, i) => player.Seen.Count < before[i] + 8).Any(), TimeSpan.FromSeconds(20)),
            "they do not see each other any more");
        Assert.All(Honest, player => Assert.False(player.Client.IsLost));
        Assert.All(Honest, player => Assert.Single(player.All<Seated>()));
    }

    public void Dispose()
    {
        over = true;
        flying.Join();
        foreach (RawPlayer player in (RawPlayer[])[.. Honest, Cheat])
            player.Client.Dispose();
        service.Dispose();
        Wire.Dispose();
    }

    void Fly()
    {
        double last = Now;
        while (!over)
        {
            stoodStill |= Now - last > Standstill;
            last = Now;
            foreach (RawPlayer player in (RawPlayer[])[.. Honest, Cheat])
                player.Step();
            Thread.Sleep(1000 / PoseSamples.Rate);
        }
    }
}
