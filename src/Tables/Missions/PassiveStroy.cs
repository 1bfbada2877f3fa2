namespace Saltwing.Tables;

partial class Configs
{
    public class PassiveStroy : RowMap<PassiveStroyData>;

    /// <summary>An event in a mission that is triggered by another one.</summary>
    public class PassiveStroyData
    {
        public int id;
        /// <summary>a <see cref="PasStroyTriggerType"/></summary>
        [Limits(0, 3)] public int triggerType;
        public string triggerParams = "";
        /// <summary>a <see cref="PasStroyEventType"/></summary>
        [Limits(1, 9)] public int eventType;
        public string eventParams = "";
    }
}

public class PassiveStroyMgr : ConfigDataMgr<PassiveStroyMgr, Configs.PassiveStroy>
{
    public Configs.PassiveStroyData? GetById(int id) => tableData.Find(id);
}
