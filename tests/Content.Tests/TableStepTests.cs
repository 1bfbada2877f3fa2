namespace Saltwing.Content.Tests;

/// <summary>Spoils one cell of the game's own tables at a time; the build must name the place and the reason.</summary>
public sealed class TableStepTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("tables").FullName;
    readonly StringWriter output = new();

    public TableStepTests()
    {
        string from = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(from, "Saltwing.slnx"))) from = Path.GetDirectoryName(from)!;
        foreach (string folder in (string[])["tables", "texts", "settings", "items", "icons"])
        {
            Directory.CreateDirectory(Path.Combine(root, "content", folder));
            foreach (string file in Directory.GetFiles(Path.Combine(from, "content", folder)))
                File.Copy(file, Path.Combine(root, "content", folder, Path.GetFileName(file)));
        }
    }

    public void Dispose() => Directory.Delete(root, recursive: true);

    bool Build(string step) => new ContentBuild(root, output).Run([.. ContentBuild.AllSteps().Where(one => one.Name == step)]);

    void Change(string file, string old, string put)
    {
        string path = Path.Combine(root, "content", file);
        string text = File.ReadAllText(path);
        Assert.Contains(old, text);
        int at = text.IndexOf(old, StringComparison.Ordinal);
        File.WriteAllText(path, text[..at] + put + text[(at + old.Length)..]);
    }

    [Theory]
    [InlineData("MapStroy", "\"killTarget\": ", "\"killTarget\": 9", "row 10101, column killTarget: cannot be reached")]
    [InlineData("MapStroy", "\"nextWaveId\": 0", "\"nextWaveId\": 10101", "row 10103, column nextWaveId")]
    [InlineData("MapStroyCombat", "\"unitConfigId\": ", "\"unitConfigId\": 99", "AiPlaneAttr has no row 99")]
    [InlineData("MapStroyCombat", "\"posX\": [", "\"posX\": [0, ", "row 1011, column posX")]
    [InlineData("MapStroyCombat", "\"posX\": [-2920, ", "\"posX\": [-9920, ", "row 2011, column posX: unit 1 stands outside the battle area")]
    [InlineData("MapStroyCombat", "\"posY\": [1310, ", "\"posY\": [-310, ", "row 2031, column posY: unit 1 starts in the ground")]
    [InlineData("FightStroy", "\"zh\": \"早。\"", "\"zh\": \"\"", "row 1031301, column lineText: one language is empty")]
    [InlineData("PlaneCode", "\"chipPlanId\": 2", "\"chipPlanId\": 99", "ChipPlan has no row 99")]
    [InlineData("PlayerPlaneCustomAttr", "\"Acc\": -0.2", "\"Acc\": -2", "row 1033, column Acc")]
    [InlineData("CannonAttr", "\"CFreq\": 8", "\"CFreq\": \"fast\"", "row 3001, column CFreq: \"fast\" is no number")]
    [InlineData("item", "\"icon\": \"gold\",", "\"icon\": \"gold\", \"price\": 3,", "row 2, column price: the table has no such column")]
    [InlineData("levelUp", "$(level)级", "", "column name: one language is empty")]
    [InlineData("Chip", "chip-$(", "chop-$(", "content/items draws no chop-")]
    [InlineData("levelUp", "1..30", "1..3o", "content/tables/levelUp.json:2")]
    [InlineData("AIMoveState", "\"moveType\": \"fli\"", "\"moveType\": \"fro\"", "the move fli is missing")]
    [InlineData("Gamestage", "\"0,1000,-5000\"", "\"0,1000,-9900\"", "column spawnPos: lies outside")]
    [InlineData("GenPos", "\"Player_Map_Islandday\"", "\"Player_Map_Nowhere\"", "Player_Map_Islandday is missing")]
    [InlineData("rank", "\"id\":", "\"id\" \"\":", "content/tables/rank.json:")]
    [InlineData("DrawPrize", "\"chance\": 18", "\"chance\": 28", "column chance: the chances of draw 1 make 110 percent")]
    [InlineData("Gamestage", "\"arms\": \"1012|2002|3001\"", "\"arms\": \"1012|2008|3001\"", "column recommendLoadout: nobody has won 2008 by then")]
    [InlineData("BossPlaneAttr", "11502:15111,", "11502:15011,", "row 2, column stageList: 15011 is no weak point")]
    [InlineData("ShopGoods", "\"itemId\": 11,", "\"itemId\": 9011,", "column itemId: there is neither an item nor a box 9011")]
    public void A_spoiled_cell_fails_the_build(string table, string old, string put, string reason)
    {
        Change($"tables/{table}.json", old, put);
        Assert.False(Build("tables"));
        Assert.Contains($"content/tables/{table}.json", output.ToString());
        Assert.Contains(reason, output.ToString());
    }

    [Theory]
    [InlineData("Wave {0}", "Wave", "content/texts/survival.json:2: survival/wave: the places")]
    [InlineData(", \"zh\": \"第{0}波\"", "", "survival/wave: write both languages")]
    [InlineData("Wave {0}", "Wave {0", "a brace")]
    public void A_text_needs_both_languages(string old, string put, string reason)
    {
        Change("texts/survival.json", old, put);
        Assert.False(Build("texts"));
        Assert.Contains(reason, output.ToString());
    }
}
