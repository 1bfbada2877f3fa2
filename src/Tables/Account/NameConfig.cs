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
    /// <summary>One of the names with the ids from 1 to two before the last.</summary>
    public string RandomName() => tableData.Get(Set.Random.Next(1, tableData.mDataMap.Count - 1)).name;
}
