/*
 * Gives access to the passive skill rows that the trigger and result columns of EquipmentData
 * refer to, through a lookup declared to return a row, not null.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class PassiveSkill : RowMap<PassiveSkillData>;

    public class PassiveSkillData
    {
        public int id;
        /// <summary>always HP, the only trigger</summary>
        public string triggerName = "";
        [Shown] public string descFormat = "";
    }
}

public class PassiveSkillMgr : ConfigDataMgr<PassiveSkillMgr, Configs.PassiveSkill>
{
    public Configs.PassiveSkillData GetById(int id) => tableData.Get(id);
}
