/*
 * Tests lookups that combine table rows with the state of a player: locks, prices, level caps,
 * moves, starting points and banned words. Each test passes its own small tables to Use, which
 * makes them the current set and collects their errors, and then questions a manager. Dispose
 * clears the set again, so no test sees the rows of another.
 */
using System.Numerics;

namespace Saltwing.Tables.Tests;

public sealed class LookupTests : IDisposable
{
    /// <summary>
    /// Counts just one stage as cleared, and every plane has level 5.
    /// </summary>
    sealed class Player : IPlayerState
    {
        public int Level { get; init; }
        public long Gold { get; init; }
        public int Cleared { get; init; }
        public bool HasCleared(int stageId) => stageId == Cleared;
        public int PlaneLevel(int planeId) => 5;
    }

    readonly List<string> errors = [];

    public void Dispose() => TableSet.Use(null);

    void Use(IPlayerState player, params (string, string)[] texts)
    {
        TableSet set = TableSet.FromTexts(texts);
        set.LogError = errors.Add;
        set.Player = player;
        TableSet.Use(set);
    }

    [Theory]
    [InlineData(9, 0, true, true)]
    [InlineData(10, 102, false, true)]
    [InlineData(10, 103, false, false)]
    public void FunctionsOpenByLevelOrByTheLastStageOfAChapter(int level, int cleared, bool first, bool second)
    {
        // Function 1 opens at level 10. Function 2 belongs to chapter 7, whose last stage is 103,
        // so clearing 102 leaves it locked. Function 3 has no row and is not locked.
        Use(new Player { Level = level, Cleared = cleared },
            ("function", """{"mDataMap":{"1":{"id":1,"openType":1,"openValue":10},"2":{"id":2,"openType":2,"openValue":7}}}"""),
            ("Gamechapter", """{"mDataMap":{"7":{"id":7,"chapterTitles":"One|Sea","stageIds":"101|102|103"}}}"""));
        Assert.Equal([first, second, false], Enumerable.Range(1, 3).Select(FunctionMgr.Instance.IsLocked));
    }

    [Fact]
    public void RevivesEndWithTheirPriceList()
    {
        Use(new Player { Gold = 100 }, ("GoldCosume", """{"mDataList":[{"reviveCosts":[0,100,101]}]}"""));
        GoldComsumeMgr costs = GoldComsumeMgr.Instance;
        // With 100 gold the prices 0 and 100 can be paid, but not 101. Index 3 is past the list:
        // its cost is 0, yet it is refused, so a cost of 0 alone does not mean that a revive is
        // free.
        Assert.Equal([true, true, false, false], Enumerable.Range(0, 4).Select(costs.CanAfford));
        Assert.Equal(0, costs.GetCost(3));
    }

    [Fact]
    public void TheFirstRowThatNamesAPartLevelCapsIt()
    {
        Use(new Player(), ("planeMaster", """
            {"mDataMap":{"1":{"planeId":3,"giveType":4,"giveValue":2,"needLevel":5},"2":{"planeId":3,"giveType":4,"giveValue":3,"needLevel":6}}}
            """));
        // The plane has level 5. Part level 2 needs 5 and is allowed, 3 needs 6 and is not. Levels
        // 1 and 4 have no row and so no cap.
        Assert.Equal([true, true, false, true], Enumerable.Range(1, 4).Select(level => PlaneMasterMgr.Instance.IsPartLevelAllowed(3, level)));
    }

    [Fact]
    public void MovesAreDrawnByWeightAmongThoseThatFit()
    {
        Use(new NewPlayer(), ("AIMoveState", """
            {"mDataList":[
              {"moveType":"fri","mirrorType":"nobody","minDis":"min","maxDis":"max","levelWeights":[1]},
              {"moveType":"fli","minDis":100,"sectors":[2,3],"levelWeights":[3,1]},
              {"moveType":"mt","maxHeight":50,"levelWeights":[9]}
            ]}
            """));
        AIMoveStateMgr moves = AIMoveStateMgr.Instance;
        // "nobody" is no known move and is read as none, without an error.
        Assert.Equal(SPlaneAIMT.none, moves.GetRow(SPlaneAIMT.fri)!.mirrorType);
        Dictionary<SPlaneAIMT, int> drawn = Enumerable.Range(0, 8000).CountBy(_ => moves.PickExcept(null, 1, 200 * 200, 3, 60)!.moveType).ToDictionary();
        Assert.Equal(2, drawn.Count);
        // At level 1 the weights are 1 for fri and 3 for fli, so fli should come 6000 times in
        // 8000. The wide range keeps chance from failing the test. The third move is out, as
        // height 60 is above its 50.
        Assert.InRange(drawn[SPlaneAIMT.fli], 5600, 6400);
        // Sector 1 is not in fli's list, which leaves fri. Sector 0 in the next line does not rule
        // fli out.
        Assert.Equal(SPlaneAIMT.fri, moves.PickExcept(null, 1, 200 * 200, 1, 60)!.moveType);
        Assert.Equal(SPlaneAIMT.fli, moves.PickExcept([SPlaneAIMT.fri], 1, 200 * 200, 0, 60)!.moveType);
        Assert.Equal(SPlaneAIMT.fri, moves.PickMoveState([SPlaneAIMT.fri, SPlaneAIMT.mt], null, 1, 200 * 200, 3, 60)!.moveType);
        Assert.Empty(errors);
        // No row has a weight for level 3. A move is still returned, and one error is logged.
        Assert.Equal(SPlaneAIMT.fri, moves.PickExcept(null, 3, 200 * 200, 3, 60)!.moveType);
        Assert.Single(errors);
    }

    [Fact]
    public void EnemiesStartAtPointsBeyondTheDistance()
    {
        Use(new NewPlayer(), ("GenPos", """
            {"points":{"a":"(10,1,0)","b":"0,1,30","c":"20,1,0"},
             "playerAreas":{"Player_Map_Coast":{"center":"5,6,7","minRadius":2,"maxRadius":2,"rotation":"0,90,0"}},
             "aiRules":{"AI":{"pointDistance":10,"minRadius":0,"maxRadius":0,"everyThirdFarther":1,"inSphere":0}}}
            """));
        GenPosMgr points = GenPosMgr.Instance;
        Vector3 At(int index) => points.GetAiSpawnPosAt(GameModes.Map_Ship, 12, index);
        // The point at 10 is too near. Index 3 gets the one at 30 because of everyThirdFarther.
        // Both radii are 0, so the positions are exactly those of the points.
        Assert.Equal([new(20, 1, 0), new(20, 1, 0), new(0, 1, 30)], [At(0), At(1), At(3)]);
        // No point lies 99 away, so the first one is returned.
        Assert.Equal(new(10, 1, 0), points.PointBeyond(default, 99, 0));
        // A negative count gives an empty list. Five out of three points must repeat some, but not
        // before each was used once.
        Assert.Equal([0, 2, 3, 5], new[] { -1, 2, 3, 5 }.Select(count => points.RandomPoints(count).Count));
        Assert.Equal(3, points.RandomPoints(5).Take(3).Distinct().Count());
        Vector3 start = points.GetPlayerSpawnPos(GameModes.Map_Ship, TerrainNames.Map_Coast);
        // Equal radii fix the distance at 2, whatever the direction, and the height stays that of
        // the center.
        Assert.Equal((6, 2f), (start.Y, MathF.Round(Vector3.Distance(start, new(5, 6, 7)), 3)));
        Vector3 forward = Vector3.Transform(Vector3.UnitZ, points.GetPlayerSpawnRot(GameModes.Map_Ship, TerrainNames.Map_Coast));
        Assert.True(Vector3.Distance(Vector3.UnitX, forward) < 1e-5f);
        Assert.Equal(new(10, 1, 0), points.GetPlayerSpawnPos(GameModes.Map_Ship, TerrainNames.Map_Gobi));
        Assert.Single(errors);
    }

    [Fact]
    public async Task BannedWordsAreFoundWholeAndBrokenUp()
    {
        Use(new NewPlayer(), ("DirtyConfig", """{"mDataMap":{"1":{"id":1,"prohibit":"ab"},"2":{"id":2,"prohibit":"abcd"}}}"""));
        TableSet set = TableSet.Current;
        // Before the tree is built, even a listed word is not found.
        Assert.False(DirtyConfigMgr.HasBannedWords("ab"));
        await DirtyConfigMgr.Instance.StartBuildWordTree();
        TableSet.Use(set); // the test may go on in another thread

        Assert.Equal(1, DirtyConfigMgr.initPro);
        Assert.Equal(["ab"], DirtyConfigMgr.FindBannedWords("xaby"));
        // "abcd" is not complete here, but the match still reaches as far as the text follows it.
        Assert.Equal(["abc"], DirtyConfigMgr.FindBannedWords("abcx"));
        // The mask has three stars whatever the length of the word, here for two letters.
        Assert.Equal("x***y", DirtyConfigMgr.MaskBannedWords("xaby"));
        Assert.Equal("*** hello, ***!", DirtyConfigMgr.MaskBannedWords("ab hello, ab!"));
        Assert.True(DirtyConfigMgr.HasBannedWords("x a.b y"));
        Assert.DoesNotContain("ab", DirtyConfigMgr.StripText(DirtyConfigMgr.MaskBannedWords("x a.b y")));
        // Upper case is not matched here, while ReplaceWords below finds "Ab" and returns its text
        // in capitals.
        Assert.False(DirtyConfigMgr.HasBannedWords("xAby"));
        Assert.Equal("XYZ**C-1", DirtyConfigMgr.Instance.ReplaceWords("xyz!Abc-1", "*"));
    }

    /// <summary>
    /// The last two texts contain a banned word once gaps and signs are dropped: "finish it" across
    /// two words, "who're" across the apostrophe. Simply removing the signs before the search would
    /// therefore ban ordinary sentences.
    /// </summary>
    [Theory]
    [InlineData("you shit", true)]
    [InlineData("s h i t", true)]
    [InlineData("s. h.  i - t", true)]
    [InlineData("sh*it", true)]
    [InlineData("傻 逼了", true)]
    [InlineData("finish it, then wash-up", false)]
    [InlineData("who're you?", false)]
    public async Task PlainWordsDoNotAddUpToBannedOnes(string text, bool banned)
    {
        Use(new NewPlayer(), ("DirtyConfig", """{"mDataMap":{"1":{"prohibit":"shit"},"2":{"prohibit":"whore"},"3":{"prohibit":"傻逼"}}}"""));
        TableSet set = TableSet.Current;
        await DirtyConfigMgr.Instance.StartBuildWordTree();
        TableSet.Use(set);
        Assert.Equal(banned, DirtyConfigMgr.HasBannedWords(text));
    }
}
