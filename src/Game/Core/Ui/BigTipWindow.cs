using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A title and a long text: rules and help.</summary>
public sealed class BigTipWindow : PopupWindow
{
    Basics.BigTipWindow? content;
    string title = "", tipText = "";
    Hold alignment;

    public void SetData(string newTitle, string text, Hold align)
    {
        (title, tipText, alignment) = (newTitle, text, align);
        // whoever showed the last text may have taken the way out
        CloseButton?.Visible = true;
        Refresh();
    }

    public void CloseTip()
    {
        tipText = "";
        Refresh();
        Hide();
    }

    protected override UiComponent CreateContent()
    {
        content = Basics.BigTipWindow.CreateInstance();
        content.frame.closeButton.OnClick.Add(CloseTip);
        Refresh();
        return content;
    }

    void Refresh()
    {
        if (content is null)
            return;
        content.txt_Title.Text = title;
        content.txtMain.SetData(tipText, alignment);
    }
}
