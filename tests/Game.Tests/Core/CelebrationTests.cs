/*
 * Checks the windows that show rewards, new levels and messages: in which order they come, when
 * they must wait, and where the way back leads. The tests open screens through UIWindowManager,
 * let news arrive as answers of the server through BasicGameProxy, and press keys or touch the
 * screen. They then compare CurrentWindow and the list of open windows, which runs from the lowest
 * to the highest. First, a plain window from WindowTests, mostly serves as the screen below. Time
 * passes only in stage.Run, so checks without it look at the moment of arrival.
 */
using qxmsg;
using Saltwing.Engine.Ui;
using static Saltwing.Game.Tests.WindowTests;

namespace Saltwing.Game.Tests;

/// <summary>Windows that show what the player has gained.</summary>
public sealed class CelebrationTests : IDisposable
{
    const int Gold = 2;

    readonly GameStage stage = new();
    /// <summary>
    /// Fields are set in the order they are written, so the stage is already there when the window
    /// manager is read.
    /// </summary>
    readonly UIWindowManager windows = UIWindowManager.Instance;

    /// <summary>
    /// The id of the first plane in the configuration. It serves as the number of an item and of a
    /// plane, because a plane is given like any other reward.
    /// </summary>
    static int Plane => int.Parse(PlaneConfigureMgr.Instance.GetAllPlanes()[0].id);

    public CelebrationTests()
    {
        // News are shown only in the main scene. Without this line they would be held back, as the
        // last test of the class uses on purpose.
        SceneMgr.isMainScene = true;
        windows.GetWindow<First>();
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// A reward arrives before each third press. The three presses take 0.9 s in total, and after
    /// them the screen below must be back, whatever the window did with the first ones. The button
    /// is let go each time, so that each round is a press of its own.
    /// </summary>
    [Fact]
    public void APlayerWhoCollectsManyRewardsNeedNotPauseAtEach()
    {
        const int Presses = 3;
        windows.OpenWindow<First>();
        for (int i = 0; i < 5 * Presses; i++)
        {
            if (i % Presses == 0)
                Receive(Gold);
            stage.World.Input.Set(PadButton.South, true);
            stage.Run(0.1f);
            stage.World.Input.Set(PadButton.South, false);
            stage.Run(0.2f);
            if (i % Presses == Presses - 1)
                Assert.IsType<First>(windows.CurrentWindow());
        }
    }

    [Fact]
    public void APlaneAmongRewardsIsShownBeforeTheNextOne()
    {
        var list = new MSG_QX_GAME_REWARD_LIST_R();
        foreach (int id in new[] { Gold, Plane, 1 })
            list.ltData.Add(new() { nItemId = id, nItemNum = 5 });
        // The window is opened by hand here, so the stored message is set by hand too. The last
        // check wants it gone after the window has closed.
        BasicGameProxy.Instance._msg_qx_game_reward_list_r = list;
        windows.OpenWindow<First>();
        CommonGetRwdNormalView rewards = windows.OpenWindow<CommonGetRwdNormalView>(null, list);
        UiList rows = ((CommonView.GetRwdCommonFrame)rewards.ContentPane!).lstRwd;
        // Rows appear one by one: one at once and the second, the plane, after 0.6 s. Then the
        // list stops, even for 3 s, because the plane is shown in a window of its own. Closing
        // that window brings the third row.
        Assert.Equal(1, Seen());
        stage.Run(0.6f);
        Assert.Equal(2, Seen());
        stage.Run(3f);
        Assert.Equal(2, Seen());

        CommonGetRwdShowView show = Assert.IsType<CommonGetRwdShowView>(windows.CurrentWindow());
        stage.World.Ui.Press(UiKey.Accept);
        Assert.Equal(3, Seen());
        stage.Run(0.6f);
        Assert.True(rows.Touchable);

        stage.World.Ui.Press(UiKey.Back);
        Assert.IsType<First>(windows.CurrentWindow());
        Assert.Single(stage.World.Ui.Windows);
        Assert.Null(BasicGameProxy.Instance._msg_qx_game_reward_list_r);

        int Seen() => rows.Children.Count(row => row.Visible);
    }

    /// <summary>The window for a new level must wait, because the battle would cover it at once.</summary>
    [Fact]
    public void ANewLevelWaitsForABattleThatIsBeingOpened()
    {
        // The flag alone stands for a new level that has not been celebrated yet.
        BasicGameProxy.Instance.isLevelUp = true;
        windows.OpenWindow<MatchMainView>();
        Celebrations.ShowNext();
        Assert.False(Celebrations.AreShown);
        // also when a message lies above the screen that leads there
        NoticeMgr.Instance.ShowConfirmTip("You left a ranked battle", "");
        Celebrations.ShowNext();
        Assert.False(Celebrations.AreShown);
        // With another screen on top of the way to the battle, the same call goes through. The
        // waiting level has not been lost by the two refusals.
        windows.OpenWindow<First>();
        Celebrations.ShowNext();
        Assert.True(Celebrations.AreShown);
    }

    /// <summary>The result of a battle shows the new level, but not to a player who has no line to the battle at its end, or who has gone on before the
    /// server's answer came.</summary>
    [Fact]
    public void APlanesNewLevelIsCelebratedInTheLobbyIfThePlayerHasMissedItInTheResult()
    {
        BasicGameProxy game = BasicGameProxy.Instance;
        // The first update only makes level 1 known. The second comes during the battle, so it has
        // to be kept until the lobby is back, and the window then gets the plane, its old level
        // and its new one.
        game.ReceiveGameUpdatePlane(new() { nItemId = Plane, nLevel = 1 });
        SceneMgr.EnterFightScene();
        game.ReceiveGameUpdatePlane(new() { nItemId = Plane, nLevel = 2 });
        SceneMgr.EnterMainScene();
        // The loading window is closed and the scene flag set by hand, so that the lobby counts as
        // reached without waiting for it to load.
        windows.CloseWindow<LoadingWindow>();
        SceneMgr.isMainScene = true;
        windows.OpenWindow<First>();
        Celebrations.ShowNext();
        Assert.Equal([Plane, 1, 2], Assert.IsType<PlaneLvUp>(windows.CurrentWindow()).param);
    }

    /// <summary>
    /// The middle of the button is turned into the coordinates of the whole screen before it is
    /// compared, because the frame may lie anywhere on it.
    /// </summary>
    [Fact]
    public void TheOnlyButtonBelowANewRankIsInTheMiddle()
    {
        var frame = (QualifyingView.QualifyingRankUpFrame)windows.OpenWindow<QualifyingRankUpWindow>().ContentPane!;
        Assert.Equal(stage.World.Ui.Width / 2f, frame.btnCancel.LocalToRoot(frame.btnCancel.Size / 2f).X);
    }

    /// <summary>
    /// After a ranked battle, the window with the new rank lies above the table of results, and the flight is still visible behind both. Any input device must
    /// be able to close it.
    /// </summary>
    [Theory]
    [InlineData("QualifyingWinView")]
    [InlineData("QualifyingLoseView")]
    public void AnyInputClosesTheNewRankAboveTheResults(string cover)
    {
        BasicRankProxy.Instance._msg_qx_rank_data_user_season_r = new() { nLevel = 1 };
        UiRoot ui = stage.World.Ui;
        // Back, accept, a touch in the middle and one near a corner are tried in turn. Each must
        // close just the upper window and leave the table, which is then closed so that the next
        // round starts from the same state.
        foreach (Action hand in (Action[])[() => ui.Press(UiKey.Back), () => ui.Press(UiKey.Accept), () => Touch(ui.Size / 2f), () => Touch(new(20f, 20f))])
        {
            PvpResultDetailWindow table = windows.OpenWindow<PvpResultDetailWindow>();
            windows.OpenWindow(cover);
            hand();
            Assert.Equal([table], ui.Windows);
            windows.CloseWindow<PvpResultDetailWindow>();
        }

        void Touch(Vector2 at)
        {
            ui.TouchBegin(0, at);
            ui.TouchEnd(0, at);
        }
    }

    /// <summary>
    /// With a plane as the only reward, the list of rewards does not stay below the window of the
    /// plane. With no reward at all, nothing is left open, and the screen below is current again.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnePlaneIsShownAloneAndNoRewardShowsNothing(bool plane)
    {
        var list = new MSG_QX_GAME_REWARD_LIST_R();
        if (plane)
            list.ltData.Add(new() { nItemId = Plane, nItemNum = 1 });
        First first = windows.OpenWindow<First>();
        windows.OpenWindow<CommonGetRwdNormalView>(null, list);
        if (plane)
        {
            Assert.Equal([typeof(First), typeof(CommonGetRwdShowView)], stage.World.Ui.Windows.Select(w => w.GetType()));
            stage.World.Ui.Press(UiKey.Accept);
        }
        stage.Run(2f);
        Assert.Same(first, Assert.Single(stage.World.Ui.Windows));
        Assert.Same(first, windows.CurrentWindow());
    }

    /// <summary>
    /// Two messages arrive before the player can press anything. The planes must be shown in the
    /// order of arrival, each with its own name, and the press that closes the first must bring up
    /// the second.
    /// </summary>
    [Fact]
    public void PlanesThatComeAtOnceAreShownOneAfterTheOther()
    {
        First first = windows.OpenWindow<First>();
        List<Configs.PlaneCodeData> planes = PlaneConfigureMgr.Instance.GetAllPlanes()[..2];
        foreach (Configs.PlaneCodeData? plane in planes)
            Receive(int.Parse(plane.id));
        foreach (Configs.PlaneCodeData? plane in planes)
        {
            CommonGetRwdShowView show = Assert.IsType<CommonGetRwdShowView>(windows.CurrentWindow());
            Assert.Equal(ItemMgr.Instance.GetById(int.Parse(plane.id))!.name, ((CommonView.GetRwdViewFrame)show.ContentPane!).getRwdCom.txtRwdName.Text);
            stage.World.Ui.Press(UiKey.Accept);
        }
        Assert.Same(first, Assert.Single(stage.World.Ui.Windows));
    }

    /// <summary>News may arrive while the player presses something else. That press must not close them unread.</summary>
    [Fact]
    public void NewsStayWhenThePlayerIsJustPressingSomething()
    {
        windows.OpenWindow<First>();
        BasicGameProxy game = BasicGameProxy.Instance;
        // Level 1 has to be known first, so that level 2 counts as a rise later on.
        game.ReceiveGameUpdatePlane(new() { nItemId = Plane, nLevel = 1 });
        foreach (Action news in (Action[])[
            () => game.ReceiveGameDataUserLevel(new() { nLevel = 2 }),
            () => game.ReceiveGameUpdatePlane(new() { nItemId = Plane, nLevel = 2 }),
            () => Receive(Gold),
            () => Receive(Plane)])
        {
            // a sooner press in the same place would count as a repetition of the last one
            stage.Run(3f);
            news();
            SimpleWindow shown = windows.CurrentWindow()!;
            Assert.True(shown.Celebrates);
            // This click comes right after the news and must be ignored. The same click one second
            // later closes them.
            Click();
            Assert.Same(shown, windows.CurrentWindow());
            stage.Run(1f);
            Click();
            Assert.IsType<First>(windows.CurrentWindow());
        }

        void Click()
        {
            // The size is multiplied by PixelScale because touches enter through Input, in pixels,
            // and not through the UI in its own units. Half of it is the middle of the screen.
            Vector2 at = stage.World.Ui.Size * stage.World.Ui.PixelScale / 2f;
            stage.World.Input.TouchBegin(0, at);
            stage.Run(0.1f);
            stage.World.Input.TouchEnd(0, at);
            stage.Run(0.1f);
        }
    }

    /// <summary>An invitation covers the news that came before it.</summary>
    [Fact]
    public void NewsBelowAnInvitationAreStillThereAfterThePlayerHasAcceptedIt()
    {
        windows.OpenWindow<First>();
        Receive(Gold);
        AcceptInvitation();
        // The room has taken the place of the first screen, and the rewards have stayed above it.
        // The way back must lead to the room, not to the screen that was there when they arrived.
        Assert.Equal([typeof(RoomMainView), typeof(CommonGetRwdNormalView)], stage.World.Ui.Windows.Select(static window => window.GetType()));
        stage.World.Ui.Press(UiKey.Accept);
        Assert.IsType<RoomMainView>(windows.CurrentWindow());
        Assert.Single(stage.World.Ui.Windows);
    }

    /// <summary>An invitation also covers a message, which may be the only one to say what a lost battle has cost.</summary>
    [Fact]
    public void AMessageBelowAnInvitationIsStillThereAfterThePlayerHasAcceptedIt()
    {
        windows.OpenWindow<First>();
        NoticeMgr.Instance.ShowConfirmTip("You left a ranked battle", "");
        AcceptInvitation();
        Assert.IsType<CommonConfirmWindow>(windows.CurrentWindow());
        stage.World.Ui.Press(UiKey.Accept);
        Assert.IsType<RoomMainView>(windows.CurrentWindow());
        Assert.Single(stage.World.Ui.Windows);
    }

    /// <summary>
    /// Opening the menu is what brings up the message, so the answer of the server is stored
    /// before. One press must be enough, with no second copy below the first.
    /// </summary>
    [Fact]
    public void OnePressClosesTheMessageAboutARankedBattleThatThePlayerLeft()
    {
        BasicRankProxy.Instance._msg_qx_rank_taopao_r = new() { nData = 30 };
        windows.OpenWindow<MainMenuView>();
        Assert.IsType<CommonConfirmWindow>(windows.CurrentWindow());
        stage.World.Ui.Press(UiKey.Accept);
        Assert.IsType<MainMenuView>(windows.CurrentWindow());
    }

    /// <summary>
    /// Two messages wait for the player: the reason given to EnterMainScene and the cost that the
    /// menu reports. The reason must come first, although the cost is already known when the menu
    /// opens.
    /// </summary>
    [Fact]
    public void APlayerReadsWhyHeIsBackFromARankedBattleBeforeWhatItHasCost()
    {
        const string Reason = "The server has taken you out of the battle";
        SceneMgr.EnterMainScene(Reason);
        windows.CloseWindow<LoadingWindow>();
        SceneMgr.isMainScene = true;
        BasicRankProxy.Instance._msg_qx_rank_taopao_r = new() { nData = 30 };
        windows.OpenWindow<MainMenuView>();
        stage.Run(1f);
        var message = (Basics.ConfirmWindow)Assert.IsType<CommonConfirmWindow>(windows.CurrentWindow()).ContentPane!;
        Assert.Equal(Reason, message.txtMain.Text);
        stage.World.Ui.Press(UiKey.Accept);
        // The same window takes the next text after the press, so the object found before can be
        // read again.
        Assert.Equal(I18n.Translate("menu/escaped", 30), message.txtMain.Text);
    }

    /// <summary>The player may still wait on the screen before the battle.</summary>
    [Fact]
    public void APlayerWhoHasNotReachedTheBattleReadsTheReasonFirstToo()
    {
        // The value is not used. The line makes sure that the lobby service is there to hear
        // KickedOut.
        _ = RoomServiceLobby.Instance;
        windows.OpenWindow<MainMenuView>();
        windows.OpenWindow<MatchMainView>();
        BasicRankProxy.Instance._msg_qx_rank_taopao_r = new() { nData = 30 };
        Messenger.Tell(new KickedOut());
        stage.Run(1f);
        var message = (Basics.ConfirmWindow)Assert.IsType<CommonConfirmWindow>(windows.CurrentWindow()).ContentPane!;
        Assert.Equal(I18n.Translate("pvp/kicked"), message.txtMain.Text);
        stage.World.Ui.Press(UiKey.Accept);
        Assert.Equal(I18n.Translate("menu/escaped", 30), message.txtMain.Text);
    }

    /// <summary>A plane among the rewards has a window of its own. Both stay above a new screen, and the way back leads through both to this screen.</summary>
    [Fact]
    public void APlaneAmongRewardsLeadsBackToAScreenThatHasOpenedBelow()
    {
        windows.OpenWindow<First>();
        Receive(Plane, Gold);
        // The time is needed for the list to reach the plane and open its window. Then two windows
        // lie above the screen, and both must survive the invitation.
        stage.Run(3f);
        Assert.IsType<CommonGetRwdShowView>(windows.CurrentWindow());
        AcceptInvitation();
        CloseOneAfterTheOther(2);
        Assert.IsType<RoomMainView>(windows.CurrentWindow());
        Assert.Single(stage.World.Ui.Windows);
    }

    /// <summary>The message covers the rewards and closes first, although it was there before them.</summary>
    [Fact]
    public void APlaneAmongRewardsBelowAMessageLeadsBackToTheScreen()
    {
        First first = windows.OpenWindow<First>();
        NoticeMgr.Instance.ShowConfirmTip("You left a ranked battle", "");
        Receive(Plane, Gold);
        stage.Run(3f);
        // Three windows have to go: the message, the plane and the list of rewards.
        CloseOneAfterTheOther(3);
        Assert.Same(first, Assert.Single(stage.World.Ui.Windows));
        Assert.Same(first, windows.CurrentWindow());
    }

    /// <summary>The chat slides out for a moment. News that arrive meanwhile must not change where their way back leads.</summary>
    [Fact]
    public void NewsWhileTheChatClosesLeadBackToTheScreenBelow()
    {
        First first = windows.OpenWindow<First>();
        windows.OpenWindow<ChatView>();
        stage.Run(1f);
        stage.World.Ui.Press(UiKey.Back);
        // No time has passed since the press, so the chat is still on its way out. If the news
        // took it for the screen below, closing them would lead to a window that is gone.
        Receive(Gold);
        NoticeMgr.Instance.ShowConfirmTip("You left a ranked battle", "");
        CloseOneAfterTheOther(2);
        Assert.Same(first, Assert.Single(stage.World.Ui.Windows));
        Assert.Same(first, windows.CurrentWindow());
    }

    /// <summary>
    /// The screen before the battle opens after the rewards and ends again before they are closed.
    /// Neither the rewards nor the message that follows may remember it as the place to return to.
    /// </summary>
    [Fact]
    public void NewsAboveABattleThatDoesNotTakePlaceDoNotLeadBackToIt()
    {
        First first = windows.OpenWindow<First>();
        Receive(Gold);
        windows.OpenWindow<MatchMainView>();
        windows.End<MatchMainView>();
        NoticeMgr.Instance.ShowConfirmTip("Back in the lobby", "");
        CloseOneAfterTheOther(2);
        Assert.Same(first, Assert.Single(stage.World.Ui.Windows));
        Assert.Same(first, windows.CurrentWindow());
    }

    /// <summary>
    /// Here the rewards arrive above the search itself, which then ends below them. One press must
    /// lead past it to the first screen.
    /// </summary>
    [Fact]
    public void NewsAboveASearchThatEndsDoNotLeadBackToIt()
    {
        First first = windows.OpenWindow<First>();
        windows.OpenWindow<StartPvpMainView>();
        Receive(Gold);
        windows.End<StartPvpMainView>();
        stage.Run(1f);
        stage.World.Ui.Press(UiKey.Accept);
        Assert.Same(first, Assert.Single(stage.World.Ui.Windows));
    }

    /// <summary>The pay for a battle may arrive while the player tries to return to it, and finds that it is over.</summary>
    [Fact]
    public void RewardsThatHaveWaitedForABattleAreShownWhenItDoesNotTakePlace()
    {
        _ = RoomServiceLobby.Instance;
        windows.OpenWindow<First>();
        windows.OpenWindow<MatchMainView>();
        Receive(Gold);
        Assert.False(Celebrations.AreShown);
        // The reward has been held back while the screen before the battle was open. The message
        // that ends the wait must show it at once, with no time passing and no further call.
        Messenger.Tell(new KickedOut());
        Assert.True(Celebrations.AreShown);
    }

    /// <summary>The windows come in a fixed order, whatever arrives first, and never cover a question.</summary>
    [Fact]
    public void NewsAreCelebratedOneAfterTheOtherAndBelowQuestions()
    {
        First first = windows.OpenWindow<First>();
        BasicGameProxy game = BasicGameProxy.Instance;
        game.ReceiveGameUpdatePlane(new() { nItemId = Plane, nLevel = 1 });
        // Outside the main scene the news are only collected. They arrive as reward, plane level
        // 2, plane level 3 and player level, an order that the windows must not follow.
        SceneMgr.isMainScene = false;
        Receive(Gold);
        game.ReceiveGameUpdatePlane(new() { nItemId = Plane, nLevel = 2 });
        game.ReceiveGameUpdatePlane(new() { nItemId = Plane, nLevel = 3 });
        game.ReceiveGameDataUserLevel(new() { nLevel = 2 });
        Assert.Same(first, Assert.Single(stage.World.Ui.Windows));

        SceneMgr.isMainScene = true;
        Celebrations.ShowNext();
        NoticeMgr.Instance.ShowNotice("Logged in elsewhere", "", null);
        Assert.IsType<NoticeWindow>(stage.World.Ui.TopWindow);
        NoticeMgr.Instance.HideNotice();
        var seen = new List<Type>();
        // Each round closes one window and expects only one above the first screen, so the next
        // comes only after the last has gone. The loop ends when the first screen is current.
        while (windows.CurrentWindow() is { } news && news != first)
        {
            seen.Add(news.GetType());
            Assert.Equal([first, news], stage.World.Ui.Windows);
            if (news is PlaneLvUp)
                Assert.Equal([Plane, 1, 3], news.param);
            stage.World.Ui.Press(UiKey.Accept);
        }
        Assert.Equal([typeof(LevelUpMainView), typeof(PlaneLvUp), typeof(CommonGetRwdNormalView)], seen);
    }

    /// <summary>
    /// Sends the items as a single message, one of each. Two calls therefore stand for two separate
    /// rewards, while two arguments share one list.
    /// </summary>
    static void Receive(params int[] items) =>
        BasicGameProxy.Instance.ReceiveGameRewardList(new()
        {
            ltData = [.. items.Select(static item => new MSG_QX_GAME_REWARD_LIST_R._ITEM { nItemId = item, nItemNum = 1 })],
        });

    /// <summary>
    /// The team must already contain the player when the answer to the invitation is handled, so
    /// the users are set first. The callers then expect RoomMainView to be open.
    /// </summary>
    static void AcceptInvitation()
    {
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = GameDataManager.basicPlayerInfo.nUserId }]);
        TeamAnswers.NetReceiveEnterTeam(new());
    }

    /// <summary>
    /// Lets a second pass before each press, so that windows have time to settle. The count is what
    /// the caller expects to lie above the screen: with too few presses a window is left, and the
    /// checks after the call fail.
    /// </summary>
    void CloseOneAfterTheOther(int count)
    {
        for (int i = 0; i < count; i++)
        {
            stage.Run(1f);
            stage.World.Ui.Press(UiKey.Accept);
        }
    }
}
