/*
 * Holds the skills of AI pilots by grade; GetById logs a missing grade and still hands the null
 * on, so callers must check the result before reading a skill.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class AiActionParam : RowMap<AiActionParamData>;

    /// <summary>Skills of the AI pilots of one grade.</summary>
    public class AiActionParamData
    {
        public int id;
        /// <summary>
        /// Levels count from 1: in AIMoveStateMgr.GetWeightAt, level 1 reads the first weight, and
        /// a level beyond the weights gets 0, which rules the manoeuvre out.
        /// </summary>
        [Positive] public int moveLevel;
        /// <summary>seconds</summary>
        public float searchTime;
        public float[] moveTimes = [];
        [Limits(0, 1)] public float missileChance;
        public float manoeuvreDelay;
        [Limits(0, 1)] public float manoeuvreChance;
        /// <summary>probability of firing a second missile</summary>
        [Limits(0, 1)] public float doubleMissileChance;
        public bool agile;
    }
}

public class AiActionParamMgr : ConfigDataMgr<AiActionParamMgr, Configs.AiActionParam>
{
    public Configs.AiActionParamData? GetById(int grade)
    {
        Configs.AiActionParamData? row = tableData.Find(grade);
        if (row is null)
            Set.LogError($"table AiActionParam has no row {grade}");
        return row;
    }
}
