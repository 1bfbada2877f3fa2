using Saltwing.Engine.Ui;

namespace Saltwing.Game.Basics;

partial class RankSlot
{
    const int Lit = 0, Unlit = 1;

    readonly List<RankStarCom> stars = [];

    /// <summary>Shows badge and name of a rank without its stars. Both stay empty for a player without a rank.</summary>
    public static void Show(int rankId, UiLoader badge, UiText name)
    {
        Configs.rankData? row = RankMgr.Instance.GetRankData(rankId);
        badge.Url = row is null ? "" : ResPaths.IconBadge + row.icon;
        name.Text = row?.name ?? "";
    }

    /// <summary>Shows the badge of a rank, with a star for each level of its group. There are no stars before the season is known.</summary>
    public void SetRank(int rankId)
    {
        loader_badge.Url = RankMgr.Instance.GetRankData(rankId) is { } row ? ResPaths.IconBadge + row.icon : "";
        Light(stars, star, starGroup, rankId);
    }

    /// <summary>Creates a row of stars, one for each level in the group of a rank.</summary>
    /// <param name="stars">the old stars, which are removed</param>
    /// <param name="pattern">marks the place of the first star</param>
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
