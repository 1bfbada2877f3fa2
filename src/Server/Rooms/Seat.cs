using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>A place in a battle. It is kept until the end, also for somebody whose line has broken.</summary>
public sealed class Seat(Fighter who, int actor)
{
    public Fighter Who => who;

    /// <summary>What this player's machine makes for others to see has numbers from here on. Robots have no machine.</summary>
    public int Actor => actor;

    public ILine? Line { get; set; }

    /// <summary>His battle is loaded, and he knows who takes part.</summary>
    public bool IsReady { get; set; }

    public double LeftAt { get; set; }

    /// <summary>The highest number that he has used for something.</summary>
    public int LastView { get; set; } = actor * Views;

    public int Kills { get; set; }
    public int Deaths { get; set; }
    public int Assists { get; set; }
    public int HoldScore { get; set; }

    /// <summary>Planes shot down since the last own loss.</summary>
    public int Streak { get; set; }

    public Flier? Plane { get; set; }
    public double ReturnsAt { get; set; }

    /// <summary>He has been asked for the number of his next plane.</summary>
    public bool IsAsked { get; set; }

    /// <summary>Damage to strongholds that has not become a point yet.</summary>
    public float HoldDamage { get; set; }

    /// <summary>What heart does to his shots, as a factor.</summary>
    public float Fury => 1f + (Plane?.Heart(TeamSpirit.Attack) ?? 0f);

    readonly Dictionary<MissileNumbers, Budget> missiles = [];

    /// <summary>How many of a kind of missile he can have fired.</summary>
    public Budget Missiles(MissileNumbers kind) =>
        missiles.TryGetValue(kind, out Budget? budget) ? budget : missiles[kind] = new Budget(kind.Rate * 1.2f, MathF.Max(kind.Rate * 4f, 8f));

    /// <summary>When he was last told to fly on from where all others see him.</summary>
    public double CalledBackAt { get; set; }

    /// <summary>Things that only a changed game does.</summary>
    public int Tricks { get; set; }

    public const int Views = 1000;

    public int Points => 2 * Kills + Assists - Deaths + HoldScore / 50;
}

/// <summary>A plane in the air.</summary>
public sealed class Flier(Seat seat, int view, Vector3 start, Quaternion heading, double now)
{
    public Seat Seat => seat;
    public int View => view;
    public PlaneNumbers Numbers => seat.Who.Numbers;
    public float Hp { get; set; } = seat.Who.Numbers.Hp;
    public float Shield { get; set; } = seat.Who.Numbers.Shield;

    /// <summary>Its pilot wants to be unseen.</summary>
    public bool Hides { get; set; }

    /// <summary>What has become of it: one of the states in <see cref="Room"/>.</summary>
    public int Invisible { get; set; }
    public Track Track { get; } = Begun(start, heading, now);
    public double BornAt => now;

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

    static Track Begun(Vector3 start, Quaternion heading, double now)
    {
        var track = new Track();
        track.Add(now, start, heading);
        return track;
    }
}

/// <summary>How much of something is possible: it grows with time up to a most.</summary>
public sealed class Budget(float aSecond, float most)
{
    double left = most, since;

    public bool Take(double now)
    {
        left = Math.Min(most, left + (now - since) * aSecond);
        since = now;
        if (left < 1)
            return false;
        left--;
        return true;
    }
}

/// <summary>A missile on its way, as the one who fired it has told.</summary>
public sealed record Shot(Seat Shooter, int View, MissileNumbers Numbers, double FiredAt, Vector3 From)
{
    /// <summary>It has hit, missed or burst: whatever else is said of it counts no more.</summary>
    public bool IsOver { get; set; }

    public int Jumped { get; set; }
    public string Chain { get; set; } = "";
}
