/*
 * Starts a real server inside the test process and plays against it, to check what a player is
 * sent, what he may change and what is still there at the next login. A test connects with
 * server.Play or Client.Enter, then uses Ask, which waits for an answer, or Send, which does not.
 * The checks read Heard, the messages that the client has received, and rely on Ask starting that
 * list afresh, so that an earlier reward is not counted again. What was stored is checked by
 * logging in once more, in one test after a Restart. Work on the server's own data goes through
 * the game thread, by server.Ask or world.Line.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

public sealed class PlayerTests
{
    [Fact]
    public void ANewPlayerGetsEverythingThatTheFirstScreenReads()
    {
        using var server = new RunningServer();
        using Client game = server.Play("ana");

        MSG_QX_GAME_DATA_USERINFO_R profile = game.Last<MSG_QX_GAME_DATA_USERINFO_R>();
        // The loadout in use is the slot whose nEqup is 1. Single fails if the login marks two
        // slots, or none, as in use.
        MSG_QX_PLANE_CFG_DATA_R slot = Assert.Single(game.Heard.OfType<MSG_QX_PLANE_CFG_DATA_R>(), slot => slot.nEqup == 1);
        Assert.Equal((1, slot.nPlaneId), (profile.nLevel, profile.nPlaneId));
        Assert.Equal((4001, 4002, 0), (slot.nManAct0, slot.nManAct1, slot.nSpecId0));

        // The player must own everything in the loadout, or the game fails.
        Dictionary<int, int> items = game.Heard.OfType<MSG_QX_GAME_UPDATE_ITEM_R>().ToDictionary(item => item.nItemId, item => item.nNum);
        // ToDictionary throws on a repeated key, so the line above also checks that the login
        // reports no item twice.
        Assert.Equal((-1, -1, 1), (items[slot.nMisId], items[slot.nCanId], items[slot.nSkin]));
        MSG_QX_GAME_UPDATE_PLANE_R plane = Assert.Single(game.Heard.OfType<MSG_QX_GAME_UPDATE_PLANE_R>());
        Assert.Equal((slot.nPlaneId, 7), (plane.nItemId, plane.ltData.Count));

        // The login ends with a message of success. The profile comes first, because the game compares levels with it.
        Assert.IsType<MSG_QX_GAME_USER_LOGIN_R>(game.Heard[^1]);
        // These two messages report a change. A new player's level and gold already stand in the
        // profile, so sending them too would look like something just gained.
        Assert.DoesNotContain(game.Heard, message => message is MSG_QX_GAME_DATA_USER_LEVEL_R or MSG_QX_GAME_DATA_USER_GOLD_R);
    }

    /// <summary>Older servers stored an account before the player had chosen a name.</summary>
    [Fact]
    public void AnOldAccountWithoutARoleCanGetOne()
    {
        using var server = new RunningServer();
        byte[] secret = SHA256.HashData(Encoding.UTF8.GetBytes(RunningServer.Secret("olga")));
        // Stores an account row and no player row. The row holds the SHA-256 hash of the secret's
        // UTF-8 bytes, and it must match the hash that the server looks for, or Play would meet an
        // unknown player instead of an old account.
        server.Ask(world => world.Data.Run($"INSERT INTO account (secret, created) VALUES ({secret}, 0)"));
        // The new Host opens the same folder, so it finds the row as data from an earlier run.
        server.Restart();
        using Client game = server.Play("olga");
        // Winning a stage needs a working role, so the result 0 shows that the login has made one.
        Assert.Equal(0, game.Win(10001).e);
    }

    [Fact]
    public void AStageIsRewardedOnceAndStaysWonAfterARestart()
    {
        using var server = new RunningServer();
        // Declared outside the block because the total is compared again after the restart, when
        // the first client is gone.
        long gold;
        using (Client game = server.Play("ben"))
        {
            gold = game.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold;
            Assert.Equal(0, game.Win(10001).e);
            Assert.Equal(gold + 900, game.Last<MSG_QX_GAME_DATA_USER_GOLD_R>().llGold);
            // Item 2 is gold, so its 900 is the same amount by which the total rose above. The
            // order of the list is checked as well.
            Assert.Equal([(2, 900), (1, 20), (5, 3), (101, 2)], game.Last<MSG_QX_GAME_REWARD_LIST_R>().ltData.Select(item => (item.nItemId, item.nItemNum)));
            Assert.Equal(2, game.Last<MSG_QX_GAME_DATA_USER_LEVEL_R>().nLevel);
            // The answer has to come after all news of the reward, because Ask stops at the answer
            // and the checks above read what came before it.
            Assert.IsType<MSG_QX_GAME_USER_STAGE_R>(game.Heard[^1]);

            // The game repeats its report when the answer was lost.
            Assert.Equal(0, game.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 10001 }).e);
            // The repeat is answered with success like the first report, but brings no second
            // reward.
            Assert.DoesNotContain(game.Heard, message => message is MSG_QX_GAME_REWARD_LIST_R or MSG_QX_GAME_DATA_USER_GOLD_R);
        }
        server.Restart();
        using Client again = server.Play("ben");
        MSG_QX_GAME_DATA_USERINFO_R profile = again.Last<MSG_QX_GAME_DATA_USERINFO_R>();
        Assert.Equal((gold + 900, 2), (profile.llGold, profile.nLevel));
        Assert.Equal(10001, Assert.Single(again.Heard.OfType<MSG_QX_GAME_DATA_STAGE_R>()).nStage);
        // Three from the single reward. A repeat that paid again would have left six.
        Assert.Equal(3, again.Heard.OfType<MSG_QX_GAME_UPDATE_ITEM_R>().Single(item => item.nItemId == 5).nNum);
    }

    [Fact]
    public void LoadoutsChangeOnlyWithWhatThePlayerOwnsAndThePlaneCarries()
    {
        // Developer mode is needed for the two GET_ITEM_5001 requests, which hand out plane 1013
        // and two pieces of food without a price.
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("cleo");
        game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nItemId = 1013, nNum = 1 });
        game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nItemId = 101, nNum = 2 });

        // One more slot, bought with diamonds, holds the other plane.
        Assert.Equal(0, (int)game.Ask<MSG_QX_PLANE_CFG_UNLOCK_R>(new MSG_QX_PLANE_CFG_UNLOCK { nPos = 1 }).e);
        // nModify holds the change and not the new total, so the price of 50 diamonds appears as
        // -50.
        Assert.Equal(-50, game.Last<MSG_QX_GAME_DATA_USER_DIA_R>().nModify);
        Assert.Equal(0, (int)game.Ask<MSG_QX_PLANE_CFG_SET_PLANE_R>(new MSG_QX_PLANE_CFG_SET_PLANE { nPos = 1, nPlaneId = 1013 }).e);
        // The pattern "is var other" matches whatever Last returns and only gives it a name, so
        // that several fields can be compared at once. The plane arrives with skin 6001300 and
        // with no manoeuvre in the first place.
        Assert.Equal((1013, 6001300, 0), game.Last<MSG_QX_PLANE_CFG_DATA_R>() is var other ? (other.nPlaneId, other.nSkin, other.nManAct0) : default);
        Assert.Equal(0, (int)game.Ask<MSG_QX_PLANE_CFG_SET_EQUP_R>(new MSG_QX_PLANE_CFG_SET_EQUP { nPos = 1 }).e);
        // Two slots change when another is put to use: slot 0 loses the mark and slot 1 gets it,
        // and the game is told of both in this order.
        Assert.Equal([(0, 0), (1, 1)], game.Heard.OfType<MSG_QX_PLANE_CFG_DATA_R>().Select(slot => (slot.nPos, slot.nEqup)));

        // A special weapon that the first plane carries from its second level on.
        var special = new MSG_QX_PLANE_CFG_SET_SPECID { nPos = 0, nSpecIndex = 1, nSpecId = 5000001 };
        Assert.Equal(MSG_QX_PLANE_CFG_SET_SPECID_R._ERR.ERR_SPEC_PLANE_LEVEL, game.Ask<MSG_QX_PLANE_CFG_SET_SPECID_R>(special).e);
        // The refusal is the only message, so no slot was sent as changed.
        Assert.Single(game.Heard);
        var food = new MSG_QX_PLANE_USE_ITEM_LEVEL { nPlaneId = 1012 };
        food.ltData.Add(new() { nItemId = 101, nNum = 2 });
        Assert.Equal(0, (int)game.Ask<MSG_QX_PLANE_USE_ITEM_LEVEL_R>(food).e);
        // Two pieces of food lift the plane to level 2, which is what the weapon refused above was
        // waiting for.
        Assert.Equal((2, 20), game.Last<MSG_QX_GAME_UPDATE_PLANE_R>() is var plane ? (plane.nLevel, plane.nExp) : default);
        Assert.Equal(0, (int)game.Ask<MSG_QX_PLANE_CFG_SET_SPECID_R>(special).e);
        // The same request again for place 0. The weapon moves there and leaves place 1 empty, so
        // one weapon never fills both places.
        special.nSpecIndex = 0;
        Assert.Equal(0, (int)game.Ask<MSG_QX_PLANE_CFG_SET_SPECID_R>(special).e);
        Assert.Equal((5000001, 0), game.Last<MSG_QX_PLANE_CFG_DATA_R>() is var slot ? (slot.nSpecId0, slot.nSpecId1) : default);
    }

    /// <summary>
    /// Changes that the player of the next test may make, in the order in which they are sent.
    /// Fields that are left out are 0, so the slot requests concern slot 0. The gift code is in
    /// small letters although the server's list has WELCOME, so case must not matter.
    /// </summary>
    static readonly BasicMsgStruct[] Wishes =
    [
        new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "Sandpiper" },
        new MSG_QX_GAME_LIBAOMA_GET { strSeries = "welcome" },
        new MSG_QX_PLANE_CFG_SET_MISID { nMisId = 2003 },
        new MSG_QX_PLANE_CFG_SET_CANID { nCanId = 3001 },
        new MSG_QX_PLANE_CFG_SET_SKIN { nSkin = 6001203 },
        new MSG_QX_PLANE_CFG_SET_CHIPPAGE { nChipPage = 0 },
        new MSG_QX_PLANE_CFG_SET_NICK { strNick = "Night" },
        new MSG_QX_PLANE_CFG_SET_MANACT { nManActIndex = 1, nManActId = 4001 },
        new MSG_QX_GAME_PLANE_GRADE_UP { nPlaneId = 1012, nEqupPos = 1 },
        new MSG_QX_PLANE_SET_TZID { nPlaneId = 1012, nPlaneGrade = 1, nTZId = 7000201 },
    ];

    [Fact]
    public void AllowedChangesAreMadeAndStored()
    {
        using var server = new RunningServer(developer: true);
        using (Client game = server.Play("gil"))
        {
            // The missile 2003 and the part 7000201 have to be owned before they can be fitted,
            // and item 5 pays for the part level. Without these grants the wishes below would be
            // refused.
            foreach (int item in new[] { 2003, 5, 7000201 })
                game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nItemId = item, nNum = 3 });
            // The wishes have different types, so the answer is found by its number, which is that
            // of the request plus one. The type name in the assertion tells which wish failed.
            foreach (BasicMsgStruct wish in Wishes)
                Assert.True(game.Ask<BasicMsgStruct>(wish, answer => answer.MsgId == wish.MsgId + 1) is IResult { Result: 0 }, wish.GetType().Name);
        }
        using Client again = server.Play("gil");
        Assert.Equal("Sandpiper", again.Last<MSG_QX_GAME_DATA_USERINFO_R>().strNick);
        MSG_QX_PLANE_CFG_DATA_R slot = again.Heard.OfType<MSG_QX_PLANE_CFG_DATA_R>().Single(slot => slot.nPos == 0);
        // A new slot has manoeuvres 4001 and 4002. Putting 4001 into place 1 does not double it
        // but swaps the two, which gives 4002 and 4001.
        Assert.Equal(("Night", 2003, 6001203, 4002, 4001), (slot.strNick, slot.nMisId, slot.nSkin, slot.nManAct0, slot.nManAct1));
        // Three were given, but weapons never run out.
        Assert.Equal(-1, again.Heard.OfType<MSG_QX_GAME_UPDATE_ITEM_R>().Single(item => item.nItemId == 2003).nNum);
        Assert.Equal((1, 7000201), again.Last<MSG_QX_GAME_UPDATE_PLANE_R>().ltData[1] is var part ? (part.nLevel, part.nTZId) : default);

        Assert.Equal(1, again.Ask<MSG_QX_GAME_LOGOFF_ROLE_R>(new MSG_QX_GAME_LOGOFF_ROLE()).bSucceed);
        using Client stranger = Client.Enter(server.Host.LoginPort, RunningServer.Secret("gil"));
        // Enter makes no role by itself. The secret of the deleted account is treated like that of
        // a newcomer, who is asked to create one.
        Assert.Equal(MSG_QX_GAME_USER_LOGIN_R._ERR.USER_CREATE_ROLE, stranger.Last<MSG_QX_GAME_USER_LOGIN_R>().e);
    }

    /// <summary>
    /// SQLite can give the number of a deleted last row to the next one, unless the table forbids
    /// it. A new player would then inherit whatever still refers to the old number.
    /// </summary>
    [Fact]
    public void NobodyGetsTheNumberOfADeletedAccount()
    {
        using var server = new RunningServer();
        int old;
        using (Client game = server.Play("ray"))
        {
            old = game.User;
            game.Ask<MSG_QX_GAME_LOGOFF_ROLE_R>(new MSG_QX_GAME_LOGOFF_ROLE());
        }
        // The server notices a closed connection some time after the client is disposed, so the
        // next account is made only when nobody is online.
        SpinWait.SpinUntil(() => server.Ask(world => world.Online.Count) == 0);
        Assert.NotEqual(old, server.NumberOf("uma"));
    }

    [Fact]
    public void APlayerFindsWhatHeWasGivenWhileHeWasAway()
    {
        using var server = new RunningServer();
        using Client other = server.Play("ivo");
        // Not a using declaration, because this client has to leave in the middle of the test.
        Client away = server.Play("pia");
        int id = away.User;
        long gold = away.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold;
        away.Dispose();
        World world = server.Host.World;
        // Added to the line directly and not by server.Ask, whose task would catch the exception,
        // so that the game thread would never see the work fail.
        world.Line.Add(() =>
        {
            world.Player(id).Give(Rows.Gold, 70);
            throw new InvalidOperationException("work that fails gives nothing");
        });
        world.Line.Add(() => world.Player(id).Reward([(Rows.Gold, 30), (5, 2)]));
        // Stage 77 does not exist, so this request changes nothing. It only makes the test wait,
        // as its answer comes after the two pieces of work queued before it.
        other.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 });

        using Client again = server.Play("pia");
        // Only the 30 of the second piece of work arrive. A total raised by 100 would mean that
        // the 70 survived the failure.
        Assert.Equal(gold + 30, again.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold);
        Assert.Equal(2, again.Heard.OfType<MSG_QX_GAME_UPDATE_ITEM_R>().Single(item => item.nItemId == 5).nNum);
    }

    [Fact]
    public void TheCardOfAnUnknownPlayerIsEmpty()
    {
        using var server = new RunningServer();
        using Client other = server.Play("eli");
        using Client game = server.Play("fay");
        int id = other.User;
        // With only two accounts on this server, a number 99 higher belongs to nobody. The answer
        // still comes, with an empty name.
        Assert.Equal("", game.Ask<MSG_QX_GAME_GET_USERINFO_R>(new MSG_QX_GAME_GET_USERINFO { nObjId = id + 99 }).szNick);
        MSG_QX_GAME_GET_USERINFO_R card = game.Ask<MSG_QX_GAME_GET_USERINFO_R>(new MSG_QX_GAME_GET_USERINFO { nObjId = id });
        Assert.Equal((id, other.Last<MSG_QX_GAME_DATA_USERINFO_R>().strNick, 1), (card.nObjId, card.szNick, card.bOnline));
    }

    [Fact]
    public async Task TheLoginListLeadsToTheLoginServer()
    {
        using var server = new RunningServer();
        using var web = new HttpClient();
        JsonElement list = JsonDocument.Parse(await web.GetStringAsync($"http://127.0.0.1:{server.Host.HttpPort}/loginServer?channel=1")).RootElement;
        JsonElement entry = list.GetProperty("data").GetProperty("mDataMap").GetProperty("1");
        // The options ask for port 0, which lets the system choose a free one, so the list must
        // name the port that was really opened.
        Assert.Equal((1, "127.0.0.1", server.Host.LoginPort),
            (list.GetProperty("code").GetInt32(), entry.GetProperty("url").GetString(), entry.GetProperty("port").GetInt32()));
    }

    /// <summary>
    /// The disk is full, so the name of a new player cannot be saved. The player must be told the reason, and is let in as soon as there is space.
    /// </summary>
    [Fact]
    public void ANewPlayerIsToldThatTheDiskIsFull()
    {
        // Both attempts carry the same number, as when a game repeats a request that was not
        // answered.
        const long Number = 77;
        using var server = new RunningServer();
        using Client ada = Client.Enter(server.Host.LoginPort, RunningServer.Secret("ada"), version: server.Host.World.Version);
        var wish = new MSG_QX_GAME_USER_CREATE_ROLE { strNick = "Ada" };
        // With query_only set, SQLite refuses to write but still reads, which stands in for the
        // full disk.
        server.Ask(static world => world.Data.One<long>($"PRAGMA query_only = 1"));
        ada.Send(wish, Number);
        // The reason comes in a heartbeat message, since an answer to the request itself would end
        // the attempt for the game.
        ada.Await<MSG_QX_GAME_PING_R>(ping => ping.e == MSG_QX_GAME_PING_R.DB_ERR);
        Assert.DoesNotContain(ada.Heard, news => news is MSG_QX_GAME_USER_CREATE_ROLE_R);
        server.Ask(static world => world.Data.One<long>($"PRAGMA query_only = 0"));
        ada.Send(wish, Number);
        // Success under the same number shows that the failed attempt was not remembered as done.
        Assert.Equal(0, ada.Await<MSG_QX_GAME_USER_CREATE_ROLE_R>().e);
    }
}
