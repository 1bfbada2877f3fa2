using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Shows what the player was given, one thing after the other. A plane gets a screen of its own in between.
/// Parameter: the server's list.</summary>
public sealed class CommonGetRwdNormalView : SimpleWindow<CommonView.GetRwdCommonFrame>
{
    const float RevealSeconds = 0.5f, PlaneSeconds = 1f;

    readonly List<ItemInfo> rewards = [];
    int revealedCount;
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
            // the callback for the end of this window waits for the plane's window instead
            SimpleWindowCloseCallback? then = closeCallBack;
            closeCallBack = null;
            OnClose();
            UIWindowManager.Instance.OpenWindow<CommonGetRwdShowView>(then, only, false);
            return;
        }
        Pane.lstRwd.SetVirtual();
        Pane.lstRwd.ItemRenderer = RenderRewardItem;
        Pane.lstRwd.Touchable = false;
        Pane.lstRwd.ItemCount = rewards.Count;
        Pane.noteText.Text = Why(list);
        Root.PlaySound("reward");
        RevealNextReward();
    }

    /// <summary>What the player would wonder about: pay for a battle that he left, and money where something else was promised.</summary>
    static string Why(MSG_QX_GAME_REWARD_LIST_R list)
    {
        List<string> lines = [];
        if (GamestageMgr.Instance.tableData.Find(list.nStage) is { } left)
            lines.Add(I18n.Translate("bag/leftEarly", left.stageName, list.nExp));
        else if (list.nMatch != 0)
            lines.Add(I18n.Translate("bag/leftMatch", list.nExp));
        if (Sold(list) is { Length: > 0 } sold)
            lines.Add(sold);
        return string.Join('\n', lines);
    }

    /// <summary>What the player had enough of, so that he found money instead; empty when there is nothing like that.</summary>
    public static string Sold(MSG_QX_GAME_REWARD_LIST_R list)
    {
        string sold = string.Join(I18n.Translate("common/and"), list.ltSold.Select(static one => ItemMgr.Instance.GetById(one.nItemId)?.Counted(one.nItemNum)));
        return sold == "" ? "" : I18n.Translate("bag/sold", sold);
    }

    void RenderRewardItem(int index, UiObject row)
    {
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
        if (IsPlane(shown))
            Root.Timers.Once(PlaneSeconds, ShowPlane);
        else
            Root.Timers.Once(RevealSeconds, RevealNextReward);
    }

    /// <summary>The list goes on when the player has seen the plane.</summary>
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
