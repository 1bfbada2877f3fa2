namespace Saltwing.Tables;

partial class Configs
{
    public class FightStroy : RowMap<FightStroyData>;

    /// <summary>One spoken line.</summary>
    public class FightStroyData
    {
        /// <summary>wave × 100 + line</summary>
        [Key("id")] public int storyId;
        [RowOf(typeof(FightStroy), OrNone = true)] public int nextStoryId;
        public int voiceId;
        [Shown] public string speakerName = "";
        [Shown] public string lineText = "";
        /// <summary>seconds that the line stands at least: long enough to be read in every language</summary>
        public int duration;
        /// <summary>whom it is about, or who says it: in a fight nobody begins this talk once they are gone</summary>
        [RowOf(typeof(MapStroyCombat), OrNone = true)] public int about;
    }
}

public class StroyDataMgr : ConfigDataMgr<StroyDataMgr, Configs.FightStroy>
{
    public Configs.FightStroyData? GetStoryRow(int storyId)
    {
        Configs.FightStroyData? row = tableData.Find(storyId);
        if (row is null)
            Set.LogError($"table FightStroy has no line {storyId}");
        return row;
    }
}
