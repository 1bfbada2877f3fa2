using System.Numerics;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

/// <summary>Checks the two tables with a format of their own: start points and the flight lesson.</summary>
static class StartRules
{
    const int PointsApart = 500, FlightHeight = 1000;

    /// <summary>Missions whose player starts at a point of the table GenPos. Mission 0 is the flight lesson.</summary>
    static readonly int[] fromPoints = [0, 1, 2, 20];

    static readonly string[] lesson =
        ["JoyStickLeft", "JoyStickRight", "AeroLeft", "UpSpeed", "FlameMissile", "Cannon", "MissileTarget", "Missile"];

    public static void Points(TableCheck check)
    {
        if (Load(check, "GenPos", static () => GenPosMgr.Instance) is not { } points)
            return;
        GenAiPosInfo? rule = points.GetAiInfo(GameModes.Map_Ship);
        check.Needs(points.spawnPoints.Count > 0 && rule is not null, "GenPos", "needs points, and the rule AI");
        foreach (Configs.GamestageData? stage in check.Table<Configs.Gamestage>().mDataMap.Values.Where(stage => fromPoints.Contains(stage.missionIndex)))
        {
            if (rule is null || StagePlace.Of(stage) is not { } place || !Enum.TryParse<TerrainNames>(stage.terrainName, out TerrainNames terrain))
                continue;
            GenPlayerPosInfo? area = points.GetPlayerInfo(GameModes.Map_Ship, terrain);
            check.Needs(area is not null, "GenPos", $"Player_{terrain} is missing: stage {stage.stageId} starts there");
            check.Needs(area is null || place.Holds(area.center, area.maxRadius), "GenPos", $"Player_{terrain} lies outside the area of stage {stage.stageId}");
            if (Lonely(points, place, rule.pointDistance) is { } spot)
                check.Needs(false, "GenPos", $"fewer than two points lie far enough from {spot}, in the area of stage {stage.stageId}");
        }
    }

    /// <summary>Loads a table with a format of its own. If the game cannot read it, reports why and returns null.</summary>
    static T? Load<T>(TableCheck check, string table, Func<T> load) where T : class
    {
        try
        {
            return load();
        }
        catch (InvalidDataException error)
        {
            check.Needs(false, table, error.Message);
            return null;
        }
    }

    /// <summary>A place in the area from which fewer than two start points for enemies are far enough away; null when there is none.</summary>
    static Vector3? Lonely(GenPosMgr points, StagePlace place, float distance)
    {
        for (float x = -place.Half.X; x <= place.Half.X; x += PointsApart)
        {
            for (float z = -place.Half.Y; z <= place.Half.Y; z += PointsApart)
            {
                Vector3 spot = place.Centre + new Vector3(x, FlightHeight, z);
                if (points.PointsBeyond(spot, distance).Count < 2)
                    return spot;
            }
        }
        return null;
    }

    public static void Lesson(TableCheck check)
    {
        if (Load(check, "Map_Guide", static () => Map_GuideDataMgr.Instance.steps) is not { } steps)
            return;
        IEnumerable<string> operations = steps.OrderBy(step => step.Key).Select(step => step.Value.specialOp).Where(word => word.Length > 0);
        check.Needs(steps.Keys.Order().SequenceEqual(Enumerable.Range(1, steps.Count)), "Map_Guide", "steps count from 1 without gaps");
        check.Needs(operations.SequenceEqual(lesson), "Map_Guide", $"the operations are, each once and in this order: {string.Join(", ", lesson)}");
        foreach (var (number, step) in steps)
            check.Needs(step.duration > 0, "Map_Guide", $"step {number} has no duration");
    }
}
