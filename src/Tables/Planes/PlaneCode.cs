namespace Saltwing.Tables;

partial class Configs
{
    public class PlaneCode : RowMap<PlaneCodeData>;

    public class PlaneCodeData
    {
        public string id = "";
        /// <summary>name of the battle and hangar model</summary>
        public string model = "";
        [Shown] public string name = "";
        /// <summary>a <see cref="PlaneType"/></summary>
        [Limits(1, 2)] public int planeType;
        /// <summary>missiles hang visibly on the model</summary>
        public bool showMissile;
        public string icon = "";
        [Shown] public string desc = "";
        [Limits(1, 1)] public int type = 1;
        public int position;
        /// <summary>the arms when the plane is flown by the AI</summary>
        [RowOf(typeof(MissileAttr), OrNone = true)] public string missileId = "";
        [RowOf(typeof(CannonAttr), OrNone = true)] public string cannonId = "";
        [RowOf(typeof(PlaneSkin))] public int defaultSkinId;
        [RowOf(typeof(ChipPlan), OrNone = true)] public string chipPlanId = "";
        /// <summary>where the plane stands in the hangar: x, y, z</summary>
        public float[] hangarOffset = [];
        public float hangarTilt;
        public float hangarDepth;
        [Positive] public float hangarScale = 1;
        /// <summary>1 = listed for the player</summary>
        [Limits(0, 1)] public int showInHangar;
        /// <summary>picks the experience column of planeLv</summary>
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

    /// <summary>An owned plane is called after the skin that it wears.</summary>
    public string GetDisplayName(int planeId) =>
        PlaneSkinMgr.Instance.tableData.Find(Set.Player.PlaneSkin(planeId))?.name ?? tableData.Get(planeId).name;
}
