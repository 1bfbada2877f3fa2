namespace Saltwing.Game;

/// <summary>The prize wheels, and the prizes that the player has won.</summary>
public sealed class BasicLotteryDataInfo : ServerState<BasicLotteryDataInfo>
{
    public List<MSG_QX_GAME_DBDATA_THEME_RANGE_R._TREMERANGE> lottertyInfoList { get; private set; } = [];

    /// <summary>Won prizes, by wheel.</summary>
    public Dictionary<int, List<MSG_QX_SHOP_DATA_THEME_RANGE_R>> lotteryRangeDic { get; } = [];

    /// <summary>The server's time when it sent the remaining times of the wheels.</summary>
    int toldAt;

    internal void SetThemeList(MSG_QX_GAME_DBDATA_THEME_RANGE_R themes) => (lottertyInfoList, toldAt) = (themes.ltData, TimeUtil.ServerNow());

    /// <summary>Seconds until a wheel ends, or null if it never does.</summary>
    public int? TimeLeft(MSG_QX_GAME_DBDATA_THEME_RANGE_R._TREMERANGE theme) =>
        theme.nLeftTimes == 0 ? null : Math.Max(0, toldAt + theme.nLeftTimes - TimeUtil.ServerNow());

    /// <summary>Stores a won prize. Each login sends all of them again.</summary>
    /// <returns>whether the prize is new</returns>
    internal bool AddRangeResult(MSG_QX_SHOP_DATA_THEME_RANGE_R won)
    {
        if (!lotteryRangeDic.TryGetValue(won.nTrId, out List<MSG_QX_SHOP_DATA_THEME_RANGE_R>? list))
            lotteryRangeDic[won.nTrId] = list = [];
        if (list.Exists(known => known.nTrIndex == won.nTrIndex))
            return false;
        list.Add(won);
        return true;
    }

    /// <summary>Adds the won prizes of a wheel to a dictionary, by their place. The value is 1 for a prize that was replaced by another item.</summary>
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
