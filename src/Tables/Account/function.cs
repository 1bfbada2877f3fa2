/*
 * Decides from the player's level or cleared stages whether a function is still locked, and builds
 * the text that names the condition. IsLocked and GetUnlockText both find the row by id and branch
 * on openType; for type 2 both go through Chapter.
 */
using System.Globalization;

namespace Saltwing.Tables;

partial class Configs
{
    public class function : RowMap<functionData>;

    public class functionData
    {
        /// <summary>a <see cref="FunctionOpenType"/></summary>
        public int id;
        /// <summary>1 player level, 2 chapter cleared</summary>
        [Limits(1, 2)] public int openType;
        [Positive] public int openValue;
    }
}

/// <summary>Functions that are locked at first. A function without a row is always open.</summary>
public class FunctionMgr : ConfigDataMgr<FunctionMgr, Configs.function>
{
    public Configs.functionData? GetById(int id) => tableData.Find(id);

    /// <summary>
    /// With openType 1 and openValue 10, level 9 is locked and level 10 is open. A chapter that is
    /// not in its table locks nothing.
    /// </summary>
    public bool IsLocked(int id)
    {
        if (GetById(id) is not { } row)
            return false;
        return row.openType switch
        {
            1 => Set.Player.Level < row.openValue,
            2 => Chapter(row) is { } chapter && !Set.Player.HasCleared(LastStage(chapter)),
            _ => false,
        };
    }

    /// <summary>Rows with this opening value, whether it is a level or a chapter.</summary>
    public List<Configs.functionData> ListByValue(int value) =>
        [.. tableData.mDataMap.Values.Where(row => row.openValue == value)];

    /// <summary>
    /// The type is part of the text key, so type 2 uses "function/unlock2" and a further type would
    /// need its own text.
    /// </summary>
    public string GetUnlockText(int id)
    {
        if (GetById(id) is not { } row)
            return "";
        string condition = row.openType switch
        {
            1 => row.openValue.ToString(CultureInfo.InvariantCulture),
            2 => Chapter(row)?.chapterTitles.Replace("|", "") ?? "",
            _ => "",
        };
        return I18n.Translate("function/unlock" + row.openType, condition);
    }

    static Configs.GamechapterData? Chapter(Configs.functionData row) =>
        GameChapterMgr.Instance.tableData.Find(row.openValue);

    /// <summary>
    /// For "101|102|103" this gives 103. Without a separator LastIndexOf returns -1, so the whole
    /// text is parsed.
    /// </summary>
    static int LastStage(Configs.GamechapterData chapter) =>
        int.Parse(chapter.stageIds.AsSpan(chapter.stageIds.LastIndexOf('|') + 1), CultureInfo.InvariantCulture);
}
