/*
 * Reads GameDataManager anew on every call, so an answer changes as soon as the game data does.
 */
namespace Saltwing.Game;

/// <summary>What the tables ask about the player.</summary>
public sealed partial class PlayerState : IPlayerState
{
    public int Level => GameDataManager.basicPlayerInfo.nLevel;

    public long Gold => GameDataManager.basicPlayerInfo.llGold;

    public bool HasCleared(int stageId) => GameDataManager.gameDataStageDic.ContainsKey(stageId);

    /// <summary>
    /// A plane that is missing from the dictionary counts as level 0.
    /// </summary>
    public int PlaneLevel(int planeId) => GameDataManager.planeInfoDic.GetValueOrDefault(planeId)?.nLevel ?? 0;

    public int PlaneSkin(int planeId) => GameDataManager.planeInfoDic.GetValueOrDefault(planeId)?.nSkinId ?? 0;
}
