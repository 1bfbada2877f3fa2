namespace Saltwing.Battle;

/// <summary>People talk while they fight: what they say falls with the progress of a wave.</summary>
public abstract partial class StoryMission
{
    /// <summary>How far the wave has come, as the player reads it: of how many.</summary>
    (int Count, int Of) shown;

    /// <summary>After so many seconds without a word whoever has something to say does so; each time a little later, so that it lasts.</summary>
    const double Silence = 45, Longer = 10;

    int talks, quietTalks;

    void TalkOn()
    {
        int[] all = Wave.progressStoryIds, quiet = Wave.quietStoryIds;
        if (talks < all.Length && Progress() * (all.Length + 1) >= talks + 1)
            Run(TalkInFight(all[talks++]));
        else if (quietTalks < quiet.Length && Clock.Time > spokenUntil + Silence + Longer * quietTalks)
        {
            spokenUntil = Clock.Time;
            Run(TalkInFight(quiet[quietTalks++]));
        }
    }

    /// <summary>0 to 1. What counts as one is as far as its hull has suffered.</summary>
    protected virtual float Progress()
    {
        if (shown.Of > 1)
            return (float)shown.Count / shown.Of;
        UnitBehaviour? prey = FightUnitsInfo.Instance.enemyUnitMangerList.Where(enemy => enemy.Object == mainTargetUnit || IsWanted(enemy))
            .Select(static enemy => enemy.unitAction).MaxBy(static unit => unit.unitProperty.MaxHp);
        return prey is null ? 0f : (1f - prey.HpPercent()) / (1f - MathF.Max(prey.lockHpValue, 0f) / prey.unitProperty.MaxHp);
    }
}
