namespace Saltwing.Game;

/// <summary>A message with one button. The next message waits until the player has closed this one. Unlike other dialogs it is opened as a screen, so the
/// way back knows it.</summary>
public sealed class CommonConfirmWindow : SimpleWindow<Basics.ConfirmWindow>
{
    readonly Queue<(string Title, string Text, Callback? Action)> messages = [];

    protected override bool IsFullScreen => false;

    public override bool IsPopup => true;

    public override bool ComesByItself => true;

    public override bool StaysUntilRead => true;

    public void SetData(string title, string text, Callback? whenClosed)
    {
        messages.Enqueue((title, text, whenClosed));
        ShowFirst();
    }

    protected override void OnInit()
    {
        base.OnInit();
        Modal = true;
        SortingOrder = PopupWindow.Layer;
        Pane.btnClick.OnClick.Add(OnClose);
        Pane.frame.closeButton.OnClick.Add(OnClose);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.btnClick);
    }

    void ShowFirst() => (Pane.frame.Title, Pane.txtMain.Text, _) = messages.Peek();

    void OnClose()
    {
        Callback? action = messages.Dequeue().Action;
        if (messages.Count > 0)
        {
            ShowFirst();
            Root.AwaitCalm(this);
        }
        else
        {
            UIWindowManager.Instance.GoBack();
            Close();
        }
        action?.Invoke();
    }
}
