using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server.Tests;

/// <summary>The server can be killed at any moment. A game that repeats its unanswered requests must end up with everything, once.</summary>
public sealed class KillTests
{
    static readonly int Rounds = Environment.GetEnvironmentVariable("SALTWING_LONG") == "1" ? 100 : 2;

    static readonly BasicMsgStruct[] Wishes =
    [
        Begin(10001), new MSG_QX_GAME_USER_STAGE { nStage = 10001 }, new MSG_QX_GAME_LIBAOMA_GET { strSeries = "WELCOME" },
        Begin(10002), new MSG_QX_GAME_USER_STAGE { nStage = 10002 }, new MSG_QX_PLANE_CFG_UNLOCK { nPos = 1 },
        Begin(50001), new MSG_QX_TV_CHECKIN_GK_INFO { nGKId = 50001, nData = 2, nTimes = 90 }, new MSG_QX_GAME_QIANDAO(),
        new MSG_QX_SHOP_BUY { nShopId = 5, nNum = 1 }, new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "" },
    ];

    static MSG_QX_GAME_LOG_EVENT_R Begin(int stage) => new() { nEId = 12, strEData = stage.ToString() };

    [Fact]
    public void KillsInTheMiddleLoseNothingAndDoubleNothing()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-kill-").FullName;
        GameContent.Save(folder);
        var random = new Random(3);
        var server = new ServerProgram(folder);
        int answered = 0;
        for (int round = 0; round < Rounds; round++)
        {
            string secret = RunningServer.Secret("pilot " + round);
            ((MSG_QX_GAME_USER_MODIFY_NICK)Wishes[^1]).strNick = "Pilot " + round;
            List<int> open = Enumerable.Range(2, Wishes.Length).ToList();
            long gold;
            using (Client game = Client.Play(server.LoginPort, secret))
            {
                gold = game.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold;
                open.ForEach(number => game.Send(Wishes[number - 2], number));
                // The server is killed before it reads the first request, after it has sent the last answer, or at any time between.
                Thread.Sleep(TimeSpan.FromMilliseconds(random.NextDouble() * 12));
                server.Kill();
                while (game.Next() is not null)
                    open.Remove((int)game.Number);
            }
            answered += Wishes.Length - open.Count;

            server = new ServerProgram(folder);
            using (Client again = Client.Play(server.LoginPort, secret))
                foreach (int number in open)
                {
                    again.Send(Wishes[number - 2], number);
                    Assert.True(again.Settles(number, 20_000));
                }
            using Client later = Client.Play(server.LoginPort, secret);
            MSG_QX_GAME_DATA_USERINFO_R profile = later.Last<MSG_QX_GAME_DATA_USERINFO_R>();
            // two missions won for the first time (an account's first battle pays twice), a gift, two waves, a sign-in and a purchase
            Assert.Equal((gold + 500 + 2 * 200 + 700 + 200 + 50 + 250 + 200 - 40, 200 + 20 - 50 - 100, "Pilot " + round),
                (profile.llGold, profile.llDia, profile.strNick));
            Assert.Equal([1, 1], later.Heard.OfType<MSG_QX_GAME_DATA_STAGE_R>().Select(stage => stage.nNum));
            Assert.Equal(1, Assert.Single(later.Heard.OfType<MSG_QX_TV_DATA_GK_INFO_R>()).nNum);
            Assert.Equal(2, later.Heard.OfType<MSG_QX_PLANE_CFG_DATA_R>().Count());
        }
        // The server ends when its input is closed, as when the game that started it has ended.
        Assert.Equal(0, server.End());
        if (Rounds > 2)
            Assert.InRange(answered, 1, Rounds * Wishes.Length - 1);
        Directory.Delete(folder, recursive: true);
    }
}
