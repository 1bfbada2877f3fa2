namespace Saltwing.Measurements;

/// <summary>Processor time of a server without players, because hosts leave it running.</summary>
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
        // in some of the first seconds, the runtime optimises code that runs often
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
