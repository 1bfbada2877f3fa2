namespace Saltwing.Measurements;

/// <summary>Memory of the server while 1,000 players are logged in and answer its heartbeats.</summary>
public sealed class PlayerMemory : Measurement
{
    const int Players = 1000, HeartbeatsToAnswer = 3;

    public override string Name => "server, 1000 players";
    public override string Unit => "MB";
    public override double Limit => 200;
    public override int Runs => 1;

    public override double Run() => Measure().GetAwaiter().GetResult();

    static async Task<double> Measure()
    {
        using var server = new MeasuredServer();
        var players = new List<Peer>();
        while (players.Count < Players)
        {
            players.Add(await Peer.Play(server.LoginPort, players.Count));
            // on a slow machine, all logins together take longer than the server's timeout for heartbeats
            if (players.Count % 100 == 0)
                await AnswerAll();
        }
        while (players.Exists(player => player.Heartbeats < HeartbeatsToAnswer))
        {
            await AnswerAll();
            await Task.Delay(50);
        }

        async Task AnswerAll()
        {
            foreach (Peer player in players)
                await player.AnswerHeartbeats();
        }

        double megabytes = server.Megabytes;
        players.ForEach(player => player.Dispose());
        return megabytes;
    }
}
