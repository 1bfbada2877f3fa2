namespace Saltwing.Game;

/// <summary>The chip pages of all planes.</summary>
public static partial class ChipDataMgr
{
    sealed class Store : ServerState<Store>
    {
        public readonly Dictionary<int, List<MSG_QX_GAME_DATA_CHIP_PAGE_R>> Pages = [];
    }

    /// <summary>By plane; a plane's pages in the order in which they first came.</summary>
    public static Dictionary<int, List<MSG_QX_GAME_DATA_CHIP_PAGE_R>> chipPageInfoDic => Store.Instance.Pages;
}
