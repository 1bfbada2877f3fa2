/*
 * Cuts the link of a running game to a hosted server, changes the account's rows in the database
 * during the gap, and checks what the client's global data holds after the next login. The
 * constructor has to enter the lobby before it reads the player's id, which the SQL of the tests
 * needs. Tests that want a finished login go through Return, while the gold and wheel tests call
 * ChangeAndHangUp themselves and act before a reconnect is awaited. Known condenses the client's
 * data into one tuple.
 */
using qxmsg;
using Saltwing.Server;

namespace Saltwing.Game.Tests.Net;

/// <summary>After a lost connection, the game must have the same data as the server.</summary>
public sealed class ReturnTests : IDisposable
{
    /// <summary>
    /// These ids go into the SQL as well as into the lookups of Known, so a changed value stays
    /// consistent between the two.
    /// </summary>
    const int Other = 900, Plane = 1013, Note = 101, Stage = 10001;

    readonly HostedServer server = new();
    readonly OnlineGame game;
    readonly int me;

    public ReturnTests()
    {
        game = new(server.LoginPort);
        game.EnterLobby();
        me = GameDataManager.basicPlayerInfo.nUserId;
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void ChangesDuringALostLinkArriveWithTheNextLogin()
    {
        Return(data =>
        {
            data.Run($"INSERT INTO account VALUES ({Other}, {new byte[] { 1 }}, 0)");
            data.Run($"INSERT INTO player (id, name, created) VALUES ({Other}, 'Tern', 0)");
            // A friendship is two rows, one for each direction, yet it must count as one friend in
            // Known.
            data.Run($"INSERT INTO friend (player, friend) VALUES ({me}, {Other}), ({Other}, {me})");
            data.Run($"INSERT INTO friend_wish (player, asker) VALUES ({me}, {Other})");
            data.Run($"INSERT INTO plane (player, id, skin, since) VALUES ({me}, {Plane}, 6001300, 0)");
            data.Run($"INSERT INTO item (player, id, count, since) VALUES ({me}, {Note}, 2, 0)");
            data.Run($"INSERT INTO stage (player, id, wins) VALUES ({me}, {Stage}, 1)");
            // Two identical lines with the same time are intended: the client must keep both, so
            // Known expects 2 and a filter for equal lines would break it.
            data.Run($"INSERT INTO unread (sender, reader, time, text) VALUES ({Other}, {me}, 7, 'hello'), ({Other}, {me}, 7, 'hello')");
        });
        // Two planes are the inserted one and one that the account already had, which is why 1 is
        // left after the deletion below.
        Assert.Equal((1, 1, 2, 2L, 1, 2), Known());
        Assert.Single(BasicEmailProxy.Instance.Emails);

        // a reconnect without changes must keep all data
        Return(static _ => { });
        // The chat still has 2 lines and not 4, so the login data must not be appended to what the
        // client already knows.
        Assert.Equal((1, 1, 2, 2L, 1, 2), Known());

        Return(data =>
        {
            data.Run($"DELETE FROM friend");
            data.Run($"DELETE FROM friend_wish");
            data.Run($"DELETE FROM stage");
            data.Run($"DELETE FROM unread");
            data.Run($"DELETE FROM mail");
            data.Run($"DELETE FROM plane WHERE id = {Plane}");
            data.Run($"DELETE FROM item WHERE id = {Note}");
        });
        // What the server no longer has must vanish from the client too. The 2 chat lines are the
        // exception: deleting unread rows does not take back lines that were already delivered.
        Assert.Equal((0, 0, 1, 0L, 0, 2), Known());
        Assert.Empty(BasicEmailProxy.Instance.Emails);
    }

    /// <summary>A mistake in one of these tests must not hang all others.</summary>
    [Fact]
    public void AQuestionAboutAPlayerWhoIsOfflineFailsInsteadOfWaiting() => Assert.Throws<KeyNotFoundException>(() => server.Fights(Other));

    /// <summary>The searches of others would wait for this player otherwise.</summary>
    [Fact]
    public void APlayerWhoReconnectsDuringAMissionIsNotInTheLobby()
    {
        LinkTests.Fight(true);
        Return(static _ => { });
        // Fights throws KeyNotFoundException for a player who is offline, so it can be polled only
        // because Return has already waited for the login.
        game.Until(() => server.Fights(me));
    }

    /// <summary>The result of a ranked battle may be shown after the link was lost. It tells what the battle has changed.</summary>
    [Fact]
    public void TheRankBeforeTheLastBattleStaysKnown()
    {
        BasicRankProxy ranked = BasicRankProxy.Instance;
        int season = ranked._msg_qx_rank_data_user_season_r.nRankId;
        Return(data =>
        {
            // This older season is a decoy. If its level 9 and 50 points were taken for the state
            // before the battle, the last assertion would fail.
            data.Run($"INSERT INTO past_season (player, season, level, points, best, fights) VALUES ({me}, {season - 1}, 9, 50, 9, 30)");
            data.Run($"INSERT INTO season VALUES ({me}, {season}, 4, 60, 4, 4, 0, 7)");
        });
        // The result goes to the client alone, so the database still says level 4 and 60 points.
        // Those are the old values that must survive the second reconnect, instead of 9 and 50 or
        // the new 5 and 5.
        ranked.ReceiveRankDataUserSeason(new() { nRankId = season, nLevel = 5, nExp = 5, nFightNum = 8 });
        Return(static _ => { });
        Assert.Equal((4, 60), (ranked.oldLevel, ranked.oldRankNum));
    }

    /// <summary>The login after the lost link has already told the player's real gold.</summary>
    [Fact]
    public void GoldThatWasSpentWithoutALinkAndRefusedIsBackOnce()
    {
        long gold = BattleGold.Left;
        server.ChangeAndHangUp(me, static _ => { });
        // Without this wait the client might still believe in its link, and the spending would not
        // be one without a connection.
        game.Until(static () => !TcpManager.ServerConnectState);
        // another game of this account has ended the battle meanwhile
        Assert.True(BattleGold.Spend(MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.BUFF_DOUBLE, 150));
        // A value other than 0 shows that the answer to the spending has arrived. Comparing
        // earlier could see the balance before the refusal is handled. Afterwards it must be
        // neither 150 too low nor, through a second refund on top of the login's total, 150 too
        // high.
        game.Until(static () => BasicTvProxy.Instance.msg_qx_tv_gk_del_gold_r.nGold != 0);
        Assert.Equal(gold, BattleGold.Left);
    }

    /// <summary>Each login sends all prizes, and one of them may be new.</summary>
    [Fact]
    public void ATurnOfTheWheelDuringALostLinkAnnouncesOnlyItsOwnPrize()
    {
        // Bits 0 and 1 mark the first two prizes as already won, so a new prize can only have a
        // number from 2 to 9.
        const int Wheel = 1, Ticket = 21, First = 0b11;
        var announced = new List<int>();
        BroadcastMsg.Instance.AddEventListener<int>(ReceiveMsg.RECEIVE_LOTTERY_RANGE, announced.Add);
        server.ChangeAndHangUp(me, data =>
        {
            data.Run($"UPDATE player SET level = 20 WHERE id = {me}");
            data.Run($"INSERT INTO item (player, id, count, since) VALUES ({me}, {Ticket}, 9, 0)");
            data.Run($"INSERT INTO wheel VALUES ({me}, {Wheel}, 0, {First}, 0)");
        });
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_THEME_ROLL, Wheel);
        // Waiting for the clock as well gives a wrong second announcement time to arrive, which
        // Assert.Single would then report.
        game.Until(() => announced.Count > 0 && Engine.World.Current.Clock.Awaited == 0);
        Assert.InRange(Assert.Single(announced), 2, 9);
    }

    /// <summary>The last prize of a round arrives together with the next round, whether or not the wheel is visible.</summary>
    [Fact]
    public void AnEmptyWheelIsFilledAgainAtOnce()
    {
        // Nine of ten bits are set and only bit 0 is free, so a single turn completes the round.
        const int Wheel = 1, Ticket = 21, AllButOne = 0b1111111110;
        Return(data =>
        {
            data.Run($"UPDATE player SET level = 20 WHERE id = {me}");
            data.Run($"INSERT INTO item (player, id, count, since) VALUES ({me}, {Ticket}, 9, 0)");
            data.Run($"INSERT INTO wheel VALUES ({me}, {Wheel}, 0, {AllButOne}, 0)");
        });
        var shop = (SynthesizeShoppingView.Main)UIWindowManager.Instance.OpenWindow<SynthesizeShoppingMainView>(null, ShopPart.LotteryView).ContentPane!;
        var page = (SynthesizeShoppingView.LotteryView)shop.com_LotteryView.Children.Single();
        page.btn_CheckBox.Selected = true;
        page.btn_PrizeBehavior.Click();
        Engine.World.Current.Ui.Windows.OfType<NoticeWindow>().Single().OnConfirm();
        // One turn costs one ticket, so 9 become 8. After that no slot may be marked as owned,
        // since the next round has begun.
        game.Until(static () => GameDataManager.GetItemCount(Ticket) == 8 && Engine.World.Current.Clock.Awaited == 0);
        Assert.Equal("1", page.btn_PrizeBehavior.Title);
        Assert.All(page.itemCom.Children.OfType<SynthesizeShoppingView.btn_Prize>(), static slot => Assert.False(slot.isHave.Visible));
    }

    /// <summary>
    /// A player without a conversation counts as 0 lines, because the lookup falls back to an empty
    /// list instead of throwing.
    /// </summary>
    static (int Friends, int Wishes, int Planes, long Notes, int Stages, int Lines) Known() =>
        (GameDataManager.basicFriendDataInfo.Friends.Count, GameDataManager.basicAccectFriendDataInfo.requestList.Count, GameDataManager.planeInfoDic.Count,
            GameDataManager.GetItemCount(Note), GameDataManager.gameDataStageDic.Count,
            GameDataManager.basicChatDataInfo.PrivateChats.GetValueOrDefault(Other, []).Count);

    /// <summary>
    /// The hang-up is passed to Hear as the action that leads to the event, so the assertions after
    /// Return see the data of the new login.
    /// </summary>
    void Return(Action<Database> change) => game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => server.ChangeAndHangUp(me, change));
}
