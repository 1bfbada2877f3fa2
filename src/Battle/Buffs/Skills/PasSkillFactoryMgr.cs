/*
 * Turns the two trigger columns of each refit row into skills that watch the HP of one plane.
 * BuffMgr calls it for each new plane, so a skill that has fired is ready again on the next one.
 */
namespace Saltwing.Battle;

/// <summary>Creates the skills of the refit items on the player's plane. They stay alive as listeners of the plane's record.</summary>
public static class PasSkillFactoryMgr
{
    public static List<PasSkillBase> BuildPlaneSkills(IEnumerable<int> refits, UnitAttribute plane)
    {
        var skills = new List<PasSkillBase>();
        foreach (int refit in refits)
        {
            if (EquipmentMgr.Instance.GetById(refit) is not { } row)
                continue;
            foreach (var (trigger, number, buff) in (ReadOnlySpan<(string, string, int)>)[(row.triggerType1, row.triggerNum1, row.buffId1),
                (row.triggerType2, row.triggerNum2, row.buffId2)])
            {
                // The length is tested first because an unused column is empty and int.Parse would
                // throw on it.
                if (trigger.Length > 0
                    && CreateSkill(int.Parse(trigger, CultureInfo.InvariantCulture), int.Parse(number, CultureInfo.InvariantCulture), buff, plane) is { } skill)
                    skills.Add(skill);
            }
        }
        return skills;
    }

    /// <summary>
    /// Finds the trigger's name by its number and matches it to the enum. An unknown name is logged
    /// and gives null, which the caller leaves out.
    /// </summary>
    static PasSkillBase? CreateSkill(int trigger, int number, int buff, UnitAttribute plane)
    {
        string name = PassiveSkillMgr.Instance.GetById(trigger).triggerName;
        if (Enum.TryParse(name, out PasSkillTriggerType type) && type == PasSkillTriggerType.HP)
            return new PasSkillHpTrigger(plane, number, buff);
        Log.Error($"nothing triggers skills of the kind {name}");
        return null;
    }
}
