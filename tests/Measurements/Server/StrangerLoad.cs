/*
 * Compares the answer times of the same logged-in players without and with strangers who keep
 * logging in. In each round, Ask runs once alone and once beside the Knock tasks, and the quotient
 * is kept. The middle quotient is the result, so a few disturbed rounds do not decide it.
 */
namespace Saltwing.Measurements;

/// <summary>How much longer players wait for answers while 200 strangers log in again and again, each time with another secret.</summary>
public sealed class StrangerLoad : Measurement
{
    const int Players = 20, Strangers = 200, Questions = 50, Rounds = 7;

    public override string Name => "server, 200 strangers";
    public override string Unit => "times";
    public override double Limit => 3;
    public override int Runs => 1;

    public override double Run() => Measure().GetAwaiter().GetResult();

    static async Task<double> Measure()
    {
        using var server = new MeasuredServer();
        Peer[] players = await Task.WhenAll(Enumerable.Range(0, Players).Select(number => Peer.Play(server.LoginPort, number)));
        double[] times = new double[Rounds];
        // measured in turn, so that other programs slow down both
        for (int round = 0; round < Rounds; round++)
        {
            double alone = await Ask(players);
            using var stop = new CancellationTokenSource();
            Task[] strangers = [.. Enumerable.Range(0, Strangers).Select(number => Task.Run(() => Knock(server.LoginPort, number, stop.Token)))];
            // If answers take 4 ms alone and 10 ms beside the strangers, the round yields 2.5.
            times[round] = await Ask(players) / alone;
            // Strangers look at the token between logins, so one that has begun is finished first.
            // Waiting for them keeps their load out of the next round's quiet half.
            await stop.CancelAsync();
            await Task.WhenAll(strangers);
        }
        foreach (Peer player in players)
            player.Dispose();
        return Middle(times);
    }

    /// <returns>average time of an answer in milliseconds, so that slow ones count</returns>
    static async Task<double> Ask(Peer[] players)
    {
        double[][] times = await Task.WhenAll(players.Select(async player =>
        {
            double[] own = new double[Questions];
            for (int i = 0; i < Questions; i++)
            {
                own[i] = await player.Change();
                await Task.Delay(10);
            }
            return own;
        }));
        // Averages 20 * 50 = 1000 answers with equal weight.
        return times.SelectMany(some => some).Average();
    }

    /// <summary>
    /// For the seven rounds, 7 / 2 gives index 3, the fourth smallest.
    /// </summary>
    static double Middle(double[] values) => values.Order().ElementAt(values.Length / 2);

    static async Task Knock(int port, int number, CancellationToken stop)
    {
        for (int round = 0; !stop.IsCancellationRequested; round++)
        {
            // A refused login must not end the task, or the load would shrink during the
            // measurement and WhenAll would throw.
            try
            {
                using Peer stranger = await Peer.Knock(port, $"stranger {number}, secret {round}");
            }
            catch (Exception error) when (error is InvalidOperationException or System.Net.Sockets.SocketException)
            {
                // the server has refused the connection
            }
        }
    }
}
