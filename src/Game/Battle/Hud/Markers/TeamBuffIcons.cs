using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>What a team's buffs do for a unit, as a row of icons beside it.</summary>
sealed class TeamBuffIcons
{
    readonly UiList list;
    readonly bool withLevels;
    Dictionary<string, int> levels = [];
    string[] names = [];

    /// <param name="withLevels">there is room for the level of each</param>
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
