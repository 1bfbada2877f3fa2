using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Values of chips, and the gain of an upgrade.</summary>
public static class ChipValue
{
    /// <param name="next">the chip after the upgrade, or 0 for no upgrade</param>
    public static void Add(Dictionary<string, ChipAttrListData> sum, int chip, bool pvp, int next = 0)
    {
        if (ChipMgr.Instance.GetById(chip) is { } row)
            ChipAttrMgr.Instance.AddChipAttrWithDelta(sum, Set(row, pvp), next == 0 || next == chip ? 0 : Set(ChipMgr.Instance.GetById(next)!, pvp));
    }

    public static Dictionary<string, ChipAttrListData> Of(int chip, bool pvp, int next = 0)
    {
        var sum = new Dictionary<string, ChipAttrListData>();
        Add(sum, chip, pvp, next);
        return sum;
    }

    /// <summary>The values of several chips, added up.</summary>
    public static Dictionary<string, ChipAttrListData> Sum(IEnumerable<int> chips, bool pvp)
    {
        var sum = new Dictionary<string, ChipAttrListData>();
        foreach (int chip in chips)
            Add(sum, chip, pvp);
        return sum;
    }

    /// <summary>Fills a list with one row for each value, in the order in which they were added.</summary>
    public static void Show(this UiList list, Dictionary<string, ChipAttrListData> values)
    {
        ChipAttrListData[] rows = [.. values.Values];
        bool compares = Array.Exists(rows, static row => row.addNum != 0f);
        list.ItemRenderer = (index, row) => ((Basics.ChipAttrItem)row).SetData(rows[index], compares);
        list.ItemCount = rows.Length;
    }

    static int Set(Configs.ChipData chip, bool pvp) => pvp ? chip.pvpAttrId : chip.pveAttrId;
}
