/*
 * Tests the game's queue of requests against a ScriptedServer, which records in Heard what the
 * game asks and answers only what a test lets it Say. A test causes requests by lobby events or
 * clicks, runs the game until they are heard, and then answers, stays silent or hangs up.
 * Clock.Awaited counts the requests that still lack an answer, and returns to 0 when they are
 * settled. Logins do not appear in Heard, so the counts there are those of the requests alone.
 * World.Current belongs to the running game, so the OnlineGame must be made before anything uses
 * it.
 */
using System.Diagnostics;
using qxmsg;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests.Net;

/// <summary>What the game asks the server for, and what it repeats when the connection or the server's disk fails.</summary>
public sealed class RequestTests
{
    [Fact]
    public void RequestsWaitForTheGameServerAndKeepTheirOrder()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        BroadcastMsg lobby = BroadcastMsg.Instance;
        // There is no link yet, so these requests can only be kept for later.
        lobby.BroadcastEvent(ReceiveMsg.SEND_BUY_SHOP, 4, 2);
        lobby.BroadcastEvent(ReceiveMsg.LEAVE_BATTLE);
        TcpManager.Instance.OnLogin();
        // The purchase makes one request and leaving the battle makes two.
        game.Until(() => server.Heard.Count == 3);
        Assert.Equal([6001, 4201, 4135], server.Heard.Select(request => request.MsgId));
        Assert.True(server.Heard.First() is MSG_QX_SHOP_BUY { nShopId: 4, nNum: 2 });

        // the game runs in real time until the answers have arrived
        Assert.Equal(3, World.Current.Clock.Awaited);
        // One answer for each of the three requests; the count must not stay above 0.
        server.Say(new MSG_QX_SHOP_BUY_R());
        server.Say(new MSG_QX_FIGHT_ORD_ROOM_USER_LEAVE_R());
        server.Say(new MSG_QX_FIGHT_ORD_TEAM_LEAVE_R());
        game.Until(() => World.Current.Clock.Awaited == 0);
    }

    /// <summary>The server answers that the player is already searching.</summary>
    [Fact]
    public void ASecondPressOnQuickMatchOpensNoOtherTeam()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        GameDataManager.basicPlayerInfo.nLevel = 1;
        QuickMatch.StartQuickMatch(Rows.FreeFight);
        // Sets by hand what the server would have reported after the first press: a team that is
        // already searching. Nothing has been sent at this point, as the login comes later.
        GameDataManager.basicTeamDataInfo.SetTeam(new() { nTeamId = 1, bOhter = 1, wModelId = Rows.FreeFight, eStatus = ESTATUS.EST_PIPEI });
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = 1 }]);
        QuickMatch.StartQuickMatch(Rows.FreeFight);
        TcpManager.Instance.OnLogin();
        // Both presses ask for a search, but only the first may create a team.
        game.Until(() => server.Heard.Count(static request => request is MSG_QX_FIGHT_ORD_TEAM_PIPEI) == 2);
        Assert.Single(server.Heard, static request => request is MSG_QX_FIGHT_ORD_TEAM_CREATE);
    }

    /// <summary>A double click on a button that asks the server counts once, but in the library of chips each click fills the next place. After the
    /// last one, "Take all out" appears there, and waits until the player has stopped clicking. He can go on with another place at once: otherwise
    /// "Take all out" would still be there when he presses "Change".</summary>
    [Fact]
    public void APageOfChipsIsFilledAsFastAsThePlayerClicks()
    {
        // The chip has one item id per level, so Warhead to Warhead + 4 are its five levels.
        const int Kestrel = 1012, Warhead = 900011, Levels = 5;
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        World world = World.Current;
        world.Scenes.LoadBeside(SceneNames.Hangar);
        // 25 steps of 0.02 s give the hangar half a second of game time.
        Steps(25);
        GameDataManager.planeInfoDic[Kestrel] = new()
        {
            nItemId = Kestrel, nLevel = 1,
            ltData = [.. Enumerable.Range(0, 7).Select(static part => new MSG_QX_GAME_UPDATE_PLANE_R._CHIP { nLevel = part == 0 ? 15 : 0 })],
        };
        // Four chips of each level are more than the three places need, so the clicks cannot fail
        // for lack of chips.
        for (int level = 0; level < Levels; level++)
            BasicGameProxy.Instance.ReceiveGameUpdateItem(new() { nItemId = Warhead + level, nNum = 4 });
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel });
        var page = new MSG_QX_GAME_DATA_CHIP_PAGE_R { nPlaneId = Kestrel };
        ChipAnswers.NetReceivePlaneChipPage(page);
        Hangar.ChipMainFrame chips =
            ((Hangar.HangarBattleFrame)UIWindowManager.Instance.OpenWindow<HangarBattleView>(null, PlaneEquipmentType.clips, 0).ContentPane!).chipCom;
        UiList places = ((Hangar.ChipPartList)chips.AllChipList.Children[0]).ChipList;
        places.Select(0);
        places.OnItemClick.Fire();
        Steps(20);
        // The pointer stays here for all three clicks. Until the page is full, a click at this
        // spot fills the next place, and afterwards this button lies under it.
        PointAt(chips.OneKeyUnload);
        for (int place = 0; place < 3; place++)
        {
            Click();
            // A click that was dropped as the second half of a double click would leave the count
            // at 0.
            Assert.Equal(1, world.Clock.Awaited);
            Await(() => server.Heard.Count(static request => request is MSG_QX_CHIP_PAGE_SET_CHIPID_ONE) == place + 1);
            // The scripted server keeps no accounts, so the test enters the chip in the page
            // itself before it sends the answer.
            page.Part(0)[place] = Warhead;
            server.Say(new MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R { nPlaneId = Kestrel, nChipId = Warhead, nPlaneGradePos = place });
            Await(() => world.Clock.Awaited == 0);
        }
        Assert.True(chips.OneKeyUnload is { IsShown: true, Greyed: false });
        // Each round takes 2 + 8 steps, or 0.2 s, which still counts as clicking on. The button
        // looks ready but must ask for nothing.
        for (int more = 0; more < 3; more++)
        {
            Click();
            Steps(8);
            Assert.Equal(0, world.Clock.Awaited);
        }
        PointAt(places.ItemAt(0)!);
        Click();
        Steps(30);
        PointAt(chips.OneKeyUnload);
        Click();
        // The click has reached "Change" and not "Take all out", which would have made the count
        // 1.
        Assert.True(chips.ChangeChipBtn.IsShown);
        Assert.Equal(0, world.Clock.Awaited);
        world.Ui.Click(chips.ChipAttrBg.closeButton);
        // 30 steps are 0.6 s without a click, enough for "Take all out" to respond again, so the
        // next click does ask the server.
        Steps(30);
        Click();
        Assert.Equal(1, world.Clock.Awaited);

        // Converts the middle of the button from its own coordinates to those of the root, and
        // then to pixels, which the input expects.
        void PointAt(UiObject button) => world.Input.PutPointer(button.LocalToRoot(button.Size / 2f) * UiObject.Root.PixelScale);

        // The step after each change lets the game see the button down and then up. Without the
        // one in between, the press would be gone before any frame had read it.
        void Click()
        {
            world.Input.Set(MouseButton.Left, true);
            Steps(1);
            world.Input.Set(MouseButton.Left, false);
            Steps(1);
        }

        // in real time, so that the answer comes soon after the click
        void Await(Func<bool> happened)
        {
            // Sleeping 20 ms for each step of 0.02 s keeps the game's time close to real time.
            for (; !happened(); Steps(1))
                Thread.Sleep(20);
        }

        void Steps(int count)
        {
            for (int i = 0; i < count; i++)
                world.Step(0.02f);
        }
    }

    [Fact]
    public void EachLineOfTheRoomsMenusAsksForSomethingElse()
    {
        const int Leader = 7, Guest = 8;
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        GameDataManager.basicPlayerInfo.nUserId = Leader;
        GameDataManager.basicTeamDataInfo.SetTeam(new() { nTeamId = 1, byMaxUser = 10 });
        // The guest is on the other side, which puts him at user_6 in a room for ten. The leader
        // owns the room, and so can remove him or hand it over.
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = Leader, byOwner = 1 }, new() { nUserId = Guest, eZhenYing = EZY.EZY_B }]);
        var room = (RoomView.RoomFrame)UIWindowManager.Instance.OpenWindow<RoomMainView>(null, RoomMatchType.CUSTOM_TYPE).ContentPane!;
        Choose(room.bottomPart.btns_sendChat, "list_QuickChat", 2);
        Choose(room.customType.user_6, "list", 0);
        Choose(room.customType.user_6, "list", 1);
        TcpManager.Instance.OnLogin();
        // Log events are left out, because they are not what the menu lines ask for.
        game.Until(() => server.Heard.Count(static request => request is not MSG_QX_GAME_LOG_EVENT_R) == 3);
        Assert.Contains(server.Heard, static request => request is MSG_QX_FRIEND_CHAT chat && chat.strChat == I18n.Translate("room/phrase3"));
        Assert.Contains(server.Heard, static request => request is MSG_QX_FIGHT_ORD_TEAM_KICK_USER { nKickId: Guest });
        Assert.Contains(server.Heard, static request => request is MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER { nObjId: Guest });

        static void Choose(UiObject opener, string menu, int line)
        {
            // The open menu is found by its name under the root, not under the button that opened
            // it.
            opener.OnClick.Fire();
            ((UiButton)((UiList)UiObject.Root.Find(menu)!).ItemAt(line)!).Click();
        }
    }

    [Fact]
    public void ARequestIsRepeatedAfterALostLinkUntilItIsAnswered()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_BUY_SHOP, 4, 2);
        game.Until(() => server.Heard.Count == 1);
        // The purchase has no answer yet, so it must be sent again over the next link, which makes
        // the count 2.
        server.HangUp();
        game.Until(() => server.Heard.Count == 2);
        server.Say(new MSG_QX_SHOP_BUY_R());
        game.Until(() => World.Current.Clock.Awaited == 0);
        // This time the answer has come before the break, so the new link must not bring a third
        // purchase.
        server.HangUp();
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME);
        // Another message is exchanged after the login, so that a wrong repetition has time to
        // show up in the count.
        game.Hear(ReceiveMsg.GET_ADS_REWARD, () => server.Say(new MSG_QX_GAME_LOOK_AVI_R { nFull = 1 }));
        Assert.Equal(2, server.Heard.Count);
    }

    /// <summary>A delayed server answers every request that it gets, so a repeated one would show the player the same reward twice.</summary>
    [Fact]
    public void InTheSameLinkRequestsAreRepeatedOnlyAfterAFullDisk()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        Action<double> skip = TakeClock();
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_BUY_SHOP, 4, 2);
        game.Until(() => server.Heard.Count == 1);
        // Twelve seconds without an answer are only a slow server, as long as the link holds.
        skip(12);
        // Hearing this message proves that the game has run and read from the link since the skip.
        game.Hear(ReceiveMsg.SHOW_USER_INFO_VIEW, () => server.Say(new MSG_QX_GAME_GET_USERINFO_R()));
        Assert.Single(server.Heard);
        // DB_ERR tells the game that the server could not store its data. Now the purchase must go
        // out a second time, although the link never broke.
        server.Say(new MSG_QX_GAME_PING_R { e = MSG_QX_GAME_PING_R.DB_ERR });
        game.Until(() => server.Heard.Count(static request => request is MSG_QX_SHOP_BUY) == 2);
    }

    /// <summary>The server refuses a victory in a mission whose beginning it has lost, so it must get both again.</summary>
    [Fact]
    public void AfterAFullDiskLaterRequestsAreRepeatedToo()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        Action<double> skip = TakeClock();
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_BUY_SHOP, 4, 2);
        game.Until(() => Bought().Count() == 1);
        server.Say(new MSG_QX_GAME_PING_R { e = MSG_QX_GAME_PING_R.DB_ERR });
        // The second purchase must be made after the game has taken in the error. Made earlier, it
        // would not test a later request.
        game.Until(static () => BasicGameProxy.Instance._msg_qx_game_ping_r.e == MSG_QX_GAME_PING_R.DB_ERR);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_BUY_SHOP, 5, 1);
        game.Until(() => Bought().Count() == 2);
        skip(12);
        game.Until(() => Bought().Count() == 4);
        // Both are repeated in their first order. Repeating only the one from before the error
        // would give 4, 5, 4.
        Assert.Equal([4, 5, 4, 5], Bought());

        IEnumerable<int> Bought() => server.Heard.OfType<MSG_QX_SHOP_BUY>().Select(static request => request.nShopId);
    }

    /// <summary>
    /// The reward arrives before the answer, and the connection can break between the two. The next reward of the same kind must be shown again.
    /// </summary>
    [Fact]
    public void ARewardIsToldOnceAlsoWhenItsAnswerWasLost()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        int told = 0;
        BroadcastMsg.Instance.AddEventListener(BasicGameProxy.MSG_QX_GAME_REWARD_LIST_R, () => told++);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        Buy();
        // Taken after the purchase was heard, so a higher count after the break means that it was
        // repeated.
        int asked = server.Heard.Count;
        server.HangUp();
        game.Until(() => server.Heard.Count > asked);
        // The server answers the repeated purchase with the same reward, which the player has
        // already seen, so told stays 1.
        Give();
        Settle();
        Assert.Equal(1, told);
        // The first purchase is settled, so an equal reward now belongs to a new request and must
        // be shown.
        Buy();
        Settle();
        Assert.Equal(2, told);

        // Returns with the reward shown but the request still open, so the caller chooses between
        // Settle and a broken link. Both counts are read before the event is sent, or a quick
        // change could be missed.
        void Buy()
        {
            int before = told, heard = server.Heard.Count;
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_BUY_SHOP, 4, 2);
            game.Until(() => server.Heard.Count > heard);
            Give();
            game.Until(() => told > before);
        }
        void Give()
        {
            var reward = new MSG_QX_GAME_REWARD_LIST_R();
            // Item and number are the same each time, so the reward's content cannot tell a
            // repetition from a new reward.
            reward.ltData.Add(new() { nItemId = 101, nItemNum = 2 });
            server.Say(reward);
        }
        void Settle()
        {
            server.Say(new MSG_QX_SHOP_BUY_R());
            game.Until(() => World.Current.Clock.Awaited == 0);
        }
    }

    /// <summary>Two payments for the same product bring the same reward, and the link may break between them.</summary>
    [Fact]
    public void RewardsWithoutARequestAreToldEachTime()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        int told = 0;
        BroadcastMsg.Instance.AddEventListener(BasicGameProxy.MSG_QX_GAME_REWARD_LIST_R, () => told++);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        for (int payment = 1; payment <= 2; payment++)
        {
            server.Say(new MSG_QX_GAME_REWARD_LIST_R { ltData = { new() { nItemId = 1, nItemNum = 66 } } });
            // This message follows the reward on the same link, so once it is heard, the reward
            // has been handled too.
            game.Hear(ReceiveMsg.SHOW_USER_INFO_VIEW, () => server.Say(new MSG_QX_GAME_GET_USERINFO_R()));
            Assert.Equal(payment, told);
            // Breaks the link after each payment and waits for the new login, so the second reward
            // comes over another link than the first.
            game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, server.HangUp);
        }
    }

    /// <summary>Lets a test skip some seconds of the game's clock.</summary>
    static Action<double> TakeClock()
    {
        // Both lambdas share this variable, so the returned action moves the clock. After skip(12)
        // at 1.5 s the clock shows 13.5 s, and it runs on with the stopwatch.
        double skipped = 0;
        var watch = Stopwatch.StartNew();
        World.Current.Clock.Watch = () => watch.Elapsed.TotalSeconds + skipped;
        return seconds => skipped += seconds;
    }
}
