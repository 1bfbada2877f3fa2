namespace Saltwing.Tables;

partial class Configs
{
    public class NameConfig : RowMap<NameConfigData>;

    public class NameConfigData
    {
        public int id;
        public string spare1 = "";
        [Shown] public string name = "";
    }
}

public class NameConfigMgr : ConfigDataMgr<NameConfigMgr, Configs.NameConfig>
{
    /// <summary>Random name for a new player. The last two rows are not used.</summary>
    public string RandomName() => tableData.Get(Set.Random.Next(1, tableData.mDataMap.Count - 1)).name;
}
