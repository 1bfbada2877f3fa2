using System.Numerics;

namespace Saltwing.Server;

/// <summary>A plane in the air.</summary>
/// <param name="before">the plane that this one replaces in the air; its damage stays</param>
public sealed class Flier(Seat seat, int view, Vector3 start, Quaternion heading, double now, Flier? before)
{
    /// <summary>Seconds of flight by which a position may be ahead of its time, because frames and clocks are uneven.</summary>
    const float Slack = 0.25f;

    /// <summary>
    /// Tolerance for speeds: a factor on the top speed, and units a second on top. Honest pilots stay well below, because a dive adds only a seventh, and
    /// manoeuvres that slip sideways are short.
    /// </summary>
    const float Dive = 1.25f, Slide = 40f;

    /// <summary>
    /// In seconds: delay of samples that marks a bad connection; gap between samples that counts as silence; time within which lost messages are sent again.
    /// <see cref="Forgetting"/> is the factor by which the longest delay decays with each sample.
    /// </summary>
    const double BadLine = 0.15, Silence = 0.4, SentAgain = 2, Forgetting = 0.98;

    readonly float shieldedBefore = before?.Shielded ?? 1f;
    Vector3 lastPlace = start;
    float spare;
    double late, distractedAt;

    /// <summary>The last period for which no samples were received.</summary>
    (double From, double To) silence;

    readonly Budget distractions = new(seat.Who.Numbers.Distractions * 1.3f, seat.Who.Numbers.Distractions > 0 ? 2 : 0);

    public Seat Seat => seat;
    public int View => view;

    /// <summary>The player or robot that flies this plane. Its seat may have been given to another one since.</summary>
    public Fighter Who { get; } = seat.Who;

    /// <summary>True when the seat has been given to another one. A new plane then replaces this one as soon as there is a machine to fly it.</summary>
    public bool IsObsolete { get; set; }

    public PlaneNumbers Numbers => Who.Numbers;
    public float Hp { get; set; } = seat.Who.Numbers.Hp * (before?.Strength ?? 1f);
    public float Shield { get; set; } = seat.Who.Numbers.Shield * (before?.Shielded ?? 1f);
    public float Strength => Hp / MathF.Max(Numbers.Hp, 1f);

    /// <summary>Share of the shield that is left. A robot has none, and keeps the share for the player who returns.</summary>
    public float Shielded => Numbers.Shield > 0f ? Shield / Numbers.Shield : shieldedBefore;

    /// <summary>Whether the others have been told to show cannon fire.</summary>
    public bool Fires { get; set; }

    /// <summary>Whether the pilot has switched on the plane's cloak.</summary>
    public bool Hides { get; set; }

    /// <summary>The plane's visibility: one of the states in <see cref="Room"/>.</summary>
    public int Invisible { get; set; }

    public FlightPath Track { get; } = new(now, start, heading);
    public double BornAt { get; } = now;

    /// <summary>Time at which the enemies last lost sight of the plane because of its cloak.</summary>
    public double HidAt { get; set; }

    /// <summary>Time that the pilot's last sample is for. <see cref="HeardAt"/> is the time at which it arrived.</summary>
    public double Told { get; private set; } = now;
    public double HeardAt { get; private set; } = now;

    /// <summary>Whether the pilot's connection is bad: messages take long, and some are lost and sent again.</summary>
    public bool IsFar => late > BadLine;

    /// <summary>Levels and end times of the buffs that the plane has from fallen strongholds.</summary>
    public Dictionary<string, (int Level, double Ends)> Spirit { get; } = [];

    public float Heart(string buff) => Spirit.GetValueOrDefault(buff).Level * TeamSpirit.Share;

    /// <summary>Shares of cannon and missile damage that reach the plane.</summary>
    public float CannonShare => Numbers.CannonShare * (1f - Heart(TeamSpirit.Armour));
    public float MissileShare => Numbers.MissileShare * (1f - Heart(TeamSpirit.Armour));

    /// <summary>Players who have hit the plane, with the time of their last hit.</summary>
    public Dictionary<Seat, double> Hurt { get; } = before?.Hurt ?? [];

    /// <summary>Limits the hits of the gun to the rounds that it can have fired.</summary>
    public Budget Rounds { get; } = new(seat.Who.Numbers.CannonRate * 1.3f, seat.Who.Numbers.CannonRate);

    /// <summary>Limits the drones to as many as the plane can have launched.</summary>
    public Budget Drones { get; } = new((seat.Who.Numbers.Drone?.Rate ?? 0f) * 1.3f, DroneNumbers.Carried);

    /// <summary>Limits the remote calls to the plane's copies on other machines. A tap on the trigger takes two, for the start and the end of the
    /// fire.</summary>
    public Budget Calls { get; } = new(40, 80);

    /// <summary>Whether the plane can use flares or a jammer now. All flares of a salvo count as one use.</summary>
    public bool Distracts(double now)
    {
        bool salvo = now < distractedAt + 1;
        if (!salvo && !distractions.Take(now))
            return false;
        distractedAt = salvo ? distractedAt : now;
        return true;
    }

    /// <summary>Called when a sample of the pilot has arrived.</summary>
    public void Heard(double now)
    {
        HeardAt = now;
        late = Math.Max(Math.Min(now - Told, Silence), late * Forgetting);
    }

    /// <summary>Called when a returning player's game creates the plane anew, where the room has flown it. Samples from before belong to the old one.</summary>
    public void TakeUp(double now)
    {
        silence = now > Told + Silence ? (Told, now) : silence;
        (Told, HeardAt, lastPlace) = (now, now, Track.Last.Position);
    }

    /// <summary>Whether samples were missing in a part of that time, so that the other players could not see what the plane did.</summary>
    public bool WasSilent(double from, double to, double now) =>
        silence.To > from && silence.From < to || Math.Min(to, now) > Told + Silence + late;

    float Fastest => Numbers.TopSpeed * Dive + Slide;

    /// <summary>Whether samples were missing until a moment ago.</summary>
    bool WasJustSilent(double now) => silence.To > now - SentAgain;

    /// <summary>
    /// Whether the plane can have been at a place although the others saw it elsewhere, because samples were missing and the room had to guess its path.
    /// </summary>
    public bool WasUnseenAt(Vector3 place, double time, double now) =>
        (WasJustSilent(now) || WasSilent(now, now, now)) && Vector3.Distance(place, lastPlace) < Fastest * (Math.Abs(time - Told) + Slack);

    /// <summary>Time of an event that the pilot reports now. It is no earlier than the longest delay of a message allows.</summary>
    public double WhenOf(double told, double now)
    {
        double earliest = Math.Min(now - (IsFar ? SentAgain : Silence), WasJustSilent(now) ? silence.From : Told);
        return told > earliest ? Math.Min(told, now) : earliest;
    }

    /// <summary>
    /// Moves the plane to where its pilot reports it. False if no plane can fly so far in that time; splitting the way into many samples does not help.
    /// </summary>
    public bool FliesTo(double time, Vector3 place)
    {
        float speed = Fastest, possible = MathF.Min(spare, speed * Slack) + speed * (float)(time - Told);
        float way = Vector3.Distance(place, lastPlace);
        if (way > possible)
            return false;
        silence = time > Told + Silence ? (Told, time) : silence;
        (spare, Told, lastPlace) = (possible - way, time, place);
        return true;
    }
}
