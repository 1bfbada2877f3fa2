using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Asks for a name. It stays open until the name is accepted or the player cancels.</summary>
public sealed class NickInputWindow : PopupWindow
{
    Basics.NickInputWindow? content;
    string prompt = "";
    bool isRename;
    Callback<string>? confirmAction;
    Callback? cancelAction;

    public override UiButton? BackButton => content?.btns_Cancel;

    /// <param name="rename">the player changes his own name</param>
    public void SetData(string text, Callback<string>? confirm, Callback? cancel, bool rename) =>
        (prompt, confirmAction, cancelAction, isRename) = (text, confirm, cancel, rename);

    public void OnConfirm()
    {
        Root.Focus(content!.input_NickInfo);
        string name = content.input_NickInfo.Text;
        content.input_NickInfo.Text = "";
        confirmAction?.Invoke(name);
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
        // the prompt differs from call to call
        content!.txt_TipInfo.Text = prompt;
        content.renameGroup.Visible = isRename;
        // the window may have been closed while the player was typing
        content.input_NickInfo.Text = "";
        Root.Focus(content.input_NickInfo);
        BroadcastMsg.Instance.AddEventListener(ReceiveMsg.CLOSE_RENAME, Hide);
    }

    protected override void OnHide()
    {
        BroadcastMsg.Instance.RemoveEventListener(ReceiveMsg.CLOSE_RENAME, Hide);
        base.OnHide();
    }
}
