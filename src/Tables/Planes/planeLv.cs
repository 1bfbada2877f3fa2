namespace Saltwing.Tables;

partial class Configs
{
    public class planeLv : RowMap<planeLvData>;

    /// <summary>Experience needed to complete a plane level, with a column for each plane class.</summary>
    public class planeLvData
    {
        public int id;
        public int exp1, exp2, exp3, exp4, exp5, exp6, exp7, exp8, exp9, exp10;
    }
}

public class PlaneLvMgr : ConfigDataMgr<PlaneLvMgr, Configs.planeLv>
{
    public static int Highest => parameterMagr.Instance.GetById(parameterMagr.HighestPlaneLevel).value;

    public Configs.planeLvData? GetById(string level) => tableData.Find(level);

    /// <summary>Experience needed to complete a level; 0 above the last level and for an unknown class.</summary>
    public int GetLevelExp(string planeId, int level)
    {
        int planeClass = PlaneConfigureMgr.Instance.tableData.Get(planeId).planeClass;
        return tableData.Find(level) is not { } row ? 0 : planeClass switch
        {
            1 => row.exp1,
            2 => row.exp2,
            3 => row.exp3,
            4 => row.exp4,
            5 => row.exp5,
            6 => row.exp6,
            7 => row.exp7,
            8 => row.exp8,
            9 => row.exp9,
            10 => row.exp10,
            _ => 0,
        };
    }

    /// <summary>Level of a plane after gaining experience, and the experience left for the next level.</summary>
    public (int Level, long Exp) Grow(string planeId, int level, long exp)
    {
        for (int need = GetLevelExp(planeId, level); need > 0 && exp >= need && level < Highest; need = GetLevelExp(planeId, level))
        {
            exp -= need;
            level++;
        }
        return (level, exp);
    }
}
