/*
 * Simulates a battle and compares the planes that pilots see with the paths those planes really
 * flew. The constructor runs the whole match with Look as its callback. Look records where a plane
 * is in the world of the pilot who flies it, then hands what other pilots see to Compare, which
 * finds the matching moment on the recorded path through Nearest and On. The properties turn the
 * collected lists into figures, and the small classes at the end report them. Of keeps a finished
 * flight, so that several figures share it.
 */
using System.Numerics;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Rooms;
using Saltwing.Rooms.Tests;

namespace Saltwing.Measurements;

/// <summary>How accurately players see each other fly: 16 players fight over a network with a delay of 150 ± 20 ms that loses every twentieth packet.</summary>
sealed class RemoteFlight
{
    const int Players = 16;
    const double Warm = 12, Seconds = 45;

    /// <summary>Share by which a speed must differ to look wrong.</summary>
    const float Notable = 0.2f;

    /// <summary>
    /// Holds at most two flights, one for each value of unequal. RemoteFlightJump reads the unequal
    /// one, the other figures the equal one.
    /// </summary>
    static readonly Dictionary<bool, RemoteFlight> flown = [];

    /// <summary>
    /// By ViewId. Times ascend, and an entry is added when the place has changed, so the last time
    /// tells when the plane last moved.
    /// </summary>
    readonly Dictionary<int, List<(double Time, Vector3 Place)>> truth = [];
    /// <summary>
    /// By watching pilot and ViewId. True is the time of the last comparison, not a place on the
    /// true path.
    /// </summary>
    readonly Dictionary<(SeatedPlayer, int), (Vector3 Shown, double True)> last = [];
    readonly List<double> off = [], steps = [], behind = [];
    readonly Dictionary<SeatedPlayer, int> seen = [];
    long pictures, wrong;

    RemoteFlight(bool unequal)
    {
        using var match = new Match(Players, Players, quality: new LineQuality(0.075, 0.01, 0.05), seed: 7);
        if (unequal)
        {
            // Paces run from 1 to 5 and start over: pilot 7 gets 1 + 7 % 5 = 3.
            for (int i = 0; i < Players; i++)
                match.Pilots[i].Pace = 1 + i % 5;
        }
        double begun = match.Time;
        match.Run(Warm + Seconds, () =>
        {
            Look(match, match.Time > begun + Warm);
            return true;
        });
        // The busiest pilot counts, over the whole match with its warm-up: 150,000 bytes in 60 s
        // give 20 kbit/s.
        KilobitsUp = match.Pilots.Max(pilot => pilot.Line.Sent) * 8 / 1000.0 / match.Time;
        KilobitsDown = match.Pilots.Max(pilot => pilot.Line.Received) * 8 / 1000.0 / match.Time;
    }

    /// <summary>The flight is simulated once for all figures.</summary>
    public static RemoteFlight Of(bool unequal) => flown.TryGetValue(unequal, out RemoteFlight? known) ? known : flown[unequal] = new RemoteFlight(unequal);

    public double KilobitsUp { get; }
    public double KilobitsDown { get; }
    public double OffPath => At(off, 0.95);
    public double WrongStep => At(steps, 0.99);
    public double LargestJump => steps.Max();
    public double WrongSpeed => 100.0 * wrong / pictures;
    public double Behind => At(behind, 0.5) * 1000;

    static double At(List<double> values, double share)
    {
        // Sorting loses the order of measurement, which no figure needs. The index is cut to a
        // whole number: for 200 values and a share of 0.95, 189.05 becomes 189.
        values.Sort();
        return values[(int)(share * (values.Count - 1))];
    }

    void Look(Match match, bool counts)
    {
        foreach (SeatedPlayer pilot in match.Pilots)
        {
            pilot.World.Enter();
            if (pilot.Plane is { } own && own.Get<NetView>() is { } view)
            {
                if (!truth.TryGetValue(view.ViewId, out List<(double Time, Vector3 Place)>? path))
                    truth[view.ViewId] = path = [];
                if (path.Count == 0 || path[^1].Place != own.Object.Position)
                    path.Add((match.Net.Now, own.Object.Position));
            }
        }
        // Paths are recorded during the warm-up too, because Compare needs half a second of
        // history.
        if (!counts)
            return;
        foreach (SeatedPlayer pilot in match.Pilots)
        {
            // A pilot without a new picture since the last look would otherwise be counted twice.
            // A missing entry reads as 0, so a pilot who has no picture yet is skipped as well.
            if (seen.GetValueOrDefault(pilot) == pilot.Pictures)
                continue;
            seen[pilot] = pilot.Pictures;
            pilot.World.Enter();
            foreach (NetView view in NetView.All)
            {
                if (view.Get<MyRoomServicePlaneTransSync>() is not { FlownHere: false, Behind: > 0 } sync
                    || !truth.TryGetValue(view.ViewId, out List<(double Time, Vector3 Place)>? path))
                    continue;
                Compare((pilot, view.ViewId), view.Object.Position, path, match.Net.Now - sync.Behind, match.Net.Now);
            }
        }
    }

    void Compare((SeatedPlayer, int) who, Vector3 shown, List<(double Time, Vector3 Place)> path, double expected, double now)
    {
        // The first two conditions demand an entry from at least 0.5 s before the expected time
        // and one from the last 0.1 s. This also guarantees the two entries that On needs.
        const double Around = 0.06, Stands = 0.1;
        // the other players see a plane that has just crashed fly on until they are told
        if (path[0].Time > expected - 0.5 || path[^1].Time < now - Stands || last.TryGetValue(who, out var before) && before.Shown == shown)
            return;
        (double time, float away) = Nearest(path, shown, expected - Around, expected + Around);
        off.Add(away);
        behind.Add(now - time);
        // After a gap of a second or a leap of 60 m, the two pictures do not belong to one
        // continuous flight, so no step is judged.
        if (last.TryGetValue(who, out before) && now - before.True < 1 && Vector3.Distance(before.Shown, shown) < 60f)
        {
            // distance that the plane itself covered between these two pictures
            double passed = now - before.True;
            // With a step of 1.3 m where the plane really covered 1 m, the error of 0.3 exceeds
            // 0.2 * 1 and the picture counts as wrong.
            float step = Vector3.Distance(before.Shown, shown), real = Vector3.Distance(On(path, time), On(path, time - passed));
            steps.Add(Math.Abs(step - real));
            pictures++;
            wrong += Math.Abs(step - real) > Notable * real ? 1 : 0;
        }
        last[who] = (shown, now);
    }

    static (double Time, float Away) Nearest(List<(double Time, Vector3 Place)> path, Vector3 place, double from, double to)
    {
        (double Time, float Away) best = (from, float.MaxValue);
        // Tries the window every 2 ms. Without its bounds, a circling plane could match an earlier
        // pass through the same place.
        for (double time = from; time <= to; time += 0.002)
        {
            float away = Vector3.Distance(On(path, time), place);
            if (away < best.Away)
                best = (time, away);
        }
        return best;
    }

    static Vector3 On(List<(double Time, Vector3 Place)> path, double time)
    {
        // Searches from the end, because the wanted times are recent. Between entries at 1.00 s
        // and 1.05 s, the time 1.02 lies 0.4 of the way; times outside the path are clamped to its
        // ends.
        int i = path.Count - 1;
        while (i > 1 && path[i - 1].Time > time)
            i--;
        var (a, b) = (path[i - 1], path[i]);
        return Vector3.Lerp(a.Place, b.Place, (float)Math.Clamp((time - a.Time) / (b.Time - a.Time), 0, 1));
    }
}

/// <summary>One of the values that are measured in these flights.</summary>
abstract class FlightFigure(string name, string unit, double limit, Func<RemoteFlight, double> figure, bool unequal = false) : Measurement
{
    public override string Name => name;
    public override string Unit => unit;
    public override double Limit => limit;
    /// <summary>
    /// Another run in this process would read the same kept flight again.
    /// </summary>
    public override int Runs => 1;

    public override double Run() => figure(RemoteFlight.Of(unequal));
}

sealed class RemoteFlightPath() : FlightFigure("remote flight, off the path", "m 95 %", 0.3, static flight => flight.OffPath);

sealed class RemoteFlightSpeed() : FlightFigure("remote flight, wrong speed", "% seen", 0.5, static flight => flight.WrongSpeed);

sealed class RemoteFlightStep() : FlightFigure("remote flight, wrong step", "m 99 %", 0.3, static flight => flight.WrongStep);

sealed class RemoteFlightBehind() : FlightFigure("remote flight, shown behind", "ms", 300, static flight => flight.Behind);

sealed class RemoteFlightJump() : FlightFigure("remote flight, unequal pictures", "m most", 3, static flight => flight.LargestJump, unequal: true);

sealed class RemoteFlightUp() : FlightFigure("remote flight, up", "kbit/s", 25, static flight => flight.KilobitsUp);

sealed class RemoteFlightDown() : FlightFigure("remote flight, down", "kbit/s", 120, static flight => flight.KilobitsDown);
