/*
 * Supplies settings for computer pilots from the first row of a table without ids; further rows
 * have no effect. The getters share one property that chooses between this row and built-in
 * values.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class AIComArgs : RowList<AIComArgsData>;

    public class AIComArgsData
    {
        /// <summary>least move level at which expert pilots keep their heading in the moves nls and nrs</summary>
        public int nsMinLevel = 16;
        /// <summary>
        /// Applies when the column is missing from the row as well as when the table is empty.
        /// </summary>
        [Positive] public int circleRadius = 400;
        /// <summary>seconds</summary>
        public float autoHeightTime = 6;
        public float customRangeTime = 6;
        [Positive] public float aiMaxHeight = 3000;
        [Positive] public float aiHorizLimit = 6000;
        public float spare1, spare2;
    }
}

public class AIComAgrsMgr : ConfigDataMgr<AIComAgrsMgr, Configs.AIComArgs>
{
    /// <summary>
    /// Carries the field initialisers, such as a circle radius of 400, and is shared, so it must
    /// not be modified.
    /// </summary>
    static readonly Configs.AIComArgsData usual = new();

    Configs.AIComArgsData Row => tableData.First ?? usual;

    public int GetNsMinLevel() => Row.nsMinLevel;

    public int GetCircleRadius() => Row.circleRadius;

    public float GetAutoHeightTime() => Row.autoHeightTime;

    public float GetCustomRangeTime() => Row.customRangeTime;

    public float GetAiMaxHeight() => Row.aiMaxHeight;

    public float GetAiHorizLimit() => Row.aiHorizLimit;
}
