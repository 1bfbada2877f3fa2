/*
 * Plays messages from the server into the client and checks what the windows for chat, friends,
 * mail, notices, invitations and rooms make of them. Say is the way in: it frames a message and
 * dispatches it, and Meet and Hear build the two commonest kinds, a friend's data and a line of
 * chat. Much of the state is static, such as GameDataManager, so the constructor sets the scene
 * and the player's id before each test, after the stage has been made. Tests then open a window
 * through UIWindowManager and read its controls, with stage.Run or stage.Until where time must
 * pass.
 */
using qxmsg;
using Saltwing.Engine.Ui;
using Saltwing.Game.Tests.Net;
using Saltwing.Protocol;
using Channel = qxmsg.MSG_QX_FRIEND_DATA_CHAT_R._CHANNEL;

namespace Saltwing.Game.Tests.Lobby;

/// <summary>Friends and chat, while other players talk, log in and leave.</summary>
public sealed class TalkTests : IDisposable
{
    /// <summary>
    /// Tests with many players count upwards from Ben, which is the highest of the three, so that
    /// Ben + id never meets Me or Ann.
    /// </summary>
    const int Me = 7, Ann = 8, Ben = 9;

    readonly GameStage stage = new();

    public TalkTests()
    {
        SceneMgr.isMainScene = true;
        GameDataManager.basicPlayerInfo.nUserId = Me;
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Goes through the frame and the dispatcher instead of calling a handler, so a test also
    /// covers the way from the message to its handler.
    /// </summary>
    static void Say(BasicMsgStruct message) => CallBackManager.Dispatch(ScriptedServer.Frame(message));

    /// <summary>
    /// A second call with the same id is an update: tests use it to rename a friend or to refresh
    /// the list without a new entry.
    /// </summary>
    static void Meet(int id, string name) => Say(new MSG_QX_FRIEND_DATA_UPDATE_R { nFriendId = id, strNick = name, nLevel = 3, byOnline = 1 });

    /// <summary>
    /// The nickname is made from the id, so Ben writes as "Pilot 9" here, whatever name Meet gives
    /// him. The receiver is the player on all channels, and the sender may be the player too.
    /// </summary>
    static void Hear(Channel channel, int from, string text) =>
        Say(new MSG_QX_FRIEND_DATA_CHAT_R { eChannel = channel, nSendId = from, nRecvId = Me, strChat = text, strNick = $"Pilot {from}", nLevel = 3 });

    [Fact]
    public void TheMarkStaysWithThePartnerThatThePlayerWritesTo()
    {
        // Ben writes first and stands at 0, so Ann, opened after him, gets index 1.
        Hear(Channel.PRIVATE, Ben, "hello");
        GameDataManager.basicChatDataInfo.OpenPrivateChat(Ann, "Ann", 3, 1);
        var chat = (ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.PRIVATE_CHAT).ContentPane!;
        Assert.Equal((1, I18n.Translate("chat/to", "Ann")), (chat.partnerList.SelectedIndex, chat.inputText.Prompt));
        // The new line moves Ben behind Ann, and her index falls from 1 to 0. The mark has to
        // follow her and not the index, or the next line would go to Ben while the prompt still
        // names Ann.
        Hear(Channel.PRIVATE, Ben, "are you there?");
        Assert.Equal((0, I18n.Translate("chat/to", "Ann")), (chat.partnerList.SelectedIndex, chat.inputText.Prompt));
        // Ben's line stays unread, because the talk on the screen is Ann's.
        Assert.True(GameDataManager.basicChatDataInfo.FriendItems[Ben].isNewMsg);
    }

    [Fact]
    public void ATalkGoesOnUnderTheNewNameOfAFriend()
    {
        Meet(Ann, "Ann");
        GameDataManager.basicChatDataInfo.OpenPrivateChat(Ann, "Ann", 3, 1);
        var chat = (ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.PRIVATE_CHAT).ContentPane!;
        // Same id, new name, while the chat is open: both the entry in the list and the prompt
        // must change without a new selection.
        Meet(Ann, "Anna");
        Assert.Equal(("Anna", I18n.Translate("chat/to", "Anna")),
            (((ChatPage.PrivateFriendItem)chat.partnerList.ItemAt(0)!).Title, chat.inputText.Prompt));
        // opened from a message that she wrote under her old name
        GameDataManager.basicChatDataInfo.OpenPrivateChat(Ann, "Ann", 3, 1);
        Assert.Equal(I18n.Translate("chat/to", "Anna"), chat.inputText.Prompt);
    }

    [Fact]
    public void TheLatestOfManyPartnersIsInSight()
    {
        // The ids run from 9 to 28, so the last entry, at index 19, is "Pilot 28". A first visible
        // row of 1 or more shows that the list has left its top to bring that entry into sight.
        const int Partners = 20;
        for (int id = 0; id < Partners; id++)
            Hear(Channel.PRIVATE, Ben + id, "hello");
        var chat = (ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.PRIVATE_CHAT).ContentPane!;
        stage.Run(0.1f);
        Assert.Equal($"Pilot {Ben + Partners - 1}", ((ChatPage.PrivateFriendItem)chat.partnerList.ItemAt(Partners - 1)!).Title);
        Assert.InRange(chat.partnerList.FirstInView, 1, Partners - 1);
    }

    [Fact]
    public void AStrangerWhoWasPraisedAfterABattleStandsAmongThePartners()
    {
        const int Stranger = 100_008;
        PvpResultDetailWindow table = UIWindowManager.Instance.OpenWindow<PvpResultDetailWindow>();
        // This table is the one place where the test gives the name "Ida". The chat message below
        // carries no nickname, so the partner's title depends on what the click on the praise
        // button kept.
        table.SetData(new(0, 0, 0, 0, RoomOutcome.Draw, [new() { id = Stranger, nickName = "Ida", planeCode = "1012" }]));
        ((Pvp.InfoItemCom)((Pvp.PvpResultDetail)table.ContentPane!).blueInfoList.ItemAt(0)!).fabulousBtn.Click();
        // The player is the sender here and the stranger the receiver, so the partner has to be
        // taken from nRecvId.
        Say(new MSG_QX_FRIEND_DATA_CHAT_R { eChannel = Channel.PRIVATE, nSendId = Me, nRecvId = Stranger, strChat = "Good flying!" });
        var chat = (ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.PRIVATE_CHAT).ContentPane!;
        Assert.Equal("Ida", ((ChatPage.PrivateFriendItem)chat.partnerList.ItemAt(0)!).Title);
    }

    [Fact]
    public void ALetterThatWasReadLooksReadAlsoAfterAnotherWasChosen()
    {
        // Both letters arrive as read, so a difference in style could come from the selection
        // alone.
        foreach (int id in (int[])[1, 2])
            Say(new MSG_QX_EMAIL_UPDATE_R { nId = id, strTitle = "News", bReaded = 1 });
        UiList letters = ((MailView.MailViewFrame)UIWindowManager.Instance.OpenWindow<MailMainView>().ContentPane!).maliLeftCom.mailList;
        // Looks the row up at each call, so the style is the present one even if the list has made
        // its rows anew.
        TextStyle Title(int row) => ((MailView.MailListItem)letters.ItemAt(row)!).txtMailItemTitle.Style;
        // The style of row 1 is taken before that row is chosen and serves as the pattern for a
        // read letter. Once the choice has moved to row 1, row 0 must match it.
        TextStyle read = Title(1);
        letters.Select(1);
        Assert.Equal(read, Title(0));
    }

    /// <summary>A search only lasts half a minute, and messages about the shop can take as long.</summary>
    [Fact]
    public void ASearchForPilotsDoesNotWaitBehindTheNewsOfTheShop()
    {
        var text = (NoticeView.NoticeFrame)UIWindowManager.Instance.OpenWindow<NoticeMainView>().ContentPane!;
        BasicGameProxy.Instance.AddNotice(new() { strNick = "New in the shop", nNum = 1 }, NoticType.Item);
        stage.Until(() => text.info.Visible);
        Assert.Equal("New in the shop", text.noticeCom.noticeText.Text);
        var search = new MSG_QX_GAME_DB_NOTICE_R { nSvrTimer = TimeUtil.ServerNow() };
        // The search may repeat almost without limit by its count, so its end time, 30 seconds
        // ahead, is what bounds it.
        search.ltData.Add(new() { strNick = "Ida is looking for pilots", nNum = int.MaxValue, nETimer = TimeUtil.ServerNow() + 30 });
        Say(search);
        // Two seconds are enough for the search to take the place of the shop's notice, which is
        // already on the screen.
        stage.Run(2f);
        Assert.Equal("Ida is looking for pilots", text.noticeCom.noticeText.Text);
        stage.Until(() => !text.info.Visible);
        // Ida is still searching, so the message comes again
        stage.Until(() => text.info.Visible);

        var end = new MSG_QX_GAME_DB_NOTICE_R { nSvrTimer = TimeUtil.ServerNow() };
        // Carries the same text as the search but an end time of 1, long past, which calls the
        // search off.
        end.ltData.Add(new() { strNick = "Ida is looking for pilots", nBTimer = 1, nETimer = 1 });
        Say(end);
        stage.Run(0.1f);
        Assert.False(text.info.Visible);
        // The first check shows that the text goes at once, and this longer wait that it does not
        // come back as it did before.
        stage.Run(2f);
        Assert.False(text.info.Visible);
    }

    /// <summary>An old invitation is gone when the player returns from a flight.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnInvitationLastsHalfAMinute(bool flies)
    {
        double now = 100;
        // The clock reads the captured variable, so adding to it moves time on by many seconds
        // without running that many frames.
        stage.World.Clock.Watch = () => now;
        LinkTests.Fight(flies);
        Say(new MSG_QX_FIGHT_DATA_INV_R { m_nUserId = Ann, strNick = "Ann", nTeamId = 1001 });
        // At 129 the invitation is 29 seconds old and still kept. The window shows it on the
        // ground, while in flight it has to wait unseen.
        now += 29;
        stage.Run(0.1f);
        Assert.Equal(!flies, IsAsked());
        Assert.Single(GameDataManager.beInvitedFriendDic);
        // At 131 the age is 31 seconds, past the limit of 30. After the flight ShowWaiting must
        // find nothing left to ask, and a window that was open on the ground must have closed.
        now += 2;
        stage.Run(0.1f);
        LinkTests.Fight(false);
        InviteData.ShowWaiting();
        Assert.False(IsAsked());

        bool IsAsked() => stage.World.Ui.Windows.Any(static window => window is InvateWindow { IsShowing: true });
    }

    [Fact]
    public void AFriendWhoHasJoinedIsNotInvitedAgain()
    {
        Meet(Ann, "Ann");
        NoticeMgr.Instance.ShowInvateWindow("", InvateType.INVATE_TYPE, RoomMatchType.TEAM_TYPE);
        var row = (Basics.InvateFriendItem)((Basics.InvateWindow)stage.World.Ui.TopWindow!.ContentPane!).list_Invate.ItemAt(0)!;
        Assert.True(row.btn_InvateFriend.Visible);
        // The test broadcasts nothing after this change of the team. The open window has 1.1
        // seconds to notice by itself that Ann has joined, and then neither of her two buttons may
        // show.
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = Me }, new() { nUserId = Ann }]);
        stage.Run(1.1f);
        Assert.False(row.btn_InvateFriend.Visible || row.btn_BeInvateFriend.Visible);
    }

    /// <summary>A full field counts its letters at its right edge.</summary>
    [Fact]
    public void TheButtonThatClearsASearchStandsBesideTheField()
    {
        var window = (FriendView.FriendFrame)UIWindowManager.Instance.OpenWindow<FriendMainView>().ContentPane!;
        // The lower bound is the right edge of the field. The upper bound leaves room for the
        // button's own width before the search button, so it overlaps neither neighbour.
        Assert.InRange(window.loader_ClearNick.X, window.inputTxt_Nick.X + window.inputTxt_Nick.Width, window.btn_Search.X - window.loader_ClearNick.Width);
    }

    [Fact]
    public void TheFriendsToInviteStayInPlaceWhenAnotherLogsIn()
    {
        for (int id = 0; id < 20; id++)
            Meet(Ben + id, $"Pilot {id}");
        NoticeMgr.Instance.ShowInvateWindow("", InvateType.INVATE_TYPE, RoomMatchType.TEAM_TYPE);
        UiList friends = ((Basics.InvateWindow)stage.World.Ui.TopWindow!.ContentPane!).list_Invate;
        // The list is scrolled down before Ann appears. Her entry raises the count from 20 to 21,
        // and a refresh that started again at the top would give 0 instead of 400.
        friends.Scroll!.Position = new Vector2(0f, 400f);
        Meet(Ann, "Ann");
        Assert.Equal((21, 400f), (friends.ItemCount, friends.Scroll.Position.Y));
    }

    [Fact]
    public void DotsLeadToAnUnreadLineAndGoWithIt()
    {
        Meet(Ann, "Ann");
        Hear(Channel.PUBLIC, Ben, "hello, all");
        Hear(Channel.PRIVATE, Ann, "for you");
        var menu = (MainMenu.MainMenuFrame)UIWindowManager.Instance.OpenWindow<MainMenuView>().ContentPane!;
        Assert.True(menu.btnFriend.reddot.Visible);
        // Ann's private line came later, yet the lobby goes on showing the last public one.
        Assert.EndsWith("hello, all", menu.chatCom.txt_message.Text);
        var friends = (FriendView.FriendFrame)UIWindowManager.Instance.OpenWindow<FriendMainView>().ContentPane!;
        var row = (FriendView.FriendDataItem)friends.list_FriendList.ItemAt(0)!;
        Assert.True(row.reddot.Visible);

        var chat = (ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.PRIVATE_CHAT).ContentPane!;
        // Select sets the partner and Fire runs the click handlers, which together stand for a
        // player's click. Reading the line must clear the dot in the menu and the one in the
        // friend's row, though both belong to other windows.
        chat.partnerList.Select(0);
        chat.partnerList.OnItemClick.Fire();
        Assert.Equal(1, chat.privateList.ItemCount);
        Assert.False(menu.btnFriend.reddot.Visible || row.reddot.Visible);
    }

    [Fact]
    public void AStrangersLineIsMarkedWhereItCanBeRead()
    {
        var menu = (MainMenu.MainMenuFrame)UIWindowManager.Instance.OpenWindow<MainMenuView>().ContentPane!;
        Hear(Channel.PRIVATE, Ben, "hello");
        // Ben is not a friend yet and has no row in the list of friends, so the dot belongs on the
        // chat. Once Meet makes him one, the same unread line moves its dot to the friends button.
        Assert.Equal((false, true), (menu.btnFriend.reddot.Visible, menu.chatCom.reddot.Visible));
        Meet(Ben, "Ben");
        Assert.Equal((true, false), (menu.btnFriend.reddot.Visible, menu.chatCom.reddot.Visible));
    }

    [Fact]
    public void AHalfWrittenLineOutlastsTheChatThatCloses()
    {
        Open(ChatBehavior.PRIVATE_CHAT).inputText.Type("Meet me");
        UIWindowManager.Instance.CloseWindow<ChatView>();
        // the button in the lobby opens the public chat
        ChatPage.ChatFrame chat = Open(ChatBehavior.WORLD_CHAT);
        Assert.Equal("", chat.inputText.Text);
        ((UiButton)chat.tabList.ItemAt((int)ChatBehavior.PRIVATE_CHAT)!).Click();
        // Typing goes on behind the restored text, so the result also shows that the caret stands
        // at its end and not at its start.
        chat.inputText.Type(" at nine");
        Assert.Equal("Meet me at nine", chat.inputText.Text);
        // Sending must drop the kept draft as well as empty the field, or the line would return
        // when the chat opens next.
        chat.sendBtn.Click();
        UIWindowManager.Instance.CloseWindow<ChatView>();
        Assert.Equal("", Open(ChatBehavior.PRIVATE_CHAT).inputText.Text);

        static ChatPage.ChatFrame Open(ChatBehavior tab) => (ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>(null, tab).ContentPane!;
    }

    [Fact]
    public void AMessageInTheRoomLeavesTheSeatWithItsAuthor()
    {
        Sit(ann: 0, ben: 1);
        RoomView.RoomCustomType seats = ((RoomView.RoomFrame)UIWindowManager.Instance.OpenWindow<RoomMainView>(null, RoomMatchType.CUSTOM_TYPE).ContentPane!).customType;
        Hear(Channel.TEAMEX, Ann, "One moment, please.");
        // Ben's move refreshes all seats but leaves Ann in hers, so her message has to survive the
        // refresh. Next Ben takes seat 0, and her words must not appear as his.
        Sit(ann: 0, ben: 2);
        Assert.True(seats.user_1.txt_QuickChat.Visible);
        Sit(ann: 3, ben: 0);
        Assert.False(seats.user_1.txt_QuickChat.Visible);

        // Replaces the team and its users first and broadcasts last, so that the seats are redrawn
        // from the new data.
        static void Sit(byte ann, byte ben)
        {
            GameDataManager.basicTeamDataInfo.SetTeam(new() { nTeamId = 1001, byMaxUser = 10 });
            GameDataManager.basicTeamDataInfo.SetUsers(
                [new() { nUserId = Ann, eZhenYing = EZY.EZY_A, byIndex = ann }, new() { nUserId = Ben, eZhenYing = EZY.EZY_A, byIndex = ben }]);
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.DATA_REFRESH_TEAM_INFO, true);
        }
    }

    [Fact]
    public void ADotInTheRoomLeadsToWhatATeammateHasWritten()
    {
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = Me }, new() { nUserId = Ann }]);
        var room = (RoomView.RoomFrame)UIWindowManager.Instance.OpenWindow<RoomMainView>(null, RoomMatchType.TEAM_TYPE).ContentPane!;
        // The player's own line comes back through the same channel and must not count as unread.
        Assert.False(IsMarkedAfter(() => Hear(Channel.TEAM, Me, "hello")));
        Assert.True(IsMarkedAfter(() => Hear(Channel.TEAM, Ann, "over here")));
        Assert.False(IsMarkedAfter(() => UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.TEAM_CHAT)));

        // Lets a tenth of a second pass between the act and the reading, so the room has time to
        // bring its dot up to date.
        bool IsMarkedAfter(Action act)
        {
            act();
            stage.Run(0.1f);
            return room.bottomPart.reddot.Visible;
        }
    }

    [Fact]
    public void APilotWhoHasTheRequestIsNotOfferedAgain()
    {
        var window = (FriendView.FriendFrame)UIWindowManager.Instance.OpenWindow<FriendMainView>().ContentPane!;
        window.list_FriendType.Select(1);
        Say(new MSG_QX_FRIEND_SEARCH_R { nFriendId = Ann, strNick = "Ann" });
        // The server refuses this request, so the button must stay usable for another try. The
        // next answer leaves the error field at its default, counts as sent and greys the button.
        Say(new MSG_QX_FRIEND_INV_ADD_R { nFriendId = Ann, e = MSG_QX_FRIEND_INV_ADD_R.ERR_INV_FULL });
        Assert.False(Row().com_AddFriend.Greyed);
        Say(new MSG_QX_FRIEND_INV_ADD_R { nFriendId = Ann });
        Assert.True(Row().com_AddFriend.Greyed);
        // after a friendship that has ended, the player can be added again
        Meet(Ann, "Ann");
        Say(new MSG_QX_FRIEND_DELETE_R { nFriendId = Ann });
        Assert.False(Row().com_AddFriend.Greyed);

        // Fetches the row at each call, because an answer from the server may have rebuilt the
        // list.
        FriendView.FriendDataItem Row() => (FriendView.FriendDataItem)window.list_FriendList.ItemAt(0)!;
    }

    [Fact]
    public void ArrowKeysReachTheButtonsOfAFriend()
    {
        Meet(Ann, "Ann");
        var row = (FriendView.FriendDataItem)((FriendView.FriendFrame)UIWindowManager.Instance.OpenWindow<FriendMainView>().ContentPane!)
            .list_FriendList.ItemAt(0)!;
        UiRoot ui = stage.World.Ui;
        // A breadth-first search over the focus: the list grows while the loop walks it, and the
        // loop ends when no key leads to anything new. It starts from whatever has the focus when
        // the window opens.
        List<UiObject> reached = [ui.Focused!];
        for (int i = 0; i < reached.Count; i++)
            foreach (UiKey way in (UiKey[])[UiKey.Up, UiKey.Down, UiKey.Left, UiKey.Right])
            {
                // The last press may have moved the focus, so each direction starts again from the
                // same element. A key that leads nowhere leaves an element that is already in the
                // list.
                ui.Focus(reached[i]);
                ui.Press(way);
                if (!reached.Contains(ui.Focused!))
                    reached.Add(ui.Focused!);
            }
        Assert.Contains(row.com_FriendChat, reached);
        Assert.Contains(row.com_DelFriend, reached);
    }

    [Fact]
    public void TheChatScrollsToNewMessagesOnly()
    {
        for (int i = 0; i < 40; i++)
            Hear(Channel.PUBLIC, Ben, $"line {i}");
        var chat = (ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.WORLD_CHAT).ContentPane!;
        UiScroll scroll = chat.worldList.Scroll!;
        float end = scroll.Position.Y;
        // Makes sure that 40 lines overflow the view. Otherwise top and end would be the same
        // place, and the checks below would prove nothing.
        Assert.True(end > 100f);
        scroll.ToTop();
        // A friend's data refreshes the chat but is no message, so the view must stay at 0. The
        // public line after it has to scroll past the former end, since the list is now one row
        // longer.
        Meet(Ann, "Ann");
        Assert.Equal(0f, scroll.Position.Y);
        Hear(Channel.PUBLIC, Ben, "one more");
        Assert.True(scroll.Position.Y > end);

        // a press beside the chat closes it
        stage.World.Ui.TouchBegin(1, new Vector2(1000f, 400f));
        stage.World.Ui.TouchEnd(1, new Vector2(1000f, 400f));
        stage.Run(0.3f);
        Assert.False(GameStage.Showing<ChatView>());
    }

    /// <summary>A long message must not cover a name, and a friend who logs in must not move what the player reads.</summary>
    [Fact]
    public void ALongMessageHasRoom()
    {
        Meet(Ann, "Ann");
        for (int i = 0; i < 20; i++)
            Hear(Channel.PRIVATE, Ann, new string('飞', 60));
        GameDataManager.basicChatDataInfo.OpenPrivateChat(Ann, "Ann", 3, 1);
        UiList list = ((ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.PRIVATE_CHAT).ContentPane!).privateList;
        ChatPage.ChatItem[] rows = [.. list.Children.Cast<ChatPage.ChatItem>()];
        // Compares each row with the next, 19 pairs for 20 rows. The text may exceed its box by
        // less than 5, and no row may reach below the top of the one after it.
        Assert.All(rows.Zip(rows.Skip(1)), static pair =>
            Assert.True(pair.First.msgText.TextHeight < pair.First.msgText.Height + 5f && pair.First.Y + pair.First.Height <= pair.Second.Y));
        list.Scroll!.ToTop();
        for (int i = 0; i < 5; i++)
            list.Scroll.Position += new Vector2(0f, 100f);
        (int, float) Seen() => (list.FirstInView, list.ItemAt(list.FirstInView)!.Y - list.Scroll.Position.Y);
        var seen = Seen();
        Meet(Ben, "Ben");
        Assert.Equal(seen, Seen());
    }

    /// <summary>In a message that is longer than its field, a click must place the caret at the letter that the player sees there.</summary>
    [Fact]
    public void ALongMessageIsChangedWhereThePlayerClicks()
    {
        UiTextInput text = ((ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>().ContentPane!).inputText;
        stage.Run(0.5f);
        text.Type(new string('o', 150));
        // The first click moves the caret away from the end. The second round checks that the text
        // has not shifted under the pointer, so the same spot still gives a letter near the end.
        for (int i = 0; i < 2; i++)
        {
            stage.World.Ui.DrawAll(new BlankCanvas());
            stage.World.Ui.TouchBegin(1, text.LocalToRoot(text.Size - new Vector2(60f, 20f)));
            stage.World.Ui.TouchEnd(1, text.LocalToRoot(text.Size - new Vector2(60f, 20f)));
            // 150 would be the place behind the last letter, where typing left the caret. The
            // upper limit of 149 proves that the click has moved it.
            Assert.InRange(text.Caret, 140, 149);
        }
    }

    /// <summary>A player who looks for a partner further up must not lose his place when somebody else writes. A click on the partner is enough to
    /// write to him.</summary>
    [Fact]
    public void APartnerIsChosenInPeace()
    {
        for (int id = 0; id < 20; id++)
            Hear(Channel.PRIVATE, Ben + id, "hello");
        var chat = (ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.PRIVATE_CHAT).ContentPane!;
        chat.partnerList.Scroll!.ToTop();
        // Ann is a new partner and lengthens the list, which must not scroll away from the top,
        // where Ben stands.
        Hear(Channel.PRIVATE, Ann, "hello");
        Assert.Equal(0f, chat.partnerList.Scroll.Position.Y);
        UiObject partner = chat.partnerList.ItemAt(0)!;
        stage.World.Ui.TouchBegin(1, partner.LocalToRoot(partner.Size / 2f));
        stage.World.Ui.TouchEnd(1, partner.LocalToRoot(partner.Size / 2f));
        // One touch must do both: make Ben the partner and put the focus in the input field.
        Assert.Equal((Ben, chat.inputText), (GameDataManager.basicChatDataInfo.curSelectFriendID, stage.World.Ui.Focused));
    }

    [Fact]
    public void AFriendIsFoundByTypingAndAllComeBackWithTheLastLetter()
    {
        for (int id = 10; id < 30; id++)
            Meet(id, $"Gull {id}");
        var window = (FriendView.FriendFrame)UIWindowManager.Instance.OpenWindow<FriendMainView>().ContentPane!;
        UiRoot ui = stage.World.Ui;
        ui.Focus(window.inputTxt_Nick);
        // Of the names "Gull 10" to "Gull 29" a single one contains 12, hence the count of 1 after
        // Enter.
        ui.Type("12");
        // typing alone changes nothing, even when friends log in
        Meet(29, "Gull 29");
        window.list_FriendList.Scroll!.ToBottom();
        Assert.Equal(20, window.list_FriendList.ItemCount);
        ui.Press(UiKey.Enter);
        Assert.Equal(1, window.list_FriendList.ItemCount);
        // An update of another friend rebuilds the list, and the confirmed search has to hold
        // through it.
        Meet(29, "Gull 29");
        Assert.Equal(1, window.list_FriendList.ItemCount);
        // Two presses empty the field of "12". The full list returns with the second, without
        // Enter.
        ui.Press(UiKey.Erase);
        ui.Press(UiKey.Erase);
        Assert.Equal(20, window.list_FriendList.ItemCount);
        ui.Type("Gull 12");
        ui.Press(UiKey.Enter);
        Assert.Equal((0, false), (window.list_FriendList.ItemCount, window.txt_NoFriend.Visible));
    }
}
