namespace Saltwing.Game;

/// <summary>Gives the tables the player's data that they need.</summary>
public sealed class PlayerState : IPlayerState
{
    public int Level => GameDataManager.basicPlayerInfo.nLevel;

    public long Gold => GameDataManager.basicPlayerInfo.llGold;

    public bool HasCleared(int stageId) => GameDataManager.gameDataStageDic.ContainsKey(stageId);

    public (int Waves, int Seconds)? SurvivalRecord(int stageId) =>
        BasicTvProxy.Instance._msg_qx_tv_data_gk_info_r.TryGetValue(stageId, out MSG_QX_TV_DATA_GK_INFO_R? best) ? (best.nData, best.nTimes) : null;

    public int PlaneLevel(int planeId) => GameDataManager.planeInfoDic.GetValueOrDefault(planeId)?.nLevel ?? 0;

    public int PlaneSkin(int planeId) => GameDataManager.planeInfoDic.GetValueOrDefault(planeId)?.nSkinId ?? 0;

    /// <summary>For a plane that the player does not own yet, this is the level that its parts will have.</summary>
    public int PartLevel(int planeId, int part) => GameDataManager.planeInfoDic.Count > 0 && !GameDataManager.planeInfoDic.ContainsKey(planeId)
        ? parameterMagr.Instance.GetById(parameterMagr.PartsOfLaterPlanes).value
        : PartDataMgr.GetPartLevel(planeId, part);

    /// <summary>In battle, the kind of battle decides which values of the chips count.</summary>
    public IReadOnlyDictionary<string, float> ChipTotals(int planeId, bool pvp) => ChipDataMgr.GetChipAttrTotals(planeId, pvp || TcpManager.InPvpBattle);

    public IReadOnlyDictionary<string, float> RefitPercents(int planeId) => PartDataMgr.GetRefitPercentAttrs(planeId);
}
