/*
 * Holds the rows of the table Guide and looks up one by id; ConfigDataMgr loads the table on first
 * use, and callers must be ready for a null row.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class Guide : RowMap<GuideData>;

    /// <summary>One step of the tutorial through the screens.</summary>
    public class GuideData
    {
        public int id;
        public int type;
        [Shown] public string msg = "";
        public string trigger = "";
        public string aim = "";
        public float delay;
        public int nextId;
        public string pos = "";
        public int voice;
        public int clicktype;
    }
}

public class GuideMgr : ConfigDataMgr<GuideMgr, Configs.Guide>
{
    public Configs.GuideData? GetById(int id) => tableData.Find(id);
}
