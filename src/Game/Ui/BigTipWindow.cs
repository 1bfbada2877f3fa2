using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A window with a title and a long text, for rules and help.</summary>
public sealed class BigTipWindow : PopupWindow
{
    Basics.BigTipWindow? content;
    string title = "", tipText = "";
    Align alignment;
    float usualHeight, usualRoom;

    public void SetData(string newTitle, string text, Align align)
    {
        (title, tipText, alignment) = (newTitle, text, align);
        // the last caller may have hidden the close button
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

    /// <summary>Shrinks the window for a short text.</summary>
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
