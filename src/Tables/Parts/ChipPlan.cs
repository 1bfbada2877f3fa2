/*
 * Holds recommended chip sets, one row for each plan with a text column for each of seven plane
 * parts. A caller first fetches a row with GetById and then passes it to GetPartPlan, which picks
 * the column that matches a part number.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class ChipPlan : RowMap<ChipPlanData>;

    /// <summary>A recommended set of chips. Each column lists the chips of one part by slot.</summary>
    public class ChipPlanData
    {
        public int id;
        [Shown] public string name = "";
        [RowOf(typeof(Chip))] public string FireControlChips = "";
        [RowOf(typeof(Chip))] public string RadarChips = "";
        [RowOf(typeof(Chip))] public string FuselageChips = "";
        [RowOf(typeof(Chip))] public string WingChips = "";
        [RowOf(typeof(Chip))] public string EngineChips = "";
        [RowOf(typeof(Chip))] public string CoatingChips = "";
        [RowOf(typeof(Chip))] public string RadiatingChips = "";
    }
}

public class ChipPlanMgr : ConfigDataMgr<ChipPlanMgr, Configs.ChipPlan>
{
    /// <summary>
    /// Takes the id as text, the type of PlaneCodeData.chipPlanId, though the row's own id is an
    /// int.
    /// </summary>
    public Configs.ChipPlanData? GetById(string id) => tableData.Find(id);

    /// <summary>
    /// The cast also accepts a number that has no member in PlaneUpGradeType; such a part reaches
    /// the last arm and gives null, whereas an empty column gives "".
    /// </summary>
    public static string? GetPartPlan(Configs.ChipPlanData row, int part) => (PlaneUpGradeType)part switch
    {
        PlaneUpGradeType.FireControl => row.FireControlChips,
        PlaneUpGradeType.Radar => row.RadarChips,
        PlaneUpGradeType.Fuselage => row.FuselageChips,
        PlaneUpGradeType.Wing => row.WingChips,
        PlaneUpGradeType.Engine => row.EngineChips,
        PlaneUpGradeType.Coating => row.CoatingChips,
        PlaneUpGradeType.Radiating => row.RadiatingChips,
        _ => null,
    };
}
