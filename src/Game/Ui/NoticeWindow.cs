using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A question with two answers, or a message with one button.</summary>
public sealed class NoticeWindow : PopupWindow
{
    Basics.BuyWindow? content;
    string title = "", message = "", deed = "", refusal = "";
    Callback? confirmAction, cancelAction;
    float usualHeight, usualRoom;
    bool forGood;

    public void SetData(string newTitle, string text, Callback? confirm, Callback? cancel, string newDeed, string newRefusal, bool newForGood)
    {
        (title, message, confirmAction, cancelAction, deed, refusal, forGood) = (newTitle, text, confirm, cancel, newDeed, newRefusal, newForGood);
        OnUpdate = null;
        Refresh();
        if (IsShowing)
            Fit();
    }

    /// <summary>Ignores presses until the player has paused, because the question has opened by itself.</summary>
    public NoticeWindow AwaitCalm()
    {
        Root.AwaitCalm(this);
        return this;
    }

    /// <summary>Closes the question with a tip as soon as its condition holds.</summary>
    public void CloseWhen(Func<bool> isPointless, string reason) => OnUpdate = () =>
    {
        if (!isPointless())
            return;
        Hide();
        NoticeMgr.Instance.ShowTip(reason);
    };

    public void OnConfirm()
    {
        Callback? action = confirmAction;
        Hide();
        action?.Invoke();
    }

    public void OnCancel()
    {
        Callback? action = cancelAction;
        Hide();
        action?.Invoke();
    }

    protected override UiComponent CreateContent()
    {
        content = Basics.BuyWindow.CreateInstance();
        content.btns_OK.OnClick.Add(OnConfirm);
        content.btns_Cancel.OnClick.Add(OnCancel);
        content.frame.closeButton.OnClick.Add(OnCancel);
        (usualHeight, usualRoom) = (content.Height, content.txt_TipInfo.Height);
        Refresh();
        return content;
    }

    protected override void OnShown()
    {
        Fit();
        base.OnShown();
        // the focus starts on "cancel", so that a key pressed too often cannot confirm anything
        Root.Focus(content!.btns_Cancel.Visible ? content.btns_Cancel : content.btns_OK);
    }

    /// <summary>Makes the window taller for a long text, such as a message from the server.</summary>
    void Fit()
    {
        Height = usualHeight + MathF.Max(0f, content!.txt_TipInfo.TextHeight - usualRoom);
        Centre();
    }

    void Refresh()
    {
        if (content is null)
            return;
        content.txt_Title.Text = title;
        content.txt_TipInfo.Text = message;
        content.btns_OK.Title = Root.Translate(deed);
        content.btns_Cancel.Title = Root.Translate(refusal);
        content.btns_Cancel.Visible = refusal.Length > 0;
        (content.btns_OK.Look, content.btns_Cancel.Look) = forGood ? ("danger", "main") : ("main", "button");
    }
}
