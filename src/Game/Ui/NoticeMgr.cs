using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Short messages and questions. Each kind has one window, which is made once; a new text takes the place of
/// the old one.</summary>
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
        // a tip on its way up begins anew
        tip.HideImmediately();
        tip.Show();
    }

    public BigTipWindow ShowBigTip(string title, string text) => ShowBigTip(title, text, Align.Centre);

    public void ShowHelpTip(string text) => ShowBigTip(I18n.Translate("common/help"), text, Align.Start);

    public void ShowConfirmTip(string title, string text, Callback? action = null) =>
        UIWindowManager.Instance.OpenWindow<CommonConfirmWindow>().SetData(title, text, action);

    /// <param name="deed">what the one button says, and</param>
    /// <param name="refusal">what the other says, both as in a layout</param>
    /// <param name="forGood">nothing undoes the deed</param>
    public NoticeWindow ShowNotice(string title, string message, Callback? confirm, Callback? cancel = null, string deed = "Confirm",
        string refusal = "Cancel", bool forGood = false)
    {
        NoticeWindow question = Made(ref noticeWindow);
        question.SetData(title, message, confirm, cancel, deed, refusal, forGood);
        question.Show();
        return question;
    }

    /// <summary>The way out that every screen without another one has.</summary>
    public void AskQuit() =>
        ShowNotice(I18n.Translate("menu/quitTitle"), I18n.Translate("menu/quit"), World.Quit, deed: "@profile/quit");

    /// <summary>The question has become pointless.</summary>
    public void HideNotice() => noticeWindow?.Hide();

    /// <summary>Something begins that is more urgent than whatever the player was asked, told or choosing.</summary>
    public void HideDialogs() => made.OfType<PopupWindow>().ToList().ForEach(static dialog => dialog.Hide());

    /// <param name="rename">the player himself takes another name</param>
    public void ShowNickInputNotice(string prompt, Callback<string> confirm, Callback? cancel, bool rename)
    {
        Made(ref nickInputWindow).SetData(prompt, confirm, cancel, rename);
        nickInputWindow!.Show();
    }

    /// <summary>Stays below questions that came after it.</summary>
    public void ShowScoketConnectnNotice()
    {
        if (socketConnectWindow is not { IsShowing: true })
            Made(ref socketConnectWindow).Show();
    }

    public void HideScoketConnectNotice() => socketConnectWindow?.Hide();

    /// <summary>No window stays behind without the service that would close it.</summary>
    public override void Release()
    {
        foreach (UiWindow window in made)
            window.Dispose();
        made.Clear();
    }

    /// <summary>Lives through all scenes.</summary>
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
