/*
 * Keeps the manoeuvres of the table and finds them by id or by SAType, the latter through an array
 * that LoadTableData rebuilds after the base class has loaded the rows.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class ManeuverAction : RowMap<ManeuverActionData>;

    public class ManeuverActionData
    {
        public int id;
        [Shown] public string name = "";
        [Limits(5, 5)] public int type = 5;
        [Picture("icons", "move-")] public string icon = "";
        /// <summary>name of the preview picture</summary>
        [Picture("icons", "move-")] public string tipText = "";
        [Shown] public string desc = "";
        public SAType saType;
        /// <summary>energy needed for the manoeuvre</summary>
        public float energy;
    }
}

public class ManeuverActionMgr : ConfigDataMgr<ManeuverActionMgr, Configs.ManeuverAction>
{
    /// <summary>
    /// Indexed by the enum's numeric value but sized by its number of members, so SAType must run
    /// from 0 without gaps.
    /// </summary>
    readonly Configs.ManeuverActionData?[] byType = new Configs.ManeuverActionData?[Enum.GetValues<SAType>().Length];

    public Configs.ManeuverActionData? GetById(int id) => tableData.Find(id);

    /// <summary>
    /// Null for a type that no row uses.
    /// </summary>
    public Configs.ManeuverActionData? GetByType(SAType type) => byType[(int)type];

    protected override void LoadTableData()
    {
        base.LoadTableData();
        // The array outlives a reload, so a type whose row is gone would otherwise keep the old
        // one.
        Array.Clear(byType);
        foreach (Configs.ManeuverActionData row in tableData.mDataMap.Values)
            byType[(int)row.saType] = row;
    }
}
