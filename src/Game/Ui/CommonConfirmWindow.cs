namespace Saltwing.Game;

/// <summary>A message with one button. The next message waits until the player has closed this one. Unlike other dialogs it is opened as a screen, so the
/// way back knows it.</summary>
public sealed class CommonConfirmWindow : SimpleWindow<Basics.ConfirmWindow>
{
    readonly List<(string Title, string Text, Callback? Action)> messages = [];

    protected override bool IsFullScreen => false;

    public override bool IsPopup => true;

    public override bool ComesByItself => true;

    public override bool StaysUntilRead => true;

    /// <param name="first">whether to show this message before those that are there already</param>
    public void SetData(string title, string text, Callback? whenClosed, bool first)
    {
        messages.Insert(first ? 0 : messages.Count, (title, text, whenClosed));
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

    void ShowFirst() => (Pane.frame.Title, Pane.txtMain.Text, _) = messages[0];

    void OnClose()
    {
        Callback? action = messages[0].Action;
        messages.RemoveAt(0);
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
