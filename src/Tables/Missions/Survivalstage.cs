/*
 * Describes the stages of survival mode, from texts and loadout to spawn point and battle area. A
 * stage finds its waves through missionIndex, the map number in SurvivalData: with 2, its third
 * wave is row 2 × 1000 + 3 = 2003. Positions are number arrays here, not text as in Gamestage.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class Survivalstage : RowMap<SurvivalstageData>;

    public class SurvivalstageData
    {
        [Key("id")] public int stageId;
        [Key("name"), Shown] public string stageName = "";
        [Shown] public string taskTexts = "";
        /// <summary>"plane|missile|cannon"</summary>
        public string recommendLoadout = "";
        public string gameModeName = "";
        /// <summary>map number in SurvivalData</summary>
        [Positive] public int missionIndex;
        public string terrainName = "";
        public string bgmName = "";
        public float[] spawnPos = [];
        public float[] spawnEuler = [];
        public float[] areaCenter = [];
        public float[] areaHalfSize = [];
        public float areaAngle;
        [Positive] public float areaMaxHeight;
        public float minSpawnHeight;
        public int spare1;
    }
}

public class SurvivalStageMgr : ConfigDataMgr<SurvivalStageMgr, Configs.Survivalstage>
{
    /// <summary>
    /// The result can be null, so callers must check it before use.
    /// </summary>
    public Configs.SurvivalstageData? GetById(int id) => tableData.Find(id);
}
