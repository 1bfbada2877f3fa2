namespace Saltwing.Game;

/// <summary>Applies the player's settings for the screen, then opens the first window.</summary>
public sealed class InitScene : Component
{
    protected override void OnStarted()
    {
        ApplyChoices();
        Object.Add<FirstSight>();
        // the first window is already in the player's language
        I18n.Instance.Init();
        UIWindowManager.Instance.UnloadCommonPackages();
        UIWindowManager.Instance.OpenWindow<InitSceneWindow>();
    }

    internal static void ApplyChoices()
    {
        if (!Session.Get<StartOptions>().Loggable)
            MyDebug.Debug.logLevel = MyDebug.LogLevel.NONE;
        FlyCtrlOutput.InitConfig();
        ScreenSettings.Apply();
    }
}

/// <summary>The first scene again, with everything loaded already. Not used by the game.</summary>
public sealed class InitScene_ : Component
{
    protected override void OnStarted()
    {
        InitScene.ApplyChoices();
        UIWindowManager.Instance.OpenWindow<InitSceneWindow_>();
    }
}
