using System.Globalization;

namespace Saltwing.Tables;

partial class Configs
{
    public class Equipment : RowMap<EquipmentData>;

    /// <summary>A refit item. It adds percentages to the attributes of its plane, and has up to two skills that are triggered when HP falls.</summary>
    public class EquipmentData
    {
        /// <summary>the fifth digit is the number of the part + 1</summary>
        public string id = "";
        [Shown] public string name = "";
        [Picture("items")] public string icon = "";
        [Shown] public string desc = "";
        public string planeId = "";
        [Limits(1, 3)] public int quality;
        [Shown] public string skillName1 = "";
        [RowOf(typeof(PassiveSkill), OrNone = true)] public string triggerType1 = "";
        /// <summary>percentage of HP that triggers the skill; empty = no skill</summary>
        public string triggerNum1 = "";
        [RowOf(typeof(PassiveSkill), OrNone = true)] public string resultType1 = "";
        public string resultNum1 = "";
        [RowOf(typeof(BuffData), OrNone = true)] public int buffId1;
        [Shown] public string skillName2 = "";
        [RowOf(typeof(PassiveSkill), OrNone = true)] public string triggerType2 = "";
        public string triggerNum2 = "";
        [RowOf(typeof(PassiveSkill), OrNone = true)] public string resultType2 = "";
        public string resultNum2 = "";
        [RowOf(typeof(BuffData), OrNone = true)] public int buffId2;
    }
}

public class EquipmentSkillData
{
    public string skillName = "";
    public int triggerType;
    public int triggerNum;
    public int resultType;
    public int resultNum;
}

public class EquipmentMgr : ConfigDataMgr<EquipmentMgr, Configs.Equipment>
{
    public Configs.EquipmentData? GetById(int id) => tableData.Find(id);

    /// <summary>Number of the part that a refit item fits, −1 for other ids.</summary>
    public static int PartOf(int id) => id.ToString(CultureInfo.InvariantCulture) is { Length: >= 5 } digits ? digits[4] - '1' : -1;

    public List<EquipmentSkillData> GetSkills(int id)
    {
        var skills = new List<EquipmentSkillData>();
        if (GetById(id) is not { } row)
            return skills;
        if (row.triggerNum1.Length > 0)
            skills.Add(Skill(row.skillName1, row.triggerType1, row.triggerNum1, row.resultType1, row.resultNum1));
        if (row.triggerNum2.Length > 0)
            skills.Add(Skill(row.skillName2, row.triggerType2, row.triggerNum2, row.resultType2, row.resultNum2));
        return skills;
    }

    static EquipmentSkillData Skill(string name, string trigger, string triggerNum, string result, string resultNum) => new()
    {
        skillName = name,
        triggerType = Number(trigger),
        triggerNum = Number(triggerNum),
        resultType = Number(result),
        resultNum = Number(resultNum),
    };

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
