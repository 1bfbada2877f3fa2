/*
 * Declares a table whose rows add a text id to the columns of AttributeRow.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class PlaneSpecAttr : RowMap<PlaneSpecAttrData>;

    public class PlaneSpecAttrData : AttributeRow
    {
        public string id = "";
    }
}
