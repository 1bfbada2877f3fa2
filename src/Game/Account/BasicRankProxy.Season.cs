namespace Saltwing.Game;

public sealed partial class BasicRankProxy
{
    /// <summary>"Season 3", or empty before the server has sent the season.</summary>
    public static string SeasonText(int season) => season == 0 ? "" : I18n.Translate("rank/season", season);

    /// <summary>Progress within a tier. The highest tier has no next one, so its text shows only the points.</summary>
    public static string PointsText(Configs.rankData tier, int points) =>
        I18n.Translate(RankMgr.Instance.GetRankData(tier.id + 1) is null ? "rank/highest" : "rank/points", tier.name, points, tier.points);

    public string GetSeasonDateText() => DateText(_msg_qx_rank_dbdata_season_r);

    /// <summary>"2026-01-01 – 2026-03-31", or empty without a season.</summary>
    public static string DateText(MSG_QX_RANK_DBDATA_SEASON_R season) =>
        season.nDateBegin == 0 ? "" : $"{FormatSeasonDate(season.nDateBegin)} – {FormatSeasonDate(season.nDateEnd)}";

    /// <summary>Removes prizes without an item, which are only padding in the server's table.</summary>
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

    /// <summary>Saves the old level and points, because the result screen compares them with the new ones. A login sends all seasons again, but
    /// <see cref="BeginAnew"/> has removed the known ones, so that it saves nothing.</summary>
    public void ReceiveRankDataUserSeason(MSG_QX_RANK_DATA_USER_SEASON_R answer)
    {
        if (seasons.TryGetValue(answer.nRankId, out var known))
            (oldLevel, oldRankNum) = (known.Standing.nLevel, known.Standing.nExp);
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

    /// <summary>Formats a date that the server sends as a number like 20260331.</summary>
    static string FormatSeasonDate(int date) => string.Create(CultureInfo.InvariantCulture, $"{date / 10000:0000}-{date / 100 % 100:00}-{date % 100:00}");
}
