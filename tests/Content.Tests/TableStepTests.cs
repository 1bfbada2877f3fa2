/*
 * Copies the game's own content into a temporary folder, spoils one place in it and checks that a
 * single build step fails and names the place and the reason. Change swaps a piece of text in a
 * copied file, and Build runs the step with the given name and gathers its messages in output. The
 * tests about voices must call CopySpeech first, because the constructor does not copy the speech
 * folder. The search texts and row numbers come from the real tables, so a change to the game's
 * data can call for a change here.
 */
using Saltwing.Content.Sounds;

namespace Saltwing.Content.Tests;

/// <summary>Puts a wrong value into one cell of the game's own tables at a time. The build must report the place and the reason.</summary>
public sealed class TableStepTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("tables").FullName;
    readonly StringWriter output = new();

    public TableStepTests()
    {
        foreach (string folder in (string[])["tables", "texts", "settings", "items", "icons"])
        {
            Directory.CreateDirectory(Path.Combine(root, "content", folder));
            // Takes the files that lie directly in the folder. GetFiles does not go down into
            // subfolders here.
            foreach (string file in Directory.GetFiles(Path.Combine(SourceRoot, "content", folder)))
                File.Copy(file, Path.Combine(root, "content", folder, Path.GetFileName(file)));
        }
    }

    /// <summary>
    /// Climbs from the folder of the test program until one holds Saltwing.slnx, so the tests have
    /// to run from somewhere inside the source tree.
    /// </summary>
    static string SourceRoot
    {
        get
        {
            string folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "Saltwing.slnx"))) folder = Path.GetDirectoryName(folder)!;
            return folder;
        }
    }

    public void Dispose() => Directory.Delete(root, recursive: true);

    /// <summary>
    /// The other steps are left out, so their messages cannot get into output and satisfy a check
    /// by accident.
    /// </summary>
    bool Build(string step) => new ContentBuild(root, output).Run([.. ContentBuild.AllSteps().Where(one => one.Name == step)]);

    /// <summary>
    /// Replaces the first place where old stands and leaves later ones alone, so old must be long
    /// enough to hit the wanted row first. An empty put deletes the text. The assertion stops the
    /// test when the data no longer holds old, as the file would otherwise stay unspoiled.
    /// </summary>
    void Change(string file, string old, string put)
    {
        string path = Path.Combine(root, "content", file);
        string text = File.ReadAllText(path);
        Assert.Contains(old, text);
        int at = text.IndexOf(old, StringComparison.Ordinal);
        File.WriteAllText(path, text[..at] + put + text[(at + old.Length)..]);
    }

    /// <summary>
    /// Each case gives the table, the text to find, its replacement and a part of the expected
    /// message. In the first one the 9 goes in front of the digits already there, so a target of 4
    /// would become 94. In DrawPrize 18 becomes 28, which lifts the sum of the chances from 100 to
    /// 110. Where the file can no longer be parsed, the reason ends with the open bracket, so the
    /// line number is not checked.
    /// </summary>
    [Theory]
    [InlineData("MapStroy", "\"killTarget\": ", "\"killTarget\": 9", "row 10101, column killTarget: cannot be reached")]
    [InlineData("MapStroy", "[2031], \"killTarget\": 4", "[2031], \"killTarget\": 3", "row 10204, column killTarget: cannot be reached: 8 units count")]
    [InlineData("MapStroy", "\"nextWaveId\": 0", "\"nextWaveId\": 10101", "row 10103, column nextWaveId")]
    [InlineData("MapStroyCombat", "\"posX\": [-2920, ", "\"posX\": [-9920, ", "row 2011, column posX: unit 1 stands outside the battle area")]
    [InlineData("MapStroyCombat", "\"posY\": [1310, ", "\"posY\": [-310, ", "row 2031, column posY: unit 1 starts in the ground")]
    [InlineData("MapStroyCombat", "\"id\": 2031", "\"id\": 2039", "row 2039, column id: nothing calls these units")]
    [InlineData("MapStroyCombat", "\"id\": 20901", "\"id\": 20999", "row 20901 is missing: a script names it")]
    [InlineData("AiPlaneAttr", "\"id\": 1001", "\"id\": 1009", "row 1001 is missing: a script names it")]
    [InlineData("FightStroy", "\"zh\": \"早。\"", "\"zh\": \"\"", "row 1031301, column lineText: one language is empty")]
    [InlineData("PlaneCode", "\"chipPlanId\": 2", "\"chipPlanId\": 99", "ChipPlan has no row 99")]
    [InlineData("PlayerPlaneCustomAttr", "\"Acc\": -0.2", "\"Acc\": -2", "row 1033, column Acc")]
    [InlineData("CannonAttr", "\"CFreq\": 8", "\"CFreq\": \"fast\"", "row 3001, column CFreq: \"fast\" is no number")]
    [InlineData("item", "\"icon\": \"gold\",", "\"icon\": \"gold\", \"price\": 3,", "row 2, column price: the table has no such column")]
    [InlineData("levelUp", "$(level)级", "", "column name: one language is empty")]
    [InlineData("Chip", "chip-$(", "chop-$(", "content/items draws no chop-")]
    [InlineData("levelUp", "1..30", "1..3o", "content/tables/levelUp.json(2)")]
    [InlineData("AIMoveState", "\"moveType\": \"fli\"", "\"moveType\": \"fro\"", "the move fli is missing")]
    [InlineData("Gamestage", "\"0,1000,-5000\"", "\"0,1000,-9900\"", "column spawnPos: lies outside")]
    [InlineData("GenPos", "\"Player_Map_Islandday\"", "\"Player_Map_Nowhere\"", "Player_Map_Islandday is missing")]
    [InlineData("rank", "\"id\":", "\"id\" \"\":", "content/tables/rank.json(")]
    [InlineData("MissileAttr", "\"id\":", "\"id\" \"\":", "content/tables/MissileAttr.json(")]
    [InlineData("DrawPrize", "\"chance\": 18", "\"chance\": 28", "column chance: the chances of draw 1 make 110 percent")]
    [InlineData("Gamestage", "\"arms\": \"1012|2002|3001\"", "\"arms\": \"1012|2008|3001\"", "column recommendLoadout: nobody has won 2008 by then")]
    [InlineData("BossPlaneAttr", "11502:15111,", "11502:15011,", "row 2, column stageList: 15011 is no weak point")]
    [InlineData("SurvivalData", "\"buffList\": [1, ", "\"buffList\": [81, ", "row 1003, column buffList: offers a buff that only the room server gives")]
    [InlineData("ShopGoods", "\"itemId\": 11,", "\"itemId\": 9011,", "column itemId: there is neither an item nor a box 9011")]
    [InlineData("FlameMisAttr", "\"SpecialWeapon\"", "\"SpecialWeapons\"", "there is no table SpecialWeapons")]
    [InlineData("Pay", "{ \"en\": \"Patrol card\", \"zh\": \"巡逻月卡\" }", "null", "column name: a single value belongs here")]
    [InlineData("GenPos", "\"minRadius\"", "\"leastRadius\"", "error: table GenPosMgr cannot be read")]
    public void ASpoiledCellFailsTheBuild(string table, string old, string put, string reason)
    {
        Change($"tables/{table}.json", old, put);
        Assert.False(Build("tables"));
        // The path and the reason are looked for separately, so they need not stand in the same
        // message.
        Assert.Contains($"content/tables/{table}.json", output.ToString());
        Assert.Contains(reason, output.ToString());
    }

    /// <summary>
    /// Here the row is picked by its id, because the same cell text can stand in many rows. The
    /// first two targets are one above what can be shot down: 5 with 4 units that count, and 7 with
    /// 6.
    /// </summary>
    [Theory]
    [InlineData("MapStroy", 10402, "killTarget", "5", "cannot be reached: 4 units count")]
    [InlineData("MapStroy", 10502, "killTarget", "7", "cannot be reached: 6 units count")]
    [InlineData("MapStroy", 12002, "killTarget", "2", "must be 1 here, or the wave never ends")]
    [InlineData("MapStroy", 11801, "killTarget", "2", "1 units stand behind countedCombatIds")]
    [InlineData("MapStroyCombat", 2031, "unitConfigId", "99", "there is no Planes 99")]
    [InlineData("MapStroyCombat", 2031, "posX", "[0]", "has one entry a unit")]
    [InlineData("MapStroyCombat", 17029, "posX", "[5900, 6200, 9900]", "unit 3 stands outside the battle area")]
    [InlineData("MapStroyCombat", 17021, "posX", "[-5000]", "unit 1 is a ship on land")]
    [InlineData("MapStroyCombat", 9021, "posY", "[1480, 1440, -5, 1440, 1480]", "unit 3 starts in the ground")]
    public void AMissionThatCannotBeWonFailsTheBuild(string table, int row, string column, string put, string reason)
    {
        string path = Path.Combine(root, "content", "tables", table + ".json"), text = File.ReadAllText(path);
        // The comma after the number keeps row 1002 from matching 10021. The id has to stand
        // before the changed column, since the search for the cell starts here.
        int begin = text.IndexOf($"\"id\": {row},", StringComparison.Ordinal);
        Assert.True(begin > 0, "there is no such row");
        // Matches a list without inner lists, or a whole number. The search does not end with the
        // row, so the row must have this column itself, or the cell of a later row is changed.
        var cell = new System.Text.RegularExpressions.Regex($"\"{column}\": (\\[[^\\]]*\\]|-?[0-9]+)");
        // The count of 1 limits the change to the first match after the id. The new value is part
        // of a replacement pattern, in which a dollar sign would have a meaning of its own.
        File.WriteAllText(path, text[..begin] + cell.Replace(text[begin..], $"\"{column}\": {put}", 1));
        Assert.False(Build("tables"));
        Assert.Contains($"row {row}, column {column}: {reason}", output.ToString());
    }

    /// <summary>
    /// The same sentence is changed on either side. In speech/lines.json the new wording has no
    /// recording, and in mission20.json it differs from what the voice m20-wave1 says. The last
    /// case renames one voice to a name that is already in the list.
    /// </summary>
    [Theory]
    [InlineData("speech/lines.json", "One letter.", "One parcel.", "nobody has recorded \"This is the round, Seven. Number eight. One parcel.\" of Control")]
    [InlineData("texts/mission20.json", "One letter.", "One parcel.", "content/texts/mission20.json(3): error: m20-wave1 is spoken otherwise")]
    [InlineData("texts/mission20.json", "m20-wave1", "m20-wave9", "content/texts/mission20.json(3): error: m20-wave9 has no voice")]
    [InlineData("tables/FightStroy.json", "Fuel first, then the radar.", "Fuel first.", "nobody has recorded")]
    [InlineData("speech/lines.json", "voice-first-hit", "voice-hull-low", "content/speech/lines.json(6): error: voice-hull-low stands twice")]
    public void ALineWithoutItsVoiceFailsTheBuild(string file, string old, string put, string reason)
    {
        // Must come before Change, which may edit speech/lines.json.
        CopySpeech();
        Change(file, old, put);
        Assert.False(Build("sounds"));
        Assert.Contains(reason, output.ToString());
    }

    /// <summary>A line that cannot be read must not count as one that was deleted.</summary>
    [Theory]
    [InlineData("speech/lines.json")]
    [InlineData("tables/FightStroy.json")]
    [InlineData("tables/Map_Guide.json")]
    public void AMistakeCostsNoRecordings(string file)
    {
        CopySpeech();
        // Takes away the colon after the first key, so the file is no longer valid JSON.
        Change(file, "\":", "\"");
        // Listed after the change, so a difference can come only from Record. File names are
        // compared, not contents: a recording that is deleted or added shows, one that is
        // rewritten does not.
        string[] before = Recordings();
        bool recorded = SpokenLines.Record(new StepRun(new ContentFolder(root), new AssetFolder(root), null, ""), output);
        Assert.Equal(before, Recordings());
        Assert.False(recorded);
        Assert.Contains($"content/{file}(", output.ToString());

        string[] Recordings() => Directory.GetFiles(Path.Combine(root, "content", "speech"), "*", SearchOption.AllDirectories);
    }

    void CopySpeech()
    {
        string from = Path.Combine(SourceRoot, "content", "speech");
        foreach (string source in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            // The relative path keeps the subfolders. File.Copy refuses to overwrite, so a test
            // can call this method once.
            string copy = Path.Combine(root, "content", "speech", Path.GetRelativePath(from, source));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(source, copy);
        }
    }

    /// <summary>
    /// In the first case the English text loses {0} while the Chinese one keeps it, so the places
    /// no longer agree. The others drop a language, leave a brace open and put a second wave in
    /// front of the real one.
    /// </summary>
    [Theory]
    [InlineData("Wave {0}", "Wave", "content/texts/survival.json(2): error: survival/wave: the places")]
    [InlineData(", \"zh\": \"第{0}波\"", "", "survival/wave: write both languages")]
    [InlineData("Wave {0}", "Wave {0", "a brace")]
    [InlineData("\"wave\":", "\"wave\": {}, \"wave\":", "content/texts/survival.json(2): error: wave stands twice")]
    public void ATextNeedsBothLanguages(string old, string put, string reason)
    {
        Change("texts/survival.json", old, put);
        Assert.False(Build("texts"));
        Assert.Contains(reason, output.ToString());
    }
}
