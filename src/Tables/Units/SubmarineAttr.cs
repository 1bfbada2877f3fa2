/*
 * Keeps the attributes of submarines and their weapon by integer id, and draws a random firing
 * interval from a row already fetched.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class SubmarineAttr : RowMap<SubmarineAttrData>;

    public class SubmarineAttrData
    {
        /// <summary>
        /// Also refers to WeaknessAttr, so a new submarine needs a weak point row with the same id.
        /// </summary>
        [RowOf(typeof(WeaknessAttr))] public int id;
        [Positive] public int hp;
        public float damage;
        [Positive] public float lockSpeed;
        public float range;
        public float turnRate;
        public float speed;
        public float acceleration;
        public float limitAngle;
        public float[] fireIntervals = [];
        public float size;
        [Positive] public float cruiseSpeed;
    }
}

public class SubmarineAttrMgr : ConfigDataMgr<SubmarineAttrMgr, Configs.SubmarineAttr>
{
    public Configs.SubmarineAttrData GetSubmarineAttr(int id) => tableData.Get(id);

    public float RandomFireInterval(Configs.SubmarineAttrData row) => AAMissileAttrMgr.OneOf(row.fireIntervals, Set.Random);
}
