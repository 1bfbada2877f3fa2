namespace Saltwing.Tables;

partial class Configs
{
    public class Chip : RowMap<ChipData>;

    /// <summary>Each level of a chip is a row of its own.</summary>
    public class ChipData
    {
        public int id;
        [Shown] public string name = "";
        [Shown] public string desc = "";
        /// <summary>0 fits every slot, 1 to 3 the slots of that colour</summary>
        [Limits(0, 3)] public int colour;
        [RowOf(typeof(ChipAttr))] public int pvpAttrId;
        [RowOf(typeof(ChipAttr))] public int pveAttrId;
        [Positive] public int level;
        [Picture("items")] public string icon = "";
        [Limits(9, 9)] public int type = 9;
    }
}

public class ChipMgr : ConfigDataMgr<ChipMgr, Configs.Chip>
{
    public Configs.ChipData? GetById(int id) => tableData.Find(id);

    /// <summary>Orders two different colours: coloured chips rising, those that fit everywhere last.</summary>
    public static int CompareChipColor(int a, int b) => a == 0 ? 1 : b == 0 ? -1 : a - b;
}
