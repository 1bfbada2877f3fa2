using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The first window: loads what the lobby needs, lets the platform log the player in, and waits for the player.</summary>
public class InitSceneWindow : SimpleWindow<StartPage.InitFrame>, ILoginStarter
{
    int pendingTotal, attempts;
    bool platformLoginReady;
    bool shownBefore;

    public bool loginStarting { get; set; }

    protected override bool KeepAssets => true;

    public override UiButton? BackButton => Pane.infoGroup.Visible ? Pane.infoHideButton : Pane.quitButton;

    /// <summary>Progress in percent: the loads make up the first half, the filter of banned words the second.</summary>
    public static int Percent(int total, int pending, float filter) =>
        (int)((total == 0 ? 50f : (total - pending) * 50f / total) + filter * 50f);

    public override void Dispose()
    {
        base.Dispose();
        Root.Timers.Remove(UpdateLoadProgress);
        Root.Timers.Remove(CheckReadyToStart);
        Root.Timers.Remove(WatchPorts);
        Root.Timers.Remove(TellTrouble);
    }

    public void OnStartClick()
    {
        if (loginStarting)
            return;
        loginStarting = true;
        // the question for the player's name comes next; no other group may be open below it
        HideInfoGroup();
        Pane.infoShowButton.Visible = false;
        StartLoginServerFetch();
        Root.Timers.Add(1f, 0, WatchPorts);
    }

    /// <summary>Names the port that does not answer, as a firewall may let only some ports through. Clears the text when the server is reached.</summary>
    void WatchPorts()
    {
        if (TcpManager.Instance.SilentPort is var port and > 0)
            ShowTrouble(port);
        else if (TcpManager.ServerConnectState)
            Pane.statusText.Text = "";
    }

    /// <summary>A player who has typed an address, or opened ports for friends, learns what is wrong with it.</summary>
    void ShowTrouble(int port)
    {
        ServerSettings server = Session.Get<ServerSettings>();
        if (server.IsElsewhere)
            Pane.statusText.Text = I18n.Translate(server.IsNameUnknown ? "start/unknownName" : "start/silentPort", server.Host, port);
    }

    public void StartLoginServerFetch()
    {
        if (Disposed)
            return;
        Pane.startButton.Visible = false;
        // a server that is still starting has not been called yet, so this is no second attempt
        bool again = attempts++ > 0 && Session.Get<ServerSettings>().Ready.IsCompletedSuccessfully;
        Pane.statusText.Text = ScoketConnectWindow.Calling(again);
        if (again)
            ShowTrouble(new Uri(Session.Get<ServerSettings>().ListAddress).Port);
        Root.Timers.Run(LoginServerList.GetLatestLoginServer(this));
    }

    public void QuitGame() => World.Current.Quit();

    protected override void OnInit()
    {
        // messages and questions to the player need these packages
        RegisterUiPackages();
        base.OnInit();
        Pane.statusText.Text = I18n.Translate("start/opening");
        Pane.startButton.Visible = false;
        Pane.infoShowButton.OnClick.Add(ShowInfoGroup);
        Pane.infoHideButton.OnClick.Add(HideInfoGroup);
        HideInfoGroup();
        Pane.quitButton.OnClick.Add(NoticeMgr.Instance.AskQuit);
        this.ListenLobby(ReceiveMsg.RECEIVE_CREATEROLE_SUCCESS, OnCreateRoleSuccess);
        this.ListenLobby(ReceiveMsg.RECEIVE_CLICK_INTOGAME, ClearLoginStarting);
        this.Listen(Constant.MSG_LoginSuc, OnPlatformLoginReady);
        PlatformTool.PlatformLogin();
    }

    void ShowInfoGroup() => (Pane.infoGroup.Visible, Pane.choices.Visible) = (true, false);

    void HideInfoGroup() => (Pane.infoGroup.Visible, Pane.choices.Visible) = (false, true);

    void ClearLoginStarting() => loginStarting = false;

    void OnPlatformLoginReady() => platformLoginReady = true;

    protected override void OnShown()
    {
        if (shownBefore)
            return;
        shownBefore = true;
        Root.Timers.Run(ShowUI());
    }

    protected virtual IEnumerator<Wait> ShowUI()
    {
        yield return Wait.Real(0.1f);
        CfgDataReader.LoadAllTables();
        _ = DirtyConfigMgr.Instance.StartBuildWordTree();
        WorkQueue.Add(FirstModels.WarmUp);
        pendingTotal = WorkQueue.Pending;
        Root.Timers.EachFrame(UpdateLoadProgress);
        Root.Timers.EachFrame(CheckReadyToStart);
        RestoreChoices();
    }

    /// <summary>Restores the last mode between players, and starts the music.</summary>
    protected static void RestoreChoices()
    {
        GameDataManager.LoadModeSelection();
        BgmMgr.Instance.PlayHallMusic();
    }

    protected void CheckReadyToStart()
    {
        // closing a question above this window resets the focus, so the button appears only afterwards
        if (WorkQueue.Pending > 0 || DirtyConfigMgr.initPro < 1f || !platformLoginReady || Root.TopWindow != this)
            return;
        Root.Timers.Remove(CheckReadyToStart);
        Pane.startButton.Visible = true;
        Pane.startButton.OnClick.Add(OnStartClick);
        Root.Focus(Pane.startButton);
        Root.Timers.EachFrame(TellTrouble);
    }

    /// <summary>Starts the login at once when the player's own server has failed, so that its notice appears without a press on "Play".</summary>
    void TellTrouble()
    {
        if (!Session.Get<ServerSettings>().Ready.IsFaulted)
            return;
        Root.Timers.Remove(TellTrouble);
        OnStartClick();
    }

    static void RegisterUiPackages()
    {
        foreach (string common in (string[])["Basics", "CommonView"])
            UIWindowManager.Instance.AddUIPackage(common);
        Root.ButtonSound = "button-click";
    }

    void UpdateLoadProgress()
    {
        int pending = WorkQueue.Pending;
        Pane.statusText.Text = I18n.Translate("loading/progress", Percent(pendingTotal, pending, DirtyConfigMgr.initPro));
        if (pending > 0 || DirtyConfigMgr.initPro < 1f)
            return;
        Pane.statusText.Text = I18n.Translate("start/loaded");
        Root.Timers.Remove(UpdateLoadProgress);
    }

    static void OnCreateRoleSuccess()
    {
        StatisticsTools.SendEvent("CreateRole");
        BasicGameProxy.Instance.SendLogEvent(LogType.CreateRole, "");
    }
}

/// <summary>The first window when everything is loaded already.</summary>
public sealed class InitSceneWindow_ : InitSceneWindow
{
    protected override IEnumerator<Wait> ShowUI()
    {
        yield return Wait.Real(0.01f);
        Root.Timers.EachFrame(CheckReadyToStart);
        RestoreChoices();
    }
}
