/*
 * Checks that a numbered request takes effect once, although the game may send it again after a
 * lost answer, a new connection, a restart or a failed write. The tests send a request with Send
 * and a number, cause the trouble, send it again under the same number, and compare the answers
 * with the effects. Disk trouble is made inside SQLite, by forbidding writes or by a trigger that
 * spoils the commit. The last two tests work on the World directly and use Undo in place of a
 * failed write.
 */
using System.Runtime.CompilerServices;
using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>A request with a number has its effect once, however often and over whichever connection it is repeated.</summary>
public sealed class RepeatTests
{
    /// <summary>
    /// RunningServer offers this code with the content "2,50", which is 50 gold, and a player can
    /// have it once.
    /// </summary>
    static readonly MSG_QX_GAME_LIBAOMA_GET Gift = new() { strSeries = "WELCOME" };

    [Fact]
    public void ARepeatedRequestHappensOnceAndHasItsAnswer()
    {
        using var server = new RunningServer();
        long gold;
        using (Client game = server.Play("ann"))
        {
            gold = game.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold;
            game.Send(Gift, 77);
            Assert.Equal((0, 77), ((int)game.Await<MSG_QX_GAME_LIBAOMA_GET_R>().e, game.Number));
            // this message has no answer, so a heartbeat returns its number
            game.Send(new MSG_QX_GAME_LOG_EVENT_R(), 78);
            // Waiting for number 78 makes sure that the server has dealt with both requests before
            // the client leaves.
            game.Await<MSG_QX_GAME_PING_R>(_ => game.Number == 78);
        }
        server.Restart();
        using Client again = server.Play("ann");
        again.Heard.Clear();
        again.Send(Gift, 77);
        Assert.Equal((0, 77), ((int)again.Await<MSG_QX_GAME_LIBAOMA_GET_R>().e, again.Number));
        // The reward list is repeated with the answer, so that the game can still show it, but no
        // gold message follows, because nothing is paid.
        Assert.Equal(50, Assert.Single(again.Last<MSG_QX_GAME_REWARD_LIST_R>().ltData).nItemNum);
        Assert.DoesNotContain(again.Heard, message => message is MSG_QX_GAME_DATA_USER_GOLD_R);
        // Without the number this is a new request, and the gift has already been taken.
        Assert.Equal(MSG_QX_GAME_LIBAOMA_GET_R._ERR.SERIES_GETED, again.Ask<MSG_QX_GAME_LIBAOMA_GET_R>(Gift).e);
        using Client later = server.Play("ann");
        Assert.Equal(gold + 50, later.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold);
    }

    [Fact]
    public void ARepeatedChatMessageIsDeliveredOnce()
    {
        using var server = new RunningServer();
        using Client ear = server.Play("bea");
        var line = new MSG_QX_FRIEND_CHAT { eChannel = MSG_QX_FRIEND_CHAT._CHANNEL.PUBLIC, strChat = "Hello" };
        // The second round sends the same line with the same number over a new connection, as a
        // game does that never saw the answer.
        for (int link = 0; link < 2; link++)
        {
            using Client game = server.Play("ann");
            game.Send(line, 79);
            Assert.Equal(0, (int)game.Await<MSG_QX_FRIEND_CHAT_R>().e);
            Assert.Single(game.Heard.OfType<MSG_QX_FRIEND_DATA_CHAT_R>());
        }
        // A refused request as a marker: whatever the server sent to bea earlier arrives before
        // its answer, so a second delivery would show here.
        ear.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 });
        Assert.Single(ear.Heard.OfType<MSG_QX_FRIEND_DATA_CHAT_R>());
    }

    [Fact]
    public void AFailingDiskDelaysOnlyRequestsThatChangeSomething()
    {
        using var server = new RunningServer();
        using Client game = server.Play("bob"), other = server.Play("cid");
        World world = server.Host.World;
        void Writable(bool yes) => world.Line.Add(() =>
            world.Data.One<long>(FormattableStringFactory.Create($"PRAGMA query_only = {(yes ? 0 : 1)}")));

        Writable(false);
        game.Heard.Clear();
        game.Send(Gift, 100);
        // a request that changes nothing is answered again
        Assert.Equal(2, game.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 }).e);
        Assert.Equal(2, other.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 }).e);
        Assert.DoesNotContain(game.Heard, message => message is MSG_QX_GAME_LIBAOMA_GET_R);
        Writable(true);
        // Sent twice on purpose: both are answered with number 100, but the gold changes once.
        game.Send(Gift, 100);
        game.Send(Gift, 100);
        for (int i = 0; i < 2; i++)
            Assert.Equal((0, 100), ((int)game.Await<MSG_QX_GAME_LIBAOMA_GET_R>().e, game.Number));
        Assert.Single(game.Heard.OfType<MSG_QX_GAME_DATA_USER_GOLD_R>());
    }

    /// <summary>A chat message needs no earlier request, so the server tries it while the disk is still full.</summary>
    [Fact]
    public void ARequestThatAFullDiskHasLostSucceedsAlsoWhenAChatMessageIsLostAfterIt()
    {
        using var server = new RunningServer();
        using Client game = server.Play("bob"), other = server.Play("cid");
        var line = new MSG_QX_FRIEND_CHAT { eChannel = MSG_QX_FRIEND_CHAT._CHANNEL.PUBLIC, strChat = "Hello" };
        // like a full disk, this fails only when the changes are written
        server.Do(static world => world.Data.Run($"""
            CREATE TABLE hole (account INTEGER REFERENCES account DEFERRABLE INITIALLY DEFERRED);
            CREATE TRIGGER fill AFTER INSERT ON answered BEGIN INSERT INTO hole VALUES (-1); END;
            """));
        // The trigger adds a row for account -1, which does not exist. The deferred foreign key is
        // checked only at the commit, so both requests run to their end and are then lost.
        Lose(Gift, 100);
        Lose(line, 101);
        server.Do(static world => world.Data.Run($"DROP TRIGGER fill"));
        game.Send(Gift, 100);
        game.Send(line, 101);
        // The gift was sent first, so its answer must have been heard by the time the chat is
        // answered.
        game.Await<MSG_QX_FRIEND_CHAT_R>();
        Assert.Contains(game.Heard, static message => message is MSG_QX_GAME_LIBAOMA_GET_R { e: 0 });

        void Lose(BasicMsgStruct request, long number)
        {
            // Cleared before sending, because the mark of the previous failure would end the wait
            // below at once.
            server.Do(static world => world.DiskFailed = null);
            game.Send(request, number);
            Assert.True(SpinWait.SpinUntil(() => server.Ask(static world => world.DiskFailed is not null), 60_000));
        }
    }

    /// <summary>A game repeats a request every ten seconds while the disk is full. The server must still know it when it has succeeded at last.</summary>
    [Fact]
    public void ARequestThatHasFailedManyTimesHappensOnce()
    {
        const long Number = 77;
        using var server = new RunningServer();
        using Client game = server.Play("pam");
        int player = game.User;
        server.Do(world =>
        {
            Answered answered = world.Player(player).Answered;
            // Runs one time more than Answered keeps answers. If undone attempts still used up
            // places, the number would be pushed out by its own repeats. The last Keep is not
            // undone and must be found.
            for (int tries = 0; tries <= Answered.Kept; tries++)
            {
                world.Undo();
                answered.Keep(Number, [1]);
            }
            Assert.Equal([1], answered.Of(Number));
        });
    }

    [Fact]
    public void TheProgressOfAFailedRequestIsToldWhenItSucceeds()
    {
        const int RaiseAPart = 1001;
        using var server = new RunningServer();
        using Client game = server.Play("eve");
        int player = game.User;
        // The first round is undone and the second stays. The count must then be 1: a 2 would
        // include the undone deed, and no message at all would mean that the undone round already
        // counted as told.
        foreach (bool fails in new[] { true, false })
            server.Do(world =>
            {
                world.Player(player).Did(Deed.PartRaised);
                if (fails)
                    world.Undo();
            });
        game.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 });
        Assert.Contains(game.Heard.OfType<MSG_QX_ACT_UPDATE_ACT_R>(), state => state is { nActId: RaiseAPart, nData0: 1 });
    }
}
