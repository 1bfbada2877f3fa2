using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>
/// Missiles that were evaded. Only the machine of the chased pilot knows this, and its report may be late, so a hit that only the shooter has seen waits for
/// it. A modified game could claim to have evaded every missile, so a claim needs a reason that the other players could see.
/// </summary>
public sealed partial class Room
{
    /// <summary>
    /// In seconds: time before and after the reported evasion in which a sharp turn counts as its reason; shortest and longest time for which a hit waits for
    /// the report.
    /// </summary>
    const double TurnsBefore = 1.5, TurnsAfter = 1, Moment = 0.25, LongestDoubt = 4.5;

    /// <summary>
    /// Seconds before and after its use in which a jammer or a cloak makes missiles lose the plane. Flares do so within <see cref="LureRange"/> units.
    /// </summary>
    const double Forgets = 1.5;
    const float LureRange = 1500f;

    /// <summary>A hit that waits for the report of the victim's machine.</summary>
    sealed record Touch(Shot Shot, int Jumped, Flier Victim, double At);

    /// <param name="View">the plane that missiles lose; 0 for flares, which protect all planes near them</param>
    readonly record struct Distraction(int Camp, int View, Vector3 Place, double From, double Until);

    readonly List<Touch> touches = [];
    readonly List<Distraction> distractions = [];

    /// <param name="isSure">true when the victim's own machine has reported the hit</param>
    void Touches(Shot shot, Flier victim, bool isSure)
    {
        if (isSure)
            Land(shot, victim);
        else if (!touches.Exists(touch => touch.Shot == shot && touch.Jumped == shot.Jumped))
            touches.Add(new(shot, shot.Jumped, victim, now));
    }

    /// <summary>
    /// Passes on the use of flares or of a jammer, if the plane carries them and has them ready. The check matters because missiles react to this on all
    /// machines.
    /// </summary>
    /// <param name="flares">seconds for which they burn; 0 for a jammer</param>
    /// <param name="lure">radius in units within which they attract missiles</param>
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
            // with a good connection the hit has counted by then, and a later evasion is too late
            bool escapes = shot.Lost <= touch.At + Moment + 1.0 / PoseSamples.Rate;
            if (counts && escapes && HasReason(victim, shot.Lost!.Value))
                (shot.IsEvaded, counts) = (true, false);
            double known = shot.Lost is not { } lost ? touch.At + (victim.IsFar ? LongestDoubt : Moment) : escapes ? lost + TurnsAfter : 0;
            if (counts && victim.Told < known && now < touch.At + LongestDoubt && PilotOf(victim) is { IsReady: true })
                continue;
            touches.Remove(touch);
            if (counts)
                Land(shot, victim);
            else if (shot is { IsOver: false, Bomb: { } bomb })
                Explode(shot, bomb);
        }
    }

    /// <summary>Whether there is a reason for missiles to have lost this plane: a sharp turn, a distraction, a cloak, or missing samples.</summary>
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
