/*
 * Drops strongholds at fixed places, lets their weapons fire at nearby planes, and turns the
 * damage that players do to them into score. Room.Step runs MindHolds only in a battle that has
 * begun and is undecided, and from there new strongholds are raised, landings announced and
 * weapons fired. Firing only sends a message: a plane loses health when a report of the hit
 * arrives and matches the burst or missile remembered here. A fall removes the stronghold and sets
 * the time at which MindHolds fills its place again.
 */
using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>A stronghold on the map, or one that is still landing there.</summary>
public sealed class Hold(int id, string kind, Vector3 place, float hp, HoldWeapon[] weapons, double arrives)
{
    public int Id => id;
    public string Kind => kind;
    public Vector3 Place => place;
    public float MostHp { get; } = hp;
    public float Hp { get; set; } = hp;
    public HoldWeapon[] Weapons => weapons;
    public double Arrives => arrives;

    /// <summary>True when the stronghold has landed and the players have been told.</summary>
    public bool Stands { get; set; }

    /// <summary>Time at which each weapon can fire again.</summary>
    public double[] Ready { get; } = [.. weapons.Select(_ => arrives + 3)];

    /// <summary>
    /// The plane that each gun has fired at last; null when that plane has cloaked itself. <see cref="Rounds"/> has the number of rounds that can still hit it.
    /// </summary>
    public Flier?[] Prey { get; } = new Flier?[weapons.Length];
    /// <summary>
    /// Set anew with each burst and reduced by each report that names the current prey, so it can
    /// fall below zero until the next burst.
    /// </summary>
    public int[] Rounds { get; } = new int[weapons.Length];
}

/// <summary>Strongholds belong to no side. They shoot at every plane that comes near, and players get points for damaging them.</summary>
public sealed partial class Room
{
    const int FirstHold = 901, FirstArmory = 951, FirstMissile = 60001, FallPoints = 50;
    const double DropSeconds = 6, NextAfter = 12, GunPause = 4.5, LauncherPause = 11, BurstSeconds = 1.6, RoundPause = 0.12, DoubleSeconds = 120;
    const float HoldRange = 2600f, GunDamage = 9f, LauncherDamage = 140f, FortHp = 9000f, DepotHp = 4500f, HpAPoint = 12f;

    /// <summary>Places for strongholds, on level ground of their map. Each game sets them on its own terrain.</summary>
    static readonly Vector3[] holdPlaces = [new(0, 0, 0), new(-2200, 0, -1000), new(2000, 0, 2200)];

    readonly List<Hold> holds = [];
    /// <summary>
    /// Missiles launched and not yet reported as hits. Removing the id at the first hit makes a
    /// repeated report worthless.
    /// </summary>
    readonly HashSet<int> holdMissiles = [];
    /// <summary>
    /// Earliest time for the next stronghold at each place, in seconds since the battle began, not
    /// in room time.
    /// </summary>
    readonly double[] nextHold = [0, 30, 60];
    int holdsMade, missilesMade;
    bool pointsDouble;

    void MindHolds()
    {
        if (!plan.IsForStrongholds)
            return;
        for (int i = 0; i < nextHold.Length; i++)
        {
            double start = EndsAt - plan.Seconds;
            // The entry in nextHold stays in the past after a stronghold is raised, so the search
            // for one at this place is what prevents another on the next step.
            if (now >= start + nextHold[i] && !holds.Exists(hold => hold.Id % nextHold.Length == i))
                Raise(i);
        }
        foreach (Hold hold in holds)
        {
            if (!hold.Stands && now >= hold.Arrives)
            {
                hold.Stands = true;
                TellAll(new AiReady { holdId = hold.Id });
            }
            // This also runs for a stronghold that is still landing; its weapons stay silent
            // because Ready starts 3 seconds after the arrival.
            Shoot(hold);
        }
        if (pointsDouble || now < EndsAt - DoubleSeconds)
            return;
        pointsDouble = true;
        TellAll(new StrongHoldDoubleScore());
    }

    void Raise(int place)
    {
        // The id must leave the place as its remainder by 3, because MindHolds and Hurt read the
        // place from it. Each stronghold has its own block of three ids: the first, at place 0,
        // starts from 901 with remainder 1, so 2 is added and it becomes 903.
        int id = FirstHold + holdsMade++ * nextHold.Length;
        id += (place - id % nextHold.Length + nextHold.Length) % nextHold.Length;
        bool fort = place == 0;
        // Even weapons are guns and odd ones launchers. Armory ids depend only on the place, 951
        // to 954 for the fort and 959 and 960 for place 1, so a successor reuses them; they are
        // unique only while a place holds one stronghold.
        HoldWeapon Arm(int i) => new() { weaponType = i % 2 == 0 ? HoldWords.Gun : HoldWords.Launcher, armoryId = FirstArmory + place * 8 + i };
        HoldWeapon[] weapons = [.. Enumerable.Range(0, fort ? 4 : 2).Select(Arm)];
        string kind = fort ? HoldWords.Fort : place == 1 ? HoldWords.Depot : HoldWords.Radar;
        var hold = new Hold(id, kind, plan.Centre + holdPlaces[place], fort ? FortHp : DepotHp, weapons, now + DropSeconds);
        holds.Add(hold);
        TellAll(Tell(hold));
    }

    /// <summary>
    /// The landing time is what remains of it, so a player who joins 4 seconds into the 6-second
    /// drop gets 2000 ms, and 0 once it is down.
    /// </summary>
    CreateStrongHold Tell(Hold hold) => new()
    {
        hp = hold.Hp, maxHp = hold.MostHp, holdType = hold.Kind, holdId = hold.Id, position = hold.Place,
        moveTime = (int)(Math.Max(hold.Arrives - now, 0) * 1000), weapons = hold.Weapons,
    };

    void TellOfHolds(Seat seat)
    {
        foreach (Hold hold in holds)
            Tell(seat, Tell(hold));
        if (plan.IsForStrongholds)
            Tell(seat, HoldScores());
        if (pointsDouble)
            Tell(seat, new StrongHoldDoubleScore());
    }

    void Shoot(Hold hold)
    {
        for (int i = 0; i < hold.Weapons.Length; i++)
        {
            // Ready minus GunPause is the moment of firing. A burst fired at 100 sets Ready to
            // 104.5 and lasts until 101.6; if the prey cloaks before then, clearing it makes
            // HoldHits refuse the remaining rounds. Launchers set no prey, so this never applies
            // to them.
            if (hold.Prey[i]?.Invisible == Unseen && now < hold.Ready[i] - GunPause + BurstSeconds)
            {
                hold.Prey[i] = null;
                TellAll(new StrongStopFireCannon { holdId = hold.Id, armoryId = hold.Weapons[i].armoryId });
            }
            if (now < hold.Ready[i])
                continue;
            Flier? target = Planes.Where(plane => plane.Invisible != Unseen && now > plane.BornAt + 3)
                .Select(plane => (plane, away: Vector3.Distance(plane.Track.At(now).Position, hold.Place)))
                .Where(seen => seen.away < HoldRange).OrderBy(seen => seen.away).Select(seen => seen.plane).FirstOrDefault();
            // Ready is left alone, so the weapon fires on the first step that finds a target.
            if (target is null)
                continue;
            HoldWeapon weapon = hold.Weapons[i];
            // A burst counts 14 rounds: 1.6 / 0.12 is cut to 13, plus the one fired at time zero.
            if (weapon.weaponType == HoldWords.Gun)
            {
                (hold.Ready[i], hold.Prey[i], hold.Rounds[i]) = (now + GunPause, target, (int)(BurstSeconds / RoundPause) + 1);
                TellAll(new StrongFireCannon
                {
                    holdId = hold.Id, targetViewId = target.View, armoryId = weapon.armoryId, intervalMs = (int)(RoundPause * 1000),
                    durationMs = (int)(BurstSeconds * 1000),
                    turnSpeed = 90, bulletSpeed = 1400f, bulletLifeMs = 1900,
                });
                continue;
            }
            hold.Ready[i] = now + LauncherPause;
            int missile = FirstMissile + missilesMade++;
            holdMissiles.Add(missile);
            TellAll(new StrongFireMissile
            {
                holdId = hold.Id, targetViewId = target.View, armoryId = weapon.armoryId, missileId = missile, turnSpeed = 90, speed = 420f,
                lifeTimeMs = 8000, acc = 150f, rotAnglePerSec = 32f, limitAngle = 110f,
            });
        }
    }

    /// <summary>
    /// Handles the report that a stronghold has hit a plane. It comes from the machine of the plane's pilot; for gun rounds, the master's machine can send it,
    /// too.
    /// </summary>
    void HoldHits(Seat seat, int shot, int targetView, bool isMissile, int armory)
    {
        // Missile hits count only from the target's pilot.
        if (PlaneOf(targetView) is not { } target || PilotOf(target) != seat && (isMissile || seat != master))
            return;
        // Only strongholds still in the list are found, so shots that arrive after their
        // stronghold fell do nothing.
        Hold? hold = holds.Find(hold => Array.Exists(hold.Weapons, weapon => weapon.armoryId == armory));
        // The limit is 4160 rather than the firing range of 2600, since the plane flies on between
        // shot and report.
        if (hold is null || Vector3.Distance(target.Track.At(now).Position, hold.Place) > HoldRange * 1.6f)
            return;
        int gun = Array.FindIndex(hold.Weapons, weapon => weapon.armoryId == armory);
        if (!isMissile && hold.Prey[gun] == target && hold.Rounds[gun]-- > 0)
        {
            float round = GunDamage * target.CannonShare;
            TellAll(new CannonHitResult { damage = round, targetViewId = targetView, attackerId = hold.Id });
            Hurt(target, null, round, hold);
        }
        else if (isMissile && holdMissiles.Remove(shot))
        {
            float blow = LauncherDamage * target.MissileShare;
            TellAll(new MissileHitResult { hit = true, damage = blow, missileViewId = shot, targetViewId = targetView, attackerId = hold.Id });
            Hurt(target, null, blow, hold);
        }
    }

    void Hurt(Hold hold, Seat shooter, float damage)
    {
        // Damage beyond the remaining health earns nothing, and health stops at zero.
        damage = MathF.Min(damage, hold.Hp);
        hold.Hp -= damage;
        shooter.HoldDamage += damage;
        // Only whole points are paid and the rest stays with the seat: 30 damage gives 2 points
        // and keeps 6, so another 6 give a third.
        int points = (int)(shooter.HoldDamage / HpAPoint);
        shooter.HoldDamage -= points * HpAPoint;
        // Doubling covers the bonus for the fall too: a last hit worth 3 points gives 53, or 106
        // in the final two minutes.
        shooter.Deeds.HoldScore += (points + (hold.Hp <= 0f ? FallPoints : 0)) * (pointsDouble ? 2 : 1);
        if (points > 0 || hold.Hp <= 0f)
            TellAll(HoldScores());
        if (hold.Hp <= 0f)
        {
            holds.Remove(hold);
            // Converted to seconds since the start, as MindHolds expects: a fall 100 seconds into
            // the battle allows the next drop at 112.
            nextHold[hold.Id % nextHold.Length] = now - (EndsAt - plan.Seconds) + NextAfter;
            TellAll(new SendCrashStrongHold { holdId = hold.Id });
            Cheer(hold, shooter);
        }
        if (Math.Max(HoldScore(Fighter.Blue), HoldScore(Fighter.Red)) >= plan.Victory)
            Decide();
    }

    StrongHoldScoreChg HoldScores() => new()
    {
        blueHoldScore = HoldScore(Fighter.Blue), redHoldScore = HoldScore(Fighter.Red),
        players = [.. seats.Select(seat => new HoldScore { userId = seat.Who.User, strongHoldScore = seat.HoldScore })],
    };
}
