/*
 * Checks the way from the end of a battle to the lobby: reward pages, survival results, revival,
 * match tables, plane experience and new ranks. A test first puts its data into shared singletons
 * such as PreFightInfo, BasicGameProxy or GameDataManager, then opens a window or tells a message,
 * and reads the page's controls or the top window. Where a step takes time, the GameStage has to
 * run before the next press or check. Listeners are added before the action that raises their
 * event, because a later one would miss it.
 */
using qxmsg;
using Saltwing.Engine.Ui;
using Saltwing.Rooms;

namespace Saltwing.Game.Tests;

/// <summary>The way from the victory to the lobby.</summary>
public sealed class ResultTests : IDisposable
{
    /// <summary>
    /// Item id of gold in the reward lists, used both to build a server answer and to check the
    /// slots.
    /// </summary>
    const int Gold = 2;

    /// <summary>
    /// xUnit builds a new instance for each case, also for each InlineData row, so a case starts
    /// with its own stage, and Dispose ends it before the next case of this class begins.
    /// </summary>
    readonly GameStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Follows one victory through all its windows: rewards that arrive late, the new skin, the new
    /// level, and the lobby. Each window must lead to the next by a single click or press.
    /// </summary>
    [Fact]
    public void ANewPlaneAndANewLevelAreCelebratedOnTheWay()
    {
        // The ids are looked up in the item table, so the test does not depend on certain planes
        // or skins being there.
        int plane = FirstItem(GoodsType.PLANE_TYPE), skin = FirstItem(GoodsType.SKIN_TYPE);
        Assert.True(PreFightInfo.Instance.SetGameData("10001"));
        FighterMissionClearWindow window = UIWindowManager.Instance.OpenWindow<FighterMissionClearWindow>();
        window.Show(18);
        var page = (FightPage.MissionClearFrame)window.ContentPane!;
        Assert.Empty(page.rewardList.Children);
        // a repeated lesson never fills the list
        Assert.False(page.txtRewards.Visible);

        // the server answers late
        BasicGameProxy proxy = BasicGameProxy.Instance;
        // Four entries are sent, but only three slots are expected below. Unlike the plane and the
        // skin, 999_999 is not taken from the item table.
        proxy._msg_qx_game_reward_list_r = Rewards(Gold, plane, 999_999, skin);
        BroadcastMsg.Instance.BroadcastEvent(BasicGameProxy.MSG_QX_GAME_REWARD_LIST_R);
        Assert.Equal(3, page.rewardList.Children.Count);
        Assert.True(page.txtRewards.Visible);
        // The page takes the list out of the proxy when it shows it, so a later reader does not
        // get the same rewards again.
        Assert.Null(proxy._msg_qx_game_reward_list_r);
        // Set before the confirmation, because the windows that follow it depend on this flag.
        proxy.isLevelUp = true;

        page.confirmButton.OnClick.Fire();
        stage.Run(1f);
        CommonGetRwdShowView reward = Shown<CommonGetRwdShowView>();
        // The plane stands before the skin in the list, yet the window names the skin, and one
        // press from here already leads to the new level.
        Assert.Equal(ItemMgr.Instance.GetById(skin)!.name, ((CommonView.GetRwdViewFrame)reward.ContentPane!).getRwdCom.txtRwdName.Text);
        stage.World.Ui.Press(UiKey.Accept);
        stage.Run(1f);
        LevelUpMainView level = Shown<LevelUpMainView>();
        bool left = false;
        BroadcastMsg.Instance.AddEventListener(SceneMgr.EnteringLobby, () => left = true);
        level.ContentPane!.OnClick.Fire();
        stage.Run(1f);
        Assert.True(left);
        Assert.Equal(nameof(SingleModeView), MainScene.FirstWindow(RoomMatchType.None, PreFightInfo.Instance).Window);
    }

    /// <summary>
    /// Keys and gamepad continue with one press, as on every other screen. After a match, a second press would send a stranger a friend request.
    /// </summary>
    [Theory]
    [InlineData(nameof(FighterMissionClearWindow), UiKey.Accept)]
    [InlineData(nameof(FighterMissionClearWindow), UiKey.Back)]
    [InlineData(nameof(FighterMissionFailWindow), UiKey.Accept)]
    [InlineData(nameof(FighterMissionFailWindow), UiKey.Back)]
    [InlineData(nameof(FighterSurvivalMissionClearWindow), UiKey.Accept)]
    [InlineData(nameof(FighterSurvivalMissionClearWindow), UiKey.Back)]
    [InlineData(nameof(FighterSurvivalMissionFailWindow), UiKey.Accept)]
    [InlineData(nameof(FighterSurvivalMissionFailWindow), UiKey.Back)]
    [InlineData(nameof(PvpResultDetailWindow), UiKey.Accept)]
    [InlineData(nameof(PvpResultDetailWindow), UiKey.Back)]
    public void OnePressLeadsOnFromAResult(string result, UiKey key)
    {
        // The mission is chosen before the window opens, since the mission results belong to the
        // mission in PreFightInfo.
        Assert.True(PreFightInfo.Instance.SetGameData("10001"));
        bool left = false;
        BroadcastMsg.Instance.AddEventListener(SceneMgr.EnteringLobby, () => left = true);
        // All five windows get the same parameters, so one test body serves mission, survival and
        // match results alike.
        SimpleWindow window = UIWindowManager.Instance.OpenWindow(result, null, new SurvivalBattleResult(), "survival-grade-1")!;
        // Neither Show nor SetData is called here, so the test itself makes the page visible
        // before it presses.
        window.ContentPane!.Visible = true;
        stage.Run(1f);
        stage.World.Ui.Press(key);
        stage.Run(1f);
        Assert.True(left);
    }

    /// <summary>The result names the gold before the server has paid it. Later it appears again, among the rewards.</summary>
    [Fact]
    public void ASurvivalRunWithoutAConnectionSaysThatItsGoldIsStillToCome()
    {
        UIWindowManager.Instance.OpenWindow(nameof(FighterSurvivalMissionClearWindow), null, new SurvivalBattleResult { iRwd = 250 }, "survival-grade-1");
        // Single also fails when two tips are open, so the notice must appear exactly once.
        UiWindow tip = stage.World.Ui.Windows.Single(static window => window.ContentPane is Basics.TipWindow);
        Assert.Equal(I18n.Translate("battle/result/offline"), ((Basics.TipWindow)tip.ContentPane!).title.Text);
    }

    /// <summary>
    /// Zero seconds must still give a text, "0 s". 125 seconds are 2 * 60 + 5, hence "2 min 5 s".
    /// </summary>
    [Theory]
    [InlineData(0, "0 s")]
    [InlineData(125, "2 min 5 s")]
    public void ASurvivalRunNamesItsTimeAlsoWhenItWasLeftAtOnce(int seconds, string time)
    {
        var run = new SurvivalBattleResult { iPassTime = seconds };
        var window = UIWindowManager.Instance.OpenWindow<FighterSurvivalMissionClearWindow>(null, run, "survival-grade-1");
        Assert.Equal(time, ((FightPage.SurvivalClearFrame)window.ContentPane!).timeText.Text);
    }

    /// <summary>A free plane takes one press. For a plane that costs gold, the first press only shows the price, and the second one pays.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    public void ASinglePressDoesNotPayForAPlane(int revives, int presses)
    {
        // The player needs gold, or the second press could not pay in the case with an earlier
        // revival.
        GameDataManager.basicPlayerInfo.llGold = 100_000;
        bool flies = false;
        UIWindowManager.Instance.OpenWindow<FighterReviveWindow>().Revive(revives, () => flies = true, () => { });
        // The check stands before each press. With one earlier revival it runs twice: the plane
        // must not fly before the first press, nor after it, when only the price is shown. Only
        // the second press may set flies.
        for (int pressed = 0; pressed < presses; pressed++)
        {
            Assert.False(flies);
            stage.World.Ui.Press(UiKey.Accept);
        }
        Assert.True(flies);
    }

    /// <summary>A player who came late gets the same grade as all others, but fewer rewards than the grade usually gives.</summary>
    [Fact]
    public void AMatchShowsWhatItHasGivenBesideTheGrade()
    {
        // The window gets nothing but the plane's code. Grade and rewards come from fightOver,
        // which therefore has to be set first: nPlaneScr 3 is shown as "A", and the single entry
        // in ltData gives one item.
        BasicGameProxy.Instance.fightOver = new() { nPlaneScr = 3, ltData = [new() { nItemId = 101, nItemNum = 1 }] };
        UIWindowManager.Instance.OpenWindow(nameof(PlaneExpSettlementMainView), null, new PvpResultDetailItemData { planeCode = "1012" });
        var page = (PlaneExpSettlementView.SettlementView)Shown<PlaneExpSettlementMainView>().ContentPane!;
        Assert.Equal(("A", 1), (page.scrText.Text, page.expItemList.ItemCount));
    }

    /// <summary>A player can choose another plane in the lobby and come back to the battle just after its end.</summary>
    [Fact]
    public void APlaneWearsItsOwnPaintInTheResultAlsoWhenAnotherOneIsChosen()
    {
        // The chosen plane differs from the flown one in both id and skin, so a page that reads
        // the current choice would show the wrong paint and fail.
        BasicPlaneProxy.Instance.curEquipedPlaneData = new() { nPlaneId = 1015, nSkin = 6001502 };
        var flown = new PvpResultDetailItemData { planeCode = "1012", planeSkinId = "6001203" };
        UIWindowManager.Instance.OpenWindow(nameof(PlaneExpSettlementMainView), null, flown);
        var page = (PlaneExpSettlementView.SettlementView)Shown<PlaneExpSettlementMainView>().ContentPane!;
        var parts = new List<MeshRenderer>();
        // A model can consist of several meshes. Collect gathers their renderers, and it is enough
        // that one of them wears the expected paint.
        page.planeView.Model!.Content!.Collect(parts);
        Skin paint = Models.PlaneSkins.Of(PlaneConfigureMgr.Instance.GetModelName(flown.planeCode), 3);
        Assert.Contains(parts, part => part.Material.Skin == paint);
    }

    /// <summary>The level often brings a manoeuvre or weapon, of which the player hears nowhere else.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(3f)]
    public void APlanesNewLevelIsCelebratedAlsoWhenTheServerAnswersLate(float seconds)
    {
        const int Plane = 1012;
        // The level before the battle has to be known, because only the step from 1 to 2 makes the
        // later update a new level.
        GameDataManager.planeInfoDic[Plane] = new() { nItemId = Plane, nLevel = 1 };
        UIWindowManager.Instance.OpenWindow(nameof(PlaneExpSettlementMainView), null, new PvpResultDetailItemData { planeCode = "1012" });
        // With 0 the answers come right after the page has opened. With 3 the page has already
        // been running for three seconds without them and must still react.
        stage.Run(seconds);
        // The experience comes first and the plane's new level second. The page must join both
        // messages, since neither alone says that these 200 points brought level 2.
        BasicGameProxy.Instance.ReceiveGameFightover(new() { nPlaneId = Plane, nPlaneGetExp = 200 });
        BasicGameProxy.Instance.ReceiveGameUpdatePlane(new() { nItemId = Plane, nLevel = 2 });
        stage.Run(3f);
        Shown<PlaneLvUp>();
        // the lobby does not celebrate it again
        Assert.Null(BasicGameProxy.Instance.TakeGrownPlane());
    }

    /// <summary>A press may fall into the very frame in which all experience is counted.</summary>
    /// <param name="pressed">whether the player presses in odd frames or in even ones</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APlanesNewLevelIsCelebratedAlsoWhenThePlayerKeepsPressing(bool pressed)
    {
        const int Plane = 1012;
        // Here both messages arrive before the page opens, so that the presses alone decide
        // whether the new level is missed.
        GameDataManager.planeInfoDic[Plane] = new() { nItemId = Plane, nLevel = 1 };
        BasicGameProxy.Instance.ReceiveGameFightover(new() { nPlaneId = Plane, nPlaneGetExp = 200 });
        BasicGameProxy.Instance.ReceiveGameUpdatePlane(new() { nItemId = Plane, nLevel = 2 });
        UIWindowManager.Instance.OpenWindow(nameof(PlaneExpSettlementMainView), null, new PvpResultDetailItemData { planeCode = "1012" });
        // The button changes its state at each call, so it goes down at every second one. The
        // value is flipped before its first use: a case that starts with true releases first and
        // presses at the second call. The wait also ends when the settlement page has gone, so a
        // skipped celebration fails in Shown below.
        stage.Until(() =>
        {
            stage.World.Input.Set(PadButton.East, pressed = !pressed);
            return GameStage.Showing<PlaneLvUp>() || !GameStage.Showing<PlaneExpSettlementMainView>();
        });
        Shown<PlaneLvUp>();
    }

    /// <summary>The score, and the new rank above it, cannot be opened again.</summary>
    /// <param name="pages">pages after "Victory"</param>
    [Theory]
    [InlineData(Rows.FreeFight, Rows.FirstMap, 1)]
    [InlineData(Rows.Ranked, Rows.RankedMap, 2)]
    public void PressingEscapeTwiceSkipsNoPageOfAResult(int mode, int map, int pages)
    {
        PreFightInfo.Instance.SetRoomGameData(mode, map);
        // The rank answer is there before the result opens, so a ranked match has its own page
        // between "Victory" and the table. That is why it counts two pages and the free fight only
        // one.
        BasicRankProxy.Instance._msg_qx_rank_gameover_r = new() { byRet = 1 };
        bool left = false;
        BroadcastMsg.Instance.AddEventListener(SceneMgr.EnteringLobby, () => left = true);
        UIWindowManager.Instance.OpenWindow<PvpResultWindow>().SetData(new(1, 0, 0, 0, RoomOutcome.Victory, []));
        stage.Run(5f);
        for (int page = 0; page < pages; page++)
        {
            // In the ranked case the second round proves that the first double press has not
            // jumped over the rank page to the table.
            Assert.IsNotType<PvpResultDetailWindow>(stage.World.Ui.TopWindow);
            // Escape is down in frames 0 and 2 and up in frames 1 and 3. That makes two presses
            // within 0.2 seconds, which together may lead on by one page only.
            for (int frame = 0; frame < 4; frame++)
            {
                stage.World.Input.Set(Key.Escape, frame % 2 == 0);
                stage.Run(0.05f);
            }
            // Gives the next page time to open and to accept presses again before the next double
            // press.
            stage.Run(1f);
        }
        Assert.IsType<PvpResultDetailWindow>(stage.World.Ui.TopWindow);
        // The table is the last page, and a surplus press there would have led into the lobby.
        Assert.False(left);
    }

    /// <summary>A player who reads "Continue" presses at once, and must not have to press again.</summary>
    [Fact]
    public void APressCountsAsSoonAsContinueIsShownBelowVictory()
    {
        PvpResultWindow window = UIWindowManager.Instance.OpenWindow<PvpResultWindow>();
        window.SetData(new(1, 0, 0, 0, RoomOutcome.Victory, []));
        // Stops as soon as the text is shown, so that the key goes down at the earliest moment at
        // which a player could react to it.
        stage.Until(() => ((Pvp.PvpResult)window.ContentPane!).txtNext.IsShown);
        stage.World.Input.Set(Key.Enter, true);
        stage.Run(0.1f);
        Assert.IsType<PvpResultDetailWindow>(stage.World.Ui.TopWindow);
    }

    /// <summary>The cannon's key also presses "Continue".</summary>
    [Fact]
    public void APlayerWhoStillFiresSeesWhetherHeHasWon()
    {
        PvpResultWindow window = UIWindowManager.Instance.OpenWindow<PvpResultWindow>();
        window.SetData(new(1, 0, 0, 0, RoomOutcome.Victory, []));
        stage.Until(() => window.ContentPane!.Visible);
        // The key is down for two steps and up for two, which starts a new press every 0.2
        // seconds. The 35 steps last 1.75 seconds and contain nine presses, none of which may
        // close "Victory".
        for (int frame = 0; frame < 35; frame++)
        {
            stage.World.Input.Set(Key.Space, frame % 4 < 2);
            stage.Run(0.05f);
        }
        Assert.IsType<PvpResultWindow>(stage.World.Ui.TopWindow);
    }

    /// <summary>"You moved up" closes by itself after two seconds. A second press could come too late, and would close the page with the points.</summary>
    [Theory]
    [InlineData(UiKey.Accept)]
    [InlineData(UiKey.Back)]
    public void OnePressLeadsFromTheNewRankToItsPoints(UiKey key)
    {
        UIWindowManager.Instance.OpenWindow<QualifyingWinView>();
        // Opened second, so it lies above the points and receives the press first.
        UIWindowManager.Instance.OpenWindow<QualifyingRankUpWindow>();
        // One second is less than the two after which the window closes by itself, so it is the
        // press that closes it.
        stage.Run(1f);
        stage.World.Ui.Press(key);
        // Checked without another run: the press must close the upper window at once and leave the
        // page below it open.
        Assert.IsType<QualifyingWinView>(stage.World.Ui.TopWindow);
    }

    /// <summary>A press that is meant for "You moved up", which has just closed by itself, must not skip the page with the points.</summary>
    [Fact]
    public void APressThatComesTooLateForTheNewRankLeavesItsPointsOnTheScreen()
    {
        UIWindowManager.Instance.OpenWindow<QualifyingWinView>();
        UIWindowManager.Instance.OpenWindow<QualifyingRankUpWindow>();
        // Waits until the upper window has closed by itself, so that the first press reaches the
        // page with the points right after it has come to the top.
        stage.Until(() => stage.World.Ui.TopWindow is QualifyingWinView);
        Press();
        Assert.IsType<QualifyingWinView>(stage.World.Ui.TopWindow);
        // The first press takes 0.2 seconds, so the second one begins 0.8 seconds after the page
        // has come to the top. By then the page must accept presses again.
        stage.Run(0.6f);
        Press();
        Assert.IsNotType<QualifyingWinView>(stage.World.Ui.TopWindow);

        // The key is released at the end, because the next call would otherwise find it still held
        // and make no new press.
        void Press()
        {
            stage.World.Input.Set(Key.Enter, true);
            stage.Run(0.1f);
            stage.World.Input.Set(Key.Enter, false);
            stage.Run(0.1f);
        }
    }

    /// <summary>One match was left early, and the next one was too short to pay anything. Its result must not show the pay of the first one.</summary>
    [Theory]
    [InlineData(7, "170")]
    [InlineData(8, "+0")]
    public void AResultNamesThePayOfItsOwnMatch(int room, string gold)
    {
        // This pay belongs to room 7. When the player is connected to room 7, it is shown as
        // "170". In room 8 the ids differ, so the old pay is ignored and the page says "+0".
        BasicGameProxy.Instance.fightOver = new() { nRoomId = 7, nUserGold = 170 };
        RoomServiceLobby.Instance.Connect(room, 0, "127.0.0.1", "");
        PvpResultDetailWindow window = UIWindowManager.Instance.OpenWindow<PvpResultDetailWindow>();
        window.SetData(new PvpResultData(0, 0, 0, 0, RoomOutcome.Victory, []));
        Assert.Equal(gold, ((Pvp.PvpResultDetail)window.ContentPane!).txtGoldNum.Text);
    }

    /// <summary>After a duel that the opponent leaves at once, the plane's page would say "Today 0 of 0".</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(110, true)]
    public void ThePlanesPageOpensOnlyAfterABattleThatHasPaid(int exp, bool opens)
    {
        const int Me = 100_001;
        // The id has to equal that of an entry in the player list, so that the result finds the
        // player's own plane.
        GameDataManager.basicPlayerInfo.nUserId = Me;
        TcpManager.ServerConnectState = true;
        UIWindowManager.Instance.OpenWindow<PvpResultWindow>().SetData(new(0, 0, exp, 0, RoomOutcome.Victory, [new() { id = Me, planeCode = "1012" }]));
        stage.Run(5f);
        stage.World.Ui.Press(UiKey.Accept);
        // Exactly one of the two pages may be showing: the plane's page with 110 points of
        // experience, the table with 0.
        Assert.Equal((opens, !opens), (GameStage.Showing<PlaneExpSettlementMainView>(), GameStage.Showing<PvpResultDetailWindow>()));
    }

    /// <summary>The leader wants to go on, and takes out the player who still reads.</summary>
    [Fact]
    public void ABattleOfAPrivateRoomPromisesNoRewardsAlsoToAPlayerWhoHasLostHisPlace()
    {
        const int Me = 100_001;
        GameDataManager.basicPlayerInfo.nUserId = Me;
        // Being in a team when the battle ends is what makes this a battle of a private room.
        GameDataManager.basicTeamDataInfo.SetTeam(new() { nTeamId = 1, bOhter = 0 });
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = Me }]);
        RoomServiceLobby.Instance.Connect(7, 0, "127.0.0.1", "");
        RoomServiceRoomData.Instance.OnPlayerInfoUpdate(new() { players = [new() { userId = Me, planeId = "1012" }] });
        Messenger.Tell(new RoomBattleEnded(new PvpResult { players = [new() { userId = Me, planeId = "1012" }] }, RoomOutcome.Victory));
        // The team is forgotten after the end has been told, but before the table opens. The table
        // must therefore rely on what was known at the end of the battle, not on the team of the
        // moment.
        GameDataManager.ForgetTeams();
        stage.Run(5f);
        stage.World.Ui.Press(UiKey.Accept);
        var table = (Pvp.PvpResultDetail)Shown<PvpResultDetailWindow>().ContentPane!;
        Assert.Equal((true, false), (table.txtNoPay.Visible, table.rwdType.Visible));
    }

    /// <summary>
    /// The id 12 does not count as another player, while 100_008 does. Both buttons follow the same
    /// rule, so they appear or stay hidden together.
    /// </summary>
    [Theory]
    [InlineData(12, false)]
    [InlineData(100_008, true)]
    public void FriendsAreOfferedWhereAnotherPlayerHasFlown(int other, bool offered)
    {
        const int Me = 100_001;
        GameDataManager.basicPlayerInfo.nUserId = Me;
        PvpResultDetailWindow window = UIWindowManager.Instance.OpenWindow<PvpResultDetailWindow>();
        window.SetData(new(0, 0, 0, 0, RoomOutcome.Victory, [new() { id = Me, planeCode = "1012" }, new() { id = other, planeCode = "1012" }]));
        var table = (Pvp.PvpResultDetail)window.ContentPane!;
        Assert.Equal((offered, offered), (table.addFriendBtn.Visible, table.reportBtn.Visible));
    }

    [Fact]
    public void ALongNameLeavesRoomForTheScoreAtStrongholds()
    {
        PreFightInfo.Instance.SetRoomGameData(Rows.Ranked, Rows.RankedMap);
        PvpResultDetailWindow window = UIWindowManager.Instance.OpenWindow<PvpResultDetailWindow>();
        // Twelve times the wide letter W makes a very long name, and the score of 1000 needs four
        // digits, so both texts compete for the space in the row.
        window.SetData(new(1000, 0, 0, 0, RoomOutcome.Victory, [new() { nickName = new string('W', 12), planeCode = "1012", holdScore = 1000 }]));
        var row = (Pvp.InfoItemCom)((Pvp.PvpResultDetail)window.ContentPane!).blueInfoList.ItemAt(0)!;
        // The name's right edge must not reach the score. The lower limit of 200 keeps the name
        // from being squeezed into too little space.
        Assert.InRange(row.txtPlayerName.X + row.txtPlayerName.Width, 200f, row.txtHoldNum.X);
    }

    [Theory]
    [InlineData(7, "Ben is gone, the duel is over")]
    [InlineData(8, "You were away for too long, the duel is over")]
    public void ADuelSaysWhoHasLeftIt(int leaver, string reason)
    {
        GameDataManager.basicPlayerInfo.nUserId = 8;
        // The result below has an empty player list, so the leaver's name can only come from this
        // room data. The player himself is 8, and is therefore addressed as "You" instead of by
        // name.
        RoomServiceRoomData.Instance.OnPlayerInfoUpdate(new()
        {
            players = [new() { userId = 7, nickName = "Ben", planeId = "1012" }, new() { userId = 8, nickName = "Ada", planeId = "1012" }],
        });
        Assert.Equal(reason, PvpResultData.Of(new(new PvpResult { players = [], leftId = leaver }, RoomOutcome.Draw)).Reason);
    }

    [Fact]
    public void NoScoreTableLiesUnderTheResultOfAMatch()
    {
        // Read only for its effect: the service has to exist before the end of the battle is told.
        _ = RoomServiceLobby.Instance;
        PreFightInfo.Instance.SetRoomGameData(Rows.FreeFight, Rows.FirstMap);
        // The score table is open when the battle ends, as if the player were just looking at it.
        // The result has to close it.
        UIWindowManager.Instance.OpenWindow<PvpFighterInfoWindow>().SetData(0, 0, []);
        Messenger.Tell(new RoomBattleEnded(new PvpResult { players = [] }, RoomOutcome.Draw));
        stage.Run(0.5f);
        Assert.Equal((true, false), (UIWindowManager.Instance.IsWindowOpen<PvpResultWindow>(), UIWindowManager.Instance.IsWindowOpen<PvpFighterInfoWindow>()));
    }

    /// <summary>The lost mission is chosen again, even if newer ones are unlocked.</summary>
    [Fact]
    public void APlayerWhoTriesAgainFindsTheMissionThatHeLost()
    {
        // A later mission than the lost one, so a lobby that simply offers the newest would start
        // 20003 and fail the last check.
        GameDataManager.curSingleModeId = 20003;
        Assert.True(PreFightInfo.Instance.SetGameData("10002"));
        UIWindowManager.Instance.OpenWindow<FighterMissionFailWindow>().Show(Defeat.Time);
        stage.Run(0.5f);
        var (window, parameters) = MainScene.FirstWindow(RoomMatchType.None, PreFightInfo.Instance);
        // Passes on the window and its parameters as they come from FirstWindow, because the
        // parameters carry the choice of the lost mission.
        UIWindowManager.Instance.OpenWindow(window, null, parameters);
        stage.Run(0.5f);
        Shown<SingleModeView>().ContentPane!.FindDeep("btnSingleModesStart")!.OnClick.Fire();
        Assert.Equal(10002, PreFightInfo.Instance.GameStageID);
    }

    /// <summary>
    /// Leaves a battle while a voice speaks, then lets a question about revival and the end of the
    /// mission arrive late. Neither may open a window above the loading screen.
    /// </summary>
    [Fact]
    public void NothingOfABattleThatWasLeftFollowsIntoTheLobby()
    {
        var battle = new SceneObject("battle");
        FightMgr fight = battle.Add<FightMgr>();
        battle.Add<MissionShow>();
        GameVoiceCtrl.Instance.PlayChapterVoice("guide-1", 1f, stopFirst: true);
        SceneMgr.EnterMainScene();
        // Show may already be gone after leaving, hence the null check. If it is still there, the
        // question must have no effect.
        fight.Show?.AskRevive(0, () => { }, () => { });
        Messenger.Tell(new MissionEnded(false, 0, null, Defeat.Plane));
        Assert.IsType<LoadingWindow>(Assert.Single(stage.World.Ui.Windows));
        Assert.False(GameVoiceCtrl.Instance.IsSpeaking);
    }

    /// <summary>The victory is reported before the final dialogue, because the player may close the game during it.</summary>
    [Fact]
    public void AVictoryIsReportedAsSoonAsTheLastGoalHasFallen()
    {
        var reported = new List<int>();
        BroadcastMsg.Instance.AddEventListener<int>(ReceiveMsg.SEND_GAME_STAGE_INFO, reported.Add);
        Begin("10002");
        Messenger.Tell(new MissionWon());
        // Checked before MissionEnded is told, so the report cannot depend on the final dialogue
        // being over. The end that follows must not report the victory a second time.
        Assert.Equal([10002], reported);
        Messenger.Tell(new MissionEnded(true, 0, null, default));
        Assert.Single(reported);
    }

    /// <summary>Exceptions: the first mission goes on behind the result, and in the third one the submarine is still sinking.</summary>
    [Theory]
    [InlineData("10001", false, false)]
    [InlineData("10002", false, true)]
    [InlineData("10002", true, true)]
    [InlineData("10003", true, false)]
    public void MostBattlesStandStillAtTheirEnd(string mission, bool won, bool still)
    {
        Begin(mission);
        Messenger.Tell(new MissionEnded(won, 0, null, default));
        // No frame runs between the message and this check, so the pause has to be set while the
        // message is handled.
        Assert.Equal(still, TimeEx.IsPaused);
    }

    /// <summary>
    /// Sets up the least that handles the end of a mission. The mission is chosen first, so that it
    /// is already known when the two components start.
    /// </summary>
    static void Begin(string mission)
    {
        Assert.True(PreFightInfo.Instance.SetGameData(mission));
        var battle = new SceneObject("battle");
        battle.Add<FightMgr>();
        battle.Add<MissionShow>();
    }

    /// <summary>The link came back in the middle of this battle, and brought the rewards for the victory before it.</summary>
    [Fact]
    public void RewardsOfAnEarlierVictoryStayWhenThoseOfThisBattleArrive()
    {
        Assert.True(PreFightInfo.Instance.SetGameData("10002"));
        // This list arrives before the window opens and the next one while it is open. Gold occurs
        // in both and adds up to 1 + 1 = 2, while item 101 keeps its single piece.
        BasicGameProxy.Instance.ReceiveGameRewardList(Rewards(Gold, 101));
        FighterMissionFailWindow window = UIWindowManager.Instance.OpenWindow<FighterMissionFailWindow>();
        window.Show(Defeat.Time);
        BasicGameProxy.Instance.ReceiveGameRewardList(Rewards(Gold));
        var page = (FightPage.MissionFailFrame)window.ContentPane!;
        // An empty slot becomes (0, 0) and would fail the comparison, so the page must show these
        // two rewards, in this order, and nothing else.
        Assert.Equal([(Gold, 2), (101, 1)], page.rewardList.Children.Select(static slot => ((Basics.itemSlot)slot).item is { } item ? (item.id, item.num) : default));
    }

    /// <summary>The server pays a record also when the game takes the run for an ordinary one. A reconnection must not bring the smaller sum back.</summary>
    [Fact]
    public void ASurvivalRunKeepsShowingWhatWasPaidAfterAReconnection()
    {
        var window = UIWindowManager.Instance.OpenWindow<FighterSurvivalMissionFailWindow>(null, new SurvivalBattleResult { iRwd = 100 });
        var page = (FightPage.SurvivalFailFrame)window.ContentPane!;
        Assert.Equal(100, page.rewardSlot.item!.num);
        // The paid sum of 150 replaces the 100 that the run itself has reckoned. The run's own
        // result still says 100 when the reconnection makes the page refresh.
        BasicGameProxy.Instance.ReceiveGameRewardList(new() { ltData = [new() { nItemId = Gold, nItemNum = 150 }] });
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_CONNECT_GAME);
        Assert.Equal(150, page.rewardSlot.item!.num);
    }

    [Fact]
    public void AllRewardsCanBeSeenAtOnce()
    {
        Assert.True(PreFightInfo.Instance.SetGameData("10001"));
        // Seven different items, more than the five slots that the check below has to exceed, so
        // that the row becomes crowded.
        BasicGameProxy.Instance._msg_qx_game_reward_list_r = Rewards(1, Gold, 3, 5, 11, 12, 101);
        FighterMissionClearWindow window = UIWindowManager.Instance.OpenWindow<FighterMissionClearWindow>();
        window.Show(18);
        stage.Run(1f);
        var page = (FightPage.MissionClearFrame)window.ContentPane!;
        Assert.True(page.rewardList.Children.Count > 5);
        UiObject last = page.rewardList.Children[^1];
        float left = page.rewardList.LocalToRoot(default).X;
        // Measures from the list's left edge to the right edge of the last slot. Above 521 the
        // slot would stick out, and below 500 the row would waste space that it has.
        Assert.InRange(last.LocalToRoot(last.Size).X - left, 500f, 521f);
    }

    /// <summary>
    /// Takes the first row of the type in the table's order, and throws if there is none.
    /// </summary>
    static int FirstItem(GoodsType type) => ItemMgr.Instance.tableData.mDataMap.Values.First(row => row.type == (int)type).id;

    /// <summary>
    /// Serves as a check too: Single throws when no such window is shown, or more than one. Only
    /// direct children of the root are searched, and hidden windows do not count.
    /// </summary>
    static T Shown<T>() where T : SimpleWindow => UiObject.Root.Children.OfType<T>().Single(static window => window.IsShown);

    /// <summary>
    /// Builds a server answer with one piece of each item. An id that is given twice becomes two
    /// entries, not one with the number 2.
    /// </summary>
    static MSG_QX_GAME_REWARD_LIST_R Rewards(params int[] items)
    {
        var list = new MSG_QX_GAME_REWARD_LIST_R();
        foreach (int item in items)
            list.ltData.Add(new() { nItemId = item, nItemNum = 1 });
        return list;
    }
}
