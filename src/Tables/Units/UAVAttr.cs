/*
 * Keeps the hit points, speed, ranges and height of UAVs in a table, from which UAVAttrMgr fetches
 * a row by grade.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class UAVAttr : RowMap<UAVAttrData>;

    public class UAVAttrData
    {
        public int id;
        [Positive] public int unitHp;
        [Positive] public float uavSpeed;
        public float sideRange;
        public float aheadRange;
        public float uavHeight;
    }
}

public class UAVAttrMgr : ConfigDataMgr<UAVAttrMgr, Configs.UAVAttr>
{
    public Configs.UAVAttrData GetById(int grade) => tableData.Get(grade);
}
