/*
 * Checks the tables that steer computer-controlled units: grades of planes, ground and sea units,
 * and the moves that planes choose from. The public methods can run alone and in any order. Grades
 * and GroundAndSea compare rows and ask for ids that scripts name; Moves tests the rows of
 * AIMoveState and then has CheckLevel search for positions without a move. CheckLevel asks
 * AIMoveStateMgr about weights, distances and sectors instead of repeating its conditions.
 */
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class AiRules
{
    /// <summary>Grades of planes that missions call in their code: practice targets, and the staff in mission 20.</summary>
    static readonly int[] fixedGrades = [1001, 4005];

    /// <summary>Units that the code of missions 2 and 20 calls by their id: a friendly unit and the towers.</summary>
    static readonly int[] fixedUnits = [1, 20901];

    public static void Grades(TableCheck check)
    {
        foreach (var (line, row) in check.Each(check.Table<Configs.AiPlaneAttr>()))
        {
            // Together with the same check in the next loop this keeps the ids of both tables
            // equal: a grade needs its row in each.
            line.Needs(check.Has<Configs.AiActionParam>(row.id), "id", "AiActionParam has no row for it");
            line.Needs(row.planeCodes.Length > 0, "planeCodes", "names no plane");
        }
        foreach (var (line, row) in check.Each(check.Table<Configs.AiActionParam>()))
        {
            line.Needs(check.Has<Configs.AiPlaneAttr>(row.id), "id", "AiPlaneAttr has no row for it");
            line.Needs(check.Has<Configs.AIKeepDir>(row.moveLevel), "moveLevel", $"AIKeepDir has no row {row.moveLevel}");
            line.Needs(row.moveTimes.Length > 0, "moveTimes", "is empty");
        }
        // The ids stand in code, not in a table, so no check of references would notice that such
        // a row was deleted.
        foreach (int grade in fixedGrades)
            check.Complete<Configs.AiPlaneAttr>(grade, grade, "a script names it");
        foreach (int unit in fixedUnits)
            check.Complete<Configs.MapStroyCombat>(unit, unit, "a script names it");
        check.Needs<Configs.AIComArgs>(check.Table<Configs.AIComArgs>().mDataList.Count == 1, "has exactly one row");
    }

    public static void GroundAndSea(TableCheck check)
    {
        check.Complete<Configs.UAVAttr>(1, 1, "a script names it");
        check.Complete<Configs.BuidingAttr>(19, 19, "mission 5 hides it until its turn");
        // Equal values pass and make a pause of fixed length.
        foreach (var (line, row) in check.Each(check.Table<Configs.AAGunAttr>()))
            line.Needs(row.pauseMin <= row.pauseMax, "pauseMin", "is above pauseMax");
        foreach (var (line, row) in check.Each(check.Table<Configs.LockedTankAttr>()))
            line.Needs(row.pauseMin <= row.pauseMax, "pauseMin", "is above pauseMax");
        foreach (var (line, row) in check.Each(check.Table<Configs.AAMissileAttr>()))
            line.Needs(row.fireIntervals.Length > 0, "fireIntervals", "is empty");
        foreach (var (line, row) in check.Each(check.Table<Configs.SubmarineAttr>()))
            line.Needs(row.fireIntervals.Length > 0, "fireIntervals", "is empty");
    }

    public static void Moves(TableCheck check)
    {
        List<Configs.AIMoveStateData> rows = check.Table<Configs.AIMoveState>().mDataList;
        for (int i = 0; i < rows.Count; i++)
        {
            // The rows of this table are addressed by their position in the list, not by an id.
            RowCheck line = check.Line<Configs.AIMoveState>(i);
            // FindIndex returns the first row with this type, so only later ones are reported: if
            // rows 2 and 5 share a type, the error stands at row 5.
            line.Needs(rows.FindIndex(row => row.moveType == rows[i].moveType) == i, "moveType", "stands twice");
            line.Needs(rows[i].holdTimes.Length > 0, "holdTimes", "is empty");
            // mirrorType matters only with canMirror; then some row must have that type.
            line.Needs(!rows[i].canMirror || rows.Any(row => row.moveType == rows[i].mirrorType), "mirrorType", "has no row");
        }
        foreach (SPlaneAIMT type in (SPlaneAIMT[])[SPlaneAIMT.fri, SPlaneAIMT.fli])
            check.Needs<Configs.AIMoveState>(rows.Any(row => row.moveType == type), $"the move {type} is missing: planes fall back on it");
        // Only levels that a grade uses are searched, each once and in ascending order. A level
        // that no grade has may have gaps.
        foreach (int level in check.Table<Configs.AiActionParam>().mDataMap.Values.Select(row => row.moveLevel).Distinct().Order())
            CheckLevel(check, rows, level);
    }

    /// <summary>Checks that there is a possible move for every position of a plane. Escort moves do not count, because they are not always allowed.</summary>
    static void CheckLevel(TableCheck check, List<Configs.AIMoveStateData> rows, int level)
    {
        // A move with weight 0 at this level does not count, so a gap can come from the weights as
        // well as from the ranges.
        Configs.AIMoveStateData[] usual = rows.Where(row => row.moveType is not (SPlaneAIMT.elc or SPlaneAIMT.erc)
            && AIMoveStateMgr.GetWeightAt(row.levelWeights, level) > 0).ToArray();
        // Tries 321 distances, 91 heights and 8 sectors, over 230,000 positions per level.
        // Filtering by distance out here keeps the inner loops short. Multiples of 50 are exact in
        // a float, so both ends are reached.
        for (float distance = 0f; distance <= 16000; distance += 50)
        {
            // InDistance gets the square of the distance, so the plain distance would test the
            // wrong range.
            Configs.AIMoveStateData[] near = usual.Where(row => AIMoveStateMgr.InDistance(row, distance * distance)).ToArray();
            for (float height = 0f; height <= 4500; height += 50)
            {
                for (int sector = 1; sector <= 8; sector++)
                {
                    // Both ends of the height range count, so moves for 0 to 500 and 500 to 900
                    // leave no gap at 500.
                    if (near.Any(row => AIMoveStateMgr.InSector(row, sector) && row.minHeight <= height && height <= row.maxHeight))
                        continue;
                    check.Needs<Configs.AIMoveState>(false, $"no move fits at level {level}, distance {distance}, height {height}, sector {sector}");
                    // Stops at the first gap, because its neighbours mostly belong to the same one
                    // and would flood the report.
                    return;
                }
            }
        }
    }
}
