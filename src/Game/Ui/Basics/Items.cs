/*
 * Fills item slots, the head picture and the tip text from data; an item passes from itemDesSlot
 * through itemSlot to CommonItem, each looking up its row by id.
 */
namespace Saltwing.Game.Basics;

partial class CommonItem
{
    public ItemInfo? item;

    /// <summary>Shows picture and quality of an item. Hides the slot for an unknown one.</summary>
    public void SetData(ItemInfo info, bool showQuality)
    {
        item = info;
        Configs.itemData? row = ItemMgr.Instance.GetById(info.id);
        Visible = row is not null;
        // Index 0 shows no quality, so the table's values are shifted by one: quality 2 selects
        // index 3.
        ctor_quality.SelectedIndex = row is not null && showQuality ? row.quality + 1 : 0;
        if (row is not null)
            loaderImg.Url = ItemURLUtil.GetItemUrl(row);
    }
}

partial class itemSlot
{
    public ItemInfo? item;

    public void SetData(ItemInfo info, bool showQuality)
    {
        item = info;
        Visible = ItemMgr.Instance.GetById(info.id) is not null;
        commonItem.SetData(info, showQuality);
        txtNums.Text = info.num.ToString("N0", CultureInfo.InvariantCulture);
    }
}

partial class itemDesSlot
{
    public void SetData(ItemInfo info)
    {
        // An unknown item leaves this slot as it was, with the former name and picture, whereas
        // itemSlot hides itself.
        if (ItemMgr.Instance.GetById(info.id) is not { } row)
            return;
        itemSlotCom.SetData(info, showQuality: true);
        txtName.Text = row.name;
    }
}

partial class userHead
{
    public void SetHead(string picture) => headMaskImg.head.Url = picture;
}

partial class BigTipWindowText
{
    public void SetData(string text, Engine.Ui.Align alignment)
    {
        // The text must be set first, because its TextHeight decides the height of the box below.
        txtContainer.Text = text;
        txtContainer.VerticalAlign = alignment;
        // the box grows with the text, and a long one scrolls from its beginning
        txtContainer.Height = MathF.Max(Height, txtContainer.TextHeight);
        Scroll?.ToTop();
    }
}
