using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>What a player has done in a battle.</summary>
public sealed class Deeds
{
    public int Kills { get; set; }
    public int Deaths { get; set; }
    public int Assists { get; set; }
    public int HoldScore { get; set; }

    /// <summary>In the air, or on the way there.</summary>
    public double Seconds { get; set; }
}

/// <summary>A place in a battle. It is kept until the end, also for a player whose line has broken; a robot may sit there meanwhile.</summary>
/// <param name="now">the room's time</param>
public sealed class Seat(Fighter owner, int actor, double now)
{
    public Fighter Owner { get; } = owner;

    /// <summary>Its owner, or the robot that flies for him.</summary>
    public Fighter Who { get; set; } = owner;

    public bool IsKeptByRobot => !ReferenceEquals(Who, Owner);

    /// <summary>What this player's machine makes for others to see has numbers from here on. Robots have no machine.</summary>
    public int Actor => actor;

    public ILine? Line { get; set; }

    /// <summary>His battle is loaded, and he knows who takes part.</summary>
    public bool IsReady { get; set; }

    /// <summary>Since when its player is away.</summary>
    public double LeftAt { get; set; } = now;

    /// <summary>Missiles that he shook off while nothing was heard of him.</summary>
    public Budget Unseen { get; } = new(0.1f, 5);

    /// <summary>When he last had a line, whether he flew or still loaded.</summary>
    public double OnLineAt { get; set; }

    /// <summary>He has left for good, or was thrown out: his place is not kept for him.</summary>
    public bool IsGone { get; set; }

    /// <summary>He has been paid for this battle.</summary>
    public bool HasSettled { get; set; }

    /// <summary>When he last said where his planes are, or was asked to fly some.</summary>
    public double HeardAt { get; set; } = now;

    /// <summary>The highest number that he has used for something.</summary>
    public int LastView { get; set; } = actor * Views;

    /// <summary>The owner's, for which he is paid; and those of the robot that flew for him.</summary>
    public Deeds Own { get; } = new();
    public Deeds Robots { get; } = new();

    /// <summary>The deeds that grow at the moment.</summary>
    public Deeds Deeds => IsKeptByRobot ? Robots : Own;

    public int Kills => Own.Kills + Robots.Kills;
    public int Deaths => Own.Deaths + Robots.Deaths;
    public int Assists => Own.Assists + Robots.Assists;
    public int HoldScore => Own.HoldScore + Robots.HoldScore;
    public int Points => PointsOf(Kills, Deaths, Assists, HoldScore);

    /// <summary>Planes shot down since the last own loss.</summary>
    public int Streak { get; set; }

    public Flier? Plane { get; set; }
    public double ReturnsAt { get; set; }

    /// <summary>When the number of his next plane was asked for; 0 when his machine waits for none.</summary>
    public double AskedAt { get; set; }

    /// <summary>Damage to strongholds that has not become a point yet.</summary>
    public float HoldDamage { get; set; }

    /// <summary>What heart does to his shots, as a factor.</summary>
    public float Fury => 1f + (Plane?.Heart(TeamSpirit.Attack) ?? 0f);

    readonly Dictionary<MissileNumbers, Budget> missiles = [];

    /// <summary>How many of a kind of missile he can have fired.</summary>
    public Budget Missiles(MissileNumbers kind) =>
        missiles.TryGetValue(kind, out Budget? budget) ? budget : missiles[kind] = new Budget(kind.Rate * 1.2f, MathF.Max(kind.Rate * 4f, 8f));

    /// <summary>What one machine says at most, with a crew of robots and after a pause of the network; and how often it asks for the time.</summary>
    public Budget Words { get; } = new(300, 1500);
    public Budget Questions { get; } = new(1, 10);

    /// <summary>Samples are passed on to all players; those of some seconds may come together.</summary>
    public Budget Samples { get; } = new(PoseSamples.Rate * 1.5f, PoseSamples.Rate * 3);

    /// <summary>When he was last told to fly on from where all others see him.</summary>
    public double CalledBackAt { get; set; }

    /// <summary>How many of his reports cannot be true.</summary>
    public int Tricks { get; set; }

    /// <summary>How many of these are borne. Over a line that stands still half of the time there is one every two seconds.</summary>
    public Budget Doubts { get; } = new(1, 200);

    public const int Views = 1000;

    public static int PointsOf(int kills, int deaths, int assists, int holdScore) => 2 * kills + assists - deaths + holdScore / 50;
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
