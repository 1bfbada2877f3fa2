/*
 * Sends requests that must be refused and names that must be judged as taken or free, and checks
 * the exact reason in the answers. The refusals are a table of description, request and expected
 * reason, sent one after another by one new player, so a request that did change something could
 * spoil those after it. The name test gives a name to one player and lets a second ask about
 * others. The last test feeds faulty lines to the Lookalikes table and expects an error that names
 * the line.
 */
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server.Tests;

/// <summary>Requests that the server must refuse. A refusal changes nothing, and says that it is one.</summary>
public sealed class RefusalTests
{
    /// <summary>
    /// Builds a request to feed plane 1012, the one a new player owns, so that only the item or the
    /// number can be the reason for a refusal.
    /// </summary>
    static MSG_QX_PLANE_USE_ITEM_LEVEL Food(int item, int number)
    {
        var request = new MSG_QX_PLANE_USE_ITEM_LEVEL { nPlaneId = 1012 };
        request.ltData.Add(new() { nItemId = item, nNum = number });
        return request;
    }

    /// <summary>
    /// Each number becomes a lot of its own for the same chip, so that a request can stay within
    /// range in its lots and leave it in their sum.
    /// </summary>
    static MSG_QX_CHIP_SELL_LIST Sale(params int[] numbers) =>
        new() { ltData = [.. numbers.Select(number => new MSG_QX_CHIP_SELL_LIST._ITEM { nItemId = 900011, nItemNum = number })] };

    /// <summary>
    /// A reason has its meaning only within its type of message: 2 is an unknown stage in one and a
    /// name already taken in another. Several numbers are chosen for the way an int wraps:
    /// int.MaxValue twice adds up to -2, int.MinValue twice to 0, and the negative of int.MinValue
    /// is int.MinValue again. A check made after such a sum would let them through. Places count
    /// from 0, so index 4 is the fifth.
    /// </summary>
    static readonly (string What, BasicMsgStruct Request, int Reason)[] Requests =
    [
        ("unknown stage", new MSG_QX_GAME_USER_STAGE { nStage = 77 }, 2),
        ("stage that is still closed", new MSG_QX_GAME_USER_STAGE { nStage = 10002 }, 3),
        ("second role", new MSG_QX_GAME_USER_CREATE_ROLE { strNick = "Another" }, 2),
        ("banned name", new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "Old barnacle" }, 5),
        ("name with a line break", new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "a\nb" }, 5),
        ("name of nothing but blanks", new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "\u3164\u2800" }, 5),
        ("name with a loose accent", new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "Jo\u0308rg" }, 5),
        ("name with a second form of a Chinese character", new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "居鲁\u2f20" }, 5),
        ("name in the letters of mathematics", new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "𝖤𝗏𝗂" }, 5),
        ("name that looks like somebody else's", new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "\u0415v\u0456." }, 2),
        ("the same in wide letters", new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "\uff25\uff56\uff49" }, 2),
        ("name of somebody else", new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "eVI" }, 2),
        ("unknown gift", new MSG_QX_GAME_LIBAOMA_GET { strSeries = "' OR 1=1 --" }, 2),
        ("slot that is closed", new MSG_QX_PLANE_CFG_SET_EQUP { nPos = 1 }, 2),
        ("slot that does not exist", new MSG_QX_PLANE_CFG_UNLOCK { nPos = 9 }, 2),
        ("plane of nobody", new MSG_QX_PLANE_CFG_SET_PLANE { nPlaneId = 1013 }, 3),
        ("missile that is not owned", new MSG_QX_PLANE_CFG_SET_MISID { nMisId = 2003 }, 5),
        ("cannon as a missile", new MSG_QX_PLANE_CFG_SET_MISID { nMisId = 3001 }, 5),
        ("skin of another plane", new MSG_QX_PLANE_CFG_SET_SKIN { nSkin = 6001300 }, 5),
        ("manoeuvre in a fifth place", new MSG_QX_PLANE_CFG_SET_MANACT { nManActIndex = 4, nManActId = 4001 }, 5),
        ("chip page that does not exist", new MSG_QX_PLANE_CFG_SET_CHIPPAGE { nChipPage = 3 }, 3),
        ("part level without the material", new MSG_QX_GAME_PLANE_GRADE_UP { nPlaneId = 1012, nEqupPos = 1 }, 7),
        ("food that is not there", Food(101, 1), 4),
        ("food below nothing", Food(101, -5), 4),
        ("food beyond counting", Food(101, int.MaxValue), 4),
        ("gold as food", Food(2, 5), 4),
        ("revive that earns gold", new MSG_QX_TV_GK_DEL_GOLD { eGoldUse = MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.RELIVE, nGold = 100 }, 1),
        ("revive at a price of his own", new MSG_QX_TV_GK_DEL_GOLD { eGoldUse = MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.RELIVE, nGold = -1 }, 1),
        ("price without a counterpart", new MSG_QX_TV_GK_DEL_GOLD { nGold = int.MinValue }, 1),
        ("goods that nobody sells", new MSG_QX_SHOP_BUY { nShopId = 1 }, 2),
        ("goods beyond counting", new MSG_QX_SHOP_BUY { nShopId = 5, nNum = int.MaxValue }, 3),
        ("boxes beyond counting", new MSG_QX_GAME_OPEN_BOX_ITEM { nItemId = 8001, nNum = int.MaxValue }, 3),
        ("chips beyond counting", Sale(int.MaxValue), 2),
        ("chips beyond counting in two lots", Sale(int.MaxValue, int.MaxValue), 2),
        ("chips below nothing in two lots", Sale(int.MinValue, int.MinValue), 2),
        ("team that does not exist", new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = 5 }, 2),
    ];

    [Fact]
    public void RefusalsNameTheirReasonAndChangeNothing()
    {
        // Eve takes the name Evi before the table is run. Without her, the rows about the name of
        // somebody else would have nobody to collide with.
        using var server = new RunningServer();
        using Client eve = Client.Enter(server.Host.LoginPort, RunningServer.Secret("eve"));
        eve.Ask<MSG_QX_GAME_USER_CREATE_ROLE_R>(new MSG_QX_GAME_USER_CREATE_ROLE { strNick = "Evi" });
        using Client game = server.Play("finn");
        foreach ((string what, BasicMsgStruct request, int reason) in Requests)
        {
            // Requests of many types share this loop, so the answer is recognised by its number,
            // one above that of the request, and read through IResult.
            var answer = (IResult)game.Ask<BasicMsgStruct>(request, answer => answer.MsgId == request.MsgId + 1);
            Assert.True(answer.Result == reason, $"{what}: {answer.Result} instead of {reason}");
            // Any other message would be news of a change, which a refusal must not cause.
            // Heartbeats may arrive at any time and are let through.
            Assert.All(game.Heard, message => Assert.True(message is MSG_QX_GAME_PING_R || message.MsgId == request.MsgId + 1, $"{what}: heard {message}"));
        }
    }

    /// <summary>Nobody can pass for somebody else. A different name is free, even if it only has an i for an l.</summary>
    [Theory]
    [InlineData("Captain", "CAPTAIN CAPTAlN CAPTA1N", "Captive")]
    [InlineData("Alice", "AIice alice ALICE", "Aliie")]
    [InlineData("Neil", "NEIL neiI", "Nell Neli")]
    [InlineData("Ian", "lan", "Lan Ina")]
    [InlineData("Kimi", "KIMI KlMl", "Kim1 Kiml")]
    [InlineData("All", "AII ALl", "Ali")]
    [InlineData("Chuck3", "Cһuck3 ChuckЗ ⅭhucK3", "Chuck")]
    [InlineData("MorganII", "MorɡanII MorganⅡ MorganӀӀ", "Morgan MorganⅢ")]
    [InlineData("Jörg", "Jӧrg JӦRG Jörgǃ", "Jorg 山﨑")]
    [InlineData("Claus", "ꓚlauꓢ ᴄlauꜱ Claսs C\u0627aus", "Klaus Սաթենիկ")]
    [InlineData("Ștefan", "Ştefan ŞTEFAN", "Stefan")]
    [InlineData("रीमा", "रीमा!", "राम रमा रामी")]
    [InlineData("علی\u200cرضا", "علیرضا", "رضا")]
    [InlineData("Ọlọ\u0301run", "Ọlọrun", "Ọlárun")]
    [InlineData("Νίκος", "νίκος ΝΊΚΟΣ Nίkoς", "Βίκος Vίkoς")]
    [InlineData("Μαρία", "μαρία Maρία", "Ναρία")]
    [InlineData("ηβετζ", "ΗΒΕΤΖ", "νβετζ")]
    public void ANameIsTakenByThoseThatPassForIt(string name, string taken, string free)
    {
        using var server = new RunningServer();
        using Client first = Client.Enter(server.Host.LoginPort, RunningServer.Secret("first")), next = Client.Enter(server.Host.LoginPort, RunningServer.Secret("next"));
        Assert.Equal(0, first.Ask<MSG_QX_GAME_USER_CREATE_ROLE_R>(new MSG_QX_GAME_USER_CREATE_ROLE { strNick = name }).e);
        // Asks about a name without taking it. The rows depend on this: Kim1 and Kiml are both
        // free beside Kimi, although they could pass for each other.
        int Answer(string wish) => next.Ask<MSG_QX_GAME_USER_CHECK_NICK_R>(new MSG_QX_GAME_USER_CHECK_NICK { strNick = wish }).e;
        // The lists are split at blanks, so a row cannot test a name that contains one. The name
        // stands in both tuples so that a failure shows which one was judged wrongly.
        Assert.All(taken.Split(' '), wish => Assert.Equal((wish, MSG_QX_GAME_USER_CHECK_NICK_R.EXIST), (wish, Answer(wish))));
        Assert.All(free.Split(' '), wish => Assert.Equal((wish, MSG_QX_GAME_USER_CHECK_NICK_R.SUCCEED), (wish, Answer(wish))));
    }

    [Theory]
    [InlineData("b \u0430")]
    [InlineData("a 𝖺")]
    [InlineData("DŽ=Ǆ")]
    public void AWrongLineOfSimilarCharactersIsNamed(string line) =>
        Assert.StartsWith("Lookalikes.txt:2: ", Assert.Throws<FormatException>(() => new Lookalikes($"a \u0430\n{line}")).Message);
}
