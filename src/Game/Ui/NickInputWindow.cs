using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Asks for a name. It stays open until the name was taken, or the player gives up.</summary>
public sealed class NickInputWindow : PopupWindow
{
    Basics.NickInputWindow? content;
    string prompt = "", name = "";
    Callback<string>? confirmAction;
    Callback? cancelAction;

    public override UiButton? BackButton => content?.btns_Cancel;

    public void SetData(string text, Callback<string>? confirm, Callback? cancel, string current) =>
        (prompt, confirmAction, cancelAction, name) = (text, confirm, cancel, current);

    /// <summary>What was typed stays: a refused name may lack only a letter.</summary>
    public void OnConfirm()
    {
        Root.Focus(content!.input_NickInfo);
        confirmAction?.Invoke(content.input_NickInfo.Text);
    }

    public void OnCancel()
    {
        Hide();
        cancelAction?.Invoke();
    }

    protected override UiComponent CreateContent()
    {
        content = Basics.NickInputWindow.CreateInstance();
        content.btns_OK.OnClick.Add(OnConfirm);
        content.btns_Cancel.OnClick.Add(OnCancel);
        content.input_NickInfo.OnKeyDown.Add(e =>
        {
            if (e.Key is UiKey.Enter or UiKey.Accept)
                OnConfirm();
        });
        return content;
    }

    protected override void OnShown()
    {
        base.OnShown();
        // each caller asks with words of its own
        content!.txt_TipInfo.Text = prompt;
        content.input_NickInfo.Text = name;
        Root.Focus(content.input_NickInfo);
        BroadcastMsg.Instance.AddEventListener(ReceiveMsg.CLOSE_RENAME, Hide);
    }

    protected override void OnHide()
    {
        BroadcastMsg.Instance.RemoveEventListener(ReceiveMsg.CLOSE_RENAME, Hide);
        base.OnHide();
    }
}
