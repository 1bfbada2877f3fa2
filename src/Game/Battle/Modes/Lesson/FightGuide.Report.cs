namespace Saltwing.Game;

/// <summary>What remains of the lesson.</summary>
public sealed partial class FightGuide
{
    const string LastLine = "guide-end";
    const float ClearPageSeconds = 3.5f;

    static void Begin()
    {
        // a beginner is shown the way to the story afterwards
        PreFightInfo.Instance.jumpToMainBattle = GameDataManager.gameDataStageDic.Count == 0;
        ReportOnce(SettingsKeys.TutorialStartSent, LogType.Guide);
    }

    /// <summary>Whoever has flown it, or had enough of it, is not sent here again.</summary>
    public static void Finish()
    {
        ReportOnce(SettingsKeys.TutorialEndSent, LogType.GuideEnd);
        World.Current.Settings.Set(SettingsKeys.TutorialDone, 1);
    }

    void End(LessonEnded lesson)
    {
        step = null;
        guidePage.Visible = false;
        CloseTouchArea();
        Finish();
        PreFightInfo.Instance.gameEnded = true;
        GameVoiceCtrl.Instance.PlayChapterVoice(LastLine, 1f, true);
        TimeEx.PauseGame();
        MissionShow.SaveStageProgress(lesson.Stage);
        Run(ShowClearPage(lesson.Kills));
    }

    IEnumerator<Wait> ShowClearPage(int kills)
    {
        World.Settings.Set(SettingsKeys.TutorialPageShown, 1);
        yield return Wait.Real(ClearPageSeconds);
        logic.Hide(true);
        UIWindowManager.Instance.OpenWindow<FighterMissionClearWindow>().SetData(kills);
    }

    /// <summary>Once for each player on this machine.</summary>
    static void ReportOnce(string key, LogType type)
    {
        key += GameDataManager.basicPlayerInfo.UserIdText;
        if (World.Current.Settings.Has(key))
            return;
        StatisticsTools.SendOnce(key);
        BasicGameProxy.Instance.SendLogEvent(type, "");
    }
}
