namespace Saltwing.Battle;

/// <summary>People talk while they fight: some lines fall with the progress of a wave, others fill a silence.</summary>
public abstract partial class StoryMission
{
    /// <summary>How far the wave has come, as the player reads it: of how many.</summary>
    (int Count, int Of) shown;

    /// <summary>After so many seconds without a word the wave's next joke is due; each a little later than the one before, so that they last.</summary>
    const double Silence = 45, Longer = 10;

    /// <summary>After so many, a wave that has outlived its jokes borrows one that fits any mission.</summary>
    const double LongSilence = 90;

    /// <summary>The first of these; the others follow it without a gap.</summary>
    const int FitsAnyMission = 1000101;

    /// <summary>Seconds between an alarm and a joke.</summary>
    const double Breath = 1;

    /// <summary>Those told since the game was started: a joke is good once in an evening.</summary>
    sealed class Jokes : HashSet<int>;

    int talks, quietTalks;
    double calmFrom;

    void TalkOn()
    {
        int[] all = Wave.progressStoryIds;
        if (talks < all.Length && playerObject.Exists() && Progress() * (all.Length + 1) >= talks + 1)
        {
            int story = all[talks++];
            if (IsStillSo(story))
                Run(TalkInFight(story));
        }
        else if (Clock.Time - spokenUntil is var silent && silent > Math.Min(Silence + Longer * quietTalks, LongSilence))
            FillSilence(silent);
    }

    void FillSilence(double silent)
    {
        if (IsBusy)
            calmFrom = Clock.Time + Breath;
        if (Clock.Time < calmFrom || NextJoke(silent) is not { } story)
            return;
        Session.Get<Jokes>().Add(story);
        quietTalks++;
        spokenUntil = Clock.Time;
        Run(TalkInFight(story));
    }

    /// <summary>The player has something better to listen to, or is not in the air.</summary>
    bool IsBusy => Fight.StandsStill || !playerObject.Exists() || Fight.Show is { IsUrgent: true };

    int? NextJoke(double silent)
    {
        Jokes told = Session.Get<Jokes>();
        foreach (int story in Wave.quietStoryIds)
        {
            if (!told.Contains(story) && IsStillSo(story))
                return story;
        }
        if (silent < LongSilence)
            return null;
        int any = FitsAnyMission;
        while (told.Contains(any))
            any++;
        return StroyDataMgr.Instance.tableData.Find(any) is null ? null : any;
    }

    /// <summary>Nobody speaks of a ship that has sunk as if she still swam.</summary>
    static bool IsStillSo(int story) =>
        StroyDataMgr.Instance.tableData.Find(story) is not { about: > 0 and var row } || PasFields.UnitsOf(row).Count > 0;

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
