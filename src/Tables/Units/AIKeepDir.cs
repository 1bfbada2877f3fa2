/*
 * Gives the chance and the hold time scale for keeping direction by the AI's move level; a level
 * without a row gets 0.5 and 1 through the null checks.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class AIKeepDir : RowMap<AIKeepDirData>;

    public class AIKeepDirData
    {
        /// <summary>move level</summary>
        public int id;
        [Limits(0, 1)] public float keepDirChance;
        [Positive] public float holdTimeScale;
    }
}

public class AIKeepDirMgr : ConfigDataMgr<AIKeepDirMgr, Configs.AIKeepDir>
{
    public float GetKeepDirChance(int level) => tableData.Find(level)?.keepDirChance ?? 0.5f;

    public float GetHoldTimeScale(int level) => tableData.Find(level)?.holdTimeScale ?? 1;
}
