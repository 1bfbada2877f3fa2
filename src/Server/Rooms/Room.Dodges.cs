using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>
/// Missiles that are shaken off. Only the machine of the pilot who was chased can know that, and over a bad line its word comes late: a hit that only
/// the shooter has seen waits for it. A changed game says it of each missile, so it counts when all others have seen a reason, too.
/// </summary>
public sealed partial class Room
{
    /// <summary>Seconds before and after his word in which a pilot turns away; and for which a hit waits for it, at least and at most.</summary>
    const double TurnsBefore = 1.5, TurnsAfter = 1, Moment = 0.25, LongestDoubt = 4.5;

    /// <summary>Seconds in which a jammer or a cloak has done its work, and units around a flare in which missiles follow it.</summary>
    const double Forgets = 1.5;
    const float LureRange = 1500f;

    /// <summary>A hit that waits for the word of the one who was hit.</summary>
    sealed record Touch(Shot Shot, int Jumped, Flier Victim, double At);

    /// <param name="View">the plane that missiles forget; 0 for flares, which help all who are near</param>
    readonly record struct Distraction(int Camp, int View, Vector3 Place, double From, double Until);

    readonly List<Touch> touches = [];
    readonly List<Distraction> distractions = [];

    /// <param name="isSure">the victim's own machine says so</param>
    void Touches(Shot shot, Flier victim, bool isSure)
    {
        if (isSure)
            Land(shot, victim);
        else if (!touches.Exists(touch => touch.Shot == shot && touch.Jumped == shot.Jumped))
            touches.Add(new(shot, shot.Jumped, victim, now));
    }

    /// <summary>Missiles obey this on all machines: others only hear of what the plane carries, and has ready.</summary>
    /// <param name="flares">seconds for which they burn; 0 for a jammer</param>
    /// <param name="lure">units around them</param>
    void Distract(Seat seat, RoomEvent call, int view, float flares = 0f, float lure = 0f)
    {
        if (Controls(seat, view) is not { } plane)
            return;
        if (flares > (plane.Numbers.Flares?.flyTime ?? 0f) || lure > (plane.Numbers.Flares?.lureRange ?? 0f) || !plane.Distracts(now))
        {
            Suspect(seat);
            return;
        }
        distractions.RemoveAll(old => now > old.Until + LongestDoubt);
        distractions.Add(new(plane.Who.Camp, flares > 0f ? 0 : view, plane.Track.At(now).Position, now - Forgets, now + flares + Forgets));
        Pass(seat, call, view);
    }

    void WeighTouches()
    {
        foreach (Touch touch in touches.ToArray())
        {
            (Shot shot, Flier victim) = (touch.Shot, touch.Victim);
            bool counts = !shot.IsOver && shot.Jumped == touch.Jumped && victim.Seat.Plane == victim;
            // on a good line the hit has counted by then, and whoever shakes the missile off later does it in vain
            bool escapes = shot.Lost <= touch.At + Moment + 1.0 / PoseSamples.Rate;
            if (counts && escapes && HasReason(victim, shot.Lost!.Value))
                (shot.IsOver, counts) = (true, false);
            double known = shot.Lost is not { } lost ? touch.At + (victim.IsFar ? LongestDoubt : Moment) : escapes ? lost + TurnsAfter : 0;
            if (counts && victim.Told < known && now < touch.At + LongestDoubt && PilotOf(victim) is { IsReady: true })
                continue;
            touches.Remove(touch);
            if (counts)
                Land(shot, victim);
        }
    }

    /// <summary>Something has made a missile lose this plane.</summary>
    bool HasReason(Flier plane, double lost)
    {
        Vector3 place = plane.Track.At(lost).Position;
        return plane.Track.Swerves(lost - TurnsBefore, lost + TurnsAfter)
            || distractions.Exists(one => lost > one.From && lost < one.Until
                && (one.View == plane.View || one.View == 0 && one.Camp == plane.Who.Camp && Vector3.Distance(one.Place, place) < LureRange))
            || plane.HidAt > lost - 2 * Forgets
            || plane.WasSilent(lost - TurnsBefore, lost + TurnsAfter, now) && plane.Seat.Unseen.Take(now);
    }
}
