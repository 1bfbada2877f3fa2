using System.Numerics;

namespace Saltwing.Server;

/// <summary>A plane in the air.</summary>
/// <param name="strength">share of its strength that it begins with</param>
public sealed class Flier(Seat seat, int view, Vector3 start, Quaternion heading, double now, float strength)
{
    /// <summary>Seconds of flight that a sample may be ahead of its time: pictures and clocks are not quite even.</summary>
    const float Slack = 0.25f;

    /// <summary>In a dive a plane is faster than its top speed by a seventh, and some manoeuvres throw it to a side. Honest pilots stay well
    /// below.</summary>
    const float Dive = 1.25f, Slide = 40f;

    /// <summary>Seconds that samples take over a bad line, that make a silence, and in which a lost word has come after all; and what is left of the slowest way
    /// at the next sample.</summary>
    const double BadLine = 0.15, Silence = 0.4, SentAgain = 2, Forgetting = 0.98;

    Vector3 lastPlace = start;
    float spare;
    double late, distractedAt;

    /// <summary>The last time for which nothing was heard of it.</summary>
    (double From, double To) silence;

    readonly Budget distractions = new(seat.Who.Numbers.Distractions * 1.3f, seat.Who.Numbers.Distractions > 0 ? 2 : 0);

    public Seat Seat => seat;
    public int View => view;

    /// <summary>Who flies it: its seat may have changed hands since.</summary>
    public Fighter Who { get; } = seat.Who;

    public PlaneNumbers Numbers => Who.Numbers;
    public float Hp { get; set; } = seat.Who.Numbers.Hp * strength;
    public float Shield { get; set; } = seat.Who.Numbers.Shield;
    public float Strength => Hp / MathF.Max(Numbers.Hp, 1f);

    /// <summary>Its pilot wants to be unseen.</summary>
    public bool Hides { get; set; }

    /// <summary>What has become of it: one of the states in <see cref="Room"/>.</summary>
    public int Invisible { get; set; }

    public FlightPath Track { get; } = new(now, start, heading);
    public double BornAt { get; } = now;

    /// <summary>When all others lost sight of it because it hid.</summary>
    public double HidAt { get; set; }

    /// <summary>The time of its pilot's last sample, and when it came.</summary>
    public double Told { get; private set; } = now;
    public double HeardAt { get; private set; } = now;

    /// <summary>Its pilot's words take long, and some are lost and sent again.</summary>
    public bool IsFar => late > BadLine;

    /// <summary>What fallen strongholds do for it, and until when.</summary>
    public Dictionary<string, (int Level, double Ends)> Spirit { get; } = [];

    public float Heart(string buff) => Spirit.GetValueOrDefault(buff).Level * TeamSpirit.Share;

    /// <summary>Shares of a hit that it feels.</summary>
    public float CannonShare => Numbers.CannonShare * (1f - Heart(TeamSpirit.Armour));
    public float MissileShare => Numbers.MissileShare * (1f - Heart(TeamSpirit.Armour));

    /// <summary>Who has hurt it, and when last.</summary>
    public Dictionary<Seat, double> Hurt { get; } = [];

    /// <summary>Rounds that the gun can have fired.</summary>
    public Budget Rounds { get; } = new(seat.Who.Numbers.CannonRate * 1.3f, seat.Who.Numbers.CannonRate);

    /// <summary>Drones that it can have let go.</summary>
    public Budget Drones { get; } = new((seat.Who.Numbers.Drone?.Rate ?? 0f) * 1.3f, DroneNumbers.Carried);

    /// <summary>Calls to its copies on other machines.</summary>
    public Budget Calls { get; } = new(20, 40);

    /// <summary>Flares and jammers that it can have used. Flares come in salvos.</summary>
    public bool Distracts(double now)
    {
        bool salvo = now < distractedAt + 1;
        if (!salvo && !distractions.Take(now))
            return false;
        distractedAt = salvo ? distractedAt : now;
        return true;
    }

    /// <summary>Its pilot was heard just now.</summary>
    public void Heard(double now)
    {
        HeardAt = now;
        late = Math.Max(Math.Min(now - Told, Silence), late * Forgetting);
    }

    /// <summary>Nobody could see what it did then, or in a part of that time.</summary>
    public bool WasSilent(double from, double to, double now) =>
        silence.To > from && silence.From < to || Math.Min(to, now) > Told + Silence + late;

    float Fastest => Numbers.TopSpeed * Dive + Slide;

    /// <summary>Nothing was heard of it for a while, until a moment ago.</summary>
    bool WasJustSilent(double now) => silence.To > now - SentAgain;

    /// <summary>All others have seen it where the room flew it on, and it can have been there.</summary>
    public bool WasUnseenAt(Vector3 place, double time, double now) =>
        (WasJustSilent(now) || WasSilent(now, now, now)) && Vector3.Distance(place, lastPlace) < Fastest * (Math.Abs(time - Told) + Slack);

    /// <summary>When something was that its pilot tells of now: not before his word can have been on its way.</summary>
    public double WhenOf(double told, double now)
    {
        double earliest = Math.Min(now - (IsFar ? SentAgain : Silence), WasJustSilent(now) ? silence.From : Told);
        return told > earliest ? Math.Min(told, now) : earliest;
    }

    /// <summary>Its pilot says that it is there now. It counts unless nothing flies so far in the time, however finely he cuts it.</summary>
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
