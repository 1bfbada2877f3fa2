/*
 * Keeps what each part of a plane has and costs at each part level, in one row for a plane and
 * level. GetById computes the row key, and GetPartColumn turns a part number and a suffix into one
 * column of that row. GetChipSlotFlags joins the two, taking the part's current level from the
 * player's data in the table set. A missing row gives null or an empty array, but an unknown part
 * or suffix throws. A new part therefore needs its three columns and three matching arms in
 * GetPartColumn.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class PlaneUpGrade : RowMap<PlaneUpGradeData>;

    /// <summary>
    /// Columns of each part of a plane at a part level: its attributes, its chip slots ("1|1|0": 0 is
    /// closed, the first value colours all) and the price of the next level ("item,amount|item,amount").
    /// </summary>
    public class PlaneUpGradeData
    {
        /// <summary>plane × 100 + level</summary>
        public int Id;
        [RowOf(typeof(PlaneCode))] public int PlaneId;
        /// <summary>
        /// The limit of 99 keeps the row keys apart: a level 100 of plane 12 would give 1300, which
        /// is the key of plane 13 at level 0.
        /// </summary>
        [Limits(0, 99)] public int Level;
        /// <summary>
        /// Holds the id of a row in PlaneUpGradeAttr, not the attributes themselves;
        /// PlaneUpGradeAttrMgr.GetAttrSet finds that row, or logs an error and returns null.
        /// </summary>
        [RowOf(typeof(PlaneUpGradeAttr))] public string FireControl = "";
        /// <summary>
        /// GetChipSlotFlags splits this text at the bars, so "1|1|0" becomes three flags, with the
        /// last slot closed. An empty text would give one empty flag, not an empty array.
        /// </summary>
        public string FireControlCore = "";
        [RowOf(typeof(item), OrNone = true)] public string FireControlCost = "";
        [RowOf(typeof(PlaneUpGradeAttr))] public string Radar = "";
        public string RadarCore = "";
        [RowOf(typeof(item), OrNone = true)] public string RadarCost = "";
        [RowOf(typeof(PlaneUpGradeAttr))] public string Fuselage = "";
        public string FuselageCore = "";
        [RowOf(typeof(item), OrNone = true)] public string FuselageCost = "";
        [RowOf(typeof(PlaneUpGradeAttr))] public string Wing = "";
        public string WingCore = "";
        [RowOf(typeof(item), OrNone = true)] public string WingCost = "";
        [RowOf(typeof(PlaneUpGradeAttr))] public string Engine = "";
        public string EngineCore = "";
        [RowOf(typeof(item), OrNone = true)] public string EngineCost = "";
        [RowOf(typeof(PlaneUpGradeAttr))] public string Coating = "";
        public string CoatingCore = "";
        [RowOf(typeof(item), OrNone = true)] public string CoatingCost = "";
        [RowOf(typeof(PlaneUpGradeAttr))] public string Radiating = "";
        public string RadiatingCore = "";
        [RowOf(typeof(item), OrNone = true)] public string RadiatingCost = "";
    }
}

public class PlaneUpGradeMgr : ConfigDataMgr<PlaneUpGradeMgr, Configs.PlaneUpGrade>
{
    /// <summary>
    /// Plane 12 at level 3 is row 12 × 100 + 3 = 1203. The formula must agree with the Id column of
    /// the table; the result is null when no row has that key.
    /// </summary>
    public Configs.PlaneUpGradeData? GetById(int planeId, int level) => tableData.Find(planeId * 100 + level);

    /// <param name="suffix">"" for the attributes, "Core" for the chip slots, "Cost" for the price</param>
    public static string GetPartColumn(Configs.PlaneUpGradeData row, int part, string suffix) =>
        ((PlaneUpGradeType)part, suffix) switch
        {
            (PlaneUpGradeType.FireControl, "") => row.FireControl,
            (PlaneUpGradeType.FireControl, "Core") => row.FireControlCore,
            (PlaneUpGradeType.FireControl, "Cost") => row.FireControlCost,
            (PlaneUpGradeType.Radar, "") => row.Radar,
            (PlaneUpGradeType.Radar, "Core") => row.RadarCore,
            (PlaneUpGradeType.Radar, "Cost") => row.RadarCost,
            (PlaneUpGradeType.Fuselage, "") => row.Fuselage,
            (PlaneUpGradeType.Fuselage, "Core") => row.FuselageCore,
            (PlaneUpGradeType.Fuselage, "Cost") => row.FuselageCost,
            (PlaneUpGradeType.Wing, "") => row.Wing,
            (PlaneUpGradeType.Wing, "Core") => row.WingCore,
            (PlaneUpGradeType.Wing, "Cost") => row.WingCost,
            (PlaneUpGradeType.Engine, "") => row.Engine,
            (PlaneUpGradeType.Engine, "Core") => row.EngineCore,
            (PlaneUpGradeType.Engine, "Cost") => row.EngineCost,
            (PlaneUpGradeType.Coating, "") => row.Coating,
            (PlaneUpGradeType.Coating, "Core") => row.CoatingCore,
            (PlaneUpGradeType.Coating, "Cost") => row.CoatingCost,
            (PlaneUpGradeType.Radiating, "") => row.Radiating,
            (PlaneUpGradeType.Radiating, "Core") => row.RadiatingCore,
            (PlaneUpGradeType.Radiating, "Cost") => row.RadiatingCost,
            _ => throw new ArgumentException($"no column {(PlaneUpGradeType)part}{suffix}"),
        };

    /// <summary>Chip slots of a part at its current level; "0" is closed.</summary>
    public string[] GetChipSlotFlags(int planeId, int part) =>
        GetById(planeId, Set.Player.PartLevel(planeId, part)) is { } row ? GetPartColumn(row, part, "Core").Split('|') : [];
}
