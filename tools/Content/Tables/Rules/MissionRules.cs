using Saltwing.Battle;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

/// <summary>Checks that missions can be won. A target that cannot be reached would block a mission.</summary>
static class MissionRules
{
    /// <summary>Missions whose waves are tasks in groups. The tasks of a group run at the same time.</summary>
    static readonly int[] grouped = [18, 19];

    /// <summary>Waves that do not end with a number of destroyed units.</summary>
    static readonly int[] ownEnd =
        [10209, 10301, 10302, 10303, 10304, 10305, 10306, 10307, 10401, 10402, 10501, 10502, 10801, 10802, 10803, 10901, 10904, 11101, 12002];

    /// <summary>Waves that share a counter: the target is the total since the first wave of the group.</summary>
    static readonly int[][] running = [[10203, 10204, 10205], [10206, 10207, 10208]];

    /// <summary>
    /// Waves that count every unit, including those that are not shot down but found, supplied or lit. In groups of waves, the units come with the first one.
    /// Planes do not count.
    /// </summary>
    static readonly int[][] served = [[10401], [10401, 10402], [10501], [10502]];

    /// <summary>Waves with a single event as their target.</summary>
    static readonly int[] once = [10901, 10904, 12002];

    public static void Missions(TableCheck check)
    {
        foreach (IGrouping<int, Configs.MapStroyData>? mission in check.Table<Configs.MapStroy>().mDataMap.Values.GroupBy(wave => wave.missionId))
        {
            int first = 10001 + 100 * mission.Key;
            check.Needs<Configs.MapStroy>(check.Has<Configs.MapStroy>(first), $"mission {mission.Key} has no wave {first}, with which it starts");
            foreach (Configs.MapStroyData? wave in mission)
            {
                RowCheck line = check.Line<Configs.MapStroy>(wave.waveId);
                if (grouped.Contains(mission.Key))
                    CheckTask(check, line, wave, [.. mission]);
                else
                    CheckEnd(check, line, wave);
                if (!grouped.Contains(mission.Key) && !ownEnd.Contains(wave.waveId))
                    CheckTarget(check, line, wave);
                if (Array.Find(served, waves => waves[^1] == wave.waveId) is { } from)
                    CheckServed(check, line, wave, from[0]);
                line.Needs(!once.Contains(wave.waveId) || wave.killTarget == 1, "killTarget", "must be 1 here, or the wave never ends");
            }
        }
    }

    static void CheckEnd(TableCheck check, RowCheck line, Configs.MapStroyData? wave)
    {
        var seen = new HashSet<int>();
        while (wave is not null && seen.Add(wave.waveId))
            wave = check.Table<Configs.MapStroy>().Find(wave.nextWaveId);
        line.Needs(wave is null, "nextWaveId", "the mission runs in a circle");
    }

    static void CheckTarget(TableCheck check, RowCheck line, Configs.MapStroyData wave)
    {
        int since = running.FirstOrDefault(range => range.Contains(wave.waveId))?[0] ?? wave.waveId;
        Configs.MapStroyData[] before = [.. check.Table<Configs.MapStroy>().mDataMap.Values.Where(row => row.waveId >= since && row.waveId < wave.waveId)];
        // the counter starts at the target of the wave before; units that are left from it only count if this wave counts them, too
        int reached = Math.Max(before.Sum(row => Counting(check, wave, row)), before.Select(static row => row.killTarget).DefaultIfEmpty().Max());
        int counting = reached + Counting(check, wave, wave) + WeakPoints(check, wave.waveId);
        line.Needs(wave.killTarget >= 1, "killTarget", "must be at least 1");
        line.Needs(wave.killTarget <= counting, "killTarget", $"cannot be reached: {counting} units count");
    }

    /// <summary>Number of units that one wave brings and another one, or the same, counts.</summary>
    static int Counting(TableCheck check, Configs.MapStroyData wave, Configs.MapStroyData from) => Units(check, from.spawnCombatIds)
        .Where(unit => wave.Counts((UnitSpecificType)unit.unitSpecificType, (Camps)unit.camp, unit.combatId)).Sum(static unit => unit.unitCount);

    static void CheckServed(TableCheck check, RowCheck line, Configs.MapStroyData wave, int from)
    {
        int units = Units(check, check.Table<Configs.MapStroy>().Find(from)?.spawnCombatIds ?? [])
            .Where(unit => !IsPlane(unit)).Sum(unit => unit.unitCount);
        line.Needs(wave.killTarget >= 1 && wave.killTarget <= units, "killTarget", $"cannot be reached: {units} units count");
    }

    /// <summary>Checks a task of a group, which ends when all its units are destroyed.</summary>
    static void CheckTask(TableCheck check, RowCheck line, Configs.MapStroyData wave, Configs.MapStroyData[] mission)
    {
        int units = Units(check, wave.countedCombatIds ?? []).Sum(unit => unit.unitCount);
        line.Needs(wave.waveGroup == 1 || mission.Any(row => row.waveGroup == wave.waveGroup - 1), "waveGroup", "the group before it is missing");
        line.Needs(mission.Any(row => row.waveGroup == wave.waveGroup && row.requiredTask == 1), "requiredTask", "the group has no task that must be done");
        line.Needs(wave.requiredTask == 0 || units == wave.killTarget, "killTarget", $"{units} units stand behind countedCombatIds; the two must be equal");
    }

    /// <summary>Number of weak points that a boss plane opens with a wave.</summary>
    static int WeakPoints(TableCheck check, int wave) => check.Table<Configs.BossPlaneAttr>().mDataMap.Values
        .SelectMany(boss => boss.stageList.Split('|')).Where(stage => stage.StartsWith($"{wave}:")).Sum(stage => stage.Split(',').Length);

    static bool IsPlane(Configs.MapStroyCombatData unit) => UnitFactoryMgr.Find((UnitSpecificType)unit.unitSpecificType) is { IsPlane: true };

    static IEnumerable<Configs.MapStroyCombatData> Units(TableCheck check, int[] ids) =>
        ids.Select(id => check.Table<Configs.MapStroyCombat>().Find(id)).OfType<Configs.MapStroyCombatData>();

    /// <summary>Checks the first mission. Its script supports exactly three waves.</summary>
    public static void First(TableCheck check)
    {
        foreach (var (line, wave) in check.Each(check.Table<Configs.MapStroy>()).Where(row => row.Row.missionId == 1))
        {
            line.Needs(wave.nextWaveId == (wave.waveId < 10103 ? wave.waveId + 1 : 0), "nextWaveId", "mission 1 runs 10101, 10102, 10103 and ends");
            line.Needs(wave is { waveKind: 0, spawnStoryId: 0, beginStoryId: 0, endStoryId: 0 }, "waveKind", "mission 1 has no timed waves and no talks");
            line.Needs(wave.bannerTitle.Length > 0, "bannerTitle", "every wave of mission 1 has a banner");
            foreach (Configs.MapStroyCombatData? unit in Units(check, wave.spawnCombatIds))
            {
                check.Line<Configs.MapStroyCombat>(unit.combatId).Needs(unit.preSpawn == 0 && (IsPlane(unit) || unit.camp != (int)Camps.Blue), "preSpawn",
                    "mission 1 pre-spawns nothing, and its friends are planes");
            }
        }
    }
}
