namespace Saltwing.Tables;

partial class Configs
{
    public class MapStroyCombat : RowMap<MapStroyCombatData>;

    /// <summary>A group of units of the same kind in a wave.</summary>
    public class MapStroyCombatData
    {
        /// <summary>mission × 1000 + 10 × wave + number</summary>
        [Key("id")] public int combatId;
        /// <summary>name shown on the marker, if the unit has its own</summary>
        [Shown] public string name = "";
        /// <summary>id in the table of its kind</summary>
        public int unitConfigId;
        /// <summary>a <see cref="UnitSpecificType"/></summary>
        public int unitSpecificType;
        [Positive] public int unitCount;
        /// <summary>a <see cref="Camps"/></summary>
        [Limits(0, 2)] public int camp;
        public int mainTarget;
        public int attackFlag;
        /// <summary>1 = present from the start, but inactive until its wave</summary>
        public int preSpawn;
        /// <summary>0 world coordinates, 1 chosen by the mission, 2 random within the given range</summary>
        [Limits(0, 2)] public int placementMode;
        /// <summary>one entry per unit</summary>
        public float[] posX = [], posY = [], posZ = [];
        public float[] rotX = [], rotY = [], rotZ = [];
        public int spare1;
    }
}

public class MapStroyCombatMgr : ConfigDataMgr<MapStroyCombatMgr, Configs.MapStroyCombat>
{
    public Configs.MapStroyCombatData GetById(int combatId) => tableData.Get(combatId);

    /// <summary>All unit groups of a mission, whose number is the first part of their ids.</summary>
    public IEnumerable<Configs.MapStroyCombatData> OfMission(int mission) => tableData.mDataMap.Values.Where(row => row.combatId / 1000 == mission);
}
