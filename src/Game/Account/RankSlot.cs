using Saltwing.Engine.Ui;

namespace Saltwing.Game.Basics;

partial class RankSlot
{
    const int Lit = 0, Unlit = 1;

    readonly List<RankStarCom> stars = [];

    /// <summary>Badge and name of a rank where there is no room for stars; nothing for a pilot without one.</summary>
    public static void Show(int rankId, UiLoader badge, UiText name)
    {
        Configs.rankData? row = RankMgr.Instance.GetRankData(rankId);
        badge.Url = row is null ? "" : ResPaths.IconBadge + row.icon;
        name.Text = row?.name ?? "";
    }

    /// <summary>The badge of a rank, with a star for each level of its group. Before the season is known there are none.</summary>
    public void SetRank(int rankId)
    {
        loader_badge.Url = RankMgr.Instance.GetRankData(rankId) is { } row ? ResPaths.IconBadge + row.icon : "";
        Light(stars, star, starGroup, rankId);
    }

    /// <summary>Puts as many stars in a row as the group of a rank has levels.</summary>
    /// <param name="stars">those of the last time, which go</param>
    /// <param name="pattern">stands where the first one comes</param>
    public static void Light(List<RankStarCom> stars, RankStarCom pattern, UiGroup places, int rankId)
    {
        foreach (RankStarCom old in stars)
            old.Dispose();
        stars.Clear();
        pattern.Visible = false;
        if (RankMgr.Instance.GetRankData(rankId) is not { } row)
            return;
        int count = BasicRankProxy.Instance._msg_qx_rank_dbdata_level_r?.ltRank.Count(level => level.nRank == row.group) ?? 0;
        for (int n = 1; n <= count; n++)
        {
            RankStarCom made = RankStarCom.CreateInstance();
            pattern.Parent!.AddChild(made);
            (made.Position, made.Group) = (pattern.Position, places);
            made.ctor_start.SelectedIndex = n > row.star ? Unlit : Lit;
            stars.Add(made);
        }
        places.Arrange();
    }
}
