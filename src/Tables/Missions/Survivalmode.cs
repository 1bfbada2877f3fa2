/*
 * Lists the survival modes with their names and stages; stageIds is text that refers to rows of
 * Survivalstage, and lookups may give null.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class Survivalmode : RowMap<SurvivalmodeData>;

    public class SurvivalmodeData
    {
        [Key("id")] public int modeId;
        [Key("name"), Shown] public string modeName = "";
        [RowOf(typeof(Survivalstage))] public string stageIds = "";
    }
}

public class SurvivalModeMgr : ConfigDataMgr<SurvivalModeMgr, Configs.Survivalmode>
{
    public Configs.SurvivalmodeData? GetById(int id) => tableData.Find(id);
}
