/*
 * Fills the level half of the part screen and reacts to a finished upgrade. ShowNextLevel is
 * called by Redraw when a single part is selected, OnLevelUpClick opens PartLevelUpWindow, and
 * OnPartUpgraded runs when the server's answer arrives.
 */
namespace Saltwing.Game;

/// <summary>The next level of a part, and the result of an upgrade.</summary>
public sealed partial class PartMainView
{
    void ShowNextLevel()
    {
        int level = PartDataMgr.GetPartLevel(planeId, part);
        Pane.txtPart.Text = PartDataMgr.GetPartName(part);
        Pane.txtPartLevel.Text = I18n.Translate("menu/level", level);
        // At the highest level the table has no row for level + 1, so the gains are left empty and
        // the button turns grey.
        bool highest = PartPrice.IsHighest(planeId, part);
        (string Key, float Before, float Gain)[] gains = highest ? [] : [.. PartPrice.Gains(planeId, part, level + 1)];
        Pane.nextList.ItemRenderer = (index, row) =>
        {
            var (key, before, gain) = gains[index];
            ((PartView.LevelUpAttrCom)row).SetData(key, before, gain);
        };
        Pane.nextList.ItemCount = gains.Length;
        Pane.txtNext.Text = highest ? I18n.Translate("part/highest") : I18n.Translate("part/next", level + 1);
        Pane.levelUpBtn.Greyed = highest;
    }

    void OnLevelUpClick()
    {
        if (PartPrice.IsHighest(planeId, part))
            NoticeMgr.Instance.ShowTip(I18n.Translate("part/highest"));
        else
            UIWindowManager.Instance.OpenWindow<PartLevelUpWindow>(null, planeId, (PlaneUpGradeType)part);
    }

    /// <summary>Shows the gain beside the plane. The server has sent the new level before this answer.</summary>
    void OnPartUpgraded(MSG_QX_GAME_PLANE_GRADE_UP_R answer)
    {
        // Plane and part come from the answer, not from the selection, which may have changed
        // since the request. The level is already the new one, so Gains is called without + 1: at
        // a new level of 5 it compares 5 with 4.
        int level = PartDataMgr.GetPartLevel(answer.nPlaneId, answer.nEqupPos);
        Pane.PartUp.Text = I18n.Translate("part/raised", PartDataMgr.GetPartName(answer.nEqupPos), level);
        (string Key, float Before, float Gain)[] gains = [.. PartPrice.Gains(answer.nPlaneId, answer.nEqupPos, level)];
        Pane.UpTipList.ItemRenderer = (index, row) =>
        {
            var (key, _, gain) = gains[index];
            ((PartView.UpTipItem)row).attrAddTip.Text = I18n.Translate("part/gain", Utils.LocalizeWithPrefix(key), AttributeText.Change(key, gain));
        };
        Pane.UpTipList.ItemCount = gains.Length;
        Root.PlaySound("level-up");
        // Stopped first, so that a second upgrade during the effect plays it from the start.
        Pane.onReform.Stop();
        Pane.onReform.Play();
        Redraw();
    }
}
