namespace Saltwing.Game;

/// <summary>Which stages of the campaign are open, and which comes next.</summary>
public static class StageRules
{
    const int ChapterSize = 10000;

    /// <summary>The stage after the last one that was cleared; the very last again when all are.</summary>
    public static int Next(int lastCleared) => GamestageMgr.Instance.tableData.Find(lastCleared) switch
    {
        null => Rows.FirstStage,
        { nextStageId: not 0 } row => row.nextStageId,
        _ => lastCleared,
    };

    /// <summary>Cleared already, or the stage before it in the table is.</summary>
    public static bool IsOpen(int stage)
    {
        if (stage == Rows.FirstStage || GameDataManager.gameDataStageDic.ContainsKey(stage))
            return true;
        List<Configs.GamestageData> all = GamestageMgr.Instance.GetAllStages();
        int place = all.FindIndex(row => row.stageId == stage);
        return GameDataManager.gameDataStageDic.ContainsKey(all[Math.Max(0, place - 1)].stageId);
    }

    /// <summary>No hangar shows the advised plane: the mission brings it along, and it has no arms.</summary>
    public static bool LendsPlane(string advised) =>
        PlaneConfigureMgr.Instance.GetPlaneCode(advised.Split('|')[0]) is { showInHangar: not 1 };

    /// <summary>Counted from 0, as screens count chapters.</summary>
    public static int ChapterFromStage(int stage) => stage / ChapterSize - 1;

    /// <summary>What the neighbours wrote before a stage; empty when nothing came.</summary>
    public static string Letter(int stage)
    {
        string path = $"letters/{GamestageMgr.Instance.tableData.Find(stage)?.missionIndex}", letter = I18n.Translate(path);
        return letter == path ? "" : letter;
    }

    /// <summary>"Stage 1-3, Safe Passage".</summary>
    public static string Title(int stage) => GamestageMgr.Instance.tableData.Find(stage) is { } row
        ? I18n.Translate("menu/stage", stage / ChapterSize, stage % ChapterSize, row.stageName)
        : "";
}
