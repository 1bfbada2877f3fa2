using Saltwing.Engine.Ui;

namespace Saltwing.Game.Basics;

partial class RankSlot
{
    const int Lit = 0, Unlit = 1;

    readonly List<RankStarCom> stars = [];

    /// <summary>Badge and name of a rank where there is no room for stars; nothing for a pilot without one.</summary>
    public static void Show(int rankId, UiLoader badge, UiText name)
    {
        Configs.rankData? row = RankMgr.GetInst().GetRankData(rankId);
        badge.Url = row is null ? "" : ResPaths.IconBadge + row.icon;
        name.Text = row?.name ?? "";
    }

    /// <summary>The badge of a rank, with a star for each level of its group. Before the season is known there are none.</summary>
    public void SetRank(int rankId)
    {
        foreach (RankStarCom old in stars)
            old.Dispose();
        stars.Clear();
        star.Visible = false;
        if (RankMgr.GetInst().GetRankData(rankId) is not { } row)
        {
            loader_badge.Url = "";
            return;
        }
        loader_badge.Url = ResPaths.IconBadge + row.icon;
        int count = BasicRankProxy.Instance.msg_qx_rank_dbdata_level_r.ltRank.Count(level => level.nRank == row.group);
        for (int n = 1; n <= count; n++)
        {
            RankStarCom made = RankStarCom.CreateInstance();
            AddChild(made);
            made.Position = star.Position;
            made.Group = starGroup;
            made.ctor_start.SelectedIndex = n > row.star ? Unlit : Lit;
            stars.Add(made);
        }
        starGroup.Arrange();
    }
}
