using System.Numerics;

namespace Saltwing.Tables;

partial class Configs
{
    public class AIMoveState : RowList<AIMoveStateData>;

    /// <summary>One move of enemy planes: when it may be picked, and where it heads.</summary>
    public class AIMoveStateData
    {
        public SPlaneAIMT moveType;
        /// <summary>the same move to the other side</summary>
        public SPlaneAIMT mirrorType;
        public bool canMirror;
        /// <summary>distance to the target and own height in which the move is flown</summary>
        public float minDis = float.MinValue;
        public float maxDis = float.MaxValue;
        public float minHeight = float.MinValue;
        public float maxHeight = float.MaxValue;
        /// <summary>1 to 8 around the target; none or a 0 = anywhere</summary>
        public int[]? sectors;
        /// <summary>1 = heading from the bearing to the target, else from the target's own heading</summary>
        public int yawFromTarget;
        public int useRearOffset;
        /// <summary>pitch and yaw that are added to the heading</summary>
        public Vector3 frontOffset;
        public Vector3 rearOffset;
        public float stateScale = 1;
        public float agileTurnScale = 1;
        /// <summary>seconds, one of them at random</summary>
        public float[] holdTimes = [];
        public int scaleLevelMode;
        public int scaleByLevel;
        public int mirrorSide;
        /// <summary>how often the move is picked at move level 1, 2, …</summary>
        public float[] levelWeights = [];
    }
}

public class AIMoveStateMgr : ConfigDataMgr<AIMoveStateMgr, Configs.AIMoveState>
{
    Dictionary<SPlaneAIMT, Configs.AIMoveStateData> rowsByType = [];

    public Configs.AIMoveStateData? GetRow(SPlaneAIMT type) => rowsByType.GetValueOrDefault(type);

    public Configs.AIMoveStateData? PickExcept(List<SPlaneAIMT>? excluded, int level, float distSq, int sector, float height) =>
        PickMoveState(null, excluded, level, distSq, sector, height);

    /// <summary>Draws one of the moves that fit, each as often as its weight at the level says.</summary>
    /// <param name="allowed">none: all of them</param>
    public Configs.AIMoveStateData? PickMoveState(List<SPlaneAIMT>? allowed, List<SPlaneAIMT>? excluded, int level, float distSq, int sector, float height)
    {
        float total = 0f;
        Configs.AIMoveStateData? picked = null;
        foreach (Configs.AIMoveStateData row in tableData.mDataList)
        {
            if (allowed?.Contains(row.moveType) == false || excluded?.Contains(row.moveType) == true
                || height < row.minHeight || height > row.maxHeight || !InDistance(row, distSq) || !InSector(row, sector))
                continue;
            // keeping the newcomer with its share of the sum so far draws fairly in one pass
            float weight = GetWeightAt(row.levelWeights, level);
            total += weight;
            if (weight > 0 && Set.Random.NextSingle() * total < weight)
                picked = row;
        }
        if (picked is not null)
            return picked;
        Set.LogError($"no move of level {level} fits at distance {MathF.Sqrt(distSq)}, sector {sector}, height {height}");
        return GetRow(SPlaneAIMT.fri);
    }

    public static float GetWeightAt(float[] weights, int level) =>
        level < 1 || level > weights.Length ? 0 : weights[level - 1];

    public static bool InDistance(Configs.AIMoveStateData row, float distSq) =>
        Square(row.minDis, float.MinValue) <= distSq && distSq <= Square(row.maxDis, float.MaxValue);

    public static bool InSector(Configs.AIMoveStateData row, int sector) =>
        sector == 0 || row.sectors is null || row.sectors.Contains(sector) || row.sectors.Contains(0);

    // Nothing in the game calls these four.

    /// <summary>All moves that have a row, in the order of the table.</summary>
    public IEnumerable<SPlaneAIMT> allMoveTypes => tableData.mDataList.Select(static row => row.moveType);

    public Configs.AIMoveStateData? PickAny(int level, float distSq, int sector, float height) =>
        PickMoveState(null, null, level, distSq, sector, height);

    public float GetWeight(SPlaneAIMT type, int level) => GetWeightAt(GetWeights(type), level);

    public float[] GetWeights(SPlaneAIMT type) => GetRow(type)?.levelWeights ?? [];

    protected override void LoadTableData()
    {
        base.LoadTableData();
        rowsByType = tableData.mDataList.ToDictionary(row => row.moveType);
    }

    static float Square(float bound, float unbound) => float.IsInfinity(bound * bound) ? unbound : bound * bound;
}
