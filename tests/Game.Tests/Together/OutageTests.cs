using System.Diagnostics;
using Saltwing.Game.Tests.Net;

namespace Saltwing.Game.Tests.Together;

/// <summary>
/// A connection between game and server fails for some seconds, at each moment on the way into a multiplayer battle and back. Either the battle continues, or
/// the player is told what has happened and can go on.
/// </summary>
[Collection(nameof(Alone))]
public sealed class OutageTests
{
    enum Moment { Search, Versus, Loading, Flight, End, Result }

    /// <summary>Moments that one game can test one after the other. The first battles last so long that they cannot end, however slow the machine is.</summary>
    static readonly Moment[][] evenings = [[Moment.Search, Moment.Versus, Moment.Loading, Moment.Flight], [Moment.End, Moment.Result]];

    [Flags]
    enum Lines { Links = 1, Room = 2, All = Links | Room }

    sealed record Outage(Lines Lines, LineState LineState, double Seconds)
    {
        /// <summary>
        /// Whether the battle or the search may end because of the outage. The game tries to reconnect to a battle only for some time, and its result is sent
        /// only once. The server cancels the search of a game that has disconnected. A game that has missed the call is asked whether it still wants the
        /// battle.
        /// </summary>
        public bool MayEnd(Moment moment) => Lines.HasFlag(Lines.Room) && (Seconds > 15 || moment == Moment.End)
            || Lines.HasFlag(Lines.Links) && moment == Moment.Search && (LineState == LineState.Cut || Seconds > 15);
    }

    /// <summary>Seconds to wait for a reconnect and for any other event, and length of a shortened battle.</summary>
    const double Patience = 90, Hasty = 25;

    [RelayFact]
    public void NoGameHangsAfterAShortFailure() => Check(1, 3, 10);

    [LongFact]
    public void NoGameHangsAfterALongFailure() => Check(30);

    /// <summary>The time in which the machine is asleep must not count as attempts to connect that the server does not answer.</summary>
    [Fact]
    public void APlayerWhoseMachineSleepsWhileItConnectsComesIntoTheBattle()
    {
        using var server = new HostedServer(inHaste: false);
        using var pilot = new Pilot(server.Lead);
        var awake = Stopwatch.StartNew();
        double slept = 0;
        pilot.World.Clock.Watch = () => awake.Elapsed.TotalSeconds + slept;
        pilot.Start(isNew: true);
        pilot.Search();
        pilot.Await(Patience, static () => RoomServiceLobby.Instance.Stage == RoomStage.Joining, "the call into the battle");
        slept = 40;
        pilot.Await(Patience, () => pilot.Flies || IsTold(pilot), "neither does he fly nor is he told");
        Assert.Equal("", pilot.Words);
    }

    /// <summary>The game waits for the result only for some seconds. The time in which it has stood still must not count.</summary>
    [Fact]
    public void APlayerWhoseMachineStandsStillAtTheEndOfABattleSeesTheResult()
    {
        using var server = new HostedServer();
        using Pilot ann = new(server.Lead), ben = new(server.Lead);
        var awake = Stopwatch.StartNew();
        double stood = 0;
        ann.World.Clock.Watch = () => awake.Elapsed.TotalSeconds + stood;
        Pilot[] both = [ann, ben];
        foreach (Pilot who in both)
        {
            who.Start(isNew: true);
            who.Search(Pilot.Duel);
        }
        Assert.True(Pilot.Play(both, Patience, static who => who.Flies), $"no duel: {ann.Screen}; {ben.Screen}");
        // a duel ends when one of the two leaves
        ben.GoHome();
        stood = 10;
        ann.Await(Patience, () => ann.Top is PvpResultWindow || IsTold(ann), "neither is there a result nor is she told");
        Assert.Equal("", ann.Words);
    }

    /// <summary>Runs a game for each kind of failure. All run at the same time, because nearly all of the test is waiting.</summary>
    static void Check(params double[] seconds)
    {
        List<Outage> outages =
        [
            .. from length in seconds
               from outage in (Outage[])
               [
                   new(Lines.Links, LineState.Cut, length), new(Lines.Links, LineState.Deaf, length), new(Lines.Room, LineState.Deaf, length),
                   new(Lines.All, LineState.Deaf, length),
               ]
               select outage,
            new(Lines.Links, LineState.Slow, seconds[^1]), new(Lines.Room, LineState.Slow, seconds[^1]),
        ];
        var complaints = new List<string>();
        Thread[] players = [.. from outage in outages from evening in evenings select new Thread(() =>
        {
            Moment moment = default;
            try
            {
                Play(outage, evening, ref moment);
            }
            catch (Exception error)
            {
                lock (complaints)
                    complaints.Add($"{outage.Lines} {outage.LineState} for {outage.Seconds} s, {moment}: {error.Message}");
            }
        })];
        Array.ForEach(players, static player => player.Start());
        Array.ForEach(players, static player => player.Join());
        Assert.True(complaints.Count == 0, string.Join('\n', complaints.Order()));
    }

    static void Play(Outage outage, Moment[] evening, ref Moment moment)
    {
        using var server = new HostedServer(inHaste: evening.Contains(Moment.End));
        using var relay = new Relay(server);
        using var pilot = new Pilot(relay.Lead);
        pilot.Start(isNew: true);
        foreach (Moment next in evening)
        {
            moment = next;
            Reach(pilot, next);
            if (next == Moment.End)
                pilot.Play(Math.Max(Hasty - outage.Seconds / 2, 0));
            Set(outage.LineState);
            pilot.Play(outage.Seconds);
            Set(LineState.Fair);
            bool told = false;
            pilot.Await(Patience, () => GoesOn(pilot, next) || (told = IsTold(pilot)), "neither does it go on nor is he told");
            Assert.True(!told || outage.MayEnd(next), $"it should have gone on, but he is told: {pilot.Words}");
            // the port of the battle has answered before, so nobody should search for the fault there
            if (told && next >= Moment.Flight)
                Assert.DoesNotContain($"{server.RoomPort}", pilot.Words);
        }
        pilot.GoHome();

        void Set(LineState now)
        {
            relay.Links = outage.Lines.HasFlag(Lines.Links) ? now : LineState.Fair;
            relay.Rooms = outage.Lines.HasFlag(Lines.Room) ? now : LineState.Fair;
        }
    }

    static bool GoesOn(Pilot pilot, Moment moment) => moment switch
    {
        Moment.Search => RoomServiceLobby.Instance.Stage != RoomStage.None,
        Moment.End => RoomServiceLobby.Instance.Stage == RoomStage.Over,
        Moment.Result => pilot.Top is PvpResultWindow && pilot.Top.ContentPane!.FindDeep("touchToNext") is { IsShown: true },
        _ => pilot.Flies,
    };

    /// <summary>Whether the player is shown a message or a tip on a screen of the lobby.</summary>
    static bool IsTold(Pilot pilot) => SceneMgr.isMainScene && !SceneMgr.isFightScene && pilot.Words.Length > 0;

    /// <summary>Brings the player to a moment from any screen, as a player would get there.</summary>
    static void Reach(Pilot pilot, Moment moment)
    {
        const double pace = 2;
        if (moment <= Moment.Versus && SceneMgr.isFightScene || moment == Moment.Loading && pilot.Flies)
            pilot.GoHome();
        double next = 0;
        pilot.Await(Patience, () =>
        {
            if (HasCome(pilot, moment))
                return true;
            if (RoomServiceLobby.Instance.Stage != RoomStage.None || GameDataManager.IsSearching || pilot.World.Clock.Wall < next)
                return false;
            next = pilot.World.Clock.Wall + pace;
            if (pilot.Top is RoomMainView && GameDataManager.IsBattleOn)
                pilot.Press("btns_StartBattle");
            else if (pilot.Top is MainMenuView or RoomMainView)
                pilot.Search();
            else
                pilot.GoOn();
            return false;
        }, $"on the way to {moment}");
    }

    static bool HasCome(Pilot pilot, Moment moment) => moment switch
    {
        Moment.Search => GameDataManager.IsSearching,
        Moment.Versus => RoomServiceLobby.Instance.Stage != RoomStage.None,
        Moment.Loading => SceneMgr.isFightScene,
        Moment.Result => pilot.Top is PvpResultWindow,
        _ => pilot.Flies,
    };
}
