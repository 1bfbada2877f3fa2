using System.Collections.Concurrent;
using System.Numerics;

namespace Saltwing.Server;

/// <summary>Kind of a multiplayer battle: in a private room, without rewards; by matchmaking; or ranked.</summary>
public enum PVP_TYPE { NONE, PVP, RANK }

/// <summary>Everything that a room needs to know about a multiplayer battle. It gets this once, and never asks the game server again.</summary>
public sealed record MatchPlan
{
    public required int Room { get; init; }
    public required int Mode { get; init; }
    public required int Map { get; init; }
    public required PVP_TYPE Kind { get; init; }

    /// <summary>The players who are let in, and the robots. A player who has chosen another plane since the beginning has a new entry.</summary>
    public required IReadOnlyList<Fighter> Fighters { get; set; }

    /// <summary>Number of planes shot down, or of stronghold points, that wins the battle.</summary>
    public int Victory { get; init; } = 20;

    public double Seconds { get; init; } = 480;

    /// <summary>Whether strongholds are scored instead of planes.</summary>
    public bool IsForStrongholds { get; init; }

    /// <summary>Called when the battle is over and paid.</summary>
    public Action<BattleScore>? Over { get; init; }

    /// <summary>Replaces players who are gone. The robot takes the name and the side of the seat.</summary>
    public Fighter? Robot { get; init; }

    /// <summary>Centre of the map. Planes can fly <see cref="HalfSize"/> away from it to each side, and up to <see cref="MaxHeight"/>.</summary>
    public Vector3 Centre { get; init; }
    public Vector2 HalfSize { get; init; } = new(8200f, 8200f);
    public float MaxHeight { get; init; } = 4500f;

    /// <summary>Ids of players who have left for good. Only for the game thread.</summary>
    public HashSet<int> Deserters { get; } = [];

    /// <summary>Ids of players who were paid for this battle. Only for the game thread.</summary>
    public HashSet<int> Paid { get; } = [];

    /// <summary>Ids of players who closed the game while the battle ran. A broken connection does not count. Only for the game thread.</summary>
    public HashSet<int> HungUp { get; } = [];

    /// <summary>Ids of players who were called into the battle but could not connect. The room thread adds them for the game thread.</summary>
    public ConcurrentDictionary<int, bool> ShutOut { get; } = [];

    /// <summary>
    /// Whether a place is on the map. There is a margin, because a plane that crosses the edge is turned back by its pilot's game, which takes a while.
    /// </summary>
    public bool IsOnMap(Vector3 place)
    {
        const float Edge = 2500f, Below = 60f;
        Vector3 away = place - Centre;
        return MathF.Abs(away.X) < HalfSize.X + Edge && MathF.Abs(away.Z) < HalfSize.Y + Edge && place.Y > -Below && place.Y < MaxHeight + Edge;
    }
}

/// <summary>A player in a battle, or a robot that fills a free seat.</summary>
public sealed record Fighter
{
    public const int Blue = 0, Red = 1;

    /// <summary>Id of the account. Robots have small numbers; accounts start far above them.</summary>
    public required int User { get; init; }

    public required string Name { get; init; }
    public required int Camp { get; init; }
    public required string Plane { get; init; }
    public required PlaneNumbers Numbers { get; init; }
    public string Skin { get; init; } = "";
    public int Special1 { get; init; }
    public int Special2 { get; init; }
    public int Level { get; init; }

    /// <summary>Rank in the season; 0 for robots.</summary>
    public int Rank { get; init; }

    /// <summary>How well a robot flies; 0 for a person.</summary>
    public int RobotGrade { get; init; }

    /// <summary>Password for this battle, which the player's game gets in strRoomServiceURL.</summary>
    public string Secret { get; init; } = "";

    public bool IsRobot => RobotGrade > 0;
}

/// <summary>Score of a battle, while it runs or at its end.</summary>
/// <param name="Winner">the winning camp; −1 for a draw</param>
public sealed record BattleScore(MatchPlan Plan, double Seconds, bool IsOver, int Winner, int Blue, int Red, IReadOnlyList<FighterScore> Fighters)
{
    /// <summary>The player who has just left for good, if that is the reason for this report.</summary>
    public FighterScore? Left { get; init; }
}

/// <summary>What a player has achieved. The kills and points of a robot that took over the seat are not included.</summary>
public sealed record FighterScore(Fighter Who, int Kills, int Deaths, int Assists, int HoldScore, int Points)
{
    /// <summary>Seconds in the air.</summary>
    public double Seconds { get; init; }

    /// <summary>Share of the whole battle that the player has flown.</summary>
    public double Share { get; init; } = 1;

    /// <summary>Seconds for which the player's seat had been empty at the end.</summary>
    public double Away { get; init; }
}
