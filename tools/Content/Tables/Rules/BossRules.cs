/*
 * Takes each boss's stageList apart, as in "12:301,302|13:303", where a wave stands before the
 * colon and its weak points after it, and follows every id through the unit table to its mount.
 */
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

/// <summary>Checks that the weak points of each boss exist and are attached to one of its parts.</summary>
static class BossRules
{
    /// <summary>
    /// The part of a mount before its first "_" must equal one of these, capitals included.
    /// </summary>
    static readonly string[] parts = ["LeftMissile", "RightMissile", "LaunchPort", "WingPropeller", "MainPropeller", "WeakSpot"];

    public static void Stages(TableCheck check)
    {
        foreach (var (line, boss) in check.Each(check.Table<Configs.BossPlaneAttr>()))
        {
            foreach (string? stage in boss.stageList.Split('|', StringSplitOptions.RemoveEmptyEntries))
            {
                string[] halves = stage.Split(':');
                line.Needs(halves.Length == 2 && check.Has<Configs.MapStroy>(halves[0]), "stageList", $"\"{stage}\" belongs to no wave");
                // Without a colon the last half is the whole stage, so its ids are still checked
                // after the error above.
                foreach (string? id in halves[^1].Split(','))
                    line.Needs(IsWeakPoint(check, id), "stageList", $"{id} is no weak point on a part of the boss");
            }
        }
    }

    /// <summary>
    /// Each step needs the one before: the unit must be a weakness, its unitConfigId must have a
    /// row in WeaknessAttr, and that row's mount must start with a known part, as "LeftMissile_2"
    /// does. A missing row fails the pattern and gives false.
    /// </summary>
    static bool IsWeakPoint(TableCheck check, string id) =>
        check.Table<Configs.MapStroyCombat>().Find(id) is { unitSpecificType: (int)UnitSpecificType.Weakness } row
        && check.Table<Configs.WeaknessAttr>().Find(row.unitConfigId) is { } point && parts.Contains(point.mount.Split('_')[0]);
}
