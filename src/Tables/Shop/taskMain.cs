/*
 * Reads the tasks of the main chapters, and the boxes that reward them, into rows that the manager
 * finds by id or returns together. The rows keep the order of the file.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class taskMain : RowMap<taskMainData>;

    public class taskMainData
    {
        [Key("id")] public int taskId;
        /// <summary>
        /// Reading a row does not check this range, so a chapter of 5 would still be loaded as 5.
        /// </summary>
        [Limits(1, 4)] public int chapter;
        /// <summary>99 = box for the whole chapter</summary>
        public int kind;
        public int param1;
        public string jumpFunctionId = "";
        /// <summary>
        /// A row without this column keeps 1, which satisfies the rule.
        /// </summary>
        [Positive] public int target = 1;
        [RowOf(typeof(item), OrNone = true)] public int rewardId1;
        public int rewardNum1;
        [RowOf(typeof(item), OrNone = true)] public int rewardId2;
        public int rewardNum2;
        [RowOf(typeof(item), OrNone = true)] public int rewardId3;
        public int rewardNum3;
        /// <summary>for boxes "title|detail"</summary>
        [Shown] public string text = "";
        public int spare1, spare2, spare3, spare4;
        public string spare5 = "", spare6 = "";
    }
}

public class TaskMainDataMgr : ConfigDataMgr<TaskMainDataMgr, Configs.taskMain>
{
    /// <summary>
    /// Searches by the row's key in the JSON, not by taskId.
    /// </summary>
    public Configs.taskMainData? GetById(int id) => tableData.Find(id);

    public Dictionary<string, Configs.taskMainData> GetAll() => tableData.mDataMap;
}
