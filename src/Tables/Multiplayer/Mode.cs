namespace Saltwing.Tables;

partial class Configs
{
    public class Mode : RowMap<ModeData>;

    public class ModeData
    {
        public int id;
        [Shown] public string name = "";
        [Picture("icons")] public string icon = "";
        [RowOf(typeof(Map))] public int[] mapIds = [];
        /// <summary>players in both teams together</summary>
        [Limits(2, 20)] public int playerNum;
        /// <summary>not used by the game</summary>
        public int showVictory;
        public int victoryValue;
        /// <summary>seconds</summary>
        [Positive] public int battleTime;
        /// <summary>1 = can be chosen for rooms</summary>
        public int roomListed;
        public int spare1, spare2, spare3;
        /// <summary>a <see cref="PvpModes"/></summary>
        [Limits(1, 2)] public int detailMode;

        /// <summary>Condition for victory as a sentence.</summary>
        public string Goal => I18n.Translate(detailMode == (int)PvpModes.StrongHold ? "pvp/goalHolds" : "pvp/goalKills", victoryValue);

        /// <summary>The same with the length of the battle, for screens that do not show it elsewhere.</summary>
        public string GoalInTime => I18n.Translate("pvp/goalInTime", Goal, battleTime / 60);
    }
}

public class ModeDataMgr : ConfigDataMgr<ModeDataMgr, Configs.Mode>
{
    List<Configs.ModeData> allRows = [];

    public Configs.ModeData GetByKey(string id) => tableData.Get(id);

    public List<Configs.ModeData> GetAll()
    {
        if (allRows.Count == 0)
            allRows = [.. tableData.mDataMap.Values];
        return allRows;
    }
}
