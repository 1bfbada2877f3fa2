using qxmsg;

namespace Saltwing.Server.Tests;

/// <summary>The server may die at any moment; a player then has either all of a reward or none of it.</summary>
public class KillTests
{
    private static readonly int Rounds = Environment.GetEnvironmentVariable("SALTWING_LONG") == "1" ? 200 : 5;
    private static readonly Dictionary<int, int> GoldOfStage = new() { [10001] = 500, [10002] = 700, [10003] = 0 };

    [Fact]
    public void KillsInTheMiddle()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-kill-").FullName;
        GameContent.Save(folder);
        var random = new Random(3);
        var server = new ServerProgram(folder);
        int won = 0;
        for (int round = 0; round < Rounds; round++)
        {
            string secret = RunningServer.Secret("pilot " + round);
            var answered = new List<int>();
            long start;
            using (Client game = Client.Play(server.LoginPort, secret))
            {
                start = game.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold;
                foreach (int stage in GoldOfStage.Keys)
                    game.Send(new MSG_QX_GAME_USER_STAGE { nStage = stage });
                // From before the first report is read until after the last one is answered.
                Thread.Sleep(TimeSpan.FromMilliseconds(random.NextDouble() * 12));
                server.Kill();
                while (game.Next() is { } message)
                    if (message is MSG_QX_GAME_USER_STAGE_R { e: 0 } answer)
                        answered.Add(answer.nStage);
            }

            server = new ServerProgram(folder);
            using Client again = Client.Play(server.LoginPort, secret);
            int[] stages = [.. again.Heard.OfType<MSG_QX_GAME_DATA_STAGE_R>().Select(stage => stage.nStage)];
            var profile = again.Last<MSG_QX_GAME_DATA_USERINFO_R>();
            Assert.Empty(answered.Except(stages));
            Assert.Equal(start + stages.Sum(stage => GoldOfStage[stage]), profile.llGold);
            Assert.Equal(Math.Min(3, 1 + stages.Length), profile.nLevel);
            won += stages.Length;
        }
        // Closing its input ends the server by itself, as when the game that started it is gone.
        Assert.Equal(0, server.End());
        if (Rounds > 5)
            Assert.InRange(won, 1, Rounds * GoldOfStage.Count - 1);
        Directory.Delete(folder, recursive: true);
    }
}
