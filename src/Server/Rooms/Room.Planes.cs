using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>Creates, moves and destroys planes. Only the room decides about that, not the players' machines.</summary>
public sealed partial class Room
{
    const double ReviveSeconds = 5, AskAgain = 3;

    /// <summary>Seconds after a hit during which its shooter gets a kill or an assist if the plane is destroyed.</summary>
    const double Memory = 12;

    /// <summary>Share of its hit points above which a plane counts as undamaged, so that a crash is not blamed on its enemies.</summary>
    const float Sound = 0.34f;

    const float StartHeight = 1300f, StartDistance = 3600f, Apart = 220f, NearCrash = 45f;

    /// <summary>Largest age of a sample, and largest difference between two clocks, in seconds.</summary>
    const double OldestSample = 1.5, ClockError = 0.25;

    int planesLost;

    IEnumerable<Flier> Planes => seats.Where(seat => seat.Plane is not null).Select(seat => seat.Plane!);

    Flier? PlaneOf(int view) => seats.Find(seat => seat.Plane?.View == view)?.Plane;

    /// <summary>The plane with this view id, or null if the player's machine does not fly it.</summary>
    Flier? Controls(Seat seat, int view) => PlaneOf(view) is { } plane && PilotOf(plane) == seat ? plane : null;

    /// <summary>The player whose machine flies a plane.</summary>
    Seat? PilotOf(Flier plane) => PilotOf(plane.Seat, plane.Who);

    Seat? PilotOf(Seat seat, Fighter who) => who.IsRobot ? crews[who.Camp] : seat;

    void BringPlanes()
    {
        foreach (Seat seat in seats)
        {
            bool waits = seat.AskedAt > 0 && now < seat.AskedAt + AskAgain;
            if (waits || seat.Plane is { IsObsolete: false } || now < seat.ReturnsAt || PilotOf(seat, seat.Who) is not { IsReady: true } pilot)
                continue;
            seat.AskedAt = now;
            Tell(pilot, new ReqPlaneViewId { requestId = seat.Who.User });
        }
    }

    void Launch(Seat pilot, SendPlaneViewId answer)
    {
        if (byUser.GetValueOrDefault(answer.requestId) is not { AskedAt: > 0 } seat || seat.Plane is { IsObsolete: false }
            || PilotOf(seat, seat.Who) != pilot || !Numbers(pilot, answer.viewId))
        {
            Suspect(pilot);
            return;
        }
        // the player's machine may have had no plane until now, so missing samples count only from here
        (seat.AskedAt, pilot.HeardAt) = (0, now);
        Flier? before = seat.Plane;
        (Vector3 place, Quaternion heading) = before?.Track.At(now) ?? Start(seat);
        Flier plane = seat.Plane = new Flier(seat, answer.viewId, place, heading, now, before);
        TellAll(new CreatePlane { planes = [Start(plane)] });
    }

    (Vector3 Place, Quaternion Heading) Start(Seat seat)
    {
        int row = seats.Where(other => other.Who.Camp == seat.Who.Camp).TakeWhile(other => other != seat).Count();
        float side = seat.Who.Camp == Fighter.Blue ? -1f : 1f;
        Vector3 place = plan.Centre + new Vector3((row - 2) * Apart + (luck.NextSingle() - 0.5f) * Apart, StartHeight + 60f * row, side * StartDistance);
        return (place, Quaternion.CreateFromAxisAngle(Vector3.UnitY, side < 0 ? 0f : MathF.PI));
    }

    /// <summary>Whether a machine may use this view id for a new object. Each machine has a range of its own.</summary>
    bool Numbers(Seat pilot, int view)
    {
        if (view <= pilot.Actor * Seat.Views || view >= (pilot.Actor + 1) * Seat.Views || PlaneOf(view) is not null)
            return false;
        pilot.LastView = Math.Max(pilot.LastView, view);
        return true;
    }

    static PlaneStart Start(Flier plane) => new()
    {
        viewId = plane.View, position = plane.Track.Last.Position, userId = plane.Seat.Who.User, hp = plane.Hp, maxHp = plane.Numbers.Hp,
        shield = plane.Shield, maxShield = plane.Numbers.Shield, invisible = plane.Invisible, stealth = plane.Numbers.Stealth,
        lockDelay = plane.Numbers.LockDelay, evasion = plane.Numbers.Evasion,
    };

    /// <summary>
    /// Checks the positions that a player's machine sends and passes them on at once. A plane that moved impossibly far stays where it was, for the other
    /// players and for shots at it.
    /// </summary>
    public void Move(Seat seat, ReadOnlySpan<byte> bytes)
    {
        if (!PoseSamples.Unpack(bytes, out double time, poses) || poses.Count == 0)
        {
            Suspect(seat);
            return;
        }
        // after an interruption the network delivers the samples of several seconds at once, and only the latest ones are useful
        if (!seat.IsReady || time > now + ClockError || time < now - OldestSample || !seat.Samples.Take(now))
            return;
        seat.HeardAt = now;
        var astray = new List<PlanePlace>();
        bool jumps = false;
        int sound = 0;
        for (int i = 0; i < poses.Count; i++)
        {
            PoseSample pose = poses[i];
            if (Controls(seat, pose.View) is not { } plane || time <= plane.Told)
                continue;
            if (!plan.IsOnMap(pose.Position) || !plane.FliesTo(time, pose.Position))
            {
                jumps = true;
                var last = plane.Track.Last;
                if (time >= plane.Told + 1)
                    astray.Add(new() { userId = plane.Who.User, position = last.Position, rotation = last.Rotation });
                continue;
            }
            plane.Heard(now);
            // the room may have flown the plane on beyond this time while samples were missing
            if (time <= plane.Track.Last.Time)
                continue;
            plane.Track.Add(time, pose.Position, pose.Rotation);
            poses[sound++] = pose;
        }
        poses.RemoveRange(sound, poses.Count - sound);
        if (sound > 0)
            TellOthers(seat, PoseSamples.Pack(writer, time, poses), surely: false);
        // counted once for all planes: a machine that has just taken over robots may have seen all of them elsewhere
        if (jumps)
            Suspect(seat);
        if (astray.Count == 0 || now < seat.CalledBackAt + 1)
            return;
        seat.CalledBackAt = now;
        Tell(seat, new PlaneBackToPos { planes = [.. astray] });
    }

    /// <summary>
    /// Destroys a plane that has crashed. When no other player is there, an enemy's machine flies the robots; it gets no kill for crashing an undamaged one.
    /// </summary>
    void Crash(Flier plane) =>
        Explode(plane, plane.Who.IsRobot && PilotOf(plane)?.Owner.Camp != plane.Who.Camp && plane.Strength > Sound ? plane.Seat : Pursuer(plane));

    /// <summary>
    /// Tells a player again of a robot that has crashed on his machine only, and that his game has removed: another machine had already taken it over.
    /// </summary>
    void ShowAgain(Seat seat, Flier robot)
    {
        Suspect(seat);
        Tell(seat, new CreatePlane { planes = [Start(robot)] });
    }

    /// <summary>
    /// The player who gets the kill when a plane crashes or is shot down by a stronghold: the enemy who hit it last. Without one, the plane's own seat.
    /// </summary>
    Seat Pursuer(Flier plane) =>
        plane.Hurt.Where(hurt => now - hurt.Value < Memory).OrderByDescending(hurt => hurt.Value).Select(hurt => hurt.Key).FirstOrDefault() ?? plane.Seat;

    void Collide(Flier plane, int otherView)
    {
        if (PlaneOf(otherView) is not { } other || other == plane)
            return;
        double seen = now - 1;
        if (plane.Track.Nearest(other.Track.At(now).Position, seen, now) > NearCrash
            && other.Track.Nearest(plane.Track.At(now).Position, seen, now) > NearCrash)
        {
            Suspect(plane.Seat);
            return;
        }
        Crash(plane);
        Crash(other);
    }

    void Explode(Flier plane, Seat killer, Hold? hold = null)
    {
        if (IsDecided || plane.Seat.Plane != plane)
            return;
        Seat victim = plane.Seat;
        bool own = killer == victim || killer.Who.Camp == victim.Who.Camp;
        int ended = victim.Streak;
        victim.Deeds.Deaths++;
        (victim.Plane, victim.Streak, victim.ReturnsAt, victim.AskedAt) = (null, 0, now + ReviveSeconds, 0);
        int leaderBefore = Leader;
        if (!own)
        {
            killer.Deeds.Kills++;
            killer.Streak++;
            foreach ((Seat helper, double when) in plane.Hurt)
                helper.Deeds.Assists += helper != killer && helper.Who.Camp == killer.Who.Camp && now - when < Memory ? 1 : 0;
        }
        bool first = !own && planesLost++ == 0;
        int leader = Leader;
        bool last = !own && !plan.IsForStrongholds && Math.Max(Kills(Fighter.Blue), Kills(Fighter.Red)) >= plan.Victory;
        bool oneMissing = !own && !plan.IsForStrongholds && Kills(killer.Who.Camp) == plan.Victory - 1;
        TellAll(new PlaneExplode
        {
            viewId = plane.View,
            killerId = own ? hold?.Id ?? victim.Who.User : killer.Who.User,
            continuousKill = first ? 0 : own ? 1 : killer.Streak,
            endKill = !own && ended >= 3,
            reviveTime = (int)(ReviveSeconds * 1000),
            killVoice = oneMissing ? killer.Who.Camp + 2 : first ? 1 : 0,
            teamVoice = !first && !oneMissing && leader != leaderBefore && leader >= 0 ? leader + 1 : 0,
            lastAttack = last,
        });
        foreach (string buff in plane.Spirit.Keys)
            TellAll(News(plane, buff, level: 0));
        TellAll(State());
        report(Score(isOver: false));
        if (last)
            Decide();
    }
}
