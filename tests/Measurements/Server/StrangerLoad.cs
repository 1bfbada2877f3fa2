namespace Saltwing.Measurements;

/// <summary>How much longer players wait for their answers while 200 strangers log in again and again, each time with another
/// secret.</summary>
public sealed class StrangerLoad : Measurement
{
    private const int Players = 20, Strangers = 200, Questions = 200;

    public override string Name => "server, 200 strangers";
    public override string Unit => "times";
    public override double Limit => 3;
    public override int Runs => 1;

    public override double Run() => Measure().GetAwaiter().GetResult();

    private static async Task<double> Measure()
    {
        using var server = new MeasuredServer();
        Peer[] players = await Task.WhenAll(Enumerable.Range(0, Players).Select(number => Peer.Play(server.LoginPort, number)));
        double alone = await Ask(players);

        using var stop = new CancellationTokenSource();
        Task[] strangers = [.. Enumerable.Range(0, Strangers).Select(number => Task.Run(() => Knock(server.LoginPort, number, stop.Token)))];
        double together = await Ask(players);
        await stop.CancelAsync();
        await Task.WhenAll(strangers);
        foreach (Peer player in players)
            player.Dispose();
        return together / alone;
    }

    /// <returns>milliseconds, on average</returns>
    private static async Task<double> Ask(Peer[] players)
    {
        double[] times = await Task.WhenAll(players.Select(async player =>
        {
            double sum = 0;
            for (int i = 0; i < Questions; i++)
            {
                sum += await player.Change();
                await Task.Delay(10);
            }
            return sum / Questions;
        }));
        return times.Average();
    }

    private static async Task Knock(int port, int number, CancellationToken stop)
    {
        for (int round = 0; !stop.IsCancellationRequested; round++)
        {
            try
            {
                using Peer stranger = await Peer.Knock(port, $"stranger {number}, secret {round}");
            }
            catch (Exception error) when (error is InvalidOperationException or System.Net.Sockets.SocketException)
            {
                // turned away
            }
        }
    }
}
