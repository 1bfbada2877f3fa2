namespace Saltwing.Game;

/// <summary>A message with one button. It is a screen of its own on the way back.</summary>
public sealed class CommonConfirmWindow : SimpleWindow
{
    Callback? action;

    Basics.ConfirmWindow Content => (Basics.ConfirmWindow)ContentPane!;

    protected override string PackageName => "Basics";

    protected override string ComponentName => "ConfirmWindow";

    protected override bool IsFullScreen => false;

    public override bool IsPopup => true;

    public void SetData(string title, string text, Callback? whenClosed)
    {
        Content.frame.Title = title;
        Content.txtMain.Text = text;
        action = whenClosed;
    }

    protected override void OnInit()
    {
        base.OnInit();
        Modal = true;
        SortingOrder = PopupWindow.Layer;
        Content.btnClick.OnClick.Add(OnClose);
        Content.frame.closeButton.OnClick.Add(OnClose);
    }

    void OnClose()
    {
        UIWindowManager.Instance.GoBack();
        Close();
        action?.Invoke();
    }
}
