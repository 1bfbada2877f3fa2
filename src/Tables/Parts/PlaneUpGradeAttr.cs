namespace Saltwing.Tables;

partial class Configs
{
    public class PlaneUpGradeAttr : RowMap<Tables.PlaneUpGradeAttr>;
}

/// <summary>Attributes of a part at one level.</summary>
public class PlaneUpGradeAttr : AttributeRow
{
    public string id = "";

    // Nothing in the game calls these two.
    public string GetUpgradeAttrId() => id;

    public IReadOnlyDictionary<string, float> GetUpgradeAttrMap() => Values;
}

public class PlaneUpGradeAttrMgr : ConfigDataMgr<PlaneUpGradeAttrMgr, Configs.PlaneUpGradeAttr>
{
    public PlaneUpGradeAttr? GetAttrSet(string id)
    {
        PlaneUpGradeAttr? found = tableData.Find(id);
        if (found is null)
            Set.LogError($"table PlaneUpGradeAttr has no row {id}");
        return found;
    }
}
