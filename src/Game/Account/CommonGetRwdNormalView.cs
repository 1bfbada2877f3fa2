/*
 * Reveals the rewards of one server list on timers that form a chain. RevealNextReward shows one
 * row and schedules the next step: itself again, or ShowPlane after a plane. The chain then pauses
 * until the plane's window broadcasts DATA_CONTINUE_SHOWITEM on closing. A list that holds just
 * one plane skips the chain and hands over to the plane's window at once.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Reveals the player's rewards one by one. A plane gets a screen of its own in between. Parameter: the server's list.</summary>
public sealed class CommonGetRwdNormalView : SimpleWindow<CommonView.GetRwdCommonFrame>
{
    const float RevealSeconds = 0.5f, PlaneSeconds = 1f;

    readonly List<ItemInfo> rewards = [];
    int revealedCount;
    /// <summary>
    /// Set by OnClose and Dispose, so that a late event or a second click does nothing.
    /// </summary>
    bool closed;

    public override bool IsPopup => true;

    public override bool Celebrates => true;

    public override void Dispose()
    {
        closed = true;
        Root.Timers.Remove(RevealNextReward);
        Root.Timers.Remove(ShowPlane);
        base.Dispose();
    }

    protected override void OnInit()
    {
        base.OnInit();
        this.ListenLobby(ReceiveMsg.DATA_CONTINUE_SHOWITEM, RevealNextReward);
        Pane.OnClick.Add(OnClose);
        // Celebrations.ShowNext opens this window while the field is set, so leaving it would show
        // the same rewards again.
        BasicGameProxy.Instance._msg_qx_game_reward_list_r = null;
        BuildRewardList();
    }

    void BuildRewardList()
    {
        if (param is not [MSG_QX_GAME_REWARD_LIST_R { ltData.Count: > 0 } list, ..])
        {
            MyDebug.Debug.Log("there are no rewards to show");
            OnClose();
            return;
        }
        rewards.AddRange(list.ltData.Select(item => new ItemInfo { id = item.nItemId, num = item.nItemNum }));
        if (rewards is [var only] && IsPlane(only))
        {
            // the plane's window takes over the close callback of this one
            SimpleWindowCloseCallback? then = closeCallBack;
            // Cleared before OnClose, so that closing here does not run the callback ahead of the
            // plane's window.
            closeCallBack = null;
            OnClose();
            UIWindowManager.Instance.OpenWindow<CommonGetRwdShowView>(then, only, false);
            return;
        }
        Pane.lstRwd.SetVirtual();
        Pane.lstRwd.ItemRenderer = RenderRewardItem;
        // The list ignores touches until RevealNextReward finds nothing left to reveal.
        Pane.lstRwd.Touchable = false;
        Pane.lstRwd.ItemCount = rewards.Count;
        Pane.noteText.Text = Why(list);
        Root.PlaySound("reward");
        RevealNextReward();
    }

    /// <summary>Explains unexpected rewards: pay for a battle that the player left, and money in place of an item.</summary>
    static string Why(MSG_QX_GAME_REWARD_LIST_R list)
    {
        List<string> lines = [];
        // A known stage takes precedence, so nMatch counts only when nStage matches no row.
        if (GamestageMgr.Instance.tableData.Find(list.nStage) is { } left)
            lines.Add(I18n.Translate("bag/leftEarly", left.stageName, list.nExp));
        else if (list.nMatch != 0)
            lines.Add(I18n.Translate("bag/leftMatch", list.nExp));
        if (Sold(list) is { Length: > 0 } sold)
            lines.Add(sold);
        return string.Join('\n', lines);
    }

    /// <summary>Items that the player could not use and that became money. Empty when there are none.</summary>
    public static string Sold(MSG_QX_GAME_REWARD_LIST_R list)
    {
        string sold = string.Join(I18n.Translate("common/and"), list.ltSold.Select(static one => ItemMgr.Instance.GetById(one.nItemId)?.Counted(one.nItemNum)));
        return sold == "" ? "" : I18n.Translate("bag/sold", sold);
    }

    void RenderRewardItem(int index, UiObject row)
    {
        // A row drawn again, for example after scrolling, gets its visibility from the count and
        // not from its earlier state.
        row.Visible = index < revealedCount;
        row.Data = index;
        ((Basics.itemDesSlot)row).SetData(rewards[index]);
    }

    void RevealNextReward()
    {
        if (closed)
            return;
        if (revealedCount >= rewards.Count)
        {
            Pane.lstRwd.Touchable = true;
            return;
        }
        // The count is raised first, so it includes this reward: the first call takes index 0 and
        // leaves 1, and the renderer then shows row 0 but not row 1.
        ItemInfo reward = rewards[revealedCount++];
        if (Pane.lstRwd.Reach(revealedCount - 1) is { } row)
        {
            row.Visible = true;
            (row as Basics.itemDesSlot)?.t0.Play();
        }
        ScheduleNextReveal(reward);
    }

    void ScheduleNextReveal(ItemInfo shown)
    {
        // After a plane no further reveal is scheduled here, or rows would appear behind its
        // window.
        if (IsPlane(shown))
            Root.Timers.Once(PlaneSeconds, ShowPlane);
        else
            Root.Timers.Once(RevealSeconds, RevealNextReward);
    }

    /// <summary>The list continues when the player closes the plane's window.</summary>
    void ShowPlane() =>
        UIWindowManager.Instance.OpenWindow<CommonGetRwdShowView>(null, rewards[revealedCount - 1], true);

    void OnClose()
    {
        if (closed)
            return;
        closed = true;
        UIWindowManager.Instance.GoBack();
        Close();
    }

    static bool IsPlane(ItemInfo item) => ItemMgr.Instance.GetById(item.id)?.type == (int)GoodsType.PLANE_TYPE;
}
