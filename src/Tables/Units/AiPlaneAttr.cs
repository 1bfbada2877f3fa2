namespace Saltwing.Tables;

partial class Configs
{
    public class AiPlaneAttr : RowMap<AiPlaneAttrData>;

    /// <summary>The planes of a grade and their values.</summary>
    public class AiPlaneAttrData
    {
        public int id;
        /// <summary>one of these models at random</summary>
        [RowOf(typeof(PlaneCode))] public string[] planeCodes = [];
        [RowOf(typeof(MissileAttr))] public string missileId = "";
        [RowOf(typeof(CannonAttr))] public string cannonId = "";
        /// <summary>degrees a second; cruising planes turn 10 slower</summary>
        [Limits(10.01)] public float turnSpeed;
        [Positive] public float hp;
        [Positive] public float speed;
        public float missileDamage;
        public float cannonDamage;
        [Positive] public float lockSpeed;
        public float lockRange;
        public float missileTurnSpeed;
        public float missileSpeed;
        public float missileAcc;
        public float missileLimitAngle;
        /// <summary>missiles a second</summary>
        [Positive] public float missileRate;
        public float missileSize;
        /// <summary>seconds of a burst</summary>
        public float cannonBurst;
        /// <summary>rounds a second</summary>
        [Positive] public float cannonRate;
        public float cannonRange;
        [Positive] public float bulletSpeed;
        public float bulletSize;
    }
}

public class AiPlaneAttrMgr : ConfigDataMgr<AiPlaneAttrMgr, Configs.AiPlaneAttr>
{
    public Configs.AiPlaneAttrData? GetById(int grade)
    {
        Configs.AiPlaneAttrData? row = tableData.Find(grade);
        if (row is null)
            Set.LogError($"table AiPlaneAttr has no row {grade}");
        return row;
    }

    public string RandomPlaneCode(Configs.AiPlaneAttrData row) => row.planeCodes[Set.Random.Next(row.planeCodes.Length)];
}
