using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Shows an item large: its model or picture, its description, and the values of a plane. Parameter: the item.</summary>
public sealed class ItemTips : Screen<CommonView.ItemTipsFrame>
{
    const int Model = 0, Picture = 1, Plane = 0, Common = 1;

    public override bool IsPopup => true;

    /// <summary>Makes a click on the slot open the description of its item.</summary>
    public static void Explain(Basics.itemSlot slot) =>
        slot.OnClick.Set(() => UIWindowManager.Instance.OpenWindow<ItemTips>(null, slot.item));

    /// <summary>Fills a list with items, each of which opens its description.</summary>
    public static void ShowExplained(UiList list, IReadOnlyList<ItemInfo> things)
    {
        list.ItemRenderer = (index, row) =>
        {
            var slot = (Basics.itemSlot)row;
            slot.SetData(things[index], showQuality: true);
            Explain(slot);
        };
        list.ItemCount = things.Count;
    }

    /// <summary>Nothing in the game calls it.</summary>
    public void SetData(ItemInfo info)
    {
        param = [info];
        Redraw();
    }

    protected override void OnHide()
    {
        Pane.planeContainer.Clear();
        base.OnHide();
    }

    protected override void Redraw()
    {
        if (ItemMgr.Instance.GetById(Given<ItemInfo?>(0, null)?.id ?? 0) is not { } row)
            return;
        bool turns = Pane.planeContainer.ShowHangarModel(row.id);
        Pane.ctor_itemType.SelectedIndex = turns ? Model : Picture;
        Pane.loader_ItemIcon.Url = turns ? "" : ItemURLUtil.GetItemUrl(row);
        Pane.ctor_itemDes.SelectedIndex = row.type == (int)GoodsType.PLANE_TYPE ? Plane : Common;
        if (row.type == (int)GoodsType.PLANE_TYPE)
            FillPlaneText(row);
        else
            FillCommonText(row);
    }

    void FillCommonText(Configs.itemData row)
    {
        Pane.itemTextCom.planeTextCom.Title = row.name;
        Pane.itemTextCom.txtPlaneDetail.Text = GoodsValues.Sentence(row.id);
    }

    void FillPlaneText(Configs.itemData row)
    {
        Pane.planeTextCom.planeTextCom.Title = row.name;
        Pane.planeTextCom.txtPlaneDetail.Text = row.desc;
        Show(Pane.planeTextCom.agileSlider, row.id, PAttrType.RotateSpeed);
        Show(Pane.planeTextCom.bloodSlider, row.id, PAttrType.Hp);
        Show(Pane.planeTextCom.speedSlider, row.id, PAttrType.Speed);
    }

    static void Show(CommonView.ItemTipPlaneSilder bar, int plane, string attribute)
    {
        const float Room = 2.5f;
        float value = MenuPropertyCfg.GetPro(Digits.Of(plane), attribute).v;
        bar.attrName.Text = Utils.LocalizeWithPrefix(attribute);
        bar.num.Text = ValueRows.Number(value);
        (bar.Max, bar.Value) = (PlayerPlaneBaseAttributeMgr.Instance.GetBaseAttr(attribute) * Room, value);
    }
}

/// <summary>An item and its description in a small window. Parameter: the item.</summary>
public sealed class ItemInfoWindow : Dialog<Basics.ItemWindow>
{
    /// <summary>Nothing in the game calls it.</summary>
    public void SetItem(ItemInfo info)
    {
        param = [info];
        Redraw();
    }

    protected override void Build() => Pane.closeBtn.OnClick.Add(GoBack);

    protected override void Redraw()
    {
        if (Given<ItemInfo?>(0, null) is not { } info)
            return;
        Pane.item.SetData(info, showQuality: true);
        Pane.desText.Text = ItemMgr.Instance.GetById(info.id)?.desc ?? "";
        Pane.frame.Title = ItemMgr.Instance.GetById(info.id)?.name ?? "";
    }
}
