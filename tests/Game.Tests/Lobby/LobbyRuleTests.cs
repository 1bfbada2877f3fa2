/*
 * Checks what the lobby decides and shows: open stages, the first window after a battle, rank
 * texts, tabs, rooms and dialogs. A test puts data into the game's singletons, by assignment or by
 * a message sent through the game's own dispatchers, then opens a window with UIWindowManager and
 * reads its controls, or asks a rule directly. Data goes in before the window opens, except where
 * the reaction of an open window is the point. The stage field supplies the world, whose time
 * passes in these tests only through its Run method.
 */
using qxmsg;
using Saltwing.Engine.Ui;
using Saltwing.Game.Tests.Net;
using Saltwing.Protocol;
using Saltwing.Rooms;

namespace Saltwing.Game.Tests.Lobby;

public sealed class LobbyRuleTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so a row of a theory has a
    /// stage of its own, created before its body runs.
    /// </summary>
    readonly GameStage stage = new();

    /// <summary>
    /// The third row crosses a chapter: after 10005 comes 20001, not 10006. In the last row 40004
    /// is only a marker, which the body replaces by the id of the last stage on both sides, so
    /// finishing the campaign must offer that same stage again.
    /// </summary>
    [Theory]
    [InlineData(0, 10001)]
    [InlineData(10001, 10002)]
    [InlineData(10005, 20001)]
    [InlineData(40004, 40004)] // or the last one of the campaign
    public void TheMenuOffersTheStageAfterTheLastClearedOne(int cleared, int next)
    {
        // The end of the campaign is looked up, as the row above 40000 without a successor, so the
        // test still holds when stages are appended to the table.
        int last = GamestageMgr.Instance.GetAllStages().FindLast(row => row is { nextStageId: 0 } && row.stageId > 40000)!.stageId;
        Assert.Equal(cleared == 40004 ? last : next, StageRules.Next(cleared == 40004 ? last : cleared));
    }

    [Fact]
    public void EachStageOpensTheNextOne()
    {
        // With nothing cleared, only the first of these three stages is open. An id such as 99999
        // must give false and not an exception.
        Assert.True(StageRules.IsOpen(10001));
        Assert.False(StageRules.IsOpen(10002));
        Assert.False(StageRules.IsOpen(99999));
        // An entry for 10001 opens its direct successor 10002 and nothing beyond it.
        GameDataManager.gameDataStageDic[10001] = 1;
        Assert.True(StageRules.IsOpen(10002));
        Assert.False(StageRules.IsOpen(10003));
        // 10005, the stage before 20001, has no entry here. A stage that has been cleared itself
        // stays open all the same, and opens 20002.
        GameDataManager.gameDataStageDic[20001] = 1;
        Assert.True(StageRules.IsOpen(20001));
        Assert.True(StageRules.IsOpen(20002));
    }

    /// <summary>
    /// The rows fix an order of precedence: the kind of room wins over both flags, the hangar flag
    /// wins over the campaign flag, and the main menu remains when none applies.
    /// </summary>
    [Theory]
    [InlineData(RoomMatchType.TEAM_TYPE, true, false, "RoomMainView")]
    [InlineData(RoomMatchType.RANK_TYPE, true, true, "QualifyingRoomView")]
    [InlineData(RoomMatchType.None, true, true, "HangarMainView")]
    [InlineData(RoomMatchType.None, false, true, "SingleModeView")]
    [InlineData(RoomMatchType.None, false, false, "MainMenuView")]
    public void ThePlayerComesBackToWhereTheBattleBegan(RoomMatchType team, bool hangar, bool campaign, string window)
    {
        // The object is a singleton, so both flags are assigned in each case and nothing is left
        // over from an earlier battle.
        PreFightInfo battle = PreFightInfo.Instance;
        (battle.jumpToHangerView, battle.jumpToSignalModeView) = (hangar, campaign);
        Assert.Equal(window, MainScene.FirstWindow(team, battle).Window);
    }

    /// <summary>A touchpad turns the wheel by parts of a notch. The map never stops between two chapters.</summary>
    [Theory]
    [InlineData(-1f, 1)]
    [InlineData(-0.3f, 0)]
    public void TheWheelTurnsToAnotherChapter(float notches, int chapter)
    {
        // The content is cast to its concrete frame because the map, the title and the arrows are
        // fields of that class.
        var campaign = (SingleModesView.SingleModesFrame)UIWindowManager.Instance.OpenWindow<SingleModeView>().ContentPane!;
        stage.World.Ui.Wheel(notches, campaign.Size / 2f);
        // The list glides to its resting place, so its position means something only after some
        // time has passed.
        stage.Run(0.5f);
        // After a whole notch the map lies exactly one list width further, the title says "Chapter
        // 2" and the left arrow appears. After 0.3 of a notch it must be back at 0 with "Chapter
        // 1" and no arrow.
        Assert.Equal((chapter * campaign.lstLevel.Width, $"Chapter {chapter + 1}", chapter > 0),
            (campaign.lstLevel.Scroll!.Position.X, campaign.singleModesTltleCom.txtTitle.Text, campaign.btnLeft.Visible));
    }

    /// <summary>A dash above the first a of "Rainmaker" would turn it into an á.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void RoutesLeaveTheNamesOnTheMapFree(int chapter)
    {
        var campaign = (SingleModesView.SingleModesFrame)UIWindowManager.Instance.OpenWindow<SingleModeView>().ContentPane!;
        for (int i = 0; i < chapter; i++)
        {
            // The wheel is turned one notch at a time with a pause, so that one glide ends before
            // the next begins and chapter 3 is reached by three separate turns.
            stage.World.Ui.Wheel(-1f, campaign.Size / 2f);
            stage.Run(0.5f);
        }
        // Yields a part and then its descendants, depth first. A part that is no UiComponent
        // yields only itself, which ends the recursion.
        static IEnumerable<UiObject> Below(UiObject part) => part is UiComponent whole ? whole.Children.SelectMany(Below).Prepend(part) : [part];
        UiObject[] parts = [.. Below(campaign.lstLevel)];
        // Dashes and names have different parents, so their centres are converted to root
        // coordinates before they are compared.
        Vector2[] dashes = [.. parts.OfType<UiGraph>().Select(static dash => dash.LocalToRoot(dash.Size / 2f))];
        // Without any dash the check below would succeed and prove nothing.
        Assert.NotEmpty(dashes);
        Assert.All(parts.OfType<UiText>().Where(static text => text is { Name: "title", Text.Length: > 0 }), name =>
        {
            Vector2 middle = name.LocalToRoot(name.Size / 2f);
            // A dash hits a name if its centre lies within half the drawn text on both axes. For a
            // text of 80 by 20, a dash 39 to the right and 9 below is a hit, but one 41 to the
            // right is not. TextWidth is used because the field may be wider than its text.
            Assert.DoesNotContain(dashes, dash => MathF.Abs(dash.X - middle.X) < name.TextWidth / 2f && MathF.Abs(dash.Y - middle.Y) < name.TextHeight / 2f);
        });
    }

    /// <summary>At the highest tier, points only add up.</summary>
    [Theory]
    [InlineData(17, 50, "Legend 2, 50 of 180 points")]
    [InlineData(18, 250, "Legend 3, 250 points")]
    public void NoTierIsPromisedAboveTheHighest(int tier, int points, string text)
    {
        // Tier 17 shows how many points the next tier needs. Tier 18 has no next one, so the text
        // must leave out "of", even with 250 points.
        BasicRankProxy.Instance._msg_qx_rank_data_user_season_r = new() { nRankId = 1, nLevel = tier, nLevelMax = tier, nExp = points };
        SimpleWindow season = UIWindowManager.Instance.OpenWindow<QualifyingMainView>();
        Assert.Equal(text, ((QualifyingView.QualifyingMainFrame)season.ContentPane!).rankInfoCom.txtRankStar.Text);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 1)]
    public void ASeasonThatEndsInTheLobbyIsARecordIfThePlayerHasFought(int fights, int records)
    {
        // A season ends for the client when data with another nRankId arrives. The first message
        // describes season 4, the second replaces it by season 5, and season 4 may become a record
        // only if its nFightNum is above zero.
        BasicRankProxy.Instance.ReceiveRankDataUserSeason(new() { nRankId = 4, nLevel = 1, nFightNum = fights });
        BasicRankProxy.Instance.ReceiveRankDataUserSeason(new() { nRankId = 5, nLevel = 1 });
        var window = (QualifyingView.QualifyingRankRecordFrame)UIWindowManager.Instance.OpenWindow<QualifyingRankRecordView>().ContentPane!;
        Assert.Equal(records, window.recordList.ItemCount);
    }

    [Fact]
    public void TheBestTierOfAPastSeasonCanBeRead()
    {
        int tiers = RankMgr.Instance.tableData.mDataMap.Count;
        // Each message starts a new season and thereby ends the one before, so one season is
        // played at each tier. With 3 tiers, seasons 1 to 3 are sent here and season 4 below
        // closes the third, which gives 3 records.
        for (int tier = 1; tier <= tiers; tier++)
            BasicRankProxy.Instance.ReceiveRankDataUserSeason(new() { nRankId = tier, nLevel = tier, nLevelMax = tier, nFightNum = 1 });
        BasicRankProxy.Instance.ReceiveRankDataUserSeason(new() { nRankId = tiers + 1, nLevel = 1 });
        var window = (QualifyingView.QualifyingRankRecordFrame)UIWindowManager.Instance.OpenWindow<QualifyingRankRecordView>().ContentPane!;
        UiText[] texts = [.. window.recordList.Children.Select(static row => ((QualifyingView.RecordItem)row).txtRankStar2)];
        // The count comes first: a missing row would otherwise go unnoticed, since the check of
        // the widths only sees rows that exist.
        Assert.Equal(tiers, texts.Length);
        // The lower limit of 1 catches an empty text, the upper one a name of a tier that is too
        // long for its field.
        Assert.All(texts, static text => Assert.InRange(text.TextWidth, 1f, text.Width));
    }

    /// <summary>
    /// At tier 1 a player with a single point can lose only that one. At tier 2 the loss is 20
    /// although the player has only 5 points there, so it isn't capped by the points within the
    /// tier.
    /// </summary>
    [Theory]
    [InlineData(1, 1, "lose 1 of your points")]
    [InlineData(2, 5, "lose 20 of your points")]
    public void APlayerWhoLeavesARankedBattleReadsThePenaltyFirst(int tier, int points, string text)
    {
        // The test opens no room and starts no battle: the player's entry in the ranked team is
        // what marks the battle as a ranked one.
        BasicRankProxy.Instance._msg_qx_rank_team_data_info_r.ltUser.Add(new() { nUserId = 1 });
        BasicRankProxy.Instance._msg_qx_rank_data_user_season_r = new() { nLevel = tier, nExp = points };
        Assert.Contains(text, FightMainPageLogic.PriceAmongPeople());
    }

    [Fact]
    public void TheLeadersCrownCoversNoName()
    {
        GameDataManager.basicTeamDataInfo.SetTeam(new() { nTeamId = 1001, byMaxUser = 10 });
        // byOwner makes this player the leader, whose seat carries the crown.
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = 7, eZhenYing = EZY.EZY_A, byOwner = 1 }]);
        RoomView.SmallUserItem seat = ((RoomView.RoomFrame)UIWindowManager.Instance.OpenWindow<RoomMainView>(null, RoomMatchType.CUSTOM_TYPE).ContentPane!)
            .customType.user_1;
        // The crown must start at or after the end of the name's field and end before the drawn
        // check text, which is aligned to the right. If the name ends at 150, the check field at
        // 280, its text is 30 wide and the crown 24, X may lie from 150 to 226.
        Assert.InRange(seat.img_HouseOwner.X, seat.txt_Name.X + seat.txt_Name.Width,
            seat.txtIsCheck.X + seat.txtIsCheck.Width - seat.txtIsCheck.TextWidth - seat.img_HouseOwner.Width);
    }

    /// <summary>This includes a player who searches alone. The menu also shows how long the search has lasted.</summary>
    [Fact]
    public void TheMenuLeadsAPlayerWithATeamToItsRoom()
    {
        double now = 100;
        // The clock reads this variable, so the test moves time by assigning to it and needs no
        // real waiting.
        stage.World.Clock.Watch = () => now;
        SceneMgr.isMainScene = true;
        // The search has to start before the clock moves on: it begins at 100, and the room opened
        // at 103 must show 3 seconds.
        GameDataManager.basicTeamDataInfo.SetTeam(new() { nTeamId = 1, bOhter = 1, byMaxUser = 10, eStatus = ESTATUS.EST_PIPEI });
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = 1 }]);
        now += 3;
        UIWindowManager.Instance.OpenWindow<MainMenuView>();
        // The menu is asked for, but the current window must be the room, because the player
        // belongs to a team.
        var room = (RoomView.RoomFrame)Assert.IsType<RoomMainView>(UIWindowManager.Instance.CurrentWindow()).ContentPane!;
        Assert.Equal((true, I18n.Translate("menu/matching", 3)), (room.roomMatchPart.Visible, room.roomMatchPart.txt_MatchTime.Text));
    }

    [Fact]
    public void AnotherTabBeginsAtTheTop()
    {
        // Forty entries make the lists longer than their windows, so that they can be scrolled at
        // all.
        int[] many = [.. Enumerable.Range(1, 40)];
        Say(new MSG_QX_ACT_ACTDATA_UPDATE_R { ltActData = [.. many.Take(2).Select(static id => Activity(id))] });
        // The steps alternate between the two activities: odd ids go to activity 2 and even ones
        // to 1, so both tabs have twenty rows.
        Say(new MSG_QX_ACT_ACTID_UPDATE_R { ltActId = [.. many.Select(static id => Step(id))] });
        foreach (int id in many)
        {
            Say(new MSG_QX_ACT_UPDATE_ACT_R { nActId = id });
            Say(new MSG_QX_FRIEND_DATA_UPDATE_R { nFriendId = id });
            // Invitations use the ids 101 to 140, apart from the friends 1 to 40, so that nobody
            // is both.
            Say(new MSG_QX_FRIEND_INV_DATA_R { nFriendId = 100 + id });
            Say(new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = ChipMgr.Instance.tableData.mDataMap.Values.ElementAt(id).id, nNum = 9 });
        }

        var friends = (FriendView.FriendFrame)UIWindowManager.Instance.OpenWindow<FriendMainView>().ContentPane!;
        Turn(friends.list_FriendType, 2, friends.list_FriendList);
        var activities = (ActivityView.SighViewFrame)UIWindowManager.Instance.OpenWindow<ActivitiesView>().ContentPane!;
        Turn(activities.lstActivity, 1, activities.Activity_1.listActivity_1);
        var chips = (Hangar.ChipBagFrame)UIWindowManager.Instance.OpenWindow<ChipBagView>().ContentPane!;
        Turn(chips.BagTabBtnList, 2, chips.BagChipList);
        var boards = (RankView.RankListViewFrame)UIWindowManager.Instance.OpenWindow<RankMainView>().ContentPane!;
        // The list of the board is sent after its window has opened, because the rows have to
        // arrive in the open window.
        Say(new MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R { ltUser = [.. many.Select(static _ => new _USERSHOW())] });
        Turn(boards.leftSideList, 1, boards.type1MainList);

        // Encodes the message as the server would and sends it through the dispatcher, so the
        // usual handlers fill the proxies.
        static void Say(BasicMsgStruct message) => CallBackManager.Dispatch(ScriptedServer.Frame(message));

        static MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA Activity(int id) => new() { nDataId = id, nType = BasicActProxy.WithSteps };

        static MSG_QX_ACT_ACTID_UPDATE_R._ACTID Step(int id) => new() { nActId = id, nDataId = 1 + id % 2 };

        // Scrolls to the bottom, changes the tab and expects the rows at the top. The check in
        // between proves that the list had moved, without which a position of 0 would say nothing.
        static void Turn(UiList tabs, int tab, UiList rows)
        {
            rows.Scroll!.ToBottom();
            Assert.NotEqual(0f, rows.Scroll.Position.Y);
            tabs.Select(tab);
            // A player's click both selects the tab and raises this event. The test does the two
            // steps by hand.
            tabs.OnItemClick.Fire();
            // The name stands on both sides only so that a failure tells which of the four windows
            // it concerns.
            Assert.Equal((tabs.Name, 0f), (tabs.Name, rows.Scroll.Position.Y));
        }
    }

    /// <summary>
    /// The two rows lie on either side of the limit: level 7 is the last one that is locked, level
    /// 8 the first that is open.
    /// </summary>
    [Theory]
    [InlineData(7, "locked")]
    [InlineData(8, "open")]
    public void TheWheelIsLockedUntilItOpens(int level, string page)
    {
        GameDataManager.basicPlayerInfo.nLevel = level;
        var menu = (MainMenu.MainMenuFrame)UIWindowManager.Instance.OpenWindow<MainMenuView>().ContentPane!;
        Assert.Equal(page, menu.ChoujiangBtn.isLock.SelectedPage);
    }

    [Theory]
    [InlineData(2, "shop/cardTaken")]
    [InlineData(1, "layout/Taken")]
    public void ACardPromisesNoDayAfterItsLast(int days, string says)
    {
        // The card ends an hour before the given number of days is full. With 2 days, 47 hours are
        // left and another day can be promised. With 1 day it is 23 hours, the last reward is
        // taken, and the text must not mention tomorrow.
        BasicEmailProxy.Instance.ReceiveEmailTka(new()
        {
            ltData = [new() { nTKAId = Rows.PatrolCard, nLeftTimes = TimeUtil.ServerNow() + days * 86400 - 3600 }],
        });
        var cards = (MoonCardView.MoonCardFrame)UIWindowManager.Instance.OpenWindow<MoonCarMainView>().ContentPane!;
        Assert.Equal(I18n.Translate(says), cards.moonCarCom.getBtn.Title);
    }

    /// <summary>
    /// In the first row 45 of 75 are done, which is 60 percent, the filter stands at 50, and the
    /// result is their mean, 55. The last row has nothing to load: a total of zero must count as
    /// finished instead of spoiling the division.
    /// </summary>
    [Theory]
    [InlineData(75, 30, 0.5f, 55)]
    [InlineData(75, 74, 0.01f, 1)]
    [InlineData(75, 0, 1f, 100)]
    [InlineData(0, 0, 1f, 100)]
    public void LoadingCountsToAHundred(int total, int pending, float filter, int percent) =>
        Assert.Equal(percent, InitSceneWindow.Percent(total, pending, filter));

    /// <summary>
    /// Short and long frames are tried because the last step of the bar depends on the length of a
    /// frame.
    /// </summary>
    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.1f)]
    public void CardsBeforeABattleAreFullWhenItOpens(float frame)
    {
        GameDataManager.basicRoomDataInfo.SetUsers([new() { nUserId = 1, eZhenYing = EZY.EZY_A }]);
        SimpleWindow versus = UIWindowManager.Instance.OpenWindow<MatchMainView>(null, new MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R());
        // The loop stops in the very frame that reports the end of loading, which is the last
        // moment at which the card could still show less than 100%.
        while (!MatchMainView.isLoadingFinish)
            stage.Run(frame, frame);
        Assert.Equal("100%", ((MatchView.MatchFrame)versus.ContentPane!).user_1.LoadingValueTxt.Text);
    }

    /// <summary>A player who returns to the battle sees them before it.</summary>
    [Fact]
    public void TheOtherPilotsOfABattleStayKnownWhenOneLeaves()
    {
        const int Self = 1, Friend = 2, Enemy = 3;
        // The value is thrown away: reading the singleton creates it, so that it is there to hear
        // the broadcast below.
        _ = EventNotifyLogic.Instance;
        GameDataManager.basicPlayerInfo.nUserId = Self;
        GameDataManager.basicRoomDataInfo.SetUsers([new() { nUserId = Self }, new() { nUserId = Friend }, new() { nUserId = Enemy }]);
        // When the friend leaves, all three stay in the list. When the player leaves, it is
        // emptied, so this case has to come last.
        foreach ((int leaver, int left) in ((int, int)[])[(Friend, 3), (Self, 0)])
        {
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_LEAVE_ROOM, new MSG_QX_FIGHT_ORD_ROOM_DATA_USER_LEAVE_R { nLeaveId = leaver });
            Assert.Equal(left, GameDataManager.basicRoomDataInfo.Users.Count);
        }
    }

    /// <summary>On a slow machine the first visit to a land takes a minute, and the others would begin without the player.</summary>
    [Fact]
    public void TheLandOfATeamIsPaintedWhileItsPlayersWait()
    {
        const int Gobi = 107;
        _ = EventNotifyLogic.Instance;
        View view = stage.World.View;
        (view.Watched, SceneMgr.isMainScene) = (true, true);
        // An ordinary team reports its map by this broadcast, while a ranked team reports it
        // through the rank proxy below. Both ways must lead to the preparation of the land.
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_TEAM_DATA_INFO, new MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R { teamInfo = { wMapId = Gobi } });
        Assert.Equal(nameof(TerrainNames.Map_Gobi), view.Ahead?.Name);
        BasicRankProxy.Instance.ReceiveRankTeamDataInfo(new() { teamInfo = { wMapId = Rows.RankedMap } });
        // The ranked map replaces the one prepared before, so the latest team decides.
        Assert.Equal(nameof(TerrainNames.Map_Stronghold), view.Ahead?.Name);
    }

    /// <summary>The server's message about the team may come after the result. Until then, nobody must be asked whether to leave a battle that is over.</summary>
    [Fact]
    public void ABattleIsOverWithItsResult()
    {
        GameDataManager.basicTeamDataInfo.SetTeam(new() { nTeamId = 1, bOhter = 1, byMaxUser = 10, eStatus = ESTATUS.EST_FIGHT });
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = 1 }, new() { nUserId = 2 }]);
        // Makes sure that the battle counts as running because of the team's status alone, since
        // the room service knows of no battle.
        Assert.Equal((true, RoomStage.None), (GameDataManager.IsBattleOn, RoomServiceLobby.Instance.Stage));
        // The team's status is deliberately left at EST_FIGHT, so only the result can end the
        // battle here.
        Messenger.Tell(new RoomBattleEnded(new PvpResult { players = [] }, RoomOutcome.Draw));
        Assert.False(GameDataManager.IsBattleOn);
    }

    /// <summary>The server sends the list of players again to a player who has lost the connection or restarted the game during the battle.</summary>
    [Theory]
    [InlineData(ESTATUS.EST_PIPEI, true)]
    [InlineData(ESTATUS.EST_FIGHT, false)]
    public void OnlyANewGroupIsAnnounced(ESTATUS team, bool announced)
    {
        _ = EventNotifyLogic.Instance;
        GameDataManager.basicTeamDataInfo.SetTeam(new() { nTeamId = 1, bOhter = 1, byMaxUser = 10, eStatus = team });
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = 1 }]);
        // The same message arrives in both cases. Only the team's status tells a group just found,
        // EST_PIPEI, from a battle that is already running.
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_ROOM_INFO, new MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R());
        Assert.Equal(announced, GameVoiceCtrl.Instance.IsSpeaking);
    }

    /// <summary>The last message says that the server has ended the game, and has no button.</summary>
    [Fact]
    public void ABattleThatIsFoundClosesTheDialogsThatCanBeClosed()
    {
        NoticeMgr.Instance.ShowNotice("Leave?", "", null);
        NoticeMgr.Instance.ShowConfirmTip("Back in the lobby", "");
        // Hiding the close button is what turns this dialog into one that must survive.
        NoticeMgr.Instance.ShowBigTip("The end", "").CloseButton!.Visible = false;
        BattleCall.Instance.OpenMatchView();
        // The comparison covers the order too: the dialog that stays comes after the match window
        // in the list of windows.
        Assert.Equal([typeof(MatchMainView), typeof(BigTipWindow)],
            stage.World.Ui.Windows.Where(static window => window.IsShowing).Select(static window => window.GetType()));
    }

    /// <summary>The offers go round in a circle, in which a single one would follow itself.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    public void OffersOnlyTurnIfThereIsAnother(int offers, int page)
    {
        BasicGameProxy.Instance.shopShowData.ltData = [.. Enumerable.Range(0, offers).Select(static _ => new MSG_QX_GAME_DBDATA_SHOPSHOW_R._SHOPSHOW { nPicType = 1 })];
        var shop = (SynthesizeShoppingView.Main)UIWindowManager.Instance.OpenWindow<SynthesizeShoppingMainView>().ContentPane!;
        shop.forYouBtn.Click();
        // The page of hot sales becomes the first child once its button has been clicked, so the
        // click must come before this line.
        UiList banner = ((SynthesizeShoppingView.HotSalesView)shop.com_HotSalesView.Children[0]).shopList;
        stage.World.Ui.Wheel(-1f, banner.LocalToRoot(banner.Size / 2f));
        stage.Run(1f);
        // One notch moves two offers by one banner width. A single offer has to stay at 0.
        Assert.Equal(page * banner.Width, banner.Scroll!.Position.X);
    }

    public void Dispose() => stage.Dispose();
}
