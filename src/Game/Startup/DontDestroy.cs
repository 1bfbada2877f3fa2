namespace Saltwing.Game;

/// <summary>Keeps its object through all scenes, and counts how often the program returns to the foreground in the main menu.</summary>
public sealed class DontDestroy : Component
{
    const string ReturnEvent = "AppResume";

    protected override void OnAwake()
    {
        Object.Keep();
        World.Returned += OnReturned;
        WhenDestroyed(() => World.Returned -= OnReturned);
    }

    static void OnReturned()
    {
        if (UIWindowManager.Instance.CurrentWindow()?.GetType().Name != UIWindowManager.MainMenu)
            return;
        BasicGameProxy.Instance.SendLogEvent(LogType.AppResume, "");
        StatisticsTools.SendEvent(ReturnEvent);
    }
}
