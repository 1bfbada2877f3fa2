/*
 * Presents the player's standing in ranked play as BasicRankProxy holds it and leads on to the
 * other ranked screens. Build subscribes to the proxy's refresh events and binds the buttons;
 * Redraw then copies the season, its dates, the rank and the points into the pane. The view keeps
 * no state of its own, so a redraw is enough to bring it up to date. Season rewards open without
 * closing this screen, while a fight or the records close it first.
 */
using Saltwing.Game.QualifyingView;

namespace Saltwing.Game;

/// <summary>The ranked season: the player's rank, and buttons for the team, rewards and leaderboards.</summary>
public sealed class QualifyingMainView : Screen<QualifyingMainFrame>
{
    static MSG_QX_RANK_DATA_USER_SEASON_R Season => BasicRankProxy.Instance._msg_qx_rank_data_user_season_r;

    protected override void Build()
    {
        RedrawOn(BasicRankProxy.DATA_REFRESH_RANK_TEAM_SELF_DATA, BasicRankProxy.DATA_REFRESH_RANK_TEAM_DATA, BasicRankProxy.DATA_REFRESH_RANK_TEAM_TIME_DATA);
        Pane.figntBtn.OnClick.Add(OnFightClick);
        Pane.rankInfoCom.btnInfo.OnClick.Add(OpenSeasonRewards);
        Pane.rankInfoCom.rankBtn.OnClick.Add(OpenLeaderboard);
        Pane.rankInfoCom.recordBtn.OnClick.Add(OpenRecords);
    }

    protected override void OnShown()
    {
        base.OnShown();
        EquippedPlane.Show();
        Root.Focus(Pane.figntBtn);
    }

    protected override void Redraw()
    {
        RefreshSeasonPeriod();
        RefreshSeason();
    }

    void RefreshSeasonPeriod()
    {
        Pane.rankInfoCom.txtRankSeason.Text = BasicRankProxy.SeasonText(Season.nRankId);
        Pane.rankInfoCom.txtRankTime.Text = BasicRankProxy.Instance.GetSeasonDateText();
    }

    /// <summary>Shows the player's rank in the season.</summary>
    void RefreshSeason()
    {
        RankInfoCom info = Pane.rankInfoCom;
        info.rankSlot.SetRank(Season.nLevel);
        // Without a row for the level the points text stays empty. The bar measures nExp against
        // the points of nLevelMax, or against 1 if that row is missing.
        Configs.rankData? level = RankMgr.Instance.GetRankData(Season.nLevel);
        info.txtRankStar.Text = level is null ? "" : BasicRankProxy.PointsText(level, Season.nExp);
        (info.rankExpBar.Max, info.rankExpBar.Value) = (RankMgr.Instance.GetRankData(Season.nLevelMax)?.points ?? 1, Season.nExp);
    }

    void OnFightClick()
    {
        // The mere presence of the entry closes ranked play; its time is only shown in the tip,
        // not compared with the clock.
        if (GameDataManager.GameEventDic.TryGetValue(ServerSwitch.RankedClosedUntil, out int time))
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate("rank/closed", TimeUtil.FormatServerMinute(time)));
            return;
        }
        Close();
        Answering.Post(ReceiveMsg.REFRESH_CLOSE_SCENE);
        // The room screen reads this true as its first parameter and asks the server for a new
        // team.
        UIWindowManager.Instance.OpenWindow<QualifyingRoomView>(null, true);
    }

    static void OpenSeasonRewards() => UIWindowManager.Instance.OpenWindow<QualifyingRankRwdView>();

    void OpenLeaderboard() => GameDataManager.OpenFunction(FunctionOpenType.RANKLIST, Close, null, 3);

    void OpenRecords()
    {
        Close();
        UIWindowManager.Instance.OpenWindow<QualifyingRankRecordView>();
    }
}
