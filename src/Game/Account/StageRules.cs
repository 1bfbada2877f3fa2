namespace Saltwing.Game;

/// <summary>Which stages of the campaign are open, and which comes next.</summary>
public static class StageRules
{
    const int ChapterSize = 10000;

    /// <summary>The stage after the last one that was cleared, or the last stage when all are cleared.</summary>
    public static int Next(int lastCleared) => GamestageMgr.Instance.tableData.Find(lastCleared) switch
    {
        null => Rows.FirstStage,
        { nextStageId: not 0 } row => row.nextStageId,
        _ => lastCleared,
    };

    /// <summary>Whether the stage, or the one before it in the table, was cleared.</summary>
    public static bool IsOpen(int stage)
    {
        if (stage == Rows.FirstStage || GameDataManager.gameDataStageDic.ContainsKey(stage))
            return true;
        List<Configs.GamestageData> all = GamestageMgr.Instance.GetAllStages();
        int place = all.FindIndex(row => row.stageId == stage);
        return GameDataManager.gameDataStageDic.ContainsKey(all[Math.Max(0, place - 1)].stageId);
    }

    /// <summary>Whether the mission provides the advised plane. Such a plane is not in the hangar and carries no weapons.</summary>
    public static bool LendsPlane(string advised) =>
        PlaneConfigureMgr.Instance.GetPlaneCode(advised.Split('|')[0]) is { showInHangar: not 1 };

    /// <summary>Chapter of a stage, counted from 0 as on the screens.</summary>
    public static int ChapterFromStage(int stage) => stage / ChapterSize - 1;

    /// <summary>Text of the neighbours' letter before a stage, or empty when there is none.</summary>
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
