namespace Saltwing.Tables;

partial class Configs
{
    public class AAGunAttr : RowMap<AAGunAttrData>;

    public class AAGunAttrData
    {
        public int id;
        [Positive] public int hp;
        public float damage;
        /// <summary>duration of a burst in seconds; the pauses have a random length between the two limits</summary>
        public float burstTime;
        /// <summary>rounds per second</summary>
        [Positive] public float fireRate;
        public float fireRange;
        [Positive] public float speed;
        public float size;
        public float pauseMin;
        public float pauseMax;
    }
}

public class AAGunAttrMgr : ConfigDataMgr<AAGunAttrMgr, Configs.AAGunAttr>
{
    public Configs.AAGunAttrData GetGunAttr(int id) => tableData.Get(id);
}
