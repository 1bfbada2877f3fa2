using System.Net;
using System.Net.Sockets;

namespace Saltwing.Rooms.Tests;

/// <summary>Connections of strangers to the port of the rooms. Whatever they send, two players in a battle must not be affected.</summary>
[Collection(nameof(DoorTests))]
public sealed class DoorTests
{
    /// <summary>These tests use real connections, which a busy machine delays. So they run after the tests with many battles.</summary>
    [CollectionDefinition(nameof(DoorTests), DisableParallelization = true)]
    public sealed class Alone;

    public static TheoryData<string> Attacks => [.. attacks.Keys];

    static readonly Dictionary<string, Action<UdpMatch>> attacks = new()
    {
        ["is refused and goes on talking"] = static match =>
        {
            using var socket = new UdpClient("127.0.0.1", match.Port);
            byte[] request = FirstPacket(port => new UdpPlayerLine("127.0.0.1", port, match.Ticket(0) with { Secret = "guess" }));
            for (int i = 0; i < 20; i++)
            {
                socket.Send(i == 0 ? request : [0, 5, 6]);
                Thread.Sleep(10);
            }
        },
        ["asks with a guess, from the address of a player"] = static match =>
        {
            byte[] request = FirstPacket(port => new UdpPlayerLine("127.0.0.1", port, match.Ticket(0) with { Secret = "guess" }));
            for (int i = 0; i < 20; i++)
                match.Wire.Say(request);
        },
        ["repeats from elsewhere what a player has said"] = static match =>
        {
            using var socket = new UdpClient("127.0.0.1", match.Port);
            foreach (byte[] packet in match.Wire.Overheard())
                socket.Send(packet);
        },
        ["repeats it from the player's own address, again and again"] = static match =>
        {
            for (int i = 0; i < 30; i++)
                Array.ForEach(match.Wire.Overheard(), match.Wire.Say);
        },
        ["has a seat, and sends reports that are longer than any"] = static match =>
        {
            // longer than the transport accepts from a player
            match.Cheat.Client.Raise(new CannonRemote { viewId = match.Cheat.View, attribute = new string('x', 6000) });
            Assert.True(SpinWait.SpinUntil(() => match.Cheat.Client.IsLost, TimeSpan.FromSeconds(20)));
        },
        ["broken packets"] = static match =>
        {
            using var socket = new UdpClient("127.0.0.1", match.Port);
            var luck = new Random(3);
            for (int i = 0; i < 5000; i++)
            {
                byte[] packet = new byte[luck.Next(1, 60)];
                luck.NextBytes(packet);
                socket.Send(packet);
            }
        },
    };

    /// <summary>The first packet of a player who connects, as somebody on the way could record it.</summary>
    static byte[] FirstPacket(Func<int, IDisposable> knock)
    {
        using var ear = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        using IDisposable line = knock(((IPEndPoint)ear.Client.LocalEndPoint!).Port);
        IPEndPoint? from = null;
        return ear.Receive(ref from);
    }

    [Theory, MemberData(nameof(Attacks))]
    public void StrangersHarmNobody(string attack)
    {
        for (int repetitions = 3; !IsOver(attack, mayRepeat: repetitions > 0); repetitions--)
        {
        }
    }

    /// <returns>false when the match must be repeated, because the machine stood still and broke the connections itself</returns>
    static bool IsOver(string attack, bool mayRepeat)
    {
        using var match = new UdpMatch();
        try
        {
            match.AssertUnharmed();
            attacks[attack](match);
            match.AssertUnharmed();
            return true;
        }
        catch (Xunit.Sdk.XunitException) when (mayRepeat && match.StoodStill)
        {
            return false;
        }
    }
}
