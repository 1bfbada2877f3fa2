using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Robots take the seats that are left, so that one player alone can play every mode.</summary>
public static class RobotCrew
{
    /// <summary>Rows of the tables for robots, from the gentlest on.</summary>
    const int FirstGrade = 2001, Grades = 5, LevelsAGrade = 6;

    /// <summary>Nobody must take a robot for a person.</summary>
    const string Mark = "⚙ ";

    /// <param name="people">with their camps; there may be none</param>
    /// <param name="seats">both camps together</param>
    public static List<Fighter> Fill(IReadOnlyList<Fighter> people, int seats, Random luck)
    {
        var all = new List<Fighter>(people);
        int level = people.Count == 0 ? 1 : (int)people.Average(fighter => fighter.Level);
        int grade = FirstGrade + Math.Clamp(level / LevelsAGrade, 0, Grades - 1);
        string[] names = [.. NameConfigMgr.Instance.tableData.mDataMap.Values.Select(row => row.name).Distinct().Except(people.Select(fighter => fighter.Name))];
        luck.Shuffle(names);
        AiPlaneAttrMgr planes = AiPlaneAttrMgr.Instance;
        for (int robot = 1; all.Count < seats && planes.GetById(grade) is { } row; robot++)
        {
            string plane = row.planeCodes[luck.Next(row.planeCodes.Length)];
            all.Add(new Fighter
            {
                User = robot,
                Name = Mark + (names.Length > 0 ? names[robot % names.Length] : $"{robot}"),
                Camp = all.Count(fighter => fighter.Camp == Fighter.Blue) < (seats + 1) / 2 ? Fighter.Blue : Fighter.Red,
                Plane = plane,
                Skin = $"{PlaneConfigureMgr.Instance.GetPlaneCode(plane)?.defaultSkinId}",
                Level = level,
                RobotGrade = grade,
                Numbers = PlaneNumbers.Of(row),
            });
        }
        return all;
    }
}
