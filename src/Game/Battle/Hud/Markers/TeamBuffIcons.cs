using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Row of icons beside a unit for the effects of its team's buffs.</summary>
sealed class TeamBuffIcons
{
    readonly UiList list;
    readonly bool withLevels;
    Dictionary<string, int> levels = [];
    string[] names = [];

    /// <param name="withLevels">whether to show the level of each buff</param>
    public TeamBuffIcons(UiList list, bool withLevels = false)
    {
        (this.list, this.withLevels) = (list, withLevels);
        list.ItemRenderer = RenderBuffIcon;
        list.ItemCount = 0;
    }

    public void Show(Dictionary<string, int> buffs)
    {
        if (buffs.Count == 0 && names.Length == 0)
            return;
        (levels, names) = (buffs, [.. buffs.Keys]);
        list.ItemCount = names.Length;
    }

    void RenderBuffIcon(int index, UiObject row)
    {
        if (TeamBuffDataMgr.Instance.GetIcon(names[index]) is not { } icon)
            return;
        var item = (FightPage.TeamBuffItem)row;
        item.iconLoader.Url = ResPaths.IconTeamBuff + icon;
        if (withLevels)
            item.levelText.Text = Digits.Of(levels.GetValueOrDefault(names[index]));
    }
}
