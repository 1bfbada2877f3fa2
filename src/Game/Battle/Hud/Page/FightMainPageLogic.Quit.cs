namespace Saltwing.Game;

/// <summary>Leaving a battle: pause view, question, lobby.</summary>
public sealed partial class FightMainPageLogic
{
    const float LeaveDelay = 0.2f;

    /// <summary>Opens the pause view. The key does so even when a lesson hides the button.</summary>
    public void Pause()
    {
        if (page!.quitBtn.IsShown)
            page.quitBtn.Click(pressedLook: true);
        else
            OnQuitBtnClick();
    }

    void OnQuitBtnClick()
    {
        // the result is about to open, and leaving now would skip it
        if (!PreFightInfo.Instance.gameEnded)
            UIWindowManager.Instance.OpenWindow<FighterPauseWindow>().SetData(OnQuitRequested);
    }

    void OnQuitRequested()
    {
        // leaving a lesson costs nothing, and a battle that is already won stays won while its last dialogue is heard
        if (PreFightInfo.Instance.GameMode == GameModes.Map_Guide || IsWon)
            OnQuitConfirmed();
        else
            NoticeMgr.Instance.ShowNotice(I18n.Translate("battle/leave/title"), Price(), OnQuitConfirmed, deed: "Leave battle", forGood: true);
    }

    /// <summary>True when the last goal is reached, although the dialogue after it may still go on.</summary>
    public static bool IsWon => FightMgr.Inst?.modeController is MapModeBasicCtl { IsDecided: true };

    /// <summary>Text of the question before leaving: what the player loses.</summary>
    static string Price() => PreFightInfo.Instance.PvpMode ? PriceAmongPeople()
        : I18n.Translate(PreFightInfo.Instance.GameMode == GameModes.Map_Survival ? "battle/leave/survival" : "battle/leave/text");

    public static string PriceAmongPeople()
    {
        MSG_QX_RANK_DATA_USER_SEASON_R season = BasicRankProxy.Instance._msg_qx_rank_data_user_season_r;
        bool isDuel = ModeDataMgr.Instance.tableData.Find(GameDataManager.basicTeamDataInfo.Team?.wModelId ?? 0) is { playerNum: 2 };
        string others = I18n.Translate(isDuel ? "battle/leave/duel" : "battle/leave/friends");
        return GameDataManager.teamType switch
        {
            RoomMatchType.RANK_TYPE =>
                I18n.Translate("battle/leave/ranked", RankMgr.DesertionCost(season.nLevel, season.nExp),
                    parameterMagr.Instance.GetById(parameterMagr.DesertionMinutes).value),
            // battles in private rooms pay nothing
            RoomMatchType.CUSTOM_TYPE => others,
            _ => I18n.Translate("battle/leave/people", BattlePayMgr.Instance.tableData.Get("matchLost").shortest, others),
        };
    }

    void OnQuitConfirmed()
    {
        // the delay below needs running time, which closing the pause view restores
        UIWindowManager.Instance.CloseWindow<FighterPauseWindow>();
        if (PreFightInfo.Instance.PvpMode)
        {
            PreFightInfo.Instance.gameEnded = true;
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.LEAVE_BATTLE);
        }
        // ending the run instead of leaving it pays for the waves survived, and counts a victory
        if (FightMgr.Inst?.modeController is MapModeBasicCtl run && (run is ModelCtl_Survival || IsWon && run.isRunning))
        {
            run.QuitMission();
            return;
        }
        if (PreFightInfo.Instance.GameMode == GameModes.Map_Guide)
            FightGuide.Finish();
        Run(DelayToMainScene());
    }

    static IEnumerator<Wait> DelayToMainScene()
    {
        yield return LeaveDelay;
        SceneMgr.EnterMainScene();
    }
}
