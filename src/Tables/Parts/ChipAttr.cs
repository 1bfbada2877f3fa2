using System.Globalization;

namespace Saltwing.Tables;

partial class Configs
{
    public class ChipAttr : RowMap<Tables.ChipAttr>;
}

/// <summary>Attributes of a chip at one level.</summary>
public class ChipAttr : AttributeRow
{
    public string id = "default";

    // Nothing in the game calls these two.
    public string GetChipAttrId() => id;

    public IReadOnlyDictionary<string, float> GetChipAttrMap() => Values;

    public float GetChipAttr(string name) => GetValue(name);
}

/// <summary>An attribute on the chip screens: its current sum, and the increase at the next levels.</summary>
public class ChipAttrListData
{
    public string type = "";
    public float attr;
    public float addNum;
}

public class ChipAttrMgr : ConfigDataMgr<ChipAttrMgr, Configs.ChipAttr>
{
    /// <summary>Attributes by id. If there are none, an error is logged and the row "default" is returned.</summary>
    public ChipAttr GetChipAttr(string id) => tableData.FindOrDefault(id, Set);

    public void AddChipAttr(Dictionary<string, float> totals, int id)
    {
        foreach (var (name, value) in GetSet(id).Values)
            totals[name] = totals.GetValueOrDefault(name) + value;
    }

    /// <param name="nextId">id of the attributes at the next level, 0 = none</param>
    public void AddChipAttrWithDelta(Dictionary<string, ChipAttrListData> totals, int id, int nextId)
    {
        ChipAttr current = GetSet(id);
        foreach (var (name, value) in current.Values)
            Record(totals, name).attr += value;
        if (nextId == 0)
            return;
        foreach (var (name, value) in GetSet(nextId).Values)
            Record(totals, name).addNum += value - current.GetValue(name);
    }

    ChipAttr GetSet(int id) => GetChipAttr(id.ToString(CultureInfo.InvariantCulture));

    static ChipAttrListData Record(Dictionary<string, ChipAttrListData> totals, string name)
    {
        if (!totals.TryGetValue(name, out ChipAttrListData? record))
            totals[name] = record = new() { type = name };
        return record;
    }
}
