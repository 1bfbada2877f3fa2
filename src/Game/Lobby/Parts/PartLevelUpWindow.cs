/*
 * Confirms one upgrade step of a part. Redraw compares the current level with the next one through
 * PartPrice and lists the gains and the price. Obstacle decides both how the button looks and what
 * a click does. A confirmed click only sends the request and goes back; the server's answer is
 * handled by PartMainView, which shows the new level.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Asks before a part is upgraded, and shows the gain and the price. Parameters: the plane and the part.</summary>
public sealed class PartLevelUpWindow : Dialog<PartView.PartLevelUpFrame>
{
    int planeId, part;

    protected override void Build()
    {
        planeId = Given(0, 0);
        // The part arrives as a PlaneUpGradeType and is kept as the number that PartDataMgr and
        // PartPrice use as an index.
        part = (int)Given(1, PlaneUpGradeType.FireControl);
        Pane.levelUp.OnClick.Add(OnLevelUpClick);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.levelUp);
    }

    protected override void Redraw()
    {
        int level = PartDataMgr.GetPartLevel(planeId, part);
        string picture = PartDataMgr.GetPartIcon(part);
        (Pane.windowIconCom.loaderBefore.Url, Pane.windowIconCom.loaderAfter.Url) = (picture, picture);
        Pane.windowIconCom.txtBeforeLevel.Text = I18n.Translate("part/toLevel", level);
        Pane.windowIconCom.txtNextLevel.Text = I18n.Translate("part/toLevel", level + 1);
        (string Key, float Before, float Gain)[] gains = [.. PartPrice.Gains(planeId, part, level + 1)];
        Pane.attrList.ItemRenderer = (index, row) =>
        {
            var (key, before, gain) = gains[index];
            ((PartView.LevelUpAttrCom)row).SetData(key, before, gain);
        };
        Pane.attrList.ItemCount = gains.Length;
        // The price is read from the table row of the current level, not of the next one.
        List<ItemInfo> price = PartPrice.Of(planeId, part);
        Pane.itemList.ItemRenderer = (index, row) =>
        {
            var item = (PartView.LevelUpItemCom)row;
            long owned = GameDataManager.GetItemCount(price[index].id);
            item.icon.Url = ItemURLUtil.GetItemUrl(price[index].id);
            // Owning 120 at a price of 200 leaves -80, shown as 80 lacking in the loss style.
            // Owning exactly the price leaves 0 and counts as enough.
            long left = owned - price[index].num;
            item.title.Text = price[index].num.ToString("N0", CultureInfo.InvariantCulture);
            item.txtLeft.Text = I18n.Translate(left < 0 ? "part/lacks" : "part/left", Math.Abs(left));
            // Sets the style in both cases, so that a row drawn again does not keep the colour of
            // an earlier item.
            item.txtLeft.Style = Palette.TextStyleOf(left < 0 ? "loss" : "small");
        };
        Pane.itemList.ItemCount = price.Count;
        if (Obstacle is { } obstacle)
            (Pane.levelUp.Greyed, Pane.levelUp.Title) = (true, obstacle);
    }

    /// <summary>The reason why the part cannot be upgraded now, or null.</summary>
    string? Obstacle =>
        !PartPrice.IsOpen(planeId, part) ? I18n.Translate("part/planeTooYoung", PartPrice.PlaneLevelFor(planeId, PartDataMgr.GetPartLevel(planeId, part) + 1))
        : !PartPrice.CanPay(planeId, part) ? I18n.Translate("part/missing")
        : null;

    /// <summary>
    /// Obstacle is worked out again here, since the items or the plane level may have changed after
    /// the window was drawn. The plane level is tested before the price, so it is the reason shown
    /// if both fail.
    /// </summary>
    void OnLevelUpClick()
    {
        if (Obstacle is { } obstacle)
        {
            NoticeMgr.Instance.ShowTip(obstacle);
        }
        else
        {
            Requests.NetSendPlaneUpGrade(planeId, part);
            GoBack();
        }
    }
}
