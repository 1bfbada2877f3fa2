using System.Numerics;

namespace Saltwing.Server;

/// <summary>A plane in the air.</summary>
/// <param name="strength">share of its strength that it begins with</param>
public sealed class Flier(Seat seat, int view, Vector3 start, Quaternion heading, double now, float strength)
{
    /// <summary>Seconds of flight that a sample may be ahead of its time: pictures and clocks are not quite even.</summary>
    const float Slack = 0.25f;

    Vector3 lastPlace = start;
    float spare;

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

    /// <summary>The time of its pilot's last sample, and when it came.</summary>
    public double Told { get; private set; } = now;
    public double HeardAt { get; set; } = now;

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

    /// <summary>Its pilot says that it is there now. It counts unless nothing flies so far in the time, however finely he cuts it.</summary>
    public bool FliesTo(double time, Vector3 place)
    {
        float speed = Numbers.TopSpeed * 1.5f + 80f, possible = MathF.Min(spare, speed * Slack) + speed * (float)(time - Told);
        float way = Vector3.Distance(place, lastPlace);
        if (way > possible)
            return false;
        (spare, Told, lastPlace) = (possible - way, time, place);
        return true;
    }
}
