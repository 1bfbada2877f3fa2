/*
 * Keeps the hit points of radars in a table, from which RadarAttrMgr fetches a row by id.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class RadarAttr : RowMap<RadarAttrData>;

    public class RadarAttrData
    {
        public int id;
        [Positive] public int hp;
    }
}

public class RadarAttrMgr : ConfigDataMgr<RadarAttrMgr, Configs.RadarAttr>
{
    public Configs.RadarAttrData GetRadarAttr(int id) => tableData.Get(id);
}
