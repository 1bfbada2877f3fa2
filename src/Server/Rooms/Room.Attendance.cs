using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>People come late, lose the line, and leave. The battle goes on, and no player pays for another's network.</summary>
public sealed partial class Room
{
    /// <summary>Seconds for which an empty seat waits for its owner. In a duel it waits as long as a player may take to load.</summary>
    const double SeatKept = 20;

    /// <summary>Seconds without a sample: the room flies the plane on; another player's machine takes over the robots; and the line is
    /// closed.</summary>
    const double Silence = 0.5, LongSilence = 1, LongestSilence = 10;

    /// <summary>How a plane without a pilot circles: degrees and units a second, and at least this share of its top speed.</summary>
    const float Turn = 12f, Climb = 40f, Slowest = 0.4f;
    const double LongestStep = 1;

    /// <summary>Whose machine flies the robots of each side, and whose runs the strongholds.</summary>
    readonly Seat?[] crews = new Seat?[2];
    Seat? master;
    double nextGlide;

    /// <summary>The side that has won because the other one has left.</summary>
    int? leftAlone;

    /// <summary>Two people against each other.</summary>
    bool IsDuel => seats.Count == 2 && People.Count() == 2;

    /// <summary>He leaves for good, and is paid for what he has done so far. His game closes the line itself: one that breaks it takes up
    /// again.</summary>
    public void Quit(int user)
    {
        if (IsDecided || !byUser.TryGetValue(user, out Seat? seat) || seat.IsGone)
            return;
        report(Score(isOver: false) with { Left = Paid(seat, plan.Seconds) });
        (seat.HasSettled, seat.IsGone) = (true, true);
        if (seat.Line is { } line)
            Leave(seat, line);
    }

    void Count(double passed)
    {
        foreach (Seat seat in People)
            seat.Own.Seconds += seat.IsReady && !IsSilent(seat) && (seat.Plane is not null || now < seat.ReturnsAt + 1) ? passed : 0;
    }

    void Attend()
    {
        if (crews.Any(pilot => pilot is not null && IsSilent(pilot)))
            ShareRobots();
        foreach (Seat seat in People)
        {
            if (seat.Line is { } line && seat.IsReady && IsSilent(seat) && now > seat.HeardAt + LongestSilence)
            {
                line.Close();
                Leave(seat, line);
            }
            seat.OnLineAt = seat.Line is null ? seat.OnLineAt : now;
            if (seat.IsReady || seat.IsKeptByRobot || !seat.IsGone && now < seat.LeftAt + (IsDuel && now < seat.OnLineAt + SeatKept ? Patience : SeatKept))
                continue;
            if (IsDuel && People.First(other => other != seat) is { IsReady: true } winner)
            {
                leftAlone = winner.Who.Camp;
                Decide();
                return;
            }
            if (plan.Robot is { } robot)
                Sit(seat, robot with { User = seat.Owner.User, Camp = seat.Owner.Camp, Name = RobotCrew.Mark + seat.Owner.Name });
        }
    }

    /// <summary>A seat changes hands, and its plane with it.</summary>
    void Sit(Seat seat, Fighter who)
    {
        (seat.Who, seat.AskedAt) = (who, 0);
        Introduce(seat);
    }

    /// <summary>All hear who sits there, and whether he is away.</summary>
    void Introduce(Seat seat) => TellAll(new PlayerInfoUpdate { players = [Info(seat)] });

    /// <summary>His machine has planes to fly, and sends no samples.</summary>
    bool IsSilent(Seat seat) => now > seat.HeardAt + LongSilence && Planes.Any(plane => PilotOf(plane) == seat);

    /// <summary>Robots are flown by a machine of their own side, as long as there is one.</summary>
    /// <returns>whether anything has changed; then all players have been told</returns>
    bool ShareRobots()
    {
        Seat[] able = [.. People.Where(seat => seat.IsReady && !IsSilent(seat))];
        // better a slow machine than none
        able = able.Length > 0 ? able : [.. People.Where(seat => seat.IsReady)];
        Seat? Choose(Seat? before, int camp)
        {
            Seat[] best = Array.Exists(able, seat => seat.Owner.Camp == camp) ? Array.FindAll(able, seat => seat.Owner.Camp == camp) : able;
            return before is not null && best.Contains(before) ? before : best.FirstOrDefault();
        }

        bool changed = false;
        for (int camp = 0; camp < crews.Length; camp++)
        {
            Seat? next = Choose(crews[camp], camp);
            if (next == crews[camp])
                continue;
            changed = true;
            crews[camp] = next;
            next?.HeardAt = now;
            foreach (Seat seat in seats)
                seat.AskedAt = seat.Who.IsRobot && seat.Who.Camp == camp ? 0 : seat.AskedAt;
        }
        changed |= master is null || !able.Contains(master);
        master = master is not null && able.Contains(master) ? master : able.FirstOrDefault();
        if (changed)
            TellAll(Crews());
        return changed;
    }

    MasterChg Crews() => new()
    {
        masterUserId = master?.Owner.User ?? 0, blueCrewUserId = crews[Fighter.Blue]?.Owner.User ?? 0, redCrewUserId = crews[Fighter.Red]?.Owner.User ?? 0,
    };

    /// <summary>Planes without samples fly a wide circle, until their pilot or another machine has them again.</summary>
    void FlyOn()
    {
        if (now < nextGlide)
            return;
        nextGlide = now + 1.0 / PoseSamples.Rate;
        foreach (Flier plane in Planes)
        {
            double silent = now - plane.HeardAt;
            if (silent < Silence)
                continue;
            var (time, place, heading) = plane.Track.Last;
            // as far behind the truth as its pilot's samples were
            double next = plane.Told + silent;
            if (next <= time)
                continue;
            // when the server's machine has slept it is a long way, and still a circle
            for (double left = next - time; left > 0; left -= LongestStep)
                (place, heading) = Circle(plane, place, heading, (float)Math.Min(left, LongestStep));
            plane.Track.Add(next, place, heading);
            poses.Clear();
            poses.Add(new(plane.View, place, heading));
            TellOthers(PilotOf(plane), PoseSamples.Pack(writer, next, poses), surely: false);
        }
    }

    (Vector3 Place, Quaternion Heading) Circle(Flier plane, Vector3 place, Quaternion heading, float seconds)
    {
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, heading);
        float bearing = MathF.Atan2(ahead.X, ahead.Z) + Turn * MathF.PI / 180f * seconds;
        float climb = Math.Clamp(plan.Centre.Y + StartHeight - place.Y, -Climb, Climb);
        // two samples that lie close to each other tell any speed
        float speed = Math.Clamp(plane.Track.Speed, plane.Numbers.TopSpeed * Slowest, plane.Numbers.TopSpeed);
        Vector3 Way() => new Vector3(MathF.Sin(bearing) * speed, climb, MathF.Cos(bearing) * speed) * seconds;
        if (!plan.IsOnMap(place + Way()))
            bearing = MathF.Atan2(plan.Centre.X - place.X, plan.Centre.Z - place.Z);
        return (place + Way(), Quaternion.CreateFromAxisAngle(Vector3.UnitY, bearing));
    }
}
