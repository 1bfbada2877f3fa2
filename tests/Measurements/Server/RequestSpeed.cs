namespace Saltwing.Measurements;

/// <summary>
/// Time of an answer when 1,000 players change something once a second, each at another time. The second slowest of 100 answers counts. A lost answer ends the
/// measurement.
/// </summary>
public sealed class RequestSpeed : Measurement
{
    const int Players = 1000, Seconds = 10;

    public override string Name => "server, 1000 requests a second";
    public override string Unit => "ms";
    public override double Limit => 50;
    public override int Runs => 1;

    public override double Run() => Measure().GetAwaiter().GetResult();

    static async Task<double> Measure()
    {
        using var server = new MeasuredServer();
        Peer[] players = await Task.WhenAll(Enumerable.Range(0, Players).Select(async number =>
        {
            // the players log in one after the other
            await Task.Delay(number * 5);
            return await Peer.Play(server.LoginPort, number);
        }));
        double[][] times = await Task.WhenAll(players.Select(Ask));
        foreach (Peer player in players)
            player.Dispose();
        double[] all = [.. times.SelectMany(some => some).Order()];
        return all[(int)(all.Length * 0.99)];
    }

    static async Task<double[]> Ask(Peer player, int number)
    {
        await Task.Delay(number * 1000 / Players);
        double[] times = new double[Seconds];
        for (int i = 0; i < Seconds; i++)
        {
            times[i] = await player.Change();
            await Task.Delay(Math.Max(0, 1000 - (int)times[i]));
        }
        return times;
    }
}
