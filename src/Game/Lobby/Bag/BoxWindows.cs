/*
 * Two dialogs that open boxes. Both take the box id as their parameter in Build, send the same
 * request through BasicGameProxy and close without waiting for the answer. BoxRwdWindow sends one
 * box with the index of the selected reward, while UseItemWindow sends an amount that Change keeps
 * within its limits.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Asks which item to take from a box that offers a choice. Parameter: the box.</summary>
public sealed class BoxRwdWindow : Dialog<Bag.BoxRwdWindow>
{
    int boxId;

    protected override void Build()
    {
        boxId = Given(0, 0);
        Pane.OkBtn.OnClick.Add(OpenBoxWithChoice);
        Pane.CancelBtn.OnClick.Add(GoBack);
        Pane.itemList.SetVirtual();
        Pane.itemList.ItemRenderer = RenderReward;
        Pane.itemList.OnItemClick.Add(ShowChosen);
    }

    protected override void Redraw()
    {
        Pane.tipText.Text = ItemMgr.Instance.GetById(boxId)?.desc ?? "";
        Pane.itemList.ItemCount = Contents.Count;
        // Selects a row before ShowChosen, because Chosen uses the selected index to read
        // Contents.
        Pane.itemList.Select(0, scrollTo: true);
        ShowChosen();
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.itemList.ItemAt(Pane.itemList.SelectedIndex));
    }

    /// <summary>
    /// Throws if the box is not in boxDic, so the caller has to check that before it opens the
    /// window.
    /// </summary>
    List<_ITEM> Contents => BasicGameProxy.Instance.boxDic[boxId].ltData;

    _ITEM Chosen => Contents[Pane.itemList.SelectedIndex];

    void RenderReward(int index, UiObject row)
    {
        _ITEM thing = Contents[index];
        ((Basics.Refititem)row).SetData(thing.nItemId, thing.nItemNum.ToString("N0", CultureInfo.InvariantCulture), IsOwned(thing.nItemId));
    }

    static bool IsOwned(int item) => GameDataManager.IsGoodsOwned(item, (GoodsType)(ItemMgr.Instance.GetById(item)?.type ?? 0));

    /// <summary>Describes the selected item, because its name alone may not be enough for a choice.</summary>
    void ShowChosen() => Pane.txtChosen.Text = IsOwned(Chosen.nItemId) ? Second()
        : Origin.MissingPlane(Chosen.nItemId) is { } plane ? I18n.Translate("shop/noPlane", plane) : GoodsValues.Sentence(Chosen.nItemId);

    /// <summary>Says what the server gives instead of an item that the player already owns.</summary>
    string Second()
    {
        (int money, int amount) = ShopGoodsMgr.Instance.Worth(Chosen.nItemId, Chosen.nItemNum);
        // The amount comes from Worth for the whole stack, since the number of items is passed
        // along with the id.
        return I18n.Translate("bag/second", ItemMgr.Instance.GetById(Chosen.nItemId)?.name, amount, SynthesizeShoppingView.ShopView.Currency(money));
    }

    void OpenBoxWithChoice()
    {
        // The choice is sent as a row index that starts at 0, so the list has to show Contents in
        // its stored order, without sorting or filtering.
        BasicGameProxy.Instance.SendGameOpenBoxItem(new() { nItemId = boxId, nNum = 1, nSel = Pane.itemList.SelectedIndex });
        GoBack();
    }
}

/// <summary>Asks how many boxes of a kind to open. Parameter: the box.</summary>
public sealed class UseItemWindow : Dialog<Bag.UseItemWindow>
{
    const int MostAtOnce = 10;

    int boxId, amount = 1;

    /// <summary>
    /// With 25 boxes this is 10, with 3 it is 3, and with no entry for the box it is 0.
    /// </summary>
    int Most => Math.Min(MostAtOnce, GameDataManager.boxInfoDic.GetValueOrDefault(boxId)?.nNum ?? 0);

    protected override void Build()
    {
        boxId = Given(0, 0);
        Pane.title.Text = ItemMgr.Instance.GetById(boxId)?.name ?? "";
        Pane.numCom.addBtn.OnClick.Add(OnAddClick);
        Pane.numCom.reduceBtn.OnClick.Add(OnReduceClick);
        Pane.maxBtn.OnClick.Add(OnMaxClick);
        Pane.cancelBtn.OnClick.Add(GoBack);
        // The amount is read at the click, so the request carries the number shown last.
        Pane.okBtn.OnClick.Add(() =>
        {
            BasicGameProxy.Instance.SendGameOpenBoxItem(new() { nItemId = boxId, nNum = amount });
            GoBack();
        });
    }

    protected override void Redraw() => Pane.numCom.Title = amount.ToString(CultureInfo.InvariantCulture);

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.okBtn);
    }

    void OnAddClick() => Change(amount + 1);

    void OnReduceClick() => Change(amount - 1);

    void OnMaxClick() => Change(Most);

    void Change(int wanted)
    {
        // The inner Max keeps the upper limit at 1 or more, because Math.Clamp throws if it is
        // below the lower one. With 25 boxes and an amount of 10, a click on add asks for 11 and
        // gets 10; at 1, a click on reduce stays at 1.
        amount = Math.Clamp(wanted, 1, Math.Max(1, Most));
        Redraw();
    }
}
