/*
 * Plays short cannon fights in a simulated Match and compares what one machine does with what
 * another one shows. Static members such as FightMgr.Inst and Skirmish work on the world entered
 * last, so each test enters a player's world before it listens or gives orders there. Listeners
 * stay registered while Match.Run or Fly moves the time on, and count rounds or note their time.
 * The last two tests feed in messages instead of pulling a trigger.
 */
using Saltwing.Rehearsal;
using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>The cannon of one player, as the others see it and as its hits are told.</summary>
public sealed class SharedFireTests
{
    const int Duel = 10001;

    /// <summary>A pilot who fires in short bursts to keep his gun cool can go on for longer than one long burst lasts.</summary>
    [Fact]
    public void OthersSeeShortBurstsAsLongAsTheyGoOn()
    {
        // One cycle lasts 0.25 s: 0.10 s after its start the trigger is held, at 0.20 s it is
        // released. Eight seconds make 32 bursts.
        const double Burst = 0.15, Rest = 0.1, Seconds = 8;
        using var match = new Match(2, 2, Duel);
        (SeatedPlayer gunner, SeatedPlayer watcher) = (match.Pilots[0], match.Pilots[1]);
        gunner.Flies = watcher.Flies = false;
        match.Run(4);
        watcher.World.Enter();
        // With last equal to begun, a watcher who hears no round at all fails the test by the full
        // eight seconds.
        double begun = match.Time, last = begun;
        FightMgr.Inst!.Listen<RoundFired>(_ => last = match.Time);
        match.Run(Seconds, () =>
        {
            // The watcher's world was entered for the listener, so the order needs the gunner's
            // world again at each call.
            gunner.World.Enter();
            Skirmish.Order(now => now with { Cannon = (match.Time - begun) % (Burst + Rest) < Burst });
            return true;
        });
        // The last burst starts at 7.75 s and ends at 7.9 s. Fire that died away earlier on the
        // watcher's machine would miss the half second of tolerance.
        Assert.Equal(begun + Seconds, last, 0.5);
    }

    /// <summary>The pilot cannot tell the others any more that the trigger is released.</summary>
    [Fact]
    public void APlaneCeasesFireWhenItsPilotIsNoLongerHeard()
    {
        using var match = new Match(2, 2, Duel);
        (SeatedPlayer gunner, SeatedPlayer watcher) = (match.Pilots[0], match.Pilots[1]);
        gunner.Flies = watcher.Flies = false;
        match.Run(4);
        gunner.World.Enter();
        Skirmish.Order(static now => now with { Cannon = true });
        match.Run(0.5);
        gunner.Freeze();
        // The listener starts after the freeze, so only later rounds move last. Without any, last
        // stays 0 and the difference is negative, which fails too.
        double gone = match.Time, last = 0;
        watcher.World.Enter();
        FightMgr.Inst!.Listen<RoundFired>(_ => last = match.Time);
        match.Run(4);
        // The plane must fire on for half a second, so that a short gap in the news does not
        // silence it, but must stop long before the four seconds are over.
        Assert.InRange(last - gone, 0.5, 1.5);
    }

    [Fact]
    public void APlaneFiresOnWhenItsPilotIsHeardAgain()
    {
        // As long as the longest time that a silent pilot's plane may go on firing in the test
        // above.
        const double Pause = 1.5;
        using var match = new Match(2, 2, Duel);
        (SeatedPlayer gunner, SeatedPlayer watcher) = (match.Pilots[0], match.Pilots[1]);
        gunner.Flies = watcher.Flies = false;
        match.Run(4);
        int rounds = 0;
        watcher.World.Enter();
        FightMgr.Inst!.Listen<RoundFired>(_ => rounds++);
        gunner.World.Enter();
        Skirmish.Order(static now => now with { Cannon = true });
        match.Run(0.2);
        // The line is held up on the clock of match.Net, not on that of match.Time.
        gunner.Line.StandsUntil = match.Net.Now + Pause;
        match.Run(Pause + 0.1);
        // Rounds from before and during the pause are left out; only the half second after it
        // counts.
        int before = rounds;
        match.Run(0.5);
        // Fewer than 3 rounds mean that the fire has not resumed, more than 30 that the missed
        // fire is made up for at once.
        Assert.InRange(rounds - before, 3, 30);
    }

    /// <param name="pace">steps per frame of the other machine. If it is slow, the start and the end of the fire arrive in one frame.</param>
    [Theory]
    [InlineData(2)]
    [InlineData(10)]
    public void OthersSeeEachTapOnTheTriggerOnce(int pace)
    {
        const int Taps = 10;
        using var match = new Match(2, 2, Duel);
        (SeatedPlayer gunner, SeatedPlayer watcher) = (match.Pilots[0], match.Pilots[1]);
        gunner.Flies = watcher.Flies = false;
        watcher.Pace = pace;
        match.Run(4);
        int fired = 0, seen = 0;
        gunner.World.Enter();
        FightMgr.Inst!.Listen<RoundFired>(_ => fired++);
        watcher.World.Enter();
        FightMgr.Inst!.Listen<RoundFired>(_ => seen++);
        double begun = match.Time;
        match.Run(Taps, () =>
        {
            gunner.World.Enter();
            // The trigger is down for the first 0.05 s of each second, so ten seconds hold ten
            // taps.
            Skirmish.Order(now => now with { Cannon = (match.Time - begun) % 1 < 0.05 });
            return true;
        });
        // The gunner's own count is checked as well, because the watcher can only be right if each
        // tap fired exactly one round.
        Assert.Equal((Taps, Taps), (fired, seen));
    }

    [Fact]
    public void GunPodsFireWithTheGunOnAllMachines()
    {
        using var match = new Match(1, 2, guests: 1);
        (SeatedPlayer watcher, RawPlayer shooter) = match.TakeOff();
        int plain = 0, hot = 0;
        watcher.World.Enter();
        // The discard only makes a statement of the choice between the two counters.
        watcher.Room.Listen<RoundFired>(round => _ = round.Round.Get<BulletBehaviour>()!.IsSpecial ? hot++ : plain++);
        // A round every 0.1 s for the timeLeft of 1 s makes about ten plain rounds. With
        // specialLoaded, two special ones belong to each, so 10 plain rounds go with 20 hot ones.
        var gun = new CannAttribute { speed = 900f, fireRange = 900f, bulletSize = 3f, frequency = 0.1f, specialLoaded = true };
        shooter.Client.Raise(new CannonRemote { viewId = shooter.View, attribute = gun.ToString(), timeLeft = 1f });
        match.Fly(1.5, [shooter]);
        Assert.InRange(plain, 9, 11);
        Assert.Equal(2 * plain, hot);
    }

    /// <summary>The crosshair confirms the hits of the player's gun, also where the server decides them.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void APilotIsToldOfTheHitsOfHisGun(bool isOwn, int expected)
    {
        using var match = new Match(1, 2, guests: 1);
        (SeatedPlayer pilot, RawPlayer other) = match.TakeOff();
        pilot.World.Enter();
        int told = 0, own = pilot.Plane!.Get<NetView>()!.ViewId;
        pilot.Room.Listen<RoundHit>(hit => told += hit.Shooter == pilot.Plane ? 1 : 0);
        // The result goes straight to the handler in the pilot's world. In the second case the
        // other player hits the pilot, and that must not count as a hit of his own gun.
        RoomServiceCustomEvent.OnEventReceived(new CannonHitResult
        {
            damage = 5f, attackerId = (isOwn ? pilot.Who : other.Who).User, targetViewId = isOwn ? other.View : own,
        });
        Assert.Equal(expected, told);
    }
}
