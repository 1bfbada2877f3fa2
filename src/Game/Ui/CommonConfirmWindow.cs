namespace Saltwing.Game;

/// <summary>A message with one button. Unlike other dialogs it is opened as a screen, so the way back knows it.</summary>
public sealed class CommonConfirmWindow : SimpleWindow<Basics.ConfirmWindow>
{
    Callback? action;

    protected override bool IsFullScreen => false;

    public override bool IsPopup => true;

    public override bool ComesByItself => true;

    public void SetData(string title, string text, Callback? whenClosed)
    {
        Pane.frame.Title = title;
        Pane.txtMain.Text = text;
        action = whenClosed;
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

    void OnClose()
    {
        UIWindowManager.Instance.GoBack();
        Close();
        action?.Invoke();
    }
}
