namespace Saltwing.Tables;

partial class Configs
{
    public class levelUp : RowMap<levelUpData>;

    public class levelUpData
    {
        public int id;
        /// <summary>experience needed to complete the level</summary>
        [Positive] public int exp;
        [Shown] public string name = "";
        [Picture("icons")] public string icon = "";
    }
}

public class LevelUpMgr : ConfigDataMgr<LevelUpMgr, Configs.levelUp>
{
    public Configs.levelUpData? GetLevelRow(int level) => tableData.Find(level);

    /// <summary>Experience needed to complete a level; 0 for the highest.</summary>
    public int Need(int level) => GetLevelRow(level + 1) is null ? 0 : GetLevelRow(level)?.exp ?? 0;
}
