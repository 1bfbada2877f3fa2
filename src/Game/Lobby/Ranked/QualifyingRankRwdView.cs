/*
 * Lists every rank of the season with its badge, name and prizes. Build prepares the list and the
 * rules text, Redraw sets the number of rows from the level message in BasicRankProxy, and
 * RenderLevelRewards fills one row from the level at the same index.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.QualifyingView;
using Level = qxmsg.MSG_QX_RANK_DBDATA_LEVEL_R._RANK;

namespace Saltwing.Game;

/// <summary>Rewards of all ranks: one for reaching a rank the first time, and others at the end of each season.</summary>
public sealed class QualifyingRankRwdView : Dialog<QualifyingRankRewardListWindow>
{
    /// <summary>
    /// Read anew at each use, so the row count and the renderer follow whichever message the proxy
    /// holds.
    /// </summary>
    static List<Level> Levels => BasicRankProxy.Instance._msg_qx_rank_dbdata_level_r.ltRank;

    protected override void Build()
    {
        const int Days = parameterMagr.SeasonDays, Drop = parameterMagr.SeasonDrop;
        Pane.rewardCom.lstRewardShow.SetVirtual();
        Pane.rewardCom.lstRewardShow.ItemRenderer = RenderLevelRewards;
        // The two constants are ids of parameter rows; the text gets the values of those rows.
        Pane.txtRankTips.Text = I18n.Translate("rules/season", parameterMagr.Instance.GetById(Days).value, parameterMagr.Instance.GetById(Drop).value);
        Pane.btnLevelSHow.Visible = Pane.btnRules.Visible = false;
    }

    protected override void Redraw() => Pane.rewardCom.lstRewardShow.ItemCount = Levels.Count;

    static void RenderLevelRewards(int index, UiObject item)
    {
        Level level = Levels[index];
        var row = (QualifyingRankRewardItemRenderer)item;
        row.loaderRankImg.Url = ResPaths.IconBadge + level.strBadge;
        row.txtRankName.Text = level.strRank;
        // The list takes the prizes of the season's end, the single slot after it the one for
        // reaching the rank first.
        ItemTips.ShowExplained(row.listRwds, [.. level.ltRankReward.Select(reward => new ItemInfo { id = reward.nItemId, num = reward.nItemNum })]);
        row.rwdCom.SetData(new ItemInfo { id = level.itemFirstLevelReward.nItemId, num = level.itemFirstLevelReward.nItemNum }, showQuality: true);
    }
}
