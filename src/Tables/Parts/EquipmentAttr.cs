namespace Saltwing.Tables;

partial class Configs
{
    public class EquipmentAttr : RowMap<Tables.EquipmentAttr>;
}

/// <summary>Percentages added by a refit item.</summary>
public class EquipmentAttr : AttributeRow
{
    [RowOf(typeof(Configs.Equipment))] public string id = "default";
}

public class EquipmentAttrMgr : ConfigDataMgr<EquipmentAttrMgr, Configs.EquipmentAttr>
{
    /// <summary>Percentages by id. If there are none, an error is logged and the row "default" is returned.</summary>
    public EquipmentAttr GetEquipAttr(string id) => tableData.FindOrDefault(id, Set);
}
