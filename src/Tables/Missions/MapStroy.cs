namespace Saltwing.Tables;

partial class Configs
{
    public class MapStroy : RowMap<MapStroyData>;

    /// <summary>One wave of a mission.</summary>
    public class MapStroyData
    {
        /// <summary>10000 + 100 × mission + number of the wave</summary>
        [Key("id")] public int waveId;
        [Limits(1, 20)] public int missionId;
        [Positive] public int waveGroup = 1;
        /// <summary>1 = needed to finish the group</summary>
        public int requiredTask;
        [RowOf(typeof(MapStroy), OrNone = true)] public int nextWaveId;
        /// <summary>no banner without a title</summary>
        [Shown] public string bannerTitle = "";
        [Shown] public string objectiveText = "";
        [RowOf(typeof(FightStroy), OrNone = true)] public int spawnStoryId;
        [RowOf(typeof(FightStroy), OrNone = true)] public int beginStoryId;
        [RowOf(typeof(FightStroy), OrNone = true)] public int endStoryId;
        /// <summary>talks during the fight, spread evenly over its progress</summary>
        [RowOf(typeof(FightStroy))] public int[] progressStoryIds = [];
        /// <summary>talks for when the radio was silent for a while; each fits any moment of the wave, or names whom it is about, and is said once an evening</summary>
        [RowOf(typeof(FightStroy))] public int[] quietStoryIds = [];
        /// <summary>0 untimed, 1 timed, 2 goes on with the time of the wave before</summary>
        [Limits(0, 2)] public int waveKind;
        /// <summary>seconds</summary>
        public float timeLimit;
        /// <summary>whose deaths count</summary>
        [RowOf(typeof(MapStroyCombat))] public int[]? countedCombatIds;
        /// <summary>kinds of units whose deaths count, each a <see cref="UnitSpecificType"/></summary>
        public int[]? countedKinds;
        [RowOf(typeof(MapStroyCombat))] public int[] spawnCombatIds = [];
        public int killTarget;
        public int shownMax;
        [RowOf(typeof(BuffData))] public int[] buffList = [];
        public int[] buffProList = [];
        public int buffAll;
        public int buffX2;
        [RowOf(typeof(PassiveStroy))] public int[] passiveStoryIds = [];

        /// <summary>Whether the loss of such a unit counts: of what is named, else of what the wave brings. Units left over from earlier waves
        /// must not end this one, and friends never count.</summary>
        public bool Counts(UnitSpecificType kind, Camps camp, int combatId) => camp != Camps.Blue && countedKinds?.Contains((int)kind) != false
            && (countedCombatIds ?? (countedKinds is null ? spawnCombatIds : null))?.Contains(combatId) != false;
    }
}

/// <summary>The waves of a mission by group, with the kills of one battle.</summary>
public class WaveData
{
    public Dictionary<int, List<MapWaveData>> waveData = [];
}

public class MapStroyMgr : ConfigDataMgr<MapStroyMgr, Configs.MapStroy>
{
    readonly Dictionary<int, Dictionary<int, Configs.MapStroyData>> wavesByMission = [];

    /// <summary>The waves of a mission by id; shared, so never changed.</summary>
    public Dictionary<int, Configs.MapStroyData> GetMissionWaves(int missionIndex) => wavesByMission[missionIndex];

    /// <summary>Nothing in the game calls it.</summary>
    public Dictionary<int, List<int>> GetWaveIdsByGroup(int missionIndex) => GetMissionWaves(missionIndex).Values.GroupBy(row => row.waveGroup)
        .ToDictionary(group => group.Key, group => group.Select(row => row.waveId).ToList());

    /// <summary>Fresh records, so that a battle can count in them.</summary>
    public WaveData BuildWaveGroups(int missionIndex) => new()
    {
        waveData = GetMissionWaves(missionIndex).Values.GroupBy(row => row.waveGroup)
            .ToDictionary(group => group.Key, group => group.Select(row => new MapWaveData { data = row }).ToList()),
    };

    protected override void LoadTableData()
    {
        base.LoadTableData();
        wavesByMission.Clear();
        foreach (Configs.MapStroyData row in tableData.mDataMap.Values)
        {
            if (!wavesByMission.TryGetValue(row.missionId, out Dictionary<int, Configs.MapStroyData>? waves))
                wavesByMission[row.missionId] = waves = [];
            waves[row.waveId] = row;
        }
    }
}
