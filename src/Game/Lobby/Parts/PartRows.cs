/*
 * Fills the rows that the part screens share: a refit value, a gain from a level, and a skill. The
 * callers pass plain numbers, and each row chooses its text and its markers from their sign.
 */
namespace Saltwing.Game.PartView;

partial class PartAttrCom
{
    /// <summary>Shows a value of a refit in percent.</summary>
    /// <param name="change">difference from the fitted refit</param>
    public void SetData(string attribute, float percent, float change)
    {
        // Pages of ctor_add, which must keep this order.
        const int More = 0, Less = 1, Same = 2;
        Title = Utils.LocalizeWithPrefix(attribute);
        // A change replaces the value in the text: 8 with a change of 3 shows only the difference
        // of 3, and 8 with no change shows 8.
        txtNum.Text = I18n.Translate("part/percent", change == 0f ? ValueRows.Number(percent) : ValueRows.Difference(change));
        ctor_add.SelectedIndex = change > 0f ? More : change < 0f ? Less : Same;
    }
}

partial class LevelUpAttrCom
{
    public void SetData(string attribute, float before, float gain)
    {
        title.Text = Utils.LocalizeWithPrefix(attribute);
        num.Text = AttributeText.Value(attribute, before);
        addNum.Text = AttributeText.Change(attribute, gain);
        // Both arrows are set each time, so a reused row keeps no old one, and a gain of 0 shows
        // neither.
        up.Visible = gain > 0f;
        down.Visible = gain < 0f;
    }
}

partial class SkillCom
{
    /// <param name="part">the part, or −1 if it is clear from the screen</param>
    public void SetData(int part, EquipmentSkillData skill)
    {
        txtPlaneName.Text = part < 0 ? skill.skillName : I18n.Translate("part/skillOf", PartDataMgr.GetPartName(part), skill.skillName);
        txtMain.Text = I18n.Translate("part/skill", Say(skill.triggerType, skill.triggerNum), Say(skill.resultType, skill.resultNum));
    }

    /// <summary>
    /// The sentence comes from the skill table and the number goes into its placeholder. The id
    /// must exist there, as the row is used without a test.
    /// </summary>
    static string Say(int sentence, int number) => string.Format(CultureInfo.InvariantCulture, PassiveSkillMgr.Instance.GetById(sentence).descFormat, number);
}
