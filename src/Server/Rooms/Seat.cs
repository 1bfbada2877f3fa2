using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>The results of a player in a battle.</summary>
public sealed class Deeds
{
    public int Kills { get; set; }
    public int Deaths { get; set; }
    public int Assists { get; set; }
    public int HoldScore { get; set; }

    /// <summary>Seconds in the air, or waiting for the next plane.</summary>
    public double Seconds { get; set; }
}

/// <summary>A place in a battle. It is kept until the end, even for a player who has lost the connection; meanwhile a robot can take over.</summary>
/// <param name="now">the room's time</param>
public sealed class Seat(Fighter owner, int actor, double now)
{
    /// <summary>The player, with the plane of the last visit to the battle.</summary>
    public Fighter Owner { get; set; } = owner;

    /// <summary>The player, with the plane for the next visit.</summary>
    public Fighter Next { get; set; } = owner;

    /// <summary>The owner, or the robot that replaces the owner.</summary>
    public Fighter Who { get; set; } = owner;

    public bool IsKeptByRobot => !ReferenceEquals(Who, Owner);

    /// <summary>Number of the player in this battle. View ids of the player's machine start at this number times <see cref="Views"/>.</summary>
    public int Actor => actor;

    public ILine? Line { get; set; }

    /// <summary>True when the player's game has loaded the battle and knows who takes part.</summary>
    public bool IsReady { get; set; }

    /// <summary>Time since which the player has been away.</summary>
    public double LeftAt { get; set; } = now;

    /// <summary>Limits how many missiles the player can have evaded while no samples arrived.</summary>
    public Budget Unseen { get; } = new(0.1f, 5);

    /// <summary>Time at which the player was last connected, in flight or still loading.</summary>
    public double OnLineAt { get; set; }

    /// <summary>True when the player has left for good or was thrown out, so that the seat is no longer kept.</summary>
    public bool IsGone { get; set; }

    /// <summary>True when the player has been paid for this battle.</summary>
    public bool HasSettled { get; set; }

    /// <summary>Time at which the player's machine last sent positions, or was asked to fly planes.</summary>
    public double HeardAt { get; set; } = now;

    /// <summary>Highest view id that the player's machine has used.</summary>
    public int LastView { get; set; } = actor * Views;

    /// <summary>Results of the owner, which are paid. <see cref="Robots"/> has the results of robots that replaced the owner.</summary>
    public Deeds Own { get; } = new();
    public Deeds Robots { get; } = new();

    /// <summary>The results that are being added to at the moment.</summary>
    public Deeds Deeds => IsKeptByRobot ? Robots : Own;

    public int Kills => Own.Kills + Robots.Kills;
    public int Deaths => Own.Deaths + Robots.Deaths;
    public int Assists => Own.Assists + Robots.Assists;
    public int HoldScore => Own.HoldScore + Robots.HoldScore;
    public int Points => PointsOf(Kills, Deaths, Assists, HoldScore);

    /// <summary>Planes shot down since the seat's last loss.</summary>
    public int Streak { get; set; }

    public Flier? Plane { get; set; }
    public double ReturnsAt { get; set; }

    /// <summary>Time at which the player's machine was asked for the view id of the next plane; 0 when no plane is awaited.</summary>
    public double AskedAt { get; set; }

    /// <summary>Damage to strongholds that has not been turned into points yet.</summary>
    public float HoldDamage { get; set; }

    /// <summary>Factor for the damage of the player's shots, from team buffs.</summary>
    public float Fury => 1f + (Plane?.Heart(TeamSpirit.Attack) ?? 0f);

    readonly Dictionary<MissileNumbers, Budget> missiles = [];

    /// <summary>Limits the launches of a kind of missile to what the plane can have fired.</summary>
    public Budget Missiles(MissileNumbers kind) =>
        missiles.TryGetValue(kind, out Budget? budget) ? budget : missiles[kind] = new Budget(kind.Rate * 1.2f, MathF.Max(kind.Rate * 4f, 8f));

    /// <summary>
    /// Limits the messages of a machine. It allows for a crew of robots and a pause of the network. <see cref="Questions"/> limits its requests for the time.
    /// </summary>
    public Budget Words { get; } = new(300, 1500);
    public Budget Questions { get; } = new(1, 10);

    /// <summary>Limits the samples, because each is passed on to all players. Those of some seconds may arrive together.</summary>
    public Budget Samples { get; } = new(PoseSamples.Rate * 1.5f, PoseSamples.Rate * 3);

    /// <summary>Time at which the player's machine was last told to move its planes back to where the others see them.</summary>
    public double CalledBackAt { get; set; }

    /// <summary>Number of reports from this player that cannot be true.</summary>
    public int Tricks { get; set; }

    /// <summary>Limits such reports. A connection that is interrupted half of the time causes one every two seconds.</summary>
    public Budget Doubts { get; } = new(1, 200);

    public const int Views = 1000;

    public static int PointsOf(int kills, int deaths, int assists, int holdScore) => 2 * kills + assists - deaths + holdScore / 50;
}

/// <summary>Limits how often something can happen. The budget grows with time up to a maximum, and each use costs 1.</summary>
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
