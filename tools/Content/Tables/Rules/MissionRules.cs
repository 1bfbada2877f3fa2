using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

/// <summary>
/// Whether missions can be won. Most scripts compare the kills with the target at each death and only for equality,
/// so a target that nobody reaches, or that a stray death passes, blocks the mission for good.
/// </summary>
static class MissionRules
{
    /// <summary>Missions whose waves run in groups, several tasks side by side.</summary>
    static readonly int[] grouped = [18, 19];

    /// <summary>Waves that end by something else than a number of shot units.</summary>
    static readonly int[] ownEnd =
        [10209, 10301, 10302, 10303, 10304, 10305, 10306, 10307, 10402, 10901, 10904, 11101, 12002];

    /// <summary>Here the count goes on from wave to wave: the target is the sum since the first one named.</summary>
    static readonly int[][] running = [[10203, 10204, 10205], [10206, 10207, 10208]];

    public static void Missions(TableCheck check)
    {
        foreach (var mission in check.Table<Configs.MapStroy>().mDataMap.Values.GroupBy(wave => wave.missionId))
        {
            var waves = mission.ToDictionary(wave => wave.waveId);
            CheckChain(check, mission.Key, waves);
            foreach (var wave in waves.Values)
            {
                if (grouped.Contains(mission.Key))
                    CheckTask(check, wave);
                else if (!ownEnd.Contains(wave.waveId))
                    CheckTarget(check, wave);
            }
        }
        First(check);
    }

    static void CheckChain(TableCheck check, int mission, Dictionary<int, Configs.MapStroyData> waves)
    {
        var first = 10001 + 100 * mission;
        check.That<Configs.MapStroy>(waves.ContainsKey(first), $"mission {mission} has no wave {first}, with which it starts");
        var seen = new HashSet<int>();
        for (var wave = waves.GetValueOrDefault(first); wave != null && !grouped.Contains(mission); wave = waves.GetValueOrDefault(wave.nextWaveId))
        {
            if (seen.Add(wave.waveId))
                continue;
            check.That<Configs.MapStroy>(false, wave.waveId, "nextWaveId", "the mission runs in a circle");
            return;
        }
    }

    static void CheckTarget(TableCheck check, Configs.MapStroyData wave)
    {
        var since = running.FirstOrDefault(range => range.Contains(wave.waveId))?[0] ?? wave.waveId;
        var units = Enumerable.Range(since, wave.waveId - since + 1)
            .Select(id => check.Table<Configs.MapStroy>().Find(id)).OfType<Configs.MapStroyData>()
            .SelectMany(row => Units(check, row.spawnCombatIds)).ToArray();
        var counting = units.Where(unit => Counts(wave.waveId, (UnitSpecificType)unit.unitSpecificType, (Camps)unit.camp)
            && wave.countedCombatIds?.Contains(unit.combatId) != false).Sum(unit => unit.unitCount);
        check.That<Configs.MapStroy>(wave.killTarget >= 1 || wave.missionId == 8 && counting == 0, wave.waveId, "killTarget", "must be at least 1");
        check.That<Configs.MapStroy>(wave.killTarget <= counting, wave.waveId, "killTarget", $"cannot be reached: {counting} units count");
        foreach (var unit in units.Where(unit => unit.camp == (int)Camps.Yellow))
            check.That<Configs.MapStroyCombat>(!Counts(wave.waveId, (UnitSpecificType)unit.unitSpecificType, Camps.Red), unit.combatId, "camp", $"its death raises the count of wave {wave.waveId} without a test");
    }

    /// <summary>A task of a group may end only when exactly its units are gone.</summary>
    static void CheckTask(TableCheck check, Configs.MapStroyData wave)
    {
        check.That<Configs.MapStroy>(wave.waveGroup == 1 || check.Table<Configs.MapStroy>().mDataMap.Values.Any(row => row.missionId == wave.missionId && row.waveGroup == wave.waveGroup - 1),
            wave.waveId, "waveGroup", "the group before it is missing");
        check.That<Configs.MapStroy>(check.Table<Configs.MapStroy>().mDataMap.Values.Any(row => row.missionId == wave.missionId && row.waveGroup == wave.waveGroup && row.requiredTask == 1),
            wave.waveId, "requiredTask", "the group has no task that must be done");
        var units = Units(check, wave.countedCombatIds ?? []).Sum(unit => unit.unitCount);
        check.That<Configs.MapStroy>(wave.requiredTask == 0 || units == wave.killTarget, wave.waveId, "killTarget", $"{units} units stand behind countedCombatIds; the two must be equal");
    }

    /// <summary>Which deaths the script of a wave counts.</summary>
    static bool Counts(int wave, UnitSpecificType kind, Camps camp) => wave switch
    {
        10101 or 10102 or 10103 or 12001 => kind == UnitSpecificType.Planes && camp == Camps.Red,
        10201 => kind == UnitSpecificType.Building && camp == Camps.Red,
        10203 or 10204 or 10205 => kind == UnitSpecificType.Planes && camp == Camps.Red,
        10202 or 10206 or 10207 or 10208 => kind is UnitSpecificType.RadarUnit or UnitSpecificType.LockedTank && camp == Camps.Red,
        10401 => kind == UnitSpecificType.Building && camp == Camps.Blue,
        10501 or 10502 => camp == Camps.Red || kind == UnitSpecificType.Building,
        10603 or 11402 => kind == UnitSpecificType.Building,
        10606 or 10703 => kind == UnitSpecificType.Stronghold && camp != Camps.Blue,
        10702 or 10902 or 11403 => kind == UnitSpecificType.Planes,
        10903 => kind != UnitSpecificType.Planes && camp == Camps.Red,
        _ => camp == Camps.Red,
    };

    static IEnumerable<Configs.MapStroyCombatData> Units(TableCheck check, int[] ids) =>
        ids.Select(id => check.Table<Configs.MapStroyCombat>().Find(id)).OfType<Configs.MapStroyCombatData>();

    /// <summary>The script of the first mission knows three waves and no more.</summary>
    static void First(TableCheck check)
    {
        foreach (var wave in check.Table<Configs.MapStroy>().mDataMap.Values.Where(wave => wave.missionId == 1))
        {
            check.That<Configs.MapStroy>(wave.nextWaveId == (wave.waveId < 10103 ? wave.waveId + 1 : 0) && wave.waveId <= 10103, wave.waveId, "nextWaveId", "mission 1 runs 10101, 10102, 10103 and ends");
            check.That<Configs.MapStroy>(wave is { waveKind: 0, spawnStoryId: 0, beginStoryId: 0, endStoryId: 0 }, wave.waveId, "waveKind", "mission 1 has no timed waves and no dialogues");
            check.That<Configs.MapStroy>(wave.bannerTitle.Length > 0, wave.waveId, "bannerTitle", "every wave of mission 1 has a banner");
            foreach (var unit in Units(check, wave.spawnCombatIds))
                check.That<Configs.MapStroyCombat>(unit.preSpawn == 0 && (unit.camp != (int)Camps.Blue || unit.unitSpecificType == (int)UnitSpecificType.Planes), unit.combatId, "preSpawn", "mission 1 pre-spawns nothing, and its friends are planes");
        }
    }
}
