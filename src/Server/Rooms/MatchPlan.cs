using System.Collections.Concurrent;
using System.Numerics;

namespace Saltwing.Server;

/// <summary>How people came together for a battle: in a room of their own, where nothing is won or lost, by matching, or ranked.</summary>
public enum PVP_TYPE { NONE, PVP, RANK }

/// <summary>Everything that a battle between people needs to know from the game server. The room never asks it again.</summary>
public sealed record MatchPlan
{
    public required int Room { get; init; }
    public required int Mode { get; init; }
    public required int Map { get; init; }
    public required PVP_TYPE Kind { get; init; }

    /// <summary>The players who are let in, and the robots.</summary>
    public required IReadOnlyList<Fighter> Fighters { get; init; }

    /// <summary>Planes shot down, or points of strongholds, that end the battle.</summary>
    public int Victory { get; init; } = 20;

    public double Seconds { get; init; } = 480;

    /// <summary>Strongholds count, not planes.</summary>
    public bool IsForStrongholds { get; init; }

    /// <summary>Hears the end, once it is paid.</summary>
    public Action<BattleScore>? Over { get; init; }

    /// <summary>Flies for a player who is gone, with the name and the side of the seat.</summary>
    public Fighter? Robot { get; init; }

    /// <summary>Where one can fly: half the map's size to each side of its centre, and how high.</summary>
    public Vector3 Centre { get; init; }
    public Vector2 HalfSize { get; init; } = new(8200f, 8200f);
    public float MaxHeight { get; init; } = 4500f;

    /// <summary>People who have left for good. Only the game thread may look.</summary>
    public HashSet<int> Deserters { get; } = [];

    /// <summary>People whose game was closed while the battle ran. A line that broke is no fault of theirs. Only the game thread may look.</summary>
    public HashSet<int> HungUp { get; } = [];

    /// <summary>People who were called and have found no way in. The rooms tell it to the game thread.</summary>
    public ConcurrentDictionary<int, bool> ShutOut { get; } = [];

    /// <summary>His own game turns back a pilot who flies over the edge, which takes a while.</summary>
    public bool IsOnMap(Vector3 place)
    {
        const float Edge = 2500f, Below = 60f;
        Vector3 away = place - Centre;
        return MathF.Abs(away.X) < HalfSize.X + Edge && MathF.Abs(away.Z) < HalfSize.Y + Edge && place.Y > -Below && place.Y < MaxHeight + Edge;
    }
}

/// <summary>A player in a battle, or a robot in his place.</summary>
public sealed record Fighter
{
    public const int Blue = 0, Red = 1;

    /// <summary>Robots have small numbers: accounts begin far above.</summary>
    public required int User { get; init; }

    public required string Name { get; init; }
    public required int Camp { get; init; }
    public required string Plane { get; init; }
    public required PlaneNumbers Numbers { get; init; }
    public string Skin { get; init; } = "";
    public int Special1 { get; init; }
    public int Special2 { get; init; }
    public int Level { get; init; }

    /// <summary>In the season; robots have none.</summary>
    public int Rank { get; init; }

    /// <summary>How well a robot flies; 0 for a person.</summary>
    public int RobotGrade { get; init; }

    /// <summary>For this battle only. Travels to his game in strRoomServiceURL.</summary>
    public string Secret { get; init; } = "";

    public bool IsRobot => RobotGrade > 0;
}

/// <summary>What a battle has come to so far, or in the end.</summary>
/// <param name="Winner">a camp; −1 for a draw</param>
public sealed record BattleScore(MatchPlan Plan, double Seconds, bool IsOver, int Winner, int Blue, int Red, IReadOnlyList<FighterScore> Fighters)
{
    /// <summary>The player who has left for good just now.</summary>
    public FighterScore? Left { get; init; }
}

/// <summary>What a player has done himself; what a robot did on his seat is the battle's alone.</summary>
public sealed record FighterScore(Fighter Who, int Kills, int Deaths, int Assists, int HoldScore, int Points)
{
    /// <summary>In the air.</summary>
    public double Seconds { get; init; }

    /// <summary>Of a whole battle.</summary>
    public double Share { get; init; } = 1;

    /// <summary>Seconds for which his seat has been empty at the end.</summary>
    public double Away { get; init; }
}
