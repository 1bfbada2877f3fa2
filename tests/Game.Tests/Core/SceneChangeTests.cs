/*
 * Follows one change of scene from the lobby into a battle whose mode is NULL, and back again. The
 * constructor registers tiny scene builders under the names that the change asks for, so its steps
 * run without real content. The test then steps the stage and collects the names of the loaded
 * scenes on the way.
 */
namespace Saltwing.Game.Tests;

public sealed class SceneChangeTests : IDisposable
{
    readonly GameStage stage = new();

    public SceneChangeTests()
    {
        SceneList scenes = stage.World.Scenes;
        scenes.Register(SceneNames.Main, Empty);
        scenes.Register(SceneNames.Fight, Fight);
        scenes.Register(nameof(TerrainNames.Map_Islandday), Empty);
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ABattleOfAnUnknownKindLeadsBackToTheLobby()
    {
        PreFightInfo battle = PreFightInfo.Instance;
        battle.GameMode = GameModes.NULL;
        // Both flags are set as leftovers of an earlier battle, which EnterFightScene must clear.
        battle.gameEnded = battle.jumpToHangerView = true;
        SceneMgr.EnterFightScene();
        Assert.Equal((false, false, true), (battle.gameEnded, battle.jumpToHangerView, SceneMgr.isFightScene));
        Assert.True(UIWindowManager.Instance.GetWindow<LoadingWindow>().IsShowing);
        // Opened during the change, this window must be gone at the end.
        NoticeMgr.Instance.ShowSetting();

        var seen = new HashSet<string>();
        // Waits at most 200 × 0.05 = 10 s of stage time. Names are gathered at each step because
        // scenes are unloaded again on the way.
        for (int i = 0; i < 200 && SceneMgr.isFightScene; i++)
        {
            stage.Run(0.05f);
            seen.UnionWith(stage.World.Scenes.Loaded.Select(s => s.Name));
        }
        stage.Run(0.5f);
        Assert.Equal([SceneNames.Main], stage.World.Scenes.Loaded.Select(s => s.Name));
        Assert.Superset(new HashSet<string> { SceneNames.Transition, SceneNames.Fight, "Map_Islandday" }, seen);
        Assert.Empty(stage.World.Ui.Windows.OfType<SettingWindow>());
        // the settings for the next battle are kept
        Assert.Same(battle, PreFightInfo.Instance);
    }

    static IEnumerator<Wait> Empty(Scene scene, Action<float> progress)
    {
        yield return Wait.Frame;
    }

    static IEnumerator<Wait> Fight(Scene scene, Action<float> progress)
    {
        new SceneObject("Fight").Add<FightScene>();
        var start = new SceneObject("Start");
        start.Add<FightMgr>();
        start.Add<FightStart>();
        // The yield makes this method an iterator; it ends in its first step, without waiting a
        // frame.
        yield break;
    }
}
