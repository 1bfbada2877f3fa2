using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Fills the empty seats of a battle with robots, so that a single player can play every mode.</summary>
public static class RobotCrew
{
    /// <summary>Table id of the weakest kind of robot, number of kinds, and player levels for each of them.</summary>
    const int FirstGrade = 2001, Grades = 5, LevelsAGrade = 6;

    /// <summary>Prefix of the names of robots, so that players can tell them from people. The game's font has this character.</summary>
    public const string Mark = "☼ ";

    /// <param name="people">with their camps; there may be none</param>
    /// <param name="seats">both camps together</param>
    public static List<Fighter> Fill(IReadOnlyList<Fighter> people, int seats, Random luck)
    {
        var all = new List<Fighter>(people);
        string[] names =
            [.. NameConfigMgr.Instance.tableData.mDataMap.Values.Select(row => row.name).Distinct().Except(people.Select(fighter => fighter.Name))];
        luck.Shuffle(names);
        for (int robot = 1; all.Count < seats && Like(people, luck) is { } flier; robot++)
        {
            all.Add(flier with
            {
                User = robot,
                Name = Mark + (names.Length > 0 ? names[robot % names.Length] : $"{robot}"),
                Camp = all.Count(fighter => fighter.Camp == Fighter.Blue) < (seats + 1) / 2 ? Fighter.Blue : Fighter.Red,
            });
        }
        return all;
    }

    /// <summary>Creates a robot that matches the level of these players. It has no seat yet.</summary>
    public static Fighter? Like(IReadOnlyList<Fighter> people, Random luck)
    {
        int level = people.Count == 0 ? 1 : (int)people.Average(fighter => fighter.Level);
        int grade = FirstGrade + Math.Clamp(level / LevelsAGrade, 0, Grades - 1);
        if (AiPlaneAttrMgr.Instance.GetById(grade) is not { } row)
            return null;
        string plane = row.planeCodes[luck.Next(row.planeCodes.Length)];
        return new Fighter
        {
            User = 0,
            Name = Mark,
            Camp = Fighter.Blue,
            Plane = plane,
            Skin = $"{PlaneConfigureMgr.Instance.GetPlaneCode(plane)?.defaultSkinId}",
            Level = level,
            RobotGrade = grade,
            Numbers = PlaneNumbers.Of(row),
        };
    }
}
