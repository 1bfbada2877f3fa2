using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>The server pays for battles that were really flown, once each, and sells at its own prices.</summary>
public sealed class BattleTests
{
    static long number = 1000;

    /// <summary>Reports the beginning of a mission, and returns when the server has handled it. The game has answered a ping before, as after some seconds in
    /// the lobby.</summary>
    static void Begin(Client game, int stage)
    {
        game.Send(new MSG_QX_GAME_PING());
        long own = Interlocked.Increment(ref number);
        game.Send(new MSG_QX_GAME_LOG_EVENT_R { nEId = 12, strEData = stage.ToString() }, own);
        Assert.True(game.Settles(own, 60_000));
    }

    static void Later(RunningServer server, int seconds) => server.Skip(TimeSpan.FromSeconds(seconds));

    /// <summary>Returns when the server has noticed that no player is connected any more.</summary>
    static void AwaitNobody(RunningServer server) => SpinWait.SpinUntil(() => server.Ask(world => world.Online.Count) == 0);

    static long Gold(RunningServer server, string who)
    {
        using Client game = server.Play(who);
        return game.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold;
    }

    [Fact]
    public void OnlyFlownBattlesPayAndEachOnce()
    {
        using var server = new RunningServer(inHaste: false);
        var report = new MSG_QX_GAME_USER_STAGE { nStage = 10001 };
        using (Client game = server.Play("rae"))
        {
            Assert.Equal(1, game.Ask<MSG_QX_GAME_USER_STAGE_R>(report).e);
            Later(server, 10);
            Assert.Equal(1, game.Win(10001).e);
            Begin(game, 10001);
            Later(server, 60);
            Assert.Equal(1, game.Ask<MSG_QX_GAME_USER_STAGE_R>(report).e);
            Begin(game, 10002);
            Later(server, 95);
            Assert.Equal(1, game.Ask<MSG_QX_GAME_USER_STAGE_R>(report).e);
            Begin(game, 10001);
            Later(server, 95);
            Assert.Equal(0, game.Ask<MSG_QX_GAME_USER_STAGE_R>(report).e);
            // 20 waves in 30 seconds are impossible
            Begin(game, 50001);
            Later(server, 30);
            game.Send(new MSG_QX_TV_CHECKIN_GK_INFO { nGKId = 50001, nData = 20, nTimes = 30, nAddGold = 1_000_000 });
        }
        Assert.Equal(3000 + 500 + 400, Gold(server, "rae"));
    }

    /// <summary>After an outage the server gets the reports of several battles at once. On a bad line they may come long after the login, or only after
    /// another login. As many count as can have been flown in that time.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 20)]
    public void BattlesFlownWithoutALinkArePaidWhenItIsBack(int brokenLogins, int secondsOnTheWay)
    {
        using var server = new RunningServer(inHaste: false);
        long gold;
        using (Client game = server.Play("sol"))
        {
            gold = game.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold;
            Begin(game, 10001);
        }
        AwaitNobody(server);
        Later(server, 190);
        for (int i = 0; i < brokenLogins; i++)
        {
            server.Play("sol").Dispose();
            AwaitNobody(server);
        }
        using (Client back = server.Play("sol"))
        {
            Later(server, secondsOnTheWay);
            Assert.Equal([0, 0, 1], new[] { 10001, 10002, 10003 }.Select(stage => back.Win(stage).e));
        }
        Assert.Equal(gold + 900 + 900, Gold(server, "sol"));
    }

    /// <summary>The server notices late that a line is dead. The player has begun a mission by then.</summary>
    [Fact]
    public void AnAbsenceBeginsWhenTheLineFallsSilent()
    {
        using var server = new RunningServer(inHaste: false);
        using (Client game = server.Play("moe"))
        {
            Later(server, 100);
            Begin(game, 10002);
            server.Do(world => world.Online[game.User].Link!.Heard -= 19);
        }
        AwaitNobody(server);
        Later(server, 80);
        using Client back = server.Play("moe");
        Assert.Equal(0, back.Win(10001).e);
    }

    /// <summary>The game repeats its requests until there is space again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMissionThatBeganWhileTheDiskWasFullCounts(bool isWonMeanwhile)
    {
        const long First = 77, Last = 78;
        using var server = new RunningServer(inHaste: false);
        using Client game = server.Play("pat");
        var victory = new MSG_QX_GAME_USER_STAGE { nStage = 10001 };
        Begin(game, 10001);
        Later(server, 95);
        Assert.Equal(0, game.Ask<MSG_QX_GAME_USER_STAGE_R>(victory).e);
        server.Ask(static world => world.Data.One<long>($"PRAGMA query_only = 1"));
        var begin = new MSG_QX_GAME_LOG_EVENT_R { nEId = 12, strEData = "10001" };
        game.Send(begin, First);
        game.Await<MSG_QX_GAME_PING_R>(ping => ping.e == MSG_QX_GAME_PING_R.DB_ERR);
        game.Send(new MSG_QX_GAME_PING());
        Later(server, 95);
        if (isWonMeanwhile)
            game.Send(victory, Last);
        server.Ask(static world => world.Data.One<long>($"PRAGMA query_only = 0"));
        game.Send(begin, First);
        game.Send(victory, Last);
        game.Await<MSG_QX_GAME_USER_STAGE_R>();
        Assert.Equal(2, game.Last<MSG_QX_GAME_DATA_STAGE_R>().nNum);
    }

    /// <summary>The game reports the return to the lobby before it repeats the victory, and a mission that is not won by then is lost.</summary>
    [Fact]
    public void AVictoryCountsWhenTheDiskHasSpaceBeforeItIsRepeated()
    {
        const long Won = 81, Left = 82;
        using var server = new RunningServer();
        using Client game = server.Play("uli");
        Begin(game, 10001);
        server.Ask(static world => world.Data.One<long>($"PRAGMA query_only = 1"));
        var victory = new MSG_QX_GAME_USER_STAGE { nStage = 10001 };
        game.Send(victory, Won);
        Assert.True(SpinWait.SpinUntil(() => server.Ask(static world => world.DiskFailed is not null), 60_000));
        server.Ask(static world => world.Data.One<long>($"PRAGMA query_only = 0"));
        game.Send(new MSG_QX_EQUP_PVE_SET_NUM(), Left);
        game.Send(victory, Won);
        game.Send(new MSG_QX_EQUP_PVE_SET_NUM(), Left);
        Assert.Equal(0, game.Await<MSG_QX_GAME_USER_STAGE_R>().e);
        Assert.True(game.Settles(Left, 60_000));
    }

    /// <summary>The connection breaks at the start of the next mission, before the game has heard that its return to the lobby has arrived.</summary>
    [Fact]
    public void ARepeatedReturnToTheLobbyDoesNotEndTheNextMission()
    {
        const long Left = 83, Begun = 84;
        using var server = new RunningServer();
        var begin = new MSG_QX_GAME_LOG_EVENT_R { nEId = 12, strEData = "10002" };
        using (Client game = server.Play("ivo"))
        {
            game.Win(10001);
            game.Send(new MSG_QX_EQUP_PVE_SET_NUM(), Left);
            game.Send(begin, Begun);
            Assert.True(game.Settles(Begun, 60_000));
        }
        using Client back = server.Play("ivo");
        back.Send(new MSG_QX_EQUP_PVE_SET_NUM(), Left);
        back.Send(begin, Begun);
        Assert.Equal(0, back.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 10002 }).e);
    }

    /// <summary>The game reports the beginning and the end, but the server learns of the beginning when the disk has space again.</summary>
    [Fact]
    public void AMissionThatWasLostWhileTheDiskWasFullIsPaid()
    {
        const long Begun = 85, Left = 86;
        using var server = new RunningServer();
        using Client game = server.Play("zoe");
        var begin = new MSG_QX_GAME_LOG_EVENT_R { nEId = 12, strEData = "10001" };
        server.Ask(static world => world.Data.One<long>($"PRAGMA query_only = 1"));
        game.Send(begin, Begun);
        game.Send(new MSG_QX_EQUP_PVE_SET_NUM(), Left);
        Assert.False(game.Settles(Left, 500));
        server.Ask(static world => world.Data.One<long>($"PRAGMA query_only = 0"));
        game.Send(begin, Begun);
        game.Send(new MSG_QX_EQUP_PVE_SET_NUM(), Left);
        Assert.NotEmpty(game.Await<MSG_QX_GAME_REWARD_LIST_R>().ltData);
    }

    [Fact]
    public void AMissionThatIsLeftAtOncePaysNothing()
    {
        using var server = new RunningServer(inHaste: false);
        server.Play("lou").Dispose();
        AwaitNobody(server);
        Later(server, 200);
        using (Client game = server.Play("lou"))
        {
            Begin(game, 10001);
            Later(server, 3);
            game.Send(new MSG_QX_EQUP_PVE_SET_NUM());
        }
        Assert.Equal(3000, Gold(server, "lou"));
    }

    [Fact]
    public void ANewcomerWhoseClockIsSetRightCanWin()
    {
        const int ADay = 86_400;
        using var server = new RunningServer(inHaste: false);
        Later(server, ADay);
        using Client game = server.Play("wim");
        Later(server, -ADay);
        Begin(game, 10001);
        Later(server, 95);
        Assert.Equal(0, game.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 10001 }).e);
    }

    [Fact]
    public void SurvivalPaysByTheTableAndMoreForARecord()
    {
        using var server = new RunningServer();
        using Client game = server.Play("dora");
        long gold = game.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold;
        foreach ((int waves, int pay) in new[] { (1, 100), (2, 500), (2, 250) })
        {
            Begin(game, 50001);
            game.Send(new MSG_QX_TV_CHECKIN_GK_INFO { nGKId = 50001, nData = waves, nTimes = 90, nAddGold = 1_000_000 });
            Assert.Equal(gold += pay, game.Await<MSG_QX_GAME_DATA_USER_GOLD_R>().llGold);
        }
        MSG_QX_TV_GET_GK_RANK_R ranking = game.Ask<MSG_QX_TV_GET_GK_RANK_R>(new MSG_QX_TV_GET_GK_RANK { nGKId = 50001 });
        Assert.Equal((2, 90), Assert.Single(ranking.ltGK) is var best ? (best.nData, best.nTimes) : default);
    }

    [Fact]
    public void TheServerSetsThePriceOfARevival()
    {
        using var server = new RunningServer();
        using Client game = server.Play("tess");
        long gold = game.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold;
        var revive = new MSG_QX_TV_GK_DEL_GOLD { nGKId = 10001, eGoldUse = MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.RELIVE, nGold = 0 };
        Assert.Equal(1, (int)game.Ask<MSG_QX_TV_GK_DEL_GOLD_R>(revive).e);
        Begin(game, 10001);
        // the first revival is free, the second is not, whatever the game says, and there is no third
        Assert.Equal([0, 0, 1], Enumerable.Range(0, 3).Select(_ => (int)game.Ask<MSG_QX_TV_GK_DEL_GOLD_R>(revive).e));
        Assert.Equal(gold - 100, Gold(server, "tess"));
    }

    [Fact]
    public void EachSurvivalRunBeginsWithAFreeRevival()
    {
        using var server = new RunningServer();
        using Client game = server.Play("ivo");
        var revive = new MSG_QX_TV_GK_DEL_GOLD { nGKId = 50001, eGoldUse = MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.RELIVE, nGold = 0 };
        // the player returns without a single wave, or closes the game and begins another run
        foreach (BasicMsgStruct next in (BasicMsgStruct[])[new MSG_QX_EQUP_PVE_SET_NUM(), new MSG_QX_GAME_LOG_EVENT_R { nEId = 4 }, new MSG_QX_GAME_PING()])
        {
            Assert.Equal(0, (int)game.Ask<MSG_QX_TV_GK_DEL_GOLD_R>(revive).e);
            game.Send(next);
        }
        Assert.Equal(3000, Gold(server, "ivo"));
    }

    [Fact]
    public void ASurvivalRunIsPaidWholeWhenTheLinkWasLostOnTheWay()
    {
        using var server = new RunningServer(inHaste: false);
        server.Play("ann").Dispose();
        Later(server, 100);
        using (Client back = server.Play("ann"))
        {
            Later(server, 10);
            back.Send(new MSG_QX_TV_CHECKIN_GK_INFO { nGKId = 50001, nData = 2, nTimes = 90 });
            Assert.Equal(3250, back.Await<MSG_QX_GAME_DATA_USER_GOLD_R>().llGold);
        }
    }

    /// <summary>
    /// A modified game claims after a day that it has flown all the time. Only one run counts, and as much as is possible without a connection. That
    /// includes a second run to the last wave, because an honest player can have flown it.
    /// </summary>
    [Theory]
    [InlineData(2, 2, 14)]
    [InlineData(20, 2, 2)]
    public void AnAbsenceIsNotFullOfSurvivalRuns(int waves, int fewest, int most)
    {
        using var server = new RunningServer(inHaste: false);
        server.Play("kai").Dispose();
        AwaitNobody(server);
        Later(server, 86_400);
        using (Client back = server.Play("kai"))
        {
            for (int i = 0; i < 50; i++)
                back.Send(new MSG_QX_TV_CHECKIN_GK_INFO { nGKId = 50001, nData = waves, nTimes = 90 });
        }
        using Client again = server.Play("kai");
        Assert.InRange(again.Last<MSG_QX_TV_DATA_GK_INFO_R>().nNum, fewest, most);
    }

    [Fact]
    public void LostMissionsPayLess()
    {
        using var server = new RunningServer();
        using Client game = server.Play("uma");
        long gold = game.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold;
        var home = new MSG_QX_EQUP_PVE_SET_NUM { ltData = [new() { nItemId = 2001, nNum = 3 }] };
        // a lesson cannot be lost
        Begin(game, 10000);
        game.Send(home);
        Begin(game, 10001);
        game.Send(home);
        game.Send(home);
        Assert.Equal(gold + 120, game.Await<MSG_QX_GAME_DATA_USER_GOLD_R>().llGold);
        Assert.Equal(10001, game.Await<MSG_QX_GAME_REWARD_LIST_R>().nStage);
        Assert.Equal(gold + 120, Gold(server, "uma"));
    }

    [Fact]
    public void RewardsThatThePlayerCannotUseBecomeMoney()
    {
        using var server = new RunningServer();
        using Client game = server.Play("vic");
        int id = game.User;
        (int, int)[] Given(List<(int, int)> rewards, List<(int, int)>? firsts = null)
        {
            game.Heard.Clear();
            server.Host.World.Line.Add(() => server.Host.World.Player(id).Reward(rewards, firsts));
            return [.. game.Await<MSG_QX_GAME_REWARD_LIST_R>().ltData.Select(item => (item.nItemId, item.nItemNum))];
        }

        Assert.Equal([(1013, 1), (2003, 1), (5, 990)], Given([(1013, 1), (2003, 100), (5, 990)]));
        Assert.Equal([(2, 27_500), (2, 250)], Given([(1013, 1), (2003, 1)]));
        Assert.Equal([(2, 55_000)], Given([], [(1013, 1)]));
        Assert.Equal([(5, 9), (2, 44)], Given([(5, 20)]));
        // the player is told what was sold
        Assert.Equal([(5, 11)], game.Last<MSG_QX_GAME_REWARD_LIST_R>().ltSold.Select(item => (item.nItemId, item.nItemNum)));
        // the ledger has every gain
        Assert.Equal(27_500 + 250 + 55_000 + 44, server.Ask(world => world.Data.One<long>($"SELECT SUM(change) FROM ledger WHERE player = {id} AND item = 2")));
    }
}
