namespace Saltwing.Tables;

partial class Configs
{
    public class MapStroyCombat : RowMap<MapStroyCombatData>;

    /// <summary>A group of like units that a wave brings.</summary>
    public class MapStroyCombatData
    {
        /// <summary>mission × 1000 + 10 × wave + number</summary>
        [Key("id")] public int combatId;
        /// <summary>its name, where it has one of its own: the marker shows it</summary>
        [Shown] public string name = "";
        /// <summary>row in the table of its kind</summary>
        public int unitConfigId;
        /// <summary>a <see cref="UnitSpecificType"/></summary>
        public int unitSpecificType;
        [Positive] public int unitCount;
        /// <summary>a <see cref="Camps"/></summary>
        [Limits(0, 2)] public int camp;
        public int mainTarget;
        public int attackFlag;
        /// <summary>1 = there from the start, asleep until its wave</summary>
        public int preSpawn;
        /// <summary>0 world, 1 as the mission says, 2 random within the given reach</summary>
        [Limits(0, 2)] public int placementMode;
        /// <summary>one entry a unit</summary>
        public float[] posX = [], posY = [], posZ = [];
        public float[] rotX = [], rotY = [], rotZ = [];
        public int spare1;
    }
}

public class MapStroyCombatMgr : ConfigDataMgr<MapStroyCombatMgr, Configs.MapStroyCombat>
{
    public Configs.MapStroyCombatData GetById(int combatId) => tableData.Get(combatId);

    /// <summary>Everything that a mission puts into the battle: its number stands before theirs.</summary>
    public IEnumerable<Configs.MapStroyCombatData> OfMission(int mission) => tableData.mDataMap.Values.Where(row => row.combatId / 1000 == mission);
}
