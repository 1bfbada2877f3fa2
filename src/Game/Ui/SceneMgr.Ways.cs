namespace Saltwing.Game;

/// <summary>Changes from one scene to the next.</summary>
public static partial class SceneMgr
{
    static SceneList Scenes => World.Current.Scenes;

    public static Loading LoadInitScene() => Scenes.Load(SceneNames.Init);

    /// <summary>Opens the lobby after the first login. After a reconnection the lobby is still there and stays.</summary>
    public static void EnterMainSceneAfterLogin()
    {
        if (GameDataManager.FirstConnectSuccessful)
        {
            MyDebug.Debug.Log("connected again, the lobby stays");
            return;
        }
        ShowLoading();
        GameDataManager.FirstConnectSuccessful = true;
        Scenes.Load(SceneNames.Main);
    }

    /// <summary>Starts the prepared battle, through the scene that loads it.</summary>
    public static void EnterFightScene()
    {
        PreFightInfo.Instance.ForgetWayBack();
        PreFightInfo.Instance.gameEnded = false;
        NoticeMgr.Instance.HideScoketConnectNotice();
        isFightScene = true;
        ShowLoading();
        BroadcastMsg.Instance.BroadcastEvent(EnteringFight);
        Scenes.Load(SceneNames.Transition);
    }

    /// <summary>Returns from a battle to the lobby.</summary>
    public static void EnterMainScene()
    {
        TimeEx.ResumeGame();
        ShowLoading();
        Scenes.Load(SceneNames.Main);
        isFightScene = false;
        BgmMgr.Instance.PlayHallMusic();
        // a pilot or teacher who is speaking would be heard in the lobby
        GameVoiceCtrl.Instance.FallSilent();
        BroadcastMsg.Instance.BroadcastEvent(EnteringLobby);
    }

    /// <summary>Returns to the lobby when a battle cannot start.</summary>
    public static void GiveUpFight(string reason)
    {
        Log.Error($"the battle was given up: {reason}");
        EnterMainScene(I18n.Translate("common/battleNotLoaded"));
    }

    /// <summary>Returns to the lobby and shows the reason there, because a text on the loading screen would be overlooked.</summary>
    public static void EnterMainScene(string reason)
    {
        EnterMainScene();
        World.Current.Run(Tell(reason));
    }

    static IEnumerator<Wait> Tell(string reason)
    {
        yield return Wait.Until(static () => isMainScene && UIWindowManager.Instance.CurrentWindow() is not (null or LoadingWindow));
        // the menu may show already what this has cost
        NoticeMgr.Instance.ShowConfirmTip(I18n.Translate("pvp/home"), reason, first: true);
    }

    public static void EnterReLoginScene()
    {
        PreFightInfo.Instance.ForgetWayBack();
        ShowLoading().SetStatusText(I18n.Translate("loading/login"));
        Scenes.Load(SceneNames.ReLogin);
    }

    /// <summary>Loads the battle beside the transition scene.</summary>
    public static Loading LoadSceneAdditiveAsync()
    {
        NoticeMgr.Instance.HideDialogs();
        return Scenes.LoadBeside(SceneNames.Fight);
    }

    /// <summary>Loads the hangar beside the lobby.</summary>
    public static Loading LoadSceneAdditive() => Scenes.LoadBeside(SceneNames.Hangar);

    static LoadingWindow ShowLoading()
    {
        UIWindowManager windows = UIWindowManager.Instance;
        windows.CloseAllWindows();
        return windows.OpenWindow<LoadingWindow>();
    }
}
