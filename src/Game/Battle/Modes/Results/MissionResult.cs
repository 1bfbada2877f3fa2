using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Common parts of the result windows: rewards from the server, the player's level, and the way back to the lobby.</summary>
static class MissionResult
{
    /// <summary>Kinds of durations, see <see cref="TimeUtil.FormatDuration"/>.</summary>
    const int Seconds = 3, AllParts = 4;

    /// <summary>Fills the list with the rewards that have arrived from the server, once. Returns the last plane or skin among them.</summary>
    /// <param name="sold">shows which rewards were sold because the player had enough of them</param>
    /// <param name="gold">separate slot for the gold, if the window has one</param>
    public static ItemInfo? TakeRewards(UiList list, UiText sold, Basics.itemSlot? gold = null)
    {
        BasicGameProxy proxy = BasicGameProxy.Instance;
        if (proxy._msg_qx_game_reward_list_r is not { } rewards)
            return null;
        proxy._msg_qx_game_reward_list_r = null;
        // what is shown already stays: it may be for the victory before this battle
        if (list.Data is MSG_QX_GAME_REWARD_LIST_R shown)
        {
            rewards.ltData.InsertRange(0, shown.ltData);
            rewards.ltSold.InsertRange(0, shown.ltSold);
        }
        list.Data = rewards;
        sold.Text = CommonGetRwdNormalView.Sold(rewards);
        ItemInfo? featured = null;
        list.RemoveChildrenToPool();
        // rewards may be for two victories, if the server got the first one late: equal items are added up
        foreach (IGrouping<int, MSG_QX_GAME_REWARD_LIST_R._ITEM> same in rewards.ltData.GroupBy(static reward => reward.nItemId))
        {
            if (ItemMgr.Instance.GetById(same.Key) is not { } row)
                continue;
            var item = new ItemInfo { id = same.Key, num = same.Sum(static reward => reward.nItemNum) };
            if ((GoodsType)row.type is GoodsType.PLANE_TYPE or GoodsType.SKIN_TYPE)
                featured = item;
            Basics.itemSlot slot = item.id == Rows.Gold && gold is not null ? gold : (Basics.itemSlot)list.AddItemFromPool();
            slot.SetData(item, showQuality: true);
            slot.Visible = true;
        }
        return featured;
    }

    /// <summary>Shows the rewards of a survival run. The gold is known at once, the rest appears when the server has sent it.</summary>
    public static void ShowRun(SimpleWindow window, Basics.itemSlot gold, UiList others, UiText sold, int amount)
    {
        // a new login redraws the window, but what the server has told stays
        if (others.Data is not null)
            return;
        gold.SetData(new ItemInfo { id = Rows.Gold, num = amount }, showQuality: true);
        gold.Visible = amount > 0;
        if (amount > 0)
            TellWhenOffline();
        window.ListenLobby(BasicGameProxy.MSG_QX_GAME_REWARD_LIST_R, Take);
        Take();

        void Take()
        {
            TakeRewards(others, sold, gold);
            others.Visible = others.Children.Count > 0;
        }
    }

    /// <summary>Row of an item that belongs in the hangar, such as a plane, a weapon or a skin; null for others.</summary>
    public static Configs.itemData? ForHangar(int item) => ItemMgr.Instance.GetById(item) is { } row
        && (GoodsType)row.type is GoodsType.PLANE_TYPE or GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE or GoodsType.FLAMEMISSILE_TYPE
            or GoodsType.SKIN_TYPE or GoodsType.PORTRAITS_TYPE or GoodsType.CHIP_TYPE or GoodsType.TZID_TYPE ? row : null;

    /// <summary>Tells the player that a result without a connection is saved and will be rewarded later.</summary>
    public static void TellWhenOffline()
    {
        if (!TcpManager.ServerConnectState)
            NoticeMgr.Instance.ShowTip(I18n.Translate("battle/result/offline"));
    }

    /// <summary>Names the parts that are not 0, and "0 s" if there is none.</summary>
    public static string Duration(int seconds) => TimeUtil.FormatDuration(seconds, seconds > 0 ? AllParts : Seconds);

    public static void RefreshExpBar(UiProgressBar bar) => (bar.Value, bar.Max) = GameDataManager.basicPlayerInfo.LevelBar;

    /// <summary>Shows the window for a new level, if there is one, before the next step.</summary>
    public static void CheckLevelUp(Callback then)
    {
        if (BasicGameProxy.Instance.isLevelUp)
            UIWindowManager.Instance.OpenWindow<LevelUpMainView>(() => then());
        else
            then();
    }

    public static void OnReturnClick() => CheckLevelUp(ReturnToModeList);

    static void ReturnToModeList()
    {
        PreFightInfo.Instance.jumpToSingleModesView = true;
        SceneMgr.EnterMainScene();
    }
}
