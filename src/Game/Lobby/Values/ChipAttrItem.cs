using Saltwing.Engine.Ui;

namespace Saltwing.Game.Basics;

partial class ChipAttrItem
{
    /// <param name="compares">whether any value in the list changes, so that all rows leave room for the difference</param>
    public void SetData(ChipAttrListData value, bool compares)
    {
        side.SelectedPage = compares ? "compared" : "alone";
        title.Text = Utils.LocalizeWithPrefix(value.type);
        num.Text = AttributeText.Value(value.type, value.attr);
        addObj.Visible = value.addNum != 0f;
        addNum.Text = AttributeText.Change(value.type, value.addNum);
        addNum.Style = Palette.TextStyleOf(value.addNum < 0f ? "loss" : "gain");
    }
}
