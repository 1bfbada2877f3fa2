/*
 * Checks ranked seasons against a running server that each test starts for itself. A test writes
 * rows straight into the season, friend or record table, moves the server's clock with Skip, or
 * calls Season.Count and Season.Desert in place of a battle, and then compares what a Client has
 * heard. Rows for a player who is away must be written before Play, since the messages that the
 * login brings are what such tests read. Numbers of seasons are relative to Season.Number, so that
 * the tests do not depend on the date.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>Ranked seasons, and the penalty for leaving a ranked battle.</summary>
public sealed class SeasonTests
{
    /// <summary>The game takes the last season that it gets for the current one.</summary>
    [Fact]
    public void PastSeasonsAreSentBeforeTheCurrentOne()
    {
        using var server = new RunningServer(wholeGame: true);
        int player = server.NumberOf("ada");
        int now = server.Ask(world =>
        {
            // Only the season before last gets a row, so the one between must be left out and not
            // sent empty. The values are level 7, 30 points, 9 as the highest level and, in the
            // last column, 12 fights.
            world.Data.Run($"INSERT OR REPLACE INTO season VALUES ({player}, {Season.Number - 2}, 7, 30, 9, 9, 0, 12)");
            return Season.Number;
        });
        // The second login meets whatever the first one left in the table, and must be told the
        // same.
        for (int login = 0; login < 2; login++)
        {
            using Client game = server.Play("ada");
            MSG_QX_RANK_DATA_USER_SEASON_R[] told = [.. game.Heard.OfType<MSG_QX_RANK_DATA_USER_SEASON_R>()];
            Assert.Equal([now - 2, now], told.Select(season => season.nRankId));
            Assert.Equal((7, 30, 9, 12), (told[0].nLevel, told[0].nExp, told[0].nLevelMax, told[0].nFightNum));
            Assert.Equal([now - 2, now], game.Heard.OfType<MSG_QX_RANK_DBDATA_SEASON_R>().Select(season => season.nRankId));
        }
    }

    [Fact]
    public void APlayerWithoutARankedBattleHearsOfANewSeasonToo()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client game = server.Play("ada");
        server.Skip(TimeSpan.FromDays(28));
        // The number is asked for after the skip, so it belongs to the moved clock. The client
        // sends no request here; the news must come by itself.
        Assert.Equal(server.Ask(static _ => Season.Number), game.Await<MSG_QX_RANK_DATA_USER_SEASON_R>().nRankId);
    }

    [Fact]
    public void FriendsSeeANewRankAtOnce()
    {
        using var server = new RunningServer(wholeGame: true);
        int player = server.NumberOf("ada");
        using Client ben = server.Play("ben");
        int friend = ben.User;
        // A friendship takes two rows, one for each direction. Ada's only season is the previous
        // one, so her login has to begin a new season with a new rank while Ben is already
        // playing.
        server.Ask(world => world.Data.Run($"""
            INSERT OR REPLACE INTO season VALUES ({player}, {Season.Number - 1}, 7, 30, 9, 9, 0, 12);
            INSERT INTO friend (player, friend) VALUES ({player}, {friend}), ({friend}, {player});
            """));
        using Client ada = server.Play("ada");
        // The rank for the new season is the server's own calculation, so the test takes it from
        // Ada's message and expects Ben to see the same.
        int rank = ada.Last<MSG_QX_RANK_DATA_USER_SEASON_R>().nLevel;
        Assert.Equal(rank, SeenBy(ben));
        // the player may also lose a rank from the lobby, by not returning to a battle
        Stand(server, player, level: 2, points: 5);
        // Leaving costs up to 20 points. Ada has 5 at level 2, so she falls to level 1.
        server.Do(world => Season.Desert(world.Player(player)));
        Assert.Equal(1, SeenBy(ben));
        // the first ranked battle of all
        server.Do(world => Season.Count(world.Player(friend), won: false));
        Assert.Equal(1, SeenBy(ada));

        // Nobody has the name that is searched for. The reply only shows that the updates sent
        // before it have arrived, so that Last gives the newest one.
        static int SeenBy(Client friend)
        {
            friend.Ask<MSG_QX_FRIEND_SEARCH_R>(new MSG_QX_FRIEND_SEARCH { strNick = "nobody" });
            return friend.Last<MSG_QX_FRIEND_DATA_UPDATE_R>().nRankLevel;
        }
    }

    [Fact]
    public void ASeasonGoesOnWhenTheClockWasWrong()
    {
        using var server = new RunningServer(wholeGame: true);
        int player = server.NumberOf("ada");
        server.Ask(world => world.Data.Run($"INSERT OR REPLACE INTO season VALUES ({player}, {Season.Number}, 7, 30, 9, 9, 0, 12)"));
        // The offsets after each step are 100, 0, -100 and 0 days, so the clock ends where it
        // began. The login after each step lets the server act on the player's season under the
        // wrong date.
        foreach (int days in new[] { 100, -100, -100, 100 })
        {
            server.Skip(TimeSpan.FromDays(days));
            server.Play("ada").Dispose();
        }
        // The pattern "is var" matches whatever comes, so it only gives the result a name, and
        // default is not reached.
        Assert.Equal((7, 30, 9, 12), server.Ask(world => Season.Of(world.Player(player)) is var now ? (now.Level, now.Points, now.Best, now.Fights) : default));
    }

    /// <summary>
    /// This must hold whatever the clock does. A player who rises after the season was ended by a wrong clock gets the difference at the real end.
    /// </summary>
    [Fact]
    public void ASeasonIsPaidOnce()
    {
        using var server = new RunningServer(wholeGame: true);
        int player = server.NumberOf("ada");
        server.Ask(world => world.Data.Run($"INSERT OR REPLACE INTO season VALUES ({player}, {Season.Number}, 7, 30, 7, 7, 0, 12)"));
        // Moves the clock by each number of days in turn, with a login after each move so that the
        // server deals with the season under that date.
        void Turn(params int[] days)
        {
            foreach (int some in days)
            {
                server.Skip(TimeSpan.FromDays(some));
                server.Play("ada").Dispose();
            }
        }
        // Ends the season at level 7 and goes back into it.
        Turn(28, -28);
        // Stands for battles won after the early payment: the highest level is now 9.
        server.Ask(world => world.Data.Run($"UPDATE season SET level = 9, best = 9 WHERE player = {player}"));
        // The season ends two more times. The first may pay only what level 9 gives beyond level
        // 7, and the second nothing.
        Turn(28, -28, 28);

        using Client game = server.Play("ada");
        // The reward for level 9, from the table that the server sends, must equal the sum of all
        // season letters by item. Two full payments would make the sum too large, and a missing
        // difference too small. Both sides are sorted because the order of items does not matter.
        Assert.Equal(
            game.Heard.OfType<MSG_QX_RANK_DBDATA_LEVEL_R>().Single().ltRank.Single(level => level.nLevel == 9).ltRankReward
                .Select(reward => (reward.nItemId, reward.nItemNum)).Order(),
            game.Heard.OfType<MSG_QX_EMAIL_UPDATE_R>().Where(letter => letter.strTitle!.StartsWith("Season", StringComparison.Ordinal))
                .SelectMany(letter => letter.ltData).GroupBy(reward => reward.nItemId).Select(same => (same.Key, same.Sum(one => one.nItemNum))).Order());
    }

    /// <summary>A ranking by ratios begins with the fifth battle.</summary>
    [Theory]
    [InlineData(3, 2, 0, 6666)]
    [InlineData(5, 4, 1, 8000)]
    public void APlayerWithoutAPlaceReadsHisOwnResult(int fights, int wins, int place, int score)
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        int player = ada.User;
        // The record stored under -3 is the one that the request with nRankId 3 reads.
        server.Ask(world => world.Data.Run($"INSERT INTO record VALUES ({player}, -3, {fights}, {wins}, 0, 0, 0)"));
        var answer = ada.Ask<MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R>(new MSG_QX_FIGHT_GET_PAIHANG_FIGHT
        {
            ePH = MSG_QX_FIGHT_GET_PAIHANG_FIGHT._PH.RANK_FIGHT_WIN, nRankId = 3,
        });
        // The score is wins per ten thousand fights, rounded down: 2 * 10000 / 3 = 6666, and 4 *
        // 10000 / 5 = 8000. Ada alone has a record, so the list holds one player when she has a
        // place and none when she has not.
        Assert.Equal((place, score, place), (answer.nIndexSeft, answer.nDataSeft, answer.ltUser.Count));
    }

    /// <summary>The mail is written in one language, and may be read in another.</summary>
    [Fact]
    public void TheLetterOfASeasonNamesTheRankToItsReader()
    {
        using var server = new RunningServer(wholeGame: true);
        int player = server.NumberOf("ada");
        server.Ask(world => world.Data.Run($"INSERT OR REPLACE INTO season VALUES ({player}, {Season.Number - 1}, 7, 30, 9, 9, 0, 12)"));
        foreach (Language language in (Language[])[Language.enUS, Language.zhCN])
        {
            string rank = server.Ask(world =>
            {
                // The language must be set before the name is read, as the rank table gives the
                // name in the language that was set last. Level 9 is the highest in the row above,
                // not the present level 7.
                world.SpeakTo(new Player(world, null, player) { Language = language });
                return RankMgr.Instance.GetRankData(9)!.name;
            });
            using Client game = server.Play("ada", language);
            Assert.Contains(game.Heard.OfType<MSG_QX_EMAIL_UPDATE_R>(), letter => letter.strDes!.Contains(rank, StringComparison.Ordinal));
        }
    }

    /// <summary>
    /// Replaces the player's row for the current season. The level also fills the two columns after
    /// the points, so the highest level equals the present one.
    /// </summary>
    static void Stand(RunningServer server, int player, int level, int points) => server.Ask(world => world.Data.Run(
        $"INSERT OR REPLACE INTO season VALUES ({player}, {Season.Number}, {level}, {points}, {level}, {level}, 0, 3)"));

    [Fact]
    public void APlayerWhoLeavesARankedBattlePaysAndWaits()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.PlayGrown();
        Stand(server, ada.User, level: 2, points: 5);
        ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE());
        Assert.Equal(MSG_QX_RANK_TEAM_PIPEI_R._ERR.SUCCEED, ada.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI()).e);
        // The battle must have begun before the player leaves, or there would be nothing to pay
        // for.
        ada.Await<MSG_QX_RANK_ROOM_DATA_FIGHT_R>();
        ada.Ask<MSG_QX_RANK_TEAM_LEAVE_R>(new MSG_QX_RANK_TEAM_LEAVE());
        // The full 20 points are taken although level 2 held only 5, because the loss goes on into
        // the rank below.
        Assert.Equal(20, Assert.Single(ada.Heard.OfType<MSG_QX_RANK_TAOPAO_R>()).nData);
        ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE());
        MSG_QX_RANK_TEAM_PIPEI_R refused = ada.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI());
        Assert.Equal(MSG_QX_RANK_TEAM_PIPEI_R._ERR.TAOPAO, refused.e);
        Assert.True(refused.nTaoPao > World.Now);

        // The wait must be stored with the account: after a restart the same end is expected, to
        // the second.
        server.Restart();
        using Client later = server.Play("ada");
        later.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE());
        Assert.Equal(refused.nTaoPao, later.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI()).nTaoPao);
        // the clock was ahead when the player left, and is corrected now
        server.Skip(TimeSpan.FromDays(-30));
        // The stored end now lies more than 30 days ahead. Taken literally it would shut the
        // player out for a month, so such a wait must not count.
        Assert.Equal(MSG_QX_RANK_TEAM_PIPEI_R._ERR.SUCCEED, later.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI()).e);
    }

    [Fact]
    public void APlayerWhoReachesARankWithoutTheLinkFindsTheRewardInTheMail()
    {
        using var server = new RunningServer(wholeGame: true);
        int player = server.NumberOf("ada");
        // The player is built by hand because she is not connected. Her first win brings her to
        // the first rank, and the reward has to be kept for the login below.
        server.Do(world => Season.Count(new Player(world, null, player), won: true));
        using Client ada = server.Play("ada");
        _ITEM reward = ada.Last<MSG_QX_RANK_DBDATA_LEVEL_R>().ltRank[0].itemFirstLevelReward;
        Assert.Contains(ada.Heard.OfType<MSG_QX_EMAIL_UPDATE_R>(), letter =>
            letter.ltData is [var item] && (item.nItemId, item.nItemNum) == (reward.nItemId, reward.nItemNum));
    }

    [Fact]
    public void TheWaitAfterARankedBattleEndsInTheMinuteThatThePlayerReads()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.PlayGrown();
        int player = ada.User;
        server.Do(world => Season.Desert(world.Player(player)));
        ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE());
        int until = ada.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI()).nTaoPao;
        // Integer division cuts the end down to its full minute: 1000050 / 60 * 60 = 1000020,
        // which is 30 seconds early. The wait must be over by then.
        server.Skip(TimeSpan.FromSeconds(until / 60 * 60 - World.Now));
        Assert.Equal(MSG_QX_RANK_TEAM_PIPEI_R._ERR.SUCCEED, ada.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI()).e);
    }

    [Fact]
    public void AnAccountThatIsDeletedInARankedBattleDoesNotComeBackToItsFriends()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = server.Play("ben"), ada = server.PlayGrown();
        (int player, int friend) = (ada.User, ben.User);
        server.Ask(world => world.Data.Run($"INSERT INTO friend (player, friend) VALUES ({player}, {friend}), ({friend}, {player})"));
        Stand(server, player, level: 2, points: 5);
        ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE());
        ada.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI());
        ada.Await<MSG_QX_RANK_ROOM_DATA_FIGHT_R>();
        ada.Ask<MSG_QX_GAME_LOGOFF_ROLE_R>(new MSG_QX_GAME_LOGOFF_ROLE());
        ben.Ask<MSG_QX_FRIEND_SEARCH_R>(new MSG_QX_FRIEND_SEARCH { strNick = "nobody" });
        // Leaving the battle changes the rank, which friends are told. If that update came after
        // the deletion, the account would appear in Ben's list again, so the deletion must be the
        // last news.
        Assert.IsType<MSG_QX_FRIEND_DATA_DELETE_R>(ben.Heard.Last(news => news is MSG_QX_FRIEND_DATA_DELETE_R or MSG_QX_FRIEND_DATA_UPDATE_R));
    }

    [Fact]
    public void APlayerWhoClosedHisGameInARankedBattleHearsOnceWhatItCost()
    {
        using var server = new RunningServer(wholeGame: true);
        int player;
        using (Client ada = server.PlayGrown())
            player = ada.User;
        Stand(server, player, level: 1, points: 5);
        // The client is closed by now, so the loss has to wait for the next login.
        server.Do(world => Season.Desert(new Player(world, null, player)));
        // Only 5 points are lost, not 20, since there is no rank below level 1 to take the rest
        // from.
        using (Client ada = server.Play("ada"))
            Assert.Equal(5, Assert.Single(ada.Heard.OfType<MSG_QX_RANK_TAOPAO_R>()).nData);
        using (Client ada = server.Play("ada"))
            Assert.Empty(ada.Heard.OfType<MSG_QX_RANK_TAOPAO_R>());
    }
}
