using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Shows short messages and questions. Each kind has one window, which is created once; a new text replaces the old one.</summary>
public sealed partial class NoticeMgr : MonoSingleton<NoticeMgr>
{
    readonly List<UiWindow> made = [];
    bool hasLayouts;
    TipWindow? tipWindow;
    BigTipWindow? bigTipWindow;
    NoticeWindow? noticeWindow;
    NickInputWindow? nickInputWindow;
    ScoketConnectWindow? socketConnectWindow;

    public void ShowTip(string text)
    {
        if (!hasLayouts)
        {
            MyDebug.Debug.Log(text);
            return;
        }
        TipWindow tip = Made(ref tipWindow);
        tip.SetData(text);
        // a tip that is still rising starts again from the middle
        tip.Hide();
        tip.Show();
    }

    public BigTipWindow ShowBigTip(string title, string text) => ShowBigTip(title, text, Align.Centre);

    public void ShowHelpTip(string text) => ShowBigTip(I18n.Translate("common/help"), text, Align.Start);

    /// <param name="first">whether to show this message before others that the player has not read yet</param>
    public void ShowConfirmTip(string title, string text, Callback? action = null, bool first = false) =>
        UIWindowManager.Instance.OpenWindow<CommonConfirmWindow>().SetData(title, text, action, first);

    /// <param name="deed">text of the confirming button, as in a layout</param>
    /// <param name="refusal">text of the other button, as in a layout; empty for a message with one button</param>
    /// <param name="forGood">marks an action that cannot be undone</param>
    public NoticeWindow ShowNotice(string title, string message, Callback? confirm, Callback? cancel = null, string deed = "Confirm",
        string refusal = "Cancel", bool forGood = false)
    {
        NoticeWindow question = Made(ref noticeWindow);
        question.SetData(title, message, confirm, cancel, deed, refusal, forGood);
        question.Show();
        return question;
    }

    /// <summary>Asks whether to quit. Screens without another way back open this question instead.</summary>
    public void AskQuit() =>
        ShowNotice(I18n.Translate("menu/quitTitle"), I18n.Translate("menu/quit"), World.Quit, deed: "@profile/quit");

    /// <summary>Shows a message or question in the lobby, now or after the current battle. The battle's result is kept without a server, too.</summary>
    public static void ShowInLobby(Callback message)
    {
        // only once, even if the server repeats it; a battle that starts now closes the message, so it is shown again afterwards
        BroadcastMsg.Instance.RemoveEventListener(SceneMgr.EnteringLobby, message);
        BroadcastMsg.Instance.AddEventListener(SceneMgr.EnteringLobby, message);
        if (!SceneMgr.isFightScene)
            message();
    }

    /// <summary>Closes the current question, which no longer matters.</summary>
    public void HideNotice() => noticeWindow?.Hide();

    /// <summary>Closes all dialogs, because a battle begins: they would cover it, and their buttons lead to the lobby. One that the player cannot
    /// close stays.</summary>
    public void HideDialogs()
    {
        foreach (PopupWindow dialog in made.OfType<PopupWindow>().Where(static dialog => dialog.BackButton is { Visible: true }).ToArray())
            dialog.Hide();
        UIWindowManager.Instance.CloseWindow<CommonConfirmWindow>();
    }

    /// <param name="rename">the player changes his own name</param>
    public void ShowNickInputNotice(string prompt, Callback<string> confirm, Callback? cancel, bool rename)
    {
        Made(ref nickInputWindow).SetData(prompt, confirm, cancel, rename);
        nickInputWindow!.Show();
    }

    /// <summary>Covers the screen until the server is back. Questions that open later are shown above it.</summary>
    public void ShowScoketConnectnNotice()
    {
        if (socketConnectWindow is not { IsShowing: true })
            Made(ref socketConnectWindow).Show();
    }

    public void HideScoketConnectNotice() => socketConnectWindow?.Hide();

    /// <summary>Disposes all windows, because nothing else would close them.</summary>
    public override void Release()
    {
        foreach (UiWindow window in made)
            window.Dispose();
        made.Clear();
    }

    protected override void Created()
    {
        Object.Keep();
        _ = UIWindowManager.Instance;
        hasLayouts = UiObject.Root.Packages.Find("Basics") is not null;
    }

    BigTipWindow ShowBigTip(string title, string text, Align alignment)
    {
        Made(ref bigTipWindow).SetData(title, text, alignment);
        bigTipWindow!.Show();
        return bigTipWindow;
    }

    T Made<T>(ref T? window) where T : UiWindow, new()
    {
        if (window is null or { Disposed: true })
            made.Add(window = new T());
        return window;
    }
}
