namespace Saltwing.Tables;

partial class Configs
{
    public class MapStroy : RowMap<MapStroyData>;

    /// <summary>One wave of a mission.</summary>
    public class MapStroyData
    {
        /// <summary>10000 + 100 × mission + wave number</summary>
        [Key("id")] public int waveId;
        [Limits(1, Rows.LastMission)] public int missionId;
        [Positive] public int waveGroup = 1;
        /// <summary>1 = needed to finish the group</summary>
        public int requiredTask;
        [RowOf(typeof(MapStroy), OrNone = true)] public int nextWaveId;
        /// <summary>title of the banner; without one, no banner is shown</summary>
        [Shown] public string bannerTitle = "";
        [Shown] public string objectiveText = "";
        [RowOf(typeof(FightStroy), OrNone = true)] public int spawnStoryId;
        [RowOf(typeof(FightStroy), OrNone = true)] public int beginStoryId;
        [RowOf(typeof(FightStroy), OrNone = true)] public int endStoryId;
        /// <summary>conversations during the fight, spread evenly over its progress</summary>
        [RowOf(typeof(FightStroy))] public int[] progressStoryIds = [];
        /// <summary>conversations after a longer radio silence; each is played once per session</summary>
        [RowOf(typeof(FightStroy))] public int[] quietStoryIds = [];
        /// <summary>0 without a time limit, 1 with its own, 2 continues that of the previous wave</summary>
        [Limits(0, 2)] public int waveKind;
        /// <summary>seconds</summary>
        public float timeLimit;
        /// <summary>units that must be destroyed</summary>
        [RowOf(typeof(MapStroyCombat))] public int[]? countedCombatIds;
        /// <summary>kinds of units that must be destroyed, each a <see cref="UnitSpecificType"/></summary>
        public int[]? countedKinds;
        [RowOf(typeof(MapStroyCombat))] public int[] spawnCombatIds = [];
        public int killTarget;
        public int shownMax;
        [RowOf(typeof(BuffData))] public int[] buffList = [];
        public int[] buffProList = [];
        public int buffAll;
        public int buffX2;
        [RowOf(typeof(PassiveStroy))] public int[] passiveStoryIds = [];

        /// <summary>Whether the destruction of a unit counts for this wave. Without a list of units or kinds, all units of the wave count. Units left
        /// from earlier waves must not end this one, and friendly units never count.</summary>
        public bool Counts(UnitSpecificType kind, Camps camp, int combatId) => camp != Camps.Blue && countedKinds?.Contains((int)kind) != false
            && (countedCombatIds ?? (countedKinds is null ? spawnCombatIds : null))?.Contains(combatId) != false;
    }
}

/// <summary>Waves of a mission by group, with the kills of one battle.</summary>
public class WaveData
{
    public Dictionary<int, List<MapWaveData>> waveData = [];
}

public class MapStroyMgr : ConfigDataMgr<MapStroyMgr, Configs.MapStroy>
{
    readonly Dictionary<int, Dictionary<int, Configs.MapStroyData>> wavesByMission = [];

    /// <summary>Waves of a mission by id. They are shared, so do not change them.</summary>
    public Dictionary<int, Configs.MapStroyData> GetMissionWaves(int missionIndex) => wavesByMission[missionIndex];

    /// <summary>Not called by the game.</summary>
    public Dictionary<int, List<int>> GetWaveIdsByGroup(int missionIndex) => GetMissionWaves(missionIndex).Values.GroupBy(row => row.waveGroup)
        .ToDictionary(group => group.Key, group => group.Select(row => row.waveId).ToList());

    /// <summary>Creates new wave groups, in which a battle can store its kills.</summary>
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
