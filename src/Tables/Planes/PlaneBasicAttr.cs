namespace Saltwing.Tables;

partial class Configs
{
    public class PlaneBasicAttr : RowList<AttributeRow>;
}

/// <summary>The base values that every plane shares.</summary>
public class PlayerPlaneBaseAttributeMgr : ConfigDataMgr<PlayerPlaneBaseAttributeMgr, Configs.PlaneBasicAttr>
{
    public float GetBaseAttr(string key) => tableData.First?.GetValue(key) ?? 0;

    protected override void LoadTableData()
    {
        base.LoadTableData();
        if (tableData.First is null)
            throw new InvalidDataException("it has no row");
    }
}
