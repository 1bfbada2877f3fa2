namespace Saltwing.Tables;

partial class Configs
{
    public class PlaneCode : RowMap<PlaneCodeData>;

    public class PlaneCodeData
    {
        public string id = "";
        /// <summary>name of the 3D model in battles and in the hangar</summary>
        public string model = "";
        [Shown] public string name = "";
        /// <summary>a <see cref="PlaneType"/></summary>
        [Limits(1, 2)] public int planeType;
        /// <summary>true when missiles are visible on the model</summary>
        public bool showMissile;
        public string icon = "";
        [Shown] public string desc = "";
        [Limits(1, 1)] public int type = 1;
        public int position;
        /// <summary>weapons under an AI pilot; not used, because the weapons are in AiPlaneAttr</summary>
        [RowOf(typeof(MissileAttr), OrNone = true)] public string missileId = "";
        [RowOf(typeof(CannonAttr), OrNone = true)] public string cannonId = "";
        [RowOf(typeof(PlaneSkin))] public int defaultSkinId;
        [RowOf(typeof(ChipPlan), OrNone = true)] public string chipPlanId = "";
        /// <summary>position in the hangar: x, y, z</summary>
        public float[] hangarOffset = [];
        public float hangarTilt;
        public float hangarDepth;
        [Positive] public float hangarScale = 1;
        /// <summary>1 = shown to the player</summary>
        [Limits(0, 1)] public int showInHangar;
        /// <summary>selects the experience column in planeLv</summary>
        [Limits(1, 10)] public int planeClass = 1;
        public string spare1 = "", spare2 = "", spare5 = "";
        public int spare3, spare4;
        public int[] spare6 = [], spare7 = [];
    }
}

public class PlaneConfigureMgr : ConfigDataMgr<PlaneConfigureMgr, Configs.PlaneCode>
{
    public Configs.PlaneCodeData? GetPlaneCode(string planeId) => tableData.Find(planeId);

    public string GetPlaneName(string planeId) => tableData.Get(planeId).name;

    public string GetModelName(string planeId) => tableData.Get(planeId).model;

    public List<Configs.PlaneCodeData> GetAllPlanes() => [.. tableData.mDataMap.Values];

    /// <summary>Name of a plane. An owned plane has the name of its skin.</summary>
    public string GetDisplayName(int planeId) =>
        PlaneSkinMgr.Instance.tableData.Find(Set.Player.PlaneSkin(planeId))?.name ?? tableData.Get(planeId).name;
}
