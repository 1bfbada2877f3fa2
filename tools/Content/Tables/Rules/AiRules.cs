using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class AiRules
{
    /// <summary>Grades that scripts name: practice targets, and the planes that missions 20 and 3 call.</summary>
    static readonly int[] fixedGrades = [1001, 4005, 4031];

    public static void Grades(TableCheck check)
    {
        var planes = check.Table<Configs.AiPlaneAttr>().mDataMap;
        var actions = check.Table<Configs.AiActionParam>().mDataMap;
        foreach (var (id, row) in planes)
        {
            check.That<Configs.AiPlaneAttr>(actions.ContainsKey(id), id, "id", "AiActionParam has no row for it");
            check.That<Configs.AiPlaneAttr>(row.planeCodes.Length > 0, id, "planeCodes", "names no plane");
        }
        foreach (var (id, row) in actions)
        {
            check.That<Configs.AiActionParam>(planes.ContainsKey(id), id, "id", "AiPlaneAttr has no row for it");
            check.That<Configs.AiActionParam>(row.moveTimes.Length > 0, id, "moveTimes", "is empty");
            check.That<Configs.AiActionParam>(check.Has<Configs.AIKeepDir>(row.moveLevel), id, "moveLevel", $"AIKeepDir has no row {row.moveLevel}");
        }
        foreach (var grade in fixedGrades)
            check.That<Configs.AiPlaneAttr>(planes.ContainsKey(grade.ToString()), $"row {grade} is missing: a script names it");
        check.Complete<Configs.UAVAttr>(1, 1, "a script names it");
        check.That<Configs.AIComArgs>(check.Table<Configs.AIComArgs>().mDataList.Count == 1, "has exactly one row");
        check.Complete<Configs.BuidingAttr>(19, 19, "mission 5 hides it until its turn");
        foreach (var (id, row) in check.Table<Configs.AAGunAttr>().mDataMap)
            check.That<Configs.AAGunAttr>(row.pauseMin <= row.pauseMax, id, "pauseMin", "is above pauseMax");
        foreach (var (id, row) in check.Table<Configs.LockedTankAttr>().mDataMap)
            check.That<Configs.LockedTankAttr>(row.pauseMin <= row.pauseMax, id, "pauseMin", "is above pauseMax");
        foreach (var (id, row) in check.Table<Configs.AAMissileAttr>().mDataMap)
            check.That<Configs.AAMissileAttr>(row.fireIntervals.Length > 0, id, "fireIntervals", "is empty");
        foreach (var (id, row) in check.Table<Configs.SubmarineAttr>().mDataMap)
            check.That<Configs.SubmarineAttr>(row.fireIntervals.Length > 0, id, "fireIntervals", "is empty");
    }

    public static void Moves(TableCheck check)
    {
        var rows = check.Table<Configs.AIMoveState>().mDataList;
        for (var i = 0; i < rows.Count; i++)
        {
            check.That<Configs.AIMoveState>(rows.FindIndex(row => row.moveType == rows[i].moveType) == i, i, "moveType", "stands twice");
            check.That<Configs.AIMoveState>(rows[i].holdTimes.Length > 0, i, "holdTimes", "is empty");
            check.That<Configs.AIMoveState>(!rows[i].canMirror || rows.Any(row => row.moveType == rows[i].mirrorType), i, "mirrorType", "has no row");
        }
        foreach (var type in (SPlaneAIMT[])[SPlaneAIMT.fri, SPlaneAIMT.fli])
            check.That<Configs.AIMoveState>(rows.Any(row => row.moveType == type), $"the move {type} is missing: planes fall back on it");
        foreach (var level in check.Table<Configs.AiActionParam>().mDataMap.Values.Select(row => row.moveLevel).Distinct().Order())
            CheckLevel(check, rows, level);
    }

    /// <summary>Wherever a plane is, some move fits; escorts do not count, since they are not always allowed.</summary>
    static void CheckLevel(TableCheck check, List<Configs.AIMoveStateData> rows, int level)
    {
        var usual = rows.Where(row => row.moveType is not (SPlaneAIMT.elc or SPlaneAIMT.erc) && AIMoveStateMgr.GetWeightAt(row.levelWeights, level) > 0).ToArray();
        for (var distance = 0f; distance <= 16000; distance += 50)
        {
            for (var height = 0f; height <= 4500; height += 50)
            {
                for (var sector = 1; sector <= 8; sector++)
                {
                    if (usual.Any(row => AIMoveStateMgr.InDistance(row, distance * distance) && AIMoveStateMgr.InSector(row, sector) && row.minHeight <= height && height <= row.maxHeight))
                        continue;
                    check.That<Configs.AIMoveState>(false, $"no move fits at level {level}, distance {distance}, height {height}, sector {sector}");
                    return;
                }
            }
        }
    }
}
