/*
 * Holds the values of missile launchers and picks the pause between their shots. An unknown id
 * throws an exception instead of returning null, so callers get a row without checking.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class AAMissileAttr : RowMap<AAMissileAttrData>;

    /// <summary>Missile sites and missile vehicles.</summary>
    public class AAMissileAttrData
    {
        public int id;
        [Positive] public int hp;
        public float damage;
        [Positive] public float lockSpeed;
        public float range;
        public float turnRate;
        public float speed;
        public float acceleration;
        public float limitAngle;
        /// <summary>seconds between two missiles; one entry is chosen at random</summary>
        public float[] fireIntervals = [];
        public float size;
        public float spare;
    }
}

public class AAMissileAttrMgr : ConfigDataMgr<AAMissileAttrMgr, Configs.AAMissileAttr>
{
    public Configs.AAMissileAttrData GetMissileAttr(int id) => tableData.Get(id);

    /// <summary>
    /// Draws from the table set's generator, so a set created with a seeded one gives repeatable
    /// intervals.
    /// </summary>
    public float RandomFireInterval(Configs.AAMissileAttrData row) => OneOf(row.fireIntervals, Set.Random);

    /// <summary>
    /// An empty list gives 2 seconds. Next excludes its upper bound, so three entries give index 0,
    /// 1 or 2.
    /// </summary>
    internal static float OneOf(float[] intervals, Random random) =>
        intervals.Length == 0 ? 2 : intervals[random.Next(intervals.Length)];
}
