namespace Saltwing.Tables;

partial class Configs
{
    public class ChipLevel : RowMap<ChipLevelData>;

    public class ChipLevelData
    {
        [RowOf(typeof(Chip))] public int id;
        [Shown] public string name = "";
        public int spare1;
        /// <summary>amount of chip material for the next level</summary>
        public int cost;
        /// <summary>id of the chip at the next level, 0 at the highest</summary>
        [RowOf(typeof(Chip), OrNone = true)] public int nextId;
        public int spare2;
    }
}

public class ChipLevelMgr : ConfigDataMgr<ChipLevelMgr, Configs.ChipLevel>
{
    public Configs.ChipLevelData? GetById(int id) => tableData.Find(id);
}
