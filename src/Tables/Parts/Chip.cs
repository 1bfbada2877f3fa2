namespace Saltwing.Tables;

partial class Configs
{
    public class Chip : RowMap<ChipData>;

    /// <summary>A chip at one of its levels.</summary>
    public class ChipData
    {
        public int id;
        [Shown] public string name = "";
        [Shown] public string desc = "";
        /// <summary>0 fits into every slot, 1 to 3 only into slots of that colour</summary>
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

    /// <summary>Compares two different colours for sorting: chips with a colour come first in ascending order, those for every slot last.</summary>
    public static int CompareChipColor(int a, int b) => a == 0 ? 1 : b == 0 ? -1 : a - b;
}
