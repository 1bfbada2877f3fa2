namespace Saltwing.Game;

/// <summary>The theme wheels, and which of their prizes the player has won.</summary>
public sealed class BasicLotteryDataInfo : ServerState<BasicLotteryDataInfo>
{
    public List<MSG_QX_GAME_DBDATA_THEME_RANGE_R._TREMERANGE> lottertyInfoList { get; private set; } = [];

    /// <summary>By wheel.</summary>
    public Dictionary<int, List<MSG_QX_SHOP_DATA_THEME_RANGE_R>> lotteryRangeDic { get; } = [];

    /// <summary>When the server told how long each wheel lasts.</summary>
    int toldAt;

    internal void SetThemeList(MSG_QX_GAME_DBDATA_THEME_RANGE_R themes) => (lottertyInfoList, toldAt) = (themes.ltData, TimeUtil.ServerNow());

    /// <summary>Seconds until a wheel ends; nothing for one that never does.</summary>
    public int? TimeLeft(MSG_QX_GAME_DBDATA_THEME_RANGE_R._TREMERANGE theme) =>
        theme.nLeftTimes == 0 ? null : Math.Max(0, toldAt + theme.nLeftTimes - TimeUtil.ServerNow());

    /// <summary>Each login tells of all prizes again.</summary>
    /// <returns>whether it is news</returns>
    internal bool AddRangeResult(MSG_QX_SHOP_DATA_THEME_RANGE_R won)
    {
        if (!lotteryRangeDic.TryGetValue(won.nTrId, out List<MSG_QX_SHOP_DATA_THEME_RANGE_R>? list))
            lotteryRangeDic[won.nTrId] = list = [];
        if (list.Exists(known => known.nTrIndex == won.nTrIndex))
            return false;
        list.Add(won);
        return true;
    }

    /// <summary>Writes into a map whether each prize won was replaced by something else, by the prize's place.</summary>
    public void GetRangeResults(int theme, Dictionary<int, int> results)
    {
        foreach (MSG_QX_SHOP_DATA_THEME_RANGE_R won in lotteryRangeDic.GetValueOrDefault(theme, []))
            results[won.nTrIndex] = won.bIsBack;
    }
}

public static partial class GameDataManager
{
    public static BasicLotteryDataInfo basicLotteryDataInfo => BasicLotteryDataInfo.Instance;
}
