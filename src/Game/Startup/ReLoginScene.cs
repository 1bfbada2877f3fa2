namespace Saltwing.Game;

/// <summary>Scene after the player has left the account: the platform logs in again, then everything runs as at the first start.</summary>
public sealed class ReLoginScene : Component, ILoginStarter
{
    /// <summary>Seconds to wait for the platform before the login starts without it.</summary>
    const float Patience = 5f;

    Routine? waiting;
    bool asked;

    public bool loginStarting { get; set; }

    public void StartLoginServerFetch()
    {
        if (loginStarting || !this.Exists())
            return;
        loginStarting = true;
        waiting?.Stop();
        if (asked)
            NoticeMgr.Instance.ShowScoketConnectnNotice();
        asked = true;
        Run(LoginServerList.GetLatestLoginServer(this));
    }

    public void QuitGame() => World.Quit();

    protected override void OnStarted()
    {
        this.Listen(Constant.MSG_ReLoginSuc, StartLoginServerFetch);
        // the lobby is loaded anew after this login
        GameDataManager.FirstConnectSuccessful = false;
        // a battle that was about to begin would begin behind it; the server offers it again
        RoomServiceLobby.Instance.DisconnectRoom();
        UIWindowManager.Instance.OpenWindow<LoadingWindow>().SetStatusText(I18n.Translate("loading/login"));
        PlatformTool.PlatformReLogin();
        waiting = Run(StartWithoutPlatform());
    }

    IEnumerator<Wait> StartWithoutPlatform()
    {
        yield return Wait.Wall(Patience);
        StartLoginServerFetch();
    }
}
