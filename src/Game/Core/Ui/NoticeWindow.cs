/*
 * Keeps a question's texts and callbacks in fields, which the buttons read only when clicked, so
 * the content made once serves each later question.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A question with two answers.</summary>
public sealed class NoticeWindow : PopupWindow
{
    Basics.BuyWindow? content;
    string title = "", message = "";
    Callback? confirmAction, cancelAction;

    public void SetData(string newTitle, string text, Callback? confirm, Callback? cancel)
    {
        (title, message, confirmAction, cancelAction) = (newTitle, text, confirm, cancel);
        Refresh();
    }

    public void OnConfirm()
    {
        Callback? action = confirmAction;
        // Hides first, so that an action which asks another question in this window does not have
        // it hidden afterwards.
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
        // Closing by the frame counts as the second answer.
        content.frame.closeButton.OnClick.Add(OnCancel);
        // Fills in texts set before the content existed, which Refresh skipped then.
        Refresh();
        return content;
    }

    void Refresh()
    {
        if (content is null)
            return;
        content.txt_Title.Text = title;
        content.txt_TipInfo.Text = message;
    }
}
