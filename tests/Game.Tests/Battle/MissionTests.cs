/*
 * Plays whole battles on a GameStage, mostly the first mission, and checks films, waves, victory,
 * defeat and what stays in memory. The constructor loads the stage and waits for the end of the
 * opening film, so each test begins with the player in control. Fight destroys one wave and Lose
 * destroys the player's plane, and the tests build the course of a battle from these two.
 * Listeners collect the announced waves, the reported stages and the logged errors. Tests of
 * another mission set its data and enter the fight scene again.
 */
using System.Runtime.CompilerServices;
using qxmsg;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

/// <summary>The first mission, from its opening film to its result.</summary>
public sealed class MissionTests : IDisposable
{
    const int Stage = 10001;

    readonly GameStage stage = new();
    readonly List<int> waves = [], reported = [];
    readonly List<string> errors = [];
    readonly IDisposable listening;

    public MissionTests()
    {
        // Listening starts before the scene is entered, so errors while it loads count as well.
        listening = Log.Capture((level, text) =>
        {
            if (level == LogLevel.Error)
                errors.Add(text);
        });
        BasicPlaneProxy.Instance.curEquipedPlaneData = new MSG_QX_PLANE_CFG_DATA_R { nPlaneId = 1012 };
        Messenger.AddEventListener(Constant.WAVE_BANNER, (_, wave) => waves.Add(wave));
        BroadcastMsg.Instance.AddEventListener<int>(ReceiveMsg.SEND_GAME_STAGE_INFO, reported.Add);
        Assert.True(PreFightInfo.Instance.SetGameData("10001"));
        SceneMgr.EnterFightScene();
        stage.Until(() => FightScene.Exist && FightScene.Instance.LevelFullReady);
        stage.Run(1f);
        // One second after the level is ready the film must still be running. Without this check,
        // a film that never started would pass the wait below.
        Assert.False(PlayerPlaneGenReady.Instance.IsFinished);
        stage.Until(() => PlayerPlaneGenReady.Instance.IsFinished, 30f);
    }

    static List<UnitWrap> Enemies => FightUnitsInfo.Instance.enemyUnitMangerList;

    static List<UnitWrap> Friends => FightUnitsInfo.Instance.friendUnitMangerList;

    /// <summary>
    /// The tests end at different moments of the battle, and none of them may cause an error, because a player can close the window at any time.
    /// </summary>
    public void Dispose()
    {
        // The stage closes while errors are still being collected, so those from closing count.
        // The check comes last because a failure throws, and the capture would then never end.
        stage.Dispose();
        listening.Dispose();
        Assert.Empty(errors);
    }

    /// <summary>The film runs to its end. A player who has seen it must still be able to pause or leave.</summary>
    [Fact]
    public void TheOpeningFilmCanBePaused()
    {
        // The constructor has already waited until the film was over, so the scene is entered
        // again. The wait asks for an unfinished film, or the old scene, which is ready too, could
        // end it at once.
        SceneMgr.EnterFightScene();
        stage.Until(() => !PlayerPlaneGenReady.Instance.IsFinished && FightScene.Exist && FightScene.Instance.LevelFullReady);
        stage.Run(1f);
        Assert.False(FightMainPageLogic.Instance.page!.IsShown);
        stage.World.Input.Set(Key.Escape, true);
        stage.Run(0.1f);
        stage.World.Input.Set(Key.Escape, false);
        var pause = Assert.IsType<FighterPauseWindow>(stage.World.Ui.TopWindow);
        // These 30 seconds are the longest that the film may take elsewhere in these tests. If it
        // ran on behind the pause window, it would be finished by now.
        stage.Run(30f);
        Assert.False(PlayerPlaneGenReady.Instance.IsFinished);
        pause.Close();
        stage.Until(() => PlayerPlaneGenReady.Instance.IsFinished, 30f);
    }

    /// <summary>Mission 5 ends with a film of 17 seconds. It hides the page of the battle, too.</summary>
    [Fact]
    public void TheFilmAtTheEndCanBePausedAndLeft()
    {
        Assert.True(PreFightInfo.Instance.SetGameData("10005"));
        SceneMgr.EnterFightScene();
        // The type of the controller tells this battle from the first mission, which the
        // constructor has left running.
        stage.Until(() => FightMgr.Inst is { modeController: MapCtl_Stroy_5, isInMovie: false } && PlayerPlaneGenReady.PilotFlies, 90f);
        // This condition also acts. Each time it is asked, it broadcasts another gain of supplies,
        // until the mission counts as won.
        stage.Until(() =>
        {
            // the first pole has come
            if (Friends.Count > 1)
                Messenger.BroadcastEvent(Constant.MSG_GainSupplies, false);
            return FightMainPageLogic.IsWon;
        });
        stage.Run(1f);
        Assert.False(FightMainPageLogic.Instance.page!.IsShown);
        stage.World.Input.Set(Key.Escape, true);
        stage.Run(0.1f);
        stage.World.Input.Set(Key.Escape, false);
        Assert.IsType<FighterPauseWindow>(stage.World.Ui.TopWindow).ContentPane!.FindDeep("leaveButton")!.OnClick.Fire();
        stage.Until(() => GameStage.Showing<FighterMissionClearWindow>(), 3f);
    }

    /// <summary>After the last wave of a survival run the plane flies on for some seconds, until the result names the time.</summary>
    [Fact]
    public void TheClockOfASurvivalRunStopsAtItsEnd()
    {
        const int Waves = 20;
        Assert.True(PreFightInfo.Instance.SetSurvivalGameData("50001"));
        SceneMgr.EnterFightScene();
        stage.Until(() => FightMgr.Inst is { modeController: ModelCtl_Survival } && PlayerPlaneGenReady.PilotFlies, 90f);
        stage.Run(1.5f);
        int seconds = -1;
        // The listener belongs to this FightMgr, so it can be added only after the wait for the
        // survival battle has ended.
        FightMgr.Inst!.Listen<SurvivalEnded>(run => seconds = run.Seconds);
        // no enemy has come yet, so each loss ends a wave
        for (int i = 0; i < Waves; i++)
            Messenger.BroadcastEvent(FightConst.UNIT_DEAD_CAMP, true);
        // The battle runs on after the last wave. A clock that did not stop would by now show more
        // than the seconds that SurvivalEnded named.
        stage.Run(4f);
        Assert.Equal(TimeUtil.FormatHms(seconds), FightMainPageLogic.Instance.page!.timeText.Text);
    }

    [Fact]
    public void ThreeWavesLeadToVictory()
    {
        Fight();
        stage.Until(() => Enemies.Count > 0, 10f);
        // The list of friends includes the player's plane, so more than one means that there is at
        // least one wingman.
        Assert.True(Friends.Count > 1, "the wingmen are missing");
        Friends.Find(f => f.unitAction.unitType != UnitType.PlayerPlane)!.Damage("", 1e6f, DamageSource.Missile, false);
        Fight();
        Assert.Equal([10101, 10102], waves);
        Fight();
        // The wingman destroyed above has left the list, and no later wave brought a new one.
        Assert.Single(Friends);
        Assert.Equal([10101, 10102, 10103], waves);
        // The victory is reported once, and before the result window opens.
        Assert.Equal([Stage], reported);

        // a plane that is lost after the victory costs nothing
        FightUnitsInfo.Instance.Player!.Get<UnitWrap>()!.Damage("", 1e6f, DamageSource.Crash, false);
        stage.Until(() => GameStage.Showing<FighterMissionClearWindow>(), 8f);
        Assert.False(GameStage.Showing<FighterReviveWindow>());
        Assert.True(PreFightInfo.Instance.gameEnded);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheLastEnemyBurstsSlowlyAndTimeRunsOnAfterwards(bool leavesBefore)
    {
        Fight();
        Fight();
        Fight();
        // Fight runs the stage for another second after the last enemy is gone, so these two
        // checks look into the middle of the film.
        Assert.Equal(BattleCamMgr.Instance.movieCam, BattleCamMgr.Instance.CurrentCamera);
        Assert.InRange(stage.World.Clock.Scale, 0.1f, 0.9f);
        if (leavesBefore)
            FightMgr.Inst!.Object.Get<VictoryFilm>()!.Destroy();
        // When the film is removed early, time must return to full speed almost at once. Otherwise
        // it has 5 seconds to do so.
        stage.Until(() => stage.World.Clock.Scale == 1f, leavesBefore ? 0.1f : 5f);
    }

    [Theory]
    [InlineData(6000f, -6000f, 50f, 150f)]
    [InlineData(6000f, -6000f, -20f, 400f)]
    [InlineData(-2900f, -5900f, 0f, 100f)]
    public void AWinnerFliesHomeSafely(float x, float z, float dive, float height)
    {
        Fight();
        Fight();
        stage.Until(() => Enemies.Count > 0, 10f);
        // via a high place, because the direct way leads through the islands
        FightUnitsInfo.Instance.Player!.Position = new Vector3(x, 3000f, z);
        stage.Run(0.05f);
        // The plane is rolled by 160 degrees, almost onto its back. Without a dive its Up.Y is
        // about -0.94, and it must reach at least 0.8 by the time the result shows.
        FightUnitsInfo.Instance.Player!.SetPose(new Vector3(x, height, z), Space.Euler(dive, 0f, 160f));
        var last = (AIPlaneBehaviour)Enemies[0].unitAction;
        last.target = FightUnitsInfo.Instance.Player!;
        // The last enemy stands 200 above and 500 behind the player, looks straight at him and
        // fires.
        var behind = new Vector3(0f, 200f, -500f);
        last.Object.SetPose(last.target.Position + behind, Space.Look(-behind));
        last.Missile();
        float hp = FightUnitsInfo.Instance.Player!.Get<MyPlaneBehaviour>()!.planeProperty.Hp;
        // Unlike in Fight, no time passes between the losses, so the missile is still on its way
        // when the battle is won. The Hp compared at the end shows that it did no harm. The loop
        // ends only because Damage takes destroyed units out of the list.
        while (Enemies.Count > 0)
            Enemies[0].Damage("", 1e6f, DamageSource.Missile, true);
        stage.Until(() => GameStage.Showing<FighterMissionClearWindow>(), 10f);
        SceneObject winner = FightUnitsInfo.Instance.Player!;
        Assert.True(winner.Exists() && winner.Position.Y > 50f);
        Assert.Equal(hp, winner.Get<MyPlaneBehaviour>()!.planeProperty.Hp);
        Assert.InRange(winner.Up.Y, 0.8f, 1f);
    }

    /// <summary>Otherwise the plane would stand on its tail in the film.</summary>
    [Fact]
    public void AWinnerWhoStillPullsUpFliesHomeLevel()
    {
        Fight();
        Fight();
        // The key is never released, so the stick can read zero below only if the film takes the
        // control away from the player.
        stage.World.Input.Set(Key.W, true);
        Fight();
        Assert.NotNull(FightMgr.Inst!.Object.Get<VictoryFilm>());
        stage.Run(0.1f);
        Assert.Equal(Vector2.Zero, FlyCtrlOutput.Instance.Stick());
    }

    /// <summary>When the last enemy was destroyed long before, the film only shows the way home, which is at its longest then.</summary>
    [Fact]
    public void NoHillStandsAtTheEndOfTheWayHome()
    {
        SceneObject winner = FightUnitsInfo.Instance.Player!;
        winner.SetPose(new Vector3(-2000f, 120f, -500f), Space.Euler(0f, 180f, 0f));
        // There is no last enemy to show, so the film gets null and begins with the way home.
        FightMgr.Inst!.Object.Add(new VictoryFilm(null, winner));
        stage.Run(6.8f);
        Assert.True(winner.Exists());
    }

    [Fact]
    public void AsManyRevivesAsPrices()
    {
        int[] prices = GoldComsumeMgr.Instance.GetReviveCosts();
        // The gold is exactly the sum of all prices, so it is used up with the last revive.
        GameDataManager.basicPlayerInfo.llGold = prices.Sum();
        for (int i = 0; i < prices.Length; i++)
        {
            long before = GameDataManager.basicPlayerInfo.llGold;
            Lose();
            stage.Until(() => GameStage.Showing<FighterReviveWindow>(), 4f);
            // The battle stands still while the question is open, and the click must set it going
            // again.
            Assert.True(TimeEx.IsPaused);
            UIWindowManager.Instance.GetWindow<FighterReviveWindow>().ContentPane!.FindDeep("reviveButton")!.OnClick.Fire();
            stage.Run(0.5f);
            Assert.Equal(before - prices[i], GameDataManager.basicPlayerInfo.llGold);
            Assert.True(FightUnitsInfo.Instance.Player.Exists() && !TimeEx.IsPaused);
            Assert.True(PlayerPlaneGenReady.Instance.IsFinished, "the new plane does not fly");
        }
        // One loss more than there are prices leads to the fail window without another question,
        // and a lost mission is not reported.
        Lose();
        stage.Until(() => GameStage.Showing<FighterMissionFailWindow>(), 4f);
        Assert.False(GameStage.Showing<FighterReviveWindow>());
        Assert.Empty(reported);
    }

    /// <summary>The question gives up by itself, whether the next plane is free or costs gold.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void APlayerWhoDoesNotAnswerGivesUp(int revived)
    {
        GameDataManager.basicPlayerInfo.llGold = 1000;
        // With 0 the first question is left unanswered. With 1 the first is answered and the
        // second is left open.
        for (int i = 0; i < revived; i++)
        {
            Lose();
            stage.Until(() => GameStage.Showing<FighterReviveWindow>(), 4f);
            UIWindowManager.Instance.GetWindow<FighterReviveWindow>().ContentPane!.FindDeep("reviveButton")!.OnClick.Fire();
            stage.Run(0.5f);
        }
        Lose();
        stage.Until(() => GameStage.Showing<FighterReviveWindow>(), 4f);
        NoticeMgr.Instance.ShowScoketConnectnNotice();
        // The countdown must wait while the notice covers the question. It takes between 8.5 and
        // 9.5 seconds after the notice is gone, so 15 seconds would have been more than enough to
        // end it.
        stage.Run(15f);
        Assert.True(GameStage.Showing<FighterReviveWindow>(), "nobody could answer");
        NoticeMgr.Instance.HideScoketConnectNotice();
        stage.Run(8.5f);
        Assert.True(GameStage.Showing<FighterReviveWindow>());
        stage.Until(() => GameStage.Showing<FighterMissionFailWindow>(), 1f);
        Assert.False(TimeEx.IsPaused);
    }

    /// <summary>Battles that are over must not stay in memory.</summary>
    [Fact]
    public void ABattleThatWasLeftIsForgotten()
    {
        // Watched takes the first enemy, so there must be one. The battle is then left in full
        // action, with a key held down and a missile fired.
        stage.Until(() => Enemies.Count > 0, 10f);
        stage.World.Input.Set(Key.Space, true);
        PlayerPlaneCommondMgr.Inst.Missile();
        stage.Run(2f);
        // Weak references do not keep their objects alive, so the dictionary may stay here during
        // the collection.
        Dictionary<string, WeakReference> battle = Watched();
        SceneMgr.EnterMainScene();
        stage.Run(3f);
        GC.Collect();
        // Comparing the names rather than a count makes a failure say which objects are still
        // alive.
        Assert.Equal([], battle.Where(static thing => thing.Value.IsAlive).Select(static thing => thing.Key));
    }

    /// <summary>A separate method, because references in the test itself would keep the objects in memory.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static Dictionary<string, WeakReference> Watched() => new()
    {
        ["player"] = new(FightUnitsInfo.Instance.Player), ["enemy"] = new(Enemies[0]), ["mission"] = new(FightMgr.Inst),
        ["page"] = new(FightMainPageLogic.Instance.page), ["pools"] = new(ObjectPoolMgr.Instance), ["sounds"] = new(ASMgr.Instance),
    };

    static void Lose() => FightUnitsInfo.Instance.Player!.Get<UnitWrap>()!.Damage("", 1e6f, DamageSource.Crash, false);

    /// <summary>Waits for the enemies of a wave and shoots down one per second.</summary>
    void Fight()
    {
        stage.Until(() => Enemies.Count > 0, 10f);
        // The last announced wave names the row whose killTarget must match the enemies present,
        // so a wave has to be complete when its first enemy is seen. The rows are those of mission
        // 1, so Fight works only there.
        Assert.Equal(MapStroyMgr.Instance.GetMissionWaves(1)[waves[^1]].killTarget, Enemies.Count);
        while (Enemies.Count > 0)
        {
            Enemies[0].Damage("", 1e6f, DamageSource.Missile, true);
            stage.Run(1f);
        }
    }
}
