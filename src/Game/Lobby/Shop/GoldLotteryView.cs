/*
 * Shows the lottery chosen by SetLottery and sends the player's draws to the server. Record looks
 * up the server's data anew at each use, so redraws, the countdown and the draw buttons work with
 * current numbers, and they do nothing while there is no record. A paid draw passes CanPay, then a
 * confirmation, and is then requested; a free one skips CanPay. The message MSG_QX_GOLD_LOTTERY
 * redraws the screen, while a countdown in each frame switches the single draw between free and
 * paid.
 */
using Draw = qxmsg.MSG_QX_GAME_USER_DATA_LOTTERY_R._LOTTERY;

namespace Saltwing.Game.SynthesizeShoppingView;

/// <summary>A lottery for gold or diamonds, with one draw or ten at once. Its rules come from the same tables that the server uses.</summary>
partial class GoldLotteryView
{
    /// <summary>
    /// Splits the item ids in CanPay. Ids above Gold up to and including this one are left for the
    /// server to check; a lack of items with higher ids leads to the shop.
    /// </summary>
    const int FirstBagItem = 10;

    /// <summary>
    /// Set by SetLottery, but the countdown already runs from construction on, so Record may be
    /// read while this is still 0.
    /// </summary>
    int lottery;

    Draw? Record => BasicGameProxy.Instance.GetLottery(lottery);

    public void SetLottery(int id)
    {
        // Must be stored before the refresh, which finds its data through this id.
        lottery = id;
        RefreshLottery();
        Root.Focus(oneKeyBtn);
    }

    partial void OnConstructed()
    {
        HangerPlaneMgr.Instance.SetCamera(nameof(GoldLotteryView));
        this.ListenLobby(BasicGameProxy.MSG_QX_GOLD_LOTTERY, RefreshLottery);
        oneKeyBtn.OnClick.Add(OnSingleDrawClick);
        tenKeyBtn.OnClick.Add(OnTenDrawClick);
        com_Tip.OnClick.Add(OnTipClick);
        Root.Timers.EachFrame(UpdateFreeDrawCountdown);
    }

    public override void Dispose()
    {
        // The timer was given this same method in OnConstructed. Left in place, it would go on
        // writing to the controls of a closed screen.
        Root.Timers.Remove(UpdateFreeDrawCountdown);
        base.Dispose();
    }

    void RefreshLottery()
    {
        if (Record is not { } draw)
            return;
        title.Text = draw.strNick;
        // A text with a colon counts as a full address and wins. Otherwise the hangar model of the
        // tenth-draw item is tried, and its icon is used only if there is no model.
        actImg.Url = draw.strCdnUrl.Contains(':') ? draw.strCdnUrl
            : crate.ShowHangarModel(draw.nTenGetItemId) ? "" : ItemURLUtil.GetItemUrl(draw.nTenGetItemId);
        // Copied into an array once, so that the row count and the rows drawn later refer to the
        // same prizes.
        Configs.DrawPrizeData[] all = [.. DrawPrizeMgr.Instance.PrizesOf(lottery)];
        prizes.ItemRenderer = (index, row) =>
        {
            var card = (DrawPrizeCard)row;
            card.picture.Url = ItemURLUtil.GetItemUrl(all[index].itemId);
            card.txtName.Text = I18n.Translate("shop/prize", NameOf(all[index].itemId), all[index].count);
            card.txtChance.Text = I18n.Translate("shop/chance", all[index].chance);
        };
        prizes.ItemCount = all.Length;
        tenKeyBtn.Icon = ItemURLUtil.GetItemUrl(draw.nTenUseItemId);
        tenKeyBtn.goleText.Text = draw.nTenUseItemNum.ToString("N0", CultureInfo.InvariantCulture);
        tenTipText.Text = I18n.Translate("rules/tenth", NameOf(draw.nTenGetItemId), draw.nTenGetItemNum);
        // The icon and price of the single draw are set there, so they are right at once and not
        // just from the next frame on.
        UpdateFreeDrawCountdown();
    }

    void UpdateFreeDrawCountdown()
    {
        if (Record is not { } draw)
            return;
        bool free = BasicGameProxy.Instance.IsFree(draw);
        // The stored value is a server time: with 1000 stored and 940 now, 60 seconds remain. A
        // lottery without an entry counts as 0, which gives a negative number that is cut to 0
        // below.
        int remaining = BasicGameProxy.Instance.goldLotteryFreeTime.GetValueOrDefault(lottery) - TimeUtil.ServerNow();
        freeIcon.Visible = free;
        oneKeyBtn.Icon = free ? "" : ItemURLUtil.GetItemUrl(draw.nOneUseItemId);
        oneKeyBtn.goleText.Text = free ? I18n.Translate("shop/free") : draw.nOneUseItemNum.ToString("N0", CultureInfo.InvariantCulture);
        // The waiting time is shown only if free draws are left but none is available yet. With 0
        // of 3 left, waiting would not help, so the count is shown.
        freeTime.Text = free || draw.nLeftNum < 1 ? I18n.Translate("shop/freeLeft", draw.nLeftNum, draw.nFreeNum)
            : I18n.Translate("shop/freeIn", TimeUtil.FormatDuration(Math.Max(0, remaining), 4));
    }

    void OnSingleDrawClick()
    {
        if (Record is not { } draw)
            return;
        // Checked again at the click, and before CanPay, so that a free draw does not need the
        // price.
        if (BasicGameProxy.Instance.IsFree(draw))
            Confirm(I18n.Translate("shop/drawFree"), SendSingleDraw, "Open one");
        else if (CanPay(draw.nOneUseItemId, draw.nOneUseItemNum))
            Confirm(Cost(draw.nOneUseItemId, draw.nOneUseItemNum), SendSingleDraw, "Open one");
    }

    void OnTenDrawClick()
    {
        if (Record is { } draw && CanPay(draw.nTenUseItemId, draw.nTenUseItemNum))
            Confirm(Cost(draw.nTenUseItemId, draw.nTenUseItemNum), SendTenDraw, "Open ten");
    }

    void SendSingleDraw() => oneKeyBtn.Ask(() => BasicGameProxy.Instance.SendGameUserOneLottery(new() { nLoId = lottery }));

    void SendTenDraw() => tenKeyBtn.Ask(() => BasicGameProxy.Instance.SendGameUserTenLottery(new() { nLoId = lottery }));

    static string Cost(int item, int count) => I18n.Translate("shop/draw", count, ShopView.Currency(item));

    static void Confirm(string text, Callback draw, string deed) => NoticeMgr.Instance.ShowNotice(I18n.Translate("shop/drawTitle"), text, draw, deed: deed);

    /// <summary>Whether the player can pay. If not, a message tells what is missing and may lead to the shop. Amounts of
    /// other currencies are known only to the server.</summary>
    static bool CanPay(int item, int count)
    {
        // Holding exactly the price is enough. For ids between Gold and FirstBagItem the amount
        // held is not even looked at.
        if (item is > Rows.Gold and <= FirstBagItem || GameDataManager.GetItemCount(item) >= count)
            return true;
        if (item > FirstBagItem)
            NoticeMgr.Instance.ShowNotice(I18n.Translate("shop/drawTitle"), I18n.Translate("shop/lacking", NameOf(item), count), () => GoToItemShop(item),
                deed: "To the shop");
        else
            NoticeMgr.Instance.ShowTip(I18n.Translate("shop/notEnough", NameOf(item)));
        return false;
    }

    /// <summary>Opens the shop with this item selected.</summary>
    internal static void GoToItemShop(int item) => GameDataManager.OpenFunction(FunctionOpenType.SHOP, null, null, ShopPart.ShopView, GoodsType.ITEM_TYPE,
        GameDataManager.basicShopDataInfo.GoodsList.Find(goods => goods.nItemId == item)?.nShopId ?? 0);

    void OnTipClick()
    {
        // The rules come from the local table and not from Record, so they can be read before the
        // server has sent the lottery. Only the number of free draws needs the record, and is 0
        // without it.
        if (DrawMgr.Instance.tableData.Find(lottery) is not { } draw)
            return;
        List<string> lines =
            [.. DrawPrizeMgr.Instance.PrizesOf(lottery).Select(prize => I18n.Translate("rules/chance", NameOf(prize.itemId), prize.count, prize.chance))];
        lines.Add(I18n.Translate("rules/tenth", NameOf(draw.tenthId), draw.tenthCount));
        if (draw.freeHours > 0)
            lines.Add(I18n.Translate("rules/freeDraw", Record?.nFreeNum ?? 0));
        NoticeMgr.Instance.ShowBigTip(I18n.Translate("rules/draw"), string.Join('\n', lines));
    }

    static string NameOf(int item) => ItemMgr.Instance.GetById(item)?.name ?? "";
}
