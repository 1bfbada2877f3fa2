namespace Saltwing.Game.Basics;

/// <summary>A thing that a box can hold.</summary>
partial class Refititem
{
    /// <param name="fact">how many, or which level</param>
    /// <param name="owned">he has one already, and no use for another</param>
    public void SetData(int item, string fact, bool owned = false)
    {
        have.Visible = owned;
        ((CommonItem)itemCom).SetData(new ItemInfo { id = item }, showQuality: true);
        lvTxt.Text = "";
        itemNum.Text = fact;
        itemName.Text = ItemMgr.Instance.GetById(item)?.name ?? "";
    }
}
