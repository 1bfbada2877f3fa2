/*
 * Checks what the server pays and records when a room reports a battle. Each test starts a Host on
 * a temporary folder, creates a player, and passes a score made by hand to Battles.Listen, so no
 * battle is flown. It then compares the player's gold, items or season points, or counts rows in
 * the database. Questions to the world go through On, which runs them on the world's own line and
 * waits for the answer. Score gives a plain won battle, which the tests vary with copies.
 */
using System.Text;

namespace Saltwing.Rooms.Tests;

/// <summary>The earnings of a battle are paid once, whatever happens to the server.</summary>
public sealed class PayTests : IDisposable
{
    /// <summary>Factor for the first battles of a day.</summary>
    const int Rested = 2;

    /// <summary>
    /// xUnit makes a new instance for each test case, so no case sees the data of another. Hosts
    /// started within one test share the folder, which is what the restart test needs.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("saltwing-pay-").FullName;

    /// <summary>
    /// The tests dispose their hosts before they return, so the server has been shut down when its
    /// folder is deleted.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    Host Start(bool inHaste = false) => new(new Options { Folder = folder, HttpPort = 0, LoginPort = 0, GamePort = 0, InHaste = inHaste });

    /// <summary>
    /// Blocks the test until the world's line has run the question. If no answer is set within 30
    /// seconds, Result throws an AggregateException with a TimeoutException inside. The
    /// continuation option keeps waiting code from running on the thread that sets the answer.
    /// </summary>
    static T On<T>(Host host, Func<Saltwing.Server.World, T> ask)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        host.World.Line.Add(() => answer.TrySetResult(ask(host.World)));
        return answer.Task.WaitAsync(TimeSpan.FromSeconds(30)).Result;
    }

    /// <summary>
    /// The number is looked up by the bytes of the name, so a test with two players gives them
    /// different names.
    /// </summary>
    static int NewPlayer(Host host, string name = "Petrel") => On(host, world =>
    {
        Player player = world.Player(world.Newcomers.NumberOf(Encoding.UTF8.GetBytes(name)));
        NewRole.Create(player, name);
        return player.Id;
    });

    static long Gold(Host host, int player) => On(host, world => world.Player(player).Holds(Rows.Gold));

    static void Tell(Host host, int player, bool over) => Battles.Listen(host.World, On(host, world => Score(player, over)));

    /// <summary>The score of a battle of two minutes, as the room reports it.</summary>
    static BattleScore Score(int player, bool over)
    {
        // The player is in camp 0, which wins this battle by 3 to 1. Tests that need a defeat or a
        // ranked battle replace Winner or the plan's Kind.
        var who = new Fighter { User = player, Name = "Petrel", Camp = 0, Plane = "1012", Numbers = new() };
        var plan = new MatchPlan { Room = 5, Mode = 10001, Map = 101, Kind = PVP_TYPE.PVP, Fighters = [who] };
        return new BattleScore(plan, 120, over, 0, 3, 1, [new(who, 3, 1, 0, 0, 5) { Seconds = 120 }]);
    }

    [Fact]
    public void AWonBattleIsPaidByTheTable()
    {
        using Host host = Start();
        int player = NewPlayer(host);
        long before = Gold(host, player);
        // A report of a battle that still goes on pays nothing. The final one pays 2 * 250 = 500
        // gold, and no row of the battle may remain in the match table.
        Tell(host, player, over: false);
        Assert.Equal(before, Gold(host, player));
        Tell(host, player, over: true);
        Assert.Equal(before + Rested * 250, Gold(host, player));
        Assert.Equal(0, On(host, world => world.Data.One<long>($"SELECT count(*) FROM match")));
    }

    /// <summary>The table gives 170 gold for a whole battle that was lost, and nothing for less than a minute.</summary>
    [Theory]
    [InlineData(59, 0.12, 0)]
    [InlineData(120, 0.25, 42)]
    [InlineData(430, 1, 170)]
    public void APlayerWhoLeavesHasHisShareAtOnceAndNothingLater(double seconds, double share, int gold)
    {
        using Host host = Start();
        int player = NewPlayer(host);
        long before = Gold(host, player);
        Tell(host, player, over: false);
        // The battle is still going on, but Left names the player who has gone, and he is paid at
        // once as for a defeat. For a share of 0.25 the table's 170 gold give 42.5, cut to 42
        // before the doubling, so he gets 84 and not 85.
        Battles.Listen(host.World, On(host, world =>
        {
            BattleScore score = Score(player, over: false);
            return score with { Left = score.Fighters[0] with { Seconds = seconds, Share = share } };
        }));
        Assert.Equal(before + Rested * gold, Gold(host, player));
        Assert.Equal(0, On(host, world => world.Data.One<long>($"SELECT count(*) FROM match")));
    }

    /// <summary>Only the better grades give the second kind of items.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(515, 1)]
    public void DamageToStrongholdsCountsForTheGrade(int damage, int things)
    {
        const int OfGradeA = 5;
        using Host host = Start();
        int player = NewPlayer(host);
        long before = On(host, world => world.Player(player).Holds(OfGradeA));
        Battles.Listen(host.World, On(host, world =>
        {
            BattleScore score = Score(player, over: true);
            // Kills, deaths and assists are zero, so the damage alone decides the points and with
            // them the grade.
            return score with { Fighters = [new(score.Fighters[0].Who, 0, 0, 0, damage, Seat.PointsOf(0, 0, 0, damage)) { Seconds = 120 }] };
        }));
        Assert.Equal(before + things, On(host, world => world.Player(player).Holds(OfGradeA)));
    }

    /// <summary>When battles are shortened, the time that a player took part is not checked.</summary>
    [Fact]
    public void AMissingPlayerDoesNotKeepTheOthersFromTheirPay()
    {
        using Host host = Start(inHaste: true);
        int missing = NewPlayer(host, "Skua"), player = NewPlayer(host);
        long before = Gold(host, player);
        bool isOver = false;
        Battles.Listen(host.World, On(host, world =>
        {
            BattleScore score = Score(player, over: true);
            FighterScore nothing = Score(missing, over: true).Fighters[0] with { Seconds = 0, Share = 0 };
            // The player with nothing stands first in the list, so the other one is paid only if
            // the server goes on after him.
            return score with { Plan = score.Plan with { Over = _ => isOver = true }, Fighters = [nothing, .. score.Fighters] };
        }));
        // The gold is read before isOver, because these questions wait for the world's line, where
        // the report may still be in work.
        Assert.Equal((before, before + Rested * 250), (Gold(host, missing), Gold(host, player)));
        Assert.True(isOver);
    }

    /// <summary>
    /// A penalty needs three things together: a long enough absence (90 is enough, 30 is not), a
    /// game that was closed, and a player who had been let in. Each of the other cases lacks at
    /// least one of them.
    /// </summary>
    [Theory]
    [InlineData(0, true, 0)]
    [InlineData(30, true, 0)]
    [InlineData(90, false, 0)]
    [InlineData(90, true, 1)]
    [InlineData(90, true, 0, true)]
    public void APlayerWhoClosesHisGameBeforeTheEndOfARankedBattleHasDeserted(double away, bool closed, int penalties, bool neverLetIn = false)
    {
        using Host host = Start();
        int player = NewPlayer(host);
        Battles.Listen(host.World, On(host, world =>
        {
            BattleScore score = Score(player, over: true);
            // The copy made by the with expression below is shallow, so the new plan shares HungUp
            // and ShutOut with this one and keeps these entries.
            if (closed)
                score.Plan.HungUp.Add(player);
            if (neverLetIn)
                score.Plan.ShutOut[player] = true;
            return score with { Plan = score.Plan with { Kind = PVP_TYPE.RANK }, Fighters = [score.Fighters[0] with { Away = away }] };
        }));
        Assert.Equal(penalties, On(host, world => world.Data.One<long>($"SELECT count(*) FROM penalty WHERE player = {player}")));
    }

    /// <summary>Otherwise players could disconnect to avoid a defeat. A victory only counts for players who were there.</summary>
    [Theory]
    [InlineData(0, 1, false, 13)]
    [InlineData(90, 1, false, 13)]
    [InlineData(90, 1, true, 25)]
    [InlineData(90, 0, false, 25)]
    public void APlayerWhoseLineStaysLostHasLostARankedBattleWithHisSide(double away, int winner, bool neverLetIn, int points)
    {
        using Host host = Start();
        int player = NewPlayer(host);
        Battles.Listen(host.World, On(host, world =>
        {
            // This earlier victory gives the player 25 points, so a defeat can be seen: it takes
            // 12 and leaves 13. Where 25 is expected, the battle has not counted, either because
            // the player was never let in or because his side won while he was away.
            Season.Count(world.Player(player), won: true);
            BattleScore score = Score(player, over: true);
            if (neverLetIn)
                score.Plan.ShutOut[player] = true;
            return score with { Plan = score.Plan with { Kind = PVP_TYPE.RANK }, Winner = winner, Fighters = [score.Fighters[0] with { Away = away }] };
        }));
        Assert.Equal(points, On(host, world => Season.Of(world.Player(player)).Points));
    }

    /// <summary>The player was called into the battle but never got a connection to it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABattleThatNeverLetThePlayerInIsInNoRanking(bool leaves)
    {
        using Host host = Start();
        int player = NewPlayer(host);
        Battles.Listen(host.World, On(host, world =>
        {
            // Both ways to the ranking are tried: the player leaves a battle that goes on, or he
            // is still listed when it ends.
            BattleScore score = Score(player, over: !leaves);
            score.Plan.ShutOut[player] = true;
            FighterScore nothing = new(score.Fighters[0].Who, 0, 0, 0, 0, 0) { Share = 0, Away = 90 };
            return score with { Fighters = [nothing], Left = leaves ? nothing : null };
        }));
        Assert.Equal(0, On(host, world => world.Data.One<long>($"SELECT count(*) FROM record")));
    }

    /// <summary>A player who flies without the connection to the game server hears of the new season later.</summary>
    [Fact]
    public void ARankedBattleCountsForTheSameSeasonInTheRankings()
    {
        using Host host = Start();
        int player = NewPlayer(host);
        Battles.Listen(host.World, On(host, world =>
        {
            // The player's row still belongs to the season before the current one and has 12
            // fights. A result of 13 shows that the battle was added to that row and not to a new
            // season.
            world.Data.Run($"INSERT INTO season VALUES ({player}, {Season.Number - 1}, 7, 30, 7, 7, 0, 12)");
            BattleScore score = Score(player, over: true);
            return score with { Plan = score.Plan with { Kind = PVP_TYPE.RANK } };
        }));
        // A ranking's board is the negative season number, so the join finds a row only if both
        // tables used the same season. If the current season were 8, the player's row would be of
        // season 7 and the record on board -7.
        Assert.Equal(13, On(host, world => world.Data.One<long>($"SELECT season.fights FROM season JOIN record USING (player) WHERE board = -season")));
    }

    /// <summary>The pay is that of a player who left at that time, and is given once.</summary>
    [Fact]
    public void AServerThatCrashedPaysAfterItsRestart()
    {
        int player;
        long before;
        using (Host host = Start())
        {
            player = NewPlayer(host);
            before = Gold(host, player);
            Battles.Listen(host.World, On(host, world =>
            {
                // The last report before the stop has a share of 0.25 and is not final, so the
                // next start owes 2 * 42 = 84 gold.
                BattleScore score = Score(player, over: false);
                return score with { Fighters = [score.Fighters[0] with { Share = 0.25 }] };
            }));
            // The value is not used. Waiting for an answer from the world's line lets the report
            // be handled before the host is disposed.
            Gold(host, player);
        }
        using (Host host = Start())
            Assert.Equal(before + Rested * 42, Gold(host, player));
        // A third start on the same folder must find nothing left to pay.
        using (Host host = Start())
            Assert.Equal(before + Rested * 42, Gold(host, player));
    }
}
