namespace Saltwing.Tables;

partial class Configs
{
    public class EquipmentAttr : RowMap<Tables.EquipmentAttr>;
}

/// <summary>The percentages that a refit item adds.</summary>
public class EquipmentAttr : AttributeRow
{
    [RowOf(typeof(Configs.Equipment))] public string id = "default";
}

public class EquipmentAttrMgr : ConfigDataMgr<EquipmentAttrMgr, Configs.EquipmentAttr>
{
    /// <summary>A missing set is the row "default", after a log line.</summary>
    public EquipmentAttr GetEquipAttr(string id) => tableData.FindOrDefault(id, Set);
}
