namespace Saltwing.Game;

/// <summary>The way out of a battle: pause view, question, lobby.</summary>
public sealed partial class FightMainPageLogic
{
    const float LeaveDelay = 0.2f;

    /// <summary>The key works without its button, which a lesson hides.</summary>
    public void Pause()
    {
        if (page!.quitBtn.IsShown)
            page.quitBtn.Click(pressedLook: true);
        else
            OnQuitBtnClick();
    }

    void OnQuitBtnClick() => UIWindowManager.Instance.OpenWindow<FighterPauseWindow>().SetData(OnQuitRequested);

    void OnQuitRequested()
    {
        // leaving a lesson costs nothing, and a victory that is still talked about stays one
        if (PreFightInfo.Instance.GameMode == GameModes.Map_Guide || IsWon)
            OnQuitConfirmed();
        else
            NoticeMgr.Instance.ShowNotice(I18n.Translate("battle/leave/title"), Price(), OnQuitConfirmed, deed: "Leave battle", forGood: true);
    }

    /// <summary>The last goal has fallen, whether or not the others still talk about it.</summary>
    public static bool IsWon => FightMgr.Inst?.modeController is MapModeBasicCtl { IsDecided: true };

    /// <summary>What leaving costs.</summary>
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
            // battles among friends pay nothing
            RoomMatchType.CUSTOM_TYPE => others,
            _ => I18n.Translate("battle/leave/people", BattlePayMgr.Instance.tableData.Get("matchLost").shortest, others),
        };
    }

    void OnQuitConfirmed()
    {
        // closing it lets the time run again, which the delay below needs
        UIWindowManager.Instance.CloseWindow<FighterPauseWindow>();
        if (PreFightInfo.Instance.PvpMode)
        {
            PreFightInfo.Instance.gameEnded = true;
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.LEAVE_BATTLE);
        }
        // what was survived until now is paid, and what was won counts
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
