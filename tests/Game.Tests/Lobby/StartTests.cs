/*
 * Runs the complete client against a HostedServer on the same machine, from the start button to
 * the lobby, through lost links, new logins and returns from battle. Begin builds a world that
 * points at the test's server, PressStart and EnterMenu lead it to the menu, and Until steps it
 * until something has happened. The game advances only in these steps, while the server works on
 * its own. The helpers look at the static UiObject.Root, so a test has one world at a time and
 * disposes of it before it begins another.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.Tests.Net;

namespace Saltwing.Game.Tests.Lobby;

/// <summary>The way from the first scene to the main menu, with a real server.</summary>
public sealed class StartTests : IDisposable
{
    /// <summary>Timeout in seconds for the busiest machine. Usually everything happens much sooner.</summary>
    const double Longest = 60;

    readonly HostedServer server = new();
    /// <summary>
    /// A directory for each test case keeps players apart. The file outlives a world, so a second
    /// start within a test finds what the first one stored.
    /// </summary>
    readonly string settings = Path.Combine(Directory.CreateTempSubdirectory("saltwing-start-").FullName, "settings.json");

    [Fact]
    public void OnePressAndANameLeadToTheMenuAndTheNextStartComesBackToIt()
    {
        string name;
        // The first world has to be gone before the second begins, hence the block of its own.
        using (World first = Begin())
        {
            PressStart(first);
            Until(first, () => Top<CommonRenameView>() is not null);
            // The name is the one the game proposes. It is only accepted, so the same text must
            // come back from the server.
            name = ((UiTextInput)UiObject.Root.Find("nameCom")!).Text;
            Assert.NotEmpty(name);
            Press("okBtn");
            Until(first, () => Top<MainMenuView>() is not null);
            Assert.Equal(name, ((UiText)UiObject.Root.Find("txtPlayerName")!).Text);
            Assert.True(HangerPlaneMgr.Instance.planeObj is { ActiveInHierarchy: true });
        }
        using World second = Begin();
        PressStart(second);
        // No name is asked for this time: the menu is reached after the start button alone, which
        // shows that the player was recognised.
        Until(second, () => Top<MainMenuView>() is not null);
        Assert.Equal(name, GameDataManager.basicPlayerInfo.strNick);
    }

    [Fact]
    public void AServerThatFallsIsMissedAndFoundAgain()
    {
        using World world = Begin();
        EnterMenu(world);
        server.Stop();
        // No key is pressed from here on. The game must notice the loss, and after the restart
        // find the way back by itself.
        Until(world, () => Top<ScoketConnectWindow>() is not null);
        server.Start();
        Until(world, () => Top<MainMenuView>() is not null);
        Assert.True(TcpManager.ServerConnectState);
    }

    [Fact]
    public void AServerThatAnswersAtLastIsNotSaidToBeSilentWhileANameIsChosen()
    {
        using World world = Begin();
        // The server falls silent before the first attempt to connect, so the message of the
        // missing answer has to appear.
        server.Stop();
        PressStart(world);
        var status = (UiText)UiObject.Root.Find("statusText")!;
        Until(world, () => status.Text == I18n.Translate("start/noAnswer"));
        server.Start();
        Until(world, () => Top<CommonRenameView>() is not null);
        // The window for the name may open before the status is cleared, so this is waited for and
        // not asserted at once.
        Until(world, () => status.Text.Length == 0);
    }

    /// <summary>After a reconnect the server sends all data again, whatever screen is open.</summary>
    [Fact]
    public void NoScreenOfTheLobbyMindsALostLink()
    {
        const int EverythingIsOpen = 20;
        using World world = Begin();
        EnterMenu(world);
        int me = GameDataManager.basicPlayerInfo.nUserId;
        // the new level is celebrated once, before the screens are checked
        server.ChangeAndHangUp(me, data => data.Run($"UPDATE player SET level = {EverythingIsOpen} WHERE id = {me}"));
        Until(world, () => Top<LevelUpMainView>() is not null);
        UiObject.Root.Press(UiKey.Accept);
        var errors = new List<string>();
        // Errors count only while the screens are visited. What is logged during the login doesn't
        // matter here.
        using (Log.Capture((level, text) =>
        {
            if (level == LogLevel.Error)
                errors.Add(text);
        }))
        {
            foreach (string screen in (string[])["MainMenuView", "MainMenuBattleView", "SingleModeView", "SurvivalModeView", "HangarMainView",
                "HangarBeforeBattleView",
                "HangarBattleView", "HangarReformView", "PlaneInfoMainView", "ChipBagView", "PartMainView", "PlaneLevelMainView", "BagView", "TaskMainView",
                "ActivitiesView", "SynthesizeShoppingMainView",
                "MoonCarMainView", "FirstReachMainView", "RoomMainView", "QualifyingMainView", "QualifyingRoomView", "MailMainView", "FriendMainView",
                "RankMainView", "UserInfoMainView", "ChatView"])
            {
                UIWindowManager.Instance.CloseCurrent();
                UIWindowManager.Instance.OpenWindow(screen);
                world.Step(0.05f);
                bool back = false;
                // The delegate is kept in a variable because the same one must be passed to remove
                // the listener again.
                Callback listener = () => back = true;
                BroadcastMsg.Instance.AddEventListener(ReceiveMsg.RECEIVE_CONNECT_GAME, listener);
                // The change is empty: only the hanging up matters, after which the client
                // reconnects and receives all its data.
                server.ChangeAndHangUp(me, static _ => { });
                Until(world, () => back);
                BroadcastMsg.Instance.RemoveEventListener(ReceiveMsg.RECEIVE_CONNECT_GAME, listener);
                // One more step lets the open screen draw the data that has just come.
                world.Step(0.05f);
                // The list isn't cleared between screens. It needn't be, because the first error
                // ends the test and names its screen.
                Assert.True(errors.Count == 0, $"{screen}: {string.Join('\n', errors)}");
                // The reconnect must also leave the player on the screen where he was.
                Assert.Equal(screen, UIWindowManager.Instance.CurrentWindow()!.GetType().Name);
            }
        }
    }

    /// <summary>Another game has used the account and may have changed anything.</summary>
    [Fact]
    public void APlayerWhoWasThrownOutIsAskedAndComesBackToAFreshLobby()
    {
        using World world = Begin();
        EnterMenu(world);
        // The old scene is remembered because a menu on top doesn't prove a fresh lobby. Only
        // another instance shows that it has been loaded again.
        MainScene lobby = MainScene.Instance;
        UIWindowManager.Instance.OpenWindow<FriendMainView>();
        server.ThrowOut(GameDataManager.basicPlayerInfo.nUserId);
        Until(world, () => Top<NoticeWindow>() is not null);
        // The game must wait for the player's answer: an automatic login would throw out the other
        // game in turn.
        Assert.False(TcpManager.Instance.loginInProgress);
        Top<NoticeWindow>()!.OnConfirm();
        Until(world, () => Top<MainMenuView>() is not null && MainScene.Instance != lobby);
        Assert.True(TcpManager.ServerConnectState);
    }

    /// <summary>The battle must not begin during the new login: the lobby would open above it, and take itself for a battle.</summary>
    [Fact]
    public void APlayerWhoLogsInAgainJustBeforeABattleComesBackToTheLobby()
    {
        using World world = Begin();
        EnterMenu(world);
        MainScene lobby = MainScene.Instance;
        QuickMatch.StartQuickMatch(Rows.FreeFight);
        // The window before the battle is the critical moment, as loading for the battle goes on
        // behind it.
        Until(world, () => Top<MatchMainView>() is not null);
        server.ThrowOut(GameDataManager.basicPlayerInfo.nUserId);
        Until(world, () => Top<NoticeWindow>() is not null);
        Top<NoticeWindow>()!.OnConfirm();
        // Either window is a proper return, since the player may still belong to a team, which
        // leads to its room.
        Until(world, () => GameStage.Showing<MainMenuView>() || GameStage.Showing<RoomMainView>());
        Assert.NotSame(lobby, MainScene.Instance);
        Assert.False(SceneMgr.isFightScene);
    }

    [Fact]
    public void AnotherLoginLeadsBackToTheMenu()
    {
        using World world = Begin();
        EnterMenu(world);
        MainScene lobby = MainScene.Instance;
        // the player has won a mission before, which led to the campaign
        PreFightInfo.Instance.jumpToSignalModeView = true;
        SceneMgr.EnterReLoginScene();
        Until(world, () => Top<MainMenuView>() is not null && MainScene.Instance != lobby);
        Assert.True(TcpManager.ServerConnectState);
    }

    /// <summary>After a battle the lobby loads so quickly that the last of several quick presses would leave the screen, without a question.</summary>
    [Theory]
    [InlineData(nameof(RoomMainView), false)]
    [InlineData(nameof(SingleModeView), false)]
    [InlineData(nameof(SingleModeView), true)]
    public void PressingBackOnceTooOftenAtAResultDoesNotLeaveTheNextScreen(string next, bool rewarded)
    {
        // The button goes down in one frame out of four. At 0.05 seconds a frame, that is a press
        // every 0.2 seconds.
        const int Frames = 4;
        using World world = Begin();
        EnterMenu(world);
        if (next == nameof(RoomMainView))
            EnterRoom(world);
        // The flag is set for the room as well, where the kind of team takes precedence over it.
        PreFightInfo.Instance.jumpToSignalModeView = true;
        MainScene lobby = MainScene.Instance;
        SceneMgr.EnterMainScene();
        if (rewarded)
            BasicGameProxy.Instance.ReceiveGameRewardList(new() { ltData = [new() { nItemId = Rows.Gold, nItemNum = 1 }] });
        int frame = 0;
        // Press returns true only so that it can stand in the condition, where it runs once before
        // each step and keeps the presses going while the lobby loads.
        Until(world, () => Press() && Has(next) && MainScene.Instance != lobby);
        // At this moment the reward must still be showing: the presses made during loading may not
        // have closed it unseen.
        Assert.Equal(rewarded, Has(nameof(CommonGetRwdNormalView)));
        // Another 20 frames bring five more presses, one second in all. They may close the reward,
        // but must not leave the screen below it.
        for (int after = 0; after < 5 * Frames; after++)
        {
            Press();
            world.Step(0.05f);
        }
        Assert.Equal(next, UiObject.Root.TopWindow?.GetType().Name);

        static bool Has(string name) => UiObject.Root.Windows.Any(window => window.IsShowing && window.GetType().Name == name);

        // Sets the pad's button for the coming frame: down in frames 0, 4, 8 and so on, released
        // in between. The counter runs on through both loops, so the rhythm has no break.
        bool Press()
        {
            world.Input.Set(PadButton.East, frame++ % Frames == 0);
            return true;
        }
    }

    /// <summary>The button "Continue" of the result lies at the same place, so the mouse is there already.</summary>
    [Fact]
    public void APlayerWhoIsReadyForTheNextBattleNeedNotWaitBeforeHeClicks()
    {
        const float Reaction = 0.3f;
        using World world = Begin();
        EnterMenu(world);
        EnterRoom(world);
        MainScene lobby = MainScene.Instance;
        SceneMgr.EnterMainScene();
        Until(world, () => Top<RoomMainView>() is not null && MainScene.Instance != lobby);
        UiObject start = UiObject.Root.Find("btns_StartBattle")!;
        bool clicked = false;
        start.OnClick.Add(() => clicked = true);
        // Only this short time passes between the appearance of the room and the click, so a
        // longer block on input would swallow it.
        for (float t = 0f; t < Reaction; t += 0.05f)
            world.Step(0.05f);
        // The pointer is placed in screen pixels, while the button's centre is in units of the UI,
        // hence the factor.
        world.Input.MovePointer(start.LocalToRoot(start.Size / 2f) * world.Ui.PixelScale);
        for (int frame = 0; frame < 4; frame++)
        {
            // Held for two frames and released for two, since a click needs both the press and the
            // release.
            world.Input.Set(MouseButton.Left, frame < 2);
            world.Step(0.05f);
        }
        Assert.True(clicked);
    }

    static void EnterRoom(World world)
    {
        UIWindowManager.Instance.OpenWindow<RoomMainView>(null, RoomMatchType.CUSTOM_TYPE);
        // The room exists only when the server has answered, so an open window alone isn't enough.
        Until(world, () => GameDataManager.teamType == RoomMatchType.CUSTOM_TYPE);
    }

    [Fact]
    public void AKeyPressedTooEarlyDoesNotPreventTheStart()
    {
        using World world = Begin();
        Until(world, () => Top<InitSceneWindow>() is not null);
        // until the game is ready, the only option is to quit
        for (int i = 0; i < 2; i++)
            UiObject.Root.Press(UiKey.Accept);
        // Two early presses must leave one question on top, and it must still be there after three
        // seconds, when loading has moved on.
        Until(world, () => Top<NoticeWindow>() is not null && world.Clock.Time > 3);
        // Back answers the question without quitting, after which the start has to go on as usual.
        UiObject.Root.Press(UiKey.Back);
        Until(world, () => Top<InitSceneWindow>()?.ContentPane!.GetChild("startButton") is { Visible: true });
        UiObject.Root.Press(UiKey.Accept);
        Until(world, () => Top<CommonRenameView>() is not null);
    }

    [Fact]
    public void APlayerWhoStartsTheGameTwiceIsToldInTheWindow()
    {
        using World world = Begin();
        // The failed task takes the place of the real result after Begin and before the button is
        // pressed, which is when the game looks at it.
        Session.Get<ServerSettings>().Ready = Task.FromException(new ProfileInUse("pilot"));
        PressStart(world);
        Until(world, () => Top<CommonConfirmWindow>() is not null);
        Assert.Equal(I18n.Translate("start/running"), ((UiText)Top<CommonConfirmWindow>()!.ContentPane!.FindDeep("txtMain")!).Text);
    }

    [Fact]
    public void ARefusalHasAReasonAndAGarbledListIsNone()
    {
        using var stage = new GameStage();
        // Unknown members such as "more" are ignored, so a server may add some without shutting
        // out this client.
        Assert.True(LoginServerInfo.Read("""{"code":1,"message":"","data":{"mDataMap":{"1":{"id":1,"url":"a","port":2}}},"more":1}""")!.Welcome);
        LoginServerInfo refused = LoginServerInfo.Read("""{"code":2,"message":"closed"}""")!;
        Assert.False(refused.Welcome);
        Assert.Equal("closed", refused.message);
        // Anything that isn't a usable answer gives null and no exception. That includes code 1
        // without data, because a welcome needs the list of servers, whereas a refusal above does
        // without it.
        Assert.All(["", "<html>", "null", "[]", """{"code":1}""", """{"code":"one"}"""], text => Assert.Null(LoginServerInfo.Read(text)));
    }

    public void Dispose()
    {
        // The server stops first, then the directory goes with the settings file in it.
        server.Dispose();
        Directory.Delete(Path.GetDirectoryName(settings)!, recursive: true);
    }

    /// <summary>
    /// Starts a client that the caller must dispose of. The addresses are set before
    /// GameStart.Begin, which would otherwise look for the server elsewhere.
    /// </summary>
    World Begin()
    {
        var world = new World(new WorldOptions { Repeatable = true, SettingsFile = settings });
        // A player who hasn't done the tutorial would be led there instead of to the menu.
        world.Settings.Set(Settings.TutorialDone.Key, 1);
        var session = new GameSession(world);
        ServerSettings servers = session.Own<ServerSettings>();
        (servers.ListAddress, servers.LoginPort) = ($"http://127.0.0.1:{server.HttpPort}", server.LoginPort);
        GameStart.Begin(session, loggable: true);
        return world;
    }

    static void PressStart(World world)
    {
        // The window appears before the game is ready, so the visible button is the signal to wait
        // for.
        Until(world, () => Top<InitSceneWindow>()?.ContentPane!.GetChild("startButton") is { Visible: true });
        Press("startButton");
    }

    /// <summary>Logs in as a new player with the proposed name.</summary>
    static void EnterMenu(World world)
    {
        PressStart(world);
        Until(world, () => Top<CommonRenameView>() is not null);
        Press("okBtn");
        Until(world, () => Top<MainMenuView>() is not null);
    }

    /// <summary>
    /// Gives null both when no window is open and when the top one is of another type, so a covered
    /// window doesn't count.
    /// </summary>
    static T? Top<T>() where T : UiWindow => UiObject.Root.TopWindow as T;

    static void Press(string name) => ((UiButton)UiObject.Root.Find(name)!).Click();

    /// <summary>
    /// Steps the world until the condition holds, which is tested before the first step. A step is
    /// 0.05 seconds of game time, but the limit is measured in real time, because the server
    /// answers in real time. The short sleep gives it a chance to run. When time is up, the message
    /// names the window on top, usually the best hint at what went wrong.
    /// </summary>
    static void Until(World world, Func<bool> happened)
    {
        for (double end = world.Clock.Wall + Longest; !happened(); Thread.Sleep(1))
        {
            Assert.True(world.Clock.Wall < end, $"it never happened; on top is {UiObject.Root.TopWindow?.GetType().Name}");
            world.Step(0.05f);
        }
    }
}
