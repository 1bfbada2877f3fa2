/*
 * These tests drive the shared UIWindowManager through a GameStage and check which window is
 * current, which are on the stage, and where the way back leads. Each test opens and closes small
 * windows derived from Screen, or the game's own views, and then steps back through Leave. Team
 * tests put members into GameDataManager or BasicRankProxy first and then send a message, because
 * the views read that shared state when they hear of a change. xUnit builds a new instance of the
 * class for each test case, so the constructor and Dispose frame each one with a stage of its own.
 */
using qxmsg;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class WindowTests : IDisposable
{
    /// <summary>
    /// Field initializers run from top to bottom, so the stage exists before the manager's Instance
    /// is read.
    /// </summary>
    readonly GameStage stage = new();
    readonly UIWindowManager windows = UIWindowManager.Instance;

    public WindowTests()
    {
        // The flag and both screens are set up before any test runs, since one test opens First
        // and Second by name alone.
        SceneMgr.isMainScene = true;
        windows.GetWindow<First>();
        windows.GetWindow<Second>();
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The test windows borrow the TopBar of the Basics package, so they have real content,
    /// including the money display that a later test reads. The derived classes differ only in the
    /// flags they override.
    /// </summary>
    public abstract class Screen : SimpleWindow
    {
        protected override string PackageName => "Basics";
        protected override string ComponentName => "TopBar";
        /// <summary>
        /// Makes the protected arguments of OpenWindow readable, so a test can check that a
        /// reopened screen gets the same ones.
        /// </summary>
        public object?[] Param => param;
        /// <summary>
        /// Holds what the manager named as current at the moment this window was shown. Asking
        /// after OpenWindow has returned would not reveal a window that is shown before it becomes
        /// current.
        /// </summary>
        public SimpleWindow? CurrentWhenShown { get; private set; }

        protected override void OnShown()
        {
            base.OnShown();
            CurrentWhenShown = UIWindowManager.Instance.CurrentWindow();
        }
    }

    public sealed class First : Screen;

    public sealed class Feast : Screen
    {
        public override bool IsPopup => true;
        public override bool Celebrates => true;
    }

    public sealed class Second : Screen
    {
        /// <summary>
        /// The closed instance is kept and opened again, so tests may expect the same object. First
        /// leaves the flag alone and comes back as a new object.
        /// </summary>
        public override bool DestroyOnClose => false;
    }

    public sealed class Popup : Screen
    {
        public override bool IsPopup => true;
    }

    /// <summary>
    /// Second opens before First is closed by type, so closing a window that lies below must not
    /// lose its place on the way back. The steps are Popup to Second, then Second to First.
    /// </summary>
    [Fact]
    public void TheWayBackLeadsThroughTheScreensThatWereOpened()
    {
        // The first argument is the callback for closing, and what follows becomes the window's
        // param, here a single 7.
        First first = windows.OpenWindow<First>(null, 7);
        Second second = windows.OpenWindow<Second>();
        windows.CloseWindow<First>();
        Popup popup = windows.OpenWindow<Popup>();

        Leave(popup);
        Assert.Same(second, windows.CurrentWindow());
        Assert.True(second.IsShowing);
        Leave(second);
        First again = Assert.IsType<First>(windows.CurrentWindow());
        // First was destroyed when it closed, so the way back has to build a new one and hand it
        // the remembered 7.
        Assert.NotSame(first, again);
        Assert.Equal([7], again.Param);
        Assert.Same(again, again.CurrentWhenShown);
        Assert.True(again.IsShowing);
    }

    /// <summary>
    /// The pop-up is the current window when CloseCurrent runs. Leaving Second must then end at
    /// First, with neither the pop-up nor a second window on the stage.
    /// </summary>
    [Fact]
    public void NoWayLeadsBackToAPopUpAlone()
    {
        windows.OpenWindow<First>();
        windows.OpenWindow<Popup>();
        windows.CloseCurrent();
        Leave(windows.OpenWindow<Second>());
        Assert.IsType<First>(Assert.Single(stage.World.Ui.Windows));
    }

    [Fact]
    public void APopUpLeadsBackToWhatItLiesAboveHoweverOftenThePlayerCameThere()
    {
        foreach (string screen in (string[])[nameof(First), nameof(Second), nameof(First)])
        {
            // In the first round nothing is open yet, so CloseCurrent must bear that. The rounds
            // leave First, Second, First as the way that the player came, with only the last one
            // open.
            windows.CloseCurrent();
            windows.OpenWindow(screen);
        }
        // First occurs twice on that way. The pop-up must lead to the one directly below it, not
        // to Second, and must not open another copy.
        Leave(windows.OpenWindow<Popup>());
        Assert.IsType<First>(windows.CurrentWindow());
        Assert.Single(stage.World.Ui.Windows);
    }

    [Fact]
    public void APlayerWithATeamStandsInItsRoomUntilHeLeavesIt()
    {
        // One member in the team is enough to turn the request for the menu into the room. The
        // Back key then leaves the team, and the menu takes the place of the room.
        GameDataManager.basicTeamDataInfo.Users.Add(new() { nUserId = 1 });
        windows.OpenWindow("MainMenuView");
        Assert.IsType<RoomMainView>(Assert.Single(stage.World.Ui.Windows));
        stage.World.Ui.Press(UiKey.Back);
        Assert.IsType<MainMenuView>(Assert.Single(stage.World.Ui.Windows));
        Assert.IsType<MainMenuView>(windows.CurrentWindow());
    }

    /// <summary>The player is removed by the team's leader, or the server has restarted and knows no teams.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void TheWayBackLeavesOutATeamThatThePlayerHasLost(bool ranked, bool serverFell)
    {
        // The value is discarded, so only the effect of reading Instance counts. It has to come
        // before the messages that this test sends.
        _ = EventNotifyLogic.Instance;
        // The id matches both the member added below and the nLeaveId of the messages, so the
        // message concerns the player himself. It is set before anything is filled in, because a
        // new id empties data of the account.
        GameDataManager.basicPlayerInfo.nUserId = 1;
        // First is opened and closed only to become the stop before the room. The way is then
        // First, room, Second, and the room is the stop that has to drop out.
        windows.OpenWindow<First>();
        windows.CloseCurrent();
        if (ranked)
            BasicRankProxy.Instance._msg_qx_rank_team_data_info_r.ltUser.Add(new() { nUserId = 1 });
        else
        {
            GameDataManager.basicTeamDataInfo.SetTeam(new());
            GameDataManager.basicTeamDataInfo.Users.Add(new() { nUserId = 1 });
        }
        // The two rooms take different arguments: the ranked one a bool, the other one the type of
        // match.
        windows.OpenWindow(ranked ? nameof(QualifyingRoomView) : nameof(RoomMainView), null, ranked ? false : RoomMatchType.CUSTOM_TYPE);
        windows.CloseCurrent();
        Second loadout = windows.OpenWindow<Second>();
        // This case is checked before ranked, so both rows with a fallen server come here and no
        // message about leaving is sent. The teams are forgotten before the event for the new
        // connection is raised, so its listeners already find them gone.
        if (serverFell)
        {
            GameDataManager.FirstConnectSuccessful = true;
            // the search has ended as well, but the message about the lost team is more important
            BasicRankProxy.Instance._msg_qx_rank_team_data_info_r.teamInfo.eStatus = ESTATUS.EST_PIPEI;
            BattleCall.Instance.LoseLink();
            GameDataManager.ForgetTeams();
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_CONNECT_GAME);
            // Single throws unless exactly one window matches, so this also proves that no second
            // tip about the ended search appears.
            UiWindow tip = stage.World.Ui.Windows.Single(static window => window.ContentPane is Basics.TipWindow);
            Assert.Equal(I18n.Translate("pvp/teamLost"), ((Basics.TipWindow)tip.ContentPane!).title.Text);
        }
        else if (ranked)
            BasicRankProxy.Instance.ReceiveRankTeamDataUserLeave(new() { nLeaveId = 1, nLeaveType = (int)MSG_QX_RANK_TEAM_DATA_USER_LEAVE_R._LEAVE.KICKLEAVE });
        else
            TeamAnswers.NetReceiveLeaveTeam(new() { nLeaveId = 1, nLeaveType = MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R.KICKLEAVE });
        // The type of team must be reset in all four cases while the player is still in Second,
        // before he goes back.
        Assert.Equal(RoomMatchType.None, GameDataManager.teamType);
        Leave(loadout);
        Assert.IsType<First>(windows.CurrentWindow());
    }

    /// <summary>
    /// First lies on the way back, yet the player comes to the menu, because the room was open when
    /// he was removed. The team chat above the room must close with it.
    /// </summary>
    [Fact]
    public void APlayerWhoIsRemovedFromAnOpenRoomComesToTheMenu()
    {
        _ = EventNotifyLogic.Instance;
        windows.OpenWindow<First>();
        windows.CloseCurrent();
        GameDataManager.basicTeamDataInfo.Users.Add(new() { nUserId = 1 });
        windows.OpenWindow<RoomMainView>(null, RoomMatchType.CUSTOM_TYPE);
        windows.OpenWindow<ChatView>(null, ChatBehavior.TEAM_CHAT);
        TeamAnswers.NetReceiveLeaveTeam(new() { nLeaveId = 1, nLeaveType = MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R.KICKLEAVE });
        Assert.IsType<MainMenuView>(windows.CurrentWindow());
        Assert.DoesNotContain(stage.World.Ui.Windows, static window => window is RoomMainView or ChatView);
    }

    /// <summary>The chat would lie below the room, and leave the room when it closes.</summary>
    [Fact]
    public void ABattleThatDoesNotTakePlaceLeadsBackToARoomWithoutAChatBelow()
    {
        // Two members make a team that can start a battle. The text typed below is never sent, so
        // it exists only as a draft in the chat.
        GameDataManager.basicTeamDataInfo.Users.AddRange([new() { nUserId = 1 }, new() { nUserId = 2 }]);
        RoomMainView room = windows.OpenWindow<RoomMainView>(null, RoomMatchType.CUSTOM_TYPE);
        ChatView chat = windows.OpenWindow<ChatView>(null, ChatBehavior.TEAM_CHAT);
        ((ChatPage.ChatFrame)chat.ContentPane!).inputText.Type("Meet me");
        BattleCall.Instance.OpenMatchView();
        // Ending the match view must bring back the same room object and nothing else, which shows
        // that the room was kept and the chat was not restored.
        windows.End<MatchMainView>();
        Assert.Same(room, Assert.Single(stage.World.Ui.Windows));
        // The window is fetched anew, since the chat was closed in between. The draft has to
        // survive that.
        chat = windows.OpenWindow<ChatView>(null, ChatBehavior.TEAM_CHAT);
        Assert.Equal("Meet me", ((ChatPage.ChatFrame)chat.ContentPane!).inputText.Text);
    }

    [Fact]
    public void APlayerWhoIsSentHomeDoesNotComeBackToWhereHeWas()
    {
        // The way is First, menu, Second. The step back from Second must stop at the menu, and the
        // first window must not come up with it.
        First left = windows.OpenWindow<First>();
        windows.CloseWindow<First>();
        windows.OpenWindow("MainMenuView");
        windows.CloseWindow("MainMenuView");
        Leave(windows.OpenWindow<Second>());
        Assert.IsType<MainMenuView>(windows.CurrentWindow());
        Assert.False(left.IsShowing);
    }

    [Fact]
    public void AGuideLeavesWhatItPointsAtInReachAndIsNoStopOnTheWayBack()
    {
        SimpleWindow home = windows.OpenWindow("MainMenuView")!;
        var menu = (MainMenu.MainMenuFrame)home.ContentPane!;
        windows.OpenWindow<GuideSys>().ShowGuide(1, menu);
        // Gives the guide a second to settle before its layout is tested.
        stage.Run(1f);
        // The middle of the button is half its size in its own coordinates, and ObjectAt expects a
        // point of the root. The hit may be a child of the button, so Holds is asked instead of
        // comparing the two.
        UiObject? hit = stage.World.Ui.ObjectAt(menu.btnBottom_3.LocalToRoot(menu.btnBottom_3.Size / 2f));
        Assert.True(menu.btnBottom_3.Holds(hit), $"{hit?.Path} lies over it");

        // The guide is still open when the menu closes. Going back from First must find the same
        // menu object alone on the stage, so the guide is neither reopened nor left over.
        windows.CloseWindow("MainMenuView");
        Leave(windows.OpenWindow<First>());
        Assert.Same(home, Assert.Single(stage.World.Ui.Windows));
    }

    [Fact]
    public void ASearchThatAnotherCallsOffLeadsBackToTheTeam()
    {
        // No one presses a button here: both changes arrive as news about the team. The room must
        // return as the same object, not as a new one.
        QualifyingRoomView room = windows.OpenWindow<QualifyingRoomView>(null, false);
        HearOfTeam(ESTATUS.EST_PIPEI);
        Assert.IsType<StartPvpMainView>(windows.CurrentWindow());
        HearOfTeam(ESTATUS.EST_IDLE);
        Assert.Same(room, windows.CurrentWindow());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASearchThatEndsWithAMateSaysSo(bool ranked)
    {
        // As the tip is shown in answer to a message, this singleton is read before the first one
        // is sent.
        _ = EventNotifyLogic.Instance;
        // The first message only starts the search and must not open a window. The second changes
        // two things at once, the status and the mate's online flag from 1 to 0, and the one tip
        // that follows has to name him.
        Hear(ESTATUS.EST_PIPEI, mateIsHere: true);
        Assert.Empty(stage.World.Ui.Windows);
        Hear(ESTATUS.EST_IDLE, mateIsHere: false);
        UiWindow tip = Assert.Single(stage.World.Ui.Windows);
        Assert.Contains("Bruno", ((Basics.TipWindow)tip.ContentPane!).title.Text, StringComparison.Ordinal);

        // Sends equal data by either route: the ranked team through its proxy, the other one as an
        // event that carries the message. The player is online in both calls, so only the mate can
        // be the reason for the end.
        void Hear(ESTATUS status, bool mateIsHere)
        {
            byte online = mateIsHere ? (byte)1 : (byte)0;
            if (ranked)
                BasicRankProxy.Instance.ReceiveRankTeamDataInfo(new()
                {
                    teamInfo = new() { eStatus = status }, ltUser = [new() { nUserId = 1, byOnline = 1 }, new() { strNick = "Bruno", byOnline = online }],
                });
            else
                BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_TEAM_DATA_INFO, new MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R
                {
                    teamInfo = new() { eStatus = status }, ltUser = [new() { nUserId = 1, byOnline = 1 }, new() { strNick = "Bruno", byOnline = online }],
                });
        }
    }

    /// <summary>The menu for a team member must close when that member leaves, or it would apply to the next one in the same place.</summary>
    [Fact]
    public void TheMenuOfATeamMateGoesWithHim()
    {
        GameDataManager.basicPlayerInfo.nUserId = 1;
        var team = BasicRankProxy.Instance._msg_qx_rank_team_data_info_r.ltUser;
        team.AddRange([new() { nUserId = 1, byOwner = 1 }, new() { nUserId = 2 }]);
        // The player is the first member, so the second place belongs to the mate.
        QualifyingView.QualifyingPlayerHeadCom mate = ((QualifyingView.QualifyingRoomFrame)windows.OpenWindow<QualifyingRoomView>(null, false).ContentPane!).player2Com;
        stage.World.Ui.Click(mate.showHead);
        Assert.Equal(1, mate.ctor_show.SelectedIndex);
        // The place stays filled and only the id changes from 2 to 3, so the view has to compare
        // members and not just look for an empty place.
        team[1] = new() { nUserId = 3 };
        BroadcastMsg.Instance.BroadcastEvent(BasicRankProxy.DATA_REFRESH_RANK_TEAM_DATA_INFO);
        Assert.Equal(0, mate.ctor_show.SelectedIndex);
    }

    /// <summary>The buttons for leaders and members, ready or not, share one place.</summary>
    [Fact]
    public void KeysFindTheButtonThatAMemberOfARankedTeamSees()
    {
        // The player is the second member and has no byOwner flag, so he sees the buttons for
        // members.
        GameDataManager.basicPlayerInfo.nUserId = 2;
        var team = BasicRankProxy.Instance._msg_qx_rank_team_data_info_r.ltUser;
        team.AddRange([new() { nUserId = 1, byOwner = 1 }, new() { nUserId = 2 }]);
        var room = (QualifyingView.QualifyingRoomFrame)windows.OpenWindow<QualifyingRoomView>(null, false).ContentPane!;
        Assert.Same(room.btnConfirm, stage.World.Ui.Focused);
        // Changing the entry alone tells no one. HearOfTeam raises the event that makes the room
        // choose its button and the focus again.
        team[1].eStatus = ETUS.ETU_READY;
        HearOfTeam(ESTATUS.EST_IDLE);
        Assert.Same(room.btnCancel, stage.World.Ui.Focused);
        // a lost connection ends the search, and the member is no longer ready
        HearOfTeam(ESTATUS.EST_PIPEI);
        Assert.IsType<StartPvpMainView>(windows.CurrentWindow());
        // The status changes while the search view is current, so the room must look again when it
        // returns, or the focus would stay on a button that is no longer seen.
        team[1].eStatus = ETUS.ETU_IDLE;
        HearOfTeam(ESTATUS.EST_IDLE);
        Assert.Same(room.btnConfirm, stage.World.Ui.Focused);
    }

    [Fact]
    public void AKeptScreenOpensAgainThoughItIsStillTheCurrentOne()
    {
        int closed = 0;
        // The callback counts closings. It ran once for CloseWindow, and opening the same object
        // again must not run it a second time.
        Second second = windows.OpenWindow<Second>(() => closed++);
        windows.CloseWindow<Second>();
        Assert.False(second.IsShowing);
        Assert.Same(second, windows.OpenWindow<Second>());
        Assert.True(second.IsShowing);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void NoWindowOutlivesItsScene()
    {
        windows.OpenWindow<First>();
        // The loading window takes its content from StartPage, and First from Basics. After
        // everything is closed the first package must be gone, while the second stays loaded
        // although its window has closed too.
        windows.OpenWindow<LoadingWindow>().SetProgressPercent(40);
        windows.CloseAllWindows();
        Assert.Empty(stage.World.Ui.Windows);
        Assert.Null(stage.World.Ui.Packages.Find("StartPage"));
        Assert.NotNull(stage.World.Ui.Packages.Find("Basics"));
    }

    /// <summary>Painting a landscape for the first time takes longer than reading one hint.</summary>
    [Fact]
    public void ALongLoadingShowsAllHints()
    {
        var pane = (StartPage.LoadingFrame)windows.OpenWindow<LoadingWindow>().ContentPane!;
        var read = new HashSet<string>();
        // The hint is read before time runs, so the readings fall at 0, 8, 16 and so on up to 48
        // seconds. The set drops duplicates, so a count of 7 means that none was repeated.
        for (int i = 0; i < 7; i++)
        {
            read.Add(pane.tipText.Text);
            stage.Run(8f);
        }
        Assert.Equal(7, read.Count);
    }

    [Fact]
    public void MoneyOnTheScreenFollowsTheAccount()
    {
        GameDataManager.basicPlayerInfo.llGold = 12;
        First first = windows.OpenWindow<First>();
        Basics.MainTopCom money = ((Basics.TopBar)first.ContentPane!).topInfo;
        Assert.Equal("12", money.resItem_2.txtItemNum.Text);
        GameDataManager.basicPlayerInfo.llGold = 50;
        BroadcastMsg.Instance.BroadcastEvent(Constant.Msg_RefreshMoney);
        Assert.Equal("50", money.resItem_2.txtItemNum.Text);
        // After closing, the label must stay at 50 though the account says 70, which shows that a
        // closed window no longer listens.
        windows.CloseWindow<First>();
        GameDataManager.basicPlayerInfo.llGold = 70;
        BroadcastMsg.Instance.BroadcastEvent(Constant.Msg_RefreshMoney);
        Assert.Equal("50", money.resItem_2.txtItemNum.Text);
    }

    [Fact]
    public void AFunctionThatCannotOpenLeavesThePlayerWhereHeIs()
    {
        First first = windows.OpenWindow<First>();
        // The callback would open the function, so it fails the test if it is called. The player
        // gets one tip instead, and his screen stays.
        GameDataManager.OpenFunction(FunctionOpenType.RANKMODE, () => Assert.Fail("nothing opens"));
        Assert.Same(first, windows.CurrentWindow());
        Assert.True(first.IsShowing);
        Assert.Single(stage.World.Ui.Windows.OfType<TipWindow>());
    }

    [Fact]
    public void AScreenThatOpensBelowACelebrationStaysWhenThatEnds()
    {
        windows.OpenWindow<Feast>();
        // First opens while the celebration is on, so it goes below and the celebration remains
        // current. When that ends, First is already there and must not be closed or opened twice.
        First first = windows.OpenWindow<First>();
        Feast feast = windows.GetWindow<Feast>();
        Assert.Same(feast, windows.CurrentWindow());
        Leave(feast);
        Assert.Same(first, windows.CurrentWindow());
        Assert.Same(first, Assert.Single(stage.World.Ui.Windows));
    }

    /// <summary>
    /// Goes back while the window is still open and only then closes it, so the manager has to cope
    /// with both windows for a moment.
    /// </summary>
    void Leave(SimpleWindow window)
    {
        windows.GoBack();
        window.Close();
    }

    /// <summary>Changes the state of the ranked team, as a message from the server does.</summary>
    static void HearOfTeam(ESTATUS status)
    {
        // The state is written first, because the event carries no data and its listeners read the
        // proxy.
        BasicRankProxy.Instance._msg_qx_rank_team_data_info_r.teamInfo.eStatus = status;
        BroadcastMsg.Instance.BroadcastEvent(BasicRankProxy.DATA_REFRESH_RANK_TEAM_DATA_INFO);
    }
}
