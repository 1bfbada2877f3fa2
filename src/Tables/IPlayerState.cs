using System.Numerics;

namespace Saltwing.Tables;

/// <summary>
/// Data about the player that table lookups need. The game provides it from its own state; the default values are those of a new player
/// who owns nothing.
/// </summary>
public interface IPlayerState
{
    int Level => 1;
    long Gold => 0;
    Vector3 Position => default;

    bool HasCleared(int stageId) => false;

    /// <summary>Best survival run on a stage.</summary>
    (int Waves, int Seconds)? SurvivalRecord(int stageId) => null;

    /// <summary>Level of a plane, 0 when the player does not own it.</summary>
    int PlaneLevel(int planeId) => 0;

    /// <summary>Skin of a plane, 0 when the player does not own it.</summary>
    int PlaneSkin(int planeId) => 0;

    int PartLevel(int planeId, int part) => 0;

    /// <summary>Attribute sums of the chips on the page used by the plane.</summary>
    IReadOnlyDictionary<string, float> ChipTotals(int planeId, bool pvp) => NewPlayer.None;

    /// <summary>Percentages added by the refit items of a plane.</summary>
    IReadOnlyDictionary<string, float> RefitPercents(int planeId) => NewPlayer.None;
}

public sealed class NewPlayer : IPlayerState
{
    internal static readonly Dictionary<string, float> None = [];
}
