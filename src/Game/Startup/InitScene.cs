namespace Saltwing.Game;

/// <summary>Takes over what the player chose for the screen, then opens the first window.</summary>
public sealed class InitScene : Component
{
    protected override void OnStarted()
    {
        if (!Session.Get<StartOptions>().Loggable)
            MyDebug.Debug.logLevel = MyDebug.LogLevel.NONE;
        FlyCtrlOutput.InitConfig();
        ScreenSettings.Apply();
        Object.Add<FirstSight>();
        // already the first window speaks the player's language
        I18n.Instance.Init();
        UIWindowManager.Instance.UnloadCommonPackages();
        UIWindowManager.Instance.OpenWindow<InitSceneWindow>();
    }
}

/// <summary>Back at the start while everything is loaded already.</summary>
public sealed class InitScene_ : Component
{
    protected override void OnStarted()
    {
        if (!Session.Get<StartOptions>().Loggable)
            MyDebug.Debug.logLevel = MyDebug.LogLevel.NONE;
        FlyCtrlOutput.InitConfig();
        ScreenSettings.Apply();
        UIWindowManager.Instance.OpenWindow<InitSceneWindow_>();
    }
}
