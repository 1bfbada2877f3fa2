using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A title and a long text: rules and help.</summary>
public sealed class BigTipWindow : PopupWindow
{
    Basics.BigTipWindow? content;
    string title = "", tipText = "";
    Align alignment;
    float usualHeight, usualRoom;

    public void SetData(string newTitle, string text, Align align)
    {
        (title, tipText, alignment) = (newTitle, text, align);
        // the last text may have been shown without a way out
        CloseButton?.Visible = true;
        Refresh();
        if (IsShowing)
            Fit();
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
        (usualHeight, usualRoom) = (content.Height, content.txtMain.Height);
        Refresh();
        return content;
    }

    protected override void OnShown()
    {
        Fit();
        base.OnShown();
    }

    /// <summary>A short text needs no large window.</summary>
    void Fit()
    {
        Height = usualHeight - MathF.Max(0f, usualRoom - MathF.Ceiling(content!.txtMain.txtContainer.TextHeight));
        Centre();
        Refresh();
    }

    void Refresh()
    {
        if (content is null)
            return;
        content.txt_Title.Text = title;
        content.txtMain.SetData(tipText, alignment);
    }
}
