/*
 * Reads daily tasks and their boxes into rows with up to three rewards, which the manager returns
 * singly or all together. A row's key is its member name in the JSON, while taskId is filled
 * separately from the column "id".
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class taskDaily : RowMap<taskDailyData>;

    public class taskDailyData
    {
        [Key("id")] public int taskId;
        public int isBox;
        /// <summary>daily tasks needed for a weekly box</summary>
        public int param1;
        public string jumpFunctionId = "";
        [Positive] public int target = 1;
        /// <summary>2 weekly box, 1 daily box</summary>
        public int boxKind;
        /// <summary>
        /// 0 leaves this reward slot empty; another value must be an id in the item table.
        /// </summary>
        [RowOf(typeof(item), OrNone = true)] public int rewardId1;
        public int rewardNum1;
        [RowOf(typeof(item), OrNone = true)] public int rewardId2;
        public int rewardNum2;
        [RowOf(typeof(item), OrNone = true)] public int rewardId3;
        public int rewardNum3;
        [Shown] public string text = "";
        public int spare1, spare2, spare3;
        public string spare4 = "", spare5 = "";
    }
}

public class TaskDailyDataMgr : ConfigDataMgr<TaskDailyDataMgr, Configs.taskDaily>
{
    /// <summary>
    /// Null when no row has this id.
    /// </summary>
    public Configs.taskDailyData? GetById(int id) => tableData.Find(id);

    public Dictionary<string, Configs.taskDailyData> GetAll() => tableData.mDataMap;
}
