using System.Globalization;

namespace Saltwing.Tables;

partial class Configs
{
    public class Gamestage : RowMap<GamestageData>;

    public class GamestageData
    {
        /// <summary>chapter × 10000 + number</summary>
        [Key("id")] public int stageId;
        [RowOf(typeof(Gamestage), OrNone = true)] public int nextStageId;
        [Key("name"), Shown] public string stageName = "";
        /// <summary>up to three lines, separated by bars</summary>
        [Shown] public string taskTexts = "";
        /// <summary>"item,amount|item,amount"</summary>
        [RowOf(typeof(item), OrNone = true)] public string rewards = "";
        /// <summary>"plane|missile|cannon"</summary>
        public string recommendLoadout = "";
        /// <summary>name of a <see cref="GameModes"/></summary>
        public string gameModeName = "";
        [Limits(0, Rows.LastMission)] public int missionIndex;
        /// <summary>name of a <see cref="TerrainNames"/></summary>
        public string terrainName = "";
        public string bgmName = "";
        public string spawnPos = "";
        public string spawnEuler = "";
        public string areaCenter = "";
        /// <summary>"x,z"</summary>
        public string areaHalfSize = "";
        public float areaAngle;
        [Positive] public float areaMaxHeight;
        public int spare1, spare2;
    }
}

public class GamestageMgr : ConfigDataMgr<GamestageMgr, Configs.Gamestage>
{
    public Configs.GamestageData? FindStage(string id) => tableData.Find(id);

    public List<Configs.GamestageData> GetAllStages() => [.. tableData.mDataMap.Values];

    public Dictionary<string, Configs.GamestageData> GetRowMap() => tableData.mDataMap;

    /// <summary>Amount of an item in the reward for the first clear. Nothing in the game calls it.</summary>
    public static int GetRewardCount(Configs.GamestageData? row, int itemId)
    {
        foreach (string reward in (row?.rewards ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = reward.Split(',');
            if (parts[0] == itemId.ToString(CultureInfo.InvariantCulture))
                return int.Parse(parts[1], CultureInfo.InvariantCulture);
        }
        return 0;
    }

    /// <summary>Parses "x,y,z". Missing numbers at the end are 0.</summary>
    public static (float x, float y, float z) ParseTriple(string text)
    {
        string[] parts = text.Split(',');
        return (Part(parts, 0), Part(parts, 1), Part(parts, 2));
    }

    static float Part(string[] parts, int index) =>
        index < parts.Length ? float.Parse(parts[index], CultureInfo.InvariantCulture) : 0;
}
