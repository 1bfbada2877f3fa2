using System.Globalization;

namespace Saltwing.Tables;

partial class Configs
{
    public class Gamechapter : RowMap<GamechapterData>;

    public class GamechapterData
    {
        [Key("id")] public int chapterId;
        /// <summary>"title|name"</summary>
        [Shown] public string chapterTitles = "";
        /// <summary>stages in the order of play, separated by bars</summary>
        [RowOf(typeof(Gamestage))] public string stageIds = "";
        /// <summary>not used by the game</summary>
        public string chapterImage = "";
        public string spare1 = "";
    }
}

public class GameChapterMgr : ConfigDataMgr<GameChapterMgr, Configs.Gamechapter>
{
    /// <summary>Nothing in the game calls it.</summary>
    public Configs.GamechapterData? FindChapter(string id) => tableData.Find(id);

    public List<Configs.GamechapterData> GetAllChapters() => [.. tableData.mDataMap.Values];

    public Dictionary<string, Configs.GamechapterData> GetRowMap() => tableData.mDataMap;

    /// <summary>Ids of the chapter's stages in ascending order.</summary>
    public static List<int>? GetStageIds(Configs.GamechapterData? row) => row is null
        ? null
        : [.. row.stageIds.Split('|').Select(id => int.Parse(id, CultureInfo.InvariantCulture)).Order()];
}
