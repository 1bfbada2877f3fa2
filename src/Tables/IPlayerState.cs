using System.Numerics;

namespace Saltwing.Tables;

/// <summary>
/// The little that table lookups ask about the player. The game answers from its client state;
/// without an answer it is a new player who owns nothing.
/// </summary>
public interface IPlayerState
{
    int Level => 1;
    long Gold => 0;
    Vector3 Position => default;

    bool HasCleared(int stageId) => false;

    /// <summary>The best survival run on a stage.</summary>
    (int Waves, int Seconds)? SurvivalRecord(int stageId) => null;

    /// <summary>0 = the plane is not owned.</summary>
    int PlaneLevel(int planeId) => 0;

    /// <summary>0 = the plane is not owned.</summary>
    int PlaneSkin(int planeId) => 0;

    int PartLevel(int planeId, int part) => 0;

    /// <summary>Attribute sums of the chips on the page that the plane flies with.</summary>
    IReadOnlyDictionary<string, float> ChipTotals(int planeId, bool pvp) => NewPlayer.None;

    /// <summary>Percentages that the refit items of a plane add.</summary>
    IReadOnlyDictionary<string, float> RefitPercents(int planeId) => NewPlayer.None;
}

public sealed class NewPlayer : IPlayerState
{
    internal static readonly Dictionary<string, float> None = [];
}
