/*
 * Checks the chapters, the story stages with their terrains, and the survival mode against rules
 * that mostly join several tables. Each public method takes a TableCheck, reads the loaded tables
 * through it and reports faults through Needs, either for one row or for a whole table. Stages and
 * Survival share CheckBattle for the terrain, music and loadout columns that both kinds of stage
 * have, and Survival hands the buffs of its waves to WaveRules.CheckOffer. Nothing is kept between
 * calls.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class StageRules
{
    public static void Chapters(TableCheck check)
    {
        // The number of rows serves as the highest level. With 101 levels, chapter 101 would no
        // longer lie above them and would be reported.
        int levels = check.Table<Configs.levelUp>().mDataMap.Count;
        check.Complete<Configs.Gamechapter>(101, 104, "there are four chapters");
        foreach (var (line, row) in check.Each(check.Table<Configs.Gamechapter>()))
        {
            // A stage id carries its chapter in front of the last four digits: 20003 / 10000 = 2
            // fits chapter 102. An empty cell splits into one empty text, which is no number, so a
            // chapter without stages fails as well.
            bool own = row.stageIds.Split('|').All(stage =>
                int.TryParse(stage, CultureInfo.InvariantCulture, out int id) && id / 10000 == row.chapterId - 100);
            line.Needs(row.chapterId > levels, "id", "lies among the player levels: the level-up window would list its functions");
            line.Needs(row.chapterTitles.Split('|').Length == 2, "chapterTitles", "write title|name");
            line.Needs(own, "stageIds", "lists a stage of another chapter");
        }
    }

    public static void Stages(TableCheck check)
    {
        // Neighbours are compared by their index below, so the order of the rows matters here, not
        // only their ids.
        Configs.GamestageData[] stages = check.Table<Configs.Gamestage>().mDataMap.Values.ToArray();
        check.Needs<Configs.Gamestage>(stages is [{ stageId: Rows.FirstStage }, .., { stageId: Rows.FlightSchool, nextStageId: Rows.FirstStage }],
            $"begins with {Rows.FirstStage} and ends with the tutorial {Rows.FlightSchool}, which leads there");
        for (int i = 0; i < stages.Length; i++)
        {
            Configs.GamestageData stage = stages[i];
            RowCheck line = check.Line<Configs.Gamestage>(stage.stageId);
            // The tutorial stands last but leads back to the first stage, so the story ends one
            // row earlier. With five rows, row 2 leads to row 3 (2 + 2 < 5), row 3 must have 0,
            // and row 4 is the tutorial.
            int next = stage.stageId == Rows.FlightSchool ? Rows.FirstStage : i + 2 < stages.Length ? stages[i + 1].stageId : 0;
            line.Needs(stage.nextStageId == next, "nextStageId", "rows stand in the order of play");
            line.Needs(stage.gameModeName is nameof(GameModes.Map_Ship) or nameof(GameModes.Map_Guide), "gameModeName", "is Map_Ship or Map_Guide");
            line.Needs(stage.taskTexts.Split('|').Length <= 3, "taskTexts", "three lines at most");
            CheckBattle(check, line, stage.terrainName, stage.bgmName, stage.recommendLoadout);
            // A null place means that the texts could not be read, which is reported as a fault of
            // the format. Otherwise the start must lie within the area, above height 0 and below
            // areaMaxHeight, both limits excluded.
            if (StagePlace.Of(stage) is { } place)
                line.Needs(place.Holds(place.Start) && place.Start.Y > 0 && place.Start.Y < stage.areaMaxHeight, "spawnPos", "lies outside the battle area");
            else
                line.Needs(false, "spawnPos", "places are x,y,z and the half size x,z, all without brackets");
        }
        foreach (var (line, map) in check.Each(check.Table<Configs.Map>()))
        {
            // CheckBattle turns a terrain into its enum number and looks for that id in Map, which
            // works only while both numbers agree.
            bool known = Enum.TryParse<TerrainNames>(map.mapTerrain, out TerrainNames terrain);
            line.Needs(known && (int)terrain == map.mapId, "terrainName", "the id is the terrain's number");
        }
    }

    static void CheckBattle(TableCheck check, RowCheck line, string terrainName, string music, string loadout)
    {
        bool known = Enum.TryParse<TerrainNames>(terrainName, out TerrainNames terrain) && check.Has<Configs.Map>((int)terrain);
        JsonObject sounds = JsonNode.Parse(CfgDataReader.ReadConfigText("AudioConfig"))!.AsObject();
        // The pattern accepts exactly three parts, and each is looked up in the table for its
        // position, so a swapped missile and cannon are found too.
        bool complete = loadout.Split('|') is [var plane, var missile, var cannon]
            && check.Has<Configs.PlaneCode>(plane) && check.Has<Configs.MissileAttr>(missile) && check.Has<Configs.CannonAttr>(cannon);
        line.Needs(known, "terrainName", "no such terrain in Map");
        line.Needs(sounds.ContainsKey(music), "bgmName", "AudioConfig has no such word");
        line.Needs(complete, "recommendLoadout", "write plane|missile|cannon");
    }

    public static void Survival(TableCheck check)
    {
        check.Complete<Configs.Survivalmode>(Rows.Survival, Rows.Survival, "the survival screen reads it");
        foreach (var (line, stage) in check.Each(check.Table<Configs.Survivalstage>()))
        {
            CheckBattle(check, line, stage.terrainName, stage.bgmName, stage.recommendLoadout);
            line.Needs(!check.Has<Configs.Gamestage>(stage.stageId), "id", "a story stage has the same id");
            line.Needs(stage is { spawnPos.Length: 3, spawnEuler.Length: 3, areaCenter.Length: 3 }, "spawnPos", "places have three numbers");
            line.Needs(stage.areaHalfSize is [> 2000, > 2000], "areaHalfSize", "two numbers above 2000: the enemies' area is 2000 smaller");
            // The first wave of map 3 has the id 3 * 1000 + 1 = 3001. Later waves need no look
            // here, because the loop below refuses gaps.
            line.Needs(check.Has<Configs.SurvivalData>(stage.missionIndex * 1000 + 1), "missionIndex", "SurvivalData has no waves of this map");
        }
        // An empty row stands in for the one before the first, so the loop needs no null check.
        var before = new Configs.SurvivalDataData();
        foreach (var (line, wave) in check.Each(check.Table<Configs.SurvivalData>()))
        {
            // A wave whose number is 1 begins a new map, so its id and its gold are not compared
            // with the last wave of the map before. After 3001 only 3002 or the first wave of a
            // map may follow.
            bool first = wave.survivalWaveId % 1000 == 1;
            line.Needs(first || wave.survivalWaveId == before.survivalWaveId + 1, "id", "waves stand in order, from 1 without gaps");
            line.Needs(first || wave.goldReward > before.goldReward, "goldReward", "is the sum so far: it rises");
            line.Needs(wave.enemyList1.Length + wave.enemyList2.Length + wave.enemyList3.Length > 0, "enemyList1", "the wave has no enemies");
            WaveRules.CheckOffer(check, line, wave.buffList, wave.buffProList);
            before = wave;
        }
    }
}
