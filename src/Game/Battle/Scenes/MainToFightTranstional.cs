namespace Saltwing.Game;

/// <summary>Loads a battle behind the loading screen: its scene, the land, the object pools. Then it reports to <see cref="FightScene"/> and
/// removes itself.</summary>
public sealed class MainToFightTranstional : Component
{
    bool playerCreated;

    protected override void OnAwake() => this.Listen(FightConst.PLAYER_CREATED, _ => playerCreated = true);

    protected override void OnStarted() => Run(LoadBattle());

    IEnumerator<Wait> LoadBattle()
    {
        World.TargetFrameRate = FlyCtrlOutput.gameFrame;
        TerrainFlyRange.ResetFlyRange();
        StatisticsTools.SendFirstBattleEvent();
        Loading fight = SceneMgr.LoadSceneAdditiveAsync();
        yield return Wait.For(fight);
        if (fight.Error is not null)
        {
            SceneMgr.GiveUpFight(fight.Error);
            yield break;
        }
        // if the land cannot be loaded, the battle is cancelled and this scene with it
        yield return Wait.Until(() => TerrainManager.Instance.IsTerrainLoaded);
        yield return Wait.For(ObjectPoolMgr.Instance.CreatePool());
        if (!playerCreated)
            yield return Wait.Frame;
        FightScene.Instance.LevelFullLoaded = true;
        Messenger.BroadcastEvent(Constant.MSG_FightSceneLoaded);
        Object.Destroy();
    }
}

/// <summary>Scene between lobby and battle, while the battle is loaded.</summary>
sealed class TransitionScene : IContent
{
    public void Register(Session session) => session.World.Scenes.Register(SceneNames.Transition, Build);

    static IEnumerator<Wait> Build(Scene scene, Action<float> progress)
    {
        new SceneObject("Transition").Add<MainToFightTranstional>();
        yield break;
    }
}
