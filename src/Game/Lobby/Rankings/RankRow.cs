/*
 * Fills one leaderboard row from a player's record, while GetScoreText words the score for the
 * board shown and also sets or clears the rank badge.
 */
using Board = qxmsg.MSG_QX_FIGHT_GET_PAIHANG_FIGHT._PH;

namespace Saltwing.Game.RankView;

/// <summary>A row of a leaderboard.</summary>
partial class RankListViewType1MainListItem
{
    const int Medals = 3, ChapterSize = 10000;

    public void SetData(_USERSHOW user, int place, Board board, bool own)
    {
        isMy.SelectedIndex = own ? 1 : 0;
        userHead.SetHead(ItemURLUtil.GetItemUrl(user.nIconId));
        txtRankName.Text = user.strNick;
        txtLevel.Text = I18n.Translate("menu/level", user.nLevel);
        txtRankScore.Text = GetScoreText(board, user);
        // Places 1 to 3 select pages 0 to 2; a place below 1 or above 3 selects page 3.
        ctor_rank.SelectedIndex = place is >= 1 and <= Medals ? place - 1 : Medals;
        txtRankNum.Text = place < 1 ? "–" : place.ToString(CultureInfo.InvariantCulture);
    }

    string GetScoreText(Board board, _USERSHOW user)
    {
        int score = Math.Max(0, user.nTaoPaoLeft);
        Configs.rankData? rank = board == Board.RANK_FIGHT_LEVEL ? RankMgr.Instance.GetRankData(user.nRankLevel) : null;
        // Set on each call, so a row that showed a badge loses it when the next player or board
        // has none.
        loader_Rank.Url = rank is null ? "" : ResPaths.IconBadge + rank.icon;
        // Stage 20015 reads "2-15" plus its name, and TrimEnd drops the gap if no stage is found.
        // A stored 1250 reads "12.5%" or "12.5". A level board without rank data falls through to
        // the plain number.
        return board switch
        {
            Board.STAGE_FIGHT_GK =>
                score == 0 ? "–" : $"{score / ChapterSize}-{score % ChapterSize}  {GamestageMgr.Instance.tableData.Find(score)?.stageName}".TrimEnd(),
            Board.ORD_FIGHT_WIN or Board.RANK_FIGHT_WIN => string.Create(CultureInfo.InvariantCulture, $"{score / 100f:0.##}%"),
            Board.ORD_FIGHT_KDA or Board.RANK_FIGHT_KDA => string.Create(CultureInfo.InvariantCulture, $"{score / 100f:0.##}"),
            Board.RANK_FIGHT_LEVEL when rank is not null => $"{rank.name}  {score}",
            _ => score.ToString("N0", CultureInfo.InvariantCulture),
        };
    }
}
