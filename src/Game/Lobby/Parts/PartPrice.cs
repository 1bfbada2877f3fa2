namespace Saltwing.Game;

/// <summary>Price and gain of a part's next level.</summary>
public static class PartPrice
{
    public static bool IsHighest(int plane, int part) => PlaneUpGradeMgr.Instance.GetById(plane, PartDataMgr.GetPartLevel(plane, part) + 1) is null;

    public static List<ItemInfo> Of(int plane, int part) => PlaneUpGradeMgr.Instance.GetById(plane, PartDataMgr.GetPartLevel(plane, part)) is { } row
        ? Things.Parse(PlaneUpGradeMgr.GetPartColumn(row, part, "Cost"))
        : [];

    public static bool CanPay(int plane, int part) => Of(plane, part).TrueForAll(price => GameDataManager.GetItemCount(price.id) >= price.num);

    public static bool IsOpen(int plane, int part) => PlaneMasterMgr.Instance.IsPartLevelAllowed(plane, PartDataMgr.GetPartLevel(plane, part) + 1);

    public static bool CanRaise(int plane, int part) => !IsHighest(plane, part) && IsOpen(plane, part) && CanPay(plane, part);

    /// <summary>Number of parts of the player's plane that can be upgraded now.</summary>
    public static int CountReady(int plane) => FunctionMgr.Instance.IsLocked((int)FunctionOpenType.PART) ? 0
        : Enumerable.Range(0, GameDataManager.planeInfoDic.GetValueOrDefault(plane)?.ltData.Count ?? 0).Count(part => CanRaise(plane, part));

    /// <summary>The plane level that is needed for a part level, or 0.</summary>
    public static int PlaneLevelFor(int plane, int partLevel) =>
        PlaneMasterMgr.Instance.GetUnlocksOfType(plane, PlaneGifts.PartLevel).Find(gift => gift.giveValue == partLevel)?.needLevel ?? 0;

    /// <summary>Values that change at a part level, with the old value and the gain.</summary>
    public static IEnumerable<(string Key, float Before, float Gain)> Gains(int plane, int part, int level)
    {
        IReadOnlyDictionary<string, float> before = Values(plane, part, level - 1);
        foreach (var (key, value) in Values(plane, part, level))
        {
            float old = before.GetValueOrDefault(key), gain = MathF.Round(value - old, 3);
            if (gain != 0f)
                yield return (key, old, gain);
        }
    }

    static IReadOnlyDictionary<string, float> Values(int plane, int part, int level) =>
        level > 0 && PlaneUpGradeMgr.Instance.GetById(plane, level) is { } row
        && PlaneUpGradeAttrMgr.Instance.GetAttrSet(PlaneUpGradeMgr.GetPartColumn(row, part, "")) is { } set
            ? set.Values
            : new Dictionary<string, float>();
}
