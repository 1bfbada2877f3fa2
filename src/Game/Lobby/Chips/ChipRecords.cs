namespace Saltwing.Game;

/// <summary>A place for a chip, as shown on the screens.</summary>
/// <param name="chipId">the chip, or 0 for an empty place</param>
/// <param name="chipColor">colour of the place; it takes chips of this colour and chips that fit everywhere</param>
public readonly record struct ChipItemData(int index, int chipId, int chipColor, bool isLock);

/// <summary>Planned upgrade of a chip.</summary>
public sealed class ChipLevelUpData
{
    public int chipId, levelUpNum, money, gradeType, gradeIndex;

    /// <summary>Id of the chip after the upgrade.</summary>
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
