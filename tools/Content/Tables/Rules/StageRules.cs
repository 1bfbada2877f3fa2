using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class StageRules
{
    const int Tutorial = 10000, FirstStage = 10001, SurvivalMode = 10001;

    /// <summary>Missions whose player starts where GenPos says.</summary>
    static readonly int[] startFromPoints = [1, 2, 20];

    static readonly string[] lesson =
        ["JoyStickLeft", "JoyStickRight", "AeroLeft", "UpSpeed", "FlameMissile", "Cannon", "MissileTarget", "Missile"];

    public static void Chapters(TableCheck check)
    {
        var levels = check.Table<Configs.levelUp>().mDataMap.Count;
        check.Complete<Configs.Gamechapter>(101, 104, "there are four chapters");
        foreach (var (id, row) in check.Table<Configs.Gamechapter>().mDataMap)
        {
            check.That<Configs.Gamechapter>(row.chapterId > levels, id, "id", "lies among the player levels: the level-up window would list its functions");
            check.That<Configs.Gamechapter>(row.chapterTitles.Split('|').Length == 2, id, "chapterTitles", "write title|name");
            check.That<Configs.Gamechapter>(row.stageIds.Split('|').All(stage => int.Parse(stage, CultureInfo.InvariantCulture) / 10000 == row.chapterId - 100), id, "stageIds", "lists a stage of another chapter");
        }
    }

    public static void Stages(TableCheck check)
    {
        var stages = check.Table<Configs.Gamestage>().mDataMap.Values.ToArray();
        var sounds = JsonNode.Parse(CfgDataReader.ReadConfigText("AudioConfig"))!.AsObject();
        check.That<Configs.Gamestage>(stages is [{ stageId: FirstStage }, .., { stageId: Tutorial, nextStageId: FirstStage }], $"begins with {FirstStage} and ends with the tutorial {Tutorial}, which leads there");
        for (var i = 0; i < stages.Length; i++)
        {
            var stage = stages[i];
            if (stage.stageId != Tutorial)
                check.That<Configs.Gamestage>(stage.nextStageId == (i + 2 < stages.Length ? stages[i + 1].stageId : 0), stage.stageId, "nextStageId", "rows stand in the order of play");
            check.That<Configs.Gamestage>(stage.gameModeName is nameof(GameModes.Map_Ship) or nameof(GameModes.Map_Guide), stage.stageId, "gameModeName", "is Map_Ship or Map_Guide");
            check.That<Configs.Gamestage>(Enum.TryParse<TerrainNames>(stage.terrainName, out var terrain) && check.Has<Configs.Map>((int)terrain), stage.stageId, "terrainName", "no such terrain in Map");
            check.That<Configs.Gamestage>(stage.taskTexts.Split('|').Length <= 3, stage.stageId, "taskTexts", "three lines at most");
            check.That<Configs.Gamestage>(IsLoadout(check, stage.recommendLoadout), stage.stageId, "recommendLoadout", "write plane|missile|cannon");
            check.That<Configs.Gamestage>(sounds.ContainsKey(stage.bgmName), stage.stageId, "bgmName", "AudioConfig has no such word");
            CheckPlace(check, stage);
        }
        foreach (var (id, map) in check.Table<Configs.Map>().mDataMap)
            check.That<Configs.Map>(Enum.TryParse<TerrainNames>(map.mapTerrain, out var terrain) && (int)terrain == map.mapId, id, "terrainName", "the id is the terrain's number");
    }

    static bool IsLoadout(TableCheck check, string text) => text.Split('|') is [var plane, var missile, var cannon]
        && check.Has<Configs.PlaneCode>(plane) && check.Has<Configs.MissileAttr>(missile) && check.Has<Configs.CannonAttr>(cannon);

    static void CheckPlace(TableCheck check, Configs.GamestageData stage)
    {
        if (!TryVector(stage.spawnPos, out var start) || !TryVector(stage.areaCenter, out var centre) || !TryVector(stage.spawnEuler, out _) || !TryVector(stage.areaHalfSize + ",0", out var half))
        {
            check.That<Configs.Gamestage>(false, stage.stageId, "spawnPos", "places are x,y,z, the half size is x,z, all without brackets");
            return;
        }
        check.That<Configs.Gamestage>(Inside(start, centre, half.X, half.Y, stage.areaAngle) && start.Y > 0 && start.Y < stage.areaMaxHeight, stage.stageId, "spawnPos", "lies outside the battle area");
    }

    static bool Inside(Vector3 point, Vector3 centre, float halfX, float halfZ, float angle)
    {
        var local = Vector3.Transform(point - centre, Quaternion.CreateFromYawPitchRoll(-angle * MathF.PI / 180, 0, 0));
        return MathF.Abs(local.X) <= halfX && MathF.Abs(local.Z) <= halfZ;
    }

    static bool TryVector(string text, out Vector3 vector)
    {
        var parts = text.Split(',').Select(part => float.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : float.NaN).ToArray();
        vector = parts.Length == 3 ? new(parts) : default;
        return parts.Length == 3 && !parts.Any(float.IsNaN);
    }

    public static void StartPoints(TableCheck check)
    {
        var points = GenPosMgr.GetInst();
        check.That(points.spawnPoints.Count > 0 && points.aiPosInfos.Count == 1 && points.GetAiInfo(GameModes.Map_Ship) != null, "GenPos", "needs points, and the one rule AI");
        foreach (var stage in check.Table<Configs.Gamestage>().mDataMap.Values.Where(stage => startFromPoints.Contains(stage.missionIndex) || stage.stageId == Tutorial))
        {
            if (!Enum.TryParse<TerrainNames>(stage.terrainName, out var terrain) || !TryVector(stage.areaCenter, out var centre) || !TryVector(stage.areaHalfSize + ",0", out var half))
                continue;
            var area = points.GetPlayerInfo(GameModes.Map_Ship, terrain);
            check.That(area != null, "GenPos", $"Player_{terrain} is missing: stage {stage.stageId} starts there");
            check.That(area == null || Inside(area.center, centre, half.X - area.maxRadius, half.Y - area.maxRadius, stage.areaAngle), "GenPos", $"Player_{terrain} lies outside the area of stage {stage.stageId}");
            for (var x = -half.X; x <= half.X; x += 500)
            {
                for (var z = -half.Y; z <= half.Y; z += 500)
                {
                    if (points.PointsBeyond(centre + new Vector3(x, 1000, z), points.GetAiInfo(GameModes.Map_Ship)!.pointDistance).Count >= 2)
                        continue;
                    check.That(false, "GenPos", $"fewer than two points lie far enough from {x},{z}, in the area of stage {stage.stageId}");
                    return;
                }
            }
        }
    }

    public static void Lesson(TableCheck check)
    {
        var steps = Map_GuideDataMgr.GetInst().steps;
        check.That(steps.Keys.Order().SequenceEqual(Enumerable.Range(1, steps.Count)), "Map_Guide", "steps count from 1 without gaps");
        check.That(steps.OrderBy(step => step.Key).Select(step => step.Value.specialOp).Where(word => word.Length > 0).SequenceEqual(lesson), "Map_Guide",
            $"the operations are, each once and in this order: {string.Join(", ", lesson)}");
        foreach (var (number, step) in steps)
            check.That(step.duration > 0, "Map_Guide", $"step {number} has no duration");
    }

    public static void Survival(TableCheck check)
    {
        var sounds = JsonNode.Parse(CfgDataReader.ReadConfigText("AudioConfig"))!.AsObject();
        check.Complete<Configs.Survivalmode>(SurvivalMode, SurvivalMode, "the survival screen reads it");
        foreach (var (id, stage) in check.Table<Configs.Survivalstage>().mDataMap)
        {
            check.That<Configs.Survivalstage>(!check.Has<Configs.Gamestage>(id), id, "id", "a story stage has the same id");
            check.That<Configs.Survivalstage>(IsLoadout(check, stage.recommendLoadout), id, "recommendLoadout", "write plane|missile|cannon");
            check.That<Configs.Survivalstage>(sounds.ContainsKey(stage.bgmName), id, "bgmName", "AudioConfig has no such word");
            check.That<Configs.Survivalstage>(Enum.TryParse<TerrainNames>(stage.terrainName, out _), id, "terrainName", "no such terrain");
            check.That<Configs.Survivalstage>(stage is { spawnPos.Length: 3, spawnEuler.Length: 3, areaCenter.Length: 3 }, id, "spawnPos", "places have three numbers");
            check.That<Configs.Survivalstage>(stage.areaHalfSize is [> 2000, > 2000], id, "areaHalfSize", "two numbers above 2000: the enemies' area is 2000 smaller");
            check.That<Configs.Survivalstage>(check.Has<Configs.SurvivalData>(stage.missionIndex * 1000 + 1), id, "missionIndex", "SurvivalData has no waves of this map");
        }
        var before = new Configs.SurvivalDataData();
        foreach (var (id, wave) in check.Table<Configs.SurvivalData>().mDataMap)
        {
            var first = wave.survivalWaveId % 1000 == 1;
            check.That<Configs.SurvivalData>(first || wave.survivalWaveId == before.survivalWaveId + 1, id, "id", "waves stand in order, from 1 without gaps");
            check.That<Configs.SurvivalData>(first || wave.goldReward > before.goldReward, id, "goldReward", "is the sum so far: it rises");
            check.That<Configs.SurvivalData>(wave.enemyList1.Length + wave.enemyList2.Length + wave.enemyList3.Length > 0, id, "enemyList1", "nobody comes");
            WaveRules.CheckOffer<Configs.SurvivalData>(check, id, wave.buffList, wave.buffProList);
            before = wave;
        }
    }
}
