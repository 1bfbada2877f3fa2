namespace Saltwing.Game;

/// <summary>A place for a chip as screens show it.</summary>
/// <param name="chipId">0 for an empty place</param>
/// <param name="chipColor">of the place; chips of that colour fit, and those that fit everywhere</param>
public readonly record struct ChipItemData(int index, int chipId, int chipColor, bool isLock);

/// <summary>How far a placed chip is to rise.</summary>
public sealed class ChipLevelUpData
{
    public int chipId, levelUpNum, money, gradeType, gradeIndex;

    /// <summary>The chip that it becomes.</summary>
    public int Result
    {
        get
        {
            int chip = chipId;
            for (int step = 0; step < levelUpNum; step++)
                chip = ChipLevelMgr.Instance.GetById(chip)!.nextId;
            return chip;
        }
    }
}
