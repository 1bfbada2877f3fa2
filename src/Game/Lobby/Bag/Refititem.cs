namespace Saltwing.Game.Basics;

/// <summary>An item in the contents of a box.</summary>
partial class Refititem
{
    /// <param name="fact">amount or level</param>
    /// <param name="owned">whether the player has the item already and cannot use a second one</param>
    public void SetData(int item, string fact, bool owned = false)
    {
        have.Visible = owned;
        ((CommonItem)itemCom).SetData(new ItemInfo { id = item }, showQuality: true);
        lvTxt.Text = "";
        itemNum.Text = fact;
        itemName.Text = ItemMgr.Instance.GetById(item)?.name ?? "";
    }
}
