using System.Numerics;

namespace Saltwing.Tables;

partial class Configs
{
    public class AIMoveState : RowList<AIMoveStateData>;

    /// <summary>A manoeuvre of AI planes, with the conditions for choosing it and its direction.</summary>
    public class AIMoveStateData
    {
        public SPlaneAIMT moveType;
        /// <summary>the same manoeuvre to the other side</summary>
        public SPlaneAIMT mirrorType;
        public bool canMirror;
        /// <summary>range of distances to the target, and of the plane's own altitude, in which the manoeuvre is used</summary>
        public float minDis = float.MinValue;
        public float maxDis = float.MaxValue;
        public float minHeight = float.MinValue;
        public float maxHeight = float.MaxValue;
        /// <summary>sectors around the target, 1 to 8; empty or 0 = all</summary>
        public int[]? sectors;
        /// <summary>1 = direction relative to the bearing of the target, otherwise to the target's own heading</summary>
        public int yawFromTarget;
        public int useRearOffset;
        /// <summary>pitch and yaw added to the direction</summary>
        public Vector3 frontOffset;
        public Vector3 rearOffset;
        public float stateScale = 1;
        public float agileTurnScale = 1;
        /// <summary>durations in seconds; one is chosen at random</summary>
        public float[] holdTimes = [];
        public int scaleLevelMode;
        public int scaleByLevel;
        public int mirrorSide;
        /// <summary>weight of the manoeuvre at move level 1, 2, …</summary>
        public float[] levelWeights = [];
    }
}

public class AIMoveStateMgr : ConfigDataMgr<AIMoveStateMgr, Configs.AIMoveState>
{
    Dictionary<SPlaneAIMT, Configs.AIMoveStateData> rowsByType = [];

    public Configs.AIMoveStateData? GetRow(SPlaneAIMT type) => rowsByType.GetValueOrDefault(type);

    public Configs.AIMoveStateData? PickExcept(List<SPlaneAIMT>? excluded, int level, float distSq, int sector, float height) =>
        PickMoveState(null, excluded, level, distSq, sector, height);

    /// <summary>Chooses a suitable manoeuvre at random, according to the weights for the level.</summary>
    /// <param name="allowed">manoeuvres to choose from; null for all</param>
    public Configs.AIMoveStateData? PickMoveState(List<SPlaneAIMT>? allowed, List<SPlaneAIMT>? excluded, int level, float distSq, int sector, float height)
    {
        float total = 0f;
        Configs.AIMoveStateData? picked = null;
        foreach (Configs.AIMoveStateData row in tableData.mDataList)
        {
            if (allowed?.Contains(row.moveType) == false || excluded?.Contains(row.moveType) == true
                || height < row.minHeight || height > row.maxHeight || !InDistance(row, distSq) || !InSector(row, sector))
                continue;
            // replacing the choice with this probability gives a fair result in a single pass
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

    // The following four members are not used by the game.

    /// <summary>All manoeuvres with a row, in the order of the table.</summary>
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
