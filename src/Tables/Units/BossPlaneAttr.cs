using System.Numerics;

namespace Saltwing.Tables;

partial class Configs
{
    public class BossPlaneAttr : RowMap<BossPlaneAttrData>;

    public class BossPlaneAttrData
    {
        public int id;
        [RowOf(typeof(MissileAttr))] public string missileId = "";
        /// <summary>not used, nor are the other columns for a cannon: a boss has none</summary>
        [RowOf(typeof(CannonAttr), OrNone = true)] public string cannonId = "";
        [Positive] public float hp;
        [Positive] public float speed;
        /// <summary>size relative to the largest flying boat</summary>
        [Positive] public float size = 1f;
        public int missilesPerPort;
        public float missileDamage;
        public float cannonDamage;
        public float lockSpeed;
        public float lockRange;
        public float missileTurnSpeed;
        public float missileSpeed;
        public float missileAcc;
        public float missileLimitAngle;
        [Positive] public float missileRate;
        public float missileSize;
        public float cannonBurst;
        public float cannonRate;
        public float cannonRange;
        public float bulletSpeed;
        public float bulletSize;
        /// <summary>electromagnetic pulse that blinds the player: radius, interval and duration in seconds</summary>
        public float empRadius;
        public float empInterval;
        public float empTime;
        /// <summary>share of its HP that a unit inside the shield loses per second</summary>
        public float shieldDamage;
        public float shieldScale;
        /// <summary>weak points by wave: "wave:id,id|wave:id"</summary>
        public string stageList = "";
        /// <summary>"x,y,z|x,y,z"</summary>
        public string pathPoints = "";
    }
}

public class BossPlaneAttrMgr : ConfigDataMgr<BossPlaneAttrMgr, Configs.BossPlaneAttr>
{
    public Configs.BossPlaneAttrData? GetById(int grade) => tableData.Find(grade);

    /// <summary>Points of the boss's path.</summary>
    public Vector3[]? GetWeakPoints(int grade) =>
        GetById(grade) is { } row ? [.. row.pathPoints.Split('|').Select(Cells.ParseVector3)] : null;
}
