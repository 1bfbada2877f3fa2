/*
 * Keeps the type, name, icon and description format of team buffs, and gives out the icon or name
 * by id.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class TeamBuffData : RowMap<TeamBuffDataData>;

    public class TeamBuffDataData
    {
        public string id = "";
        public string type = "";
        [Shown] public string name = "";
        [Picture("icons")] public string icon = "";
        [Shown] public string descFormat = "";
    }
}

public class TeamBuffDataMgr : ConfigDataMgr<TeamBuffDataMgr, Configs.TeamBuffData>
{
    /// <summary>
    /// Null when Find returns no row, so callers need a fallback.
    /// </summary>
    public string? GetIcon(string id) => tableData.Find(id)?.icon;

    public string? GetName(string id) => tableData.Find(id)?.name;
}
