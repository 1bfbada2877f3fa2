/*
 * Gives the battle area of multiplayer maps as centre, half extents and height. Each row has the
 * id of a row in Map, so GetMapParam takes a map's id, as text, and may return null.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class PvpMapParam : RowMap<PvpMapParamData>;

    public class PvpMapParamData
    {
        [RowOf(typeof(Map))] public int id;
        [Key("areaCenter")] public float[] centre = [];
        [Key("areaHalfSize")] public float[] halfExtents = [];
        [Key("areaMaxHeight"), Positive] public float maxHeight;
        public string spare1 = "";
        public float[] spare2 = [];
        public float spare3, spare4;
    }
}

public class PvpMapParamMgr : ConfigDataMgr<PvpMapParamMgr, Configs.PvpMapParam>
{
    public Configs.PvpMapParamData? GetMapParam(string id) => tableData.Find(id);
}
