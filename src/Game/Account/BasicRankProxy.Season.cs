namespace Saltwing.Game;

public sealed partial class BasicRankProxy
{
    /// <summary>"Season 3"; nothing before the server has told it.</summary>
    public static string SeasonText(int season) => season == 0 ? "" : I18n.Translate("rank/season", season);

    /// <summary>How far a pilot is with his tier. Above the highest there is none to reach: its points only add up.</summary>
    public static string PointsText(Configs.rankData tier, int points) =>
        I18n.Translate(RankMgr.Instance.GetRankData(tier.id + 1) is null ? "rank/highest" : "rank/points", tier.name, points, tier.points);

    public string GetSeasonDateText() => DateText(_msg_qx_rank_dbdata_season_r);

    /// <summary>"2026-01-01 – 2026-03-31"; nothing without a season.</summary>
    public static string DateText(MSG_QX_RANK_DBDATA_SEASON_R season) =>
        season.nDateBegin == 0 ? "" : $"{FormatSeasonDate(season.nDateBegin)} – {FormatSeasonDate(season.nDateEnd)}";

    /// <summary>Prizes without an item only fill the server's table.</summary>
    public void ReceiveRankDbdataLevel(MSG_QX_RANK_DBDATA_LEVEL_R answer)
    {
        foreach (MSG_QX_RANK_DBDATA_LEVEL_R._RANK level in answer.ltRank)
            level.ltRankReward.RemoveAll(item => item.nItemId == 0);
        _msg_qx_rank_dbdata_level_r = answer;
        Answering.Post(DATA_REFRESH_RANK_TEAM_DATA);
    }

    public void ReceiveRankDbdataSeason(MSG_QX_RANK_DBDATA_SEASON_R answer)
    {
        _msg_qx_rank_dbdata_season_r = answer;
        Answering.Post(DATA_REFRESH_RANK_TEAM_TIME_DATA);
    }

    /// <summary>The results compare with what was before.</summary>
    public void ReceiveRankDataUserSeason(MSG_QX_RANK_DATA_USER_SEASON_R answer)
    {
        (oldLevel, oldRankNum) = (_msg_qx_rank_data_user_season_r.nLevel, _msg_qx_rank_data_user_season_r.nExp);
        _msg_qx_rank_data_user_season_r = answer;
        seasons[answer.nRankId] = (answer, _msg_qx_rank_dbdata_season_r);
        Answering.Post(DATA_REFRESH_RANK_TEAM_SELF_DATA);
    }

    public void ReceiveRankGameover(MSG_QX_RANK_GAMEOVER_R answer)
    {
        _msg_qx_rank_gameover_r = answer;
        Answering.Post(DATA_REFRESH_RANK_TEAM_RESULT_DATA);
    }

    public void ReceiveRankTaopao(MSG_QX_RANK_TAOPAO_R answer)
    {
        _msg_qx_rank_taopao_r = answer;
        Answering.Post(Rank_Taopao);
    }

    /// <summary>Dates come as numbers like 20260331.</summary>
    static string FormatSeasonDate(int date) => string.Create(CultureInfo.InvariantCulture, $"{date / 10000:0000}-{date / 100 % 100:00}-{date % 100:00}");
}
