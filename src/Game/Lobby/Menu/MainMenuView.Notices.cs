namespace Saltwing.Game;

/// <summary>Messages that the main menu shows by itself.</summary>
public sealed partial class MainMenuView
{
    const int IdleSeconds = 5;
    const string WebPage = "/market?user={0}&game={1}&key={2}&app=saltwing";

    int idleTicks;

    static Setting<bool> JobsShown => Settings.JobsGuideShown.Of(Player.UserIdText);

    /// <summary>Reports a beginner who has not found a button to press yet.</summary>
    void CountIdleGuide()
    {
        if (!PreFightInfo.Instance.jumpToMainBattle || navigated || --idleTicks > 0)
            return;
        idleTicks = IdleSeconds;
        BasicGameProxy.Instance.SendLogEvent(LogType.GuideOutClick, "");
        StatisticsTools.SendEvent("IdleInMenu");
    }

    /// <summary>Shows the guide to the tasks once, as soon as there are any.</summary>
    void ShowFirstJobs()
    {
        if (!IsOpen(FunctionOpenType.TASK) || GameDataManager.gameDataStageDic.Count == 0 || JobsShown.Value)
            return;
        // only one hint at a time; the one for the loadouts returns after the next battle
        bottomGuide?.Visible = false;
        Root.Timers.Once(ArrivalSeconds, PointAtJobs);
    }

    void PointAtJobs()
    {
        const int FirstJobs = 1;
        JobsShown.Value = true;
        UIWindowManager.Instance.OpenWindow<GuideSys>().ShowGuide(FirstJobs, Pane);
    }

    /// <summary>Tells a player who has left a ranked battle about the penalty, once.</summary>
    static void ShowEscapePenalty()
    {
        BasicRankProxy ranked = BasicRankProxy.Instance;
        MSG_QX_RANK_TAOPAO_R left = ranked._msg_qx_rank_taopao_r;
        if (left.nData == 0)
            return;
        string text = I18n.Translate("menu/escaped", left.nData);
        if (left.nOLevel != left.nNLevel)
            text += "\n" + I18n.Translate("menu/escapedTier", RankMgr.Instance.GetRankData(left.nOLevel)?.name ?? "");
        NoticeMgr.Instance.ShowConfirmTip(I18n.Translate("menu/escapedTitle"), text);
        ranked._msg_qx_rank_taopao_r = new();
    }

    /// <summary>Shows that the server has ended the game for now. The message cannot be closed.</summary>
    static void ShowForcedNotice()
    {
        if (BasicGameProxy.Instance.forceData is null)
            return;
        BigTipWindow notice = NoticeMgr.Instance.ShowBigTip(I18n.Translate("menu/forcedTitle"), I18n.Translate("menu/forced"));
        notice.CloseButton?.Visible = false;
    }

    static void OpenWebPage() => PlatformTool.PlatOpenUrl(Session.Get<ServerSettings>().ListAddress
        + string.Format(CultureInfo.InvariantCulture, WebPage, Player.nUserId, GameDataManager.nGameId, GameDataManager.nKeyId));

    static void ShowVideo()
    {
        if (GameDataManager.GameEventDic.TryGetValue(ServerSwitch.Video, out int video))
            PlatformTool.PlatformOpenAds(video.ToString(CultureInfo.InvariantCulture));
    }
}
