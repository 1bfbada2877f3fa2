namespace Saltwing.Measurements;

/// <summary>1,000 players change something once a second, all at their own time. Of 100 answers, the slowest but one; a lost
/// answer breaks the measurement off.</summary>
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
            // as people come, not all in one moment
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
