using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Shows new levels, grown planes and rewards one after the other, above every screen and below every question. <see cref="BasicGameProxy"/>
/// keeps them until their window opens, so none gets lost during a battle or a loading screen.</summary>
public static class Celebrations
{
    public static bool AreShown => UiObject.Root.Windows.Any(static window => window is SimpleWindow { Celebrates: true, IsShowing: true });

    /// <summary>Opens the next window. Called after an answer that brings such news, and when the lobby has opened.</summary>
    public static void ShowNext()
    {
        UIWindowManager windows = UIWindowManager.Instance;
        if (!SceneMgr.isMainScene || SceneMgr.isFightScene || windows.CurrentWindow() is null
            || windows.GetWindow(windows.CurrentScreen) is { LeadsOn: true } || AreShown)
            return;
        BasicGameProxy news = BasicGameProxy.Instance;
        if (news.isLevelUp)
            windows.OpenWindow<LevelUpMainView>(ShowNext);
        else if (news.TakeGrownPlane() is { } grown)
            windows.OpenWindow("PlaneLvUp", ShowNext, grown.Plane, grown.Before, grown.Now);
        else if (news._msg_qx_game_reward_list_r is { } rewards)
            windows.OpenWindow<CommonGetRwdNormalView>(ShowNext, rewards);
    }
}
