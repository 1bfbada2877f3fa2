/*
 * Keeps the hit points, damage and trigger radius of landmines in a table, from which
 * LandmineAttrMgr fetches a row by its integer id.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class LandmineAttr : RowMap<LandmineAttrData>;

    public class LandmineAttrData
    {
        public int id;
        [Positive] public int hp;
        public float damage;
        [Positive] public float triggerRadius;
    }
}

public class LandmineAttrMgr : ConfigDataMgr<LandmineAttrMgr, Configs.LandmineAttr>
{
    public Configs.LandmineAttrData GetLandmineAttr(int id) => tableData.Get(id);
}
