using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Takes the game from one scene to the next, and sees to what each change needs.</summary>
public static partial class SceneMgr
{
    static SceneList Scenes => World.Current.Scenes;

    public static Loading LoadInitScene() => Scenes.Load(SceneNames.Init);

    /// <summary>The first way into the lobby. After a reconnection the lobby that is there stays.</summary>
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

    /// <summary>Into the battle that was prepared, through the scene that loads it.</summary>
    public static void EnterFightScene()
    {
        PreFightInfo battle = PreFightInfo.Instance;
        battle.jumpToSignalModeView = battle.jumpToHangerView = battle.jumpToMainBattle = battle.jumpToSingleModesView = false;
        (battle.gameEnded, battle.lostStage) = (false, 0);
        NoticeMgr.Instance.HideScoketConnectNotice();
        isFightScene = true;
        ShowLoading();
        BroadcastMsg.Instance.BroadcastEvent(EnteringFight);
        Scenes.Load(SceneNames.Transition);
    }

    /// <summary>Out of a battle, back to the lobby.</summary>
    public static void EnterMainScene()
    {
        TimeEx.ResumeGame();
        ShowLoading();
        Scenes.Load(SceneNames.Main);
        isFightScene = false;
        BgmMgr.Instance.PlayHallMusic();
        BroadcastMsg.Instance.BroadcastEvent(EnteringLobby);
    }

    /// <summary>A battle that cannot begin leads back to the lobby instead of an endless loading screen.</summary>
    public static void GiveUpFight(string reason)
    {
        Log.Error($"the battle was given up: {reason}");
        EnterMainScene(I18n.Translate("common/battleNotLoaded"));
    }

    /// <summary>Says why the battle is over once the lobby stands: a text on the loading screen would not be read.</summary>
    public static void EnterMainScene(string reason)
    {
        EnterMainScene();
        World.Current.Run(Tell(reason));
    }

    static IEnumerator<Wait> Tell(string reason)
    {
        yield return Wait.Until(static () => isMainScene && UIWindowManager.Instance.CurrentWindow() is not (null or LoadingWindow));
        NoticeMgr.Instance.ShowConfirmTip(I18n.Translate("pvp/home"), reason);
    }

    public static void EnterReLoginScene()
    {
        ShowLoading().SetStatusText(I18n.Translate("loading/login"));
        Scenes.Load(SceneNames.ReLogin);
    }

    /// <summary>Adds the battle to the scene that leads into it. What the player could have closed in the lobby would lie over the flight, and its answers
    /// lead back there.</summary>
    public static Loading LoadSceneAdditiveAsync()
    {
        foreach (PopupWindow window in UiObject.Root.Windows.OfType<PopupWindow>().Where(static window => window.BackButton is { Visible: true }).ToArray())
            window.Hide();
        return Scenes.LoadBeside(SceneNames.Fight);
    }

    /// <summary>Adds the hangar to the lobby.</summary>
    public static Loading LoadSceneAdditive() => Scenes.LoadBeside(SceneNames.Hangar);

    static LoadingWindow ShowLoading()
    {
        UIWindowManager windows = UIWindowManager.Instance;
        windows.CloseAllWindows();
        return windows.OpenWindow<LoadingWindow>();
    }
}
