namespace Saltwing.Tables;

partial class Configs
{
    public class FightStroy : RowMap<FightStroyData>;

    /// <summary>One spoken line of a conversation.</summary>
    public class FightStroyData
    {
        /// <summary>wave × 100 + line</summary>
        [Key("id")] public int storyId;
        [RowOf(typeof(FightStroy), OrNone = true)] public int nextStoryId;
        public int voiceId;
        [Shown] public string speakerName = "";
        [Shown] public string lineText = "";
        /// <summary>least display time in seconds, long enough to read the line in every language</summary>
        public int duration;
        /// <summary>unit that the conversation is about or that speaks; during a battle it does not start after the unit is destroyed</summary>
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
