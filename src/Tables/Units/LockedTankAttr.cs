/*
 * Keeps the attributes of tanks, from hit points to firing and pauses, in a table, from which
 * LockedTankMgr fetches a row by its integer id.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class LockedTankAttr : RowMap<LockedTankAttrData>;

    public class LockedTankAttrData
    {
        public int id;
        [Positive] public int hp;
        public float damage;
        public float burstTime;
        /// <summary>
        /// Marked positive like hp and speed, whereas damage, ranges and pauses carry no limits.
        /// </summary>
        [Positive] public float fireRate;
        public float fireRange;
        public float shellDistance;
        [Positive] public float speed;
        public float size;
        public float pauseMin;
        public float pauseMax;
        public float spare;
    }
}

public class LockedTankMgr : ConfigDataMgr<LockedTankMgr, Configs.LockedTankAttr>
{
    public Configs.LockedTankAttrData GetLockedTankAttr(int id) => tableData.Get(id);
}
