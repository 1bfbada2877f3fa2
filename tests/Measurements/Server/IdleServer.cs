namespace Saltwing.Measurements;

/// <summary>What a server costs while nobody plays: hosts leave it running.</summary>
public sealed class IdleServer : Measurement
{
    const int SecondsToSettle = 10, Seconds = 5, Windows = 5;

    public override string Name => "server, nobody there";
    public override string Unit => "% of a core";
    public override double Limit => 0.5;
    public override int Runs => 1;

    public override double Run()
    {
        using var server = new MeasuredServer();
        Thread.Sleep(TimeSpan.FromSeconds(SecondsToSettle));
        // in some of the first seconds, code that runs often is compiled once more
        double least = double.PositiveInfinity;
        for (int i = 0; i < Windows; i++)
        {
            double before = server.ProcessorMilliseconds;
            Thread.Sleep(TimeSpan.FromSeconds(Seconds));
            least = Math.Min(least, server.ProcessorMilliseconds - before);
        }
        return least / (Seconds * 1000) * 100;
    }
}
