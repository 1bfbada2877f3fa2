namespace Saltwing.Battle;

/// <summary>Dialogue during the fight. Some lines belong to the progress of a wave, others are played after a long silence.</summary>
public abstract partial class StoryMission
{
    /// <summary>Progress of the wave as displayed to the player, and the number at which it is complete.</summary>
    (int Count, int Of) shown;

    /// <summary>Seconds of silence before the first joke of a wave, and by how much each further joke comes later, so that a wave does not run out of
    /// jokes.</summary>
    const double Silence = 45, Longer = 10;

    /// <summary>Seconds of silence after which a wave without further jokes uses one that fits any mission.</summary>
    const double LongSilence = 90;

    /// <summary>Id of the first of these general jokes. The others follow without a gap.</summary>
    const int FitsAnyMission = 1000101;

    /// <summary>Seconds between an alarm and a joke.</summary>
    const double Breath = 1;

    /// <summary>Jokes told since the game was started. None of them is told twice.</summary>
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

    /// <summary>True while no joke may be told: a scene plays, the player has no plane, or the situation is urgent.</summary>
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

    /// <summary>False for a line about a unit that no longer exists.</summary>
    static bool IsStillSo(int story) =>
        StroyDataMgr.Instance.tableData.Find(story) is not { about: > 0 and var row } || PasFields.UnitsOf(row).Count > 0;

    /// <summary>Progress of the wave, 0 to 1. With a single target, the share of HP that it has lost.</summary>
    protected virtual float Progress()
    {
        if (shown.Of > 1)
            return (float)shown.Count / shown.Of;
        UnitBehaviour? prey = FightUnitsInfo.Instance.enemyUnitMangerList.Where(enemy => enemy.Object == mainTargetUnit || IsWanted(enemy))
            .Select(static enemy => enemy.unitAction).MaxBy(static unit => unit.unitProperty.MaxHp);
        return prey is null ? 0f : (1f - prey.HpPercent()) / (1f - MathF.Max(prey.lockHpValue, 0f) / prey.unitProperty.MaxHp);
    }
}
