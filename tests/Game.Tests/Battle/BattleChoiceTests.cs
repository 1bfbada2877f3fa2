/*
 * Tests how a battle is chosen through PreFightInfo, and how SceneMgr gives up one that cannot
 * begin.
 */
namespace Saltwing.Game.Tests;

public sealed class BattleChoiceTests
{
    [Fact]
    public void AnUnknownStageLeavesTheChosenOneAlone()
    {
        using var stage = new GameStage();
        PreFightInfo battle = PreFightInfo.Instance;
        Assert.True(battle.SetGameData("10001"));
        Assert.Equal((GameModes.Map_Ship, 10001, 1, TerrainNames.Map_Islandday),
            (battle.GameMode, battle.GameStageID, battle.MissionIndex, battle.TerrainName));
        // Both setters must refuse the id before they write anything, so the mode and stage of the
        // earlier, successful call have to survive.
        Assert.False(battle.SetGameData("99999"));
        Assert.False(battle.SetSurvivalGameData("99999"));
        Assert.Equal((GameModes.Map_Ship, 10001), (battle.GameMode, battle.GameStageID));
        // The level comes from the loaded table, so the test does not depend on a fixed survival
        // id.
        int level = SurvivalStageMgr.Instance.tableData.mDataMap.Values.First().stageId;
        Assert.True(battle.SetSurvivalGameData(level.ToString()));
        Assert.Equal((GameModes.Map_Survival, level, false), (battle.GameMode, battle.GameStageID, battle.PvpMode));
    }

    /// <summary>A battle without a mission must lead back to the lobby, and not stay on the loading screen.</summary>
    [Theory]
    [InlineData(TerrainNames.None)]
    [InlineData(TerrainNames.Map_Islandday)]
    public void ABattleThatCannotBeginIsGivenUp(TerrainNames terrain)
    {
        using var stage = new GameStage();
        PreFightInfo.Instance.SetGameData("10001");
        PreFightInfo.Instance.TerrainName = terrain;
        // Each case breaks one thing only: the first has a valid mode but no terrain, the second a
        // terrain but no mode.
        PreFightInfo.Instance.GameMode = terrain == TerrainNames.None ? GameModes.Map_Ship : GameModes.NULL;
        SceneMgr.EnterFightScene();
        // Allows at most 2000 steps of 0.05 s, which is 100 s of game time, and stops as soon as
        // the fight scene is left.
        for (int i = 0; i < 2000 && SceneMgr.isFightScene; i++)
            stage.World.Step(0.05f);
        Assert.False(SceneMgr.isFightScene);
        Assert.False(TimeEx.IsPaused);
    }
}
