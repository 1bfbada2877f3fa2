/*
 * Lists the player's chips by colour and level, one row for each copy, and has a mode for browsing
 * and one for selling. Redraw builds the list again, clears the selection and updates the total on
 * the sell button. Row indexes of the selection point into shown, so the two are only valid
 * together. A sale is sent after the player confirms it, and the answer arrives as
 * RECEIVE_CHIP_SELL, which returns the screen to browsing.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>All chips, to look at or to sell for silicon. Parameter: index of the colour tab to select first.</summary>
public sealed class ChipBagView : Screen<Hangar.ChipBagFrame>
{
    const int Browsing = 0, Selling = 1, AnyColour = -1;

    /// <summary>
    /// Chip ids by row. An id occurs as often as the player has copies of it.
    /// </summary>
    List<int> shown = [];
    Basics.ChipAttrTipCom? tip;

    bool Sells => Pane.isCanSell.SelectedIndex == Selling;

    protected override void Build()
    {
        this.ListenLobby(ReceiveMsg.RECEIVE_CHIP_SELL, OnChipSold);
        Pane.BagTabBtnList.OnItemClick.Add(OnColorTabClick);
        Pane.LevelList.OnItemClick.Add(ShowFromTop);
        (Pane.BagTabBtnList.SelectedIndex, Pane.LevelList.SelectedIndex) = (Given(0, 0), 0);
        Pane.BagChipList.SetVirtual();
        Pane.BagChipList.ItemRenderer = RenderChip;
        Pane.BagChipList.OnItemClick.Add(OnChipClick);
        Pane.BulkSaleBtn.OnClick.Add(EnterSellMode);
        Pane.CloseBtn.OnClick.Add(LeaveSellMode);
        Pane.SellBtn.OnClick.Add(SellSelectedChips);
        Pane.AccessBtn.OnClick.Add(() => GameDataManager.OpenFunction(FunctionOpenType.SHOP, Close, null, ShopPart.ShopView, GoodsType.CHIP_TYPE));
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.BagTabBtnList.ItemAt(Pane.BagTabBtnList.SelectedIndex));
    }

    /// <summary>Remembers the colour, so that the player finds it again after a visit to the shop.</summary>
    void OnColorTabClick()
    {
        UIWindowManager.Instance.Remember(this, Pane.BagTabBtnList.SelectedIndex);
        ShowFromTop();
    }

    void ShowFromTop()
    {
        Redraw();
        Pane.BagChipList.ScrollToItem(0);
    }

    protected override void Redraw()
    {
        // Has to run first, since ShowWorth adds up the selection, which is cleared here.
        RebuildChipList();
        ShowWorth();
    }

    void RebuildChipList()
    {
        // The colour is the name of the tab's button, not its index, so each name has to be a
        // whole number; -1 stands for all colours.
        int colour = int.Parse(Pane.BagTabBtnList.Children[Math.Max(0, Pane.BagTabBtnList.SelectedIndex)].Name, CultureInfo.InvariantCulture);
        // The index in the level list is the level itself, and 0 lets every level through.
        int level = Math.Max(0, Pane.LevelList.SelectedIndex);
        Configs.ChipData[] fitting =
        [
            .. from item in GameDataManager.GetOwnedGoodsList(GoodsType.CHIP_TYPE)
               let chip = ChipMgr.Instance.GetById(item.nItemId)
               where chip is not null && (colour == AnyColour || chip.colour == colour) && (level == 0 || chip.level == level)
               from copy in Enumerable.Repeat(chip, item.nNum)
               select copy,
        ];
        // Copies of a chip have the same id and colour, so they end up next to each other.
        Array.Sort(fitting, CompareBagChips);
        shown = [.. fitting.Select(chip => chip.id)];
        // An old selection would point at other chips once the rows have changed.
        Pane.BagChipList.ClearSelection();
        Pane.BagChipList.ItemCount = shown.Count;
        Pane.noChipTxt.Visible = shown.Count == 0;
    }

    /// <summary>
    /// Within a colour the higher id comes first: for ids 5 and 9 the result is 4, which puts 9 in
    /// front.
    /// </summary>
    static int CompareBagChips(Configs.ChipData a, Configs.ChipData b) =>
        a.colour == b.colour ? b.id - a.id : ChipMgr.CompareChipColor(a.colour, b.colour);

    void RenderChip(int index, UiObject row)
    {
        var item = (Basics.ChipBagItem)row;
        item.SetData(shown[index], 0);
        // Gives the row the same mode as the screen, 0 for browsing and 1 for selling.
        item.isCheck.SelectedIndex = Pane.isCanSell.SelectedIndex;
    }

    void OnChipSold()
    {
        Root.PlaySound("purchase");
        LeaveSellMode();
    }

    void EnterSellMode() => ShowMode(Selling);

    void LeaveSellMode() => ShowMode(Browsing);

    /// <summary>
    /// The redraw also drops the selection, so neither mode takes over rows chosen in the other.
    /// </summary>
    void ShowMode(int mode)
    {
        Pane.isCanSell.SelectedIndex = mode;
        Redraw();
    }

    void OnChipClick()
    {
        // While selling, a click only changes the selection and the total. While browsing, it
        // opens the chip's description.
        if (Sells)
        {
            ShowWorth();
            return;
        }
        // Read before the selection is cleared, as it is the only source of the clicked row.
        int chip = shown[Pane.BagChipList.Selection()[0]];
        Pane.BagChipList.ClearSelection();
        // Created at the first click and used again for later ones.
        tip ??= Basics.ChipAttrTipCom.CreateInstance();
        tip.title.Text = ChipMgr.Instance.GetById(chip)!.name;
        tip.SetData([chip]);
        Root.ShowPopup(tip);
    }

    /// <summary>
    /// The price of a chip is the effectValue of its item, stored as text. An empty selection gives
    /// 0.
    /// </summary>
    int Worth => Pane.BagChipList.Selection().Sum(place => int.Parse(ItemMgr.Instance.GetById(shown[place])!.effectValue, CultureInfo.InvariantCulture));

    /// <summary>Shows on the button how much the selected chips would bring.</summary>
    void ShowWorth() => Pane.SellBtn.Title = I18n.Translate("chip/sellFor", Worth);

    void SellSelectedChips()
    {
        // Turns rows back into amounts: selected rows with chips 7, 7 and 9 become two of 7 and
        // one of 9.
        List<MSG_QX_CHIP_SELL_LIST._ITEM> sold =
            [.. Pane.BagChipList.Selection().GroupBy(place => shown[place]).Select(chips =>
                new MSG_QX_CHIP_SELL_LIST._ITEM { nItemId = chips.Key, nItemNum = chips.Count() })];
        if (sold.Count == 0)
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate("chip/nothingChosen"));
            return;
        }
        // How much silicon still fits below the limit. With a limit of 1000 and 950 in store it is
        // 50, so a sale worth 80 asks with the "chip/sellFull" text, which gets both numbers.
        long room = Math.Max(0, parameterMagr.Instance.GetById(parameterMagr.FullShelf).value - GameDataManager.GetItemCount(Rows.Silicon));
        NoticeMgr.Instance.ShowNotice(I18n.Translate("chip/sellTitle"),
            I18n.Translate(room < Worth ? "chip/sellFull" : "chip/sell", Worth, room),
            () => Requests.NetSendChipSell(sold), deed: "Sell", forGood: true);
    }
}
