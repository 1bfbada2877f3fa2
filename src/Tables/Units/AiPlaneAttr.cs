/*
 * Holds the models, weapons and combat attributes of AI planes, one row per grade. A caller
 * fetches the row with GetById, which logs a missing grade and returns null, and can then pass it
 * to RandomPlaneCode or GetAttr. Those two work from the row they are given, not from the table,
 * so the null must be caught before they are called.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class AiPlaneAttr : RowMap<AiPlaneAttrData>;

    /// <summary>Models and attributes of the AI planes of one grade.</summary>
    public class AiPlaneAttrData
    {
        public int id;
        /// <summary>models, of which one is chosen at random</summary>
        [RowOf(typeof(PlaneCode))] public string[] planeCodes = [];
        /// <summary>
        /// Unlike the cannon of a boss, neither weapon reference here is marked OrNone, so a row
        /// has to name both a missile and a cannon.
        /// </summary>
        [RowOf(typeof(MissileAttr))] public string missileId = "";
        [RowOf(typeof(CannonAttr))] public string cannonId = "";
        /// <summary>degrees per second; cruising planes turn 10 slower</summary>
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
        /// <summary>missiles per second</summary>
        [Positive] public float missileRate;
        public float missileSize;
        /// <summary>duration of a burst in seconds</summary>
        public float cannonBurst;
        /// <summary>rounds per second</summary>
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

    /// <summary>Returns an attribute by its name in <see cref="PAttrType"/>. Not called by the game.</summary>
    public float GetAttr(Configs.AiPlaneAttrData row, string attribute)
    {
        // Names are compared as exact strings, so one with different capitals ends in the default
        // branch.
        switch (attribute)
        {
            case PAttrType.RotateSpeed: return row.turnSpeed;
            case PAttrType.Hp: return row.hp;
            case PAttrType.Speed: return row.speed;
            // The plain name Damage means the missile's damage; the cannon's has a name of its
            // own.
            case PAttrType.Damage: return row.missileDamage;
            case PAttrType.CannonDamage: return row.cannonDamage;
            case PAttrType.LockSpeed: return row.lockSpeed;
            case PAttrType.LockRange: return row.lockRange;
            case PAttrType.MissileTurnRate: return row.missileTurnSpeed;
            case PAttrType.MissileSpeed: return row.missileSpeed;
            case PAttrType.MissileAcc: return row.missileAcc;
            case PAttrType.MissileLimitAngle: return row.missileLimitAngle;
            case PAttrType.MissileFireRate: return row.missileRate;
            case PAttrType.MissileSize: return row.missileSize;
            // Length of a burst, not a rate: 0.5 seconds here at a cannonRate of 10 make about 5
            // rounds.
            case PAttrType.CannonDuration: return row.cannonBurst;
            case PAttrType.CannonFrequency: return row.cannonRate;
            case PAttrType.CannonRange: return row.cannonRange;
            case PAttrType.CannonBulletSpeed: return row.bulletSpeed;
            case PAttrType.CannonBulletSize: return row.bulletSize;
            default:
                // The 0 returned after this looks like a genuine attribute value, so the log entry
                // is the only sign of an unknown name.
                Set.LogError($"row {row.id} of AiPlaneAttr has no {attribute}");
                return 0;
        }
    }

    /// <summary>
    /// Next leaves out its upper bound, so three models give index 0, 1 or 2. An empty planeCodes
    /// gives index 0 and the access throws, so a row needs at least one model.
    /// </summary>
    public string RandomPlaneCode(Configs.AiPlaneAttrData row) => row.planeCodes[Set.Random.Next(row.planeCodes.Length)];
}
