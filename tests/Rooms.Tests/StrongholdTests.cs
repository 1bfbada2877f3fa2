/*
 * Checks how hits on strongholds, missiles aimed at them and the buff for destroying one reach the
 * players of a match. Raw players raise network events by hand, and match.Fly or match.Run lets
 * match time pass, so that the answers are there before an assertion reads them. Seated players
 * have a game world of their own, which must be entered before static lookups such as
 * RoomMissiles.Find are meant for that player. FireAtStronghold prepares the two tests that look
 * at a missile in flight.
 */
using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>Strongholds must take the same hits on all machines, and have the same effects there.</summary>
public sealed class StrongholdTests
{
    const int Strongholds = 10004, Firework = 5000004, Rockets = 5000008;

    /// <summary>All players must see the same damage of a stronghold, whatever has hit it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AllPlayersHearOfHitsOnStrongholds(bool rockets)
    {
        using var match = new Match(0, 2, Strongholds, guests: 2, special1: Rockets);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        (RawPlayer shooter, RawPlayer other) = (all[0], all[1]);
        match.Fly(8, all);
        CreateStrongHold hold = other.All<CreateStrongHold>().First();
        // The shooter is steered at the stronghold again every quarter of a second until it is
        // within 1200, because the shot below is reported from wherever it then is.
        while (Vector3.Distance(shooter.Place, hold.position) > 1200f)
            match.Fly(0.25, all, () => shooter.AimAt(hold.position));
        shooter.Client.Raise(rockets
            ? new RocketShellHit { targetId = hold.holdId, targetPos = hold.position, fireId = shooter.Who.User, targetKind = 2 }
            : new CannonHit { targetId = hold.holdId, targetPos = hold.position, fireId = shooter.Who.User, targetKind = 2 });
        match.Fly(0.5, all);
        // The result is looked for at the other player, not the shooter. Its type must fit the
        // shot too: a CannonHitResult does not count after a rocket, nor does a hit without
        // damage.
        Assert.Contains(other.Heard, news => news switch
        {
            RocketShellHitResult hit => rockets && hit.targetViewId == hold.holdId && hit.damage > 0f,
            CannonHitResult hit => !rockets && hit.targetViewId == hold.holdId && hit.damage > 0f,
            _ => false,
        });
    }

    /// <summary>The copy of a missile must have the same target as the missile itself.</summary>
    [Fact]
    public void MissilesAtStrongholdsFlyThereOnAllMachines()
    {
        using var match = new Match(1, 2, Strongholds, guests: 1);
        (int missile, int hold) = FireAtStronghold(match);
        // The payload names the target by the stronghold's number as text, so the copy's target
        // must bear that name. A missing missile or target gives null and fails as well.
        Assert.Equal($"{hold}", RoomMissiles.Find(missile)?.target?.Name);
    }

    /// <summary>They would keep planes of the battle in memory until the next one.</summary>
    [Fact]
    public void MissilesInFlightAreForgottenAfterTheBattle()
    {
        using var match = new Match(1, 2, Strongholds, guests: 1);
        (int missile, _) = FireAtStronghold(match);
        // Without this check the last assertion would also pass if the missile had never arrived.
        // Only 0.3 of its 3 seconds have passed, and the step below adds 0.02, so its survival
        // time cannot be what removes it.
        Assert.NotNull(RoomMissiles.Find(missile));
        FightMgr.Inst!.Object.Destroy();
        match.Pilots[0].World.Step(0.02f);
        Assert.Null(RoomMissiles.Find(missile));
    }

    /// <summary>Lets a guest fire a missile at a stronghold, and goes to the other player's game.</summary>
    /// <returns>numbers of the missile and the stronghold</returns>
    static (int Missile, int Hold) FireAtStronghold(Match match)
    {
        (SeatedPlayer watcher, RawPlayer shooter) = match.TakeOff(10);
        // The missile's number is built from the shooter's actor number, so actor 2 would get
        // 2500. The same number goes into the payload and the event, and the callers use it to
        // find the copy.
        int hold = shooter.All<CreateStrongHold>().First().holdId, missile = shooter.Client.ActorNumber * 1000 + 500;
        string payload = new NetMisPro { misPro = new MisAttribute { id = WeaponAttrMgr.FreeMissile, speed = 300f, survivalTime = 3f, rotAnglePerSec = 10f,
            limitAngle = 30f }, target = $"{hold}", viewID = missile }.ToString();
        shooter.Client.Raise(new MissileRemote
        {
            viewId = shooter.View, missileViewId = missile, payload = payload, muzzlePosition = shooter.Place, muzzleRotation = shooter.Heading,
            serverTime = match.Net.Now, launchSpeed = 200f,
        });
        match.Fly(0.3, [shooter]);
        // Comes last, after the flight has delivered the event, so that the caller's static
        // lookups find the watcher's copy.
        watcher.World.Enter();
        return (missile, hold);
    }

    /// <summary>The machine of a player who returns does not know the rounds that are in the air already.</summary>
    [Fact]
    public void APlayerWhoReturnsFeelsTheHitsOfAStronghold()
    {
        using var match = new Match(2, 2, Strongholds);
        SeatedPlayer back = match.Pilots[1];
        match.Run(2);
        back.Reconnect();
        match.Run(1);
        back.World.Enter();
        int felt = 0;
        back.Room.Listen(FightConst.PLAYER_CANNON_HIT, () => felt++);
        // The result is handed straight to the receiver, with no shot before it, so this machine
        // has no round that belongs to it. The attacker is a stronghold's key, and the target is
        // the view of the plane that the player has after the return. Exactly one hit must be
        // felt, neither none nor two.
        RoomServiceCustomEvent.OnEventReceived(new CannonHitResult
        {
            damage = 5f, attackerId = RoomServiceStrongHold.holdDic.Keys.First(), targetViewId = back.Plane!.Get<NetView>()!.ViewId,
        });
        Assert.Equal(1, felt);
    }

    /// <summary>The area missile is usually in the ground when the server confirms the hit.</summary>
    /// <param name="seconds">flight of the missile's copy</param>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(5f)]
    public void AFireworkExplodesOnceAtAStronghold(float seconds)
    {
        using var match = new Match(1, 2, Strongholds, guests: 1, special1: Firework);
        (SeatedPlayer watcher, RawPlayer shooter) = match.TakeOff(8);
        CreateStrongHold hold = shooter.All<CreateStrongHold>().First();
        while (Vector3.Distance(shooter.Place, hold.position) > 900f)
            match.Fly(0.25, [shooter], () => shooter.AimAt(hold.position));
        watcher.World.Enter();
        int bursts = 0, missile = shooter.Client.ActorNumber * 1000 + 500;
        // Only bursts of the area explosion count. Listening starts before the missile is
        // launched, so that an early explosion is not missed.
        watcher.Room.Listen<Burst>(burst => bursts += burst.Kind == FightConst.POOL_MIS_EXPLOSION_RANGE ? 1 : 0);
        MultiMisAttribute firework = AttributePack.MultiMissile(shooter.Who.Plane, $"{Firework}");
        // The rest of the attributes stay as the pack gives them. The confirmation follows after 2
        // seconds of flight: a survival time of 0.5 is over by then, one of 5 is not.
        firework.survivalTime = seconds;
        shooter.Client.Raise(new MulMissileRemote
        {
            viewId = shooter.View, missileViewId = missile, payload = new NetMisPro { misPro = firework, viewID = missile }.ToString(),
            muzzlePosition = shooter.Place, muzzleRotation = Space.Euler(-30f, 0f, 0f), serverTime = match.Net.Now, launchSpeed = 300f,
        });
        match.Fly(2, [shooter], () => shooter.Heading = Quaternion.Identity);
        shooter.Client.Raise(new RangeMissileHit
        {
            hit = true, fromShooter = true, missileViewId = missile, targetId = hold.holdId, targetKind = 2, targetPos = hold.position,
            serverTime = match.Net.Now,
        });
        match.Fly(0.5, [shooter]);
        // Two would mean that the copy's own end and the confirmed hit both showed an explosion,
        // and zero that neither did.
        Assert.Equal(1, bursts);
        Assert.Contains(shooter.All<MissileHitResult>(), hit => hit.targetViewId == hold.holdId);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADestroyedStrongholdStrengthensTheTeamForAWhile(bool crashes)
    {
        using var match = new Match(0, 2, Strongholds, guests: 2);
        RawPlayer shooter = new(match, match.Plan.Fighters[0]), other = new(match, match.Plan.Fighters[1]);
        match.Fly(8, [shooter, other]);
        CreateStrongHold hold = other.All<CreateStrongHold>().First();
        while (Vector3.Distance(shooter.Place, hold.position) > 1200f)
            match.Fly(0.25, [shooter, other], () => shooter.AimAt(hold.position));
        // Keeps both planes at speed 0 while time passes, so the shooter stays within reach of the
        // stronghold. One round is one pose sample, and the optional action runs in each, so a
        // second of firing raises PoseSamples.Rate hits.
        void Hover(double seconds, Action? each = null)
        {
            for (int i = 0; i < seconds * PoseSamples.Rate; i++)
            {
                shooter.Step(speed: 0f);
                other.Step(speed: 0f);
                each?.Invoke();
                match.Run(1.0 / PoseSamples.Rate);
            }
        }

        // Fires in bursts of one second until the other player hears of the destruction, for 300
        // bursts at most, so a stronghold that never falls cannot hang the test.
        for (int i = 0; i < 300 && !other.All<SendCrashStrongHold>().Any(); i++)
            Hover(1, () => shooter.Client.Raise(new CannonHit
            {
                targetId = hold.holdId, targetPos = hold.position, fireId = shooter.Who.User, targetKind = 2,
            }));
        Hover(0.5);
        Assert.Equal((true, $"{shooter.Who.User}"), (other.All<TeamBuff>().Last().on, other.All<TeamBuff>().Last().userId));
        if (crashes)
            shooter.Client.Raise(new PlaneCrash { viewId = shooter.View });
        // A crash of the shooter must end the buff within half a second. Otherwise it has to run
        // out by itself, which the 31 seconds allow for. The last TeamBuff message decides, since
        // the earlier one switched it on.
        Hover(crashes ? 0.5 : 31);
        Assert.False(other.All<TeamBuff>().Last().on);
    }
}
