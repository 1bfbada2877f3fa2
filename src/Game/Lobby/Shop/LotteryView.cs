/*
 * Draws the selected wheel and plays the turns that the player pays for. A click checks the item
 * count, asks for confirmation and sends the request; OnWheelResult turns the wheel to the slot,
 * and OnSpinFinished redraws, names the prize and releases the reward. Until then, spinning and
 * IsAsked hold back redraws, and the reward waits in given. SelectTheme rebuilds won and slotGoods
 * together, so that one index means the same place in both, in the buttons and in the server's
 * list.
 */
using Saltwing.Engine.Ui;
using Theme = qxmsg.MSG_QX_GAME_DBDATA_THEME_RANGE_R._TREMERANGE;

namespace Saltwing.Game.SynthesizeShoppingView;

/// <summary>The prize wheel, with ten prizes that can be won once each. The server decides where it
/// stops, and the reward is shown when it has stopped.</summary>
partial class LotteryView
{
    /// <summary>
    /// Ten slots make 36 degrees each. The count must match the buttons in itemCom and the server's
    /// numbering.
    /// </summary>
    const int Slots = 10, FullTurns = 2;

    /// <summary>
    /// Won prizes by slot, with 1 for a replaced one. Its count is also the number of turns taken
    /// in this round, and so the index of the next price.
    /// </summary>
    readonly Dictionary<int, int> won = [];
    /// <summary>
    /// What each slot displays, either the prize or its replacement.
    /// </summary>
    readonly List<ItemInfo> slotGoods = [];
    btn_Prize[] slots = [];
    int shown;
    bool spinning;

    /// <summary>Rewards of the current turn, kept until the wheel has stopped.</summary>
    MSG_QX_GAME_REWARD_LIST_R? given;

    /// <summary>Whether the player has paid for a turn that the server has not answered completely.</summary>
    static bool IsAsked => TcpManager.Exist && TcpManager.Instance.Awaits(MSG_QX_SHOP_THEME_RANGE_ROLL_R._MSG_QX_SHOP_THEME_RANGE_ROLL_R);

    static List<Theme> Themes => GameDataManager.basicLotteryDataInfo.lottertyInfoList;

    /// <summary>
    /// No selection counts as the first wheel. Null if the server has sent no wheels.
    /// </summary>
    Theme? Shown => Themes.ElementAtOrDefault(Math.Max(0, list_LotteryType.SelectedIndex));

    partial void OnConstructed()
    {
        HangerPlaneMgr.Instance.SetCamera(nameof(LotteryView));
        InitWheel();
        btn_PrizeBehavior.OnClick.Add(OnWheelDrawClick);
        com_Tip.OnClick.Add(OnTipClick);
        infoBtn.OnClick.Add(ShowInfoTips);
        graph_mask.Visible = false;
        this.ListenLobby<int>(ReceiveMsg.RECEIVE_LOTTERY_RANGE, OnWheelResult);
        this.ListenLobby(ReceiveMsg.RECEIVE_LOTTERY_INFO, RedrawAtRest);
        this.ListenLobby(BasicGameProxy.MSG_QX_GAME_REWARD_LIST_R, OnRewardList);
        list_LotteryType.Select(0);
        // Called directly, so that the first wheel is drawn without a click on its tab.
        OnThemeTabClick();
        Root.Timers.Add(1f, 0, OnCountdownTick);
    }

    void InitWheel()
    {
        // The order of the children decides which button stands for which slot of the server.
        slots = [.. itemCom.Children.OfType<btn_Prize>()];
        for (int i = 0; i < slots.Length; i++)
        {
            // The handler needs a copy of its own. All handlers would share i, and after the loop
            // each would show slot slots.Length.
            int slot = i;
            slots[i].OnClick.Add(() => ShowSlot(slot));
        }
        list_LotteryType.ItemRenderer = RenderThemeTab;
        list_LotteryType.ItemCount = Themes.Count;
        list_LotteryType.OnItemClick.Add(OnThemeTabClick);
    }

    /// <summary>Shows the reward even if the player leaves while the wheel turns.</summary>
    public override void Dispose()
    {
        Root.Timers.Remove(OnCountdownTick);
        Root.Tweens.Kill(itemCom);
        // Cleared before Announce, so that OnRewardList cannot hold the same reward back again.
        spinning = false;
        base.Dispose();
        Announce();
    }

    static void RenderThemeTab(int index, UiObject tab) => ((UiButton)tab).Title = Themes[index].strRName;

    void OnThemeTabClick()
    {
        SelectTheme();
        ShowSlot(Slots - 1);
        Root.Focus(btn_PrizeBehavior);
    }

    /// <summary>Redraws the wheel, but not during a turn: the last prize of a round already brings the next round.</summary>
    void RedrawAtRest()
    {
        // The slots skipped here during a turn are redrawn by OnSpinFinished through SelectTheme.
        if (spinning || IsAsked)
            return;
        // a wheel may have ended
        if (list_LotteryType.ItemCount != Themes.Count)
        {
            // The selected tab may no longer exist, so the first one is taken.
            list_LotteryType.ItemCount = Themes.Count;
            list_LotteryType.Select(0);
        }
        SelectTheme();
    }

    void SelectTheme()
    {
        // Emptied even if no wheel is left, so that ShowSlot and ShowInfoTips find no goods of the
        // former one.
        won.Clear();
        slotGoods.Clear();
        if (Shown is not { } theme)
            return;
        RebuildSlotGoods(theme);
        RefreshPrizeSlots(theme);
    }

    void RebuildSlotGoods(Theme theme)
    {
        // Must come before the loop, because AddPrizeSlot reads won to choose what a slot
        // displays.
        GameDataManager.basicLotteryDataInfo.GetRangeResults(theme.nRId, won);
        for (int i = 0; i < theme.ltItem.Count; i++)
            AddPrizeSlot(theme.ltItem[i], i);
    }

    /// <summary>Adds a prize. If the player owns it already, its replacement is shown.</summary>
    void AddPrizeSlot(MSG_QX_GAME_DBDATA_THEME_RANGE_R._RITEM slot, int index)
    {
        // For a won slot the server's mark decides, not ownership: the player owns the prize by
        // now, and would otherwise see the replacement that he did not get. Ownership counts only
        // for slots that are still open.
        bool other = won.TryGetValue(index, out int back) ? back == 1
            : GameDataManager.IsGoodsOwned(slot.nRItemId, (GoodsType)(ItemMgr.Instance.GetById(slot.nRItemId)?.type ?? 0));
        if (other)
            AddSlotGoods(slot.nBItemId, slot.nBItemNum);
        else
            AddSlotGoods(slot.nRItemId, slot.nRItemNum);
    }

    void AddSlotGoods(int id, int num) => slotGoods.Add(new() { id = id, num = num });

    void RefreshPrizeSlots(Theme theme)
    {
        // Takes the smaller count, so that neither too few buttons nor too few prizes lead past
        // the end of a list.
        for (int i = 0; i < Math.Min(slots.Length, slotGoods.Count); i++)
        {
            slots[i].isHave.Visible = won.ContainsKey(i);
            slots[i].Alpha = won.ContainsKey(i) ? 0.5f : 1f;
            slots[i].Icon = ItemURLUtil.GetItemUrl(slotGoods[i].id);
            slots[i].Title = slotGoods[i].num > 1 ? slotGoods[i].num.ToString("N0", CultureInfo.InvariantCulture) : "";
        }
        label_Owned.Title = I18n.Translate("shop/have", GameDataManager.GetItemCount(theme.nItemId), ItemMgr.Instance.GetById(theme.nItemId)?.name);
        OnCountdownTick();
        // Prices are listed by turn: after three prizes, index 3 holds the price of the fourth
        // turn. Once all prices are used up, the button is left blank.
        bool any = won.Count < theme.ltRNum.Count;
        btn_PrizeBehavior.Title = any ? theme.ltRNum[won.Count].nItemNum.ToString(CultureInfo.InvariantCulture) : "";
        btn_PrizeBehavior.Icon = any ? ItemURLUtil.GetItemUrl(theme.nItemId) : "";
    }

    /// <summary>Shows how long the wheel is available, unless it never ends.</summary>
    void OnCountdownTick()
    {
        if (Shown is not { } theme)
            return;
        label_TimeLeft.Title = GameDataManager.basicLotteryDataInfo.TimeLeft(theme) switch
        {
            null => "",
            0 => I18n.Translate("answer/ERR_ETIMER"),
            int seconds => I18n.Translate("shop/timeLeft", TimeUtil.FormatDuration(seconds, 4)),
        };
    }

    void ShowSlot(int slot)
    {
        // Remembered even if the slot is empty, so ShowInfoTips checks for goods again.
        shown = slot;
        if (slotGoods.ElementAtOrDefault(slot) is not { } goods || ItemMgr.Instance.GetById(goods.id) is not { } item)
            return;
        for (int i = 0; i < slots.Length; i++)
            slots[i].Selected = i == slot;
        itemName.Text = LotteryItemInfo.label_ItemName.Text = item.Counted(goods.num);
        LotteryItemInfo.SetData(item);
        // Shows the model and reports whether there is one. The flat icon is used only if there is
        // none.
        bool turns = graph_Item.ShowHangarModel(item.id);
        loader_ItemIcon.Url = turns ? "" : ItemURLUtil.GetItemUrl(item);
    }

    string NameOf(int slot) =>
        slotGoods.ElementAtOrDefault(slot) is { } goods ? ItemMgr.Instance.GetById(goods.id)?.Counted(goods.num) ?? "" : "";

    void ShowInfoTips()
    {
        if (slotGoods.ElementAtOrDefault(shown) is { } goods)
            UIWindowManager.Instance.OpenWindow<ItemTips>(null, goods);
    }

    void OnWheelDrawClick()
    {
        // The last condition also keeps the price lookup below within the list.
        if (spinning || Shown is not { } theme || won.Count >= theme.ltRNum.Count)
            return;
        string name = ItemMgr.Instance.GetById(theme.nItemId)?.name ?? "";
        int cost = theme.ltRNum[won.Count].nItemNum;
        if (GameDataManager.GetItemCount(theme.nItemId) < cost)
            NoticeMgr.Instance.ShowNotice(I18n.Translate("shop/wheel"), I18n.Translate("shop/lacking", name, cost),
                () => GoldLotteryView.GoToItemShop(theme.nItemId), deed: "To the shop");
        else
            NoticeMgr.Instance.ShowNotice(I18n.Translate("shop/wheel"), I18n.Translate("shop/turn", cost, name), () => SendThemeRoll(theme), deed: "Turn");
    }

    /// <summary>
    /// The confirmation holds the wheel that was shown at the click, so changing the tab before
    /// confirming does not change which wheel is turned.
    /// </summary>
    void SendThemeRoll(Theme theme) => btn_PrizeBehavior.Ask(() => Requests.NetSendThemeRoll(theme.nRId));

    /// <summary>Turns the wheel twice and on to the prize. A result that the player has not asked for is only drawn.</summary>
    void OnWheelResult(int slot)
    {
        if (!IsAsked)
        {
            RedrawAtRest();
            return;
        }
        // Turning on by the slots that remain brings the prize to the starting place. Slot 3 gives
        // 0.7 of a turn, so 252 degrees plus two full turns, 972 in all; slot 0 gives three full
        // turns.
        float turn = (Slots - slot) / (float)Slots, angle = 360f * (turn + FullTurns);
        // Set before the turn starts, so that a reward arriving meanwhile is held back by
        // OnRewardList.
        spinning = true;
        // With the box ticked, the wheel jumps to its final angle and the result is shown at once.
        if (btn_CheckBox.Selected)
        {
            Turn(angle);
            OnSpinFinished(slot);
            return;
        }
        graph_mask.Visible = true;
        Root.PlaySound("wheel");
        Root.Tweens.Run(itemCom, turn + FullTurns, share => Turn(angle * share)).With(Ease.OutCubic).Then(() =>
        {
            graph_mask.Visible = false;
            OnSpinFinished(slot);
        });
    }

    void Turn(float angle)
    {
        itemCom.Rotation = angle;
        // Turned back by the same angle, so that the prizes stay upright while the wheel moves.
        foreach (btn_Prize slot in slots)
            slot.Rotation = -angle;
    }

    void OnSpinFinished(int slot)
    {
        // Cleared first, since Announce hands the reward on below and OnRewardList would hold it
        // again during a turn.
        spinning = false;
        // the last prize of a round starts the next one, which may have another item in this place
        string prize = NameOf(slot);
        SelectTheme();
        ShowSlot(slot);
        NoticeMgr.Instance.ShowTip(I18n.Translate("shop/won", prize));
        Announce();
    }

    /// <summary>Holds back the reward until the wheel has stopped.</summary>
    void OnRewardList()
    {
        // Taking the list out leaves null in the proxy until Announce returns it. Rewards that
        // come without a turn are not touched.
        if (spinning && IsAsked)
            (given, BasicGameProxy.Instance._msg_qx_game_reward_list_r) = (BasicGameProxy.Instance._msg_qx_game_reward_list_r, null);
    }

    void Announce()
    {
        if (given is not { } list)
            return;
        // Cleared before the call, so that Dispose cannot deliver a reward a second time.
        given = null;
        BasicGameProxy.Instance.ReceiveGameRewardList(list);
    }

    void OnTipClick() => NoticeMgr.Instance.ShowBigTip(I18n.Translate("shop/wheel"), I18n.Translate("rules/wheel"));
}

/// <summary>Description of the selected prize, with up to three values.</summary>
partial class LotteryItemInfo
{
    public void SetData(Configs.itemData item)
    {
        btn_ItemTip.Visible = false;
        List<ValueRow> values = GoodsValues.Of((GoodsType)item.type, item.id);
        label_PropsDes.Text = item.desc;
        label_EquipDes.Text = "";
        group_Equip.Visible = values.Count > 0;
        btn_ItemProperty[] bars = [btn_Property1, btn_Property2, btn_Property3];
        // Bars without a value are hidden, and values after the third are not shown.
        for (int i = 0; i < bars.Length; i++)
        {
            bars[i].Visible = i < values.Count;
            if (i < values.Count)
                SetAttributeBar(bars[i], values[i]);
        }
    }

    static void SetAttributeBar(btn_ItemProperty bar, ValueRow row) => (bar.Title, bar.value.Text) = (row.Title, row.Text);
}
