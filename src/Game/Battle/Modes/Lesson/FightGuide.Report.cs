namespace Saltwing.Game;

/// <summary>Beginning and end of the lesson: statistics, saved progress, and the result.</summary>
public sealed partial class FightGuide
{
    const string LastLine = "guide-end";
    const float ClearPageSeconds = 3.5f;

    static void Begin()
    {
        // a player without a finished mission gets to the story afterwards
        PreFightInfo.Instance.jumpToMainBattle = GameDataManager.gameDataStageDic.Count == 0;
        ReportOnce(Settings.TutorialStartSent, LogType.Guide);
    }

    /// <summary>Marks the lesson as done, also when the player has left it early. The game does not start it by itself again.</summary>
    public static void Finish()
    {
        ReportOnce(Settings.TutorialEndSent, LogType.GuideEnd);
        Settings.TutorialDone.Value = true;
    }

    void End(LessonEnded lesson)
    {
        step = null;
        guidePage.Visible = false;
        CloseTouchArea();
        Finish();
        PreFightInfo.Instance.gameEnded = true;
        GameVoiceCtrl.Instance.PlayChapterVoice(LastLine, 1f, stopFirst: true);
        TimeEx.PauseGame();
        MissionShow.SaveStageProgress(lesson.Stage);
        Run(ShowClearPage(lesson.Kills));
    }

    IEnumerator<Wait> ShowClearPage(int kills)
    {
        Settings.TutorialPageShown.Value = true;
        yield return Wait.Real(ClearPageSeconds);
        logic.Hide(true);
        UIWindowManager.Instance.OpenWindow<FighterMissionClearWindow>().Show(kills);
    }

    /// <summary>Sends an event to the statistics, once for each player on this machine.</summary>
    static void ReportOnce(Setting<bool> sent, LogType type)
    {
        if (StatisticsTools.SendOnce(sent.Of(GameDataManager.basicPlayerInfo.UserIdText)))
            BasicGameProxy.Instance.SendLogEvent(type, "");
    }
}
