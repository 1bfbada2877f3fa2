/*
 * Supplies a small, fixed set of game tables as JSON text and hands it to a server in one of two
 * ways. Load builds a TableSet from the texts in memory, for a server inside the test process.
 * Save packs the same texts with a cipher and writes them to a folder, together with the cipher's
 * own settings, for a server that runs as a program. Map and Id turn bare rows into the JSON shape
 * of a table while the static array is filled, which happens once per process.
 */
using System.Text.Json;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>The smallest content with which all functions of the server work.</summary>
public static class GameContent
{
    /// <summary>
    /// Rows refer to each other by id, and tests count on the amounts, so a change here can break
    /// sums elsewhere. Rewards are pairs of item and count separated by "|", where item 1 is
    /// diamonds and 2 is gold: "2,500|1,20|5,3" of stage 10001 gives 500 gold, 20 diamonds and 3 of
    /// item 5. KillTests adds up exactly this 500 and 20, and the price of 40 for shop row 5. An id
    /// used in LedgerTests.Numbers should keep its meaning here, too. The last day of wheel 2 is
    /// computed as tomorrow, so that it does not expire.
    /// </summary>
    static readonly (string Table, string Json)[] Tables =
    [
        Map("item", """{"id":1,"type":10}""", """{"id":2,"type":10}""", """{"id":5,"type":12}""", """{"id":21,"type":12}""", """{"id":41,"type":12}""",
            """{"id":101,"type":8,"effectValue":"60"}""", """{"id":1012,"type":1}""", """{"id":1013,"type":1}""",
            """{"id":2001,"type":2}""", """{"id":2003,"type":2}""", """{"id":3001,"type":3}""",
            """{"id":6001200,"type":6}""", """{"id":6001203,"type":6}""", """{"id":6001300,"type":6}""", """{"id":7001,"type":7}""", """{"id":7002,"type":7}""",
            """{"id":7000201,"type":11}""", """{"id":900011,"type":9,"effectValue":"10"}""", """{"id":900012,"type":9,"effectValue":"34"}""",
            """{"id":900041,"type":9,"effectValue":"10"}"""),
        Map("Chip", """{"id":900011,"colour":1,"level":1}""", """{"id":900012,"colour":1,"level":2}""", """{"id":900041,"colour":2,"level":1}"""),
        Map("ChipLevel", """{"id":900011,"cost":30,"nextId":900012}""", """{"id":900012}""", """{"id":900041}"""),
        Map("Box", """{"id":8001,"kind":1,"contents":"2,300|5,6"}""", """{"id":8002,"kind":2,"contents":"900011,1|900041,1"}"""),
        Map("PlaneCode", """{"id":"1012","defaultSkinId":6001200,"planeClass":1}""", """{"id":"1013","defaultSkinId":6001300,"planeClass":1}"""),
        Map("PlaneSkin", """{"id":"6001200","planeId":"1012"}""", """{"id":"6001203","planeId":"1012"}""", """{"id":"6001300","planeId":"1013"}"""),
        Map("PlaneUpGrade", """{"Id":101200,"PlaneId":1012,"RadarCost":"5,3","FireControlCore":"1|1|0"}""", """{"Id":101201,"PlaneId":1012,"Level":1}"""),
        Map("planeMaster", """{"id":1012011,"planeId":1012,"needLevel":1,"giveType":2,"giveValue":4001}""",
            """{"id":1012012,"planeId":1012,"needLevel":1,"giveType":2,"giveValue":4002}""",
            """{"id":1012021,"planeId":1012,"needLevel":2,"giveType":1,"giveValue":5000001}"""),
        Map("planeLv", """{"id":1,"exp1":100}""", """{"id":2,"exp1":100}"""),
        Map("BattlePay", """{"id":"missionWon","exp":100,"gold":200,"material":2,"rewards":"101,1","shortest":90}""",
            """{"id":"missionLost","exp":35,"gold":60,"shortest":120}""", """{"id":"wave","exp":11,"rewards":"5,2","shortest":12}"""),
        Map("parameter", """{"id":301,"value":1}""", """{"id":302,"value":7}""", """{"id":321,"value":28}""", """{"id":322,"value":3}""", """{"id":303,"value":3000}""", """{"id":304,"value":999}""", """{"id":201,"value":3}""", """{"id":305,"value":3}""", """{"id":306,"value":100}"""),
        Map("battlePage", """{"id":0}""", """{"id":1,"unlockType":1,"unlockCost":50}"""),
        Map("levelUp", """{"id":1,"exp":100}""", """{"id":2,"exp":200}""", """{"id":3,"exp":300}"""),
        Map("Gamestage", """{"id":10001,"nextStageId":10002,"gameModeName":"Map_Ship","rewards":"2,500|1,20|5,3"}""",
            """{"id":10002,"nextStageId":10003,"gameModeName":"Map_Ship","rewards":"2,700"}""", """{"id":10003,"gameModeName":"Map_Ship","rewards":"1013,1"}""",
            """{"id":10000,"nextStageId":10001,"gameModeName":"Map_Guide"}"""),
        Map("NameConfig", """{"id":1,"name":"Gull"}""", """{"id":2,"name":"Tern"}""", """{"id":3,"name":"Petrel"}"""),
        Map("DirtyConfig", """{"id":1,"prohibit":"barnacle"}"""),
        Map("CannonAttr", """{"id":"3001"}"""), Map("MissileAttr", """{"id":"2001"}"""),
        Map("Survivalstage", """{"id":50001,"missionIndex":1}"""),
        Map("SurvivalData", """{"id":1001,"goldReward":100}""", """{"id":1002,"goldReward":250}""", """{"id":1020,"goldReward":500}"""),
        Map("ShopGoods", """{"id":1013,"itemId":1013,"count":1,"payItem":2,"price":55000,"level":1}""", """{"id":2003,"itemId":2003,"count":1,"payItem":2,"price":500,"level":2}""",
            """{"id":41,"itemId":41,"count":1,"payItem":1,"price":90,"level":2}""", """{"id":5,"itemId":5,"count":5,"payItem":2,"price":40,"level":1}""",
            """{"id":7001,"itemId":7001,"count":1,"payItem":1,"price":20,"level":1}""", """{"id":7002,"itemId":7002,"count":1,"payItem":1,"price":20,"level":1}"""),
        Map("Pay", """{"id":1,"priceCents":99,"diamonds":60,"bonusDiamonds":6,"showInRecharge":1}""", """{"id":2,"priceCents":299,"diamonds":180,"showInRecharge":1}""",
            """{"id":9,"diamonds":5000,"showInRecharge":1}""", """{"id":101,"priceCents":299}"""),
        Map("Draw", """{"id":1,"payItem":2,"price":400,"freeHours":24,"tenthId":8002,"tenthCount":1}"""),
        Map("DrawPrize", """{"id":101,"drawId":1,"itemId":5,"count":10,"chance":60}""", """{"id":102,"drawId":1,"itemId":101,"count":2,"chance":35}""",
            """{"id":103,"drawId":1,"itemId":8001,"count":1,"chance":5}"""),
        Map("Wheel", """{"id":1,"payItem":21,"prices":[1,1,2]}""", $$"""{"id":2,"payItem":21,"prices":[1],"lastDay":"{{DateTime.Now.AddDays(1):yyyy-MM-dd}}"}"""),
        Map("WheelSlot", """{"id":100,"wheelId":1,"itemId":5,"count":8}""", """{"id":101,"wheelId":1,"itemId":6001203,"count":1,"otherId":1,"otherCount":9}""",
            """{"id":102,"wheelId":1,"itemId":2,"count":300}""", """{"id":200,"wheelId":2,"itemId":5,"count":8}"""),
        Map("SignInDay", """{"id":1,"itemId":2,"count":200}""", """{"id":2,"itemId":5,"count":3}"""),
        Map("function", """{"id":30043,"openType":1,"openValue":3}"""), Map("Gamechapter"),
        Map("taskDaily", """{"id":1001,"target":1,"rewardId1":2,"rewardNum1":80}""", """{"id":1002,"target":1,"jumpFunctionId":"30043"}""", """{"id":1101,"isBox":1,"boxKind":1,"target":20}""",
            """{"id":1201,"isBox":1,"boxKind":2,"param1":15,"target":15}"""),
        Map("taskMain"), Map("Mode"), Map("Activity"), Map("ActivityStep", """{"id":3901,"activityId":101,"deed":"CardDay","param":101,"rewards":"2,120|101,1"}"""),
        Map("TaskGoal", """{"id":1001,"deed":"PartRaised","points":15}""", """{"id":1002,"deed":"Drawn","points":10}""",
            """{"id":1101,"deed":"ActivityPoint"}""", """{"id":1201,"deed":"TaskDone"}"""),
        Map("rank", """{"id":1,"group":1,"star":1,"name":"Cadet","points":80,"rewardId1":2,"rewardNum1":5}""", """{"id":2,"group":1,"star":2,"name":"Pilot","points":80,"rewardId1":2,"rewardNum1":10,"rewardId2":1,"rewardNum2":4}"""),
        Map("MailText", """{"id":"welcome","title":"Welcome","text":"Hello","rewards":"2,50","days":365}""", """{"id":"back","title":"Back","text":"{0}","days":30}""", """{"id":"card","title":"Card","text":"The rest","days":30}"""),
        Map("BuffData", """{"id":1,"gold":30}"""),
        ("GoldCosume", """{"mDataList":[{"refreshCosts":[10,20],"buffCost":40,"reviveCosts":[0,100],"recordRewardFactor":2}]}"""),
        ("Language_enUS", "{}"), ("Language_zhCN", "{}"),
    ];

    /// <summary>
    /// Joins the rows under their ids: Map("levelUp", {"id":1,"exp":100}) becomes
    /// {"mDataMap":{"1":{"id":1,"exp":100}}}. The rows go in word for word, so each must be one
    /// complete JSON object, and ids must differ within a table because they become property names.
    /// Without rows, as for "Mode", the result is a table with an empty map.
    /// </summary>
    static (string, string) Map(string table, params string[] rows) =>
        (table, "{\"mDataMap\":{" + string.Join(",", rows.Select(row => $"\"{Id(row)}\":{row}")) + "}}");

    static string Id(string row)
    {
        JsonElement cells = JsonDocument.Parse(row).RootElement;
        // JSON names are case-sensitive, and the rows of PlaneUpGrade write "Id", so that spelling
        // is tried second. A row with neither throws KeyNotFoundException, which makes the first
        // use of this class fail. ToString gives the bare text for numbers and strings alike: 1
        // and "1012" become 1 and 1012, and Map adds the quotes.
        return (cells.TryGetProperty("id", out JsonElement id) ? id : cells.GetProperty("Id")).ToString();
    }

    /// <summary>
    /// Takes the plain texts without packing them, so a mistake in the cipher does not show up in
    /// tests that use this way.
    /// </summary>
    public static TableSet Load() => TableSet.FromTexts(Tables);

    /// <summary>Writes the assets for a server that runs as a separate program.</summary>
    public static void Save(string folder)
    {
        // The values are arbitrary test settings. They have to fit only each other, because the
        // cipher is saved as JSON beside the tables that it packs.
        var cipher = new TableCipher("0011223344556677", "7766554433221100", "fixture text", "tables/", ".bytes", "/", "_");
        // WriteAllBytes creates no folders, so this one must exist before the loop. Its name
        // repeats the "tables/" given to the cipher; change both together.
        Directory.CreateDirectory(Path.Combine(folder, "tables"));
        File.WriteAllBytes(Path.Combine(folder, TableCipher.AssetName), JsonSerializer.SerializeToUtf8Bytes(cipher));
        foreach ((string table, string json) in Tables)
            File.WriteAllBytes(Path.Combine(folder, cipher.AssetPath(table)), cipher.Pack(table, json));
    }
}
