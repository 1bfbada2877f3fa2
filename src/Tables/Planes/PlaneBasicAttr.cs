/*
 * Supplies the base attributes that all planes share from the first row of its table, and makes
 * loading fail when there is no row.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class PlaneBasicAttr : RowList<AttributeRow>;
}

/// <summary>Base attributes of all planes.</summary>
public class PlayerPlaneBaseAttributeMgr : ConfigDataMgr<PlayerPlaneBaseAttributeMgr, Configs.PlaneBasicAttr>
{
    public float GetBaseAttr(string key) => tableData.First?.GetValue(key) ?? 0;

    protected override void LoadTableData()
    {
        // The rows must be read before the check below, which looks at the first of them.
        base.LoadTableData();
        if (tableData.First is null)
            throw new InvalidDataException("it has no row");
    }
}
