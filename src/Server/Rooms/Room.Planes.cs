using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>Planes come, fly and fall on the room's word alone.</summary>
public sealed partial class Room
{
    const double ReviveSeconds = 5, KeepsPlane = 10;

    /// <summary>Seconds in which whoever hurt a plane still has to do with its end.</summary>
    const double Memory = 12;

    const float StartHeight = 1300f, StartDistance = 3600f, Apart = 220f, NearCrash = 45f;

    /// <summary>A sample may be this old, and clocks differ by this much.</summary>
    const double OldestSample = 1.5, ClockError = 0.25;

    int planesLost;

    IEnumerable<Flier> Planes => seats.Where(seat => seat.Plane is not null).Select(seat => seat.Plane!);

    Flier? PlaneOf(int view) => seats.Find(seat => seat.Plane?.View == view)?.Plane;

    /// <summary>The plane, if this player's machine is the one that flies it.</summary>
    Flier? Controls(Seat seat, int view) => PlaneOf(view) is { } plane && PilotOf(plane.Seat) == seat ? plane : null;

    /// <summary>On whose machine somebody's plane is flown.</summary>
    Seat? PilotOf(Seat seat) => seat.Who.IsRobot ? master : seat;

    void BringPlanes()
    {
        foreach (Seat seat in seats)
        {
            if (seat.Plane is { } plane && !seat.Who.IsRobot && seat.Line is null && now > seat.LeftAt + KeepsPlane)
                Crash(plane);
            if (seat.Plane is not null || seat.IsAsked || now < seat.ReturnsAt || PilotOf(seat) is not { IsReady: true } pilot)
                continue;
            seat.IsAsked = true;
            Tell(pilot, new ReqPlaneViewId { requestId = seat.Who.User });
        }
    }

    void Launch(Seat pilot, SendPlaneViewId answer)
    {
        if (byUser.GetValueOrDefault(answer.requestId) is not { IsAsked: true, Plane: null } seat || PilotOf(seat) != pilot || !Numbers(pilot, answer.viewId))
        {
            Suspect(pilot);
            return;
        }
        seat.IsAsked = false;
        int row = seats.Where(other => other.Who.Camp == seat.Who.Camp).TakeWhile(other => other != seat).Count();
        float side = seat.Who.Camp == Fighter.Blue ? -1f : 1f;
        var place = plan.Centre + new Vector3((row - 2) * Apart + (luck.NextSingle() - 0.5f) * Apart, StartHeight + 60f * row, side * StartDistance);
        Quaternion heading = Quaternion.CreateFromAxisAngle(Vector3.UnitY, side < 0 ? 0f : MathF.PI);
        var plane = seat.Plane = new Flier(seat, answer.viewId, place, heading, now);
        TellAll(new CreatePlane { planes = [Start(plane)] });
    }

    /// <summary>Each machine numbers what it makes within a range of its own.</summary>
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
        shield = plane.Shield, maxShield = plane.Numbers.Shield, invisible = plane.Invisible,
    };

    /// <summary>Passes on where planes are, at once. A plane that jumps stays where it was, for all others and for every shot at it.</summary>
    public void Move(Seat seat, ReadOnlySpan<byte> bytes)
    {
        if (!seat.IsReady || !PoseSamples.Unpack(bytes, out double time, poses) || poses.Count == 0)
        {
            Suspect(seat);
            return;
        }
        if (time > now + ClockError || time < now - OldestSample)
            return;
        int sound = 0;
        for (int i = 0; i < poses.Count; i++)
        {
            PoseSample pose = poses[i];
            if (Controls(seat, pose.View) is not { } plane || plane.Track.Last is var last && time <= last.Time)
                continue;
            float possible = (plane.Numbers.TopSpeed * 1.5f + 80f) * (float)(time - last.Time + 0.1);
            if (Vector3.Distance(pose.Position, last.Position) > possible)
            {
                Suspect(seat);
                if (time < last.Time + 1 || now < seat.CalledBackAt + 1)
                    continue;
                seat.CalledBackAt = now;
                Tell(seat, new PlaneBackToPos { planes = [new() { userId = plane.Seat.Who.User, position = last.Position, rotation = last.Rotation }] });
                continue;
            }
            plane.Track.Add(time, pose.Position, pose.Rotation);
            poses[sound++] = pose;
        }
        poses.RemoveRange(sound, poses.Count - sound);
        if (sound > 0)
            TellOthers(seat, PoseSamples.Pack(writer, time, poses), surely: false);
    }

    void Crash(Flier plane) => Explode(plane, Pursuer(plane));

    /// <summary>Whoever flies into something, or into the fire of a stronghold, was driven there by the one who hurt him last.</summary>
    Seat Pursuer(Flier plane) =>
        plane.Hurt.Where(hurt => now - hurt.Value < Memory).OrderByDescending(hurt => hurt.Value).Select(hurt => hurt.Key).FirstOrDefault() ?? plane.Seat;

    void Collide(Flier plane, int otherView)
    {
        if (PlaneOf(otherView) is not { } other || other == plane)
            return;
        double seen = now - 1;
        if (plane.Track.Nearest(other.Track.At(now).Position, seen, now) > NearCrash && other.Track.Nearest(plane.Track.At(now).Position, seen, now) > NearCrash)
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
        victim.Deaths++;
        (victim.Plane, victim.Streak, victim.ReturnsAt) = (null, 0, now + ReviveSeconds);
        int leaderBefore = Leader;
        if (!own)
        {
            killer.Kills++;
            killer.Streak++;
            foreach ((Seat helper, double when) in plane.Hurt)
                helper.Assists += helper != killer && helper.Who.Camp == killer.Who.Camp && now - when < Memory ? 1 : 0;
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
        TellAll(State());
        report(Score(isOver: false));
        if (last)
            Decide();
    }
}
