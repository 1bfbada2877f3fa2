/*
 * Checks the shop, the draws, the wheels and the daily rewards by playing them through a Client,
 * with a new server for each test. Tests that need money, levels or items get them through Purse
 * and MSG_QX_GAME_USER_GET_ITEM_5001, and they start the server with developer: true. Both are
 * sent without waiting for an answer, so the tests rely on the server handling a client's messages
 * in order. Requests answer with a code, where 0 is success, and many tests repeat a request to
 * see that the second one is refused or costs nothing.
 */
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server.Tests;

/// <summary>Purchases, draws and gifts. Prices and chances come from the server, and nothing is given twice.</summary>
public sealed class ShopTests
{
    /// <summary>
    /// These numbers belong to different lists. Card is an id of goods, Ticket an id of an item and
    /// GoldDraw an id of a draw, while Silicon serves both as goods and as an item.
    /// </summary>
    const int Silicon = 5, Ticket = 21, Swift = 1013, Missile = 2003, Card = 41, GoldDraw = 1;

    /// <summary>
    /// Waits for the reply and returns its code, so that what the purchase changed can be checked
    /// directly afterwards.
    /// </summary>
    static int Buy(Client game, int goods, int times = 1) => game.Ask<MSG_QX_SHOP_BUY_R>(new MSG_QX_SHOP_BUY { nShopId = goods, nNum = times }).e;

    static void Purse(Client game, long gold, long diamonds) => game.Send(new MSG_QX_GAME_USER_MODIFY_GOLD_DIA { llGold = gold, llDia = diamonds });

    [Fact]
    public void WhatCannotBeBoughtCostsNothing()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("ada");
        List<MSG_QX_GAME_DBDATA_SHOP_R._SHOP> goods = game.Last<MSG_QX_GAME_DBDATA_SHOP_R>().ltShop;
        Assert.Equal(55000, goods.Single(row => row.nShopId == Swift).nCost);
        // The gold is enough for one Swift at 55000 but not for two, and the diamonds are one
        // short of the 90 that buy a card in other tests.
        Purse(game, 56000, 89);
        (int Expected, int Got)[] tries =
        [
            (MSG_QX_SHOP_BUY_R.NO_SHOPID, Buy(game, 77)),
            (MSG_QX_SHOP_BUY_R.ERR_NUM, Buy(game, Swift, -1)),
            (MSG_QX_SHOP_BUY_R.LESS_LEVEL, Buy(game, Missile)),
            (MSG_QX_SHOP_BUY_R.ITEM_EXIST, Buy(game, Swift, 2)),
            (MSG_QX_SHOP_BUY_R.LESS_LEVEL, Buy(game, Card)),
            (0, Buy(game, Swift)),
            (MSG_QX_SHOP_BUY_R.ITEM_EXIST, Buy(game, Swift)),
        ];
        // The requests were sent from top to bottom while the array was built. Only the sixth
        // succeeds, and it is the reason why the seventh is refused. Two of the same plane are
        // refused even before the player has one.
        Assert.All(tries, attempt => Assert.Equal(attempt.Expected, attempt.Got));
        // Without an item id this raises the player's level. The same card then fails for its
        // price and no longer for the level.
        game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nNum = 100_000 });
        Assert.Equal(MSG_QX_SHOP_BUY_R.LESS_DIA, Buy(game, Card));
        Assert.Equal(0, Buy(game, Missile));
        // 56000 less 55000 for the Swift leaves 1000, and the Missile takes 500 of it, so the
        // refused requests have cost nothing. Thirteen pieces of silicon would need 520, which is
        // 20 too much.
        Assert.Equal(500, game.Last<MSG_QX_GAME_DATA_USER_GOLD_R>().llGold);
        // one costs 40
        Assert.Equal(MSG_QX_SHOP_BUY_R.LESS_GOLD, Buy(game, Silicon, 13));
    }

    [Fact]
    public void APortraitIsPaidOnceAndWornAgainForNothing()
    {
        const int First = 7001, Fox = 7002;
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("ada");
        Purse(game, 0, 50);
        // The player has the first portrait from the beginning. Going back to it and then to the
        // Fox shows that both are worn without a second payment.
        foreach (var (portrait, isPaid) in new[] { (Fox, true), (First, false), (Fox, false) })
        {
            Assert.Equal(0, Buy(game, portrait));
            Assert.Equal(portrait, game.Last<MSG_QX_GAME_DATA_USER_ICON_R>().nIconId);
            // A message about diamonds means that something was paid. This needs Heard to hold
            // only what came with the latest request, or the first payment would show up in the
            // later rounds.
            Assert.Equal(isPaid, game.Heard.OfType<MSG_QX_GAME_DATA_USER_DIA_R>().Any());
        }
    }

    /// <summary>Missions give portraits, too. The first is shown at once, but none replaces one that the player has chosen.</summary>
    [Fact]
    public void AWonPortraitDoesNotReplaceAChosenOne()
    {
        const int Fox = 7002, Anchor = 7003;
        using var server = new RunningServer(wholeGame: true);
        // Ada buys nothing, so the portrait she wins is shown. Bob buys the Fox before his
        // missions and must keep it.
        foreach (var (who, bought, worn) in new[] { ("ada", 0, Anchor), ("bob", Fox, Fox) })
        {
            using (Client game = server.Play(who))
            {
                if (bought > 0)
                    Assert.Equal(0, Buy(game, bought));
                Assert.All(new[] { 10001, 10002, 10003 }, mission => Assert.Equal(0, game.Win(mission).e));
            }
            using Client again = server.Play(who);
            // Read from a new login, so the portrait must have been stored and not only shown.
            Assert.Equal(worn, again.Last<MSG_QX_GAME_DATA_USERINFO_R>().nIconId);
        }
    }

    [Fact]
    public void NothingIsOfferedThatAMissionStillGives()
    {
        const int Mission = 10003;
        using var server = new RunningServer();
        // Offers are read from the messages of a login, so each call logs in anew.
        bool IsSwiftOffered()
        {
            using Client game = server.Play("ada");
            return game.Last<MSG_QX_GAME_DBDATA_SHOPSHOW_R>().ltData.Exists(offer => offer.nPicId == Swift);
        }
        Assert.False(IsSwiftOffered());
        // The player's row exists only since the login above, so this cannot come earlier. One win
        // is enough for the mission to count as done.
        server.Ask(world => world.Data.Run($"INSERT INTO stage (player, id, wins) SELECT id, {Mission}, 1 FROM player"));
        Assert.True(IsSwiftOffered());
    }

    [Fact]
    public void WhatIsBoughtLeavesNoHoleAmongTheOffers()
    {
        const int Planes = 1, Workshop = 3, Level = 2;
        using var server = new RunningServer(developer: true);
        // Creates the account and leaves it, so that the level can be changed while nobody is
        // connected and is read at the next login.
        server.Play("ada").Dispose();
        server.Ask(world => world.Data.Run($"UPDATE player SET level = {Level}"));
        int bought;
        using (Client game = server.Play("ada"))
        {
            Purse(game, 100_000, 100_000);
            List<MSG_QX_GAME_DBDATA_SHOPSHOW_R._SHOPSHOW> first = game.Last<MSG_QX_GAME_DBDATA_SHOPSHOW_R>().ltData;
            // no plane is for sale, so other goods fill its place
            Assert.Contains(first, offer => offer.nPicType == Planes);
            // Single matters here: with only one workshop offer, buying it would leave that place
            // empty if nothing moved up.
            bought = Assert.Single(first, offer => offer.nPicType == Workshop).nPicId;
            Assert.Equal(0, Buy(game, bought));
        }
        using Client later = server.Play("ada");
        List<MSG_QX_GAME_DBDATA_SHOPSHOW_R._SHOPSHOW> offers = later.Last<MSG_QX_GAME_DBDATA_SHOPSHOW_R>().ltData;
        Assert.DoesNotContain(offers, offer => offer.nPicId == bought);
        Assert.Contains(offers, offer => offer.nPicType == Workshop);
    }

    [Fact]
    public void EveryTenthDrawBringsAnExtraPrize()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("ben");
        game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nNum = 100_000 });
        Purse(game, 4000, 0);
        int One() => (int)game.Ask<MSG_QX_GAME_USER_ONE_LOTTERY_R>(new MSG_QX_GAME_USER_ONE_LOTTERY { nLoId = GoldDraw }).e;
        Assert.Equal(0, One());
        // The first draw is free. Only a negative change counts as a payment, because filling the
        // purse is reported with the same message.
        Assert.DoesNotContain(game.Heard, message => message is MSG_QX_GAME_DATA_USER_GOLD_R { nModify: < 0 });
        Assert.Single(game.Last<MSG_QX_GAME_REWARD_LIST_R>().ltData);
        Assert.Equal(0, (int)game.Ask<MSG_QX_GAME_USER_TEN_LOTTERY_R>(new MSG_QX_GAME_USER_TEN_LOTTERY { nLoId = GoldDraw }).e);
        // These are draws 2 to 11, so the tenth is among them: ten prizes and one extra.
        Assert.Equal(11, game.Last<MSG_QX_GAME_REWARD_LIST_R>().ltData.Count);
        // The payment is the first change of gold; a later one does not enter the check.
        Assert.Equal(-4000, game.Heard.OfType<MSG_QX_GAME_DATA_USER_GOLD_R>().First().nModify);
        Purse(game, 400, 0);
        Assert.Equal(0, One());
        // Draw 12 costs 400 and brings one prize again, so the extra one is not given with every
        // draw after the tenth.
        Assert.Single(game.Last<MSG_QX_GAME_REWARD_LIST_R>().ltData);
        Purse(game, 0, 0);
        Assert.Equal((int)MSG_QX_GAME_USER_ONE_LOTTERY_R._ERR.LESS_USE_ITEM, One());
    }

    [Fact]
    public void OthersHearWhoWonSomethingRare()
    {
        const int Rare = 8001, Worth = 4000;
        using var server = new RunningServer(developer: true);
        using Client lucky = server.Play("cleo"), other = server.Play("dan");
        string name = lucky.Last<MSG_QX_GAME_DATA_USERINFO_R>().strNick;
        lucky.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nNum = 100_000 });
        Purse(lucky, Worth, 0);
        // Set after both logins and just before the draw, so that every prize of the ten is the
        // rare one.
        server.Ask(world => world.Luck = new LastPrize());
        Assert.Equal(0, (int)lucky.Ask<MSG_QX_GAME_USER_TEN_LOTTERY_R>(new MSG_QX_GAME_USER_TEN_LOTTERY { nLoId = GoldDraw }).e);
        // The wait for the other player comes first, so the news has gone out by the time the
        // winner's messages are checked.
        MSG_QX_GAME_NOTICE_R news = other.Await<MSG_QX_GAME_NOTICE_R>();
        Assert.Equal((name, Rare), (news.strNick, news.nItemId));
        Assert.DoesNotContain(lucky.Heard, message => message is MSG_QX_GAME_NOTICE_R);
    }

    [Fact]
    public void AWheelGivesEachPrizeOnceAndThenBeginsAnew()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("cleo");
        int wheel = game.Last<MSG_QX_GAME_DBDATA_THEME_RANGE_R>().ltData[0].nRId;
        int Turn() => game.Ask<MSG_QX_SHOP_THEME_RANGE_ROLL_R>(new MSG_QX_SHOP_THEME_RANGE_ROLL { nTrId = wheel }).e;
        // The refusal without tickets comes first, so the later refusal with tickets in hand must
        // have another cause.
        Assert.Equal(MSG_QX_SHOP_THEME_RANGE_ROLL_R.LESS_ITEM, Turn());
        game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nItemId = Ticket, nNum = 12 });
        var won = new List<int>();
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal(0, Turn());
            won.Add(game.Last<MSG_QX_SHOP_DATA_THEME_RANGE_R>().nTrIndex);
        }
        // Three turns must give the places 0, 1 and 2, each once and in whatever order. A place
        // drawn twice would leave another one out.
        Assert.Equal(Enumerable.Range(0, 3), won.Order());
        // The wheel is used up, so its old id is no longer accepted.
        Assert.Equal(MSG_QX_SHOP_THEME_RANGE_ROLL_R.NO_TRID, Turn());
    }

    [Fact]
    public void AWheelLastsAsLongAsItSays()
    {
        const int OneDay = 24 * 60 * 60, Brief = 2;
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("cleo");
        List<MSG_QX_GAME_DBDATA_THEME_RANGE_R._TREMERANGE> told = game.Last<MSG_QX_GAME_DBDATA_THEME_RANGE_R>().ltData;
        // Zero means that the wheel has no end; it is still there after three days, below.
        Assert.Equal(0, told[0].nLeftTimes);
        // The other wheel tells the seconds that are left, at most two days and one hour: 172800 +
        // 3600 = 176400.
        Assert.InRange(told[1].nLeftTimes, 1, 2 * OneDay + 3600);
        // With tickets in hand, the turn below can only be refused for the time.
        game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nItemId = Ticket, nNum = 12 });
        server.Skip(TimeSpan.FromDays(3));
        Assert.Equal(MSG_QX_SHOP_THEME_RANGE_ROLL_R.ERR_ETIMER, game.Ask<MSG_QX_SHOP_THEME_RANGE_ROLL_R>(new MSG_QX_SHOP_THEME_RANGE_ROLL { nTrId = Brief }).e);
        using Client later = server.Play("dan");
        Assert.Equal(told[0].nRId, later.Last<MSG_QX_GAME_DBDATA_THEME_RANGE_R>().ltData.Single().nRId);
    }

    [Fact]
    public void TheDaysLeftOfAMonthlyCardComeInOneLetter()
    {
        using var server = new RunningServer(developer: true);
        using (Client game = server.Play("emil"))
        {
            game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nNum = 100_000 });
            Purse(game, 0, 90);
            Assert.Equal(0, Buy(game, Card));
            // Collects the first day of the card, which must then be missing from the letter.
            Assert.Equal(0, game.Ask<MSG_QX_ACT_GET_ACT_R>(new MSG_QX_ACT_GET_ACT { nActId = 3901 }).e);
        }
        // Forty days are more than the card lasts, so all its remaining days have been missed.
        server.Skip(TimeSpan.FromDays(40));
        using Client back = server.Play("emil");
        MSG_QX_EMAIL_UPDATE_R letter = back.Heard.OfType<MSG_QX_EMAIL_UPDATE_R>().Last(letter => letter.strTitle == "Card");
        // Thirty days less the one collected leave 29, with 120 of item 2 and one of item 101 for
        // each: 29 * 120 = 3480.
        Assert.Equal([(2, 29 * 120), (101, 29)], letter.ltData.Select(item => (item.nItemId, item.nItemNum)));
        using Client again = server.Play("emil");
        // A login may bring the same letter more than once, so letters are counted by id. A second
        // id would mean that the days were paid again.
        Assert.Single(again.Heard.OfType<MSG_QX_EMAIL_UPDATE_R>().Where(letter => letter.strTitle == "Card").DistinctBy(letter => letter.nId));
    }

    [Fact]
    public void DaysMissedBeforeTheFirstCollectionAreSavedToo()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("fay");
        game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nNum = 100_000 });
        // Waits until the new level has opened the draws. Otherwise the message awaited after the
        // skip could be this one, from before the date changed.
        game.Await<MSG_QX_GAME_USER_DATA_LOTTERY_R>(static draws => draws.ltData.Count > 0);
        server.Skip(TimeSpan.FromDays(2));
        // One for today and two for the days skipped. Signing in follows the same count below:
        // three times with success, and then a refusal.
        Assert.Equal(3, game.Await<MSG_QX_GAME_USER_DATA_LOTTERY_R>().ltData[0].nLeftNum);
        Assert.Equal([0, 0, 0, MSG_QX_GAME_QIANDAO_R.ERR_QD],
            Enumerable.Range(0, 4).Select(_ => game.Ask<MSG_QX_GAME_QIANDAO_R>(new MSG_QX_GAME_QIANDAO()).e));
    }

    [Fact]
    public void DailyRewardsGoOnAfterTheClockWasAhead()
    {
        using var server = new RunningServer(developer: true);
        void Skip(int days) => server.Skip(TimeSpan.FromDays(days));
        static int Sign(Client game) => game.Ask<MSG_QX_GAME_QIANDAO_R>(new MSG_QX_GAME_QIANDAO()).e;
        Skip(400);
        using (Client game = server.Play("fred"))
        {
            Assert.Equal(0, Sign(game));
            game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nNum = 100_000 });
            Purse(game, 0, 90);
            Assert.Equal(0, Buy(game, Card));
        }
        // The sign-in and the card now carry dates 400 days ahead. Taken literally, they would
        // block signing in for over a year and let the card run for about 430 days.
        Skip(-400);
        using Client back = server.Play("fred");
        const int Days = 86_400;
        // Here nLeftTimes is a point in time and not a remainder, unlike that of the wheels, so
        // the present time is subtracted.
        Assert.InRange(back.Last<MSG_QX_EMAIL_TKA_R>().ltData[0].nLeftTimes - DateTimeOffset.UtcNow.ToUnixTimeSeconds(), 28 * Days, 31 * Days);
        // The tuple is evaluated from left to right: the first sign-in succeeds and the second is
        // refused.
        Assert.Equal((0, MSG_QX_GAME_QIANDAO_R.ERR_QD), (Sign(back), Sign(back)));
    }

    [Fact]
    public void AnOpenGameHearsHowLongACardLastsWhenTheDateChanges()
    {
        const int Days = 86_400;
        using var server = new RunningServer(developer: true);
        server.Skip(TimeSpan.FromDays(400));
        using Client game = server.Play("hal");
        game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nNum = 100_000 });
        Purse(game, 0, 90);
        Assert.Equal(0, Buy(game, Card));
        server.Skip(TimeSpan.FromDays(-400));
        // The client stays connected, so the corrected end must come without a login. The two
        // skips cancel out, and the server's time is the real time again.
        Assert.InRange(game.Await<MSG_QX_EMAIL_TKA_R>().ltData[0].nLeftTimes - DateTimeOffset.UtcNow.ToUnixTimeSeconds(), 28 * Days, 31 * Days);
    }

    /// <summary>The game counts from the server's time to the next free draw, so it must get the new time first.</summary>
    [Fact]
    public void PlayersGetTheTimeAndTheirDrawsAgainWhenTheClockWasSet()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("gina");
        // Drops the messages of the login, which include the same kinds as those expected below.
        game.Heard.Clear();
        server.Skip(TimeSpan.FromHours(-1));
        game.Await<MSG_QX_GAME_USER_DATA_LOTTERY_R>();
        // The draws have just arrived, so the time must be there already if it was sent first. One
        // hour back is -3600 seconds, with 100 to spare on either side.
        Assert.InRange(game.Last<MSG_QX_GAME_DB_NOTICE_R>().nSvrTimer - DateTimeOffset.UtcNow.ToUnixTimeSeconds(), -3700, -3500);
    }

    /// <summary>A random number generator that always draws the last prize of the table, which is the rarest.</summary>
    sealed class LastPrize : Random
    {
        /// <summary>
        /// The upper bound is exclusive, so this is the highest number that may be drawn. Other
        /// methods of Random stay as they are.
        /// </summary>
        public override int Next(int maxValue) => maxValue - 1;
    }

    [Fact]
    public void APlayerSignsInOnceADayAndTakesATaskOnce()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("dora");
        int Sign() => game.Ask<MSG_QX_GAME_QIANDAO_R>(new MSG_QX_GAME_QIANDAO()).e;
        Assert.Equal(0, Sign());
        Assert.Equal((1, 1), (game.Last<MSG_QX_GAME_DATA_QIANDAO_R>().nQDFlag, game.Last<MSG_QX_GAME_DATA_QIANDAO_R>().nCurDate));
        Assert.Equal(MSG_QX_GAME_QIANDAO_R.ERR_QD, Sign());

        const int RaiseAPart = 1001;
        int Take(int task) => game.Ask<MSG_QX_ACT_GET_ACT_R>(new MSG_QX_ACT_GET_ACT { nActId = task }).e;
        // The task is not done yet. The same code comes back at the end, when its reward has been
        // taken.
        Assert.Equal(MSG_QX_ACT_GET_ACT_R.NO_GET, Take(RaiseAPart));
        game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nNum = 100_000 });
        Purse(game, 5000, 0);
        game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nItemId = Silicon, nNum = 50 });
        Assert.Equal(0, game.Ask<MSG_QX_GAME_PLANE_GRADE_UP_R>(new MSG_QX_GAME_PLANE_GRADE_UP { nPlaneId = 1012, nEqupPos = 0 }).e);
        // One part has been raised, and status 5 is the one in which the reward can be taken.
        Assert.Equal((5, 1),
            game.Heard.OfType<MSG_QX_ACT_UPDATE_ACT_R>().Where(state => state.nActId == RaiseAPart).Select(state => (state.nStatus, state.nData0)).Last());
        Assert.Equal(0, Take(RaiseAPart));
        // Taking the reward also moves activity 1101 forward, to 15.
        Assert.Contains(game.Heard.OfType<MSG_QX_ACT_UPDATE_ACT_R>(), state => state is { nActId: 1101, nData0: 15 });
        Assert.Equal(MSG_QX_ACT_GET_ACT_R.NO_GET, Take(RaiseAPart));
    }
}
