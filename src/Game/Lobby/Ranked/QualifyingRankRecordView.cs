/*
 * Lists the player's finished seasons with rank, best rank, number of fights and final points.
 * Redraw picks the seasons from BasicRankProxy and gives the list a renderer, which hands each one
 * to RecordItem.SetData. The row then fills its own texts, badge, stars and a small inner list of
 * facts.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.Basics;
using Saltwing.Game.QualifyingView;
using Record = (qxmsg.MSG_QX_RANK_DATA_USER_SEASON_R Standing, qxmsg.MSG_QX_RANK_DBDATA_SEASON_R Days);

namespace Saltwing.Game
{
    /// <summary>Results of earlier seasons, the latest first.</summary>
    public sealed class QualifyingRankRecordView : Screen<QualifyingRankRecordFrame>
    {
        protected override void Build() => RedrawOn(BasicRankProxy.DATA_REFRESH_RANK_TEAM_SELF_DATA);

        protected override void Redraw()
        {
            // The dictionary is sorted by season number, so reversing it puts the latest first.
            // With seasons 3, 4 and 5, of which 5 is the present one and 4 had no fights, only 3
            // is listed.
            BasicRankProxy ranked = BasicRankProxy.Instance;
            // a season that ended while the player was in the lobby may have been without a battle
            Record[] past = [.. ranked.seasons.Values.Where(season => season.Standing.nRankId != ranked._msg_qx_rank_data_user_season_r.nRankId
                && season.Standing.nFightNum > 0).Reverse()];
            Pane.recordList.ItemRenderer = (index, row) => ((RecordItem)row).SetData(past[index]);
            Pane.recordList.ItemCount = past.Length;
            Pane.noRecord.Visible = past.Length == 0;
        }
    }
}

namespace Saltwing.Game.QualifyingView
{
    partial class RecordItem
    {
        /// <summary>
        /// Belongs to the row and is passed to RankSlot.Light at every SetData, so the same list
        /// serves again when the row is refilled.
        /// </summary>
        readonly List<RankStarCom> stars = [];

        public void SetData(Record season)
        {
            MSG_QX_RANK_DATA_USER_SEASON_R end = season.Standing;
            txtRankSeason.Text = BasicRankProxy.SeasonText(end.nRankId);
            txtRankTime.Text = BasicRankProxy.DateText(season.Days);
            RankSlot.Show(end.nLevel, loader_badge, txtRankStar);
            RankSlot.Light(stars, star, starGroup, end.nLevel);
            // The best level reached, unlike the badge above, which shows the level at the end.
            txtRankStar2.Text = I18n.Translate("rank/best", RankMgr.Instance.GetRankData(end.nLevelMax)?.name ?? "");
            (string Title, int Count)[] facts = [("rank/fights", end.nFightNum), ("rank/left", end.nExp)];
            infoList.ItemRenderer = (index, row) =>
                (((InfoItem)row).title.Text, ((InfoItem)row).num.Text) = (I18n.Translate(facts[index].Title), Digits.Of(facts[index].Count));
            infoList.ItemCount = facts.Length;
        }
    }
}
