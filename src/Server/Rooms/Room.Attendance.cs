using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>Handles players who come late, lose the connection or leave. The battle goes on, and a bad connection harms no other player.</summary>
public sealed partial class Room
{
    /// <summary>Seconds before a robot takes over an empty seat. In a duel the seat is kept for as long as loading may take.</summary>
    const double SeatKept = 20;

    /// <summary>
    /// Seconds without a sample after which the room flies the plane on; its cannon falls silent, and another player's machine takes over the robots; and the
    /// connection is closed.
    /// </summary>
    const double Silence = 0.5, LongSilence = 1, LongestSilence = 10;

    /// <summary>Flight of a plane without a pilot: turn in degrees a second, climb in units a second, and lowest speed as a share of the top speed.</summary>
    const float Turn = 12f, Climb = 40f, Slowest = 0.4f;
    const double LongestStep = 1;

    /// <summary>The players whose machines fly the robots of each side. The machine of <see cref="master"/> runs the strongholds.</summary>
    readonly Seat?[] crews = new Seat?[2];
    Seat? master;
    double nextGlide;

    /// <summary>The side that has won a duel because the opponent has left.</summary>
    int? leftAlone;

    /// <summary>Whether the battle is one player against another.</summary>
    bool IsDuel => seats.Count == 2 && People.Count() == 2;

    /// <summary>
    /// Removes a player who leaves for good and reports the pay so far. The game closes the connection itself: if the server did, the game would reconnect.
    /// </summary>
    public void Quit(int user)
    {
        if (IsDecided || !byUser.TryGetValue(user, out Seat? seat) || seat.IsGone)
            return;
        report(Score(isOver: false) with { Left = Paid(seat, plan.Seconds) });
        (seat.HasSettled, seat.IsGone) = (true, true);
        if (seat.Line is { } line)
            Leave(seat, line);
    }

    /// <summary>Called when a player has chosen another plane or other weapons. They count when the player returns to the battle.</summary>
    public void Refit(Fighter who) => byUser[who.User].Next = who;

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
            if (seat.IsReady || seat.IsKeptByRobot || !seat.IsGone && now < seat.LeftAt + (IsDuel && IsNear(seat) ? Patience : SeatKept))
                continue;
            if (IsDuel)
            {
                // an opponent who is reconnecting wins on his return
                if (People.First(other => other != seat) is not { IsReady: true } winner)
                    continue;
                leftAlone = winner.Who.Camp;
                Decide();
                return;
            }
            if (plan.Robot is { } robot)
                Sit(seat, robot with { User = seat.Owner.User, Camp = seat.Owner.Camp, Name = RobotCrew.Mark + seat.Owner.Name });
        }
    }

    /// <summary>Gives a seat and its plane to a player or a robot.</summary>
    void Sit(Seat seat, Fighter who)
    {
        if (!ReferenceEquals(seat.Who, who))
            seat.Plane?.IsObsolete = true;
        (seat.Who, seat.AskedAt) = (who, 0);
        Introduce(seat);
    }

    /// <summary>Tells all players who has the seat, and whether its owner is away.</summary>
    void Introduce(Seat seat) => TellAll(new PlayerInfoUpdate { players = [Info(seat)] });

    /// <summary>Whether a player is connected, or has lost the connection a moment ago and may be back soon.</summary>
    bool IsNear(Seat seat) => !seat.IsGone && now < seat.OnLineAt + SeatKept;

    /// <summary>Whether a player's machine has planes to fly but sends no samples.</summary>
    bool IsSilent(Seat seat) => now > seat.HeardAt + LongSilence && Planes.Any(plane => PilotOf(plane) == seat);

    /// <summary>Chooses the machines that fly the robots. Each side's robots are flown by a player of that side, if there is one.</summary>
    /// <returns>whether anything has changed; then all players have been told</returns>
    bool ShareRobots()
    {
        Seat[] able = [.. People.Where(seat => seat.IsReady && !IsSilent(seat))];
        // a machine that sends no samples is still better than none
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

    /// <summary>Flies planes without samples in a wide circle, until a machine sends samples for them again.</summary>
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
            if (plane.Fires && silent > LongSilence)
                CeaseFire(plane);
            var (time, place, heading) = plane.Track.Last;
            // keep the delay that the pilot's samples had
            double next = plane.Told + silent;
            if (next <= time)
                continue;
            // after a pause of the server's machine this is a long way, which short steps keep on the circle
            for (double left = next - time; left > 0; left -= LongestStep)
                (place, heading) = Circle(plane, place, heading, (float)Math.Min(left, LongestStep));
            plane.Track.Add(next, place, heading);
            poses.Clear();
            poses.Add(new(plane.View, place, heading));
            TellOthers(PilotOf(plane), PoseSamples.Pack(writer, next, poses), surely: false);
        }
    }

    /// <summary>
    /// Ends the cannon fire that the others see. Its pilot, who is no longer heard, cannot tell them. If the fire goes on, the pilot's game reports it again
    /// when it hears this.
    /// </summary>
    void CeaseFire(Flier plane)
    {
        plane.Fires = false;
        TellAll(new CancelCannonRemote { viewId = plane.View });
    }

    (Vector3 Place, Quaternion Heading) Circle(Flier plane, Vector3 place, Quaternion heading, float seconds)
    {
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, heading);
        float bearing = MathF.Atan2(ahead.X, ahead.Z) + Turn * MathF.PI / 180f * seconds;
        float climb = Math.Clamp(plan.Centre.Y + StartHeight - place.Y, -Climb, Climb);
        // two samples that are close in time can give any speed
        float speed = Math.Clamp(plane.Track.Speed, plane.Numbers.TopSpeed * Slowest, plane.Numbers.TopSpeed);
        Vector3 Way() => new Vector3(MathF.Sin(bearing) * speed, climb, MathF.Cos(bearing) * speed) * seconds;
        if (!plan.IsOnMap(place + Way()))
            bearing = MathF.Atan2(plan.Centre.X - place.X, plan.Centre.Z - place.Z);
        return (place + Way(), Quaternion.CreateFromAxisAngle(Vector3.UnitY, bearing));
    }
}
