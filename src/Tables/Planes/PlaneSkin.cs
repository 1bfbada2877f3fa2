namespace Saltwing.Tables;

partial class Configs
{
    public class PlaneSkin : RowMap<PlaneSkinData>;

    public class PlaneSkinData
    {
        public string id = "";
        [RowOf(typeof(PlaneCode))] public string planeId = "";
        [Shown] public string name = "";
        [Shown] public string desc = "";
        public string icon = "";
        [Limits(6, 6)] public int type = 6;
        public int spare1;
        public string spare2 = "", spare3 = "";
    }
}

public class PlaneSkinMgr : ConfigDataMgr<PlaneSkinMgr, Configs.PlaneSkin>
{
    public Configs.PlaneSkinData? GetSkin(string? skinId) => tableData.Find(skinId);

    /// <summary>Id of the plane that a skin belongs to, or null when the item is not a skin.</summary>
    public int? PlaneOf(int item) => int.TryParse(tableData.Find(item)?.planeId, out int plane) ? plane : null;

    /// <summary>Adds the skins of a plane to a list.</summary>
    public void GetSkinsOfPlane(string planeId, List<Configs.PlaneSkinData> list) =>
        list.AddRange(tableData.mDataMap.Values.Where(row => row.planeId == planeId));
}
